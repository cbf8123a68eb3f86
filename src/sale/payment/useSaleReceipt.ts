/*
 * Describes the receipts of retail and wholesale and prints a booked sale on them. The hook is
 * given one description and returns a function that gathers the values, goods, remark and notes
 * from the sale, and the code to print from the booked order. It holds no state of its own, so the
 * same function serves one sale after another.
 */
import { isPassing } from '../../members/buyer'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind, ReceiptValues } from '../../receipts/kind'
import { xiaopiaoData_xiaoshou } from '../../receipts/settings'
import { useReceipt } from '../../receipts/useReceipt'
import { printedNote } from '../note/note'
import type { BookedOrder } from './payment'
import { type PrintedSale, saleReceiptGoods, saleReceiptValues } from './saleReceipt'

export interface SaleReceipt extends ReceiptKind {
  /** Printed as the kind of the document. */
  name: string
  /** Values that this kind of order books otherwise than its checkout works them out. */
  ownValues?(sale: PrintedSale): ReceiptValues
}

export const retailReceipt: SaleReceipt = {
  name: '零售小票',
  type: 1,
  // A function, so the saved setting is read when the settings are asked for and not when this
  // module loads.
  settings: () => xiaopiaoData_xiaoshou(receiptsKeys.saleXiaopiao.get()),
  priceTitle: '会员价',
  prescription: 'notes',
  debtCopies: 'template',
  bluetoothCall: 'print',
}

/**
 * Whatever is not named here follows the retail receipt, so a change to its settings, type or
 * copies reaches wholesale too.
 */
export const wholesaleReceipt: SaleReceipt = {
  ...retailReceipt,
  name: '批发小票',
  priceTitle: '批发价',
  prescription: 'ordinary',
}

/** Prints the sales of a checkout. */
export function useSaleReceipt(receipt: SaleReceipt) {
  const print = useReceipt(receipt)
  // Later values win: `ownValues` overrides the common values, and those override `OrderTypeName`.
  // A negative `uppaidAmount` counts as a debt only for a buyer who is not passing: -5 owes for a
  // known buyer, but not for a passing one.
  return (sale: PrintedSale, booked: BookedOrder) =>
    print({
      values: { OrderTypeName: receipt.name, ...saleReceiptValues(sale, booked), ...receipt.ownValues?.(sale) },
      listGoods: saleReceiptGoods(sale),
      remark: sale.state.remark,
      qrUrl: booked.qrUrl,
      owes: sale.totals.uppaidAmount < 0 && !isPassing(sale.state.buyer),
      notes: printedNote(sale.order),
    })
}
