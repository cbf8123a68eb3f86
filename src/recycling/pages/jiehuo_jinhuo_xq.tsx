/*
 * Shows one collection from a farmer. OrderDetail gets the title, the list page and
 * CollectionFacts; the latter keeps no state and turns the order it is given into pairs of label
 * and text for OrderFacts.
 */
import { ToMoney, ToQuit, ToWeight } from '../../core/values/money'
import { words } from '../../core/values/words'
import { packageNameOf } from '../form/orderForm'
import { amountsOf } from '../orders/amounts'
import { type FactsProps, OrderDetail } from '../orders/OrderDetail'
import { OrderFacts } from '../orders/OrderFacts'

export default () => <OrderDetail title="固废回收详情" list="jiehuo_jinhuo" Facts={CollectionFacts} />

/**
 * Optional texts that are empty appear as '--'. A line is labelled as weight only if
 * `chargingtypename` is exactly '重量'; any other value, a missing one included, reads as quantity.
 */
function CollectionFacts({ order, memberType }: FactsProps) {
  // A missing list counts as empty, and each total belongs to the line at the same place.
  const amounts = amountsOf(order.orderPurchaseGoods ?? [])
  return (
    <OrderFacts
      facts={[
        ['回收时间', order.createTime],
        ['补账时间', order.addOrderTime || '--'],
        ['订单号', order.orderNo],
        ['总数量', `${ToQuit(order.totalQuantity)} 个`],
        ['总重量', `${ToWeight(order.totalWeight)} kg`],
        ['会员类型', memberType || '--'],
        ['交回人姓名', order.giver || '--'],
        ['交回人电话', order.phone || '--'],
        ['默认总价（元）', ToMoney(order.defaultTotalFee)],
        ['实付（元）', ToMoney(order.actualTotalFee)],
        ['备注', order.remark || '--'],
      ]}
      lineTitle="固废回收"
      lines={(order.orderPurchaseGoods ?? []).map((line, place) => [
        ['包装：', packageNameOf(line.containerName, line.levelType)],
        [line.chargingtypename === '重量' ? '重量：' : '数量：', words`${line.quantity} ${line.specUnit}`],
        ['回收单价(元)：', ToMoney(line.actualFee)],
        ['总价(元)：', ToMoney(amounts[place])],
      ])}
    />
  )
}
