/*
 * Checks how a template and a document's values become a receipt. Items go through readTemplate
 * together with a kind, constructPrintData fills the result with content and settings, and
 * newLandPrintData turns that record into lines for the payment terminal. copiesWithDebt is
 * checked on the read template alone. Most tests share one kind, template and content, so a change
 * to these fixtures shifts several expectations at once.
 */
import { expect, test } from 'vitest'
import type { ReceiptKind } from './kind'
import { constructPrintData, copiesWithDebt, newLandPrintData, readTemplate } from './receipt'
import type { ReceiptTemplateItem } from './records'

/**
 * Items are ticked and have sort 1 unless more says otherwise; it is spread last and so overrides
 * the defaults.
 */
const item = (ticketType: ReceiptTemplateItem['ticketType'], title: string, text = '', more = {}) =>
  ({ ticketType, title, text, showValue: text, isSelect: true, sort: 1, ...more }) as ReceiptTemplateItem

const sale: ReceiptKind = {
  type: 1,
  // Empty, because the tests hand the settings to constructPrintData and copiesWithDebt
  // themselves.
  settings: () => ({}),
  priceTitle: '会员价',
  prescription: 'notes',
  debtCopies: 'template',
  bluetoothCall: 'print',
}

/**
 * Holds the edge cases on purpose: sorts out of order, unticked items, a font size given twice and
 * an alias that is the text "null".
 */
const template = readTemplate(
  [
    item('标题样式', '标题', '春生农资店'),
    item('表头信息', '客户姓名', 'StoreMemberName', { titleAlias: '顾客', sort: 3 }),
    item('表头信息', '单据类型', 'OrderTypeName', { sort: 2, isSelect: false }),
    item('表头信息', '自定义标签'),
    item('表头信息', '字体大小', '20'),
    item('表头信息', '字体大小', '16'),
    item('表体信息', '商品名', 'GoodsName'),
    item('表体信息', '会员价/批发价', 'goodsPrice'),
    item('表体信息', '原价', 'OriginalPrice', { isSelect: false }),
    item('表尾信息', '服务电话', 'telPhone'),
    item('表尾信息', '找零', 'Nothing', { titleAlias: 'null' }),
    item('打印配置', '二维码显示'),
    item('打印配置', '小票数', '2', { sort: 2 }),
  ],
  sale,
)
const content = {
  values: { StoreMemberName: '陈大山', OrderTypeName: '零售小票' },
  listGoods: [{ GoodsName: '尿素[袋]', goodsPrice: '104.50', OriginalPrice: '110.00' }],
  remark: '',
  qrUrl: 'http://trace',
}

test('a template is filled in its own order, under the store’s labels', () => {
  const record = constructPrintData(template, content, { phone: '0571', qrCodeShow: true })
  // The header has the sizes 20 and 16, and the later one counts. Body and footer have none and
  // get 12.
  expect(record.styleEntity).toEqual({
    Title: '春生农资店',
    FontSize: '',
    HeaderSize: 16,
    BodySize: 12,
    FooterSize: 12,
  })
  // Sort 2 comes before sort 3 although it is listed later. An unticked header line stays in the
  // record with IsShow false.
  expect(record.HeaderList.map(({ Key, Value, IsShow }) => [Key, Value, IsShow])).toEqual([
    ['单据类型', '零售小票', false],
    ['顾客', '陈大山', true],
  ])
  // An unticked column, by contrast, is missing from both the headings and the cells.
  expect(record.BodyList.BodyList).toEqual([
    ['商品名', '会员价'],
    ['尿素[袋]', '104.50'],
  ])
  // The alias "null" gives way to the title, a name without a value prints empty, and an empty
  // remark becomes '无'.
  expect(record.FooterList.map(({ Key, Value }) => [Key, Value])).toEqual([
    ['服务电话', '0571'],
    ['找零', ''],
    ['备注信息', '无'],
  ])
  expect(record.qrUrl).toBe('http://trace')
  expect(copiesWithDebt(template, {})).toBe(2)
})

test('an empty cell keeps the cells behind it in their columns', () => {
  const titles = ['商品名', '字体大小', '登记证号', '数量', '备注']
  const table = readTemplate(
    titles.map(title => item('表体信息', title, title)),
    sale,
  )
  // An empty text is filled with '--' and 0 stays 0, while the absent '备注' adds no cell, so that
  // row ends one short. The font size makes no column.
  const listGoods = [{ 商品名: '喷雾器', 登记证号: '', 数量: 0 }]
  expect(constructPrintData(table, { ...content, listGoods }, {}).BodyList.BodyList).toEqual([
    ['商品名', '登记证号', '数量', '备注'],
    ['喷雾器', '--', 0],
  ])
})

test('without template and settings a receipt still ends with the remark', () => {
  const record = constructPrintData(readTemplate([], sale), { ...content, remark: '送货上门' }, {})
  // Even without columns there are two rows, one for headings and one for the single item of
  // goods.
  expect(record).toMatchObject({ BodyList: { BodyList: [[], []] }, qrUrl: '' })
  expect(record.FooterList).toMatchObject([{ Key: '备注信息', Value: '送货上门', Sort: 1 }])
  expect(copiesWithDebt(readTemplate([], sale), {})).toBe(1)
})

test('a number of copies that was left empty is one', () =>
  expect(copiesWithDebt(readTemplate([item('打印配置', '小票数')], sale), {})).toBe(1))

test('the payment terminal prints every line, shown or not', () => {
  const lines = newLandPrintData(constructPrintData(template, content, {}))
  expect(lines[0]).toEqual({ type: 0, content: '春生农资店', font: 2, align: 2 })
  // Padding and blank lines are dropped before comparing, so only wording and order are checked
  // here. '单据类型' appears although its IsShow is false.
  expect(lines.map(line => line.content?.trim()).filter(Boolean)).toEqual([
    '春生农资店',
    '单据类型：零售小票',
    '顾客：陈大山',
    '商品名  会员价',
    '尿素[袋]  104.50',
    '服务电话：',
    '找零：',
    '备注信息：无',
    '-'.repeat(27),
    '扫描下面二维码查看追溯信息',
  ])
  expect(lines[lines.length - 1]).toEqual({ type: 1, content: '' })
})

test('on the payment terminal a prescription note stands below its heading', () => {
  const noted = readTemplate([item('表尾信息', '处方信息')], sale)
  const notes = {
    recipelList: [{ goodsName: '井冈霉素', usageMethod: '喷雾', consideration: '避开雨天' }],
    pestInfo: { plantName: '水稻', growthPhaseName: '全周期', pestName: '纹枯病', dosage: '30(千克)' },
  }
  const contents = newLandPrintData(constructPrintData(noted, { ...content, notes }, {})).map(line => line.content)
  const heading = contents.indexOf('处方信息：')
  // Four lines from the heading on: the pest note, the recipe, then the remark, which shows that
  // nothing else comes between.
  expect(contents.slice(heading, heading + 4)).toEqual([
    '处方信息：',
    '水稻，全周期，纹枯病，兑水30(千克)',
    '井冈霉素：喷雾。避开雨天',
    '备注信息：无',
  ])
})

test('another kind leaves titles out, fills its own lines, and has no prescription note', () => {
  const kind: ReceiptKind = {
    ...sale,
    leftOut: ['退货账户金额'],
    ownLines: { 摘要: () => ({ Value: '退货入库' }) },
    prescription: 'ordinary',
  }
  const items = [
    item('表头信息', '退货账户金额'),
    item('表头信息', '摘要'),
    item('表头信息', '处方信息', 'StoreMemberName'),
    item('表尾信息', '摘要'),
  ]
  // The left-out title is gone, '摘要' takes its own value in header and footer alike, and an
  // ordinary '处方信息' is filled from the values like any other line.
  const record = constructPrintData(readTemplate(items, kind), content, {})
  expect(record.HeaderList.map(line => line.Value)).toEqual(['退货入库', '陈大山'])
  expect(record.FooterList[0].Value).toBe('退货入库')
  expect(record).not.toHaveProperty('pestInfo')
})

// The result is a whole number and at least 1: 2.5 gives 3 and 0 gives 1. Without debtCopies the 3
// of the settings is ignored.
test.each([
  ['settings', '2.5', 3],
  ['settings', '0', 1],
  ['settings', undefined, 1],
  [undefined, '3', 1],
] as const)('copies of a debt by %s, which say %s: %i', (debtCopies, chNum, copies) =>
  expect(copiesWithDebt({ ...template, kind: { ...sale, debtCopies } }, { chNum })).toBe(copies),
)
