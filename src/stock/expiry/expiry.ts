import { dateText, readTime } from '../../core/values/time'
import type { NearExpiryBatch } from '../records'

/** The day on which a batch ends, whatever stands behind the date; undefined when none was kept. */
export function endOfShelfLife(expirationEndDate: string | null | undefined): string | undefined {
  const end = readTime(expirationEndDate ?? '')
  return end && dateText(end)
}

/** The earliest of these days; batches without one come last. */
export const firstToEnd = (batches: NearExpiryBatch[]): string | undefined =>
  batches.map(batch => endOfShelfLife(batch.expirationEndDate)).sort()[0]

/** A batch that ends today can no longer be sold. Both are days as "YYYY-MM-DD". */
export const isExpired = (end: string | undefined, today: string) => end !== undefined && end <= today
