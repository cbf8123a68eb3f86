/** What the lines of an order come to, and how they are told. */
import { type Amount, addingUp, decimal, sumOf, ToQuit, ToWeight } from '../../core/values/money'
import type { RecyclingOrderLine } from '../records'

interface Priced {
  quantity?: Amount
  actualFee?: Amount
}

export const amountOf = ({ quantity, actualFee }: Priced) => decimal(quantity).times(decimal(actualFee))

export const totalOf = (lines: Priced[]) => sumOf(lines.map(amountOf))

/** The amount of each as it is shown: together they are their rounded total. */
export const amountsOf = (lines: Priced[]) => addingUp(lines.map(amountOf))

/** "1,200 个" or "2.500 kg". */
export const quantityText = ({ chargingtypename, quantity }: RecyclingOrderLine) =>
  chargingtypename === '数量' ? `${ToQuit(quantity)} 个` : `${ToWeight(quantity)} kg`
