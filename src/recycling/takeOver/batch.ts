/** A point's whole batch at the central point: amounts and fees may be lowered, and never raised. */

import type { NumberShape } from '../../core/input/typedNumber'
import { type Amount, addingUp, cents, decimal, sumOf, ToMoney, ToWeight } from '../../core/values/money'
import { type OrderPictures, orderImages } from '../pictures/orderImages'
import type { DepartmentBatchLine, DepartmentBatchRecord, RecyclingFeeRow } from '../records'

/** What is accepted of a line, as it was typed: pieces or kilograms, and the fee for one. */
export type Accepted = Record<'amount' | 'fee', string>

export interface KeptLine extends Accepted {
  specUnitId: string
}

export interface BatchLine extends KeptLine {
  /** As the point has reported it. */
  reported: DepartmentBatchLine
  feeRow?: RecyclingFeeRow
  /** The most that each box takes. */
  limits: Accepted
}

export const isCounted = ({ reported }: Pick<BatchLine, 'reported'>) => reported.chargingtype === 1

export const shapeOf = (line: BatchLine, box: keyof Accepted): NumberShape => ({
  signed: true,
  decimals: box === 'fee' ? 2 : isCounted(line) ? 0 : 3,
})

/** What was lowered before the signature is what was signed for: it is the limit from then on. */
export function batchLines(batch: DepartmentBatchRecord, feeRows: RecyclingFeeRow[], signedFor: KeptLine[] = []) {
  const offered = (batch.goodsItem ?? []).map((reported): BatchLine => {
    const { specUnitId } = reported
    const feeRow = feeRows.find(({ id }) => id === specUnitId)
    const amount = isCounted({ reported })
      ? decimal(reported.quantity).toFixed()
      : ToWeight(reported.totalWeight, false)
    const most = { amount, fee: ToMoney(feeRow?.fee, false) }
    return { specUnitId, reported, feeRow, ...most, limits: most }
  })
  return withTyped(offered, signedFor).map(line => {
    const limitOf = (box: keyof Accepted) => (decimal(line[box]).gt(0) ? line[box] : line.limits[box])
    return { ...line, limits: { amount: limitOf('amount'), fee: limitOf('fee') } }
  })
}

/** What was typed stands, as far as the point still has so much. */
export const withTyped = (lines: BatchLine[], typed: KeptLine[]) =>
  lines.map(line => {
    const left = typed.find(({ specUnitId }) => specUnitId === line.specUnitId)
    const standing = (box: keyof Accepted) => (left && !refusalOf(line, box, left[box]) ? left[box] : line[box])
    return { ...line, amount: standing('amount'), fee: standing('fee') }
  })

/** Why a box jumps back to its limit. */
export function refusalOf(line: BatchLine, box: keyof Accepted, typed: string): string | undefined {
  const noun = box === 'fee' ? '回收单价' : isCounted(line) ? '数量' : '重量'
  const limit = decimal(line.limits[box])
  if (typed.startsWith('-')) return `提交${noun}需大于0！`
  // A point without scales reports no weight.
  const isOpen = noun === '重量' && limit.eq(0)
  if (isOpen || decimal(typed).lte(limit)) return undefined
  return `提交${noun}不能大于${box === 'fee' ? line.limits.fee : limit.toFixed()}！`
}

const rewardOf = (line: BatchLine) => cents(line.feeRow?.departmentFee)

/** The point gets its reward with the fee. */
const lineTotal = (line: BatchLine) => decimal(line.fee).plus(rewardOf(line)).times(decimal(line.amount))

/** The total of each line as it is shown: together they are the rounded sum. */
export const lineTotals = (lines: BatchLine[]) => addingUp(lines.map(lineTotal))

const countOf = (line: BatchLine) => (isCounted(line) ? decimal(line.amount) : decimal(0))
const weightOf = (line: BatchLine) => (isCounted(line) ? decimal(line.reported.totalWeight) : decimal(line.amount))

/** The reported weight of counted lines holds only while nothing was changed. */
export const batchTotals = (lines: BatchLine[], isEdited: boolean) => ({
  quantity: sumOf(lines.map(countOf)),
  weight: sumOf(lines.filter(line => !isEdited || !isCounted(line)).map(weightOf)),
  fee: sumOf(lines.map(lineTotal)),
})

/** Why the lines cannot be taken over. */
export function batchFault(lines: BatchLine[]) {
  if (lines.some(line => decimal(line.amount).eq(0))) return '提交数量或重量不能为0！'
  if (lines.some(line => line.fee === '')) return '请输入回收单价(元)'
}

const heldOf = (line: BatchLine) => decimal(isCounted(line) ? line.reported.stcokQuantity : line.reported.totalWeight)
const defaultTotal = (line: BatchLine, amount: Amount) =>
  rewardOf(line).plus(decimal(line.feeRow?.fee)).times(decimal(amount))

function sentLine(line: BatchLine, index: number) {
  const { reported, feeRow } = line
  return {
    ...reported,
    ...feeRow,
    id: null,
    index,
    fee: ToMoney(feeRow?.fee, false),
    departmentFee: ToMoney(feeRow?.departmentFee, false),
    defaultFee: decimal(feeRow?.fee).toNumber(),
    totalFee: defaultTotal(line, isCounted(line) ? reported.quantity : reported.totalWeight).toNumber(),
    actualQuantity: countOf(line).toNumber(),
    actualWeight: weightOf(line).toNumber(),
    // The server's own field, which only a typed fee turns into a number.
    actualFee: line.fee === ToMoney(feeRow?.fee, false) ? line.fee : decimal(line.fee).toNumber(),
    quantity: decimal(line.amount).toNumber(),
    saleQuantity: heldOf(line).toNumber(),
  }
}

/** The member type of a point that hands its batch over. */
const A_POINT = 88

/** The request, but for its id and the point's. */
export function batchBody(
  batch: DepartmentBatchRecord,
  lines: BatchLine[],
  isEdited: boolean,
  pictures: OrderPictures,
) {
  const { quantity, weight, fee } = batchTotals(lines, isEdited)
  return {
    orderPurchaseGoods: lines.map(sentLine),
    imgList: orderImages(pictures),
    giver: batch.departmentName,
    phone: batch.departmentPhone,
    orderType: 2,
    rewardType: 1,
    memberType: A_POINT,
    actualTotalFee: cents(fee).toNumber(),
    defaultTotalFee: sumOf(lines.map(line => defaultTotal(line, heldOf(line)))).toNumber(),
    totalQuantity: quantity.toNumber(),
    totalWeight: weight.round(3).toNumber(),
  }
}
