import type { ReactNode } from 'react'
import { type Amount, ToMoney } from '../../core/money'
import './orders.css'

interface Props {
  label: string
  sum: Amount
  separators?: boolean
  children: ReactNode
}

/** The foot of a page that books: the sum that changes hands, and its button. */
export const SumFoot = ({ label, sum, separators, children }: Props) => (
  <div className="page-buttons sum-foot">
    <div>
      <div className="soft">{label}</div>
      <span className="price">{ToMoney(sum, separators)}</span> 元
    </div>
    {children}
  </div>
)
