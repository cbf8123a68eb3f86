/*
 * Draws a row of unit and conversion for each package level, and below them the prices of the one
 * level chosen by tab. The list belongs to the parent and is replaced as a whole through
 * `onChange`; the component itself remembers just which tab is open. Levels are added and removed
 * at the end of the list.
 */
import { Button, CapsuleTabs, Input } from 'antd-mobile'
import { useState } from 'react'
import { toast } from '../../core/tell'
import { Select } from '../../ui/Field'
import { asOptions } from '../../ui/options'
import { useSubmit } from '../../ui/submit'
import { superiorUnit, unusedUnits } from '../levels'
import { addRefusal, type EditedLevel, newLevel, typeConversion } from './editedLevels'
import { LevelPriceFields } from './LevelPriceFields'
import './PackageLevels.css'

interface Props {
  /**
   * Ordered from the smallest package up: index 0 is level 1, whose conversion cannot be typed,
   * and the last one is the largest.
   */
  levels: EditedLevel[]
  onChange(levels: EditedLevel[]): void
  /** All package units there are. */
  units: string[]
  hasDeposit: boolean
  /** Only the owner types prices; conversions change them all the same. */
  mayTypePrices: boolean
  /** Takes the top level off the server too, if it is there; answers false when it stays. */
  remove(level: EditedLevel): Promise<boolean>
}

/** The packages of a goods, how many of one make the next, and what each costs. */
export function PackageLevels({ levels, onChange, units, hasDeposit, mayTypePrices, remove }: Props) {
  // An index into `levels`. It must stay below their number, since the price fields read
  // `levels[shown]` without a check.
  const [shown, show] = useState(0)
  const { submit } = useSubmit()
  const change = (index: number, edited: Partial<EditedLevel>) =>
    onChange(levels.map((level, i) => (i === index ? { ...level, ...edited } : level)))

  function add() {
    const refusal = addRefusal(levels)
    if (refusal) return toast(refusal)
    onChange([...levels, newLevel(hasDeposit)])
    // `levels` is still the list before the addition, so its length is the index of the new level:
    // with two levels, tab 2 opens, the third.
    show(levels.length)
  }

  async function removeTop() {
    if (levels.length === 1) return toast('不可删除1级包装')
    // When the level stays, neither the list nor the open tab changes.
    if (!(await remove(levels[levels.length - 1]))) return
    // Goes back to the first tab before the list shrinks; otherwise the open tab could point past
    // its end.
    show(0)
    onChange(levels.slice(0, -1))
  }

  // The price fields are keyed by the open tab, so switching mounts them afresh and no input
  // carries local state from one level to another.
  return (
    <div className="package-levels">
      {levels.map((level, index) => (
        <div className="package-level" key={index}>
          <span className="soft">{index + 1}级</span>
          <Select
            aria-label={`${index + 1}级包装单位`}
            placeholder="请选择包装"
            options={asOptions(offeredUnits(units, levels, index))}
            value={level.packageUnit}
            onChange={packageUnit => change(index, { packageUnit })}
          />
          <span>=</span>
          <Input
            aria-label={`${index + 1}级包装换算`}
            inputMode="numeric"
            placeholder="数量"
            disabled={index === 0}
            value={level.specBigQuantity}
            onChange={typed => onChange(typeConversion(levels, index, typed))}
          />
          <span>{superiorUnit(levels, index)}</span>
        </div>
      ))}
      <div className="package-level-buttons">
        <Button onClick={() => submit(removeTop)}>删除最大包装</Button>
        <Button color="primary" fill="outline" onClick={add}>
          添加包装
        </Button>
      </div>
      <CapsuleTabs activeKey={String(shown)} onChange={key => show(Number(key))}>
        {levels.map((level, index) => (
          <CapsuleTabs.Tab key={String(index)} title={`${level.packageUnit || `${index + 1}级`}价格`} />
        ))}
      </CapsuleTabs>
      <LevelPriceFields
        key={shown}
        goodsId={levels[shown].id}
        prices={levels[shown].prices}
        onChange={prices => change(shown, { prices })}
        mayType={mayTypePrices}
      />
    </div>
  )
}

/** What a level may be packed in: what no other level uses, and what it has. */
function offeredUnits(units: string[], levels: EditedLevel[], index: number): string[] {
  const own = levels[index].packageUnit
  const unused = unusedUnits(
    units,
    levels.filter((_, i) => i !== index),
  )
  // A level's own unit goes first if the unused ones lack it, so that the select can still show
  // it: own "桶" with unused "箱" and "袋" gives all three. An empty unit adds nothing.
  return own && !unused.includes(own) ? [own, ...unused] : unused
}
