import { expect, test } from 'vitest'
import { isCardNumber, maskedNumber } from './card'

test.each([
  ['622800001234567', true],
  ['62280000123456', false],
  ['0228000012345678', false],
  ['6228 0000 1234 5678', false],
])('%s is a card number: %s', (text, isOne) => expect(isCardNumber(text)).toBe(isOne))

test('a list shows the digits from the twelfth on', () =>
  expect(maskedNumber({ bankCardNumber: '6228000012345678901' })).toBe('6228 **** **** 45678901'))
