/** The count and the prices of a part: what is refused, what is only warned of, and what the line takes. */
import { exceeds } from '../cart/lines'
import { roundCount, writtenCount } from '../cart/quantity'
import type { Count } from '../cart/records'
import type { Check } from '../core/input/checks'
import { type Amount, decimal, toMoney } from '../core/values/money'
import { hasCount, type LineChange, type LineFields } from '../sale/lineRules'
import { type Price, priceNames } from '../sale/prices'
import { isNoPrice } from '../stock/typedLine'

/** Where the dialog opens. */
export type PartPlace = 'picker' | 'cart' | 'editor'

const has = (price: Price): Check<LineFields> => [typed => isNoPrice(typed[price]), `请输入正确的${priceNames[price]}!`]
const [retail, trade, member] = [has('retailPrice'), has('tradePrice'), has('memberPrice')]

/** No stock limits a part. */
export const partChecks: Record<PartPlace, Check<LineFields>[]> = {
  picker: [retail, trade, member, hasCount('请输入正确的商品数量')],
  cart: [retail, trade, member, hasCount('请输入正确的商品数量!')],
  editor: [retail, trade, hasCount('请输入正确的商品数量'), member],
}

/** A suit may lose money on one part. */
export function partWarnings(typed: LineFields, costPrice: Amount): string[] {
  const dearer = (['tradePrice', 'memberPrice'] as const).filter(price => exceeds(typed[price], typed.retailPrice))
  const losing = (['memberPrice', 'tradePrice', 'retailPrice'] as const).filter(price =>
    exceeds(costPrice, typed[price]),
  )
  return [
    ...dearer.map(price => `商品的${priceNames[price]}大于零售价!`),
    ...losing.map(price => `商品的${priceNames[price]}低于进货价!`),
  ]
}

export const takePart = (typed: LineFields, place: PartPlace): LineChange => ({
  retailPrice: toMoney(typed.retailPrice),
  memberPrice: toMoney(typed.memberPrice),
  tradePrice: toMoney(typed.tradePrice),
  selectCount: (place === 'editor' ? writtenCount : roundCount)(typed.selectCount),
})

/** The count after a tap on plus: the stock stops nobody, but the step that comes near it lands on it. */
export function stepPart(stock: Amount, count?: Count): number {
  if (count === undefined) return 1
  const [all, taken] = [toMoney(stock), toMoney(count)]
  const landsOnStock = (taken < all && taken + 1 >= all) || Math.ceil(taken) === Math.ceil(all) - 1
  return landsOnStock ? all : roundCount(decimal(count).plus(1))
}
