/*
 * Draws the prescription note of a sale: one block for the crop and one for each of the goods,
 * behind a button that folds them. The component holds no data of its own; the values come from
 * `note`, and each edit goes back through its functions. Crop, growth stage and pest are not typed
 * here but chosen on another page, which `pick` opens.
 */
import { DownOutline, UpOutline } from 'antd-mobile-icons'
import { useEffect, useRef } from 'react'
import { open } from '../../core/navigation/address'
import { alert } from '../../core/tell'
import { ChoiceField, Field } from '../../ui/forms/Field'
import './NotePanel.css'
import { Switch } from '../../ui/choices/Tick'
import { NumberInput } from '../../ui/forms/NumberInput'
import { TextInput } from '../../ui/forms/TextInput'
import type { Note } from './useNote'

/** The prescription note. It stays folded until it holds something, and comes into view when it opens. */
export function NotePanel({ note }: { note: Note }) {
  // With `isPrescribed` the crop and growth stage are locked, while the pest, the water amount and
  // the usage of each item can still be changed.
  const { rows, crop, isOpen, isPrescribed, editCrop, editRow } = note
  // A growth stage or pest needs a crop first. Without one the clerk gets a message and stays on
  // this page; the crop itself can be chosen at any time.
  const pick = (pop: 'crop' | 'growStage' | 'pest') =>
    pop === 'crop' || crop.plantName
      ? open('xiaoshou_lingshou_xzcrop', { pop, forNote: true })
      : void alert('请选择处方针对作物！')
  const panel = useRef<HTMLElement>(null)
  // Runs after the blocks are drawn, so the section has its full height when it is scrolled.
  // 'nearest' moves the page no further than needed, and not at all if the panel is already in
  // view. It also runs on the first render, if the note starts open.
  useEffect(() => {
    if (isOpen) panel.current?.scrollIntoView({ block: 'nearest' })
  }, [isOpen])
  // Folded, the heading sums up the crop, stage and pest, and `filter(Boolean)` drops the empty
  // ones so that no stray dot is left between them. `editCrop` takes just the changed field, but
  // `editRow` takes the whole row, so each edit must spread the row first or its other values are
  // lost. A usage that reads '无' is selected on focus, so that typing replaces it.
  return (
    <section ref={panel} className="card note" aria-label="处方备注">
      <button type="button" className="note-fold" aria-expanded={isOpen} onClick={() => note.setOpen(!isOpen)}>
        <b>处方备注</b>
        <span className="soft clip">
          {!isOpen && [crop.plantName, crop.growthPhaseName, crop.pestName].filter(Boolean).join(' · ')}
        </span>
        {isOpen ? <UpOutline /> : <DownOutline />}
      </button>
      {isOpen && (
        <>
          <div className="note-block">
            <Heading name="针对作物" isShow={crop.isShow} onShow={isShow => editCrop({ isShow })} />
            <div className="note-crop">
              <ChoiceField
                label="作物"
                text={crop.plantName}
                placeholder="请选择作物名称"
                disabled={isPrescribed}
                onClick={() => pick('crop')}
              />
              <ChoiceField
                label="生长阶段"
                text={crop.growthPhaseName}
                placeholder="请选择正确的生长阶段"
                disabled={isPrescribed}
                onClick={() => pick('growStage')}
              />
              <ChoiceField
                label="病/虫/草害"
                text={crop.pestName}
                placeholder="请选择病/虫/草害名称"
                onClick={() => pick('pest')}
              />
              <Field label="兑水量(千克)">
                <NumberInput value={crop.dosage} onChange={dosage => editCrop({ dosage })} />
              </Field>
            </div>
          </div>
          {rows.map(row => (
            <div key={row.goodsId} className="note-block">
              <Heading
                label="商标名："
                name={row.goodsName}
                isShow={row.isShow}
                onShow={isShow => editRow({ ...row, isShow })}
              />
              <Field label="使用方法：">
                <TextInput
                  aria-label={`${row.goodsName}使用方法`}
                  value={row.usageMethod}
                  onFocus={({ target }) => target.value === '无' && target.select()}
                  onChange={usageMethod => editRow({ ...row, usageMethod })}
                />
              </Field>
              <p className="soft">注意事项：{row.consideration}</p>
            </div>
          ))}
        </>
      )}
    </section>
  )
}

/**
 * The heading shared by the crop block and the goods, with the switch for showing that block on
 * the receipt. The switch's label includes the name, because several of these stand on one page
 * and would otherwise sound the same to a screen reader. The crop block passes no `label`, which
 * leaves the first span empty.
 */
const Heading = (props: { label?: string; name: string; isShow: boolean; onShow(isShow: boolean): void }) => (
  <div className="note-heading">
    <span>
      <span className="soft">{props.label}</span>
      <b>{props.name}</b>
    </span>
    <span className="soft">小票显示</span>
    <Switch aria-label={`${props.name}小票显示`} checked={props.isShow} onChange={props.onShow} />
  </div>
)
