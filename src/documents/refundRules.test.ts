/*
 * Pins down how much a cancellation hands back, one rule per row of the table.
 */
import { expect, test } from 'vitest'
import { cashBack, type PaidAmounts } from './refundRules'

// With 80 due, 100 handed over gives back 80, and 30 taken from the account leaves 50. A deposit
// of 1.5 comes on top.
test.each<[string, PaidAmounts, number]>([
  ['less the change', { payAmount: 80, actualPayAmount: '100.00' }, 80],
  ['less what the account has paid', { payAmount: 80, accountDeductibleAmount: 30, actualPayAmount: 80 }, 50],
  ['without what is still owed', { payAmount: 80, actualPayAmount: 20 }, 20],
  ['with the deposit', { payAmount: 80, actualPayAmount: 80, actualDepositAmount: 1.5 }, 81.5],
  ['all of it where the sum is not known', { payAmount: null, actualPayAmount: 20 }, 20],
])('a cancellation hands back what was paid, %s', (_, amounts, back) => expect(cashBack(amounts).toNumber()).toBe(back))
