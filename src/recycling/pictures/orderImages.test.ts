/*
 * Checks that `withChange` carries over what the user changed against the pictures he was shown,
 * and keeps the rest of the newest ones.
 */
import { expect, test } from 'vitest'
import { type OrderPictures, withChange } from './orderImages'

const shown: OrderPictures = { attachments: ['a', 'b'] }

// In the second row a colleague removed `a` and signed while the user added `c`: `b`, `c` and the
// signature remain.
test.each<[string, OrderPictures, OrderPictures, OrderPictures]>([
  [
    'signs',
    { attachments: ['a', 'b', 'new'] },
    { ...shown, signature: 's' },
    { attachments: ['a', 'b', 'new'], signature: 's' },
  ],
  [
    'adds one',
    { attachments: ['b'], signature: 's' },
    { attachments: ['a', 'b', 'c'] },
    { attachments: ['b', 'c'], signature: 's' },
  ],
  ['removes one', { attachments: ['a', 'b', 'new'] }, { attachments: ['b'] }, { attachments: ['b', 'new'] }],
])('who %s leaves what a colleague has changed meanwhile', (_, newest, changed, saved) =>
  expect(withChange(newest, shown, changed)).toEqual(saved),
)
