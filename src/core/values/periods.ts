/** The stretches of days that lists and reports are asked for. Each is reckoned from a `today`, such as `now()`. */
import { AddDays, addMonths, dateText } from './time'

/** The first and the last day, "YYYY-MM-DD". */
export interface DateSpan {
  from: string
  to: string
}

/** A span with its name, as servers are sent it. A named one runs from 00:00:00 to 23:59:59; a picked one has no times. */
export interface Period {
  label: string
  startTime: string
  endTime: string
}

const span = (from: Date, to: Date): DateSpan => ({ from: dateText(from), to: dateText(to) })
const firstOfMonth = (day: Date) => AddDays(day, 1 - day.getUTCDate())

/** Monday to Sunday. */
function weekOf(day: Date) {
  const monday = AddDays(day, -((day.getUTCDay() + 6) % 7))
  return span(monday, AddDays(monday, 6))
}

const monthOf = (day: Date) => span(firstOfMonth(day), AddDays(addMonths(firstOfMonth(day), 1), -1))
const yearOf = (day: Date) => ({ from: `${day.getUTCFullYear()}-01-01`, to: `${day.getUTCFullYear()}-12-31` })

export const monthToDate = (today: Date) => span(firstOfMonth(today), today)

/** Up to today; a month that is too short for the day gives its last. */
export const monthsBack = (today: Date, months: number) => span(addMonths(today, -months), today)

const frameSpans = {
  今日: today => span(today, today),
  昨日: today => span(AddDays(today, -1), AddDays(today, -1)),
  近7天: today => span(AddDays(today, -6), today),
  近30天: today => span(AddDays(today, -29), today),
  其他: monthToDate,
} satisfies Record<string, (today: Date) => DateSpan>

/** The tabs of the money reports. */
export type TimeFrame = keyof typeof frameSpans
export const timeFrames = Object.keys(frameSpans) as TimeFrame[]
export const timeFrame = (frame: TimeFrame, today: Date) => frameSpans[frame](today)

const namedSpans = {
  今日: frameSpans.今日,
  本周: weekOf,
  本月: monthOf,
  本年: yearOf,
  昨日: frameSpans.昨日,
  上周: today => weekOf(AddDays(today, -7)),
  上月: today => monthOf(addMonths(today, -1)),
  去年: today => yearOf(addMonths(today, -12)),
} satisfies Record<string, (today: Date) => DateSpan>

export type PeriodName = keyof typeof namedSpans
export const periodNames = Object.keys(namedSpans) as PeriodName[]

export function namedPeriod(label: PeriodName, today: Date): Period {
  const { from, to } = namedSpans[label](today)
  return { label, startTime: `${from} 00:00:00`, endTime: `${to} 23:59:59` }
}

export const pickedPeriod = ({ from, to }: DateSpan): Period => ({
  label: `${from}~${to}`,
  startTime: from,
  endTime: to,
})
