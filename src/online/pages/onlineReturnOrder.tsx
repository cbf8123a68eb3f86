/*
 * Books the return of picked goods to a bound supplier, or shows the tour of this step while the
 * guide is on. The supplier comes from the key filled before this page opens, and decides the
 * address that the return is sent to. Prices and the supplier's balance are hidden together, by
 * the same right.
 */
import { useState } from 'react'
import { getUrlParam, open } from '../../core/navigation/address'
import { documentKeys, purchaseReturnFlow } from '../../documents/keys'
import { ReturnOrder } from '../../documents/purchaseReturns/ReturnOrder'
import { ConfirmationTour } from '../../documents/purchaseReturns/tour'
import { OrderSupplier } from '../../purchase/order/OrderGoods'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { useOutgoingOrder } from '../outgoing/profiles'
import { onlineReturnRequest, returnPath } from '../outgoing/request'
import type { BoundSupplier } from '../records'

const title = '申请退货'

export default () =>
  uiKeys.isGuide.get() ? (
    <ConfirmationTour title={title} />
  ) : (
    <InFlow flow={purchaseReturnFlow}>
      <OnlineReturn />
    </InFlow>
  )

/** The last step of a return to a bound supplier, who has to confirm it. */
function OnlineReturn() {
  // Kept in state because `forget` removes the key.
  const [supplier] = useState(() => documentKeys.thgystext.get() as BoundSupplier | undefined)
  const common = useOutgoingOrder('退货价', '退货小票')
  // A directly linked supplier has its own address; any other source type, or no supplier at all,
  // gives the ordinary one.
  return (
    <ReturnOrder
      {...common}
      title={title}
      picker="onlineReturn"
      url={returnPath(supplier?.sourceType)}
      partner={supplier}
      request={onlineReturnRequest}
    >
      <OrderSupplier
        supplier={supplier}
        hidesBalance={common.hidesPrices}
        onClick={() => open('onlineReturnSup', { hiddenPrice: getUrlParam('hiddenPrice') })}
      />
    </ReturnOrder>
  )
}
