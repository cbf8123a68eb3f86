/** The two pages of a return in the beginner's tour, where nothing is booked. */

import { CartTour } from '../../cart/CartTour'
import { Details } from '../../ui/Details'
import { TourPage } from '../../ui/Guide'
import { tourGoods } from '../detail/DetailTour'
import { RefundTour } from '../refund'
import { TOUR_PRICE, tourReturn, useTourReturn } from '../tourReturn'
import { askSaleReturnLine } from './lineDialog'
import { inTour } from './lineRules'
import { ReturnableRow } from './ReturnableRow'
import { ReturnedLines } from './ReturnedLines'
import { lineAmount } from './request'
import { lineFacts, type Returnable, returnLine } from './returnLines'

/**
 * Both tour pages build their return line from this one sold line, so they show the same goods at
 * the same unit price. The spread comes first so that the tour's own id, quantity and prices win
 * over whatever `tourGoods` brings under those names.
 */
const sold: Returnable = {
  ...tourGoods,
  id: 'tour',
  goodsId: 'tour',
  nowIndex: 0,
  quantity: 1,
  goodsPrice: TOUR_PRICE,
  goodsDealPrice: TOUR_PRICE,
}

export function PickerTour({ title }: { title: string }) {
  // The page holds no state itself. It tells the hook how to build a line from a choice, how to
  // price it and how to edit it, and the plus and minus of the row go back in as steps of 1 and
  // -1.
  const { cart, shown, step } = useTourReturn({
    lineOf: choice => returnLine(sold, choice),
    amountOf: lineAmount,
    edit: line => askSaleReturnLine(line, sold, inTour),
    next: 'xiaoshou_xiaoshoudanju_lsth',
  })
  return (
    <CartTour
      title={title}
      cart={{ ...cart, read: lineFacts }}
      hints={{
        goods: '点击商品编辑退货数量和退货价\n点击加号也可以添加退货数量',
        next: '点击购物车可以再次编辑\n点击【下一步】确认退货',
      }}
    >
      <ReturnableRow line={sold} {...shown} onPlus={() => step(1)} onMinus={() => step(-1)} />
    </CartTour>
  )
}

export function ConfirmationTour({ title }: { title: string }) {
  // Just the choice and the total come from `tourReturn`; the line is built anew from `sold`, so
  // the picker has no line to hand over.
  const { choice, total } = tourReturn()
  return (
    <TourPage title={title}>
      <Details lines={[['客户', 'test_person']]} />
      <ReturnedLines lines={[returnLine(sold, choice)]} />
      <RefundTour total={total} task="零散退货" />
    </TourPage>
  )
}
