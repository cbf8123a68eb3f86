import { AddDays, dateText, now } from '../core/time'

/** The first and the last day of a filter, "YYYY-MM-DD". */
export interface DateSpan {
  from: string
  to: string
}

/** Where lists begin. */
export const lastDays = (days = 30): DateSpan => ({ from: dateText(AddDays(now(), -days)), to: dateText(now()) })
