/** What the money of every order is shown with. The figures come from `settlement.ts`. */
import { type ReactNode, useEffect } from 'react'
import { fromZero } from '../core/input/typedNumber'
import { tellInPassing } from '../core/tell'
import { toThousands } from '../core/values/money'
import type { MoneyFields, Settlement } from './settlement'
import './MoneyBlock.css'
import { ChoiceButtons } from '../ui/choices/ChoiceButtons'
import { NumberInput } from '../ui/forms/NumberInput'
import { Sum } from '../ui/SumBar'

interface ColumnsProps {
  goods: ReactNode
  /** Nothing of it holds any more. */
  isVoid?: boolean
  children: ReactNode
}

/** An order on its last page: the goods, and below them or beside them its money and details. */
export const OrderColumns = ({ goods, isVoid, children }: ColumnsProps) => (
  <div className={isVoid ? 'order-columns cancelled' : 'order-columns'}>
    <div>{goods}</div>
    <div>{children}</div>
  </div>
)

export const MoneyCard = ({ children }: { children: ReactNode }) => (
  <section className="card money" aria-label="结算">
    {children}
  </section>
)

interface RowProps {
  label: string
  note?: string
  /** The amount that the rows above lead to. */
  strong?: boolean
  children: ReactNode
}

export const MoneyRow = ({ label, note, strong, children }: RowProps) => (
  <div className={`money-row ${strong ? 'money-due' : ''}`}>
    <div>
      {label}
      {note && <div className="soft number">{note}</div>}
    </div>
    <div className="money-value number">{children}</div>
  </div>
)

interface DeductionProps {
  label: string
  note: string
  payType: MoneyFields['payType']
  settlement: Settlement
  /** The order cannot draw on the account, whatever that holds. */
  isClosed?: boolean
  onChange(payType: MoneyFields['payType']): void
}

export const DeductionRow = ({ label, note, payType, settlement, isClosed, onChange }: DeductionProps) => (
  <MoneyRow label={label} note={note}>
    {payType === 1 && <span className="money-deducted">{toThousands(-settlement.accountDeductibleAmount || 0)}</span>}
    <YesOrNoButtons label={label} value={payType === 1} disabled={isClosed} onChange={on => onChange(on ? 1 : 2)} />
  </MoneyRow>
)

interface YesOrNoProps {
  label: string
  value: boolean
  disabled?: boolean
  onChange(value: boolean): void
}

/** Stands in a `MoneyRow` that says what is asked. */
export const YesOrNoButtons = ({ label, value, disabled, onChange }: YesOrNoProps) => (
  <ChoiceButtons
    aria-label={label}
    options={[
      { value: true, label: '是', disabled },
      { value: false, label: '否', disabled },
    ]}
    value={value}
    onChange={onChange}
  />
)

interface InputProps {
  label: string
  value: string
  /** The clerk has typed it, and another change has replaced it since. */
  isSetAnew: boolean | undefined
  disabled?: boolean
  /** -5 is read as 5, and not as 0. */
  dropsMinus?: boolean
  onChange(typed: string): void
  onBlur?(): void
}

/** Stands beside such an amount, and says it once. */
function SetAnewMark({ isSetAnew }: Pick<InputProps, 'isSetAnew'>) {
  useEffect(() => {
    if (isSetAnew) tellInPassing('订单有变动，金额已重新计算，请核对')
  }, [isSetAnew])
  return isSetAnew ? <em className="set-anew">已重算</em> : null
}

export const MoneyInput = ({ label, isSetAnew, dropsMinus, onChange, ...props }: InputProps) => (
  <>
    <SetAnewMark isSetAnew={isSetAnew} />
    <NumberInput
      {...props}
      signed={!dropsMinus}
      aria-label={label}
      className="money-input"
      onChange={typed => onChange(fromZero(typed))}
    />
  </>
)

interface PayBarProps {
  /** How it is paid, where there is a choice. */
  way?: ReactNode
  fields: MoneyFields
  paid: Pick<InputProps, 'disabled' | 'onChange' | 'onBlur'>
  leftToPay: number
  /** Change above 0, debt below. */
  changeOrDebt: number
  /** The sum that its page shows there, and the deposit that is not in it. */
  total: { label: string; amount: number; deposit?: number }
  /** The button that books the order. */
  children: ReactNode
}

/** The foot of an order: whatever must be right before its button is tapped stays in sight with it. */
export function PayBar({ way, fields, paid, leftToPay, changeOrDebt, total, children }: PayBarProps) {
  return (
    <div className="pay-bar">
      <div className="pay-bar-paying">
        {way}
        <div className="pay-bar-paid">
          <span aria-hidden>实付金额</span>
          <MoneyInput label="实付金额" value={fields.paid} isSetAnew={fields.setAnew?.includes('paid')} {...paid} />
        </div>
      </div>
      <div className="pay-bar-outcome number">
        <span>应付：{toThousands(leftToPay)}</span>
        <span role="status" className={changeOrDebt > 0 ? 'good' : changeOrDebt < 0 ? 'alarm' : undefined}>
          {changeOrDebt > 0 ? '找零：' : '欠款：'}
          {changeOrDebt ? <b>{toThousands(Math.abs(changeOrDebt))}</b> : '0.00'}
        </span>
      </div>
      <div className="sum-bar">
        <div>
          <Sum label={total.label} amount={total.amount} />
          {total.deposit ? <div className="soft number">应收押金(+{toThousands(total.deposit)})</div> : null}
        </div>
        {children}
      </div>
    </div>
  )
}
