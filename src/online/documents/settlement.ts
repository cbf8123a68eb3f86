/** An online order becomes a sale or a purchase of the store that accepts it: the amounts, and the two bodies. */
import { amountOf } from '../../cart/lines'
import { cents, decimal, sumOf, ToMoney, toMoney } from '../../core/values/money'
import { type Bill, type MoneyFields, settle } from '../../money/settlement'
import type { Salesman } from '../../sale/checkout/checkoutState'
import type { OnlineOrderRecord } from './records'

/** Where a button stands; the two send a few things differently. */
export type Place = 'list' | 'detail'

/** Which of the two amounts of a sale may be typed. */
export type OpenAmounts = (order: OnlineOrderRecord) => Record<'discount' | 'paid', boolean>

export const unlessUnpaidInWebShop: OpenAmounts = ({ isPripheryStore, isOnLinePay }) => {
  const isOpen = !isPripheryStore || Boolean(isOnLinePay)
  return { discount: isOpen, paid: isOpen }
}

export const unlessPaidOnline: OpenAmounts = ({ isOnLinePay, totalDiscountAmount }) => ({
  discount: !isOnLinePay && decimal(totalDiscountAmount).lte(0),
  paid: !isOnLinePay,
})

/** With the discount that the order came with. */
export function amountDue(order: OnlineOrderRecord, place: Place) {
  const named = decimal(order.payAmount)
  return place === 'list' && !named.eq(0)
    ? named
    : cents(decimal(order.totalAmount).minus(decimal(order.totalDiscountAmount)))
}

/** A typed discount replaces the order's own. */
export const billOf = (order: OnlineOrderRecord, place: Place): Bill => ({
  total: amountDue(order, place).plus(decimal(order.totalDiscountAmount)),
  balance: 0,
})

/**
 * What a store on account has left open is not paid: the amount paid, the amount due and the debt always agree. A farmer
 * pays an order of the web shop as he gets it.
 */
export function firstAmounts(order: OnlineOrderRecord, place: Place): MoneyFields {
  const due = amountDue(order, place)
  const paid = order.isPripheryStore ? due : due.plus(decimal(order.uppaidAmount))
  return {
    discount: ToMoney(order.totalDiscountAmount, false),
    payType: 2,
    paid: ToMoney(paid.gt(0) ? paid : 0, false),
  }
}

interface Terms {
  /** Of the new document. */
  id: string
  wareHouseId: string
}

/** Removed lines go along. */
const linesOf = ({ detailsList }: OnlineOrderRecord, wareHouseId: string) =>
  (detailsList ?? []).map(line => ({ ...line, goodsId: line.targetGoodsId, wareHouseId }))

export type PurchaseSettlement = ReturnType<typeof purchaseSettlement>

export const purchaseSettlement = (order: OnlineOrderRecord, { id, wareHouseId }: Terms) => ({
  id,
  onlineOrderId: order.id,
  isSms: false,
  bindUserId: order.sourceStoreId,
  storeSupplierId: order.sourceMemberId,
  totalAmount: sumOf([order.payAmount, order.totalDiscountAmount]).toNumber(),
  payAmount: order.payAmount,
  totalDiscountAmount: order.totalDiscountAmount,
  actualPayAmount: order.actualPayAmount,
  uppaidAmount: order.uppaidAmount,
  remark: order.remark,
  orderTime: order.orderTime,
  createName: order.createName,
  supplierAccountAmount: order.accountAmount,
  orderPurchaseGoods: linesOf(order, wareHouseId).map(line => ({ ...line, costPrice: line.goodsPrice })),
})

export type SaleSettlement = ReturnType<typeof saleSettlement>

export function saleSettlement(
  order: OnlineOrderRecord,
  { id, wareHouseId, place, salesman, money }: Terms & { place: Place; salesman: Salesman; money: MoneyFields },
) {
  const { payAmount, uppaidAmount } = settle(billOf(order, place), money)
  const lines = linesOf(order, wareHouseId)
  const sumOfLines = sumOf(lines.map(line => cents(amountOf({ price: line.goodsPrice, count: line.quantity }))))
  return {
    ...order,
    id,
    onlineOrderId: order.id,
    salemanName: salesman.userName,
    salemanPhone: salesman.phone,
    salesmanId: salesman.id,
    isSms: false,
    storeMemberId: order.sourceMemberId,
    storeMemberName: order.sourceMemberName,
    saleGoods: lines.map(line => ({ ...line, memberAmount: line.goodsPrice, originalAmount: line.goodsPrice })),
    memberAmount: (place === 'list' ? amountDue(order, place) : sumOfLines).toNumber(),
    payStartAccountDeductibleAmount: order.accountAmount,
    isScore: false,
    isFullDeduction: false,
    isPublicFormula: false,
    payType: '现金',
    payAmount,
    totalDiscountAmount: toMoney(money.discount),
    actualPayAmount: toMoney(money.paid),
    uppaidAmount,
  }
}
