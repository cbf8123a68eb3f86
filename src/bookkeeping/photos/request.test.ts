/*
 * Pins how the state of a request becomes four circles, and how its list of files is read when it
 * is damaged.
 */
import { expect, test } from 'vitest'
import { circleOf, photosOf, standingOf } from './request'

test.each([
  [0, '✓ current plain plain'],
  [2, '✓ ✓ current plain'],
  [1, '✓ ✓ ✓ current'],
  [3, 'done plain plain plain'],
  [null, 'done plain plain plain'],
])('state %s shows the circles %s', (state, shown) => {
  // States do not rise with progress: 1 passes three circles, 2 passes two, and 3 passes none,
  // like no state at all.
  const circles = [0, 1, 2, 3].map(place => circleOf(place, standingOf({ state }).step))
  expect(circles.map(({ isPassed, look }) => (isPassed ? '✓' : look)).join(' ')).toBe(shown)
})

test.each([
  ['["a",null,"b"]', ['a', 'b']],
  ['a,b', []],
  ['{"a":1}', []],
  [null, []],
])('the files %s are the photos %j', (files, photos) => expect(photosOf({ files })).toEqual(photos))
