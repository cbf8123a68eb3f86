/*
 * Lays out the form for a goods taken over from another store, without owning the form's data.
 * What it shows comes from `fields`, and edits go back through `change`, after which the parent
 * renders it anew. The price card keeps two things of its own: which level is shown, and the
 * prices as they stood when a field got the focus. A key typed there passes through `typedPrices`
 * and `withLevel` before the parent hears of it.
 */
import { useRef, useState } from 'react'
import { words, yesNo } from '../../core/values/words'
import { LevelPriceFields } from '../../goods/form/LevelPriceFields'
import { withLevel } from '../../goods/form/levelRules'
import { BarCodeLine, PictureLine, TraceCodeLine } from '../../goods/form/lines'
import { goodsKeys } from '../../goods/keys'
import { classLabel, FERTILISER, OTHER, PESTICIDE, SEED } from '../../goods/list/filters'
import { Tabs } from '../../ui/choices/Tabs'
import { Switch } from '../../ui/choices/Tick'
import { Details } from '../../ui/Details'
import { Field } from '../../ui/forms/Field'
import { largeOwnPicture } from '../../ui/pictures/intake'
import { baseClass, type CopyForm, priceRules, typedPrices } from './copiedGoods'

interface FormProps {
  fields: CopyForm
  /**
   * Takes a part of the form: `Prices` hands over `levels` alone, so the parent has to merge it
   * and must not replace the form.
   */
  change(edited: Partial<CopyForm>): void
}

interface Props extends FormProps {
  showsPrices?: boolean
  onScan(text: string, code: string): void
  onGenerate(isOn: boolean): Promise<void>
}

/** The goods is the other store's and only read; its prices, codes and picture are the receiver's to set. */
export function CopySections({ showsPrices, onScan, onGenerate, ...form }: Props) {
  const { goods, levels, isCodeGenerated } = form.fields
  // The comparisons below are strict, so a type that comes as text has to become a number first.
  // An undefined one becomes NaN, which equals none of the classes.
  const type = Number(goods.goodsType)
  const name = goods.registerName || goods.goodsName
  return (
    <div className="form-sections">
      <div>
        <section className="card">
          <Field label={type === SEED ? '品种名称：' : '商标名：'}>
            <b>{name}</b>
          </Field>
          {levels.map(({ level: { packageUnit, specBigQuantity } }, index) => (
            <Field key={index} label={`${index + 1}级包装：`}>
              {packageUnit}{' '}
              {index > 0 && (
                <span className="soft">
                  {words`换算关系：1${packageUnit} = ${specBigQuantity}${levels[index - 1].level.packageUnit}`}
                </span>
              )}
            </Field>
          ))}
        </section>
        {showsPrices && levels.length > 0 && <Prices {...form} />}
      </div>
      <div>
        <section className="card">
          <BarCodeLine label="条形码：" placeholder="请输入条形码" onScan={onScan} {...form} />
          <Field label="生成条码：">
            <Switch checked={isCodeGenerated} onChange={onGenerate} />
          </Field>
          <TraceCodeLine label="二维码：" {...form}>
            请扫码录入商品
          </TraceCodeLine>
          <PictureLine label="商品图片" intake={largeOwnPicture} {...form} />
        </section>
        <Details
          lines={[
            ['商品分类：', classLabel(baseClass(form.fields))],
            type === PESTICIDE && ['登记名称：', name],
            type !== FERTILISER && ['生产厂家：', goods.manufacturerName],
            ['保质期(天)：', goods.expirationDays],
            type !== FERTILISER && [[SEED, OTHER].includes(type) ? '审定编号：' : '登记证号：', goods.registerNumber],
            type !== SEED && ['商品类型：', goods.goodsCategoryName],
            ['规格：', goods.specMetering],
            ['单位：', goods.specUnit],
            ['是否积分：', yesNo(goods.isScore)],
            ['分类标签：', goods.goodsClassLabel],
            type === PESTICIDE && ['产品标准号：', goods.permitId],
            type === PESTICIDE && ['生产许可证号：', goods.productionLicense],
          ]}
        />
      </div>
    </div>
  )
}

const NO_RETAIL = '请先输入零售价'

/**
 * Called at each render, because the deposit rule depends on stored keys: without `yajinKg` it is
 * "none", with a `projectType` in the region's deposit "locked", otherwise "typed".
 */
const fieldRules = () =>
  ({
    prices: priceRules,
    deposit: !goodsKeys.yajinKg.get() ? 'none' : goodsKeys.regionDeposit.get()?.projectType ? 'locked' : 'typed',
    noRetail: { memberDiscount: NO_RETAIL, memberPrice: NO_RETAIL, tradeDiscount: NO_RETAIL, tradePrice: NO_RETAIL },
    priceLabel: (name: string) => `${name}：`,
  }) as const

/**
 * Needs at least one level, since `levels[shown]` is read unchecked; `CopySections` tests the
 * length before it renders this.
 */
function Prices({ fields: { levels }, change }: FormProps) {
  const [shown, show] = useState(0)
  const { prices, setByDiscount } = levels[shown]
  // Focus events bubble in React, so the section's handler renews this whichever field is entered.
  // With a retail price of 10 and a trade price of 9 on entering, typing "1" and then "12" brings
  // back the 9, not the 1. A ref, as a change of it needs no new render.
  const entered = useRef(prices)
  return (
    <section className="card" onFocus={() => (entered.current = prices)}>
      <h2>
        价格设置：<small className="soft">单位：元</small>
      </h2>
      <Tabs
        look="boxes"
        tabs={levels.map((_, index) => ({ value: index, label: `${index + 1}级包装` }))}
        value={shown}
        onChange={show}
      />
      <LevelPriceFields
        key={shown}
        prices={prices}
        rules={fieldRules()}
        onChange={(typed, edited) => {
          // The mark is kept under the price's name: typing in `memberDiscount` sets `memberPrice`
          // to true, typing in `memberPrice` sets it back to false. `savedLevel` reads it to
          // choose between text and number.
          const level = {
            prices: typedPrices(prices, typed, edited, entered.current),
            setByDiscount: { ...setByDiscount, [edited.replace('Discount', 'Price')]: edited.endsWith('Discount') },
          }
          change({ levels: withLevel(levels, shown, level) })
        }}
      />
    </section>
  )
}
