/*
 * Checks which typed card numbers pass, how a list masks them, and which bank name is left after a
 * look-up.
 */
import { expect, test } from 'vitest'
import { bankTaken, isCardNumber, maskedNumber } from './card'

// Fifteen digits are just enough and fourteen too few; a leading zero or spaces fail at any
// length.
test.each([
  ['622800001234567', true],
  ['62280000123456', false],
  ['0228000012345678', false],
  ['6228 0000 1234 5678', false],
])('%s is a card number: %s', (text, isOne) => expect(isCardNumber(text)).toBe(isOne))

test('a list shows the digits from the twelfth on', () =>
  expect(maskedNumber({ bankCardNumber: '6228000012345678901' })).toBe('6228 **** **** 45678901'))

test.each([
  ['', '丰禾农业银行'],
  ['苕溪农商银行', '苕溪农商银行'],
])('with %j typed, a look-up leaves %s on the card', (typed, bankName) =>
  expect(bankTaken({ bankName: '丰禾农业银行', bankNameCode: 'FHNY' }, typed)).toEqual({
    bankName,
    bankNameCode: 'FHNY',
  }),
)
