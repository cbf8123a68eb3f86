/*
 * Checks the arithmetic of the growing page and the merging of the server's messages with those
 * already shown. The cases run the pure functions on plain objects, handing each result to the
 * next call as the chat would.
 */
import { expect, test } from 'vitest'
import { type Line, withNewer } from '../conversation/talk'
import { newChat, sizeToAsk, withHistory } from './history'

const theirs = (id: number | null): Line => ({ id: id === null ? null : `m${id}`, isOwn: false, text: `第${id}句` })
const latest = (count: number) => Array.from({ length: count }, (_, place) => theirs(place))

// The next size is what was received plus 20, so 15 received give 35. An empty page returns the
// talk untouched: the size stays 20 and `isWhole` stays false, even with a total of 0.
test.each([
  { asked: 20, received: 15, total: 15, pageSize: 35, isWhole: true },
  { asked: 20, received: 20, total: 20, pageSize: 40, isWhole: true },
  { asked: 40, received: 40, total: 50, pageSize: 60, isWhole: false },
  { asked: 20, received: 0, total: 0, pageSize: 20, isWhole: false },
])('$received of $total messages for a page of $asked', ({ asked, received, total, ...next }) => {
  const talk = { ...newChat, pageSize: asked }
  expect(withHistory(talk, talk, latest(received), total)).toMatchObject(next)
})

// The first 20 leave a `pageSize` of 40. With 3 newer ones 23 lines are below it, so 40 stands;
// with 20 newer ones 40 lines are not, so 40 + 20 are asked for.
test.each([
  [3, 40],
  [20, 60],
  [29, 69],
])('after 20 messages and %i newer ones, a page of %i reaches older ones', (newer, size) => {
  const first = withHistory(newChat, newChat, latest(20), 100)
  expect(sizeToAsk(withNewer(first, latest(20 + newer)))).toBe(size)
})

test('a message with an id is shown once, and a poll without news scrolls nothing', () => {
  const talk = withNewer(newChat, [theirs(1), theirs(1), theirs(null), theirs(null)])
  expect(talk.lines.map(({ id }) => id)).toEqual(['m1', null, null])
  expect(withNewer(talk, [theirs(1)])).toBe(talk)
})

// `echo-1` was there at the asking, so the page replaces it. Of the later three, `echo-2` goes
// because its text equals that of `m2`, `m3` goes by its id, and `m4` stays.
test('what joined while the history was on its way is neither lost nor doubled', () => {
  const sent = (id: string, text: string) => ({ id, isOwn: true, text })
  const asked = withNewer(newChat, [sent('echo-1', '在吗')])
  const talk = withNewer(asked, [sent('echo-2', '要十袋'), theirs(3), theirs(4)])
  const { lines } = withHistory(talk, asked, [sent('m1', '在吗'), sent('m2', '要十袋'), theirs(3)], 3)
  expect(lines.map(({ id }) => id)).toEqual(['m1', 'm2', 'm3', 'm4'])
})
