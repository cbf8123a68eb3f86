/*
 * Edits one line of an order: its goods type, the package that belongs to that type, and whatever
 * amount fields the caller passes as children. The line lives with the caller, and each choice is
 * handed up through change. Type comes before package, since the packages on offer depend on it.
 */
import type { ReactNode } from 'react'
import type { Amount } from '../../core/values/money'
import { RowButton } from '../../ui/buttons'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { ChoiceField } from '../../ui/forms/Field'
import type { RecyclingGoodsTypeRow } from '../records'
import { type ChosenPackage, type FormLine, withPackage } from './orderForm'

/** A line on screen. `wrong` names the field that a check has marked. */
export interface LineEditor<Line> {
  line: Line
  change(edited: Partial<Line>): void
  wrong?: string
  /** What it comes to, once that can be told. */
  amount?: Amount
}

interface Props<Line> extends LineEditor<Line> {
  title: string
  goodsTypes: RecyclingGoodsTypeRow[]
  /**
   * Resolves to undefined if no package was chosen.
   */
  pickPackage(goodsType: RecyclingGoodsTypeRow): Promise<ChosenPackage | undefined>
  onDelete(): void
  /** Its amounts. */
  children: ReactNode
}

/** One kind of packaging or film in an order. */
export function LineCard<Line extends FormLine>({ line, change, wrong, title, goodsTypes, ...props }: Props<Line>) {
  // A line without a type is shown with the first one, though nothing is stored yet. The list must
  // therefore not be empty for such a line, as enumValue is read from the result below.
  const goodsType = line.goodsType ?? goodsTypes[0]

  function chooseType(value: string) {
    // The buttons work with texts, so enumValue is compared as one. The package was picked for the
    // former type and has to go with it.
    change({ ...line, goodsType: goodsTypes.find(({ enumValue }) => String(enumValue) === value), package: undefined })
  }

  async function choosePackage() {
    const chosen = await props.pickPackage(goodsType)
    // The type is written along with the package: if the first one was merely shown by default,
    // the line would otherwise hold a package but no type.
    if (chosen) change(withPackage({ ...line, goodsType }, chosen))
  }

  return (
    <section className="card" aria-label={title}>
      <div className="field-with-button">
        <h2>{title}</h2>
        <RowButton text="删除" onClick={props.onDelete} />
      </div>
      <ChoiceButtons
        label="商品类型 *"
        options={goodsTypes.map(({ enumValue, enumName }) => ({ value: String(enumValue), label: enumName }))}
        value={String(goodsType.enumValue)}
        onChange={chooseType}
      />
      <ChoiceField
        label="包装 *"
        placeholder="请选择包装"
        text={line.package?.packageName ?? ''}
        aria-invalid={wrong === 'package'}
        onClick={choosePackage}
      />
      {props.children}
    </section>
  )
}
