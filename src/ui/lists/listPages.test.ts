import { expect, test } from 'vitest'
import { createListPages, type ListPage } from './listPages'

/** A list whose answers come when the test gives them; `asked` holds the pages in the order of the requests. */
function listWithServer(options: { onEmptyLaterPage?: 'clear' | 'keep' } = {}) {
  const asked: { query: string; page: number; answer(rows: string[], totalCount?: number): void; fail(): void }[] = []
  const list = createListPages<string, string>({
    ...options,
    pageSize: 2,
    fetchPage: (query, page) =>
      new Promise<ListPage<string> | undefined>(resolve => {
        asked.push({
          query,
          page,
          // With pages of 2, the default total of 5 leaves more after page 2 (4 < 5) and ends the
          // list at page 3 (6 ≥ 5).
          answer: (rows, totalCount = 5) => resolve({ rows, totalCount }),
          fail: () => resolve(undefined),
        })
      }),
  })
  // A timer fires after the pending promise callbacks, so the list has taken the answer before a
  // test looks at it.
  const settled = () => new Promise(resolve => setTimeout(resolve))
  const answer = async (rows: string[]) => {
    asked[asked.length - 1].answer(rows)
    await settled()
  }
  return { list, asked, answer, settled }
}

test('pages append until they cover the whole list', async () => {
  const { list, answer } = listWithServer()
  list.start('all')
  await answer(['a', 'b'])
  list.next()
  await answer(['c', 'd'])
  expect(list.state()).toMatchObject({ rows: ['a', 'b', 'c', 'd'], hasMore: true })
  list.next()
  await answer(['e'])
  expect(list.state()).toMatchObject({ rows: ['a', 'b', 'c', 'd', 'e'], hasMore: false, phase: 'ready' })
})

test.each(['a', 'ab', 'bd', 'abc'])('with the rows %s removed, paging on misses none and repeats none', async gone => {
  let all = [...'abcdefg']
  const list = createListPages<string, string>({
    pageSize: 2,
    // Reads `all` afresh, so later rows move up after a removal. Once "b" is gone from "ab", one
    // row is reached: page 1 is asked again, gives "ac", and only "c" is appended.
    fetchPage: async (_, page) => ({ rows: all.slice(page * 2 - 2, page * 2), totalCount: all.length }),
  })
  await list.start('all')
  for (const removed of gone) {
    // The await matters: `next` does nothing while a page is loading.
    while (!list.state().rows.includes(removed)) await list.next()
    all = all.filter(row => row !== removed)
    list.remove(row => row === removed)
  }
  while (list.state().hasMore) await list.next()
  expect(list.state().rows).toEqual(all)
})

test('an answer to an older filter is dropped, whenever it comes', async () => {
  const { list, asked, answer, settled } = listWithServer()
  list.start('old')
  list.start('new')
  list.start('new')
  // The repeated start matches the one still loading, so it sends nothing.
  expect(asked).toHaveLength(2)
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
  list.start('all')
  await answer(['a', 'b'])
  list.next()
  await answer([])
  // An empty page ends paging although 4 of 5 rows are covered.
  expect(list.state()).toMatchObject({ rows, hasMore: false })
})

test.each([
  ['a further page', 'next', ['a', 'b'], ['old', 2], ['a', 'b', 'x']],
  ['a pull', 'pull', ['a', 'b'], ['old', 1], ['x']],
  ['a reload after a change', 'reload', [], ['old', 1], ['x']],
  ['a new query', 'start', [], ['new', 1], ['x']],
] as const)(
  'when %s fails, only rows of its query stand, and a retry asks the same',
  async (_, step, left, again, rows) => {
    const { list, asked, answer, settled } = listWithServer()
    list.start('old')
    await answer(['a', 'b'])
    // Only `start` uses the argument; the other steps keep the query "old".
    list[step]('new')
    asked[1].fail()
    await settled()
    expect(list.state()).toMatchObject({ phase: 'failed', rows: left, totalCount: left.length ? 5 : undefined })
    list.retry()
    await answer(['x'])
    expect([asked[2].query, asked[2].page]).toEqual(again)
    expect(list.state().rows).toEqual(rows)
  },
)
