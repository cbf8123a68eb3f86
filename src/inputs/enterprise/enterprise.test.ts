/*
 * Holds the enterprise helpers to their edge cases: distances around 1 km, gaps among phones,
 * words in place of a portrait, and licences by kind and end.
 */
import { expect, test } from 'vitest'
import { readTime } from '../../core/values/time'
import { distanceText, licenceOf, phonesOf, portraitOf } from './enterprise'

test('a distance is cut, not rounded', () => {
  expect([0.4, 1, 12.9].map(distanceText)).toEqual(['小于1km', '1km', '12km'])
})

test('empty numbers and short words in place of a portrait are left out', () => {
  expect(phonesOf({ Contact: ['0571-1', '', null, '400'] })).toEqual(['0571-1', '400'])
  expect(portraitOf({ SalespersonImage: '0123456789' })).toBeUndefined()
  expect(portraitOf({ SalespersonImage: '/a/card.png' })).toBe('/a/card.png')
})

// The clock stands at 09:00 on 1 March 2026: an end on the 2nd is still ahead, one on the 1st has
// passed, and a missing one gives no state. Only the producer gets a first approval.
test.each([
  [1, '2026-03-02T00:00:00', '农药生产许可证', '2018-05-20', '有效'],
  [0, '2026-03-01', '农药经营许可证', undefined, '无效'],
  [0, null, '农药经营许可证', undefined, undefined],
])('the licence of kind %s that ends on %s', (IsManufacturer, ExpiryDate, title, first, state) => {
  const licence = licenceOf({ IsManufacturer, ExpiryDate, StartDate: '2018/5/20' }, readTime('2026-03-01 09:00')!)
  const { 首次批准日期, 状态 } = Object.fromEntries(licence.facts)
  expect([licence.title, 首次批准日期, 状态]).toEqual([title, first, state])
})
