import type { ReactNode } from 'react'
import { type Amount, ToMoney } from '../../core/money'
import './orders.css'

/** The foot of a page that books: the sum that changes hands, and its button. */
export const SumFoot = ({ label, sum, children }: { label: string; sum: Amount; children: ReactNode }) => (
  <div className="page-buttons sum-foot">
    <div>
      <div className="soft">{label}</div>
      <span className="price">{ToMoney(sum)}</span> 元
    </div>
    {children}
  </div>
)
