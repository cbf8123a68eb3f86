/*
 * Checks the detail lines of a trade record: how amounts are written, how a return is totalled,
 * and what stays visible without the right to see purchase prices.
 */
import { expect, test } from 'vitest'
import type { GoodsTradeRecord } from '../records'
import { tradeKinds, tradeLines } from './tradeKinds'

const record: GoodsTradeRecord = {
  orderNo: 'XS1',
  specPackage: '500.00毫升/瓶',
  quantity: 2,
  strCreateTime: '2024-05-01 08:00:00',
  storeMemberName: '',
  goodsCostAmount: 1234.5,
  memberAmount: 2000,
  goodsPrice: 1000,
  grossProfit: 765.5,
  payAmount: 2000,
  returnAccountAmount: 30,
  actualAmount: 20,
}
/**
 * Keyed by label, so a test can name the lines it cares about.
 */
const lines = (kind: keyof typeof tradeKinds, showsCost = true) =>
  Object.fromEntries(tradeLines(tradeKinds[kind], record, showsCost))

test('sales and purchases show their amounts alike', () => {
  expect(lines('sale')).toMatchObject({ 客户: '匿名用户', 销售金额: '2,000.00 元', 商品成本: '1,234.50 元' })
  expect(lines('purchase')).toMatchObject({ 应付金额: '2,000.00 元', 商品成本: '1,234.50 元' })
})

// 30 to the account and 20 paid out give 50.
test('a return adds what went to the account and what was paid out', () =>
  expect(lines('purchaseReturn')).toMatchObject({ 合计: '50.00 元' }))

test.each([
  ['purchase', []],
  ['purchaseReturn', []],
  ['sale', ['销售金额', '销售单价', '优惠金额']],
  ['saleReturn', ['实退金额', '销售金额', '退回账户', '合计']],
] as const)('a store that may not see purchase prices reads of a %s the amounts %j', (kind, labels) => {
  // Amounts are told from the other lines by the ending " 元", which is added even to a field that
  // the record lacks, such as 优惠金额 here.
  const amounts = Object.entries(lines(kind, false)).filter(([, value]) => value.endsWith(' 元'))
  // The order counts as well: amounts as their kind lists them, then the total.
  expect(amounts.map(([label]) => label)).toEqual(labels)
})
