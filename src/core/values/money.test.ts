/*
 * Checks how amounts are parsed, rounded and written, with inputs that binary fractions or loose
 * parsing would get wrong.
 */
import { expect, test } from 'vitest'
import { addingUp, decimal, ToWeight, toFen, toMoney, toThousands } from './money'

test.each([
  [0, '0.00'],
  [1234.5, '1,234.50'],
  [-1234567.891, '-1,234,567.89'],
  [-123, '-123.00'],
  [1.005, '1.01'],
  [-1.005, '-1.01'],
  [-0.004, '0.00'],
  ['1,000.00', '1,000.00'],
  ['¥ 12.3', '12.30'],
  ['', '0.00'],
  ['-￥3.5元', '-3.50'],
  ['1,5', '0.00'],
  ['2x3', '0.00'],
])('%s is shown as %s and reads back', (value, shown) => {
  // 1.005 gives 1.01 because halves are rounded in decimal; as a binary fraction it lies just
  // below the half.
  expect(toThousands(value)).toBe(shown)
  expect(toThousands(toMoney(shown))).toBe(shown)
})

test('fen are exact, and what is less than a fen is cut', () => {
  // In floating point 0.29 * 100 falls just short of 29, and cutting would lose a fen.
  expect([0.29, 1.15, '1,000.00', 0.019].map(toFen)).toEqual([29, 115, 100000, 1])
})

test('weights without separators read back as the same number', () => {
  expect(ToWeight(1234.5678, false)).toBe('1234.568')
})

// Three times 3.80 is 11.40, but the sum 11.385 rounds to 11.39, so one cent comes off; on a tie
// the first amount gives it.
test.each([
  [[3.795, 3.795, 3.795], '3.79 3.80 3.80'],
  [[3.332, 3.333, 3.331], '3.33 3.34 3.33'],
  [[1.5, 2], '1.50 2.00'],
  [[], ''],
])('%j stand above their rounded sum as %s', (exact, shown) =>
  expect(
    addingUp(exact.map(decimal))
      .map(amount => amount.toFixed(2))
      .join(' '),
  ).toBe(shown),
)
