/*
 * Confirms a return to a supplier and books it, with a tour in its place in guide mode. The
 * supplier is read from `thgystext`, while `ReturnOrder` gets the rules, the request and the
 * receipt that make its general form a purchase return. It runs inside `purchaseReturnFlow`, which
 * the drafts of a return belong to.
 */
import { useState } from 'react'
import { open, returnTo } from '../../core/navigation/address'
import { OrderSupplier } from '../../purchase/order/OrderGoods'
import { earliestInMonth } from '../../ui/forms/backdating'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { documentKeys, purchaseReturnFlow } from '../keys'
import { onConfirmation } from '../purchaseReturns/lineRules'
import { ReturnOrder } from '../purchaseReturns/ReturnOrder'
import { firstPrint, purchaseReturnReceipt } from '../purchaseReturns/receipt'
import { purchaseReturnRequest } from '../purchaseReturns/request'
import { ConfirmationTour } from '../purchaseReturns/tour'

const title = '我要退货'
/**
 * Both the page where goods are picked and the one returned to after booking.
 */
const picker = 'jinhuo_wyth_ddsp'
const { thgystext } = documentKeys

export default () =>
  uiKeys.isGuide.get() ? (
    <ConfirmationTour title={title} />
  ) : (
    <InFlow flow={purchaseReturnFlow}>
      <ReturnConfirmation />
    </InFlow>
  )

/** The last step of a return to a supplier, which is booked at once. */
function ReturnConfirmation() {
  // Read once, as the page is mounted; a later change of the kept supplier shows when it is
  // mounted anew.
  const [supplier] = useState(thgystext.get)
  return (
    <ReturnOrder
      title={title}
      noGoodsMsg="请选择退货商品"
      picker={picker}
      place={onConfirmation}
      since={earliestInMonth}
      partner={supplier}
      url="/api/OrderPurchaseReturn/Add"
      request={purchaseReturnRequest}
      receipt={purchaseReturnReceipt}
      paper={({ lines, terms, supplier, answer }, settings) => {
        // The answer may come without data, and then the paper gets no `qrUrl`.
        const qrUrl = (answer.data as { qrUrl?: string | null } | null)?.qrUrl
        const orderNo = answer.dataExtend as string | null
        // Built by the function that also serves as `request`, so paper and booking follow the
        // same rules.
        return firstPrint({ request: purchaseReturnRequest(lines, terms), supplier, orderNo, qrUrl }, settings)
      }}
      forget={thgystext.remove}
      leaveBooked={() => returnTo(picker)}
    >
      <OrderSupplier supplier={supplier} onClick={() => open('jinhuo_wyth_xzgys')} />
    </ReturnOrder>
  )
}
