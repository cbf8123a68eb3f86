/** A suit as the suit service keeps it. Beside the stock of a warehouse it has other names: `sale/records.ts`. */
export interface SuitRecord {
  id: string
  storeId: string
  name: string
  /** Its tag. */
  goodsClassLabel?: string | null
  /** The retail price. All three are the sums of its parts. */
  price: number
  memberPrice: number
  tradePrice: number
  /** One picture, twice. */
  minImgUrl?: string | null
  maxImgUrl?: string | null
  requestAddGoodsSuitDetails: SuitPart[] | null
}

/** One package level of a goods within a suit. */
export interface SuitPart {
  suitId?: string
  goodsId: string
  goodsName: string
  /** Units in one suit; the editor sends a typed fraction as text, "1.500". */
  quantity: number | string
  /** Retail, member and trade price of one unit. */
  oldPrice: number
  price: number
  wholesalePrice: number
  specMetering?: number | null
  specUnit?: string | null
  /** The unit of a smallest package, "瓶"; what a larger one holds, "20瓶/箱". */
  packageUnit: string
  /** 1 while on the shelf. Only the server says it. */
  state?: number | null
}

/** What the editor holds beside the parts. */
export interface SuitForm {
  suitName: string
  suitLabel: string
  /** Address of the picture. */
  img?: string
}
