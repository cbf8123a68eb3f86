/** What the dialog of a cart line takes, and what it refuses. */
import { decimal } from '../core/money'
import { roundCount } from './quantity'
import type { CartLine, Count } from './records'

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
  picker: { isCount: (count: string) => decimal(count).gt(0), badCount: '请输入正确的商品数量!', keep: roundCount },
  cart: { isCount: (count: string) => decimal(count).gte(0.01), badCount: '请输入正确的商品数量', keep: roundCount },
  checkout: {
    isCount: (count: string) => decimal(count).gt(0),
    badCount: '请输入正确的商品数量',
    keep: fractionAsText,
  },
}

function fractionAsText(count: string): Count {
  const rounded = roundCount(count)
  return Number.isInteger(rounded) ? rounded : rounded.toFixed(3)
}

/** What stays of a typed count: digits and one point. A suit is sold whole. */
export function typedCount(typed: string, isSuit: boolean): string {
  const [whole, ...rest] = typed.replace(/[^\d.]/g, '').split('.')
  const count = rest.length ? `${whole}.${rest.join('')}` : whole
  return isSuit && /\.\d/.test(count) ? decimal(count).toFixed(0) : count
}

/** Why the fields cannot be taken, if so. */
export function checkLine(fields: LineFields, stock: number, place: LinePlace): string | undefined {
  const { isCount, badCount } = places[place]
  const { retailPrice, memberPrice, selectCount } = fields
  if (decimal(retailPrice).lte(0)) return '请输入正确的零售价!'
  if (decimal(memberPrice).lte(0)) return '请输入正确的会员价!'
  if (decimal(memberPrice).gt(decimal(retailPrice))) return '商品的会员价不得大于零售价!'
  if (!isCount(selectCount)) return badCount
  if (decimal(selectCount).gt(stock)) return '数量不能大于商品库存'
}

export const takeLine = (fields: LineFields, place: LinePlace): LineChange => ({
  retailPrice: decimal(fields.retailPrice).toNumber(),
  memberPrice: decimal(fields.memberPrice).toNumber(),
  selectCount: places[place].keep(fields.selectCount),
})
