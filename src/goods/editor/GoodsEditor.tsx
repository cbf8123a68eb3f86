import { useLayoutEffect, useState } from 'react'
import { useCostRight } from '../../account/branches'
import { kept } from '../../core/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { $http, $record, orElse, RequestFailure } from '../../core/servers/server'
import { alert, confirm, lastingAlert, lostMsg, success, toast, yesOrNo } from '../../core/tell'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { uiKeys } from '../../ui/keys'
import { setTemplate } from '../base/template'
import { type GoodsCheck, refusalOf } from '../form/goodsFields'
import type { LevelRules } from '../form/levelRules'
import { PackageLevels } from '../form/PackageLevels'
import { GoodsEditorTour } from '../GoodsTour'
import { deleteLevel } from '../goodsActions'
import { goodsTitle } from '../goodsTitle'
import { goodsKeys } from '../keys'
import type { GoodsStateInfo } from '../records'
import { isAddress } from '../scan/scan'
import { ClassSection } from './ClassSection'
import { CurrentCostButton } from './CurrentCostButton'
import type { EditedLevel } from './editedLevels'
import { type GoodsForm, goodsForm, goodsParts } from './editor'
import { IdentitySection } from './IdentitySection'
import { goodsLoader } from './loadGoods'
import { RegistrationSection } from './RegistrationSection'

/** What tells the editors of goods apart. */
export interface EditorProfile {
  title: string
  checks: GoodsCheck<GoodsForm>[]
  request(form: GoodsForm): object
  levelRules(deposit: LevelRules<EditedLevel>['deposit']): LevelRules<EditedLevel>
  /** Stands above the prices of the levels. */
  priceNote?: string
  /** Content and shelf life are marked as required. */
  needsContent: boolean
  hasProfitSwitch: boolean
  /** Which of the two is typed: the number of the registration, or the name that it is under. */
  registration: 'number' | 'name'
  /** What it calls the longest of the usual shelf lives, where not "三年". */
  longestShelfLife?: string
  /** How far a save leads back; unless given, past the detail page to the goods list. */
  stepsBack?: number
  onScan(scan: { text: string; code: string }, fields: GoodsForm, change: (edited: Partial<GoodsForm>) => void): void
}

/** A scan that asks no goods base: an address becomes the traceability code, anything else the barcode. */
export const fillScannedCode: EditorProfile['onScan'] = ({ text, code }, _, change) =>
  change(isAddress(text) ? { goodsQrCode: text } : { goodsCode: code })

function passes({ checks }: EditorProfile, form: GoodsForm) {
  const refusal = refusalOf(checks, form)
  if (!refusal) return true
  const [text, section, as] = refusal
  document.getElementById(section)?.scrollIntoView()
  if (as === 'alert') alert(text)
  else toast(text)
  return false
}

const unitsOf = (levels: EditedLevel[]) => levels.map(({ packageUnit }) => `“${packageUnit}”`).join('、')

/**
 * Sends the form, in which the changes of a colleague are merged already. If he has added or deleted packages that the
 * clerk sees, the clerk is told.
 */
async function save({ request, stepsBack = 2 }: EditorProfile, shown: EditedLevel[], form: GoodsForm) {
  const added = form.levels.filter(({ id, packageUnit }) =>
    shown.every(level => level.id !== id && level.packageUnit !== packageUnit),
  )
  // A package that is new here says how many of the one below it holds. With a package of a colleague in between, that
  // number is wrong.
  if (added.length && shown.some(({ id }) => !id))
    return alert(`该商品已添加了其他包装：${unitsOf(added)}。请核对换算数量后再保存。`)
  await $http({ url: '/Api/Goods/Edit', data: request(form), loading: 'covered', lostMsg })
  const gone = shown.filter(({ id }) => id && form.levels.every(level => level.id !== id))
  if (gone.length) lastingAlert(`包装${unitsOf(gone)}已被删除，其余内容已保存。`)
  success('成功')
  back(stepsBack)
}

/** A level may be gone though its deletion failed, when only an answer was lost; a form that kept it could not be saved. */
async function deleteStoredLevel({ levels }: GoodsForm, id: string) {
  try {
    await deleteLevel(id, false)
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    const request = { url: `/Api/Goods/Info?id=${encodeURIComponent(levels[0].id)}`, showMsg: false }
    const stored = await $record<GoodsStateInfo>({ ...request, loading: 'covered' }).catch(orElse(undefined))
    if (stored?.diffFields.every(level => level.id !== id)) return
    alert(failure.answer?.msg || lostMsg)
    throw failure
  }
}

/** Takes the top level of the goods away; one that was never saved is only on screen. */
async function removeLevel(form: GoodsForm, { id, packageUnit }: EditedLevel): Promise<boolean> {
  const question = (
    <>
      <strong>{goodsTitle(form.goodsName, packageUnit)}</strong>
      <div>您确定要删除这件商品的最大级包装吗?一旦删除，将无法恢复，对应的库存也会丢失！！！</div>
    </>
  )
  if (!(await confirm(question, { title: '删除最大级包装', ...yesOrNo, destroys: true }))) return false
  if (!id) return true
  await deleteStoredLevel(form, id)
  success('删除成功')
  return true
}

/** A goods that was chosen from the goods base meanwhile is laid over what was typed before. */
function takeChosenGoods(form: GoodsForm, change: (edited: Partial<GoodsForm>) => void) {
  const chosen = goodsKeys.scanListChooseGoods.get()
  if (!chosen) return
  goodsKeys.scanListChooseGoods.remove()
  change({ goodsQrCode: chosen.qrCode || form.goodsQrCode, ...setTemplate(form, chosen) })
}

/** One goods with its package levels and their prices. */
export const GoodsEditor = ({ profile }: { profile: EditorProfile }) =>
  uiKeys.isGuide.get() ? <GoodsEditorTour /> : <EditGoods profile={profile} />

function EditGoods({ profile }: { profile: EditorProfile }) {
  const [load] = useState(() => goodsLoader(getUrlParam('id') ?? ''))
  const form = useForm({ load, fieldsOf: goodsForm, ...goodsParts })
  const showsCost = useCostRight()
  useLayoutEffect(() => {
    if (form.fields) takeChosenGoods(form.newest()!, form.change)
  }, [Boolean(form.fields)])
  const deposit = !goodsKeys.yajinKg.get() ? 'none' : goodsKeys.regionDeposit.get() ? 'locked' : 'typed'

  return (
    <FormPage
      title={profile.title}
      form={form}
      check={async () => passes(profile, form.newest()!)}
      save={async goods => passes(profile, goods) && save(profile, form.fields!.levels, goods)}
    >
      {(fields, change) => (
        <div className="form-sections">
          <IdentitySection
            fields={fields}
            change={change}
            onScan={(text, code) => profile.onScan({ text, code }, fields, change)}
          />
          <section className="card goods-form-levels" id="levels">
            <h2>包装与价格</h2>
            <PackageLevels
              levels={fields.levels}
              onChange={levels => change({ levels })}
              units={fields.packageUnits}
              rules={profile.levelRules(deposit)}
              abovePrices={profile.priceNote && <p className="soft">{profile.priceNote}</p>}
              locksPrices={kept.isAdmin.get() === false}
              hidesCost={!showsCost}
              besideCost={({ id, prices }, change) => (
                <CurrentCostButton goodsId={id} onCost={costPrice => change({ prices: { ...prices, costPrice } })} />
              )}
              remove={level => removeLevel(fields, level)}
            />
          </section>
          <ClassSection
            needsContent={profile.needsContent}
            hasProfitSwitch={profile.hasProfitSwitch}
            longestShelfLife={profile.longestShelfLife}
            fields={fields}
            change={change}
          />
          <RegistrationSection edits={profile.registration} fields={fields} change={change} />
        </div>
      )}
    </FormPage>
  )
}
