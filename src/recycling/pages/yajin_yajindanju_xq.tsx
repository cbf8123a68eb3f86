/*
 * Shows one deposit refund with its lines and sums, prints its receipt and, where permitted,
 * revokes it. `useDocument` loads the refund, and its `info` also feeds the reprint, which
 * supplies the settings for the printed receipt. The address decides by its parameters whether the
 * refund can be revoked.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { DocumentDetail, inYuan } from '../../documents/detail/DocumentDetail'
import { useDocument } from '../../documents/detail/useDocument'
import { saleReprint } from '../../documents/sales/saleReprint'
import { useReceipt } from '../../receipts/useReceipt'
import { refundReceipt } from '../deposits/receipt'
import type { DepositRefundDocument } from '../deposits/records'
import { revokeRefund } from '../deposits/refundWork'

/** One refund. The flow names it as `ids`, and then it is only looked at. */
export default function RefundDetail() {
  const document = useDocument<DepositRefundDocument>('/Api/OrderDeposit/Get', { alias: 'ids' })
  const receipt = saleReprint(document.info)
  const print = useReceipt(receipt)
  // An address with `id=7` and `isWasteScore=false` permits it, and so does one without
  // `isWasteScore`. With `ids=7` alone, or with `isWasteScore=true`, the button is left out.
  const mayRevoke = getUrlParam('id') !== null && getUrlParam('isWasteScore') !== 'true'

  return (
    <DocumentDetail title="押金单据详情" document={document}>
      {refund => ({
        head: [
          ['会员', refund.storeMemberName],
          ['单号', refund.orderNo],
        ],
        paid: { label: '实退', amount: refund.actualAmount },
        lines: (refund.orderDepositGoods ?? []).map(line => ({
          // The document counts empty packages, and does not say of which kind.
          goods: { ...line, packageUnit: '个' },
          price: line.deposit,
          count: line.quantity,
          amount: line.depositAmount,
        })),
        facts: [
          ['应退押金', inYuan(refund.totalAmount)],
          ['实退押金', inYuan(refund.actualAmount)],
          ['业务员', refund.userName],
          ['退款时间', refund.createTime],
        ],
        tools: [{ text: '打印', run: () => print(refundReceipt(refund, receipt.settings())) }],
        actions: [
          mayRevoke && {
            text: '撤销订单',
            // `onGone` leaves the page, as there is nothing left to show, while a refusal loads
            // the refund again to show how it now stands.
            run: () => revokeRefund(refund, { onGone: back, onRefused: document.load, reload: document.load }),
          },
        ],
      })}
    </DocumentDetail>
  )
}
