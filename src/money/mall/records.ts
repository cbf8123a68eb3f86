/*
 * The shapes of the mall's data on its way from goods to order. A cart line is the goods
 * themselves with a count added, and the lines are reduced to ids and counts in the request.
 */
import type { Amount } from '../../core/values/money'

export interface ScoreGoodsRecord {
  id: string
  goodsName: string
  imageUrl?: string | null
  /** Rich text. */
  description?: string | null
  /** Only the first counts: `score` is the price of a piece, `quantity` the stock. */
  specificate?: { id: string; score?: Amount; quantity?: Amount }[] | null
}

/**
 * Carries the whole goods record, so score and stock are those of the last load until `withLoaded`
 * renews them.
 */
export interface ScoreCartLine extends ScoreGoodsRecord {
  /**
   * At least 1 and at most the stock when set by `withCount`; it may have decimals.
   */
  saleCount: number
}

export interface ExchangeOrderRequest {
  erpMemberId: string
  phone?: string | null
  payUserName?: string | null
  verificationCode: string
  saleGoods: { goodsId: string; specificationId?: string; quantity: number }[]
  /**
   * The total score of `saleGoods`, not a sum of money.
   */
  payScore: number
  payUserId?: string | null
  erpStoreId?: string
  remark: string
  courierType: string
  courierNumber: string
  orderReceivingAddressId: string
  isUpdateStoreMmeberPhone: boolean
}

/**
 * An exchange as the server lists it; apart from the id, each field may be missing or null.
 */
export interface ExchangeRecord {
  id: string
  orderNo?: string | null
  erpMemberName?: string | null
  goodsCount?: Amount
  payScore?: Amount
  orderTime?: string | null
  remark?: string | null
  courierType?: string | null
  saleGoods?: { goodsName?: string | null; quantity?: Amount; score?: Amount }[] | null
}
