/**
 * The basic receipt settings: which lines a store prints and with which texts. They are kept as short
 * lists of their template items, and read as one record of flags and texts.
 */
import type { ReceiptSetting } from './records'

export interface SettingItem {
  title: string
  isSelect: boolean
  text: string
}

/** How the settings of sales and purchases are kept. */
export const xiaopiaoData_Set = (items: SettingItem[]): ReceiptSetting[] =>
  items.map(({ isSelect, title, text }) => ({ isSelect, value: title, text }))

/** How those of returns are kept. */
export const xiaopiaoData_SetTui = (items: SettingItem[]): ReceiptSetting[] =>
  items.map(({ isSelect, title, text }) => ({ isSelect, label: title, text }))

const saleFlags = {
  titleShow: '标题',
  orderTypeShow: '单据类型',
  qrCodeShow: '二维码显示',
  orderNoShow: '销货单号',
  storeMemberNameShow: '客户姓名',
  createTimeShow: '单据日期',
  totalAmountShow: '原价总计（元）',
  memberAmountShow: '会员价总计（元）',
  accountDeductibleAmountShow: '账户抵扣金额（元）',
  payAmountShow: '优惠后金额（元）',
  actualPayAmountShow: '实付金额（元）',
  uppaidAmountShow: '欠款/找零（元）',
  totalScoreShow: '本次积分',
  memberTotalScoreShow: '累计积分',
  thkTextShow: '结束语',
  telphoneShow: '服务电话',
  recipelListShow: '处方信息',
  memberTotalAmountShow: '会员账户余额',
}
const saleTexts = { paperTitle: '标题', thkLabel: '结束语', phone: '服务电话', chNum: '小票数' }

const returnFlags = {
  reTitleShow: '标题',
  reOrderTypeShow: '单据类型',
  qrCodeShow: '二维码显示',
  reOrderNoShow: '退货单号',
  reMemberNameShow: '客户姓名',
  reCreateTimeShow: '单据日期',
  totalReturnAmountShow: '退货总额（元）',
  actualReturnAmountShow: '实退金额',
  reAccountAmountShow: '退货账户金额',
  refundMethodShow: '退款方式',
  reTotalScoreShow: '积分扣除',
  reMemberTotalScoreShow: '剩余积分',
  reThkTextShow: '结束语',
  reTelphoneShow: '服务电话',
  memberTotalAmountShow: '会员账户余额',
}
const returnTexts = { returnText: '标题', thkLabel: '结束语', phone: '服务电话', chNum: '小票数' }

type Flags<Shown extends string, Texts extends string> = Partial<Record<Shown, boolean> & Record<Texts, string>>
export type SaleReceiptFlags = Flags<keyof typeof saleFlags, keyof typeof saleTexts>
export type ReturnReceiptFlags = Flags<keyof typeof returnFlags, keyof typeof returnTexts>
/** What every receipt takes from its settings. */
export type ReceiptFlags = Flags<'qrCodeShow', 'thkLabel' | 'phone' | 'chNum'>

/** The settings of a sale or purchase receipt. What the list lacks stays unset, and so does all of a missing list. */
export const xiaopiaoData_xiaoshou = (list: ReceiptSetting[] = []): SaleReceiptFlags =>
  read(list, 'value', saleFlags, saleTexts)

/** The settings of a return receipt. */
export const xiaopiaoData_tuihuo = (list: ReceiptSetting[] = []): ReturnReceiptFlags =>
  read(list, 'label', returnFlags, returnTexts)

function read(
  list: ReceiptSetting[],
  name: 'value' | 'label',
  flags: Record<string, string>,
  texts: Record<string, string>,
) {
  const byTitle = new Map(list.map(setting => [setting[name], setting]))
  const pick = (titles: Record<string, string>, member: 'isSelect' | 'text') =>
    Object.entries(titles).flatMap(([flag, title]) => {
      const setting = byTitle.get(title)
      return setting ? [[flag, setting[member]]] : []
    })
  return Object.fromEntries([...pick(flags, 'isSelect'), ...pick(texts, 'text')])
}
