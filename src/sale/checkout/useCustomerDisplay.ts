/*
 * Renders the checkout to an HTML page and shows it through the host, once when the page changes
 * and again whenever the host calls back.
 */
import { useEffect } from 'react'
import { hasCustomerDisplay, host, useHostCallback } from '../../core/host/host'
import { isProjectVk } from '../../core/settings'
import { saleKeys } from '../keys'
import type { CheckoutState, CheckoutTotals } from './checkoutState'
import { renderHTML } from './customerDisplay'

/** Keeps the customer display in step with the checkout, where there is one. */
export function useCustomerDisplay(state: CheckoutState, totals: CheckoutTotals, isUsed: boolean) {
  const page = isUsed && hasCustomerDisplay() && !isProjectVk ? renderHTML(state, totals) : ''
  const show = () => {
    if (page) host()?.openSecondaryScreen?.(page)
  }
  // Runs when the HTML itself differs, so a render that gives the same page stores and sends
  // nothing.
  useEffect(() => {
    if (page) saleKeys.secondData.set(page)
    show()
  }, [page])
  useHostCallback('reRenderSecondaryScreen', show)
}
