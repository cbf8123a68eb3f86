/*
 * Draws the card of the goods editor where the type, specification, shelf life, crop and switches
 * are set. It keeps no form state itself: values come in through `fields`, and each edit goes out
 * through `change` as a partial form. The crop field is the one part that loads something of its
 * own, the list of crops.
 */
import { withCurrent } from '../../ui/choices/options'
import { Switch } from '../../ui/choices/Tick'
import { Field, Select } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { useSideList } from '../../ui/useAnswer'
import { CUSTOM_CROP } from '../form/goodsFields'
import { DetailTypeLine, ShelfLifeLine, SpecLine } from '../form/lines'
import { classLabel } from '../list/filters'
import { cropOptions } from './crops'
import type { GoodsForm } from './editor'

interface Props {
  fields: GoodsForm
  change(edited: Partial<GoodsForm>): void
}

/** The goods editor's part with class, content and switches. */
export function ClassSection({
  needsContent,
  hasProfitSwitch,
  longestShelfLife,
  ...form
}: Props & Record<'needsContent' | 'hasProfitSwitch', boolean> & { longestShelfLife?: string }) {
  // `form` stays whole beside the two names taken from it, because the line components get both by
  // spreading it.
  const { fields, change } = form
  // This adds the star to two labels and checks nothing; what refuses an incomplete form are the
  // profile's `checks`.
  const mark = needsContent ? ' *' : ''
  return (
    <section className="card" id="class">
      <h2>分类与规格</h2>
      <Field label="商品分类">{classLabel(fields.loaded.goodsType)}</Field>
      <DetailTypeLine label="商品类型 *" disabled={fields.goodsCategoryName === '其它农资'} {...form} />
      <SpecLine label={`规格${mark}`} decimals={Infinity} measures={['克', '千克', '升', '毫升']} {...form} />
      <ShelfLifeLine label={`保质期(天)${mark}`} longest={longestShelfLife} {...form} />
      <CropField fields={fields} change={change} />
      <Field label="分类标签">
        <TextInput value={fields.goodsClassLabel} onChange={goodsClassLabel => change({ goodsClassLabel })} />
      </Field>
      <Field label="参与积分">
        <Switch checked={fields.isScore} onChange={isScore => change({ isScore })} />
      </Field>
      {hasProfitSwitch && (
        <Field label="商品利润">
          <Switch checked={fields.isGoodsProfit} onChange={isGoodsProfit => change({ isGoodsProfit })} />
        </Field>
      )}
    </section>
  )
}

/**
 * Id and name of the crop change in one edit, so they cannot drift apart: picking an option with
 * value "7" and label "水稻" sets both. The entry for a custom crop empties the name instead, and
 * the text field that then appears starts blank.
 */
function CropField({ fields, change }: Props) {
  const crops = useSideList(cropOptions)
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
          <TextInput
            placeholder="请输入作物名称"
            value={fields.plantName}
            onChange={plantName => change({ plantName })}
          />
        </Field>
      )}
    </>
  )
}
