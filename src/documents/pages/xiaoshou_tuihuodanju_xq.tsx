/*
 * Shows one booked sale return and prints it again on request. `useDocument` loads the return, and
 * `DocumentDetail` calls the function below with it to get the head, the goods, the facts and the
 * tools. The goods and the warehouse both come from `returnedGoods`, and the warehouse is that of
 * its first line.
 */
import { amountOf } from '../../cart/lines'
import { confirm, yesOrNo } from '../../core/tell'
import { useReceipt } from '../../receipts/useReceipt'
import { DocumentDetail, inYuan, WarehouseName } from '../detail/DocumentDetail'
import { useDocument } from '../detail/useDocument'
import type { SaleReturnDocumentInfo } from '../records'
import { reprint, returnedGoods, returnReceipt, withoutDeposit } from '../saleReturns/receipt'

export default function SaleReturnDetail() {
  const document = useDocument<SaleReturnDocumentInfo>('/api/OrderSaleReturn/Info')
  const print = useReceipt(returnReceipt)
  // Used twice below, for the paid amount and among the facts, so that both carry the same
  // wording. The suffix appears when `withoutDeposit` gives a text; an empty one leaves the plain
  // label.
  const refund = withoutDeposit() ? `实退货款${withoutDeposit()}` : '实退金额'

  // The receipt settings are read after the clerk has agreed, so they are those in force at the
  // moment of printing. A refusal ends here with nothing built.
  async function printIfWanted(info: SaleReturnDocumentInfo) {
    if (await confirm('您是否要打印', yesOrNo)) await print(reprint(info, returnReceipt.settings()))
  }

  // A line's price and amount are those of the return; its note adds the sale price and the sale
  // amount for the same returned quantity.
  return (
    <DocumentDetail title="退货单据详情" document={document}>
      {info => ({
        head: [
          ['客户', info.storeMemberName],
          ['退货单号', info.orderNo],
        ],
        paid: { label: refund, amount: info.returnAmount },
        lines: returnedGoods(info).map(goods => ({
          goods,
          price: goods.goodsRetrunPrice,
          count: goods.quantity,
          amount: goods.goodsSumPrice,
          note: `售价：${inYuan(goods.goodsCostPrice)}，销售金额：${inYuan(amountOf({ price: goods.goodsCostPrice, count: goods.quantity }))}`,
        })),
        facts: [
          ['退货总额', inYuan(info.totalReturnAmount)],
          [refund, inYuan(info.returnAmount)],
          ['退款方式', info.refundMethodName],
          ['退货类型', info.orderTypeName],
          ['退货时间', info.createTimeStr],
          ['销售单号', info.saleOrderNo],
          ['操作人', info.createName],
          ['仓库', <WarehouseName key="warehouse" line={returnedGoods(info)[0]} />],
          ['备注', info.remark],
        ],
        tools: [{ text: '打印', run: () => printIfWanted(info) }],
      })}
    </DocumentDetail>
  )
}
