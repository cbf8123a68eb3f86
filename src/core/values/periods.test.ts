/*
 * Checks the named periods, the spans up to today and the report tabs at the edges of weeks,
 * months and leap years. Every `today` is read from text, so the device's clock plays no part.
 */
import { expect, test } from 'vitest'
import { monthsBack, monthToDate, namedPeriod, type PeriodName, type TimeFrame, timeFrame } from './periods'
import { readTime } from './time'

test.each<[string, PeriodName, string, string]>([
  ['2024-01-15', '本周', '2024-01-15', '2024-01-21'],
  // A Sunday ends its week.
  ['2024-01-21', '本周', '2024-01-15', '2024-01-21'],
  ['2024-01-21', '上周', '2024-01-08', '2024-01-14'],
  ['2024-01-01', '昨日', '2023-12-31', '2023-12-31'],
  ['2024-01-31', '本月', '2024-01-01', '2024-01-31'],
  ['2024-03-31', '上月', '2024-02-01', '2024-02-29'],
  ['2024-02-29', '去年', '2023-01-01', '2023-12-31'],
])('on %s, %s runs from %s to %s', (today, label, from, to) => {
  // Half an hour before midnight, a slip into another time zone could move the day.
  const period = namedPeriod(label, readTime(`${today} 23:30`)!)
  expect(period).toEqual({ label, startTime: `${from} 00:00:00`, endTime: `${to} 23:59:59` })
})

test('spans up to today', () => {
  const today = readTime('2025-05-31')!
  expect(monthToDate(today)).toEqual({ from: '2025-05-01', to: '2025-05-31' })
  // February has no 31st, so the start is cut to the 28th.
  expect(monthsBack(today, 3)).toEqual({ from: '2025-02-28', to: '2025-05-31' })
})

test.each<[string, TimeFrame, string, string]>([
  ['2024-03-03', '近7天', '2024-02-26', '2024-03-03'],
  ['2024-03-03', '近30天', '2024-02-03', '2024-03-03'],
  ['2024-03-01', '其他', '2024-03-01', '2024-03-01'],
])('on %s the tab %s counts both its ends', (today, frame, from, to) => {
  // Seven days with both ends counted means going back six: from 3 March over the leap day to 26
  // February.
  expect(timeFrame(frame, readTime(today)!)).toEqual({ from, to })
})
