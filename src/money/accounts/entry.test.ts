/*
 * Checks the rules for entries made by hand: which amounts pass, which sign is sent and which
 * types are offered.
 */
import { expect, test } from 'vitest'
import { entryBody, entryRules, flawOf, newAccountRules, offeredTypes } from './entry'

const filled = { holder: { value: 'm', label: '陈' }, type: { label: '退款单', value: 7 }, amount: '50', remark: '' }

// Each row holds an amount, then whether it passes `entryRules` and `newAccountRules`. 99999999 is
// the highest that `flawOf` accepts, so 99999999.01 fails under both.
test.each<[string, boolean, boolean]>([
  ['50', true, true],
  ['99999999', true, true],
  ['0', true, false],
  ['0.00', true, false],
  ['50.5', true, false],
  ...['', '01', '1.', '1.234', '-5', '100000000', '99999999.01'].map((amount): [string, boolean, boolean] => [
    amount,
    false,
    false,
  ]),
])('"%s" passes on an entry form: %s, for a new account: %s', (amount, ...passes) =>
  expect([entryRules, newAccountRules].map(rules => !flawOf({ ...filled, amount }, '会员', rules))).toEqual(passes),
)

test('only a refund is sent below zero, and never as minus zero', () => {
  const sent = (label: string, amount: string) =>
    entryBody({ ...filled, type: { label, value: 1 }, amount }, 1).actualAmount
  // `toEqual` tells 0 from -0, so the last case fails if `entryBody` negates the number instead of
  // subtracting it from 0.
  expect([sent('退款单', '50'), sent('还款', '50'), sent('退款单', '0')]).toEqual([-50, 50, 0])
})

test('types are offered by their labels, in the order of the server', () => {
  // Each value is the label's index, so the results below read as positions in this list.
  const types = ['物流费', '销售欠款', '预付账单', '预收账单', '退款单'].map((label, value) => ({ label, value }))
  expect(offeredTypes(types, '预收账单', entryRules).map(({ value }) => value)).toEqual([0, 3, 4])
  expect(offeredTypes(types, '预付账单', newAccountRules).map(({ value }) => value)).toEqual([2, 4])
})
