/*
 * Edits a new or stored formula as a draft that outlives the form. Crop, stage, type, pest and
 * goods are chosen on other pages, so the draft is kept before one opens, and the form begins with
 * what `keptDraft` gives for the record. Saving checks the draft, settles the category, builds the
 * body and then creates a formula or replaces the stored one. Success forgets the draft before the
 * pressed button leads on, and leaving by the way back forgets it too.
 */
import { Button, TextArea } from 'antd-mobile'
import { useEffect, useRef, useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { replaceStored } from '../../core/servers/replaceStored'
import { $http } from '../../core/servers/server'
import { alert, lostMsg, passes, toast } from '../../core/tell'
import { packageText } from '../../goods/packageText'
import { ChoiceField, Field, textFields } from '../../ui/forms/Field'
import '../../ui/forms/FormPage.css'
import { FormFrame } from '../../ui/forms/FormPage'
import { ownPicture } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { type Category, type Draft, digest, draftOf, formulaBody, formulaChecks, pickerChecks } from './draft'
import './formulas.css'
import { getFormula } from './getFormula'
import { forgetDraft, keepDraft, keptDraft } from './keptDraft'
import type { FormulaBody } from './records'

interface Props {
  title: string
  /** The stored formula; an empty record for a new one. */
  record: FormulaBody
  /**
   * Takes the body of a new formula as well as that of a changed one.
   */
  url: string
  /** Each button saves, and then leads its own way. The last is the main one. */
  buttons: { text: string; onSaved(): void }[]
}

const formulaPicture = { ...ownPicture, folder: 'erp/Formula/' }

export function leaveForm() {
  forgetDraft()
  back()
}

export function FormulaForm({ title, record, url, buttons }: Props) {
  // Read once, in the initializer. The effect below compares the draft with this very object, so
  // reading again on a later render could make an untouched draft look edited.
  const [opened] = useState(() => keptDraft(record))
  const [draft, setDraft] = useState(opened.draft)
  // A ref, because `update` changes it in the middle of a save, and whatever keeps the draft next
  // must see the new digests without waiting for a render.
  const own = useRef(opened.own)
  // For a reload. A form that was only looked at leaves nothing.
  useEffect(() => {
    // Identity decides, not content: `change` makes a new object for each edit, so a draft whose
    // edit was taken back is kept as well.
    if (draft !== opened.draft) keepDraft(draft, record.id, own.current)
  }, [draft])
  const change = (edited: Partial<Draft>) => setDraft(current => ({ ...current, ...edited }))
  // Asked without messages, since `save` asks again, this time with them, if there is no answer by
  // then.
  const category = useAnswer(() => askCategory(false))
  const { submit } = useSubmit()
  const text = textFields(draft, change)

  /** A crop that the server has no category for leaves the formula under its former one. */
  async function askCategory(showMsg: boolean): Promise<Category> {
    const stored = { value: record.categoryId, label: record.categoryName }
    const cropId = draft.cropName?.classificationId
    // The server is asked only about a crop that differs from the record's. For a record with crop
    // `rice`, a draft with `rice` gets the stored category at once, and one with `wheat` leads to
    // a request.
    if (!cropId || cropId === record.cropId) return stored
    const url = `/Api/Formula/GetCategoryType?ClassifyId=${encodeURIComponent(cropId)}`
    return (await $http<Category>({ url, showMsg, lostMsg })).data ?? stored
  }

  function openPicker(page: string, pop?: string) {
    // The goods picker comes without `pop` and has no checks of its own. Of the others, the stage
    // needs a crop, and the pest needs a stage and a type.
    if (!passes(pickerChecks[pop ?? ''] ?? [], draft, alert)) return
    // The effect above skips an untouched draft, so it is kept here in any case, for the form to
    // find on the way back.
    keepDraft(draft, record.id, own.current)
    open(page, { pop })
  }

  async function update(id: string, data: FormulaBody) {
    // Read afresh just before the write, because `record` may be as old as the form. This answer
    // and the body to be sent both pass through `draftOf`, so that the two digests are made of the
    // same fields and can be compared.
    const newest = digest(draftOf(await getFormula(id, 'covered')))
    // The ref serves another try in this form, the kept draft one after a reload; both must hold
    // the same digests.
    function keepOwn(digests: number[]) {
      own.current = digests
      keepDraft(draft, id, digests)
    }
    const sent = digest(draftOf(data))
    return replaceStored('配方', { own: own.current, keepOwn, newest, sent }, () =>
      $http({ url, data, loading: 'covered', lostMsg }),
    )
  }

  async function save(onSaved: () => void) {
    if (!passes(formulaChecks, draft)) return
    // A category that has not come is asked for again: without one the library's filter would miss the formula.
    const data = formulaBody(draft, category.answer ?? (await askCategory(true)), record.id)
    // The draft goes first, so that a page to which `onSaved` leads does not find it.
    function finish() {
      forgetDraft()
      onSaved()
    }
    const { formulaName } = data
    const answer = record.id
      ? await update(record.id, data)
      : await create({ name: `配方“${formulaName}”`, url, data, about: formulaName, finish })
    // Without an answer nothing counts as saved: the form stays open and its draft stays kept.
    if (!answer) return
    toast(answer.msg)
    finish()
  }

  // `pop` tells the picker's page what to list and selects the checks in `pickerChecks`. `chosen`
  // is only the text shown; a click does not change the draft here.
  const choice = (pop: string, label: string, placeholder: string, chosen = '') => (
    <ChoiceField {...{ label, placeholder }} text={chosen} onClick={() => openPicker('recipe_add_xz', pop)} />
  )
  const longText = (name: 'useDrug' | 'intraduce', label: string) => (
    <Field label={label} wide>
      <TextArea rows={3} value={draft[name]} onChange={typed => change({ [name]: typed })} />
    </Field>
  )

  // The picture list holds at most one. A change without an added picture, such as a deletion,
  // leaves the draft with none.
  return (
    <FormFrame
      title={title}
      onBack={leaveForm}
      foot={
        <div className="page-buttons">
          {buttons.map(({ text, onSaved }, place) => (
            <Button
              key={text}
              color={place === buttons.length - 1 ? 'primary' : 'default'}
              onClick={() => void submit(() => save(onSaved))}
            >
              {text}
            </Button>
          ))}
        </div>
      }
    >
      <div className="form-sections">
        <section className="card">
          {choice('crop', '*主要作物', '请选择主要作物', draft.cropName?.cropName)}
          <Field label="作物类型">{category.answer?.label}</Field>
          {choice('growStage', '*生长阶段', '请选择作物生长阶段', draft.growStage?.growStage)}
          {choice('orderType', '*配方类型', '请选择配方类型', draft.orderType?.type)}
          {choice('pest', '*病/虫/草害', '请选择病/虫/草害', draft.pestName?.pestName)}
          {text('orderName', '*配方名称')}
          <ChoiceField
            label="*用药组合"
            placeholder="选择用药组合"
            text=""
            onClick={() => openPicker('recipe_goods')}
          />
          {draft.recipeGoods?.map((line, place) => (
            <div key={place} className="formula-goods-line">
              <span>
                {line.goodsName}({line.specPackage ?? packageText(line)})
              </span>
              <b className="number">{line.quantity}</b>
            </div>
          ))}
        </section>
        <section className="card">
          {text('drug', '*兑水量', { placeholder: '如：30千克/亩' })}
          {longText('useDrug', '*施药注意事项')}
          {longText('intraduce', '*配方介绍')}
          <div className="field-label">配方图片</div>
          <PictureList
            intake={formulaPicture}
            most={1}
            value={draft.picture ? [draft.picture.address] : []}
            onChange={([address], [added]) => change({ picture: added && { address, name: added.name } })}
          />
        </section>
      </div>
    </FormFrame>
  )
}
