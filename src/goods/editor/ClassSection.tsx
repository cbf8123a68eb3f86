import { Input, Switch } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { isProjectVk } from '../../core/settings'
import { AmountInput } from '../../ui/AmountInput'
import { Field, Select } from '../../ui/Field'
import { asOptions, type Option, withCurrent } from '../../ui/options'
import { classLabel } from '../list/filters'
import { cropOptions } from './crops'
import { CUSTOM_CROP, type GoodsForm, hasFreeTexts, isSeed } from './editor'

interface Props {
  fields: GoodsForm
  change(edited: Partial<GoodsForm>): void
}

const shelfLives = [
  { label: '六个月（180天）', value: '180' },
  { label: '一年（365天）', value: '365' },
  { label: '一年半（550天）', value: '550' },
  { label: '两年（730天）', value: '730' },
  { label: '三年（1095天）', value: '1095' },
]

/** The goods editor's part with class, content and switches. */
export function ClassSection({ fields, change }: Props) {
  const isFree = hasFreeTexts(fields)
  const units = ['克', '千克', '升', '毫升', ...(isSeed(fields) ? ['粒'] : [])]
  return (
    <section className="card" id="class">
      <h2>分类与规格</h2>
      <Field label="商品分类">{classLabel(fields.loaded.goodsType)}</Field>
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
      <Field label="保质期(天) *" wide>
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

function CropField({ fields, change }: Props) {
  const [crops, setCrops] = useState<Option[]>([])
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
            change({
              plantID,
              plantName: plantID === CUSTOM_CROP ? '' : (crops.find(crop => crop.value === plantID)?.label ?? ''),
            })
          }
        />
      </Field>
      {fields.plantID === CUSTOM_CROP && (
        <Field label="作物名称">
          <Input placeholder="请输入作物名称" value={fields.plantName} onChange={plantName => change({ plantName })} />
        </Field>
      )}
    </>
  )
}
