/** What the receipt of a purchase says. */
import { amountOf } from '../../cart/lines'
import { type Amount, ToMoney, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind } from '../../receipts/kind'
import type { ReceiptContent } from '../../receipts/receipt'
import { type ReceiptFlags, xiaopiaoData_xiaoshou } from '../../receipts/settings'
import type { PurchaseOrderRequest } from '../../stock/buying/purchaseOrder'
import type { SupplierChoice } from '../../stock/records'

/**
 * What submitPurchaseOrder returns. The receipt is written from the request as it was sent, so it
 * still holds after the order has been cleared.
 */
export interface BookedPurchase {
  request: PurchaseOrderRequest
  supplier: SupplierChoice
  orderNo: string
  qrUrl: string
}

/**
 * Used twice, as a value of the content and as the receipt's own line, so both read alike.
 */
const OrderTypeName = '进货小票'

export const purchaseReceipt: ReceiptKind = {
  type: 5,
  // Read at each call, so a changed setting counts from the next receipt on.
  settings: () => xiaopiaoData_xiaoshou(receiptsKeys.jhXiaopiao.get()),
  leftOut: ['小票数'],
  ownLines: { 单据类型: () => ({ Value: OrderTypeName, IsCustom: false }) },
  prescription: 'heading',
  debtCopies: 'settings',
  bluetoothCall: 'print',
}

/**
 * Everything may be absent, so that lines less complete than those of a request can be printed
 * too.
 */
interface PrintedLine {
  goodsName?: string
  specPackage?: string | null
  quantity?: number | string | null
  costPrice?: Amount
  isGift?: boolean | null
}

/**
 * A gift prints 赠品 in place of both price and amount. A bought line of 3 at 2.5 prints its unit
 * price and the amount 7.5; an absent count prints as nothing.
 */
export const printedPurchaseLine = ({ goodsName, specPackage, quantity, costPrice, isGift }: PrintedLine) => ({
  GoodsName: words`${goodsName}[${specPackage}]`,
  Quantity: quantity ?? '',
  BaseGoodsPurchasePrice: isGift ? '赠品' : ToMoney(costPrice, false),
  GoodsPurchasePrice: isGift ? '赠品' : ToMoney(amountOf({ price: costPrice, count: quantity }), false),
})

/**
 * Turns a booked purchase into the named values and goods lines of the receipt.
 */
export function receiptContent(
  { request, supplier, orderNo, qrUrl }: BookedPurchase,
  settings: ReceiptFlags,
): ReceiptContent {
  const address = supplier.storeSupplierAddress
  // The order time is cut at its first dot, which drops fractions of a second. A negative
  // uppaidAmount is a debt: -20 sets `owes`, while 0 or 5 does not.
  return {
    values: {
      OrderTypeName,
      OrderNo: orderNo,
      StoreSupplierName: supplier.supplierName,
      StoreSupplierPhone: supplier.phone ?? '',
      StoreSupplierContactName: supplier.contactName ?? '',
      StoreSupplierAddress: address === '' ? '--' : (address ?? ''),
      CreateTimeStr: request.orderTime.split('.')[0],
      TotalAmount: toThousands(request.totalAmount),
      TotalDiscountAmount: toThousands(request.totalDiscountAmount),
      AccountDeductibleAmount: toThousands(request.accountDeductibleAmount),
      PayAmount: toThousands(request.payAmount),
      ActualPayAmount: toThousands(request.actualPayAmount),
      UppaidAmount: toThousands(request.uppaidAmount),
      remark: request.remark,
      strWelcome: settings.thkLabel ?? '',
      telPhone: settings.phone ?? '',
    },
    listGoods: request.orderPurchaseGoods.map(printedPurchaseLine),
    remark: request.remark,
    qrUrl,
    owes: request.uppaidAmount < 0,
  }
}
