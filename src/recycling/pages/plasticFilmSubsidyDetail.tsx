/*
 * Shows one film subsidy record. `OrderDetail` is given the title, the name of the list page and
 * `FilmFacts`, which lays out the order it receives: first the farmer and the totals, then a group
 * of facts for each goods line.
 */
import { decimal, ToMoney, ToQuit, ToWeight } from '../../core/values/money'
import { packageNameOf } from '../form/orderForm'
import { amountsOf } from '../orders/amounts'
import { type FactsProps, OrderDetail } from '../orders/OrderDetail'
import { OrderFacts } from '../orders/OrderFacts'

export default () => <OrderDetail title="地膜补贴详情" list="plasticFilmSubsidy" Facts={FilmFacts} />

function FilmFacts({ order, memberType }: FactsProps) {
  // The amounts run parallel to the goods lines: `amounts[2]` belongs to the third line. Both must
  // therefore come from the same list in the same order.
  const amounts = amountsOf(order.orderPurchaseGoods ?? [])
  // A fact that does not apply is `false` instead of a pair, as with a total quantity of 0. In
  // these lines `quantity` is the self-funded weight and `saleQuantity` the subsidised one,
  // whereas the form calls the subsidised weight `quantity`.
  return (
    <OrderFacts
      facts={[
        ['姓名', order.giver || '--'],
        ['电话', order.phone || '--'],
        ['身份证号', order.idCord || '--'],
        ['区域地址', order.regionName || '--'],
        ['所在村组', order.villageGroup || '--'],
        ['会员类型', memberType || '--'],
        ['发放时间', order.createTime],
        Boolean(order.addOrderTime) && ['补账时间', order.addOrderTime],
        ['订单号', order.orderNo],
        decimal(order.totalQuantity).gt(0) && ['总数量', `${ToQuit(order.totalQuantity, false)} 个`],
        ['总重量', `${ToWeight(order.totalWeight, false)} kg`],
        ['默认总价（元）', ToMoney(order.defaultTotalFee)],
        ['实付（元）', ToMoney(order.actualTotalFee)],
        ['备注', order.remark || '--'],
      ]}
      lineTitle="补贴商品"
      lines={(order.orderPurchaseGoods ?? []).map((line, place) => [
        ['商品类型', line.goodsTypeName || '--'],
        ['包装', packageNameOf(line.containerName, line.levelType)],
        ['推广面积(亩)', line.promotionArea],
        ['补贴数量(KG)', decimal(line.saleQuantity).toFixed(2)],
        ['自筹数量(KG)', decimal(line.quantity).toFixed(2)],
        ['单价(元)', ToMoney(line.actualFee)],
        ['总金额(元)', ToMoney(amounts[place])],
      ])}
    />
  )
}
