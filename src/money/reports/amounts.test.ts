/*
 * Checks that summing is exact across numbers, texts and nulls.
 */
import { expect, test } from 'vitest'
import { listedSums } from './amounts'

test('the listed rows are summed to the fen, and one without figures counts nothing', () => {
  const rows = [
    { quantity: 0.1, weight: 0.0005, amount: 1234.1 },
    { quantity: '0.2', weight: 2, amount: 0.2 },
    { quantity: null, weight: null, amount: null },
  ]
  // Plain floats would give 0.30000000000000004 for the quantity; the weight 2.0005 rounds up at
  // three decimals.
  expect(listedSums(rows)).toEqual({ quantity: '0.3', weight: '2.001', amount: '1,234.30' })
})
