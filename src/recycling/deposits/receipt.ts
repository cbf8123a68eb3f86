/** A refund is printed on the template of a sale. */
import { amountOf } from '../../cart/lines'
import { type Amount, decimal, ToMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { printedName } from '../../documents/reprint'
import { saleReprintContent } from '../../documents/sales/saleReprint'
import type { ReceiptContent } from '../../receipts/receipt'
import type { ReceiptFlags } from '../../receipts/settings'
import type { DepositRefundDocument, DepositRefundLine } from './records'

/**
 * The amount is that of the full quantity, whatever has been returned: 5 pieces at 0.5 with 2
 * returned print as 5(-2) and 2.50.
 */
function printedLine(line: DepositRefundLine) {
  const { quantity, returnQuantity, goodsPrice } = line
  // A gift is told by this text alone. Both of its prices give way to the word, and its amount is
  // reckoned as 0.
  const isGift = line.giftName === '赠品'
  return {
    GoodsName: printedName(line),
    Quantity: returnQuantity ? words`${quantity}(-${returnQuantity})` : words`${quantity}`,
    OriginalPrice: isGift ? '赠品' : ToMoney(line.originalPrice, false),
    goodsPrice: isGift ? '赠品' : ToMoney(goodsPrice, false),
    memberAmount: ToMoney(isGift ? 0 : amountOf({ price: goodsPrice, count: quantity }), false),
    SpecPackage: line.specifications ?? '',
  }
}

/**
 * Zero leaves its place on the receipt empty instead of printing 0.00.
 */
const unlessZero = (amount: Amount) => (decimal(amount).eq(0) ? '' : ToMoney(amount))

export function refundReceipt(refund: DepositRefundDocument, settings: ReceiptFlags): ReceiptContent {
  const asSale = saleReprintContent({ ...refund, orderTypeName: '退押金', remark: '' }, settings)
  // The order matters here: the refund's two sums and its own lines come after the spreads, and so
  // replace what the sale's content holds under those names. Without orderDepositGoods the list is
  // empty.
  return {
    ...asSale,
    values: {
      ...asSale.values,
      ActualDepositAmount: unlessZero(refund.actualDepositAmount),
      TotalDiscountAmount: unlessZero(refund.totalDiscountAmount),
    },
    listGoods: (refund.orderDepositGoods ?? []).map(printedLine),
  }
}
