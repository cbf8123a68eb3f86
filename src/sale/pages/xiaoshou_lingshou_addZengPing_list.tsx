import { GiftGoods } from '../../cart/gifts/GiftGoods'
import { getUrlParam } from '../../core/address'
import { uiKeys } from '../../ui/keys'
import { GiftGoodsTour } from '../checkout/RetailTour'

export default function RetailGiftGoods() {
  if (uiKeys.isGuide.get()) return <GiftGoodsTour />
  return (
    <GiftGoods body={key => ({ wareHouseId: getUrlParam('wareHouseId'), key })} fromStock={!getUrlParam('purchase')} />
  )
}
