import { Field } from '../ui/forms/Field'
import { NumberInput } from '../ui/forms/NumberInput'
import { quantityRule } from './amounts'
import { priceText } from './cards'
import type { Sold } from './records'
import '../cart/lineFields.css'

export const WRONG_QUANTITY = '请输入正确的商品数量'

/** In the dialog of a sale's or a return's line: its price, the quantity as its unit counts it, and what that comes to. */
export const QuantityFields = ({
  line,
  count,
  amount,
  onChange,
}: {
  line: Sold
  count: string
  amount: number
  onChange(typed: string): void
}) => (
  <>
    <Field label="单价：">{priceText(line)}</Field>
    <Field label="数量：">
      <div className="line-dialog-amount">
        <NumberInput decimals={quantityRule(line.saleUnit).decimals} value={count} onChange={onChange} />
        {line.saleUnit}
      </div>
    </Field>
    <Field label="小计：">
      <span className="price">{amount.toFixed(2)}</span> 元
    </Field>
  </>
)
