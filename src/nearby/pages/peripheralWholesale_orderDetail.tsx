/*
 * Shows one order, found by the id in the address: its amounts, states and recipient beside its
 * goods. While it awaits payment, a button with the time left leads to paying. The state labels
 * come from the same functions that the order list uses, so both pages word a state alike.
 */
import { Button } from 'antd-mobile'
import { getUrlParam } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { now } from '../../core/values/time'
import { words } from '../../core/values/words'
import { OrderColumns } from '../../money/MoneyBlock'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { BoughtLines } from '../orders/BoughtLines'
import { Countdown } from '../orders/Countdown'
import { awaitsPayment, orderLabel, payDeadline, payLabel, shippingLabel, waysLabel } from '../orders/states'
import { toPay } from '../orders/toPay'
import type { PeripheralOrderRecord } from '../records'
import { getOrderDetail } from '../requests'

export default function NearbyOrder() {
  const id = getUrlParam('id')
  // Without an id no request is made and the answer stays undefined.
  const { answer: order, ...loading } = useAnswer(async () => (id ? getOrderDetail(id) : undefined))
  // No order can mean two things: with an id the record is loading or could not be had, without
  // one there is nothing to load, so the empty picture is shown. The button's deadline is counted
  // from the order time, with this device's clock as the present.
  return (
    <Page
      title="订单详情"
      foot={
        order &&
        awaitsPayment(order) && (
          <div className="page-buttons">
            <Button color="primary" onClick={() => toPay(order)}>
              去支付（剩余 <Countdown until={payDeadline(order.orderTime, now())} />）
            </Button>
          </div>
        )
      }
    >
      {order ? <OrderFacts order={order} /> : id ? <MissingRecord loading={loading} /> : <EmptyPicture />}
    </Page>
  )
}

const OrderFacts = ({ order }: { order: PeripheralOrderRecord }) => (
  <OrderColumns goods={<OrderGoods order={order} />}>
    <Details
      lines={[
        ['订单金额', `￥${toThousands(order.orderTotalAmount)}`],
        ['支付与配送', waysLabel(order)],
        ['支付状态', payLabel(order)],
        ['发货状态', shippingLabel(order)],
        ['下单时间', order.orderTime],
        ['收货人', words`${order.contacts} ${order.phone}`],
        ['收货地址', order.address],
        ['备注', order.remarks],
      ]}
    />
  </OrderColumns>
)

/**
 * An order without lines gives an empty goods block. The field is spelled orderDetials in the
 * record, so the spelling has to stay here.
 */
const OrderGoods = ({ order }: { order: PeripheralOrderRecord }) => (
  <>
    <Details
      lines={[
        ['店铺', order.storeName],
        ['订单号', order.orderNo],
        ['订单状态', orderLabel(order)],
      ]}
    />
    <BoughtLines
      title="商品"
      lines={(order.orderDetials ?? []).map(line => ({
        name: line.goodsName,
        specifications: line.skuName,
        unit: words`${line.packageUnit}`,
        count: line.quantity,
        price: line.amount,
      }))}
    />
  </>
)
