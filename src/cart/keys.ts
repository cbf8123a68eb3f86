import { list, perSession, record } from '../core/keyForms'
import type { StockLine } from '../stock/records'
import type { GiftLine } from './records'

export const cartKeys = perSession({
  /** The gifts of a retail sale, which go with their lines; also those that a purchase has yet to take into its cart. */
  xs_ls_zp: list<GiftLine>('id', 'goodsName', 'selectCount', 'giftGoodsParentId'),
  /** The goods picked as a gift, until the gift form has taken or dropped it. */
  addZengPing: record<StockLine>('id', 'goodsName'),
})
