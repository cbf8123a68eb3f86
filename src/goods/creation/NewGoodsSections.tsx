/*
 * Lays out the form for a new goods as cards in two columns and keeps no state of its own. Values
 * come in as `fields`, and what is typed or chosen goes back out through `change` as a partial
 * form, while scans and the bar code switch have callbacks of their own. Labels, required marks
 * and read-only fields follow from the class of the goods and from `look`. The ids of the cards
 * and of the price heading are scroll targets: a refused save looks up the section that the
 * refusal names, so the ids and those names must agree.
 */
import { toast } from '../../core/tell'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { Switch } from '../../ui/choices/Tick'
import { Field, textFields } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { largeOwnPicture } from '../../ui/pictures/intake'
import type { LevelRules } from '../form/levelRules'
import { BarCodeLine, DetailTypeLine, PictureLine, ShelfLifeLine, SpecLine, TraceCodeLine } from '../form/lines'
import { PackageLevels } from '../form/PackageLevels'
import { classesWithFeed, goodsClasses } from '../list/filters'
import {
  chooseType,
  isLikePesticide,
  isRegistered,
  largeUnitWarning,
  type NewGoods,
  type NewLevel,
  withLevels,
} from './newGoods'
import type { NewGoodsSource } from './useNewGoods'

interface FormProps {
  fields: NewGoods
  /**
   * Takes only the edited fields, not the whole form.
   */
  change(edited: Partial<NewGoods>): void
}

/** In what the forms of a new goods look and behave differently. */
export interface NewGoodsLook extends Pick<NewGoodsSource, 'isNamed'> {
  /** Registration number and holder are typed and the holder may be left out; else the number must come from the goods base. */
  typesRegistration?: boolean
  /**
   * Asked again on each render with the current form, so the rules can depend on its class and its
   * deposit mode.
   */
  levelRules(form: NewGoods): LevelRules<NewLevel>
}

interface Props extends FormProps {
  look: NewGoodsLook
  /**
   * The text comes first and the code second. Both are strings, so the compiler does not notice a
   * swap.
   */
  scanned(text: string, code: string): void
  toggleGeneratedBarCode(isOn: boolean): Promise<void>
}

/**
 * The form holds the class as a number and the options hold strings, hence the conversion both
 * ways. When fixed, every option but the current one is disabled: with class 1 only '1' can still
 * be pressed. A choice goes through `chooseType` because a new class changes more than
 * `goodsType`; the registration number and the detail type, for instance, are emptied with it.
 */
export const ClassLine = ({ fields, change, isFixed }: FormProps & { isFixed?: boolean }) => (
  <ChoiceButtons
    label="商品分类：*"
    wide
    options={
      isFixed
        ? classesWithFeed.map(option => ({ ...option, disabled: option.value !== String(fields.goodsType) }))
        : goodsClasses
    }
    value={String(fields.goodsType)}
    onChange={chosen => change(chooseType(fields, Number(chosen)))}
  />
)

/** The cards of a new goods, in the order in which they are filled. */
export function NewGoodsSections({ look, scanned, toggleGeneratedBarCode, ...form }: Props) {
  // `form` is what the props hold besides the look and the two callbacks, so the lines below can
  // be handed it whole.
  const { fields, change } = form
  const text = textFields(fields, change)
  const { isNamed, typesRegistration } = look
  const isPesticide = isLikePesticide(fields)
  const maker = { placeholder: '请输入生产厂家', maxLength: 50 }

  // The warning is worked out from `fields` with the edit laid over it, because `fields` keeps the
  // values of this render even after `change`. If 3000 is typed over 500, reading `fields` alone
  // would judge the 500.
  function changeSpec(edited: Partial<NewGoods>) {
    change(edited)
    toast(largeUnitWarning({ ...fields, ...edited }))
  }

  // Typing a bar code also sets `goodsTM` to false, since the code is then no longer a generated
  // one. The price heading is passed into `PackageLevels` so that it stands between the levels and
  // their prices, inside the same card. The `change` given to `belowPrices` edits a single level
  // and hides the form's `change` within that function.
  return (
    <div className="form-sections">
      <div className="goods-form-column">
        <section className="card" id="identity">
          <ClassLine isFixed={isNamed} {...form} />
          <BarCodeLine
            label="条形码："
            placeholder="请输入条形码"
            onScan={scanned}
            fields={fields}
            change={typed => change({ ...typed, goodsTM: false })}
          />
          <Field label="生成条码：">
            <Switch checked={fields.goodsTM} onChange={toggleGeneratedBarCode} />
          </Field>
          {text('goodsName', '商标名：*', { placeholder: '请输入商标名', maxLength: 30, readOnly: isNamed })}
          {isPesticide && text('registerName', '登记名称：', { placeholder: '登记名称，有效成分', maxLength: 50 })}
          {isRegistered(fields) &&
            text('manufacturerName', typesRegistration || isNamed ? '登记证持有企业：' : '登记证持有企业：*', maker)}
          {text('termProcessingManufacturerName', '委托加工企业：', maker)}
          {isRegistered(fields) &&
            text('registerNumber', isPesticide ? '登记证号：*' : '审定编号：', {
              placeholder: typesRegistration ? '请输入' : isNamed ? '请输入登记证号' : '请扫码或导入商品',
              readOnly: !typesRegistration,
            })}
          <TraceCodeLine label="二维码：" {...form}>
            请扫码录入商品
          </TraceCodeLine>
        </section>
        <section className="card" id="class">
          <DetailTypeLine
            label={isRegistered(fields) && !isPesticide ? '商品类型：' : '商品类型：*'}
            onlyChosen={isNamed}
            {...form}
          />
          <SpecLine label="规格：*" fields={fields} change={changeSpec} onlyChosen={isNamed} />
          <ShelfLifeLine label="保质期(天)：*" {...form} />
        </section>
      </div>
      <div className="goods-form-column">
        <section className="card" id="levels">
          <h2>包装设置：</h2>
          <PackageLevels
            levels={fields.levels}
            onChange={levels => change(withLevels(fields, levels))}
            rules={look.levelRules(fields)}
            units={fields.packageUnits}
            abovePrices={
              <h2 id="prices">
                价格设置：<small className="soft">单位：元</small>
              </h2>
            }
            belowPrices={({ number, packageUnit }, change) =>
              !isNamed && (
                <Field label="进货量：">
                  <span className="field-with-button">
                    <NumberInput placeholder="请输入进货数量" value={number} onChange={number => change({ number })} />
                    {packageUnit && <span>{packageUnit}</span>}
                  </span>
                </Field>
              )
            }
          />
        </section>
        <section className="card">
          <PictureLine label="商品图片" intake={largeOwnPicture} {...form} />
          <Field label="是否积分：">
            <Switch checked={fields.isScore} onChange={isScore => change({ isScore })} />
          </Field>
          {text('goodsClassLabel', '分类标签', { placeholder: '分类标签' })}
          {text('permitId', '产品标准号', { placeholder: '产品标准号' })}
          {text('productionLicense', '生产许可证号', { placeholder: '生产许可证号' })}
        </section>
      </div>
    </div>
  )
}
