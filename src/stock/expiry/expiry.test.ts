/*
 * Pins how the end dates of batches are read, compared with today and ranked.
 */
import { expect, test } from 'vitest'
import { endOfShelfLife, firstToEnd, isExpired } from './expiry'

test.each([
  ['2024-05-14', true],
  ['2024-05-15 23:59:59', true],
  ['2024-05-16 00:00:00', false],
  ['2024-11-2', false],
  [null, false],
])('on 15 May a batch that ends on %s is expired: %s', (end, expired) =>
  expect(isExpired(endOfShelfLife(end), '2024-05-15')).toBe(expired),
)

test('a batch without a date does not hide the one that ends first', () => {
  const ends = [null, '2024-11-02 00:00:00', '2024-5-15', undefined]
  // Sorting as text finds the earliest because "2024-5-15" is padded to "2024-05-15" first; sort()
  // puts undefined last.
  expect(firstToEnd(ends.map(expirationEndDate => ({ expirationEndDate })))).toBe('2024-05-15')
})
