/** What the dialog of a cart line takes, and what it refuses. */
import { exceeds, isPositive } from '../cart/lines'
import { roundCount } from '../cart/quantity'
import type { Count } from '../cart/records'
import type { Check } from '../core/checks'
import { decimal } from '../core/money'
import type { CartLine } from './records'

/** The fields as typed. */
export interface LineFields {
  retailPrice: string
  memberPrice: string
  selectCount: string
}

export type LineChange = Pick<CartLine, 'retailPrice' | 'memberPrice' | 'selectCount'>

/** Where the dialog opens. The places differ in the smallest count, in one text, and in how a fraction is kept. */
export type LinePlace = keyof typeof places

const places = {
  picker: { isCount: isPositive, badCount: '请输入正确的商品数量!', keep: roundCount },
  cart: { isCount: (count: string) => decimal(count).gte(0.01), badCount: '请输入正确的商品数量', keep: roundCount },
  checkout: {
    isCount: isPositive,
    badCount: '请输入正确的商品数量',
    keep: fractionAsText,
  },
}

function fractionAsText(count: string): Count {
  const rounded = roundCount(count)
  return Number.isInteger(rounded) ? rounded : rounded.toFixed(3)
}

export function lineChecks(stock: number, place: LinePlace): Check<LineFields>[] {
  const { isCount, badCount } = places[place]
  return [
    [typed => !isPositive(typed.retailPrice), '请输入正确的零售价!'],
    [typed => !isPositive(typed.memberPrice), '请输入正确的会员价!'],
    [typed => exceeds(typed.memberPrice, typed.retailPrice), '商品的会员价不得大于零售价!'],
    [typed => !isCount(typed.selectCount), badCount],
    [typed => exceeds(typed.selectCount, stock), '数量不能大于商品库存'],
  ]
}

export const takeLine = (fields: LineFields, place: LinePlace): LineChange => ({
  retailPrice: decimal(fields.retailPrice).toNumber(),
  memberPrice: decimal(fields.memberPrice).toNumber(),
  selectCount: places[place].keep(fields.selectCount),
})
