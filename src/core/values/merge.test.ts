import { expect, test } from 'vitest'
import { merged } from './merge'

test.each([
  [
    ['a', 'b'],
    ['a', 'b', 'c'],
    ['a', 'b'],
    ['a', 'b', 'c'],
  ],
  [
    ['a', 'b'],
    ['b', 'c'],
    ['a', 'b', 'd'],
    ['b', 'd', 'c'],
  ],
  [
    ['a', 'b'],
    ['a', 'b', 'c'],
    ['b', 'c'],
    ['b', 'c'],
  ],
])('of %j one clerk made %j and another %j: %j is saved', (shown, changed, newest, saved) =>
  expect(merged(newest, shown, changed)).toEqual(saved),
)
