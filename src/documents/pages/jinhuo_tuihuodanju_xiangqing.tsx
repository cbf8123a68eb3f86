/*
 * Shows one return to a supplier, loaded by the page's argument, and prints its receipt again. The
 * same info fills the sheet and the receipt. Printing is the one thing offered here, as the sheet
 * names no actions.
 */
import { useReceipt } from '../../receipts/useReceipt'
import { DocumentDetail, inYuan } from '../detail/DocumentDetail'
import { useDocument } from '../detail/useDocument'
import { purchaseReturnReceipt, reprint } from '../purchaseReturns/receipt'
import { reprintOf } from '../purchases/reprint'
import type { PurchaseReturnDocumentInfo } from '../records'

export default function PurchaseReturnDetail() {
  const document = useDocument<PurchaseReturnDocumentInfo>('/Api/OrderPurchaseReturn/Info')
  // The info is undefined until the document is loaded; the paper itself is only made at the tap,
  // when there is one.
  const receipt = reprintOf(purchaseReturnReceipt, document.info)
  const print = useReceipt(receipt)
  // Empty until the load is through. The first line also gives the warehouse of the whole return,
  // and 默认 stands where there are no lines.
  const lines = document.info?.purchaseReturnGoods ?? []
  return (
    <DocumentDetail title="退货单据详情" document={document}>
      {info => ({
        head: [['供应商', info.storeSupplierName]],
        // What stays on the account was paid out to nobody.
        paid: { label: info.refundMethodName || '实退', amount: info.returnAmount },
        lines: lines.map(goods => ({
          goods,
          price: goods.goodsRetrunPrice,
          count: goods.quantity,
          amount: goods.goodsSumPrice,
        })),
        facts: [
          ['退货总金额', inYuan(info.returnAmount)],
          ['方式', info.refundMethodName],
          ['退货时间', info.createTimeStr],
          ['操作人', info.createName],
          ['进货退货单号', info.orderNo],
          ['进货单号', info.purchaseOrderNo],
          ['仓库', lines[0] ? lines[0].wareHouseName : '默认'],
          ['备注', info.remark],
        ],
        tools: [{ text: '打印', run: () => print(reprint(info, receipt.settings())) }],
      })}
    </DocumentDetail>
  )
}
