/*
 * Tries how a changed picture is merged into what is stored: a field that differs from what was
 * shown is taken from the change, an untouched one from the store.
 */
import { expect, test } from 'vitest'
import { withChange } from './proofs'

const shown = { signTickets: 'old', cerCardPhoto: '' }

test.each([
  ['adds a photo', { ...shown, cerCardPhoto: 'mine' }, { signTickets: 'theirs', cerCardPhoto: 'mine' }],
  ['takes the receipt out', { ...shown, signTickets: '' }, { signTickets: '', cerCardPhoto: 'theirs' }],
])('who %s leaves the picture that a colleague has sent meanwhile', (_, changed, saved) =>
  expect(withChange({ signTickets: 'theirs', cerCardPhoto: 'theirs' }, shown, changed)).toEqual(saved),
)
