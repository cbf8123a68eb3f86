/*
 * Runs each typed text through the three limits side by side, which shows them nested: a valid
 * count is a valid price, and a valid price is a valid figure.
 */
import { expect, test } from 'vitest'
import { isNoCount, isNoFigure, isNoPrice } from './typedLine'

test.each([
  ['2', true, true, true],
  ['.5', true, true, true],
  ['0.001', true, true, true],
  ['0.0009', false, true, true],
  ['0', false, false, true],
  ['', false, false, true],
  ['69001000', false, false, false],
])('"%s" is a count: %s, a price: %s, and one that may be 0: %s', (typed, isCount, isPrice, isFigure) =>
  expect([!isNoCount(typed), !isNoPrice(typed), !isNoFigure(typed)]).toEqual([isCount, isPrice, isFigure]),
)
