/*
 * Shows the stored purchases from suppliers and lets the user cancel one from its row.
 * `useSupplierDocuments` supplies the query, the rows and the supplier filter, and `DocumentList`
 * draws them with the columns and actions given here. A cancellation goes through a dialog, and
 * the row leaves the list only after that reports success. While the guide flag is set, a
 * rehearsal takes the place of all this.
 */
import { open } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { words } from '../../core/values/words'
import { uiKeys } from '../../ui/keys'
import { daysFilter } from '../../ui/lists/DateQuery'
import { useCancellation } from '../cancellation'
import { documentKeys } from '../keys'
import { DocumentList } from '../list/DocumentList'
import { cancelledFilter, giftFilter, goodsTypeFilter, useWarehouseFilter } from '../list/filters'
import { CANCELLED, type PurchaseDocumentRow } from '../records'
import { mayCancel, purchaseCancelPath, wasUnderpaid } from './purchaseRules'
import { PurchaseListTour } from './tour'
import { bySupplier, type SupplierQuery, useSupplierDocuments } from './useSupplierDocuments'

interface Props {
  /**
   * Spread over the standard reset values, so a field given here wins.
   */
  alsoResets?: Partial<SupplierQuery>
}

const title = '进货单据'

/**
 * The choice is made outside `Purchases`, so its hooks do not run in the tour and no list is set
 * up there.
 */
export const PurchaseList = (props: Props) =>
  uiKeys.isGuide.get() ? <PurchaseListTour title={title} /> : <Purchases {...props} />

function Purchases({ alsoResets }: Props) {
  // The server gets a single state, either cancelled or 1. The switch itself is dropped from the
  // request by the shared hook.
  const documents = useSupplierDocuments<PurchaseDocumentRow>('/Api/OrderPurchase/List', ({ isCancelled, isGift }) => ({
    orderState: isCancelled ? CANCELLED : 1,
    isGift,
  }))
  const { list, partner, reset } = documents
  const warehouseFilter = useWarehouseFilter()
  const cancel = useCancellation()

  async function showPurchaseCancelDialog(row: PurchaseDocumentRow) {
    // Written before the dialog opens, so it stays set even when the user backs out.
    documentKeys.creatTimeObj.set(row.createTimeStr ?? '')
    const isCancelled = await cancel({
      url: purchaseCancelPath,
      id: row.id,
      title: '是否确认撤销该订单?',
      subject: words`${row.storeSupplierName} ${row.createTimeStr}`,
      amounts: row,
      owes: wasUnderpaid(row),
      timeLabel: '撤单时间：',
      since: row.createTimeStr,
      reload: list.reload,
    })
    // Backing out leaves the list untouched and says nothing.
    if (!isCancelled) return
    success('撤销成功')
    // Taking the row out locally spares a new request and leaves the other rows in place.
    list.remove(({ id }) => id === row.id)
  }

  // `only` admits the states 1 and cancelled, so a row in state 3, partly returned, is not shown.
  return (
    <DocumentList<PurchaseDocumentRow, SupplierQuery>
      {...documents}
      title={title}
      filters={[cancelledFilter, giftFilter, daysFilter, partner.filter, warehouseFilter, goodsTypeFilter]}
      reset={{ ...reset, ...alsoResets }}
      only={({ orderState }) => orderState === 1 || orderState === CANCELLED}
      rows={{
        partner: bySupplier,
        amount: { label: '实付金额', figure: row => row.actualPayAmount },
        total: { label: '应付金额', figure: row => row.payAmount },
        onOpen: ({ id }) => open('jinhuo_jinhuodanju_xiangqing', { id }),
        // A cancelled purchase, or one with an `onlineOrderId`, gets no button.
        actions: row => (mayCancel(row) ? [{ text: '撤销订单', run: () => showPurchaseCancelDialog(row) }] : []),
      }}
    />
  )
}
