/*
 * Checks that a line's amount is price times count, and that an empty count gives zero.
 */
import { expect, test } from 'vitest'
import { lineAmount } from './lineAmount'

test('what a line comes to is exact, and 0 without a count', () => {
  expect(lineAmount({ retailPrice: '0.29', selectCount: '3' }, 'retailPrice').toFixed(2)).toBe('0.87')
  expect(lineAmount({ memberPrice: 18, selectCount: '' }, 'memberPrice').toFixed(2)).toBe('0.00')
})
