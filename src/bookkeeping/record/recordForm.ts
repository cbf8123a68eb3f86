/** The form that turns a recording, a photo or a text into a document: what each answer and each picker does to it. */
import { only } from '../../core/records'
import type { ApiResult } from '../../core/servers/server'
import type { GoodsRecord } from '../../goods/records'
import type { MemberRecord } from '../../members/records'
import type { SupplierRecord } from '../../suppliers/records'
import { type LedgerPreview, type LedgerPreviewLine, PURCHASE, RETAIL, WHOLESALE } from '../records'
import { askedPrices, sentLine, withGoods } from './preview'

export interface LogEntry {
  type: 'wait' | 'success' | 'warn'
  text: string
}

export interface RecordForm {
  areaValue: string
  /** The photo, if one is shown. */
  fileList: { url: string }[]
  audioSrc: string
  /** The server's record of this form: every call names it, so that there is but one. */
  analysisID: string
  analysisData: LedgerPreview
  /** The place of the chosen tab. */
  orderType: number
  logList: LogEntry[]
  tipText: string
  remark: string
  /** The partner is the clerk's choice, which a text that names nobody leaves as it is. */
  isPartnerChosen?: boolean
  /** The picker that was opened last, and for which line. */
  toType: 'goods' | 'member' | 'supplier'
  toChooseGoods?: LedgerPreviewLine
}

export const tabs = [
  { title: '销售', kind: RETAIL },
  { title: '进货', kind: PURCHASE },
  { title: '批发', kind: WHOLESALE },
]

export const tips = {
  none: '未解析',
  running: '解析中...',
  recognised: '文件已解析完成，请确认',
  parsed: '分析已完成，请确认',
  failed: '解析失败，请重试',
}

export const blankForm: RecordForm = {
  areaValue: '',
  fileList: [],
  audioSrc: '',
  analysisID: '',
  analysisData: { orderType: RETAIL, targetId: '', targetName: '', details: [] },
  orderType: 0,
  logList: [],
  tipText: tips.none,
  remark: '',
  toType: 'goods',
}

/** Whether the page can go on with what was kept. */
export const isForm = (kept: unknown) => {
  const { orderType, analysisData, fileList, logList } = (kept ?? {}) as Partial<RecordForm>
  return Boolean(tabs[orderType ?? -1] && analysisData?.details && fileList && logList)
}

const done = (text: string): LogEntry => ({ type: 'success', text })
const warning = (text: string): LogEntry => ({ type: 'warn', text })

const logged = (form: RecordForm, tipText: string, ...entries: LogEntry[]): RecordForm => ({
  ...form,
  tipText,
  logList: [...form.logList, ...entries],
})

export const started = (form: RecordForm, text: string) => logged(form, tips.running, { type: 'wait', text })

/** The preview is still that of the text before, so the log says that this one could not be read. */
export const failed = (form: RecordForm) => logged(form, tips.failed, warning(tips.failed))

type Answer<Data> = Pick<ApiResult<Data, string | null>, 'data' | 'dataExtend'>

/** A recording or photo gives a text, which the clerk reads before he has it parsed. */
export function recognised(form: RecordForm, { data: text, dataExtend }: Answer<string>): RecordForm {
  if (!text || text === '未识别到文字')
    return logged(form, tips.recognised, warning('文件解析失败，请确认文件内容是否正确'))
  return {
    ...logged(form, tips.recognised, done(`文件解析完成：${text}`)),
    areaValue: text,
    analysisID: dataExtend ?? '',
  }
}

export function parsed(form: RecordForm, { data, dataExtend }: Answer<LedgerPreview>): RecordForm {
  if (!data) return failed(form)
  const details = (data.details ?? []).map(line => (line.isGift ? line : { ...line, ...askedPrices(line) }))
  const names = details.map(line => line.goodsName).join(',')
  const read = tabs.findIndex(({ kind }) => kind === Number(data.orderType))
  const tab = read < 0 ? form.orderType : read
  const isPartnerChosen = form.isPartnerChosen && !data.targetName
  const partner = isPartnerChosen && only(orderTypeChange(form, tab).analysisData, 'targetId', 'targetName')
  const entries = [
    done('解析文本完成'),
    data.targetName ? done(`客户已匹配：${data.targetName}`) : warning('未匹配到客户，请确认该客户是否存在'),
    details.length ? done(`已匹配${details.length}个商品：${names}`) : warning('未匹配到商品，请确认商品信息是否正确'),
    done('台账预览已生成，请在下方确认'),
  ]
  return {
    ...logged(form, tips.parsed, ...entries),
    // What is written is what the tab says, also where the service has not understood the kind.
    analysisData: { ...data, ...partner, details, orderType: tabs[tab].kind },
    analysisID: dataExtend ?? '',
    orderType: tab,
    isPartnerChosen,
  }
}

export const withPreview = (form: RecordForm, edited: Partial<LedgerPreview>): RecordForm => ({
  ...form,
  analysisData: { ...form.analysisData, ...edited },
})

/** The lines stay, and so does the partner, unless a customer would become a supplier or the other way round. */
export function orderTypeChange(form: RecordForm, tab: number): RecordForm {
  const [before, orderType] = [form.analysisData.orderType, tabs[tab].kind]
  const isOtherSide = (before === PURCHASE) !== (orderType === PURCHASE)
  return {
    ...withPreview(form, { orderType, ...(isOtherSide && { targetId: '', targetName: '' }) }),
    orderType: tab,
  }
}

interface Picked {
  goods?: GoodsRecord
  member?: Pick<MemberRecord, 'id' | 'memberName'>
  supplier?: Pick<SupplierRecord, 'id' | 'supplierName'>
}

/**
 * The form after a trip to a picker, whose choice counts once. An analysis that was under way then counts as failed: its
 * answer has reached nobody.
 */
export function resumed(left: RecordForm, { goods, member, supplier }: Picked): RecordForm {
  const { toType, toChooseGoods, analysisData } = left
  const form = {
    ...(left.tipText === tips.running ? failed(left) : left),
    toType: blankForm.toType,
    toChooseGoods: undefined,
  }
  const isPurchase = analysisData.orderType === PURCHASE
  if (toType === 'goods' && goods && toChooseGoods)
    return withPreview(form, withGoods(analysisData, toChooseGoods, goods))
  if (toType === 'member' && member && !isPurchase)
    return withPreview({ ...form, isPartnerChosen: true }, { targetId: member.id, targetName: member.memberName })
  if (toType === 'supplier' && supplier && isPurchase)
    return withPreview({ ...form, isPartnerChosen: true }, { targetId: supplier.id, targetName: supplier.supplierName })
  return form
}

export const ledgerBody = ({ analysisData, remark, analysisID }: RecordForm) => ({
  ...analysisData,
  details: analysisData.details.map(sentLine),
  remark,
  id: analysisID,
})

export type LedgerBody = ReturnType<typeof ledgerBody>
