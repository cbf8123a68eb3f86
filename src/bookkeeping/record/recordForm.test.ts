/*
 * Follows a bookkeeping form through its changes of state: recognition, parsing, change of tab,
 * return from a picker, correction and the body that is sent. Most tests start from one parsed
 * sale and look at the resulting form, or at the first complaint that previewChecks raises about
 * it.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import type { GoodsRecord } from '../../goods/records'
import type { LedgerPreview, LedgerPreviewLine } from '../records'
import { previewChecks, totalOf } from './preview'
import { blankForm, ledgerBody, orderTypeChange, parsed, recognised, resumed, started, withPreview } from './recordForm'

/**
 * One line of 5 with three different prices, so that a result shows which price was used.
 */
const line = { goodsId: 'a', goodsName: '尿素', quantity: 5, retailPrice: 110, tradePrice: 100, costPrice: 92 }
/**
 * The batch is a field that the form has no use for; the last test expects it back unchanged.
 */
const preview = { orderType: 10, targetId: 'm', targetName: '孙桂芳', details: [line], batch: 7 }
const sale = parsed(blankForm, { data: preview, dataExtend: 'r1' })

// The new answer brings r2, yet the old text and r1 must remain: a failed recognition only adds a
// warning to the log.
test.each(['未识别到文字', null])('a recognition that gives %s changes neither text nor record', data => {
  const form = recognised({ ...sale, areaValue: '旧' }, { data, dataExtend: 'r2' })
  expect(form).toMatchObject({ areaValue: '旧', analysisID: 'r1' })
  expect(form.logList.pop()).toEqual({ type: 'warn', text: '文件解析失败，请确认文件内容是否正确' })
})

// Kind 40 is not one the form accepts, so tab 1 decides and 30 is written. The two warnings in the
// middle of the log are for the partner and the goods.
test('a text without partner and goods warns of both, and an unknown kind is written as the tab says', () => {
  const form = parsed(orderTypeChange(blankForm, 1), { data: { orderType: 40, details: [] }, dataExtend: 'r' })
  expect(form.logList.map(({ type }) => type)).toEqual(['success', 'warn', 'warn', 'success'])
  expect([form.orderType, form.analysisData.orderType]).toEqual([1, 30])
})

// The goods has a cost price only. Tab 1 is a purchase and reads that 7, so nothing is asked. Tabs
// 0 and 2 read the retail and the trade price; each is 0, becomes blank and draws the complaint.
test.each([
  [0, '请输入正确的单价'],
  [1, undefined],
  [2, '请输入正确的单价'],
])('a goods chosen anew under tab %i counts 1, and its price is asked for where it has none', (tab, told) => {
  const goods = { id: 'b', goodsName: '硼肥', retailPrice: 0, tradePrice: 0, costPrice: 7 } as GoodsRecord
  const form = resumed({ ...orderTypeChange(sale, tab), toChooseGoods: line }, { goods })
  expect(form.analysisData.details).toMatchObject([{ goodsId: 'b', quantity: 1, costPrice: 7 }])
  expect(complaint(previewChecks, form.analysisData)).toBe(told)
})

// The 0 has to be blanked while parsing, since previewChecks by itself lets a price of 0 pass.
test('the service too has no price of a goods that has none', () => {
  const details = [{ ...line, retailPrice: 0 }]
  const form = parsed(blankForm, { data: { ...preview, details }, dataExtend: 'r' })
  expect(complaint(previewChecks, form.analysisData)).toBe('请输入正确的单价')
})

// Both lines have goodsId a and differ in quantity and gift mark alone. A search by goodsId would
// replace the first line instead of the second.
test('of two lines with one goods, the one that was tapped is chosen anew, and stays a gift', () => {
  const gift = { ...line, quantity: 1, isGift: true }
  const form = withPreview({ ...sale, toChooseGoods: gift }, { details: [line, gift] })
  const { details } = resumed(form, { goods: { id: 'b' } as GoodsRecord }).analysisData
  expect(details).toMatchObject([{ goodsId: 'a' }, { goodsId: 'b', isGift: true }])
})

// A pick counts only if it fits the tab. Tabs 0 and 2 take the member. Tab 1 takes the supplier,
// and with a member it is left with no partner, as the sale's own customer is dropped by the
// change of tab. A supplier under tab 0 leaves the former customer in place.
test.each([
  [0, 'member', 'm2'],
  [2, 'member', 'm2'],
  [1, 'member', ''],
  [1, 'supplier', 's2'],
  [0, 'supplier', 'm'],
] as const)('under tab %i the %s picker gives the partner "%s"', (tab, toType, targetId) => {
  // Both picks are offered each time, so that toType and the tab have to decide between them.
  const picked = { member: { id: 'm2', memberName: '陈' }, supplier: { id: 's2', supplierName: '禾丰' } }
  expect(resumed({ ...orderTypeChange(sale, tab), toType }, picked).analysisData.targetId).toBe(targetId)
})

// A customer chosen by hand outlasts a new parse as long as the text names nobody and is still a
// sale, be it retail or wholesale. A name in the text wins over the choice, and a purchase clears
// it.
test.each<[string, Partial<LedgerPreview>, string | undefined]>([
  ['names nobody', { orderType: 11 }, 'm2'],
  ['names another', { targetId: 'm3', targetName: '周' }, 'm3'],
  ['is a purchase', { orderType: 30 }, ''],
])('a chosen customer, once the corrected text %s', (_, read, targetId) => {
  const chosen = resumed({ ...sale, toType: 'member' }, { member: { id: 'm2', memberName: '陈' } })
  const nobody = { orderType: 10, details: [line] }
  expect(parsed(chosen, { data: { ...nobody, ...read }, dataExtend: 'r' }).analysisData.targetId).toBe(targetId)
  // Whom only the former text named is not in this one.
  expect(parsed(sale, { data: nobody, dataExtend: 'r' }).analysisData.targetId).toBeUndefined()
})

// Coming back with nothing picked while a parse was under way turns the running state into a
// failure that can be tried again.
test('a form that was left while it waited does not wait for ever', () =>
  expect(resumed(started(sale, '正在解析文本...'), {}).tipText).toBe('解析失败，请重试'))

// A price of 0 passes here because it is a figure; only a blank one is refused. A gift may lack
// its price altogether, and a blank cost price does not matter to a sale, which is checked by its
// retail price.
test.each<[Partial<LedgerPreviewLine>, string | undefined]>([
  [{ retailPrice: 0 }, undefined],
  [{ quantity: '1,5' }, '请输入正确的数量'],
  [{ quantity: '0' }, '请输入正确的数量'],
  [{ retailPrice: '' }, '请输入正确的单价'],
  [{ retailPrice: null, isGift: true }, undefined],
  [{ costPrice: '' }, undefined],
])('a sale of %j', (edited, text) =>
  expect(complaint(previewChecks, { ...preview, details: [{ ...line, ...edited }] })).toBe(text),
)

// 5 at 110 make 550; counting the gift as well would give 1100.
test('a gift adds nothing to the total', () =>
  expect(totalOf({ ...preview, details: [line, { ...line, isGift: true }] }).toNumber()).toBe(550))

// The typed 2.5 goes out as a number, the remark is added, and the id is that of the analysis, r1.
test('the preview goes back whole, with numbers for what was typed', () => {
  const form = { ...withPreview(sale, { details: [{ ...line, quantity: '2.5' }] }), remark: '急' }
  expect(ledgerBody(form)).toEqual({ ...preview, details: [{ ...line, quantity: 2.5 }], remark: '急', id: 'r1' })
})
