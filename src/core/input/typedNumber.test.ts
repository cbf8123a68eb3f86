import { expect, test } from 'vitest'
import { cutWhole, isMistyped, type NumberShape, typedNumber, whole } from './typedNumber'

const amount: NumberShape = {}
const count: NumberShape = { decimals: 3 }
const signed: NumberShape = { signed: true }

/** Each key is added to what the field has made of those before it. */
const keyByKey = (keys: string, shape: NumberShape) =>
  [...keys].reduce((held, key) => typedNumber(held + key, shape), '')

test.each([
  ['2.5', amount, '2.5'],
  ['1。5', amount, '1.5'],
  ['１２．５', amount, '12.5'],
  ['007', amount, '7'],
  ['0.05', amount, '0.05'],
  ['.5', amount, '.5'],
  ['3.', amount, '3.'],
  [' 3', amount, '3'],
  ['1.239', amount, '1.23'],
  ['1.2399', count, '1.239'],
  ['7.85', cutWhole, '7.'],
  ['０１０', whole, '10'],
  ['－02.5', signed, '-2.5'],
  ['', whole, ''],
])('the keys "%s" (%o) are the number "%s", and so is that text when it is pasted', (keys, shape, number) => {
  expect([keyByKey(keys, shape), typedNumber(keys, shape)]).toEqual([number, number])
  expect(isMistyped(number, shape)).toBe(false)
})

test.each([
  ['10.5', whole],
  ['10.', whole],
  ['-2', cutWhole],
  ['2-3', whole],
  ['1,5', amount],
  ['1，5', amount],
  ['1,500', amount],
  ['1 5', amount],
  ['1.2.3', amount],
  ['1e3', amount],
  ['0x10', whole],
  ['5元', amount],
  ['-2', count],
  ['.', amount],
  ['-', signed],
  ['--2', signed],
])('the keys "%s" (%o) stay as typed, and are no number', (keys, shape) => {
  expect([keyByKey(keys, shape), typedNumber(keys, shape)]).toEqual([keys, keys])
  expect(isMistyped(keys, shape)).toBe(true)
})
