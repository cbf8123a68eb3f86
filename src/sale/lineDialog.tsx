import { CountField, PriceField, Subtotal } from '../cart/lineFields'
import { decimal } from '../core/money'
import { Field } from '../ui/Field'
import { openForm } from '../ui/formDialog'
import { type LineChange, type LineFields, type LinePlace, lineChecks, takeLine } from './lineRules'
import type { CartLine } from './records'

/** Asks for the count and the prices of one line of a sale, and adds up the price that counts there; undefined when it was cancelled. */
export async function openLineDialog(
  line: Omit<CartLine, 'isGift'>,
  place: LinePlace,
  counted: 'retailPrice' | 'memberPrice' = 'retailPrice',
): Promise<LineChange | undefined> {
  const [cancel, ok, total] = place === 'checkout' ? ['否', '是', '总计：'] : ['取消', '确定', '小计：']
  const unit = line.packageUnit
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
        <PriceField
          label="零售价："
          unit={unit}
          value={typed.retailPrice}
          onChange={retailPrice => change({ retailPrice })}
        />
        <PriceField
          label="会员价："
          unit={unit}
          value={typed.memberPrice}
          onChange={memberPrice => change({ memberPrice })}
        />
        <CountField
          unit={unit}
          isSuit={!!line.goodsSuitList}
          value={typed.selectCount}
          onChange={selectCount => change({ selectCount })}
        />
        <Subtotal label={total} price={typed[counted]} count={typed.selectCount} />
      </>
    ),
    checks: lineChecks(line.goodsQuantity, place),
  })
  return fields && takeLine(fields, place)
}
