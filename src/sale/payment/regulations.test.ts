/*
 * Runs tables of orders through firstStop with the retail and the wholesale rule lists and checks
 * which rule answers first. Each row gives the goods, the buyer, the policies switched on and the
 * expected text, undefined meaning that the sale passes. Several rows break more than one rule at
 * once, so they pin the order of the lists as well as the rules themselves.
 */
import { expect, test } from 'vitest'
import type { SaleGoods } from './order'
import { firstStop, retailStops, type SalePolicies, wholesaleStops } from './regulations'

const none: SalePolicies = {
  isDesignatedStore: false,
  everyBuyerRealName: false,
  restrictedRealName: false,
  restrictedAddress: false,
}
/**
 * Satisfies both the real-name and the address rules; a row that spreads it with an empty regionId
 * breaks only the address rule.
 */
const known = { isInfoCompleted: true, storeMemberAddress: '径山镇', regionId: '86-33' }
/**
 * Each flag given is set to true and also makes up the name, so goods('isEnable', 'isLimit') is
 * called "isEnable+isLimit" and can be recognised in a message.
 */
const goods = (...flags: (keyof SaleGoods)[]) =>
  ({
    goodsName: flags.join('+') || '尿素',
    specifications: '袋',
    ...Object.fromEntries(flags.map(flag => [flag, true])),
  }) as SaleGoods

test.each([
  ['ordinary goods, nobody known', [goods()], {}, {}, undefined],
  [
    'designated goods before banned ones',
    [goods('isDesignated', 'isEnable')],
    {},
    { isDesignatedStore: true },
    '购买定点经营药',
  ],
  ['a region of real names', [goods()], {}, { everyBuyerRealName: true }, '需用户实名认证后'],
  [
    'restricted goods for real names only',
    [goods('isLimit')],
    {},
    { restrictedRealName: true },
    '购买限制用药的用户需实名认证',
  ],
  [
    'banned goods for anybody',
    [goods('isEnable'), goods(), goods('isEnable', 'isLimit')],
    known,
    {},
    '商品[ isEnable(袋)，isEnable+isLimit(袋) ]为禁售用药',
  ],
  ['no region', [goods('isLimit')], { ...known, regionId: '' }, { restrictedAddress: true }, '需要填写会员详细地址'],
  ['no region, ordinary goods', [goods()], { ...known, regionId: '' }, { restrictedAddress: true }, undefined],
  ['restricted goods, nobody known', [goods('isLimit')], {}, {}, '是否继续售卖？'],
  [
    'restricted goods, all known',
    [goods('isLimit')],
    known,
    { restrictedRealName: true, restrictedAddress: true },
    undefined,
  ],
])('the first rule that stops a sale: %s', (_, lines, buyer, policies, text) => {
  const stop = firstStop(retailStops, { goods: lines, buyer, policies: { ...none, ...policies } })
  if (text) expect(stop?.text).toContain(text)
  else expect(stop).toBeUndefined()
  // Only the question lets the clerk go on; every other stop, and no stop at all, must count as
  // not a question.
  expect(stop?.isQuestion ?? false).toBe(text === '是否继续售卖？')
})

// Texts are compared whole here. With two banned lines the message names just the last one, where
// the retail rule lists them all.
test.each([
  [
    'designated goods, wherever they stand',
    [goods('isEnable'), goods('isDesignated')],
    {},
    { isDesignatedStore: true },
    '根据相关政策规定，购买定点经营药的用户需实名认证',
  ],
  [
    'the last banned goods, before any question',
    [goods('isLimit'), goods('isEnable', 'isLimit'), goods('isEnable')],
    {},
    {},
    '根据相关政策规定，商品isEnable为禁售用药，禁止销售！',
  ],
  ['restricted goods, nobody known', [goods('isLimit')], {}, {}, '购买禁限用药的用户未实名认证！是否继续售卖？'],
  ['no rule about addresses', [goods('isLimit')], { ...known, regionId: '' }, { restrictedAddress: true }, undefined],
])('what stops a wholesale sale: %s', (_, lines, buyer, policies, text) =>
  expect(firstStop(wholesaleStops, { goods: lines, buyer, policies: { ...none, ...policies } })?.text).toBe(text),
)
