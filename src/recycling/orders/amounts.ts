/** What the lines of an order come to, and how they are told. */
import { uploadUnit } from '../../core/settings'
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

/** Packaging is paid by the piece or by its weight. */
export const isCounted = (line: { chargingtypename?: string | null }) => line.chargingtypename === '数量'

export const unitOf = (line: { chargingtypename?: string | null }) => (isCounted(line) ? '个' : uploadUnit)

/** "1,200 个" or "2.500 kg". */
export const quantityText = (line: RecyclingOrderLine) =>
  `${isCounted(line) ? ToQuit(line.quantity) : ToWeight(line.quantity)} ${unitOf(line)}`
