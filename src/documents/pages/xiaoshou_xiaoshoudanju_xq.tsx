/*
 * Shows one sale with what may be done to it: share, print, return goods, cancel. `useDocument`
 * loads the sale, `saleSheet` turns it into the contents of the page, and `actionsOf` picks the
 * actions by its state and by how the page was reached. After a cancellation a local flag
 * overrides the loaded state while the sale is read again. In guide mode a tour is shown instead.
 */
import { useState } from 'react'
import { getSearchParams } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { useReceipt } from '../../receipts/useReceipt'
import { uiKeys } from '../../ui/keys'
import { useCancellation } from '../cancellation'
import { type DocumentAction, DocumentDetail } from '../detail/DocumentDetail'
import { useDocument } from '../detail/useDocument'
import { documentKeys } from '../keys'
import { CANCELLED, PARTLY_RETURNED, type SaleDocumentInfo } from '../records'
import { anonymousOrZeroMarkup, saleCancellation, shareSaleDocument, startReturn } from '../sales/saleActions'
import { saleReprint, saleReprintContent } from '../sales/saleReprint'
import { saleSheet } from '../sales/saleSheet'
import { SaleDetailTour } from '../sales/tour'

const title = '销售单据详情'

export default () => (uiKeys.isGuide.get() ? <SaleDetailTour title={title} /> : <SaleDetail />)

function SaleDetail() {
  const { branchStoreId, type, source } = getSearchParams()
  const isFromStatistics = type === 'zeroPrice'
  // Each load also stores the sale's creation time under `creatTimeObj`, as an empty string if the
  // sale has none.
  const document = useDocument<SaleDocumentInfo>('/Api/RetailSalesOrder/Info', {
    onLoad: sale => documentKeys.creatTimeObj.set(sale.createTimeStr ?? ''),
  })
  // The kind of receipt depends on the sale, so it is chosen anew at each render; before the sale
  // has come, `info` is still empty.
  const receipt = saleReprint(document.info)
  const print = useReceipt(receipt)
  const cancel = useCancellation()
  // Shown at once, and also when the sale cannot be loaded again.
  const [isCancelled, setCancelled] = useState(false)

  // A cancellation that did not go through leaves the page as it was. After one that did, the flag
  // is set before the reload starts.
  async function cancelSale(sale: SaleDocumentInfo) {
    const terms = saleCancellation(sale, anonymousOrZeroMarkup)
    if (!(await cancel({ ...terms, timeLabel: '开单时间：', reload: document.load }))) return
    setCancelled(true)
    document.load()
  }

  // No actions for a sale opened from the statistics or from `intelligentAccountingList`, nor for
  // one with an online order id. A partly returned sale offers only a further return, now as the
  // primary button; state 1 offers return and cancellation; other states offer nothing.
  function actionsOf(sale: SaleDocumentInfo): DocumentAction[] {
    if (isFromStatistics || source === 'intelligentAccountingList' || sale.onlineOrderId) return []
    // Keeps the buttons visible when the address names a branch, but a tap then shows a message
    // instead of acting.
    const ifOwn = (act: () => unknown) => () => (branchStoreId ? toast('主店无法操作分店单据') : act())
    const giveBack = { text: '零散退货', run: ifOwn(() => startReturn(sale.id)) }
    if (sale.orderState === PARTLY_RETURNED) return [{ ...giveBack, color: 'primary' }]
    return sale.orderState === 1 ? [giveBack, { text: '撤销订单', run: ifOwn(() => cancelSale(sale)) }] : []
  }

  return (
    <DocumentDetail title={title} document={document}>
      {loaded => {
        // A copy, so the loaded sale stays unchanged. Everything below uses `sale` and not
        // `loaded`, so that sheet, print and actions agree on the state.
        const sale = isCancelled ? { ...loaded, orderState: CANCELLED } : loaded
        return {
          ...saleSheet(sale),
          tools: [
            { text: '分享', run: () => shareSaleDocument(sale.id) },
            !isFromStatistics && { text: '打印', run: () => print(saleReprintContent(sale, receipt.settings())) },
          ],
          actions: actionsOf(sale),
        }
      }}
    </DocumentDetail>
  )
}
