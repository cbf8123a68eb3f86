/*
 * Shows the mall in a frame, whose address can be built only after the server has given a token.
 */
import { kept } from '../../core/keys'
import { getUrlParam } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { integralMallUrl } from '../../core/settings'
import { FramedPage } from '../../ui/FramedPage'

export default () => <FramedPage title="商城" address={mallAddress} />

async function mallAddress() {
  const token = await $record<string>({ url: '/Api/User/EncryptAccessToken', loading: true, lostMsg: '请稍后重试' })
  // Optional: with goodsId=7 the address ends in "&type=2&goodsId=7", without it in "&type=2".
  const goodsId = getUrlParam('goodsId')
  const goods = goodsId ? `&goodsId=${encodeURIComponent(goodsId)}` : ''
  // Type 2 names the app as the caller.
  return `${integralMallUrl}?token=${encodeURIComponent(token)}&userId=${kept.userId.get()}&type=2${goods}`
}
