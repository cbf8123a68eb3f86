import { ChoiceButtons } from '../ui/ChoiceButtons'
import { Field } from '../ui/Field'

export const CASH = '1'
export const ON_ACCOUNT = '2'

const methods = [
  { value: CASH, label: '现金退款' },
  { value: ON_ACCOUNT, label: '账户预留' },
]

/** How money may go back. */
export interface RefundTerms {
  /** Says why there is no choice. */
  cashOnly?: string
  /** The document left a debt, which a refund had better settle than be paid out. */
  owes?: boolean
}

export const firstRefundMethod = ({ cashOnly, owes }: RefundTerms): string => (owes && !cashOnly ? ON_ACCOUNT : CASH)

export const RefundField = ({
  cashOnly,
  ...choice
}: {
  cashOnly?: string
  value: string
  onChange(method: string): void
}) => (
  <Field label="退款方式" wide={!cashOnly}>
    {cashOnly ?? <ChoiceButtons options={methods} {...choice} />}
  </Field>
)
