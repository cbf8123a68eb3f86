/*
 * Shows the wallet in a frame, at an address that needs a platform key first; going back leads to
 * the home page.
 */
import { replace } from '../../core/navigation/address'
import { getPlatformKey } from '../../core/servers/serverCalls'
import { MyWalletPrjUrl, MyWalletPrjUrlCode } from '../../core/settings'
import { FramedPage } from '../../ui/FramedPage'

export default () => <FramedPage title="我的钱包" address={walletAddress} onBack={() => replace('index')} />

async function walletAddress() {
  // Wallet type 2 is an organisation's, 1 a person's.
  const data = { walletType: 2, platformType: 'Other', platformCode: MyWalletPrjUrlCode, token: await getPlatformKey() }
  // The data travels as one parameter, so its JSON is encoded whole.
  return `${MyWalletPrjUrl}?data=${encodeURIComponent(JSON.stringify(data))}`
}
