/*
 * Shows one receiving document, read only, with its facts, lines and pictures. The order is
 * fetched by the `jinhuoId` of the address, and the line totals are computed here by amountsOf and
 * not read from the lines.
 */
import { getUrlParam, openOrReturn } from '../../core/navigation/address'
import { decimal, ToMoney } from '../../core/values/money'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { amountsOf } from '../orders/amounts'
import { OrderFacts, receivedFacts, receivedLine } from '../orders/OrderFacts'
import { getOrder } from '../orders/orderWork'
import { picturesIn } from '../pictures/orderImages'
import { ShownPictures } from '../pictures/PicturesCard'
import type { RecyclingOrderLine } from '../records'

/** An order or a batch that the central point has taken over. */
export default function ReceivingDocument() {
  const record = useAnswer(() => getOrder(getUrlParam('jinhuoId') ?? ''))
  const order = record.answer
  // Runs before the order is there too, hence the empty list. Totals and lines are matched by
  // position, so neither may be sorted or filtered alone.
  const amounts = amountsOf(order?.orderPurchaseGoods ?? [])
  return (
    <Page title="接货单据详情" onBack={() => openOrReturn('jiehuo_dj')}>
      {order ? (
        <>
          <OrderFacts
            facts={receivedFacts(order, [['总金额', `${ToMoney(order.actualTotalFee)}元`]])}
            lineTitle="固废回收"
            lines={(order.orderPurchaseGoods ?? []).map((line, place) => [
              ...receivedLine(line),
              ['回收单价(元)：', order.isGoodsCollect ? feeWithReward(line) : ToMoney(line.actualFee)],
              ['总金额(元)：', ToMoney(amounts[place])],
            ])}
          />
          <ShownPictures {...picturesIn(order.imgList)} />
        </>
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}

/**
 * Used for batch documents. The bracket holds departmentFee less goodsCollectFee: 1.5 and 1.2 give
 * (+0.3), where plain numbers would give 0.30000000000000004.
 */
const feeWithReward = ({ actualFee, departmentFee, goodsCollectFee }: RecyclingOrderLine) => (
  <>
    {ToMoney(actualFee)}
    <span className="price">(+{decimal(departmentFee).minus(decimal(goodsCollectFee)).toFixed()})</span>
  </>
)
