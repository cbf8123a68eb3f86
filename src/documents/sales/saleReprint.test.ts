/*
 * Checks the receipt printed again for a stored sale, from the sale's fields to the printed rows.
 * One sample sale runs through `saleReprint` for the settings and `saleReprintContent` for the
 * values, and the receipt module joins the two. The later tests look at the content alone, each
 * with a few fields of the sample replaced.
 */
import { expect, test } from 'vitest'
import { constructPrintData, readTemplate } from '../../receipts/receipt'
import type { ReceiptTemplateItem } from '../../receipts/records'
import type { SaleDocumentInfo } from '../records'
import { saleLines } from './saleLines'
import { saleReprint, saleReprintContent } from './saleReprint'

/**
 * `more` is spread last, so a test line can override the count of 1 or add fields such as a gift
 * name.
 */
const line = (goodsName: string, more = {}) => ({
  id: goodsName,
  goodsId: goodsName,
  goodsName,
  specifications: '袋',
  quantity: 1,
  goodsPrice: 1250,
  ...more,
})

/**
 * Holds one line partly returned, one gift known just by its `giftName`, and a suit whose parts
 * carry different flags.
 */
const sale: SaleDocumentInfo = {
  id: 's',
  orderType: 3,
  saleGoods: [line('尿素', { quantity: 3, returnQuantity: 2 }), line('手套', { giftName: '赠品' })],
  saleSuitGoods: [{ ...line('套装'), list: [line('甲', { isLimit: true }), line('乙', { isEnable: true })] }],
  pest: { plantName: '水稻', dosage: 30, isShow: true },
  recipelList: [
    { goodsName: '尿素', isShow: true },
    { goodsName: '手套', isShow: false },
  ],
}

/**
 * Builds a template with four columns; the argument switches the prescription in the footer on or
 * off.
 */
function printed(printsNotes: boolean) {
  const columns = { 商品名: 'GoodsName', 数量: 'Quantity', '会员价/批发价': 'goodsPrice', 小计: 'memberAmount' }
  const items = [
    ...Object.entries(columns).map(([title, text]) => ({
      ticketType: '表体信息',
      title,
      text,
      isSelect: true,
      sort: 1,
    })),
    { ticketType: '表尾信息', title: '处方信息', isSelect: printsNotes, sort: 1 },
  ] as ReceiptTemplateItem[]
  return constructPrintData(readTemplate(items, saleReprint(sale)), saleReprintContent(sale, {}), {})
}

// The first line has 3 held and 2 returned, so 5 were sold and 5 × 1250 gives 6250.00. The gift
// has the same price but counts as 0.00.
test('a reprint tells what was sold and what came back, a gift, and a suit as one line', () => {
  expect(printed(false).BodyList.BodyList).toEqual([
    ['商品名', '数量', '批发价', '小计'],
    ['尿素[袋]', '5(-2)', '1250.00', '6250.00'],
    ['手套[袋]', '1', '赠品', '0.00'],
    ['套装[甲+乙]', '1', '1250.00', '1250.00'],
  ])
  // One enabled part enables the suit, and that overrules the limit on the other part.
  expect(saleLines(sale)[2]).toMatchObject({ packageUnit: '套', isEnable: true, isLimit: false })
})

// 手套 stays out even with the footer on, because its own `isShow` is false.
test('the prescription is printed only where template and note both want it', () => {
  expect(printed(false)).toMatchObject({ recipelList: [], pestInfo: null })
  expect(printed(true)).toMatchObject({ recipelList: [{ goodsName: '尿素' }], pestInfo: { dosage: '30(千克)' } })
})

// A surplus is printed less the deposit: 64 - 2 = 62. A debt of -6 is left as it is, and a missing
// amount prints nothing.
test.each([
  [2, '0.00'],
  [64, '62.00'],
  [-6, '-6.00'],
  [undefined, ''],
])('beside a deposit of 2 a difference of %s is printed as %s', (uppaidAmount, printed) =>
  expect(saleReprintContent({ ...sale, uppaidAmount, actualDepositAmount: 2 }, {}).values.UppaidAmount).toBe(printed),
)

test('the receipt of a cancelled sale says so', () => {
  const remarks = [{}, { orderState: 2 }, { orderState: 2, remark: '欠着' }].map(
    state => saleReprintContent({ ...sale, ...state }, {}).remark,
  )
  expect(remarks).toEqual(['', '已撤单', '已撤单，欠着'])
})
