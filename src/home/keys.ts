import { perSession, persistent, record, text } from '../core/keyForms'
import type { DistributorShortage, HomeAnswers } from './records'

export const homeKeys = {
  ...persistent({
    // Written by the home page at each visit.
    /** The store's address, position and region names, joined by "&&". */
    address: text,
  }),
  ...perSession({
    /** What the home page last showed; the next visit begins with it. */
    homeAnswers: record<HomeAnswers>('userId', 'day'),
    /** Goods that a distributor runs short of, for the distribution sale to him. */
    transGoods: record<{ warnGoods: DistributorShortage['getGetStoreGoodsListEntities']; disId: string }>(
      'warnGoods',
      'disId',
    ),
  }),
}
