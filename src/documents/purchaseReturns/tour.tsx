/** The pages of a return to a supplier in the beginner's tour, where nothing is booked. */
import { useState } from 'react'
import { CartTour } from '../../cart/CartTour'
import { cartKeys } from '../../cart/keys'
import { amountOf } from '../../cart/lines'
import { wholeStep } from '../../cart/quantity'
import { open } from '../../core/address'
import { cartLabels } from '../../purchase/cart'
import { OrderSupplier } from '../../purchase/order/OrderGoods'
import { tourSupplier } from '../../suppliers/SupplierPicker'
import { TourPage } from '../../ui/Guide'
import { tourGoods } from '../detail/DetailTour'
import { RefundTour } from '../refund'
import { openLineDialog } from './lineDialog'
import { inTour } from './lineRules'
import { ReturnGoods } from './ReturnGoods'
import { ReturnRow } from './ReturnRow'
import { type Choice, chosenFields, lineFacts, returnCartLine, type StockRow } from './returnCart'

const PRICE = 30
const row: StockRow = {
  ...tourGoods,
  id: 'tour',
  baseGoodsId: 'tour',
  packageLevel: 1,
  goodsQuantity: 1,
  costPrice: PRICE,
}

const lineOf = (choice: Choice) => ({
  ...returnCartLine(row, { wareHouseId: '', wareHouseName: '' }),
  ...chosenFields(choice),
})

export function PickerTour({ title }: { title: string }) {
  const [{ count, price }, choose] = useState<Choice>({ count: 0, price: PRICE })
  const line = lineOf({ count: count || 1, price })
  const clear = () => choose({ count: 0, price })
  const edit = () => openLineDialog(line, inTour).then(choice => choice && choose(choice))

  function next() {
    cartKeys.obj.set({ spsl: Math.trunc(Number(count)), money: Math.trunc(amountOf({ price, count }).toNumber()) })
    open('jinhuo_wyth_xzgys')
  }

  return (
    <CartTour
      title={title}
      cart={{ lines: count ? [line] : [], labels: cartLabels, read: lineFacts, edit, del: clear, clear, next }}
      hints={{
        goods: '点击商标名直接编辑退货数量\n点击加号也可以添加退货数量哦',
        next: '点击购物车也可以进行商品编辑哦\n按此指示进入【退货单据】页面',
      }}
    >
      <ReturnRow
        row={row}
        price={price}
        count={count || undefined}
        onOpen={edit}
        onStep={step => choose({ count: wholeStep(count, step), price })}
      />
    </CartTour>
  )
}

export function ConfirmationTour({ title }: { title: string }) {
  const { spsl, money } = cartKeys.obj.get() ?? { spsl: 1, money: PRICE }
  const count = spsl || 1
  return (
    <TourPage title={title}>
      <OrderSupplier supplier={tourSupplier} onClick={() => {}} />
      <ReturnGoods lines={[lineOf({ count, price: money / count })]} />
      <RefundTour total={money} task="退货" />
    </TourPage>
  )
}
