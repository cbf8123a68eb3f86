/*
 * Checks that groupPackages picks one row to stand for each goods and that swapShown puts another
 * level in its stead.
 */
import { expect, test } from 'vitest'
import { groupPackages, shownRows, swapShown } from './packageRows'

const level = (id: string, baseGoodsId: string, packageLevel: number) => ({ id, baseGoodsId, packageLevel })
const ids = (rows: { id: string }[]) => rows.map(row => row.id).join(' ')
/**
 * The entries carry just id and level, enough to read their order.
 */
const group = (rows: ReturnType<typeof level>[]) =>
  groupPackages(rows, ({ id, packageLevel }) => ({ id, packageLevel }))

/**
 * Goods a comes unsorted, b has a single level that is not 1. The tests share these rows, which
 * works because swapShown copies the list instead of changing it.
 */
const rows = group([
  level('case', 'a', 3),
  level('seed', 'b', 2),
  level('bottle', 'a', 1),
  level('box', 'a', 2),
  level('sack', 'c', 1),
])

test('a goods stands in the list once, at its smallest level, and offers its levels rising', () => {
  expect(ids(shownRows(rows))).toBe('seed bottle sack')
  expect(ids(rows[0].morePackages)).toBe('bottle box case')
  expect(rows[1].morePackages).toEqual([])
})

// The list is case, seed, bottle, box, sack. Without trading, case shows at the front where it
// stands; with trading it moves to the third place, behind seed.
test.each([
  ['at its own place', 'bottle', 'case', false, 'case seed sack'],
  ['in the place of the one shown', 'bottle', 'case', true, 'seed case sack'],
  ['the level that is shown already', 'bottle', 'bottle', true, 'seed bottle sack'],
  ['a level that is not in the list', 'bottle', 'barrel', true, 'seed bottle sack'],
])('another level is chosen: %s', (_, shown, chosen, tradePlaces, result) =>
  expect(ids(shownRows(swapShown(rows, shown, chosen, { tradePlaces })))).toBe(result),
)
