/** The request that books a purchase. A quick one, made on a sale, leaves out what is optional here. */
import type { GoodsRecord } from '../../goods/records'

/** What a package level is sold for; a purchase carries it along. */
export type SalePrices = Pick<
  GoodsRecord,
  'retailPrice' | 'memberPrice' | 'memberDiscount' | 'tradePrice' | 'tradeDiscount'
>

interface PurchaseOrderLine extends SalePrices {
  wareHouseId: string
  goodsId: string
  qrCodeList: (string | null | undefined)[]
  baseGoodsId?: string
  goodsName?: string
  specPackage?: string | null
  /** A quick purchase sends it as it was typed. */
  quantity: number | string
  costPrice?: number | null
  isGift?: boolean | null
  goodsSort: number
  /** The production date, "YYYY-MM-DD HH:mm". */
  expirationStartDate?: string
}

export interface PurchaseOrderRequest {
  storeId?: string
  storeSupplierId: string
  totalAmount: number
  totalDiscountAmount: number
  /** After the discount. */
  payAmount: number
  /** Taken from the store's account with the supplier, which held `supplierAccountAmount` before. */
  accountDeductibleAmount?: number
  supplierAccountAmount: number
  actualPayAmount: number
  /** Change above 0, debt below. */
  uppaidAmount: number
  remark: string
  createId?: string
  createName?: string
  /** Nothing was paid, and nothing is owed. */
  isFullDeduction?: boolean
  isSms?: boolean
  orderPurchaseGoods: PurchaseOrderLine[]
  orderTime: string
}
