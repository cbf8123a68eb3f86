/** What a member's points may be exchanged for, and how many. */

import type { Check } from '../../core/input/checks'
import { isCounting } from '../../core/input/patterns'
import { decimal } from '../../core/values/money'
import { isNoCount } from '../form/memberFields'

/**
 * The form as typed: numbers stay text until the checks and the submit convert them.
 */
export interface GoodsExchange {
  goodsName: string
  goodsQuantity: string
  exchangeScore: string
  remark: string
}

/**
 * The order decides which complaint is shown, and the points come first. An empty score counts as
 * 0 there and unreadable text as NaN, so both slip past the first check and are left to the last
 * one.
 */
export const goodsExchangeChecks = (points: number): Check<GoodsExchange>[] => [
  [form => Number(form.exchangeScore) < 0 || Number(form.exchangeScore) > points, '会员积分不足，兑换失败'],
  [form => !form.goodsName.trim(), '请输入兑换商品'],
  [form => isNoCount(form.goodsQuantity), '请输入正确的兑换数量'],
  [form => isNoCount(form.exchangeScore), '请输入正确的兑换积分'],
]

/** `ratio` points are one of the platform's. */
export const platformExchangeChecks = (points: number, ratio: number): Check<{ score: string }>[] => [
  [({ score }) => !isCounting(score), '请输入正确的兑换积分'],
  [({ score }) => Number(score) > points, '当前会员积分不足'],
  [({ score }) => Number(score) % ratio !== 0, `请输入${ratio}的整数倍`],
]

/**
 * Gives text with two decimals: "150" at a ratio of 100 becomes "1.50". Text that is no counting
 * number gives "0" and never reaches the division.
 */
export const converted = (score: string, ratio: number) =>
  isCounting(score) ? decimal(score).div(ratio).toFixed(2) : '0'
