/*
 * Tables of stock, count and expected next count pin down how plus, minus and typed suit counts
 * treat fractions, given as numbers or as texts.
 */
import { expect, test } from 'vitest'
import { countAfterPlus, stepDown, stepUp, stepUpToStock, suitCount } from './quantity'

// From 2.5 of 4 a plain step would give 3.5, but 2.5 rounds up to 3, one below 4, so this step
// takes all 4.
test.each([
  ['a first unit', 60, 0, 1],
  ['another one', 60, 3, 4],
  ['nothing there', 0, 0, undefined],
  ['less than half a unit there', 0.4, 0, undefined],
  ['part of a unit there', 0.8, 0, 0.8],
  ['the last whole one', 4, 3, 4],
  ['all taken', 4, 4, undefined],
  ['more taken than there is', 4, 5, undefined],
  ['a fraction that reaches for the rest', 4, 2.5, 4],
  ['a fraction far from the end', 9, 2.5, 3.5],
  ['half a unit left', 4.5, 4, undefined],
  ['a little more than half a unit left', 4.6, 4, 4.6],
  ['a count kept as text', '10', '2.500', 3.5],
  ['thousandths', 100, 0.333, 1.333],
])('plus with %s', (_, stock, count, next) => expect(stepUp(stock, count)).toBe(next))

// Here plus drops the fraction first: '2.500' of 9 becomes 2, then 3, where `stepUp` gives 3.5.
test.each([
  [2.5, undefined, 1],
  [2.5, '2', 2.5],
  [2.5, '2.5', undefined],
  [9, '2.500', 3],
  [0.4, undefined, 0.4],
  [2, 2, undefined],
  [0, undefined, undefined],
  [-1, undefined, undefined],
])('plus up to a held %s on %s gives %s', (stock, count, next) => expect(countAfterPlus(stock, count)).toBe(next))

test.each([
  [3, 2],
  [2.5, 2],
  [1, 0],
  [0.8, 0],
  ['2.500', 2],
])('minus on %s gives %s', (count, next) => expect(stepDown(count)).toBe(next))

test.each([
  ['2.5', '3'],
  ['2.4', '2'],
])('%s suits count as %s', (typed, left) => expect(suitCount(typed)).toBe(left))

// Half a unit left is still taken here: 2 goes to 2.5, where `stepUp` gives undefined.
test.each([
  [2.5, 2, 2.5],
  [2.5, 2.5, undefined],
  [0.4, 0, 0.4],
  [3.7, 2.5, 3.7],
])('between stores, plus with a stock of %s on %s gives %s', (stock, count, next) =>
  expect(stepUpToStock(stock, count)).toBe(next),
)
