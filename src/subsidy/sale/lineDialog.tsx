import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { packageText } from '../../goods/packageText'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { firstQuantity, isSmallUnit, lineAmount, quantityRule, saleUnits } from '../amounts'
import { QuantityFields, WRONG_QUANTITY } from '../QuantityFields'
import type { SubsidyCartLine } from '../records'
import { checkSaleModel } from './limits'
import { cartOf, type Sale } from './sale'

/** Asks for unit and quantity of a goods, or for a new quantity of a line. The dialog stays while the quota refuses. */
export async function askSaleLine(sale: Sale, goods: SubsidyCartLine): Promise<SubsidyCartLine | undefined> {
  const { packageUnit } = goods
  /** What is typed takes the place of what the cart holds, and so begins with it. */
  function startWith(unit: SubsidyCartLine['saleUnit']) {
    const held = cartOf(sale).find(line => line.id === goods.id && line.saleUnit === unit)
    return { unit, count: String(held?.saleCount ?? firstQuantity(unit)), exceedText: '' }
  }
  const fields = startWith(goods.init ? packageUnit : goods.saleUnit)
  const lineOf = ({ unit, count }: typeof fields) => ({ ...goods, saleUnit: unit, saleCount: toMoney(count) })

  const typed = await openForm({
    title: goods.goodsName ?? '',
    fields,
    children: (shown, change) => (
      <>
        <Field label="规格：">{packageText(goods)}</Field>
        <Field label="当前库存：">{words`${toMoney(goods.stock)}${packageUnit}`}</Field>
        {goods.init ? (
          <ChoiceButtons
            label="销售单位："
            options={asOptions(saleUnits(goods))}
            value={shown.unit ?? ''}
            onChange={unit => change(startWith(unit))}
          />
        ) : (
          <Field label="销售单位：">{shown.unit}</Field>
        )}
        <QuantityFields
          line={lineOf(shown)}
          count={shown.count}
          amount={lineAmount(lineOf(shown))}
          onChange={count => change({ count })}
        />
        {shown.exceedText && (
          <p role="alert" className="soft alarm">
            {shown.exceedText}
          </p>
        )}
      </>
    ),
    checks: [
      [({ count }) => toMoney(count) === 0, WRONG_QUANTITY],
      // Too few grams are told after the quota, as the stock is.
      [({ unit, count }) => !isSmallUnit(unit) && toMoney(count) < quantityRule(unit).least, '销售数量不能小于0.1'],
    ],
    check(shown, change) {
      const exceedText = checkSaleModel(sale, lineOf(shown)) ?? ''
      change({ exceedText })
      return !exceedText
    },
  })
  return typed && lineOf(typed)
}
