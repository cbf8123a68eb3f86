import { useEffect } from 'react'
import { replace } from '../../core/address'
import type { Sale } from './payment'

/** A sale whose payment was broken off comes before the next one, on the checkout of its own kind. */
export function BackToPayment({ sale }: { sale: Sale }) {
  useEffect(() => replace(sale.checkoutPage), [])
  return null
}
