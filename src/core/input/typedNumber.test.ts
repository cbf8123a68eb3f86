/*
 * Tests typedNumber on whole texts, as pasted, and key by key, through a helper that feeds each
 * result back in with the next key.
 */
import { expect, test } from 'vitest'
import { type NumberShape, typedNumber, whole } from './typedNumber'

const amount: NumberShape = {}
const count: NumberShape = { decimals: 3 }
const signed: NumberShape = { signed: true }

/** Each key is added to what the field holds, and changes nothing where it is refused. */
const keyByKey = (keys: string, shape: NumberShape) =>
  [...keys].reduce((held, key) => typedNumber(held + key, shape) ?? held, '')

// Both ways must end alike. With `whole`, "7.85" keeps its point because only the decimals are
// cut: typing goes "7", "7.", then "7." again for each decimal.
test.each([
  ['2.5', amount, '2.5'],
  ['1。5', amount, '1.5'],
  ['１２．５', amount, '12.5'],
  ['012.345', amount, '12.34'],
  ['0.05', amount, '0.05'],
  ['.5', amount, '0.5'],
  ['3.', amount, '3.'],
  ['1.2399', count, '1.239'],
  ['7.85', whole, '7.'],
  ['05', { keepsZeros: true }, '05'],
  ['-5', amount, '5'],
  ['－02.5', signed, '-2.5'],
  ['+5', amount, '5'],
  ['￥1,234.50 元', amount, '1234.50'],
  ['abc', amount, ''],
])('"%s" (%o) is "%s", typed or pasted', (text, shape, number) =>
  expect([keyByKey(text, shape), typedNumber(text, shape)]).toEqual([number, number]),
)

test.each(['1,5', '1 5', '1.2.3', '2-3', '1e3', '2026-01-05'])('"%s" is not pasted: it is no one number', text =>
  expect(typedNumber(text)).toBeUndefined(),
)

// "1.2." is refused, so "1.2" stays and the 3 joins it.
test('a second point is a key that does nothing', () => expect(keyByKey('1.2.3', amount)).toBe('1.23'))
