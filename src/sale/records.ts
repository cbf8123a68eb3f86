import type { StockLine } from '../stock/records'

/** A line of a sale cart: the stock line it came from, with the chosen count and prices. */
export interface CartLine extends StockLine {
  selectCount: number
  isGift: boolean
  /** Scanned traceability codes and barcodes of this line. */
  qrCodeList?: string[]
}

/** A gift, hung on the cart line whose `id` is `giftGoodsParentId`. */
export interface GiftLine extends StockLine {
  selectCount: number
  isGift: true
  giftGoodsParentId: string
}
