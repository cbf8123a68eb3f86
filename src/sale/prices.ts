/** The prices that a goods has, and which of them count in a sale. */
import { priceFor } from '../members/buyer'
import type { MemberRecord } from '../members/records'

export const priceNames = { retailPrice: '零售价', memberPrice: '会员价', tradePrice: '批发价' }
export type Price = keyof typeof priceNames
export const allPrices = Object.keys(priceNames) as Price[]

/** The price that a kind of sale shows beside the retail price. */
export type ReducedPrice = Exclude<Price, 'retailPrice'>

export interface SalePrices {
  reduced: ReducedPrice
  /** What a line shows and is sent with, and what the totals add up. */
  line: Price
}

/** Members pay less than passing buyers. */
export const memberPrices = (buyer: MemberRecord): SalePrices => ({ reduced: 'memberPrice', line: priceFor(buyer) })

/** Every buyer pays the same. */
export const tradePrices = (): SalePrices => ({ reduced: 'tradePrice', line: 'tradePrice' })
