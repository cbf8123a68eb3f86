/*
 * Runs the designer's functions on one small template, without pages or a server. The helper for
 * saving follows the editor's own chain: screenOf builds the screen, workingCopy the items, and
 * savedItems joins the two. The cases cover what a save changes, how rows travel between header
 * and footer over several visits, custom labels and the preview, along with the differences
 * between the designs.
 */
import { expect, test } from 'vitest'
import type { ReceiptTemplateItem, WorkingItem } from '../records'
import { purchaseDesign, purchaseReturnDesign, saleDesign, saleReturnDesign } from './designs'
import { previewSheet } from './previewSheet'
import { movedOut, nextLabel, savedTable, tableOf, withLabel } from './rows'
import { footer, header, type Section } from './sections'
import type { EditingState } from './session'
import { savedItems, screenOf, snapshot, workingCopy } from './template'

/**
 * Each line holds ticketType, title and text, separated by spaces, so none of them may contain a
 * space. The whole line becomes the id, which makes the expected changes below readable, and its
 * place becomes the sort.
 */
const items = [
  '标题样式 标题 春生农资店',
  '标题样式 字体大小 14',
  '标题样式 加粗 1',
  '表头信息 单号 OrderNo',
  '表头信息 日期 CreateTimeStr',
  '表头信息 自定义标签 -',
  '表头信息 字体大小 16',
  '表体信息 商品名 GoodsName',
  '表体信息 施用作物 Crop',
  '表体信息 商品分类 Category',
  '表尾信息 合计 TotalAmount',
  '表尾信息 自定义标签 -',
  '内容排版 字体大小 18',
  '内容排版 商品分隔线 1',
  '内容排版 表头列数 2',
  '打印配置 小票数 9',
  '打印配置 二维码显示 -',
].map((line, sort) => {
  const [ticketType, title, text] = line.split(' ')
  return { id: line, ticketType, title, text, showValue: text, titleAlias: 'null', isSelect: true, sort }
}) as ReceiptTemplateItem[]

/** Enters the editor and saves at once. */
function saved(held: EditingState, design = saleDesign, stored = items) {
  // The same held state has to go into all three steps, as it does in the template editor.
  const screen = screenOf(stored, held, design)
  return savedItems(workingCopy(stored, held, screen, design), held, screen)
}

/** The fields that a save changed, by item. */
const changes = (after: WorkingItem[]) =>
  Object.fromEntries(
    after.flatMap((item, place) => {
      // Compares by place with the fixture, so it suits only saves that keep the order and add no
      // item.
      const fields = Object.entries(item).filter(([name, value]) => value !== items[place][name as keyof WorkingItem])
      return fields.length ? [[item.id, Object.fromEntries(fields)]] : []
    }),
  )

test('a save switches off what no list shows, keeps bold and layout, and brings odd sizes to a choice', () => {
  const off = { isSelect: false }
  // Sizes and copies outside the choices are replaced, 14 by 12 and 9 by 1. The title, the bold
  // mark and the layout items are missing here because nothing about them changed.
  expect(changes(saved({}))).toEqual({
    '标题样式 字体大小 14': { text: '12', showValue: '12' },
    '表头信息 自定义标签 -': off,
    '表头信息 字体大小 16': off,
    '表体信息 商品分类 Category': off,
    '表尾信息 自定义标签 -': off,
    '打印配置 小票数 9': { text: '1', showValue: '1' },
  })
})

test('a return leaves copies and layout alone', () => {
  // Places 12 and up are the layout and printing items. The held content_size of 8 is ignored for
  // a design without layout, and even the odd 9 copies stay.
  expect(saved({ content_size: '8' }, purchaseReturnDesign).slice(12)).toEqual(items.slice(12))
})

// The three flags stand for the template editor, the row editor and the preview, in that order.
test.each([
  [saleDesign, [false, true, true]],
  [saleReturnDesign, [true, true, true]],
  [purchaseDesign, [false, false, false]],
  [purchaseReturnDesign, [false, true, true]],
])('the footer’s placeholder and the held choices on $name', (design, placeholder) => {
  const editor = screenOf(items, {}, design).lists[2].rows
  const preview = previewSheet(items, design).footer.lines
  // The footer has 合计 and the placeholder, so two rows mean that the placeholder is shown and one
  // that it is not.
  expect([editor, tableOf(items, {}, design, footer), preview].map(rows => rows.length === 2)).toEqual(placeholder)

  const held = {
    moveToLast: [{ title: '日期', input_val: '' }],
    biaowei: ['日期'],
    qrcodeChecked: false,
    bt_size: '20',
  }
  const screen = screenOf(items, held, design)
  // The moved row joins the end of the footer, and biaowei, the footer's list of ticked titles,
  // ticks it there.
  expect(screen.lists[2].rows.pop()).toEqual({ title: '日期', isTicked: true })
  expect(screen).toMatchObject({ qrcodeChecked: false, lists: [{ size: '20' }, {}, {}] })
})

test('moved rows follow their new list, and are listed once when the server has them already', () => {
  const moveToLast = [
    { title: '日期', input_val: '时间' },
    { title: '单号', input_val: '' },
  ]
  const held = { moveToLast, bt_biaoInfo: [], biaotou: ['日期'] }
  const after = saved(held) as ReceiptTemplateItem[]
  // The items keep their places in the array, but sort follows the order of the moves: 日期 gets 4
  // and 单号 gets 5. The tick that 日期 had in biaotou does not go with it to the footer.
  expect(after.slice(3, 5)).toMatchObject([
    { ticketType: '表尾信息', sort: 5, titleAlias: '', isSelect: false },
    { ticketType: '表尾信息', sort: 4, titleAlias: '时间', isSelect: false },
  ])
  // The same moves are applied to items that already stand in the footer, which must still give
  // 合计, 日期 and 单号 once each. The purchase design is used next because it shows no placeholder that
  // would make a fourth row.
  expect(screenOf(after, held, saleDesign).lists[2].rows).toHaveLength(3)
  expect(tableOf(after, held, purchaseDesign, footer)).toHaveLength(3)
})

test('a row moved out in a visit that the back key ended is not listed in both sections', () => {
  // The move is held but there is no bt_biaoInfo, since the header's table was never saved.
  const held = { moveToLast: [{ title: '日期', input_val: '' }] }
  expect(screenOf(items, held, saleDesign).lists[0].rows).toMatchObject([{ title: '单号' }])
  expect(tableOf(items, held, saleDesign, header)).toMatchObject([{ title: '单号' }])
})

test('after any three visits to the row editors a row stands in one list, and is saved there', () => {
  // Two sections, with or without a move and with or without a save, make eight kinds of visit.
  const visits = [header, footer].flatMap(section =>
    [true, false].flatMap(moves => [true, false].map(saves => ({ section, moves, saves }))),
  )
  /** The moves of a visit that does not save stay where another page was opened from it. */
  function visit(held: EditingState, { section, moves, saves }: { section: Section; moves: boolean; saves: boolean }) {
    // The row is found only while it stands in the visited section; otherwise the visit moves
    // nothing.
    const row = tableOf(items, held, saleDesign, section).find(({ title }) => title === '日期')
    const moved = { ...held, ...(row && moves && movedOut(row, section.moves!, held)) }
    return { ...moved, ...(saves && savedTable(tableOf(items, moved, saleDesign, section), section, moved)) }
  }
  // Checks the state it is given, then tries each visit from there. Three levels deep, that makes
  // 1 + 8 + 64 + 512 = 585 states.
  function walk(held: EditingState, left: number) {
    const screen = screenOf(items, held, saleDesign)
    const needArry = workingCopy(items, held, screen, saleDesign)
    const shown = screen.lists.flatMap(({ section: { ticketType }, rows }) =>
      rows.filter(row => row.title === '日期').map(row => ({ ticketType, isSelect: row.isTicked })),
    )
    expect(shown).toHaveLength(1)
    const after = savedItems(needArry, held, screen) as ReceiptTemplateItem[]
    // Also fails when the row is saved twice, because the arrays must have the same length.
    expect(after.filter(item => item.title === '日期')).toMatchObject(shown)
    // Carries on the snapshot and the working copy, as the template editor holds them between
    // visits.
    for (const next of left > 0 ? visits : []) walk(visit({ ...held, ...snapshot(screen), needArry }, next), left - 1)
  }
  walk({}, 3)
})

test('a label that is still listed after a deletion that was given up is saved too', () => {
  // The working copy lacks the label while the header's saved rows still list it, so the save has
  // to append the item itself.
  const held = { needArry: items, bt_biaoInfo: [{ title: '自定义标签1', input_val: '慢走', sort: 1 }] }
  expect(saved(held).pop()).toMatchObject({ title: '自定义标签1', titleAlias: '慢走', isSelect: true })
})

test('a label that was switched off stays so while the rows are ordered', () => {
  // An empty biaowei means that nothing is ticked, which differs from leaving the field out.
  const held = { bw_biaoInfo: [{ title: '自定义标签', input_val: '慢走', sort: 1 }], biaowei: [] }
  expect(screenOf(items, held, saleDesign).lists[2].rows).toEqual([{ title: '自定义标签', isTicked: false }])
})

test('a label that was added in a visit that was given up is saved, and not printed', () => {
  // Here it is the other way round: the working copy has the label, but no saved rows list it.
  const needArry = withLabel(items, footer, '自定义标签1', saleDesign)
  expect(saved({ needArry }).pop()).toMatchObject({ title: '自定义标签1', isSelect: false })
})

// The highest number among the custom labels counts, not how many there are: 3 and 1 lead to 4. A
// label without a number counts as none, and 备注9 is no custom label.
test.each([
  [[], '自定义标签1'],
  [['自定义标签'], '自定义标签1'],
  [['自定义标签3', '备注9', '自定义标签1'], '自定义标签4'],
])('the label after %j', (titles, next) => {
  expect(nextLabel(titles.map(title => ({ title, input_val: '' })))).toBe(next)
})

test('a label added again after an unsaved visit stands once in each section', () => {
  const copy = [header, footer, header].reduce<WorkingItem[]>(
    (earlier, section) => withLabel(earlier, section, '自定义标签1', saleDesign),
    [],
  )
  // The footer comes first because adding the header's label again removes the earlier one and
  // appends the new one.
  expect(copy.map(item => item.ticketType)).toEqual(['表尾信息', '表头信息'])
})

test('the preview of a sale draws crop and layout; a return has neither', () => {
  // The preview shows the stored size 14 as it is, although a save from the editor would turn it
  // into 12.
  expect(previewSheet(items, saleDesign)).toMatchObject({
    title: { text: '春生农资店', size: 14, isBold: true },
    contentSize: 18,
    header: { lines: ['单号：OrderNo', '日期：CreateTimeStr'], size: 16 },
    goods: { headings: ['商品名'], lines: ['施用作物：Crop'], isRuled: true },
  })
  expect(previewSheet(items, saleReturnDesign)).toMatchObject({
    contentSize: undefined,
    goods: { headings: ['商品名', '施用作物'], lines: [], isRuled: false },
  })
})
