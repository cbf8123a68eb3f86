/** Keeps a next sale from beginning before a payment that was broken off is settled. */
import { type ReactNode, useEffect } from 'react'
import { replace } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { isInOtherTab } from '../../core/otherTabs'
import type { Flow } from '../../core/storage/flow'
import { lastingAlert } from '../../core/tell'
import { hasEnded } from '../../ui/InFlow'
import { openPayment, saleKeys } from '../keys'
import { isOfThisTab } from './keptPayment'
import { type Payable, saleSummary } from './payment'

interface Props {
  /** A payment that does not stand in this page's way. */
  unless?(sale: Payable): boolean
  children: ReactNode
}

/**
 * Around every page that sells. A sale whose payment was broken off comes before the next one, on the checkout of its
 * own kind.
 */
export function PaymentFirst({ unless, children }: Props) {
  const unsettled = openPayment().get()?.sale
  return unsettled && !unless?.(unsettled) ? <BackToPayment sale={unsettled} /> : children
}

/** A checkout goes on by itself with a payment that was broken off on it, in this run and this tab. */
export const isOwnPayment = (sale: Payable, checkoutPage: string, flow: Flow) =>
  sale.checkoutPage === checkoutPage && isOfThisTab(sale) && !hasEnded(flow)

/** One that another tab is at work on is left to it: taken up here, it would be taken back while the customer pays. */
function BackToPayment({ sale }: { sale: Payable }) {
  async function takeUp() {
    if (await whileHere(isInOtherTab(sale.id))) {
      lastingAlert(`另一个窗口正在收款（${saleSummary(sale)}），请在那里完成后再开单。`)
      return replace('index')
    }
    saleKeys.paymentOfTab.set(sale.id)
    replace(sale.checkoutPage)
  }
  useEffect(() => {
    takeUp()
  }, [])
  return null
}
