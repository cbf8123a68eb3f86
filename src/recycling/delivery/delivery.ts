/** A point hands lines of its stock over, each of them whole: their choice, their totals, and the note that they make. */

import { matches } from '../../core/input/matches'
import { uploadUnit } from '../../core/settings'
import { decimal, sumOf, ToQuit, ToWeight } from '../../core/values/money'
import { isCounted, unitOf } from '../orders/amounts'
import { codeNoListOf } from '../trace/traceCodes'
import type { DeliveryNoteRecord, DeliveryNoteRequest, RecyclingStockLine } from './records'

export const amountText = (line: RecyclingStockLine) =>
  `${isCounted(line) ? ToQuit(line.quatity, false) : ToWeight(line.goodsWeight, false)} ${unitOf(line)}`

export const chosen = (line: RecyclingStockLine): RecyclingStockLine => ({
  ...line,
  checked: true,
  actualFee: decimal(line.actualFee).toNumber(),
  goodsWeight: line.chargingtype === 1 ? 0 : Number(ToWeight(line.goodsWeight, false)),
})

/** What was chosen before is chosen again, with the amounts of today: the point may have collected more since. */
export function withChoices(stock: RecyclingStockLine[], left: RecyclingStockLine[]) {
  const wasChosen = ({ id, goodsName, specUnitId }: RecyclingStockLine) =>
    left.some(line => line.checked && line.id === id && line.goodsName === goodsName && line.specUnitId === specUnitId)
  return stock.map(line => (wasChosen(line) && !line.isSale ? chosen(line) : line))
}

export const matching = (stock: RecyclingStockLine[], text: string) =>
  stock.filter(({ goodsName }) => matches(text, goodsName))

export const totalsOf = (lines: RecyclingStockLine[]) => ({
  count: sumOf(lines.filter(isCounted).map(line => line.quatity)),
  weight: sumOf(lines.filter(line => !isCounted(line)).map(line => line.goodsWeight)),
  fee: sumOf(lines.map(line => line.actualFee)),
})

export function noteBody(
  lines: RecyclingStockLine[],
  remark: string,
  codes: string[],
): Omit<DeliveryNoteRequest, 'id'> {
  const { count, weight, fee } = totalsOf(lines)
  return {
    totalQuantity: count.toNumber(),
    totalFee: fee.toNumber(),
    remark,
    totalWeight: weight.toNumber(),
    totalUnit: uploadUnit,
    orderSaleGoods: lines.map(line => ({
      actualFee: line.actualFee ?? 0,
      quantity: line.quatity,
      specUnitId: line.specUnitId,
      totalWeight: line.goodsWeight ? ToWeight(line.goodsWeight, false) : 0,
      totalUnit: uploadUnit,
      specUnitName: line.goodsName,
    })),
    actualAmount: fee.toNumber(),
    codeNoList: codeNoListOf(codes),
  }
}

/** Only then may it be changed or withdrawn. */
export const awaitsTakeOver = (note: DeliveryNoteRecord) => note.transportState === 0

export const stateText = (note: DeliveryNoteRecord) => (awaitsTakeOver(note) ? '待接货' : '已完成')

/** What was taken over, or else what was handed in. A measure of which nothing was handed in is left out. */
export function deliveredAmounts(note: DeliveryNoteRecord) {
  const amount = (total?: number | null, actual?: number | null) =>
    decimal(total).eq(0) ? undefined : decimal(decimal(actual).eq(0) ? total : actual)
  return {
    count: amount(note.totalQuantity, note.actualTotalQuantity),
    weight: amount(note.totalWeight, note.actualWeight),
  }
}
