/** A pesticide that is banned, or whose use is restricted. */
export interface ListedPesticide {
  goodsName?: string | null
  goodsNameEng?: string | null
  /** Where a restricted one may not be used. */
  corp?: string | null
  noticeNo?: string | null
}

export interface Article {
  id: string
  title?: string | null
  /** A short summary; in lists only. */
  contentDescription?: string | null
  createTimeStr?: string | null
  viewCount?: number | null
  /** Rich text; not in lists. */
  content?: string | null
}

export interface ArticleCategory {
  id: string
  name?: string | null
}

export interface LoanProduct {
  id: string
  advertisingName?: string | null
  advertisingImage?: string | null
  advertisingStartDate?: string | null
  advertisingEndDate?: string | null
  readCount?: number | null
  /** Rich text, and where the loan is applied for; not in lists. */
  advertisingContent?: string | null
  advertisingAddress?: string | null
}
