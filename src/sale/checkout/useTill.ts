/*
 * Joins what a checkout needs around its lines into one hook. The state comes in from the caller,
 * the totals are worked out from it on each render, and both go on to the payment together with
 * the clock and the two switches. Edits in the details go back through `change`, which leads to
 * the next render and new totals.
 */
import { type ComponentProps, useEffect, useState } from 'react'
import { usePrintSwitch } from '../../receipts/usePrintSwitch'
import { useDocumentClock } from '../../ui/forms/DocumentTime'
import type { Application } from '../application/useApplication'
import { saleDrafts, saleKeys } from '../keys'
import type { OrderNote } from '../note/note'
import { useCounterPayment } from '../payment/useCounterPayment'
import type { SaleProfile } from '../profile'
import type { CheckoutState } from './checkoutState'
import type { SaleDetails } from './SaleDetails'
import { calculatemoney } from './totals'

/** What every place that sells a checkout's lines needs beside them: the totals, what `SaleDetails` sets, and the payment. */
export function useTill(
  profile: SaleProfile,
  state: CheckoutState,
  change: (event: (state: CheckoutState) => CheckoutState) => void,
  regulated?: { note?: OrderNote; application?: Application },
) {
  const [prints, switchReceiptPrint] = usePrintSwitch(profile.keys.prints, profile.checkout)
  const [opensCashBox, setOpensCashBox] = useState(false)
  const clock = useDocumentClock(saleDrafts.saleTime(profile.flow.run()))
  const totals = calculatemoney(state)
  // Keeps the chosen clerk in the session, beyond the life of this component.
  useEffect(() => saleKeys.xs_yw_memeber.set(state.salesman), [state.salesman])

  const payment = useCounterPayment(profile, {
    state,
    totals,
    ...regulated,
    orderTime: () => clock.orderTime,
    printsReceipt: prints,
    opensCashBox,
    change,
  })

  const details: ComponentProps<typeof SaleDetails> = {
    salesman: state.salesman,
    remark: state.remark,
    clock,
    since: profile.checkout.earliestTime,
    // Merges into the state as it is when the change is applied, so two edits in a row don't
    // overwrite each other.
    change: edited => change(now => ({ ...now, ...edited })),
    prints,
    onPrints: switchReceiptPrint,
    opensCashBox,
    onCashBox: profile.checkout.usesCounterDevices ? setOpensCashBox : undefined,
  }
  return { totals, details, payment }
}
