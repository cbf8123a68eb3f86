import { expect, test } from 'vitest'
import { isNoCount, isNoPrice } from './typedLine'

test.each([
  ['2', true, true],
  ['.5', true, true],
  ['0.001', true, true],
  ['0.0009', false, true],
  ['0', false, false],
  ['', false, false],
  ['1,5', false, false],
  ['2箱', false, false],
  ['-2', false, false],
  ['69001000', false, false],
])('"%s" is a count: %s, and a price: %s', (typed, isCount, isPrice) =>
  expect([!isNoCount(typed), !isNoPrice(typed)]).toEqual([isCount, isPrice]),
)
