/*
 * Pins both the limits and the order of the exchange checks: each row gives a typed form and the
 * one complaint that must come out first, or undefined when the form passes.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { goodsExchangeChecks, platformExchangeChecks } from './exchangeRules'

test.each([
  ['200', undefined],
  ['150', '请输入100的整数倍'],
  ['300', '当前会员积分不足'],
  ['0150', '请输入正确的兑换积分'],
  ['1.5', '请输入正确的兑换积分'],
  ['', '请输入正确的兑换积分'],
])('of 250 points at 100 to one, %s for platform score: %s', (score, text) => {
  expect(complaint(platformExchangeChecks(250, 100), { score })).toBe(text)
})

// The second row breaks every rule, yet the points complaint must win. 100000000 and 100000001
// mark the two sides of the quantity's upper limit.
test.each([
  ['手套', '100000000', '100', undefined],
  ['', '', '101', '会员积分不足，兑换失败'],
  ['手套', '1', '-5', '会员积分不足，兑换失败'],
  ['', '', '', '请输入兑换商品'],
  ['手套', '100000001', '', '请输入正确的兑换数量'],
  ['手套', '1', '', '请输入正确的兑换积分'],
])('of 100 points, "%s" times "%s" for "%s": %s', (goodsName, goodsQuantity, exchangeScore, text) => {
  const form = { goodsName, goodsQuantity, exchangeScore, remark: '' }
  expect(complaint(goodsExchangeChecks(100), form)).toBe(text)
})
