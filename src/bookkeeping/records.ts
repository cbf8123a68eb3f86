/** The kinds of a preview. The list of records and the voice order have codes of their own. */
export const RETAIL = 10
export const WHOLESALE = 11
export const PURCHASE = 30

/** A number of the server, or the text of its field once that was edited. */
type Figure = number | string | null

/** Whatever else the server or the goods picker has put into a line travels with it. */
export interface LedgerPreviewLine {
  /** A random fraction on a line that was added by hand and has no goods yet. */
  goodsId: string | number
  goodsName?: string | null
  isGift?: boolean | null
  packageUnit?: string | null
  specMetering?: Figure
  specUnit?: string | null
  quantity?: Figure
  retailPrice?: Figure
  tradePrice?: Figure
  costPrice?: Figure
}

/** What the speech service reads in a text. It is sent back whole. */
export interface LedgerPreview {
  orderType: number
  /** The member of a sale, the supplier of a purchase. */
  targetId?: string | null
  targetName?: string | null
  details: LedgerPreviewLine[]
}

export const RECORDING = 1
export const PHOTO = 2

/** A record that was written as a document. */
export interface BookkeepingRecord {
  id: string
  createName?: string | null
  createTime?: string | null
  /** 1 a sale, 13 a purchase. */
  orderType?: number | null
  speechText?: string | null
  /** Its recording or photo; empty for a typed text. */
  speechUrl?: string | null
  fileType?: number | null
  orderId?: string | null
}

export interface VoiceOrderResult {
  orderNo?: string | null
  orderId?: string | null
  /** 10 retail, 11 wholesale, 30 purchase, 40 purchase return. */
  orderType?: number | null
}

/** Photos of paper documents, which the service recognises, reviews and books. */
export interface PhotoBookkeepingRequest {
  id: string
  /** "销售单据" or "进货单据". */
  workContent?: string | null
  customerName?: string | null
  /** 0 waiting, 2 under review, 1 booked, 3 void. */
  state?: number | null
  /** JSON text of the photos' addresses. */
  files?: string | null
  workOrder?: string | null
  createTime?: string | null
  successTime?: string | null
}
