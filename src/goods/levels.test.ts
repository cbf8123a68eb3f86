/*
 * Checks the arithmetic and the form checks of package levels with plain values. The counts are
 * running products: 1, then 1 × 20 = 20, then 20 × 10 = 200.
 */
import { expect, test } from 'vitest'
import { baseCounts, checkLevels, unusedUnits } from './levels'

test.each([
  ['one level', [1], [1]],
  ['bottles, boxes, cases', [1, 20, 10], [1, 20, 200]],
])('each level counts in the smallest package: %s', (_, conversions, counts) =>
  expect(baseCounts(conversions)).toEqual(counts),
)

// The first level's conversion of 1 is accepted throughout, as only higher levels must exceed 1.
test.each([
  [['瓶', '1'], ['箱', '20'], undefined],
  [['瓶', '1'], ['', '20'], 'noUnit'],
  [['瓶', '1'], ['箱', ''], 'noConversion'],
  [['瓶', '1'], ['箱', '1'], 'badConversion'],
  [['瓶', '1'], ['箱', '0'], 'badConversion'],
  [['瓶', '1'], ['箱', '2.5'], 'badConversion'],
])('levels %j and %j have the fault %s', (first, second, fault) => {
  const fields = ([packageUnit, specBigQuantity]: string[]) => ({ packageUnit, specBigQuantity })
  expect(checkLevels([fields(first), fields(second)])).toBe(fault)
})

test('a unit in use is not offered', () =>
  expect(unusedUnits(['瓶', '箱', '包'], [{ packageUnit: '箱' }])).toEqual(['瓶', '包']))
