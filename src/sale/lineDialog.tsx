import { Input } from 'antd-mobile'
import { decimal } from '../core/money'
import { toast } from '../core/tell'
import { AmountInput } from '../ui/AmountInput'
import { Field } from '../ui/Field'
import { openForm } from '../ui/formDialog'
import { lineAmount } from './lineAmount'
import { checkLine, type LineChange, type LineFields, type LinePlace, takeLine, typedCount } from './lineRules'
import type { CartLine } from './records'
import './lineDialog.css'

/** Asks for the count and the prices of one line of a sale, and adds up the price that counts there; undefined when it was cancelled. */
export async function openLineDialog(
  line: Omit<CartLine, 'isGift'>,
  place: LinePlace,
  counted: 'retailPrice' | 'memberPrice' = 'retailPrice',
): Promise<LineChange | undefined> {
  const [cancel, ok, total] = place === 'checkout' ? ['否', '是', '总计：'] : ['取消', '确定', '小计：']
  const price = `元/${line.packageUnit}`
  const fields = await openForm<LineFields>({
    title: line.goodsName,
    cancel,
    ok,
    fields: {
      retailPrice: decimal(line.retailPrice).toFixed(2),
      memberPrice: decimal(line.memberPrice).toFixed(2),
      selectCount: String(line.selectCount),
    },
    children: (typed, change) => (
      <>
        <Field label="规格：">{line.specifications}</Field>
        <Field label="零售价：">
          <Amount unit={price} value={typed.retailPrice} onChange={retailPrice => change({ retailPrice })} />
        </Field>
        <Field label="会员价：">
          <Amount unit={price} value={typed.memberPrice} onChange={memberPrice => change({ memberPrice })} />
        </Field>
        <Field label="数量：">
          <div className="line-dialog-amount">
            <Input
              inputMode="decimal"
              autoComplete="off"
              value={typed.selectCount}
              onFocus={() => change({ selectCount: '' })}
              onChange={count => change({ selectCount: typedCount(count, line.goodsSuitList !== undefined) })}
            />
            {line.packageUnit}
          </div>
        </Field>
        <Field label={total}>
          <span className="price">{lineAmount(typed, counted).toFixed(2)}</span> 元
        </Field>
      </>
    ),
    check(typed) {
      const refusal = checkLine(typed, line.goodsQuantity, place)
      if (refusal) toast(refusal)
      return !refusal
    },
  })
  return fields && takeLine(fields, place)
}

const Amount = ({ unit, value, onChange }: { unit: string; value: string; onChange(typed: string): void }) => (
  <div className="line-dialog-amount">
    <AmountInput value={value} onChange={onChange} />
    {unit}
  </div>
)
