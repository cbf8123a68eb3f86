/** What can be done with a stored sale, from its row or its page. */

import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { saleDocShareBaseUrl } from '../../core/settings'
import { isAnonymous } from '../buyer'
import type { SaleDocumentInfo } from '../records'
import { hasZeroMarkup, leftDebt } from './saleLines'

/**
 * Shared by the sale list and the return page, so both load a sale from the same place.
 */
export const saleInfoPath = '/api/RetailSalesOrder/Info'

export const startReturn = (id: string) => open('xiaoshou_xiaoshoudanju_lsth_ddsp', { id })

/** Why a cancelled sale can be paid back in cash only, if that is so. */
export type CashOnlyRule = (sale: SaleDocumentInfo) => string | undefined

/**
 * The rule answers with the sentence to show, and undefined means that the way of refund is free.
 * One zero-markup line is enough to bind the whole sale.
 */
export const anonymousOrZeroMarkup: CashOnlyRule = sale =>
  isAnonymous(sale) || hasZeroMarkup(sale) ? '匿名用户或者零差价商品仅支持现金退款' : undefined

export const anonymousOnly: CashOnlyRule = sale => (isAnonymous(sale) ? '匿名用户仅支持现金退款' : undefined)

/**
 * Gathers what the cancellation dialog needs from the full sale, not from its row. The rule is
 * applied here, so `cashOnly` is already a text or undefined. `owes` is true for a negative
 * `uppaidAmount`, as with -6.
 */
export const saleCancellation = (sale: SaleDocumentInfo, cashOnly: CashOnlyRule) => ({
  url: '/api/RetailSalesOrder/Cancel',
  id: sale.id,
  title: '请选择退款方式',
  subject: [sale.storeMemberName, sale.storeMemberPhone, sale.orderNo].filter(Boolean).join(' '),
  amounts: sale,
  cashOnly: cashOnly(sale),
  owes: leftDebt(sale),
  since: sale.createTimeStr,
})

/**
 * The link carries a signature fetched for this sale. Without one, or where the host offers no
 * sharing, nothing is shared and no message is shown from here.
 */
export async function shareSaleDocument(id: string) {
  const url = `/Api/RetailSalesOrder/GetSign?OrderId=${encodeURIComponent(id)}`
  const { data: sign } = await $http<string>({ url, loading: true, lostMsg: '' })
  const link = `${saleDocShareBaseUrl}/saleDoc/${encodeURIComponent(id)}/1/${encodeURIComponent(sign ?? '')}`
  if (sign) host()?.WxShareSomething?.(link, '销售单据分享', '点击链接查看订单详情')
}
