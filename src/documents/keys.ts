import { flow } from '../core/storage/flow'
import {
  anyRecord,
  asWritten,
  chosenLines,
  drafts,
  flag,
  jsonText,
  perSession,
  persistent,
  record,
  text,
} from '../core/storage/keyForms'
import type { SupplierChoice } from '../stock/records'
import type { ReturnCartLine } from './purchaseReturns/returnCart'
import type { ReturnLine } from './saleReturns/returnLines'

/** The marks of these lines' goods are kept as texts; reading makes flags of them again. */
const returnCart = {
  ...chosenLines<ReturnCartLine>('id', 'goodsId', 'quantity'),
  write: (lines: ReturnCartLine[]) =>
    JSON.stringify(lines, (name, value) =>
      typeof value === 'boolean' && name !== 'notShowPrice' ? String(value) : value,
    ),
}

/** Whether a line is a gift is kept as a text, too. */
const saleReturn = {
  ...chosenLines<ReturnLine>('id', 'nowIndex', 'spsl'),
  write: (lines: ReturnLine[]) => JSON.stringify(lines.map(line => ({ ...line, isGift: line.isgift }))),
}

export const documentKeys = {
  ...persistent({
    /** The receipt switch of a return to a supplier. */
    jhthOrderPrintShow: flag,
  }),
  ...perSession({
    /** The time of the document whose cancellation was last opened, or of the sale last shown. */
    creatTimeObj: jsonText,
    /** The time of the purchase last shown. */
    purchaseCreatTimeObj: jsonText,
    /** What comes back from a sale, between its picker and its confirmation; removed when that is booked or given up. */
    lingshowgoods: saleReturn,
    /** To whom goods go back; removed with `categorytuihuo`. */
    thgystext: record<SupplierChoice>('id'),
  }),
}

export const listDrafts = drafts({
  /** What the filter panel of the list of that name showed as it was left for a picker; the way back takes it up. */
  filterChoices: asWritten(anyRecord<object>()),
})

/** One for all that use `categorytuihuo`. A return or transfer ends when it is booked or given up, or when its cart is begun anew. */
export const purchaseReturnFlow = flow('purchaseReturn')

export const returnDrafts = drafts({
  /** What leaves for a supplier or a branch, for the picker of that name; removed when it is booked or given up. */
  categorytuihuo: returnCart,
  /**
   * The cart of a picker that was opened to add to an order, for that run. The order takes it over when the picker goes
   * forward.
   */
  returnPicked: returnCart,
  /** What was set on its confirmation, for a run of that flow. */
  purchaseReturnTyped: record<{ refundMethod: string; remark: string }>('refundMethod', 'remark'),
  purchaseReturnTime: text,
  /** What was set on the confirmation of a sale's return, for the sale of that id. It goes with `lingshowgoods`. */
  saleReturnTyped: anyRecord<{ refundMethod?: string; remark?: string; prints?: boolean }>(),
  saleReturnTime: text,
})
