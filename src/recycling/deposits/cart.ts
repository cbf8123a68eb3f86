/** The cart of a refund: the packaging that has come back, and the deposit of each. */
import { exceeds, isPositive, type LineFacts, totalOf } from '../../cart/lines'
import { roundCount, stepDown, writtenCount } from '../../cart/quantity'
import type { Check } from '../../core/input/checks'
import { type Amount, decimal, ToMoney, toMoney } from '../../core/values/money'
import { isNoCount, isNoPrice } from '../../stock/typedLine'
import type { DepositCartLine, DepositGoodsRow } from './records'

export const lineFacts = (line: DepositCartLine): LineFacts => ({
  name: line.goodsName,
  specifications: line.specPackage,
  unit: line.packageUnit ?? '',
  count: line.selectCount,
  price: line.deposit,
})

/** Not rounded. */
export const depositTotal = (cart: DepositCartLine[]) => totalOf(cart.map(lineFacts))

/** A member may have paid two deposits for one goods: in real-name mode these are two rows, and two lines. */
export const lineOf = (cart: DepositCartLine[], row: DepositGoodsRow, isRealName: boolean) =>
  cart.find(line => line.id === row.id && (!isRealName || line.paid === row.deposit))

export const newLine = (row: DepositGoodsRow, count: Amount): DepositCartLine => ({
  ...row,
  paid: row.deposit,
  selectCount: capped(row, count),
  isGift: false,
})

/** `next` takes the place of `line`, or goes to the end when there is none. Without a count it leaves the cart. */
export function withLine(cart: DepositCartLine[], line: DepositCartLine | undefined, next: DepositCartLine) {
  const lines = line ? cart.map(other => (other === line ? next : other)) : [...cart, next]
  return lines.filter(({ selectCount }) => isPositive(selectCount))
}

const isAboveHeld = ({ saleCount }: DepositGoodsRow, count: Amount) =>
  saleCount !== undefined && saleCount !== null && exceeds(count, saleCount)

const capped = (row: DepositGoodsRow, count: Amount) => roundCount(isAboveHeld(row, count) ? row.saleCount : count)

/** A piece that was scanned. A barcode tells none from another; a label does: read again, it is still the same one. */
export type Piece = string | undefined

/** The line as it is asked for: each piece that was scanned joins those in the cart. */
export function askedLine(row: DepositGoodsRow, line: DepositCartLine | undefined, pieces: Piece[]): DepositCartLine {
  // Those that its count still covers: the others were put back.
  const known = (line?.qrCodeList ?? []).slice(0, Math.ceil(Number(line?.selectCount)))
  const labels = new Set(pieces.flatMap(label => (label && !known.includes(label) ? label : [])))
  const further = labels.size + pieces.filter(label => !label).length
  if (!line) return { ...newLine(row, Math.max(further, 1)), qrCodeList: [...labels] }
  if (further === 0) return line
  const selectCount = capped(line, decimal(line.selectCount).plus(further))
  return { ...line, selectCount, qrCodeList: [...known, ...labels] }
}

/** Plus keeps a fraction, minus drops it: from 2.5 they lead to 3.5 and to 2. */
export const stepped = (line: DepositCartLine, step: 1 | -1): DepositCartLine => ({
  ...line,
  selectCount: step > 0 ? capped(line, decimal(line.selectCount).plus(1)) : stepDown(line.selectCount),
})

/** What the count field holds after a key. */
export const typedCount = (line: DepositGoodsRow, typed: string) =>
  isAboveHeld(line, typed) ? String(line.saleCount) : typed

export interface TypedLine {
  deposit: string
  count: string
}

/** How one of the three dialogs of a line takes what was typed. */
export interface LineRules {
  checks: Check<TypedLine>[]
  count(typed: string): DepositCartLine['selectCount']
}

const checksOf = (least: number, text: string): Check<TypedLine>[] => [
  [({ deposit }) => isNoPrice(deposit), '请输入正确的押金!'],
  [({ count }) => isNoCount(count) || exceeds(least, count), text],
]

/** Only the checkout takes less than a whole piece. */
export const onRow: LineRules = { checks: checksOf(1, '请输入正确的商品数量!'), count: roundCount }
export const inCart: LineRules = { checks: checksOf(1, '请输入正确的商品数量'), count: writtenCount }
export const atCheckout: LineRules = { checks: checksOf(0, '请输入正确的商品数量'), count: writtenCount }

/** What the deposit field begins with. */
export const shownDeposit = ({ deposit }: DepositGoodsRow) => ToMoney(deposit, false)

/** A member may have paid 2.175 for one: the field has two decimals, and changes nothing until it is typed into. */
export const typedDeposit = (line: DepositGoodsRow, { deposit }: Pick<TypedLine, 'deposit'>) =>
  deposit === shownDeposit(line) ? line.deposit : toMoney(deposit)

export const retyped = (line: DepositCartLine, typed: TypedLine, rules: LineRules): DepositCartLine => ({
  ...line,
  deposit: typedDeposit(line, typed),
  selectCount: rules.count(typed.count),
})
