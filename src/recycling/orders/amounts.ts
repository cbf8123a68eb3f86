/** What the lines of an order come to, and how they are told. */
import { type Amount, decimal, sumOf, ToQuit, ToWeight } from '../../core/values/money'
import type { RecyclingOrderLine } from '../records'

interface Priced {
  quantity?: Amount
  actualFee?: Amount
}

export const amountOf = ({ quantity, actualFee }: Priced) => decimal(quantity).times(decimal(actualFee))

export const totalOf = (lines: Priced[]) => sumOf(lines.map(amountOf))

/** "1,200 个" or "2.500 kg". */
export const quantityText = ({ chargingtypename, quantity }: RecyclingOrderLine) =>
  chargingtypename === '数量' ? `${ToQuit(quantity)} 个` : `${ToWeight(quantity)} kg`
