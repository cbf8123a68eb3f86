/*
 * Checks how rows, the order's note and the printed note come out of one shared set of goods and
 * register answers. Edits return new objects, so the tests can share these fixtures.
 */
import { expect, test } from 'vitest'
import { type NotedGoods, noteRows, orderNote, printedNote, rowEdited } from './note'

const line = (id: string, more = {}) => ({ id, goodsName: id, goodsCodeType: 1, registerNumber: id, ...more })
/**
 * Of these six, three get rows: `urea` is of type 4, `unanswered` has no entry in `usages`, and
 * the gift `sold` repeats the id of a line.
 */
const goods = {
  lines: [line('sold'), line('urea', { goodsCodeType: 4 }), line('unanswered'), line('unknown')],
  gifts: [line('sold', { isGift: true }), line('given', { isGift: true })],
} as NotedGoods
const registered = { technology: '避开雨天', apiRegistGoodsUseList: [{ usageMode: '喷雾' }] }
/**
 * An empty answer still counts as one, so `unknown` gets a row with 无 in both places.
 */
const usages = { sold: registered, urea: registered, given: registered, unknown: {} }

test.each([
  ['none', ['sold 无 避开雨天', 'unknown 无 无', 'given 喷雾 避开雨天']],
  ['registered', ['sold 喷雾 避开雨天', 'unknown 无 无', 'given 喷雾 避开雨天']],
] as const)('each pesticide that the register answered for has one row, first usage %s', (first, rows) =>
  expect(noteRows(goods, usages, first).map(row => `${row.goodsId} ${row.usageMethod} ${row.consideration}`)).toEqual(
    rows,
  ),
)

test('a gift of sold goods shares their row, and keeps it when the line goes', () => {
  const [row] = noteRows(goods, usages, 'none')
  const edited = { ...row, usageMethod: '兑水 灌根', isShow: true }
  // The line and the gift with this id both take the edit, so the gift alone can rebuild the row.
  const { gifts } = rowEdited(goods, edited)
  expect(noteRows({ lines: [], gifts }, usages, 'none')[0]).toEqual(edited)
})

test('a receipt has what was switched on, and words for what is empty', () => {
  const [first, second] = noteRows(goods, usages, 'none')
  const crop = { plantName: '', growthPhaseName: '', pestName: '', dosage: '', isShow: true }
  // The second row has `isShow` false and so stays off the receipt.
  expect(printedNote(orderNote([{ ...first, usageMethod: '', isShow: true }, second], crop))).toEqual({
    recipelList: [{ goodsName: 'sold', usageMethod: '无', consideration: '避开雨天' }],
    pestInfo: { plantName: '无', growthPhaseName: '全周期', pestName: '无', dosage: '(千克)' },
  })
})

test.each([
  ['水稻', '水稻'],
  ['无', undefined],
  ['', undefined],
])('an order without a stage or a pest is for all of them, and for the crop "%s" it names %s', (chosen, plantName) => {
  const crop = { plantName: chosen, growthPhaseName: '', pestName: '', dosage: '', isShow: false }
  // `toEqual` treats an undefined `plantName` like a missing one.
  expect(orderNote([], crop).pest).toEqual({ ...crop, plantName, growthPhaseName: '全周期', pestName: '无' })
})
