import { back, getUrlParam } from '../../core/address'
import { kept } from '../../core/keys'
import { $http, $record } from '../../core/server'
import { confirm, loading, lostMsg, success, toast } from '../../core/tell'
import { FormPage, useForm } from '../../ui/FormPage'
import { uiKeys } from '../../ui/keys'
import { searchGoods } from '../base/goodsBase'
import { ClassSection } from '../editor/ClassSection'
import { type EditedLevel, withStoredIds } from '../editor/editedLevels'
import { editRequest, type GoodsForm, saveRefusal, setTemplate } from '../editor/editor'
import { IdentitySection } from '../editor/IdentitySection'
import { loadGoodsForm } from '../editor/loadGoodsForm'
import { PackageLevels } from '../editor/PackageLevels'
import { RegistrationSection } from '../editor/RegistrationSection'
import { GoodsEditorTour } from '../GoodsTour'
import { deleteLevel } from '../goodsActions'
import { goodsTitle } from '../goodsTitle'
import { goodsKeys } from '../keys'
import type { GoodsStateInfo } from '../records'
import { isAddress } from '../scan/scan'
import { checkTraceCode, getUUID } from '../scan/traceCode'
import './wodeshangping_bj.css'

async function save(form: GoodsForm) {
  const refusal = saveRefusal(form)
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

  /** A label's address becomes the traceability code, a barcode the barcode; both look for the goods. */
  async function scanned(fields: GoodsForm, text: string, code: string) {
    const isTrace = isAddress(text)
    if (isTrace) {
      form.change({ goodsQrCode: text })
      checkTraceCode(text)
      if (!(await loading(getUUID(text), { covered: true }))) return
    } else form.change({ goodsCode: code })
    const texts = isTrace || text === code ? [text] : [text, code]
    const match = await searchGoods(texts, fields.loaded.goodsType ?? 0)
    if (match) form.change(setTemplate(fields, match))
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
              hasDeposit={goodsKeys.yajinKg.get() ?? false}
              mayTypePrices={kept.isAdmin.get() !== false}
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
