import { dateText, readTime } from '../core/time'

/** The day on which a batch ends, whatever stands behind the date; undefined when none was kept. */
export function endOfShelfLife(expirationEndDate: string | null | undefined): string | undefined {
  const end = readTime(expirationEndDate ?? '')
  return end && dateText(end)
}

/** A batch that ends today can no longer be sold. Both are days as "YYYY-MM-DD". */
export const isExpired = (end: string | undefined, today: string) => end !== undefined && end <= today
