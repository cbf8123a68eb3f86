/*
 * Draws the order screen on sample goods and a sample supplier, with the order held in component
 * state only. Discount, deduction and payment work as on the real screen, while the line buttons
 * do nothing and the booking button just completes the tour's task.
 */
import { useEffect, useState } from 'react'
import { cartKeys } from '../../cart/keys'
import { tourSupplier } from '../../suppliers/SupplierPicker'
import { finishTask, Guided, TourPage } from '../../ui/Guide'
import { tourGoods } from '../tourGoods'
import { OrderGoods, OrderSupplier } from './OrderGoods'
import { OrderMoney, OrderPayBar } from './OrderMoney'
import { openOrder } from './order'
import { useArrival } from './useArrival'

/** The order screen in the beginner's tour: its money works, and nothing is booked. */
export function OrderTour({ title }: { title: string }) {
  const [order, change] = useState(() => {
    const { spsl, money } = cartKeys.obj.get() ?? { spsl: 1, money: Number(tourGoods.costPrice) }
    // A count of 0 becomes 1, as the next line divides by it.
    const number = spsl || 1
    // The price is derived so that the line comes to the money entered before: 4 pieces for 100
    // give 25 each.
    return openOrder([{ ...tourGoods, number, costPrice: money / number }], tourSupplier)
  })
  const arrival = useArrival()
  // All four steps are in sight at once.
  useEffect(() => void document.querySelector('.guided')?.scrollIntoView(), [])
  const finishPurchaseGuide = () => void finishTask('进货')
  return (
    <TourPage title={title}>
      <OrderSupplier supplier={order.supplier} onClick={() => {}} />
      <OrderGoods lines={order.lines} />
      <Guided hint={'1.此处输入优惠金额\n2.此处选择是否抵扣'}>
        <OrderMoney order={order} change={change} />
      </Guided>
      <Guided hint={'3.此处输入实付金额\n4.点击【生成进货单】'}>
        <OrderPayBar order={order} change={change} onSubmit={finishPurchaseGuide} />
      </Guided>
      <Guided>
        <div className="card">{arrival.fields}</div>
      </Guided>
    </TourPage>
  )
}
