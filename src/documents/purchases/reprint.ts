/** The receipt of a stored purchase, and what that of a return to its supplier shares with it. */
import { printedPurchaseLine, purchaseReceipt } from '../../purchase/order/receipt'
import type { ReceiptKind, ReceiptValues } from '../../receipts/kind'
import { prescriptionNotes } from '../../receipts/notes'
import type { ReceiptContent } from '../../receipts/receipt'
import type { ReceiptFlags } from '../../receipts/settings'
import type { PurchaseDocumentInfo, SupplierSide } from '../records'
import { closingValues, priceTitleOf, printedAmount, printedRemark, settledValues } from '../reprint'
import { owesSupplier } from './purchaseRules'

/** How a kind of receipt is printed again from its stored document. */
export const reprintOf = (first: ReceiptKind, info?: SupplierSide): ReceiptKind => ({
  ...first,
  prescription: 'storedNotes',
  priceTitle: priceTitleOf(info),
})

/** All but the goods, with the values that are the kind's own. */
export const supplierContent = (
  info: SupplierSide,
  settings: ReceiptFlags,
  own: ReceiptValues,
): Omit<ReceiptContent, 'listGoods'> => ({
  values: {
    ...settledValues(info),
    ...closingValues(settings),
    StoreSupplierName: info.storeSupplierName ?? '',
    StoreSupplierPhone: info.storeSupplierPhone ?? '',
    StoreSupplierContactName: info.storeSupplierContactName ?? '',
    StoreSupplierAddress: info.storeSupplierAddress || '--',
    remark: info.remark ?? '',
    ...own,
  },
  remark: info.remark ?? '',
  qrUrl: info.qrUrl ?? '',
  owes: owesSupplier(info),
  notes: prescriptionNotes(info),
})

export const purchaseReprint = (info?: PurchaseDocumentInfo) => reprintOf(purchaseReceipt, info)

export const purchaseReprintContent = (info: PurchaseDocumentInfo, settings: ReceiptFlags): ReceiptContent => ({
  ...supplierContent(info, settings, {
    OrderTypeName: '进货小票',
    TotalAmount: printedAmount(info.totalAmount),
    MemberAmount: printedAmount(info.memberAmount),
  }),
  remark: printedRemark(info),
  listGoods: (info.purchaseGoods ?? []).map(line =>
    printedPurchaseLine({ ...line, specPackage: line.specifications, costPrice: line.goodsPurchasePrice }),
  ),
})
