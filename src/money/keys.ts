import { kept } from '../core/keys'
import { chosenLines, drafts, list, perSession, record, text, unsettledEntry } from '../core/storage/keyForms'
import type { MemberRecord } from '../members/records'
import type { AccountSummary, CreditBillEntry } from './accounts/records'
import type { Charge } from './collection/records'
import type { ScoreCartLine, ScoreGoodsRecord } from './mall/records'

export const moneyKeys = perSession({
  /** The account that was tapped in a list, for its entries and its entry form. */
  wdzk_selectVip: record<AccountSummary>('storeMemberId'),
  wdzk_selectgys: record<AccountSummary>('storeMemberId'),
  /** The entry that was tapped, with its amounts as they are shown. */
  wdzk_vip_detail: record<CreditBillEntry>('orderNo'),
  wdzk_detail: record<CreditBillEntry>('orderNo'),

  /** The mall's cart, and the member for whom it went on to the order. Both go with the exchange, or when it is given up. */
  scoreGoods: chosenLines<ScoreCartLine>('id', 'saleCount'),
  score_memeber: record<MemberRecord>('id'),
  /** The goods whose detail is opened. */
  scoreGoodsDetail: record<ScoreGoodsRecord>('id'),
})

/** The remark on the mall's order, for the member of that id. It goes with the cart. */
export const mallDrafts = drafts({ exchangeRemark: text })

/** An exchange in the mall was made or given up. The cart of a sale that waits meanwhile is none of its business. */
export function forgetExchange() {
  moneyKeys.scoreGoods.remove()
  moneyKeys.score_memeber.remove()
  mallDrafts.exchangeRemark('').remove()
}

/** The store's charges that may be paid and are not booked yet: written before the charge is sent, removed by `collection/`. */
export const openCollections = () =>
  unsettledEntry(`collections${kept.storeId.get() ?? ''}`, list<Charge>('id', 'url', 'money', 'body'))
