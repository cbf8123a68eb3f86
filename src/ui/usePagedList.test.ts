/*
 * Drives `createPagedList` without React, against a server whose answers the test holds back. Each
 * test starts requests by `reload`, `next` or `retryAfterFailure`, settles them by hand in the
 * order it needs, and then reads `state()`.
 */
import { expect, test } from 'vitest'
import { createPagedList, type ListPage } from './usePagedList'

/** A list whose answers come when the test gives them; `asked` holds the pages in the order of the requests. */
function listWithServer(options: { onEmptyLaterPage?: 'clear' | 'keep' } = {}) {
  const asked: { page: number; answer(rows: string[], totalCount?: number): void; fail(): void }[] = []
  const list = createPagedList<string>({
    ...options,
    pageSize: 2,
    fetchPage: page =>
      new Promise<ListPage<string>>((resolve, reject) => {
        asked.push({ page, answer: (rows, totalCount = 5) => resolve({ rows, totalCount }), fail: () => reject() })
      }),
  })
  // A timer runs after the promise callbacks that are waiting, so the list has taken in an answer
  // before its state is read.
  const settled = () => new Promise(resolve => setTimeout(resolve))
  const answer = async (rows: string[]) => {
    asked[asked.length - 1].answer(rows)
    await settled()
  }
  return { list, asked, answer, settled }
}

test('pages append until they cover the whole list', async () => {
  const { list, answer } = listWithServer()
  list.reload()
  await answer(['a', 'b'])
  list.next()
  await answer(['c', 'd'])
  expect(list.state()).toMatchObject({ rows: ['a', 'b', 'c', 'd'], hasMore: true })
  // Two pages of 2 leave the total of 5 uncovered; the third reaches 6 and ends the list.
  list.next()
  await answer(['e'])
  expect(list.state()).toMatchObject({ rows: ['a', 'b', 'c', 'd', 'e'], hasMore: false, phase: 'ready' })
})

test('an answer to an older filter is dropped, whenever it comes', async () => {
  const { list, asked, answer, settled } = listWithServer()
  list.reload()
  list.reload()
  await answer(['new'])
  asked[0].answer(['old'])
  await settled()
  expect(list.state().rows).toEqual(['new'])
})

test.each([
  ['clear', []],
  ['keep', ['a', 'b']],
] as const)('an empty later page may %s the rows', async (onEmptyLaterPage, rows) => {
  const { list, answer } = listWithServer({ onEmptyLaterPage })
  list.reload()
  await answer(['a', 'b'])
  list.next()
  await answer([])
  // Page 2 covers only 4 of 5 rows, yet `hasMore` is false: an empty page ends the list, or `next`
  // would ask for it again and again.
  expect(list.state()).toMatchObject({ rows, hasMore: false })
})

test('a retry asks for the page that failed, also when that was the first of a new filter', async () => {
  const { list, asked, answer, settled } = listWithServer()
  list.reload()
  await answer(['a', 'b'])
  list.next()
  await answer(['c', 'd'])
  list.reload()
  // The third request was for page 1, while the rows still hold pages 1 and 2. A retry counted
  // from the rows would ask for page 3.
  asked[2].fail()
  await settled()
  expect(list.state().phase).toBe('failed')
  list.retryAfterFailure()
  await answer(['x'])
  expect(asked.map(request => request.page)).toEqual([1, 2, 1, 1])
  expect(list.state().rows).toEqual(['x'])
})
