import { host, scan, useHostCallback } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { $http } from '../../core/servers/server'
import { Collectors } from '../../core/servers/usage'
import { readHomeScan } from './scan'

/** Follows what is scanned on the home page; answers what starts a scan, undefined where there is no scanner. */
export function useHomeScan(): (() => void) | undefined {
  const bridge = host()
  useHostCallback('homeScanCallback', code => code && open('home_query_scan', { code }))
  useHostCallback('getcode', (code, text = code) => follow(text))
  return (
    bridge &&
    (() => {
      Collectors.send('e_btn_query_ScanPesticides', 'index')
      if (bridge.homeScan) bridge.homeScan()
      else scan()
    })
  )
}

/** What comes from the scanner that other pages use too. */
function follow(text: string) {
  const meant = readHomeScan(text)
  if (!meant) return
  if ('traceCode' in meant) return open('packWasteTrace', { id: meant.traceCode })
  openAddress(meant.address)
  $http({
    url: '/Api/GoodsBase/AddSearchLog',
    data: { qrCode: meant.address, searchSourceType: 2 },
    showMsg: false,
    outlivesPage: true,
  })
}
