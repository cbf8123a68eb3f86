import { Input, type InputProps } from 'antd-mobile'
import { clearNoNum } from '../../core/money'

/** A field for an amount: digits and one point, two decimals; another rule may take the place of that. */
export const AmountInput = ({
  rule = clearNoNum,
  onChange,
  ...props
}: Omit<InputProps, 'type'> & { rule?(typed: string): string }) => (
  <Input inputMode="decimal" clearable autoComplete="off" {...props} onChange={typed => onChange?.(rule(typed))} />
)
