import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { type Amount, toThousands } from '../core/values/money'
import './SumBar.css'

interface Props {
  ok: string
  isBusy?: boolean
  disabled?: boolean
  onSubmit(): unknown
  /** Mostly one `Sum`. */
  children: ReactNode
}

/** The foot of a page that books: what changes hands, and its button. */
export const SumBar = ({ ok, isBusy, disabled, onSubmit, children }: Props) => (
  <div className="sum-bar">
    <div>{children}</div>
    <Button color="primary" size="large" loading={isBusy} disabled={disabled} onClick={() => void onSubmit()}>
      {ok}
    </Button>
  </div>
)

export const Sum = ({ label, amount }: { label: string; amount: Amount }) => (
  <>
    <div className="soft">{label}</div>
    <div className="price sum">￥{toThousands(amount)}</div>
  </>
)
