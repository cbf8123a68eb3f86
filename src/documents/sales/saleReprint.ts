/** The receipt of a stored sale. */
import { amountOf } from '../../cart/lines'
import { decimal, ToMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { afterDeposit } from '../../money/settlement'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind } from '../../receipts/kind'
import { prescriptionNotes } from '../../receipts/notes'
import type { ReceiptContent } from '../../receipts/receipt'
import { type ReceiptFlags, xiaopiaoData_xiaoshou } from '../../receipts/settings'
import type { SaleDocumentInfo, SaleLine } from '../records'
import { closingValues, priceTitleOf, printedAmount, printedName, printedRemark, settledValues } from '../reprint'
import { saleLines, soldCount } from './saleLines'

/**
 * The sale may be left out, as it serves only to choose the price title. `settings` is a function,
 * so the stored receipt settings are read when it is called and a change to them is picked up.
 */
export const saleReprint = (sale?: SaleDocumentInfo): ReceiptKind => ({
  prescription: 'storedNotes',
  type: 1,
  settings: () => xiaopiaoData_xiaoshou(receiptsKeys.saleXiaopiao.get()),
  leftOut: ['小票数'],
  priceTitle: priceTitleOf(sale),
  bluetoothCall: 'print',
})

/**
 * Prints the sale as it was made, with returns noted beside the count: 3 held and 2 returned print
 * as '5(-2)'. The amount is the full sold count times `goodsPrice`, not the deal price, so it does
 * not shrink after a return. For a gift the word replaces both prices and the amount is 0.
 */
function printedLine(line: SaleLine) {
  const count = soldCount(line)
  const returned = decimal(line.returnQuantity)
  return {
    GoodsName: printedName(line),
    Quantity: returned.eq(0) ? `${count}` : `${count}(-${returned})`,
    OriginalPrice: line.isGift ? '赠品' : ToMoney(line.originalPrice, false),
    goodsPrice: line.isGift ? '赠品' : ToMoney(line.goodsPrice, false),
    memberAmount: ToMoney(line.isGift ? 0 : amountOf({ price: line.goodsPrice, count }), false),
    SpecPackage: line.specifications ?? '',
    useMedication: line.useMedication ?? '',
  }
}

/**
 * Later spreads and fields win over earlier ones of the same name, so the order matters. Phone and
 * address use `||` to print '--' for an empty text too. An `uppaidAmount` that is missing or 0
 * skips `afterDeposit` and goes to `printedAmount` as it is, which keeps a missing amount blank
 * instead of turning it into a figure.
 */
export const saleReprintContent = (sale: SaleDocumentInfo, settings: ReceiptFlags): ReceiptContent => ({
  values: {
    ...settledValues(sale),
    ...closingValues(settings),
    OrderTypeName: words`${sale.orderTypeName}小票`,
    StoreMemberName: sale.storeMemberName ?? '',
    StoreMemberPhone: sale.storeMemberPhone || '--',
    StoreMemberAddress: sale.storeMemberAddress || '--',
    SalemanName: sale.salemanName ?? '',
    SalemanPhone: sale.salemanPhone ?? '',
    TotalAmount: printedAmount(sale.totalAmount),
    MemberAmount: printedAmount(sale.memberAmount),
    ActualDepositAmount: ToMoney(sale.actualDepositAmount),
    TotalDiscountAmount: ToMoney(sale.totalDiscountAmount),
    UppaidAmount: printedAmount(sale.uppaidAmount && afterDeposit(sale.uppaidAmount, sale.actualDepositAmount)),
  },
  listGoods: saleLines(sale).map(printedLine),
  remark: printedRemark(sale),
  qrUrl: sale.qrUrl ?? '',
  notes: prescriptionNotes(sale),
})
