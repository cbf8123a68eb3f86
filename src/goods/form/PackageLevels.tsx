/*
 * Edits the package levels of a goods form: a unit and conversion for each level on top, then tabs
 * with the prices of one level at a time. The component owns only the index of the level whose
 * prices are up; the levels belong to the parent, and every edit goes back through `onChange` as a
 * whole new array. What an edit does to other levels is left to `rules`, so forms can share this
 * screen. The array must hold at least one level, since the price fields read `levels[shown]` on
 * every render.
 */
import { Button } from 'antd-mobile'
import { type MouseEvent, type ReactNode, useState } from 'react'
import { alert, toast } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { asOptions } from '../../ui/choices/options'
import { Select } from '../../ui/forms/Field'
import { useSubmit } from '../../ui/submit'
import { checkLevels, unusedUnits } from '../levels'
import type { FormLevel } from './goodsFields'
import { LevelPriceFields } from './LevelPriceFields'
import { addRefusal, type LevelRules, withLevel } from './levelRules'
import './PackageLevels.css'
import { Tabs } from '../../ui/choices/Tabs'
import { NumberInput } from '../../ui/forms/NumberInput'

/** Draws something of a form's own for the level whose prices are up. */
type LevelPiece<Level> = (level: Level, change: (edited: Partial<Level>) => void) => ReactNode

interface Props<Level extends FormLevel> {
  levels: Level[]
  onChange(levels: Level[]): void
  rules: LevelRules<Level>
  /** All package units there are. */
  units: string[]
  /** Prices cannot be typed; conversions change them all the same. */
  locksPrices?: boolean
  /** The purchase price stays out of sight, and as it is. */
  hidesCost?: boolean
  /** Takes the top level off the server too, if it is there; answers false when it stays. */
  remove?(level: Level): Promise<boolean>
  /**
   * Stands outside the element that catches early taps, so it stays usable while prices wait for
   * complete levels; `besideCost` and `belowPrices` are inside it.
   */
  abovePrices?: ReactNode
  besideCost?: LevelPiece<Level>
  belowPrices?: LevelPiece<Level>
}

/** The packages of a goods, how many of one make the next, and what each costs. */
export function PackageLevels<Level extends FormLevel>(props: Props<Level>) {
  const { levels, onChange, rules, units, remove } = props
  // Index into `levels`, not a level number. It is also the key of `LevelPriceFields`, so a change
  // of tab mounts fresh fields instead of carrying their state over to another level.
  const [shown, show] = useState(0)
  const { submit } = useSubmit()
  const fault = checkLevels(levels)
  // Replaces the given fields of one level and keeps the other level objects as they are. The cast
  // is needed because a unit edit is typed by `FormLevel`, not by the form's own `Level`.
  const change = (index: number, edited: Partial<Level> | Partial<FormLevel>) =>
    onChange(withLevel(levels, index, edited as Partial<Level>))
  const piece = (draw?: LevelPiece<Level>) => draw?.(levels[shown], edited => change(shown, edited))

  function add() {
    const refusal = addRefusal(levels, rules)
    // A fault in the levels needs correcting and is told in an alert; without one the refusal can
    // only be the limit of five, for which a toast is enough.
    if (refusal) return fault ? void alert(refusal) : toast(refusal)
    onChange([...levels, rules.newLevel()])
    // `levels` is still the array from before the addition, so its length is the index of the new
    // level: with two levels, the third is at 2.
    if (rules.showsAdded) show(levels.length)
  }

  function stopEarlyTap(event: MouseEvent) {
    // Runs in the capture phase, before the tabs and price fields get the click. Forms without
    // `pricesWait` let every tap through.
    if (!fault || !rules.pricesWait) return
    event.preventDefault()
    event.stopPropagation()
    // A field can take focus before its click arrives, so stopping the click alone could leave it
    // open for typing.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    alert(rules.pricesWait[fault])
  }

  function selectPriceLevel(index: number) {
    // The rules may adjust the levels as prices come up, or answer a text that refuses. After a
    // refusal neither the levels nor the tab change.
    const opened = rules.openPrices?.(levels, index) ?? levels
    if (typeof opened === 'string') return void alert(opened)
    onChange(opened)
    show(index)
  }

  async function removeTop() {
    if (levels.length === 1) return toast('不可删除1级包装')
    if (remove && !(await remove(levels[levels.length - 1]))) return
    // Back to the first level before the list shrinks, so the index cannot point at the removed
    // one: with three levels and tab 2 up, only indexes 0 and 1 remain.
    show(0)
    onChange(levels.slice(0, -1))
  }

  return (
    <div>
      {levels.map((level, index) => (
        <div className="package-level" key={index}>
          <div className="package-unit">
            <span className="soft">{index + 1}级包装：</span>
            <Select
              aria-label={`${index + 1}级包装单位`}
              placeholder="请选择包装"
              options={asOptions(offeredUnits(units, levels, index))}
              value={level.packageUnit}
              onChange={packageUnit => change(index, { packageUnit })}
            />
          </div>
          {index > 0 && (
            <div className="package-conversion">
              <span className="soft">换算关系：</span>
              <span>1{level.packageUnit} =</span>
              <NumberInput
                aria-label={`${index + 1}级包装换算`}
                placeholder="数量"
                value={level.specBigQuantity}
                onChange={typed => onChange(rules.typeConversion(levels, index, typed))}
              />
              <span>{levels[index - 1].packageUnit}</span>
            </div>
          )}
        </div>
      ))}
      <div className="page-buttons">
        <Button {...destructive} onClick={() => submit(removeTop)}>
          删除
        </Button>
        <Button color="primary" fill="outline" onClick={add}>
          新增
        </Button>
      </div>
      {props.abovePrices}
      <div onClickCapture={stopEarlyTap}>
        <Tabs
          look="boxes"
          tabs={levels.map((level, index) => ({ value: index, label: rules.tabTitle(level, index) }))}
          value={shown}
          onChange={selectPriceLevel}
        />
        <LevelPriceFields
          key={shown}
          prices={levels[shown].prices}
          rules={rules}
          onChange={(prices, edited) => onChange(rules.typePrices(levels, shown, prices, edited))}
          disabled={props.locksPrices}
          hidesCost={props.hidesCost}
          besideCost={piece(props.besideCost)}
        />
        {piece(props.belowPrices)}
      </div>
    </div>
  )
}

/** What a level may be packed in: what no other level uses, and what it has. */
function offeredUnits(units: string[], levels: FormLevel[], index: number): string[] {
  const own = levels[index].packageUnit
  const unused = unusedUnits(
    units,
    levels.filter((_, i) => i !== index),
  )
  // Without its own unit among the options, the selection could not show what the level has. It is
  // missing when `units` lacks it or another level uses it too, and is then put first. For units
  // 瓶, 箱, 包 and levels 瓶, 箱, the second level is offered 箱 and 包 with nothing added.
  return own && !unused.includes(own) ? [own, ...unused] : unused
}
