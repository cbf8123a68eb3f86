import { back, getUrlParam, open } from '../../core/address'
import { kept } from '../../core/keys'
import { $http, $record } from '../../core/server'
import { confirm, loading, lostMsg, success, toast } from '../../core/tell'
import { FormPage, useForm } from '../../ui/FormPage'
import { uiKeys } from '../../ui/keys'
import { notFoundMsg, searchGoods } from '../base/goodsBase'
import { setTemplate } from '../base/template'
import { ClassSection } from '../editor/ClassSection'
import { CurrentCostButton } from '../editor/CurrentCostButton'
import { type EditedLevel, editorLevelRules, withStoredIds } from '../editor/editedLevels'
import { editorChecks, editRequest, type GoodsForm } from '../editor/editor'
import { IdentitySection } from '../editor/IdentitySection'
import { loadGoodsForm } from '../editor/loadGoodsForm'
import { RegistrationSection } from '../editor/RegistrationSection'
import { refusalOf } from '../form/goodsFields'
import { PackageLevels } from '../form/PackageLevels'
import { GoodsEditorTour } from '../GoodsTour'
import { deleteLevel } from '../goodsActions'
import { goodsTitle } from '../goodsTitle'
import { goodsKeys } from '../keys'
import type { GoodsStateInfo } from '../records'
import { isAddress } from '../scan/scan'
import { checkTraceCode, getUUID } from '../scan/traceCode'

async function save(form: GoodsForm) {
  const refusal = refusalOf(editorChecks, form)
  if (refusal) {
    const [text, section] = refusal
    document.getElementById(section)?.scrollIntoView()
    return toast(text)
  }
  const levels = await knownLevels(form)
  await $http({ url: '/Api/Goods/Edit', data: editRequest({ ...form, levels }), loading: 'covered', lostMsg })
  success('成功')
  // Past the detail page, to the goods list.
  back(2)
}

/** A level that was added may be stored already, when only the answer to an earlier save was lost. */
async function knownLevels({ loaded, levels }: GoodsForm): Promise<EditedLevel[]> {
  if (levels.every(level => level.id)) return levels
  const url = `/Api/Goods/Info?id=${encodeURIComponent(loaded.diffFields[0].id)}`
  const data = await $record<GoodsStateInfo>({ url, loading: 'covered', lostMsg })
  return withStoredIds(levels, data.diffFields)
}

/** Takes the top level of the goods away; one that was never saved is only on screen. */
async function removeLevel({ goodsName }: GoodsForm, { id, packageUnit }: EditedLevel): Promise<boolean> {
  const question = (
    <>
      <strong>{goodsTitle(goodsName, packageUnit)}</strong>
      <div>您确定要删除这件商品的最大级包装吗?一旦删除，将无法恢复，对应的库存也会丢失！！！</div>
    </>
  )
  if (!(await confirm(question, { title: '删除最大级包装', ok: '是', cancel: '否' }))) return false
  if (!id) return true
  await deleteLevel(id)
  success('删除成功')
  return true
}

/** One goods with its package levels and their prices. */
export default () => (uiKeys.isGuide.get() ? <GoodsEditorTour /> : <EditGoods />)

function EditGoods() {
  const form = useForm(() => loadGoodsForm(getUrlParam('id') ?? ''))
  const deposit = !goodsKeys.yajinKg.get() ? 'none' : goodsKeys.regionDeposit.get() ? 'locked' : 'typed'

  /** A label's address becomes the traceability code, a barcode the barcode; both look for the goods. */
  async function scanned(fields: GoodsForm, text: string, code: string) {
    const isTrace = isAddress(text)
    if (isTrace) {
      form.change({ goodsQrCode: text })
      checkTraceCode(text)
      if (!(await loading(getUUID(text), { covered: true }))) return
    } else form.change({ goodsCode: code })
    const { goodsType } = fields
    const { text: goodsName, hits } = await searchGoods(isTrace ? [text] : [text, code], goodsType)
    if (hits.length === 0) return toast(notFoundMsg(goodsName))
    if (hits.length === 1) return form.change(setTemplate(fields, hits[0]))
    goodsKeys.editGoodsMore.set({ goodsName, goodsType })
    open('scanList')
  }

  return (
    <FormPage title="编辑商品" form={form} save={save}>
      {(fields, change) => (
        <div className="form-sections">
          <IdentitySection fields={fields} change={change} onScan={(text, code) => scanned(fields, text, code)} />
          <section className="card goods-form-levels" id="levels">
            <h2>包装与价格</h2>
            <PackageLevels
              levels={fields.levels}
              onChange={levels => change({ levels })}
              units={fields.packageUnits}
              rules={editorLevelRules(deposit)}
              locksPrices={kept.isAdmin.get() === false}
              besideCost={({ id, prices }, change) => (
                <CurrentCostButton goodsId={id} onCost={costPrice => change({ prices: { ...prices, costPrice } })} />
              )}
              remove={level => removeLevel(fields, level)}
            />
          </section>
          <ClassSection fields={fields} change={change} />
          <RegistrationSection fields={fields} change={change} />
        </div>
      )}
    </FormPage>
  )
}
