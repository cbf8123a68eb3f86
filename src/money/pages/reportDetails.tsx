/*
 * Frames the ledger report of the web ERP for the store that is kept on this device.
 */
import { kept } from '../../core/keys'
import { webErpUrl } from '../../core/settings'
import { FramedPage } from '../../ui/FramedPage'

/**
 * Without a kept store id the empty value itself is returned, so no address is built.
 */
function address() {
  const storeId = kept.storeId.get()
  return storeId && `${webErpUrl}/reportDetails.html?storeId=${encodeURIComponent(storeId)}&sourceType=APP`
}

export default () => <FramedPage title="台账查询" address={address} />
