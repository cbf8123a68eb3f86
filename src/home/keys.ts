import { flag, perSession, persistent, record, text } from '../core/keyForms'
import type { DistributorShortage, HomeAnswers } from './records'

export const homeKeys = {
  ...persistent({
    /** When the splash advert was last shown, whoever was signed in. */
    splashAdTime: text,
  }),
  ...perSession({
    /** What the advert service and the app's configuration last said: the page is laid out for it before they answer. */
    hasBanners: flag,
    showChat: flag,
    /** What the home page last showed; the next visit begins with it. */
    homeAnswers: record<HomeAnswers>('userId', 'day'),
    /** Goods that a distributor runs short of, for the distribution sale to him. */
    transGoods: record<{ warnGoods: DistributorShortage['getGetStoreGoodsListEntities']; disId: string }>(
      'warnGoods',
      'disId',
    ),
  }),
}
