/*
 * Pins down how typed score is rounded to whole units and how a device is classed.
 */
import { expect, test } from 'vitest'
import { deviceClass, wholeUnits } from './rechargeOrder'

// 199.6 is rounded to 200 before the cut, so it doesn't drop to 100; 250.6 becomes 251 and loses
// 51.
test.each([
  ['', 100],
  ['50', 100],
  ['199.6', 200],
  ['250.6', 200],
])('"%s" score are bought as %s', (typed, score) => expect(wholeUnits(typed, 100)).toBe(score))

test.each([
  [{ brand: 'SUNMI', wide: '1' }, true, false],
  [{ wide: '2' }, true, true],
  [{ info: 'N900 newland' }, true, true],
  [{ brand: 'other', info: 'phone', wide: '1' }, false, false],
])('%j stands at a counter: %s, is a terminal: %s', (told, isCounter, isTerminal) =>
  expect(deviceClass(told)).toEqual({ isCounter, isTerminal }),
)
