/** What the receipts of stored documents have in common. */
import { type Amount, decimal, toThousands } from '../core/values/money'
import { words } from '../core/values/words'
import type { ReceiptValues } from '../receipts/kind'
import type { ReceiptFlags } from '../receipts/settings'
import { isAnonymous } from './buyer'
import { CANCELLED } from './records'

/** An amount that the document does not carry prints empty. */
export const printedAmount = (amount: Amount) => (amount === undefined || amount === null ? '' : toThousands(amount))

export const printedName = ({ goodsName, specifications }: { goodsName: string; specifications?: string | null }) =>
  words`${goodsName}[${specifications}]`

/** Every receipt ends with the remark, and that of a cancelled document must not pass for a valid one. */
export const printedRemark = ({ orderState, remark }: { orderState?: number | null; remark?: string | null }) =>
  [orderState === CANCELLED && '已撤单', remark].filter(Boolean).join('，')

export const closingValues = ({ thkLabel = '', phone = '' }: ReceiptFlags): ReceiptValues => ({
  strWelcome: thkLabel,
  telPhone: phone,
})

type Settled = Partial<
  Record<'totalDiscountAmount' | 'accountDeductibleAmount' | 'payAmount' | 'actualPayAmount' | 'uppaidAmount', Amount> &
    Record<'totalScore' | 'memberTotalScore' | 'memberTotalAmount', Amount> &
    Record<'orderNo' | 'createTimeStr' | 'storeMemberName', string | null>
>

/** Number, time, money and points, under the same names for a sale, a purchase and a purchase return. */
export const settledValues = (info: Settled): ReceiptValues => ({
  OrderNo: info.orderNo ?? '',
  CreateTimeStr: info.createTimeStr ?? '',
  TotalDiscountAmount: printedAmount(info.totalDiscountAmount),
  AccountDeductibleAmount: printedAmount(info.accountDeductibleAmount),
  PayAmount: printedAmount(info.payAmount),
  ActualPayAmount: printedAmount(info.actualPayAmount),
  UppaidAmount: printedAmount(info.uppaidAmount),
  TotalScore: decimal(info.totalScore).lt(0) ? '' : printedAmount(info.totalScore),
  MemberTotalScore: isAnonymous(info) ? '0' : printedAmount(info.memberTotalScore),
  MemberTotalAmount: printedAmount(info.memberTotalAmount),
})

const priceTitles: Record<number, string> = { 2: '会员价', 3: '批发价' }
export const priceTitleOf = (info?: { orderType?: number | null }): string | undefined =>
  priceTitles[info?.orderType ?? 0]
