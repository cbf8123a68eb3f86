import type { LoanProduct } from './records'

/** The date as the server wrote it, with or without zeros. */
const dateIn = (time?: string | null) => time?.match(/\d{4}-\d{1,2}-\d{1,2}/)?.[0]

export const periodOf = (loan: LoanProduct) =>
  [dateIn(loan.advertisingStartDate), dateIn(loan.advertisingEndDate)].filter(Boolean).join('-')

export function expiryOf(loan: LoanProduct) {
  const date = dateIn(loan.advertisingEndDate)
  return date && `${date}号到期`
}
