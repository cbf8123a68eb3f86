/** The two pages of a return in the beginner's tour, where nothing is booked. */
import { useState } from 'react'
import { CartTour } from '../../cart/CartTour'
import { cartKeys } from '../../cart/keys'
import { wholeStep } from '../../cart/quantity'
import { open } from '../../core/address'
import { Details } from '../../ui/Details'
import { TourPage } from '../../ui/Guide'
import { tourGoods } from '../detail/DetailTour'
import { RefundTour } from '../refund'
import { openLineDialog } from './lineDialog'
import { inTour } from './lineRules'
import { ReturnableRow } from './ReturnableRow'
import { ReturnedLines } from './ReturnedLines'
import { lineAmount } from './request'
import { type Choice, lineFacts, type Returnable, returnLine } from './returnLines'

const PRICE = 30
const sold: Returnable = {
  ...tourGoods,
  id: 'tour',
  goodsId: 'tour',
  nowIndex: 0,
  quantity: 1,
  goodsPrice: PRICE,
  goodsDealPrice: PRICE,
}

export function PickerTour({ title }: { title: string }) {
  const [{ count, price }, choose] = useState<Choice>({ count: 0, price: PRICE })
  const line = returnLine(sold, { count: count || 1, price })
  const step = (by: 1 | -1) => choose({ count: wholeStep(count, by), price })
  const clear = () => choose({ count: 0, price })
  const edit = () => openLineDialog(line, sold, inTour).then(choice => choice && choose(choice))

  function next() {
    cartKeys.obj.set({ spsl: Math.trunc(Number(count)), money: Math.trunc(lineAmount(line).toNumber()) })
    open('xiaoshou_xiaoshoudanju_lsth')
  }

  return (
    <CartTour
      title={title}
      cart={{ lines: count ? [line] : [], read: lineFacts, edit, del: clear, clear, next }}
      hints={{
        goods: '点击商品编辑退货数量和退货价\n点击加号也可以添加退货数量',
        next: '点击购物车可以再次编辑\n点击【下一步】确认退货',
      }}
    >
      <ReturnableRow
        line={sold}
        price={price}
        count={count || undefined}
        onOpen={edit}
        onPlus={() => step(1)}
        onMinus={() => step(-1)}
      />
    </CartTour>
  )
}

export function ConfirmationTour({ title }: { title: string }) {
  const { spsl, money } = cartKeys.obj.get() ?? { spsl: 1, money: PRICE }
  const count = spsl || 1
  return (
    <TourPage title={title}>
      <Details lines={[['客户', 'test_person']]} />
      <ReturnedLines lines={[returnLine(sold, { count, price: money / count })]} />
      <RefundTour total={money} task="零散退货" />
    </TourPage>
  )
}
