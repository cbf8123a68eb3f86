/*
 * Tries `withOpened` at both of its limits, the age of a day and the count of fifty.
 */
import { expect, test } from 'vitest'
import { withOpened } from './pushMessages'

const HOUR = 3_600_000
/**
 * Times 0 to 49 are all within a day of time 50, so only the count can push out `m-0`.
 */
const opened = Array.from({ length: 50 }, (_, i) => ({ key: `m-${i}`, time: i }))

test.each([
  ['a new message opens', [], 'm-1', 0, ['m-1']],
  ['its repeat opens nothing', [{ key: 'm-1', time: 0 }], 'm-1', 23 * HOUR, undefined],
  ['its repeat a day later opens again', [{ key: 'm-1', time: 0 }], 'm-1', 24 * HOUR, ['m-1']],
  ['behind fifty others the oldest is forgotten', opened, 'new', 50, [...opened.slice(1).map(push => push.key), 'new']],
])('%s', (_, before, key, time, keys) => {
  expect(withOpened(before, key, time)?.map(push => push.key)).toEqual(keys)
})
