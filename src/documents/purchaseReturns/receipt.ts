/** The receipt of a return to a supplier: as it is printed at once, and again from the stored document. */
import { amountOf } from '../../cart/lines'
import { ToMoney, toThousands } from '../../core/values/money'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind } from '../../receipts/kind'
import type { ReceiptContent } from '../../receipts/receipt'
import { type ReceiptFlags, xiaopiaoData_tuihuo } from '../../receipts/settings'
import type { SupplierChoice } from '../../stock/records'
import { supplierContent } from '../purchases/reprint'
import type { PurchaseReturnDocumentInfo } from '../records'
import { printedAmount, printedName } from '../reprint'
import type { PurchaseReturnRequest } from './request'

const OrderTypeName = '进货退货小票'

export const purchaseReturnReceipt: ReceiptKind = {
  type: 6,
  // A function, so the stored settings are read when a receipt needs them and not when the module
  // loads.
  settings: () => xiaopiaoData_tuihuo(receiptsKeys.jhthXiaopiao.get()),
  leftOut: ['小票数'],
  ownLines: {
    // Relies on OrderTypeName being among the values, where reprint puts it; without it String
    // would print "undefined".
    单据类型: (_, values) => ({ Value: String(values.OrderTypeName), IsCustom: false }),
    摘要: ({ text }) => ({ Value: text ?? '', IsCustom: false }),
  },
  prescription: 'heading',
  debtCopies: 'settings',
  bluetoothCall: 'print',
}

/**
 * Builds the content from a document, be it a stored one or the one that firstPrint puts together.
 * The sum of a line uses the return price: 3 pieces bought at 10 and returned at 8 give 24, not
 * 30. A document without goods gives an empty list.
 */
export const reprint = (info: PurchaseReturnDocumentInfo, settings: ReceiptFlags): ReceiptContent => ({
  ...supplierContent(info, settings, {
    OrderTypeName,
    refundMethodName: info.refundMethodName ?? '',
    totalAmount: printedAmount(info.totalAmount),
    returnAmount: printedAmount(info.returnAmount),
  }),
  listGoods: (info.purchaseReturnGoods ?? []).map(line => ({
    GoodsName: printedName(line),
    Quantity: line.quantity ?? '',
    goodsPurchasePrice: ToMoney(line.goodsPurchasePrice, false),
    goodsRetrunPrice: ToMoney(line.goodsRetrunPrice, false),
    goodsSumPrice: ToMoney(amountOf({ price: line.goodsRetrunPrice, count: line.quantity }), false),
  })),
})

/**
 * Number and QR address are handed in beside the request; firstPrint spreads them into the
 * document unchanged.
 */
interface BookedReturn extends Pick<PurchaseReturnDocumentInfo, 'orderNo' | 'qrUrl'> {
  request: PurchaseReturnRequest
  supplier: SupplierChoice
}

/** The document as the request describes it, without asking the server for it. */
export function firstPrint({ request, supplier, ...booked }: BookedReturn, settings: ReceiptFlags): ReceiptContent {
  // Puts request and supplier into the shape of a stored document, so that reprint lays out both
  // receipts and a change there reaches the two. The names differ on each side: goodsPrice becomes
  // goodsPurchasePrice, and actualAmount becomes returnAmount. A refundMethod of 1 prints as cash,
  // any other as account.
  const info: PurchaseReturnDocumentInfo = {
    ...booked,
    id: '',
    storeSupplierName: supplier.supplierName,
    storeSupplierPhone: supplier.phone,
    storeSupplierContactName: supplier.contactName,
    storeSupplierAddress: supplier.storeSupplierAddress,
    createTimeStr: request.orderTime,
    totalAmount: request.totalAmount,
    returnAmount: request.actualAmount,
    refundMethodName: request.refundMethod === 1 ? '退现金' : '退账户',
    remark: request.remark,
    purchaseReturnGoods: request.returnGoods.map(line => ({
      goodsName: line.goodsName ?? '',
      specifications: line.specPackage,
      quantity: line.quantity,
      goodsPurchasePrice: line.goodsPrice,
      goodsRetrunPrice: line.goodsReturnPrice,
    })),
  }
  // Takes the notes out, so the first print goes without those that reprint returns.
  const { values, notes: _, ...content } = reprint(info, settings)
  // The values are copied before the zero discount is added, so it also replaces a
  // TotalDiscountAmount that reprint may have set.
  return { ...content, values: { ...values, TotalDiscountAmount: toThousands(0) } }
}
