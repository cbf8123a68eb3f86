/** A bank card to which the programme pays. */
import type { Check } from '../../core/input/checks'
import type { BankCardRecord } from '../records'

export interface CardFields
  extends Record<'bankCardNumber' | 'cardName' | 'bankName' | 'bankNameCode' | 'remark', string> {
  isDefault: boolean
}

export const cardFields = (card: BankCardRecord): CardFields => ({
  bankCardNumber: card.bankCardNumber ?? '',
  cardName: card.cardName ?? '',
  bankName: card.bankName ?? '',
  bankNameCode: card.bankNameCode ?? '',
  remark: card.remark ?? '',
  isDefault: Boolean(card.isDefault),
})

/** What a look-up changes. A bank that was `typed` keeps that name, with the code of the number's bank. */
export const bankTaken = (found: Partial<CardFields>, typed: string): Partial<CardFields> =>
  typed ? { ...found, bankName: typed } : found

export const isCardNumber = (text: string) => /^[1-9]\d{14,}$/.test(text)

/** By the field that each marks, in their order. */
export const cardChecks = {
  bankCardNumber: [card => !isCardNumber(card.bankCardNumber), '请输入正确的银行卡号'],
  cardName: [card => !card.cardName, '请输入持卡人姓名'],
  bankName: [card => !card.bankName.trim(), '请输入银行名称'],
} satisfies Record<string, Check<CardFields>>

export const maskedNumber = ({ bankCardNumber: number }: BankCardRecord) =>
  number ? `${number.slice(0, 4)} **** **** ${number.slice(11)}` : ''

/** For questions, and for what the device remembers: never the whole number. */
export const cardTitle = ({ bankName, bankCardNumber }: BankCardRecord) =>
  `${bankName ?? ''} 尾号${bankCardNumber?.slice(-4) ?? ''}`
