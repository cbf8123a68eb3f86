import type { ReactNode } from 'react'
import { type Amount, decimal, toThousands } from '../core/values/money'

/** An amount that may be below zero. What is owed or taken off is red. */
export const Balance = ({ amount, isOwed = decimal(amount).lt(0) }: { amount: Amount; isOwed?: boolean }) => (
  <b className={isOwed ? 'price alarm' : 'price'}>{toThousands(amount)}</b>
)

/** A text about an amount, in red where that is owed. */
export const redIf = (isOwed: boolean, text: ReactNode) => (isOwed ? <span className="alarm">{text}</span> : text)
