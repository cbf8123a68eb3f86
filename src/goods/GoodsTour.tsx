/** The goods pages in the beginner's tour: one goods that exists on no server. */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { open } from '../core/navigation/address'
import { addMonths, dateText, now, readTime } from '../core/values/time'
import { asOptions } from '../ui/choices/options'
import { pickTime } from '../ui/choices/pickTime'
import { Details } from '../ui/Details'
import { Field, Select } from '../ui/forms/Field'
import { NumberInput } from '../ui/forms/NumberInput'
import { TextInput } from '../ui/forms/TextInput'
import { finishTask, Guided, TourPage } from '../ui/Guide'
import { GoodsCard } from './GoodsCard'

/**
 * The card gets a name and nothing else, so it shows neither a picture nor marks.
 */
export const GoodsListTour = ({ title, tip }: { title: string; tip: string }) => (
  <TourPage title={title} tip={tip}>
    <Guided>
      <GoodsCard goods={{ goodsName: 'test_product' }} onClick={() => open('wodeshangpin_content')}>
        <div className="soft">1.00克/瓶</div>
        <div className="soft">零售价:0 元</div>
      </GoodsCard>
    </Guided>
  </TourPage>
)

/**
 * Takes nothing over from the list: name, specification and price are written out again here, so a
 * change to the sample goods has to be made in both places, and in the editor's starting values
 * too.
 */
export const GoodsDetailTour = () => (
  <TourPage title="商品详情" tip="点击编辑商品">
    <Details
      lines={[
        ['商标名', 'test_product'],
        ['规格', '1.00克/瓶'],
        ['零售价', '￥0.00'],
      ]}
    />
    <Guided>
      <Button block color="primary" onClick={() => open('wodeshangping_bj')}>
        编辑
      </Button>
    </Guided>
  </TourPage>
)

/**
 * The first three lists of options carry the names of fields in the editor's state, as does
 * `packageUnit`'s neighbour `goodsKind`, so `select` can use one name for both the options and the
 * value.
 */
const choices = {
  specUnit: asOptions(['克', '千克', '升', '毫升']),
  packageUnit: asOptions(['瓶', '箱', '包', '桶']),
  goodsKind: asOptions(['农药', '化肥', '种子', '其他农资']),
}

/**
 * The edits live in this component's state and go when it unmounts; the save button calls
 * `finishTask` without handing them over.
 */
export function GoodsEditorTour() {
  const [fields, setFields] = useState({
    goodsName: 'test_product',
    goodsCode: '110215522451245623',
    manufacturerName: 'test_cpmpany',
    specMetering: '1',
    specUnit: '克',
    packageUnit: '瓶',
    goodsKind: '农药',
    production: '',
    expiry: '',
  })
  // Merges into the current state and not into the fields of the render, because the date choosers
  // call it after waiting for a picker.
  const change = (edited: Partial<typeof fields>) => setFields(current => ({ ...current, ...edited }))
  const input = (name: 'goodsName' | 'goodsCode' | 'manufacturerName') => (
    <TextInput value={fields[name]} onChange={typed => change({ [name]: typed })} />
  )
  const select = (name: keyof typeof choices) => (
    <Select options={choices[name]} value={fields[name]} onChange={chosen => change({ [name]: chosen })} />
  )
  // The latest production date and the earliest expiry date, so today itself is within both
  // bounds.
  const today = dateText(now())

  // A production date also replaces the expiry date by the one 24 months later, even if that had
  // been chosen by hand. A picker that answers nothing leaves both as they were.
  async function chooseProduction() {
    const production = await pickTime({ title: '生产日期', latest: today, value: fields.production })
    if (production) change({ production, expiry: dateText(addMonths(readTime(production)!, 24)) })
  }
  // Changes the expiry date alone; the production date stays.
  async function chooseExpiry() {
    const expiry = await pickTime({ title: '有效期至', earliest: today, value: fields.expiry })
    if (expiry) change({ expiry })
  }

  return (
    <TourPage title="编辑商品" tip="修改商品信息后，点击保存">
      <Guided>
        <div className="card">
          <Field label="商标名">{input('goodsName')}</Field>
          <Field label="登记名称">test_product</Field>
          <Field label="条形码">{input('goodsCode')}</Field>
          <Field label="生产商">{input('manufacturerName')}</Field>
          <Field label="规格">
            <NumberInput value={fields.specMetering} onChange={specMetering => change({ specMetering })} />
          </Field>
          <Field label="规格单位">{select('specUnit')}</Field>
          <Field label="包装单位">{select('packageUnit')}</Field>
          <Field label="商品类型">{select('goodsKind')}</Field>
          <Field label="生产日期">
            <Button onClick={chooseProduction}>{fields.production || '请选择'}</Button>
          </Field>
          <Field label="有效期至">
            <Button onClick={chooseExpiry}>{fields.expiry || '请选择'}</Button>
          </Field>
        </div>
        <Button block color="primary" onClick={() => finishTask('商品编辑')}>
          保存
        </Button>
      </Guided>
    </TourPage>
  )
}
