import type { OrderNote } from '../../sale/note/note'
import type { SaleGoods } from '../../sale/payment/order'

/** What creates an online order: a request to a supplier, or a distribution to a member. It has no id. */
export interface OnlineOrderRequest extends Partial<OrderNote> {
  /** The store that gets the order. */
  bindUserId: string
  storeMemberId: string
  salesmanId: string | null
  saleGoods: SaleGoods[]
  /** Of a request to a supplier; the warehouse is the one that shall receive the goods. */
  orderPurchaseGoods?: { goodsId: string; quantity: number | string; costPrice?: number | null; wareHouseId: string }[]
  totalDiscountAmount: number
  payAmount: number
  actualPayAmount: number
  /** "现金", "微信" or "支付宝". */
  payType: string
  remark: string
  orderTime: string
  /** Names an order only where that one is settled. */
  onlineOrderId: null
}
