import type { StoreRecord } from '../../account/records'
import { AddDays, dateText, readTime } from '../../core/values/time'

/** A renewal must be applied for this many days before a licence ends. */
const RENEWAL_DAYS = 90

type Licence = Pick<StoreRecord, 'businessLicenseCode' | 'pbLicenseExpirationDate'>

/** What is wrong with the store's business licence, or soon will be. */
export function licenceWarning(
  { businessLicenseCode, pbLicenseExpirationDate }: Licence,
  now: Date,
): string | undefined {
  if (!businessLicenseCode) return '未填写经营许可证编号'
  const end = readTime(pbLicenseExpirationDate ?? '')
  if (!end) return undefined
  if (dateText(end) < dateText(now)) return '经营许可证已过期'
  return dateText(end) <= dateText(AddDays(now, RENEWAL_DAYS)) ? `经营许可证${dateText(end)}到期` : undefined
}
