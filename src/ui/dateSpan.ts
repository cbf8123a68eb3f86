/** The first and the last day of a filter, "YYYY-MM-DD", and where lists begin. */
import { AddDays, addMonths, dateText, Format, now } from '../core/time'

export interface DateSpan {
  from: string
  to: string
}

export const lastDays = (days = 30): DateSpan => ({ from: dateText(AddDays(now(), -days)), to: dateText(now()) })

export const lastMonths = (months = 1): DateSpan => ({
  from: dateText(addMonths(now(), -months)),
  to: dateText(now()),
})

export const thisMonth = (): DateSpan => ({ from: Format(now(), 'yyyy-MM-01'), to: dateText(now()) })
