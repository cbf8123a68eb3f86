/**
 * Shop time is the server's wall clock, at UTC+8 whatever the device thinks. A time is kept as the
 * text that the servers speak, "YYYY-MM-DD HH:mm:ss"; a moment is a Date whose UTC fields hold the
 * wall clock, so that no time zone of the device enters a calculation.
 */
const HOUR = 3_600_000

/** The device's clock read at UTC+8. */
export const now = (): Date => new Date(Date.now() + 8 * HOUR)

/** Reads "YYYY-MM-DD", with or without a time behind it; unpadded parts are fine. */
export function readTime(text: string): Date | undefined {
  const parts = text.match(/^\s*(\d{4})[-/.](\d{1,2})[-/.](\d{1,2})(?:[ T]+(\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?/)
  if (!parts) return undefined
  const [year, month, day, hour, minute, second] = parts.slice(1).map(part => Number(part ?? 0))
  return new Date(Date.UTC(year, month - 1, day, hour, minute, second))
}

/** "yyyy", "MM", "dd", "HH", "mm" and "ss" stand for the parts; every other character is copied. */
export function Format(time: Date, pattern: string): string {
  const two = (value: number) => String(value).padStart(2, '0')
  return pattern
    .replace('yyyy', String(time.getUTCFullYear()))
    .replace('MM', two(time.getUTCMonth() + 1))
    .replace('dd', two(time.getUTCDate()))
    .replace('HH', two(time.getUTCHours()))
    .replace('mm', two(time.getUTCMinutes()))
    .replace('ss', two(time.getUTCSeconds()))
}

export const dateText = (time: Date) => Format(time, 'yyyy-MM-dd')
export const timeText = (time: Date) => Format(time, 'yyyy-MM-dd HH:mm:ss')

export const addSecond = (time: Date, seconds: number) => new Date(time.getTime() + seconds * 1000)
export const AddDays = (time: Date, days: number) => addSecond(time, days * 86_400)

/** Months before or after; the day is cut to the length of the month it lands in. */
export function addMonths(time: Date, months: number): Date {
  const target = new Date(time)
  target.setUTCDate(1)
  target.setUTCMonth(target.getUTCMonth() + months)
  const lastDay = new Date(Date.UTC(target.getUTCFullYear(), target.getUTCMonth() + 1, 0)).getUTCDate()
  target.setUTCDate(Math.min(time.getUTCDate(), lastDay))
  return target
}

/** Fourteen digits, for the names of stored objects. */
export const timestamp = () => Format(now(), 'yyyyMMddHHmmss')
