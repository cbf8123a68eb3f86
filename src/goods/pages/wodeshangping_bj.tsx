/*
 * Configures the shared goods editor for changing goods, and decides what a scan does to its form.
 * The scanned code is put into its field at once; an address must then be resolved to an
 * identifier before any goods are searched. No hit is told to the user, a single hit fills the
 * form, and several are left to the page `scanList`, with the search handed over under a key of
 * `goodsKeys`.
 */
import { open } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { isProjectVk } from '../../core/settings'
import { loading, tellInPassing } from '../../core/tell'
import { notFoundMsg, searchGoods } from '../base/goodsBase'
import { setTemplate } from '../base/template'
import { editorLevelRules } from '../editor/editedLevels'
import { editorChecks, editRequest } from '../editor/editor'
import { type EditorProfile, GoodsEditor } from '../editor/GoodsEditor'
import { goodsKeys } from '../keys'
import { beginScan } from '../scan/newestScan'
import { isAddress } from '../scan/scan'
import { checkTraceCode, getUUID, tellUnknownCode } from '../scan/traceCode'

const profile: EditorProfile = {
  title: '编辑商品',
  checks: editorChecks,
  request: editRequest,
  levelRules: editorLevelRules,
  needsContent: true,
  hasProfitSwitch: !isProjectVk,
  registration: 'number',

  /** A label's address becomes the traceability code, a barcode the barcode; both look for the goods. */
  async onScan({ text, code }, fields, change) {
    const scan = beginScan()
    const isTrace = isAddress(text)
    const scanned = isTrace ? { goodsQrCode: text } : { goodsCode: code }
    change(scanned)
    if (isTrace) {
      checkTraceCode(text)
      if (!(await whileHere(loading(getUUID(text), { covered: true }), scan))) return tellUnknownCode()
    }
    const { goodsType } = fields
    const search = searchGoods(isTrace ? [text] : [text, code], goodsType)
    const { text: goodsName, hits } = await whileHere(search, scan)
    if (hits.length === 0) return tellInPassing(notFoundMsg(goodsName))
    // `fields` was handed in before the change above, so the scanned code is laid over it again;
    // otherwise the template would be set on a form without it.
    if (hits.length === 1) return change(setTemplate({ ...fields, ...scanned }, hits[0]))
    goodsKeys.editGoodsMore.set({ goodsName, goodsType })
    open('scanList')
  },
}

export default () => <GoodsEditor profile={profile} />
