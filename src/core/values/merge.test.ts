/*
 * Checks the three-way merge of lists and of whole records. Plain strings, which are their own
 * keys, show how entries are added and dropped. Records lay `here` and `there` over one shared
 * `base`, so a row names just what each side changed.
 */
import { expect, test } from 'vitest'
import { listOf, merge } from './merge'

// In the last row "a" is in `base` but gone from `theirs`, so it counts as deleted there and isn't
// put back, though `mine` still holds it.
test.each([
  ['ab', 'abc', 'ab', 'abc'],
  ['ab', 'bc', 'abd', 'bdc'],
  ['ab', 'abc', 'bc', 'bc'],
])('of the list %s one clerk made %s and another %s: %s is saved', (base, mine, theirs, saved) =>
  expect(listOf<string>()({ base: [...base], mine: [...mine], theirs: [...theirs] })).toEqual([...saved]),
)

const base = { name: '草甘膦', price: 20, discount: 9, lines: [{ id: 1, count: 2, pack: '瓶' }], note: '' }
const line = base.lines[0]
/**
 * Price and discount travel as a pair: with 18 set here and 8 there, the discount saved is our
 * unchanged 9.
 */
const parts = { lists: { lines: listOf<Partial<typeof line>>(({ id }) => id) }, together: [['price', 'discount']] }

test('a line that was stored though the answer was lost is not added to the list a second time', () => {
  const mergeLines = listOf<{ id?: number; count: number }>(
    ({ id }) => id,
    ({ count }) => count,
  )
  const [first, sent] = [{ id: 1, count: 2 }, { count: 5 }]
  // Each keyless line cancels one stored line of its name. The count 5 takes out id 2 and is used
  // up, so id 3 stays.
  const stored = [first, { id: 2, count: 5 }, { id: 3, count: 5 }]
  // Of two alike one is a colleague's.
  const theirs = mergeLines({ base: [first, sent], mine: [first], theirs: stored })
  expect(mergeLines({ base: [first], mine: [first, { count: 6 }], theirs })).toEqual([
    first,
    { id: 3, count: 5 },
    { count: 6 },
  ])
  // After a reload only its name tells.
  expect(mergeLines({ base: [first], mine: [first, sent], theirs: stored.slice(0, 2) })).toEqual([first, sent])
})

test.each<[string, object, object, object]>([
  ['another field', { note: '热销' }, { name: '草甘膦水剂' }, { note: '热销', name: '草甘膦水剂' }],
  ['the same field', { name: '草铵膦' }, { name: '草甘膦水剂' }, { name: '草铵膦' }],
  ['what was taken away here', { note: undefined }, { note: '热销' }, { note: undefined }],
  ['the half of a pair', { price: 18 }, { discount: 8, note: '热销' }, { price: 18, discount: 9, note: '热销' }],
  [
    'another field of the same line, beside a new one',
    { lines: [{ ...line, count: 3 }, { count: 1 }] },
    {
      lines: [
        { ...line, pack: '桶' },
        { id: 2, count: 5 },
      ],
    },
    { lines: [{ id: 1, count: 3, pack: '桶' }, { id: 2, count: 5 }, { count: 1 }] },
  ],
])('a colleague has changed %s', (_, here, there, saved) =>
  expect(merge<object>({ base, mine: { ...base, ...here }, theirs: { ...base, ...there } }, parts as object)).toEqual({
    ...base,
    ...saved,
  }),
)
