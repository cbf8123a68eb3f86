/*
 * Pins the warnings around a fixed day. Ninety days from 1 March are 30 + 30 + 30, which ends on
 * 30 May; the 31st gives no warning.
 */
import { expect, test } from 'vitest'
import { licenceWarning } from './licence'

test.each([
  [null, '2030-01-01', '未填写经营许可证编号'],
  ['A1', null, undefined],
  ['A1', '2025-2-28', '经营许可证已过期'],
  ['A1', '2025-03-01 00:00:00', '经营许可证2025-03-01到期'],
  ['A1', '2025-5-30', '经营许可证2025-05-30到期'],
  ['A1', '2025-5-31', undefined],
])('on the first of March the licence %s that ends on %s', (businessLicenseCode, pbLicenseExpirationDate, warning) => {
  expect(licenceWarning({ businessLicenseCode, pbLicenseExpirationDate }, new Date('2025-03-01T15:00Z'))).toBe(warning)
})
