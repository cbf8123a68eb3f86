/** The parts of the goods editor beside packages and prices. */
import { Button, Input, Switch } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { $http } from '../core/server'
import { isProjectVk } from '../core/settings'
import { AmountInput } from '../ui/AmountInput'
import { Field, Select } from '../ui/Field'
import { ownPicture } from '../ui/pictures/intake'
import { PictureList } from '../ui/pictures/PictureList'
import { QrImage } from '../ui/QrImage'
import { cropOptions } from './crops'
import { CUSTOM_CROP, type GoodsForm, hasFreeTexts, isPesticide, isSeed } from './editor'
import { classNames } from './facts'
import { ChoiceButtons } from './GoodsFilterPanel'
import { ScanButton } from './ScanButton'

/**
 * The sections keep no form values themselves: they show `fields` and report just the edited ones,
 * which the owner has to merge with the rest.
 */
interface Props {
  fields: GoodsForm
  change(edited: Partial<GoodsForm>): void
}

/**
 * For choices whose stored value is the shown text itself, as with the unit 克.
 */
const asOptions = (values: string[]) => values.map(value => ({ value, label: value }))

/** The choices, and first what is set although it is none of them. */
const withCurrent = (options: { value: string; label: string }[], value: string, label = value) =>
  !value || options.some(option => option.value === value) ? options : [{ value, label }, ...options]

/**
 * The folder begins with 'erp/', which `IdentitySection` cuts out of the stored name before it
 * goes into `maxImgUrl`: 'erp/Goods/a.jpg' becomes 'Goods/a.jpg'.
 */
const goodsPicture = { ...ownPicture, folder: 'erp/Goods/' }

/** Name, picture and codes. */
export function IdentitySection({ fields, change, onScan }: Props & { onScan(text: string, code: string): void }) {
  // Not a field of the form: the switch starts off at each mount, whatever code the goods has.
  const [isAutomatic, setAutomatic] = useState(false)

  // Switched on, it fetches a barcode for the class of the loaded goods and writes it over the
  // present one. Switched off, it brings back the code the goods was loaded with, or an empty one,
  // and not what was typed in between.
  async function switchAutomatic(on: boolean) {
    // Set before the request, so that the switch moves at once and not only when the answer has
    // come.
    setAutomatic(on)
    if (!on) return change({ goodsCode: fields.loaded.goodsCode ?? '' })
    const url = `/Api/Goods/GetGoodsBarCode?GoodsType=${fields.loaded.goodsType}`
    const { data } = await $http<string>({ url, loading: 'covered', lostMsg: '自动生成条码失败' })
    change({ goodsCode: data })
  }

  return (
    <section className="card">
      <h2>商品信息</h2>
      <Field label="商标名 *">
        <Input placeholder="请填写商标名" value={fields.goodsName} onChange={goodsName => change({ goodsName })} />
      </Field>
      <Field label="条形码">
        <span className="field-with-button">
          <Input
            inputMode="numeric"
            placeholder="请输入或扫描条形码"
            value={fields.goodsCode}
            onChange={goodsCode => change({ goodsCode })}
          />
          <ScanButton onScan={onScan} />
        </span>
      </Field>
      <Field label="自动条码">
        <Switch checked={isAutomatic} onChange={switchAutomatic} />
      </Field>
      {fields.goodsQrCode && (
        <Field label="追溯二维码">
          <span className="field-with-button">
            <QrImage text={fields.goodsQrCode} />
            <Button size="small" onClick={() => change({ goodsQrCode: null })}>
              清除
            </Button>
          </span>
        </Field>
      )}
      <Field label="商品图片">
        <PictureList
          intake={goodsPicture}
          most={1}
          value={fields.picture ? [fields.picture] : []}
          onChange={([picture = ''], [stored]) =>
            change({ picture, maxImgUrl: stored ? stored.name.replace('erp/', '') : null })
          }
        />
      </Field>
    </section>
  )
}

/**
 * The values are text because `expirationDays` is text and is compared with `===`. A typed '365'
 * also selects 一年（365天）, while a typed '400' matches none and gives the select an empty value.
 */
const shelfLives = [
  { label: '六个月（180天）', value: '180' },
  { label: '一年（365天）', value: '365' },
  { label: '一年半（550天）', value: '550' },
  { label: '两年（730天）', value: '730' },
  { label: '三年（1095天）', value: '1095' },
]

/** Class, content and the switches. */
export function ClassSection({ fields, change }: Props) {
  // Decides for the goods type and for the unit alike whether they are typed freely or chosen from
  // a list.
  const isFree = hasFreeTexts(fields)
  // Seeds can also be measured in grains, 粒. A unit that is set but missing here stays on offer
  // through `withCurrent`.
  const units = ['克', '千克', '升', '毫升', ...(isSeed(fields) ? ['粒'] : [])]
  return (
    <section className="card">
      <h2>分类与规格</h2>
      <Field label="商品分类">{classNames[fields.loaded.goodsType ?? 0]}</Field>
      <Field label="商品类型 *">
        {isFree ? (
          <Input
            placeholder="请输入商品类型"
            value={fields.goodsCategoryName}
            onChange={goodsCategoryName => change({ goodsCategoryName })}
          />
        ) : (
          <Select
            placeholder="请选择商品类型"
            disabled={fields.goodsCategoryName === '其它农资'}
            options={withCurrent(asOptions(fields.detailTypes.map(type => type.label)), fields.goodsCategoryName)}
            value={fields.goodsCategoryName}
            onChange={label => {
              // The select answers with the label, but the form also keeps the code behind it, so
              // both are set in one change and stay a pair. An entry that `withCurrent` added for
              // an unlisted type finds no match here, and choosing it changes nothing.
              const type = fields.detailTypes.find(other => other.label === label)
              if (type) change({ goodsCategoryName: type.label, goodsCategoryCode: type.value })
            }}
          />
        )}
      </Field>
      <Field label="规格 *">
        <span className="field-halves">
          <AmountInput
            aria-label="规格"
            rule={typed => typed}
            value={fields.specMetering}
            onChange={specMetering => change({ specMetering })}
          />
          {isFree ? (
            <Input aria-label="规格单位" value={fields.specUnit} onChange={specUnit => change({ specUnit })} />
          ) : (
            <Select
              aria-label="规格单位"
              options={withCurrent(asOptions(units), fields.specUnit)}
              value={fields.specUnit}
              onChange={specUnit => change({ specUnit })}
            />
          )}
        </span>
      </Field>
      <Field label="保质期(天) *">
        <span className="field-halves">
          <Input
            aria-label="保质期"
            inputMode="numeric"
            placeholder="天数"
            value={fields.expirationDays}
            onChange={typed => change({ expirationDays: typed.replace(/\D/g, '') })}
          />
          <Select
            aria-label="常用保质期"
            placeholder="请选择或输入保质期"
            options={shelfLives}
            value={shelfLives.some(({ value }) => value === fields.expirationDays) ? fields.expirationDays : ''}
            onChange={expirationDays => change({ expirationDays })}
          />
        </span>
      </Field>
      {isSeed(fields) && <CropField fields={fields} change={change} />}
      <Field label="分类标签">
        <Input value={fields.goodsClassLabel} onChange={goodsClassLabel => change({ goodsClassLabel })} />
      </Field>
      <Field label="参与积分">
        <Switch checked={fields.isScore} onChange={isScore => change({ isScore })} />
      </Field>
      {!isProjectVk && (
        <Field label="商品利润">
          <Switch checked={fields.isGoodsProfit} onChange={isGoodsProfit => change({ isGoodsProfit })} />
        </Field>
      )}
    </section>
  )
}

/**
 * Keeps the crop's id and name together. Each choice empties `customPlant`, so a name typed for
 * the custom entry doesn't stay behind with another crop; the field for typing it shows only while
 * `plantID` is `CUSTOM_CROP`.
 */
function CropField({ fields, change }: Props) {
  // Empty until the crops have come. Till then `withCurrent` offers the crop that is already set,
  // labelled with `plantName`, so the select can show a name instead of an id.
  const [crops, setCrops] = useState<{ label: string; value: string }[]>([])
  // The empty dependency list loads the crops once per mount. `ClassSection` mounts this field for
  // seeds only, so the other classes don't cause the request.
  useEffect(() => {
    cropOptions().then(setCrops)
  }, [])
  return (
    <>
      <Field label="适用作物">
        <Select
          placeholder="请选择作物"
          options={withCurrent(crops, fields.plantID, fields.plantName)}
          value={fields.plantID}
          onChange={plantID =>
            change({ plantID, customPlant: '', plantName: crops.find(crop => crop.value === plantID)?.label ?? '' })
          }
        />
      </Field>
      {fields.plantID === CUSTOM_CROP && (
        <Field label="作物名称">
          <Input
            placeholder="请输入作物名称"
            value={fields.customPlant}
            onChange={customPlant => change({ customPlant })}
          />
        </Field>
      )}
    </>
  )
}

/**
 * Value and label are the same, so the form stores these Chinese terms as they are shown.
 */
const biologicalKinds = asOptions(['微生物活体农药', '微生物代谢产物农药', '植物源农药', '动物源农药'])

/** What the authorities know of the goods. */
export function RegistrationSection({ fields, change }: Props) {
  // Called as a plain function and not rendered as a component: a component defined in here would
  // be a new one at each render, and its input would be mounted again and lose the focus while
  // typing. The computed key limits the change to one field, such as `{ permitId: 'Q1' }`.
  const input = (name: 'registerNumber' | 'manufacturerName' | 'permitId' | 'productionLicense', placeholder = '') => (
    <Input placeholder={placeholder} value={fields[name]} onChange={typed => change({ [name]: typed })} />
  )
  // `registerNumber` serves both cases under different labels and is marked as required for
  // pesticides only. `isBiologyPesticideType` is text, not a boolean: 'false' counts as true in a
  // condition, so the question stays visible after the answer 否, while the kind is asked for
  // 'true' alone. An empty value hides both.
  return (
    <section className="card">
      <h2>登记信息</h2>
      {isPesticide(fields) ? (
        <Field label="登记证号：*">{input('registerNumber', '请输入登记证号')}</Field>
      ) : (
        <Field label="审定编号：">{input('registerNumber', '请输入审定编号')}</Field>
      )}
      <Field label="登记名称">{fields.registerName}</Field>
      <Field label="生产商">{input('manufacturerName')}</Field>
      <Field label="产品标准号">{input('permitId')}</Field>
      <Field label="生产许可证号">{input('productionLicense')}</Field>
      {fields.isBiologyPesticideType && (
        <Field label="生物农药">
          <ChoiceButtons
            options={[
              { label: '是', value: 'true' },
              { label: '否', value: 'false' },
            ]}
            value={fields.isBiologyPesticideType}
            onChange={value => change({ isBiologyPesticideType: value as 'true' | 'false' })}
          />
        </Field>
      )}
      {fields.isBiologyPesticideType === 'true' && (
        <Field label="生物农药类型">
          <Select
            placeholder="请选择生物农药类型"
            options={biologicalKinds}
            value={fields.biologyPesticideType}
            onChange={biologyPesticideType => change({ biologyPesticideType })}
          />
        </Field>
      )}
    </section>
  )
}
