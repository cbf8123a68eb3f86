import { json, list, perSession } from '../core/keyForms'
import type { ReturnLine } from './saleReturns/returnLines'

export const documentKeys = perSession({
  /** The time of the document whose cancellation was last opened, or of the sale last shown. */
  creatTimeObj: json<string>(value => typeof value === 'string'),
  /** What comes back from a sale, between its picker and its confirmation; removed when that is booked or given up. */
  lingshowgoods: list<ReturnLine>('id', 'goodsId', 'nowIndex', 'spsl'),
})
