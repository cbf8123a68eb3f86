/*
 * Lists the goods that can be given in a wholesale, for the warehouse in the address. The request
 * body carries the warehouse alone, without the search key that the retail page adds, and scanned
 * text passes through `cutToAddress`.
 */
import { GiftGoods } from '../../cart/gifts/GiftGoods'
import { getUrlParam } from '../../core/navigation/address'
import { cutToAddress } from '../../goods/scan/scan'
import { uiKeys } from '../../ui/keys'
import { GiftGoodsTour } from '../checkout/CheckoutTour'
import { wholesale } from '../profile'

export default function WholesaleGiftGoods() {
  if (uiKeys.isGuide.get()) return <GiftGoodsTour profile={wholesale} />
  return (
    <GiftGoods
      body={() => ({ wareHouseId: getUrlParam('wareHouseId') })}
      fromStock
      listsAllOnMiss
      scannedText={(_, text) => cutToAddress(text)}
    />
  )
}
