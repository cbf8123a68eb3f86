/*
 * Lets a beginner practise adding a goods: hints come one at a time over a locked form, and the
 * last one unlocks it. `NewGoodsTour` holds the step and the typed fields, and `PracticeForm`
 * shows the fields and hands edits back. There are two ways out: the button of the last step
 * finishes the task, and a save that passes the checks sets a key and goes back.
 */
import { Button } from 'antd-mobile'
import { ScanningOutline } from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import type { Check } from '../../core/input/checks'
import { back } from '../../core/navigation/address'
import { alert, passes } from '../../core/tell'
import { asOptions } from '../../ui/choices/options'
import { Field, Select, textFields } from '../../ui/forms/Field'
import { finishTask, Guided, TourPage } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { GetGoodCategory } from '../classes'
import { DetailTypeLine, SpecLine } from '../form/lines'
import { detailTypeOptions, PESTICIDE } from '../list/filters'
import { type LevelPrices, newGoodsRules, type PairField, typeRetail } from '../prices/pricePair'
import { ClassLine } from './NewGoodsSections'
import { blankGoods, type NewGoods, withFirstLevel } from './newGoods'
import { checkGuideGoodsForm, practisePair } from './practice'
import { givenBarCode } from './useNewGoods'
import './NewGoodsTour.css'
import { NumberInput } from '../../ui/forms/NumberInput'

const importHint = { hint: '此处可以导入商品', control: '导入商品' }
/**
 * `control` also decides how a step behaves. While it is set, the form is locked and the button
 * moves on; without it, the form opens and the button ends the tour. So only the last step may
 * lack one, which also keeps `step` from running past the end of the list.
 */
const steps = [
  importHint,
  { hint: '此处可以扫码添加商品', control: <ScanningOutline fontSize={20} /> },
  importHint,
  { hint: '此处可以填写商品信息（白色背景处为必填项）', control: undefined },
]

/** Shows the three ways to a new goods. Nothing is sent. */
export function NewGoodsTour({ title, checks = checkGuideGoodsForm }: { title: string; checks?: Check<NewGoods>[] }) {
  const [step, setStep] = useState(0)
  // Passed as a function so that later renders do not build the blank form and ask for the bar
  // code again.
  const [fields, setFields] = useState(() => ({
    ...blankGoods({ types: [], packageUnits: ['瓶', '袋', '桶'], deposit: 'none' }),
    goodsCode: givenBarCode(),
  }))
  // Merges into the latest state, so two edits in a row do not undo each other. The merge is
  // shallow: `levels` has to be passed complete.
  const change = (edited: Partial<NewGoods>) => setFields(current => ({ ...current, ...edited }))
  // Runs once after mounting. The class is read when the answer arrives, not when it was asked
  // for, so the detail types fit the class chosen by then.
  useEffect(() => {
    GetGoodCategory().then(({ goodsType: types }) =>
      setFields(current => ({ ...current, types, detailTypes: detailTypeOptions(types, String(current.goodsType)) })),
    )
  }, [])
  const { hint, control } = steps[step]
  const stepGoodsFormGuide = () => (control ? setStep(step + 1) : finishTask('新增商品'))

  return (
    <TourPage title={title}>
      <Guided hint={hint}>
        <div className="page-buttons">
          {control && <Button fill="none">{control}</Button>}
          <Button color="primary" onClick={stepGoodsFormGuide}>
            下一步
          </Button>
        </div>
      </Guided>
      <fieldset className={control ? 'card practice-form' : 'card practice-form guided'} disabled={!control}>
        <PracticeForm checks={checks} fields={fields} change={change} />
      </fieldset>
    </TourPage>
  )
}

function PracticeForm({
  checks,
  ...form
}: {
  checks: Check<NewGoods>[]
  fields: NewGoods
  change(edited: Partial<NewGoods>): void
}) {
  const { fields, change } = form
  const text = textFields(fields, change)
  // Only the first level is practised, and the form must have at least one.
  const [{ prices, packageUnit }] = fields.levels
  // Replaces the whole set of prices, so callers pass the untouched ones along.
  const setPrices = (prices: LevelPrices) => change({ levels: withFirstLevel(fields.levels, { prices }) })

  // A discount and its price move together, so both go through `practisePair`. The prices that it
  // answers are stored even when it also gives a refusal.
  const pairField = (field: PairField, label: string) => (
    <Field label={label}>
      <NumberInput
        decimals={3}
        value={prices[field]}
        onChange={typed => {
          const [next, refusal] = practisePair(prices, field, typed)
          setPrices(next)
          if (refusal) alert(refusal)
        }}
      />
    </Field>
  )

  // The first lines stop a form that fails its checks; the key is set before leaving, and only for
  // a form that passed.
  function save() {
    if (!passes(checks, fields, alert)) return
    uiKeys.isAddsp.set('true')
    back()
  }

  // The cost price stands alone, but a retail price goes through `typeRetail`, which carries the
  // discounted prices along: with a trade discount of 8, a retail price of 20 gives a trade price
  // of 16.00.
  return (
    <>
      <ClassLine {...form} />
      {text('goodsCode', '条形码：')}
      {text('goodsName', '商标名：*')}
      {fields.goodsType === PESTICIDE && text('registerNumber', '登记证号：*')}
      <DetailTypeLine label="商品类型：*" {...form} />
      <SpecLine label="规格：*" {...form} />
      <Field label="1级包装：*">
        <Select
          placeholder="请选择包装"
          options={asOptions(fields.packageUnits)}
          value={packageUnit}
          onChange={packageUnit => change({ levels: withFirstLevel(fields.levels, { packageUnit }) })}
        />
      </Field>
      <Field label="进货价：*">
        <NumberInput value={prices.costPrice} onChange={costPrice => setPrices({ ...prices, costPrice })} />
      </Field>
      <Field label="零售价：*">
        <NumberInput
          value={prices.retailPrice}
          onChange={typed => setPrices(typeRetail(prices, typed, newGoodsRules))}
        />
      </Field>
      {pairField('memberDiscount', '会员折扣：')}
      {pairField('memberPrice', '会员价：')}
      {pairField('tradeDiscount', '批发折扣：')}
      {pairField('tradePrice', '批发价：')}
      <Button block onClick={save}>
        保存
      </Button>
    </>
  )
}
