import type { SortChoice } from '../cart/sort'
import { flow } from '../core/storage/flow'
import { chosenLines, drafts, flag, perSession, persistent, record, text } from '../core/storage/keyForms'
import type { SupplierChoice } from '../stock/records'
import type { LeftOrder } from './order/order'
import type { PurchaseLine } from './records'

export const purchaseKeys = {
  ...persistent({
    /** How the picker orders its goods, from the next load on. */
    purchaseSortStorage: record<SortChoice>('type', 'sort'),
    /** The receipt switch, set on the order screen. */
    jhOrderPrintShow: flag,
  }),
  ...perSession({
    /** The purchase cart: written when the picker goes forward, and at each change on the order screen. */
    categoryGWC: chosenLines<PurchaseLine>('id', 'number'),
    /** Chosen on the supplier picker; removed with the order. */
    gystext: record<SupplierChoice>('id'),
    /** Written by no page, and removed with the order. */
    gyssupplierid: text,
    gyszhzje: text,
    seachgoodscode: text,
  }),
}

/** A purchase ends when it is booked or given up, or when its cart is begun anew. */
export const purchaseFlow = flow('purchase')

/** What was set on the order screen, for a run of that flow. */
export const purchaseDrafts = drafts({
  /** The cart as the picker has it that adds to an order, which takes it over when the picker goes forward. */
  purchasePicked: chosenLines<PurchaseLine>('id', 'number'),
  purchaseTyped: record<LeftOrder>('discount', 'paid', 'dates'),
  purchaseWarehouse: text,
  purchaseTime: text,
})
