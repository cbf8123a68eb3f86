import { useEffect } from 'react'
import { replace } from '../../core/navigation/address'
import { saleKeys } from '../keys'
import type { Payable } from './payment'

/** A sale whose payment was broken off comes before the next one, on the checkout of its own kind. */
export function BackToPayment({ sale }: { sale: Payable }) {
  useEffect(() => {
    // The pages that the sale began on may have left the history since.
    saleKeys.saleStart.remove()
    replace(sale.checkoutPage)
  }, [])
  return null
}
