/*
 * Lists the goods that can be given, for the warehouse in the address. What is searched goes to
 * the server as `key`.
 */
import { GiftGoods } from '../../cart/gifts/GiftGoods'
import { getUrlParam } from '../../core/navigation/address'
import { uiKeys } from '../../ui/keys'
import { GiftGoodsTour } from '../checkout/CheckoutTour'
import { retail } from '../profile'

export default function RetailGiftGoods() {
  if (uiKeys.isGuide.get()) return <GiftGoodsTour profile={retail} />
  return (
    <GiftGoods body={key => ({ wareHouseId: getUrlParam('wareHouseId'), key })} fromStock={!getUrlParam('purchase')} />
  )
}
