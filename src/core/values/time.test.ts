/*
 * Checks that shop times survive reading, writing and calendar steps unchanged by the device's
 * time zone.
 */
import { expect, test } from 'vitest'
import { AddDays, addMonths, dateText, Format, readTime, timeText } from './time'

test('a time read from the server is written back as it was, whatever the zone of the device', () => {
  // Clocks in much of the United States skip 02:30 on this day, so local Date fields could not
  // hold it.
  expect(timeText(readTime('2026-03-08 02:30:05')!)).toBe('2026-03-08 02:30:05')
  expect(dateText(readTime('2026-3-8')!)).toBe('2026-03-08')
  expect(readTime('soon')).toBeUndefined()
})

test('a month before the 31st is the last day of a shorter month', () => {
  const lastOfMarch = readTime('2026-03-31')!
  expect(dateText(AddDays(lastOfMarch, -31))).toBe('2026-02-28')
  // Here the 31st is cut to 28; the line above gets the same day by counting 31 days back.
  expect(dateText(addMonths(lastOfMarch, -1))).toBe('2026-02-28')
  expect(Format(lastOfMarch, 'yyyy-MM-01')).toBe('2026-03-01')
})
