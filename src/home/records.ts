import type { SystemNoticeRecord } from '../messages/records'
import type { SalesStatistics } from '../money/reports/records'
import type { Shortage } from '../suppliers/distributors/stock'

/** The servers' last answers for the home page, and whose they are. */
export interface HomeAnswers {
  userId: string
  /** The day of the sales figures. */
  day: string
  sales?: SalesStatistics
  notices?: SystemNoticeRecord[]
  hasUnread?: boolean
}

/** A distributor and the store's goods that he runs short of. */
export interface DistributorShortage {
  storeId: string
  storeName: string
  getGetStoreGoodsListEntities: Shortage[] | null
}
