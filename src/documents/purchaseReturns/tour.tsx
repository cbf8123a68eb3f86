/** The pages of a return to a supplier in the beginner's tour, where nothing is booked. */

import { cartLabels } from '../../cart/Cart'
import { CartTour } from '../../cart/CartTour'
import { amountOf } from '../../cart/lines'
import { OrderSupplier } from '../../purchase/order/OrderGoods'
import { tourSupplier } from '../../suppliers/SupplierPicker'
import { TourPage } from '../../ui/Guide'
import { tourGoods } from '../detail/DetailTour'
import type { Choice } from '../records'
import { RefundTour } from '../refund'
import { TOUR_PRICE, tourReturn, useTourReturn } from '../tourReturn'
import { askPurchaseReturnLine } from './lineDialog'
import { inTour } from './lineRules'
import { ReturnGoods } from './ReturnGoods'
import { ReturnRow } from './ReturnRow'
import { chosenFields, lineFacts, returnCartLine, type StockRow } from './returnCart'

/**
 * The stock of 1 becomes the `kucun` of the tour's line, and the cost its `oldPrice`.
 */
const row: StockRow = {
  ...tourGoods,
  id: 'tour',
  baseGoodsId: 'tour',
  packageLevel: 1,
  goodsQuantity: 1,
  costPrice: TOUR_PRICE,
}

/**
 * The chosen fields must come last: they replace the count of 1 and the row's cost that
 * `returnCartLine` fills in.
 */
const lineOf = (choice: Choice) => ({
  ...returnCartLine(row, { wareHouseId: '', wareHouseName: '' }),
  ...chosenFields(choice),
})

/**
 * `useTourReturn` holds the practice cart and is told here how to make, price and edit a line. The
 * row and the cart around it both draw on that one state, so a step on the row shows in the cart
 * too.
 */
export function PickerTour({ title, next }: { title: string; next: string }) {
  const { cart, shown, step } = useTourReturn({
    lineOf,
    // `amountOf` reads neutral line facts, so the return's own field names are translated first.
    amountOf: line => amountOf(lineFacts(line)),
    // The dialog is the one of the real cart, run under the rules of the tour.
    edit: line => askPurchaseReturnLine(line, inTour),
    next,
  })
  return (
    <CartTour
      title={title}
      cart={{ ...cart, labels: cartLabels, read: lineFacts }}
      hints={{
        goods: '点击商标名直接编辑退货数量\n点击加号也可以添加退货数量哦',
        next: '点击购物车也可以进行商品编辑哦\n按此指示进入【退货单据】页面',
      }}
    >
      <ReturnRow row={row} priceName="退货价" {...shown} onStep={step} />
    </CartTour>
  )
}

/**
 * The line is built anew from the choice that `tourReturn` gives, because no cart is passed
 * between the two pages. The total comes from the same call, and clicking the supplier does
 * nothing here.
 */
export function ConfirmationTour({ title }: { title: string }) {
  const { choice, total } = tourReturn()
  return (
    <TourPage title={title}>
      <OrderSupplier supplier={tourSupplier} onClick={() => {}} />
      <ReturnGoods lines={[lineOf(choice)]} />
      <RefundTour total={total} task="退货" />
    </TourPage>
  )
}
