/** A return to a supplier as the server books it. */
import { cents, toMoney } from '../../core/values/money'
import { computeShoppingCart } from './cartTotals'
import type { ReturnCartLine } from './returnCart'

/**
 * `refundMethod` holds a number as text, such as '1', and goes out as the number 1.
 */
export interface ReturnTerms {
  storeSupplierId: string
  refundMethod: string
  remark: string
  orderTime: string
}

export type PurchaseReturnRequest = ReturnType<typeof purchaseReturnRequest>

/**
 * The goods are all booked under the warehouse of the first line, so a cart must never mix
 * warehouses.
 */
export function purchaseReturnRequest(lines: ReturnCartLine[], terms: ReturnTerms) {
  const { ListGoods, TotalMoney } = computeShoppingCart(lines)
  // Rounding happens once, on the sum: 2 × 12.50 plus 1.5 × 3.333 is 29.9995 and is booked as 30,
  // while the line still sends 3.333.
  const total = cents(TotalMoney).toNumber()
  return {
    totalAmount: total,
    actualAmount: total,
    storeSupplierId: terms.storeSupplierId,
    refundMethod: Number(terms.refundMethod),
    returnGoods: ListGoods.map(line => ({
      wareHouseId: lines[0].wareHouseId,
      goodsId: line.goodsId,
      quantity: Number(line.quantity),
      goodsPrice: toMoney(line.oldPrice),
      goodsName: line.goodsname,
      specPackage: line.specifications,
      isGift: false,
      goodsReturnPrice: toMoney(line.costPrice),
      goodsSort: 0,
    })),
    remark: terms.remark,
    orderTime: terms.orderTime,
  }
}
