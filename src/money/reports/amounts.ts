/** Amounts as the reports write them. What the server has left out is never shown as 0. */
import { type Amount, toThousands } from '../../core/values/money'

export const MISSING = '--'

const isMissing = (amount: Amount) => amount === null || amount === undefined

export const amountText = (amount: Amount) => (isMissing(amount) ? MISSING : toThousands(amount))

export const yuanText = (amount: Amount) => (isMissing(amount) ? MISSING : `${toThousands(amount)} 元`)

/** A row with some of its amounts as texts, as it is handed to its detail. */
export function withAmountTexts<Field extends string, Row extends Partial<Record<Field, Amount>>>(
  row: Row,
  ...fields: Field[]
): Row {
  const texts = fields.filter(field => !isMissing(row[field])).map(field => [field, toThousands(row[field])])
  return { ...row, ...Object.fromEntries(texts) }
}
