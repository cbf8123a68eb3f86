/*
 * Converts stock between two package levels of one goods through a dialog. The chosen source and
 * the typed quantity drive a preview that is worked out anew as the fields change; the same pair
 * then passes the checks, goes to the server and yields the conversion for the caller. No stock
 * figure is changed here: applying the answer to the lists is up to the caller.
 */
import { fromZero, whole } from '../../core/input/typedNumber'
import { unlessRefused } from '../../core/servers/server'
import { passes, success, toast } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { StockLine } from '../records'
import { postConvertScale } from '../warehouses'
import {
  type Conversion,
  conversionChecks,
  convertRelation,
  convertResult,
  isUnpacking,
  type PackSource,
} from './convert'

const sourceLabel = (source: PackSource, stockLabel: string) =>
  words`${source.goodsName}(${source.specifications}${stockLabel}${source.goodsPackQuantity}${source.packageUnit})`

/**
 * Makes stock of the target from another package level of the same goods, inside one warehouse: the
 * packing dialog of the sale pickers. `sources` come from `packSources`. Answers what was converted,
 * for `afterConversion` to bring the lists and the cart up to date, or undefined. When the outcome is
 * unknown the dialog closes over its stale stock, and `reload` shows what there is now.
 */
export async function openPackDialog(
  target: StockLine,
  sources: PackSource[],
  reload: () => void,
  stockLabel: string,
): Promise<Conversion | undefined> {
  // Has to come before the form, whose first choice is sources[0].
  if (sources.length === 0) {
    toast('此商品其他级别包装库存不足！')
    return
  }
  // The id is found because the form starts with one of `sources` and its buttons offer no others.
  const sourceOf = (id: string) => sources.find(source => source.id === id)!
  // Set in `submit` and read after the form: filled-in fields alone do not prove that the server
  // converted anything.
  let isConverted = false
  const done = await openForm({
    title: '商品打/拆包',
    fields: { source: sources[0].id, quantity: '' },
    children: (fields, change) => {
      const source = sourceOf(fields.source)
      // Runs on unfinished quantities too: 45 bottles into boxes of 20 show 2.25, although `check`
      // refuses them.
      const result = convertResult(fields.quantity, source, target)
      return (
        <>
          <ChoiceButtons
            label="打/拆包商品："
            wide
            stacked
            options={sources.map(other => ({ value: other.id, label: sourceLabel(other, stockLabel) }))}
            value={fields.source}
            onChange={source => change({ source })}
          />
          <Field label="类型：">{isUnpacking(source, target) ? '拆包' : '打包'}</Field>
          <Field label="转到商品：">{words`${target.goodsName}(${target.specifications})`}</Field>
          <Field label="转换关系：">{convertRelation(source, target)}</Field>
          <Field label="转换数量：">
            <span className="field-with-button">
              <NumberInput
                {...whole}
                signed
                placeholder="请输入转换数量"
                value={fields.quantity}
                onChange={typed => change({ quantity: fromZero(typed) })}
              />
              <span>{source.packageUnit}</span>
            </span>
          </Field>
          <Field label="转到数量：">
            {fields.quantity && !isUnpacking(source, target) ? result.toFixed(2) : String(result)}
            {target.packageUnit}
          </Field>
        </>
      )
    },
    check({ source: id, quantity }) {
      const source = sourceOf(id)
      // What the cart leaves, not the whole stock: of 24 boxes with 4 in the cart, 20 can be
      // converted.
      const stock = source.goodsPackQuantity
      return passes(conversionChecks('打拆包商品库存不足！'), { quantity, source, target, stock })
    },
    async submit({ source, quantity }) {
      // Both warehouses are the target's and the goods ids differ; a transfer sends the reverse,
      // one goods and two warehouses.
      const request = {
        sourceGoodsId: source,
        destiGoodsId: target.id,
        sourceWareHouseId: target.wareHouseId,
        destiWareHouseId: target.wareHouseId,
        dealCount: decimal(quantity).toFixed(),
      }
      isConverted = !!(await unlessRefused(postConvertScale(`${target.goodsName}打/拆包`, request, { reload })))
      if (isConverted) success('操作成功')
    },
  })
  if (!done || !isConverted) return
  const source = sourceOf(done.source)
  // `taken` counts source packages and `made` target ones: 2 boxes of 20 opened into bottles give
  // 2 and 40.
  return {
    sourceId: source.id,
    targetId: target.id,
    taken: Number(done.quantity),
    made: convertResult(done.quantity, source, target).toNumber(),
  }
}
