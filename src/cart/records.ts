import type { StockLine } from '../stock/records'

/** What a cart and a gift list count in: at most three decimals. The picker keeps a number, the checkout and the gift form write fractions as text, "2.500". */
export type Count = number | string

/** A line's row in the prescription note: how the pesticide is used, and whether the receipt says so. */
export interface NotedUsage {
  useMethod?: string | null
  isPrint?: boolean | null
}

/** A gift, hung on the cart line whose `id` is `giftGoodsParentId`. */
export interface GiftLine extends StockLine, NotedUsage {
  selectCount: Count
  isGift: true
  giftGoodsParentId: string
}

/** A package level of a goods that was created during a purchase, as its form sent it. It has no id yet. */
export interface CreatedLevel {
  goodsName: string
  registerNumber?: string | null
  specMetering?: number | string | null
  specUnit?: string | null
  packageUnit?: string | null
  packageLevel: number
  /** How many are bought; 0 for none. */
  number?: Count | null
}
