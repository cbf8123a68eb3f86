/** What the dialog of a line that goes back to a supplier accepts, in each of the places that open it. */
import Big from 'big.js'
import { exceeds } from '../../cart/lines'
import { writtenCount } from '../../cart/quantity'
import type { Count } from '../../cart/records'
import type { Check } from '../../core/input/checks'
import { type Amount, decimal } from '../../core/values/money'
import { isNoCount, isNoPrice } from '../../stock/typedLine'
import type { ReturnCartLine } from './returnCart'

export interface TakenLine {
  count: Count
  price: Amount
  stock: Amount
}

export interface LinePlace {
  /** "退货价" unless given. */
  priceName?: string
  hidesPrices?: boolean
  /** A price above the cost is not asked about. */
  takesAnyPrice?: boolean
  countLabel?: string
  readCount(typed: string): Count
  editsPrice(line: ReturnCartLine): boolean
  /** Of a price as its field is first filled. */
  priceDecimals: number
  checks: Check<TakenLine>[]
}

const badCountMsg = '请输入正确的商品数量'
const hasNoCount = ({ count }: TakenLine) => isNoCount(count)
const isTooMany = ({ count, stock }: TakenLine) => exceeds(count, stock)

const tooFew: Check<TakenLine> = [hasNoCount, badCountMsg]
const tooMany: Check<TakenLine> = [isTooMany, '数量不能大于商品库存']
const hasNoPrice = ({ price }: TakenLine) => isNoPrice(price)
const noPrice: Check<TakenLine> = [hasNoPrice, '请输入正确的商品价格!']

export const onRow: LinePlace = {
  // Stock is kept in thousandths. Cut, since rounding up could pass a count that is too small.
  readCount: typed => decimal(typed).round(3, Big.roundDown).toFixed(),
  editsPrice: () => true,
  priceDecimals: 2,
  checks: [tooFew, tooMany, noPrice],
}

export const inCart: LinePlace = {
  ...onRow,
  editsPrice: line => !line.isZeroPriceGoods,
  priceDecimals: 3,
  checks: [noPrice, tooFew, tooMany],
}

export const onConfirmation: LinePlace = {
  ...onRow,
  countLabel: '退货数量：',
  readCount: typed => writtenCount(onRow.readCount(typed)),
  editsPrice: () => false,
  checks: [tooFew, tooMany, [hasNoPrice, '请输入正确的退货价']],
}

export const inTour: LinePlace = {
  ...onRow,
  checks: [
    [hasNoCount, '请输入正确的商品数量!'],
    [isTooMany, '退货数量不能大于进货数量!'],
  ],
}

export const withoutPrices = (place: LinePlace): LinePlace => ({ ...place, hidesPrices: true, editsPrice: () => false })

/** A price that could not be edited stays as it is, with all its decimals. */
export const takeLine = (
  typed: Record<'count' | 'price', string>,
  line: ReturnCartLine,
  place: LinePlace,
): TakenLine => ({
  count: place.readCount(typed.count),
  price: place.editsPrice(line) ? typed.price : line.costPrice,
  stock: line.kucun,
})
