/*
 * Checks the pure helpers behind the own shop's goods: the settings form with its checks and add
 * request, the query of the shelf list, the operations per shelf state, and the poster and
 * share-code requests. One form, built from a sample goods, serves the settings, request and
 * poster tests; each spreads it into a copy or only reads it, so no case affects another.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { forGood, posterRequest, shareCodeRequest, validityChecks } from './poster'
import { addRequest, allGoodsSettings, type GoodsSettingsForm, goodsSettings, settingsChecks } from './settings'
import { firstQuery, operationsOf, shelfBody, sortChange } from './shelf'

const goods = { id: 'g', baseGoodsId: 'b', goodsName: '尿素', memberPrice: 1234.5, stockQuantity: 5, goodsSort: 2 }
/**
 * With one way to pay and one way to receive switched on, the form just passes; goodsSettings
 * turns the two missing switches into false. Switching off either one therefore trips its own pair
 * check.
 */
const form = goodsSettings({ ...goods, isSigningPay: true, isStorePickup: true })

// Some rows break two rules at once and expect the text of the earlier one, so the order of
// settingsChecks matters: a price of 12.345 is reported before a sort of '0'. A loaded 0 counts as
// never set, while a typed '0' is a whole number and gets the separate text for zero.
test.each<[Partial<GoodsSettingsForm>, string | undefined]>([
  [{}, undefined],
  [{ stockQuantity: '0', memberPrice: '0.35' }, undefined],
  [{ stockQuantity: 0, memberPrice: '' }, '请输入正确的库存量'],
  [{ stockQuantity: '1.5' }, '请输入正确的库存量'],
  [{ stockQuantity: '012' }, '请输入正确的库存量'],
  [{ memberPrice: '12.345', goodsSort: '0' }, '请输入正确的微店售价'],
  [{ memberPrice: '1,234.50' }, '请输入正确的微店售价'],
  ...[0, '0', '0.00'].map((memberPrice): [object, string] => [{ memberPrice }, '请输入正确的微店售价']),
  [{ goodsSort: 0 }, '请输入正确的销售排序'],
  [{ goodsSort: '0', isSigningPay: false }, '销售排序不能为0'],
  [{ goodsSort: '0', isAllGoods: true }, undefined],
  [{ isSigningPay: false, isStorePickup: false }, '在线支付和货到付款不能同时为否'],
  [{ isStorePickup: false }, '是否自提和是否外送不能同时为否'],
])('settings with %j: %s', (edited, text) => {
  expect(complaint(settingsChecks, { ...form, ...edited })).toBe(text)
})

test('one goods travels in the list and all goods in the head; a build without online payment overrules both', () => {
  const ways = { isOnLinePay: false, isSigningPay: false, isStorePickup: false, isStoreDelivery: false }
  const head = { isAllGoods: false, stockQuantity: 0, goodsExtendInfo: '', ...ways }
  const item = { goodsId: 'g', stockQuantity: '8', goodsSort: 2, goodsExtendInfo: '', goodsPrice: 12.5 }
  expect(addRequest({ ...form, stockQuantity: '8', memberPrice: '12.5' }, false)).toEqual({
    ...head,
    list: [{ ...item, ...ways, isSigningPay: true, isStorePickup: true }],
  })
  // The last form is spread before the fixed values, so price 1234.5 and sort 2 survive while
  // stock returns to 0 and all four ways to true.
  const all = allGoodsSettings(form)
  expect(all).toMatchObject({ memberPrice: 1234.5, goodsSort: 2, stockQuantity: 0, isOnLinePay: true })
  const cashOnly = { isOnLinePay: false, isSigningPay: true }
  expect(addRequest(all, true)).toMatchObject({ isAllGoods: true, ...cashOnly, isStoreDelivery: true, list: [] })
  // This goods has no way switched on, yet cash on delivery comes out true in both the head and
  // the item, since the forced pair is spread last in each.
  expect(addRequest(goodsSettings(goods), true)).toMatchObject({ ...cashOnly, list: [cashOnly] })
})

test('each sort entry keeps its own direction', () => {
  let query = firstQuery
  // The query is carried from tap to tap. The list of descending names goes from stock, to stock
  // and sort, to sort alone, to empty, which gives true, true, false, false.
  const sorted = ['erpStockQuantity', 'goodsSort', 'erpStockQuantity', 'goodsSort'].map(name => {
    query = { ...query, ...sortChange(query, name) }
    return shelfBody(query).isSort
  })
  expect(sorted).toEqual([true, true, false, false])
})

test('a goods of an unknown shelf state can be neither taken off nor shared', () => {
  // Null counts as never shelved and can only be added, 2 is taken off, and 7 matches no known
  // state and falls through to the last branch.
  expect([null, 2, 7].map(isShelves => operationsOf({ isShelves }).join())).toEqual([
    '添加',
    '编辑并上架,展示信息',
    '编辑,展示信息',
  ])
})

test('a poster has its price without separators, and a period needs both its ends', () => {
  expect(posterRequest('qr', '店', form)).toMatchObject({ text_2: '￥1234.50', text_3: '尿素', image_type: 1 })
  expect(posterRequest('qr', '店')).toMatchObject({ text_1: '店', text_2: '1', text_3: '2', image_type: 2 })
  const period = { isIndefinite: false, startTime: '2026-05-02 08:00', endTime: '' }
  expect(complaint(validityChecks, period)).toBe('请选择有效期结束时间')
  expect(complaint(validityChecks, { ...period, endTime: '2026-05-02 07:59' })).toBeUndefined()
  // The form holds times to the minute, and the request appends the seconds.
  expect(shareCodeRequest('b', period, 'now').startDate).toBe('2026-05-02 08:00:00')
  expect(shareCodeRequest('b', forGood, 'now')).toMatchObject({ startDate: 'now', endDate: 'now', isIndefinite: true })
})
