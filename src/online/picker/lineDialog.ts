/*
 * Opens the shared line dialog for goods of an online order and turns what was typed into a change
 * for the cart line. Both functions describe their fields, facts and checks, wait for the answer
 * and return only the changed values; a falsy answer is passed on as it came. The stock of the
 * line bounds the count in both.
 */
import { openLineDialog } from '../../cart/lineDialog'
import { exceeds, filledPrice } from '../../cart/lines'
import { roundCount } from '../../cart/quantity'
import type { Check } from '../../core/input/checks'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { CartLine } from '../../sale/records'
import { isNoCount, isNoFigure, isNoPrice } from '../../stock/typedLine'
import { type OnlineRow, type PartnerPrice, partnerPrices } from '../order/cart'

type Line = CartLine & OnlineRow

const countChecks = (stock: number): Check<{ count: string }>[] => [
  [({ count }) => isNoCount(count), '请输入正确的商品数量!'],
  [({ count }) => exceeds(count, stock), '数量不能大于商品库存'],
]

/** The price of a request is the supplier's, and only read. */
export async function askRequestedLine(line: Line, hidesPrices: boolean) {
  const unit = line.packageUnit
  const price = filledPrice(line.costPrice)
  // Hiding prices takes away the subtotal along with the price fact, since the price could be
  // worked out from a subtotal and its count.
  const typed = await openLineDialog({
    title: line.goodsName,
    fields: { count: String(line.selectCount) },
    facts: [
      ['规格：', line.specifications ?? words`${line.specPackageStr}/${unit}`],
      ['对方库存：', words`${line.goodsQuantity}${unit}`],
      !hidesPrices && ['进货价：', words`${price} 元/${unit}`],
    ],
    prices: [],
    count: { name: 'count', unit },
    subtotal: hidesPrices ? undefined : { price: () => price },
    checks: countChecks(line.goodsQuantity),
  })
  return typed && { selectCount: roundCount(typed.count) }
}

/** The clerk may change the price that counts for the partner, but not of goods without markup. */
export async function askDistributedLine(line: Line, counted: PartnerPrice) {
  const unit = line.packageUnit
  // One flag rules several places below, which must agree: a fixed price is shown as a fact, is no
  // input, goes unchecked and is left out of the result.
  const isFixed = Boolean(line.isZeroPriceGoods)
  const name = partnerPrices[counted]
  const fields = { price: filledPrice(line[counted]), count: String(line.selectCount) }
  // A member store gets nothing for free but gifts.
  const isWrong = (price: string) => (counted === 'costPrice' ? price === '' || isNoFigure(price) : isNoPrice(price))
  const typed = await openLineDialog({
    title: line.goodsName,
    fields,
    facts: [
      ['规格：', line.specifications],
      isFixed && counted !== 'costPrice' && ['进货价：', words`${filledPrice(line.costPrice)} 元/${unit}`],
      isFixed && [`${name}：`, words`${fields.price} 元/${unit}`],
    ],
    prices: isFixed ? [] : [{ name: 'price', label: `${name}：`, unit }],
    count: { name: 'count', unit },
    subtotal: { price: ({ price }) => price },
    checks: [[({ price }) => !isFixed && isWrong(price), `请输入正确的${name}!`], ...countChecks(line.goodsQuantity)],
  })
  // With costPrice counted, '3' and '2.5' give { selectCount: 3, costPrice: 2.5 }. For a fixed
  // price only the count comes back.
  return (
    typed && {
      selectCount: roundCount(typed.count),
      ...(!isFixed && { [counted]: decimal(typed.price).toNumber() }),
    }
  )
}
