/** Amounts as the reports write them. What the server has left out is never shown as 0. */
import { type Amount, sumOf, ToWeight, toThousands } from '../../core/values/money'
import type { SalesReportRow } from './records'

export const MISSING = '--'

const isMissing = (amount: Amount) => amount === null || amount === undefined

export const amountText = (amount: Amount) => (isMissing(amount) ? MISSING : toThousands(amount))

export const yuanText = (amount: Amount) => (isMissing(amount) ? MISSING : `${toThousands(amount)} 元`)

/** What the listed rows of the sales report come to, however many pages of them have come. */
export function listedSums(rows: SalesReportRow[]) {
  const sum = (field: 'quantity' | 'weight' | 'amount') => sumOf(rows.map(row => row[field]))
  return {
    quantity: sum('quantity').toFixed(),
    weight: ToWeight(sum('weight'), false),
    amount: toThousands(sum('amount')),
  }
}

/** A row with some of its amounts as texts, as it is handed to its detail. */
export function withAmountTexts<Field extends string, Row extends Partial<Record<Field, Amount>>>(
  row: Row,
  ...fields: Field[]
): Row {
  const texts = fields.filter(field => !isMissing(row[field])).map(field => [field, toThousands(row[field])])
  return { ...row, ...Object.fromEntries(texts) }
}
