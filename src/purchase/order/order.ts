/** A purchase on its order screen: what the clerk sets, what it comes to, and the request that books it. */
import { linesText } from '../../cart/lines'
import type { UserInfo } from '../../core/user'
import { cents, decimal, toMoney } from '../../core/values/money'
import { PESTICIDE } from '../../goods/list/filters'
import {
  type Bill,
  type LeftMoney,
  leftMoney,
  type MoneyFields,
  paidAfter,
  paidInFull,
  resumedMoney,
  settle,
} from '../../money/settlement'
import type { PurchaseOrderRequest, SalePrices } from '../../stock/buying/purchaseOrder'
import type { SupplierChoice } from '../../stock/records'
import { boughtLines } from '../cart'
import { jinhuoShoppingCart } from '../cartTotals'
import type { DatedLine } from '../records'

export interface Order extends MoneyFields {
  lines: DatedLine[]
  supplier?: SupplierChoice
  remark: string
}

export const billOf = ({ lines, supplier }: Order): Bill => ({
  total: cents(jinhuoShoppingCart(lines).TotalMoney),
  balance: supplier?.accountAmount,
})

const matterOf = ({ lines, supplier }: Order) => ({
  partnerId: supplier?.id,
  lines: linesText(boughtLines(lines).map(line => ({ id: line.id, price: line.costPrice, count: line.number }))),
})

/** How the order is settled as it stands. */
export const calculatemoney = (order: Order) => settle(billOf(order), order)

/** The amount rule (优惠金额计算), after a change of lines, discount or deduction. */
export function yhjejs(before: Order, change: Partial<Order>): Order {
  const order = { ...before, ...change }
  return paidAfter(calculatemoney(before), billOf(order), order)
}

/** His account as it stands by now. */
export const renewSupplier = (order: Order, supplier: SupplierChoice): Order =>
  supplier.id === order.supplier?.id ? yhjejs(order, { supplier }) : order

export function openOrder(lines: DatedLine[], supplier?: SupplierChoice): Order {
  const order: Order = { lines, supplier, discount: '0', payType: 2, paid: '0', remark: '' }
  return paidInFull(billOf(order), order)
}

/** What the clerk has set on the order screen, beside the cart. */
export interface LeftOrder extends LeftMoney {
  remark: string
  /** The production dates, by `lineName`. */
  dates: Record<string, string | undefined>
}

const lineName = ({ id, isGift, giftGoodsParentId }: DatedLine) => (isGift ? `${id} with ${giftGoodsParentId}` : id)

export const leftOrder = (order: Order): LeftOrder => ({
  ...leftMoney(billOf(order), order, matterOf(order)),
  remark: order.remark,
  dates: Object.fromEntries(order.lines.map(line => [lineName(line), line.expirationStartDate])),
})

export function resumedOrder(order: Order, left: LeftOrder): Order {
  const matter = matterOf(order)
  // What was typed stays with another supplier too, but his account was not chosen to pay.
  const money =
    left.partnerId === matter.partnerId ? left : { ...left, partnerId: matter.partnerId, payType: 2 as const }
  return {
    ...order,
    ...resumedMoney(billOf(order), money, matter),
    remark: left.remark,
    lines: order.lines.map(line => ({ ...line, expirationStartDate: left.dates[lineName(line)] })),
  }
}

export const exceedsTotal = (order: Order) => decimal(order.discount).gt(decimal(billOf(order).total))

const isPesticide = ({ goodsType, goodsCodeType }: DatedLine) =>
  [goodsType, goodsCodeType].map(Number).includes(PESTICIDE)

/** Where dates are demanded, a pesticide without one takes that of another line of the same goods, given or bought. */
export const withSharedDates = (lines: DatedLine[]): DatedLine[] =>
  lines.map(line => {
    if (!isPesticide(line) || line.expirationStartDate) return line
    const dated = lines.find(other => other.id === line.id && other.expirationStartDate)
    return { ...line, expirationStartDate: dated?.expirationStartDate }
  })

export const lacksProductionDate = (lines: DatedLine[]) =>
  lines.some(line => isPesticide(line) && !line.expirationStartDate)

export const noPrices: SalePrices = {
  retailPrice: 0,
  memberPrice: 0,
  memberDiscount: 0,
  tradePrice: 0,
  tradeDiscount: 0,
}

interface Circumstances {
  user?: UserInfo
  wareHouseId: string
  orderTime: string
  /** Of every goods that is bought, by its id. */
  prices: Map<string, SalePrices>
}

export function purchaseRequest(
  order: Order,
  supplier: SupplierChoice,
  { user, wareHouseId, orderTime, prices }: Circumstances,
) {
  const { payAmount, accountDeductibleAmount, balanceBefore, uppaidAmount } = calculatemoney(order)
  const actualPayAmount = cents(order.paid).toNumber()
  return {
    storeId: user?.storeId,
    storeSupplierId: supplier.id,
    totalAmount: toMoney(billOf(order).total),
    totalDiscountAmount: toMoney(order.discount),
    payAmount,
    accountDeductibleAmount,
    supplierAccountAmount: balanceBefore,
    actualPayAmount,
    uppaidAmount,
    remark: order.remark,
    createId: user?.userId,
    createName: user?.userName,
    isFullDeduction: actualPayAmount === 0 && uppaidAmount === 0,
    orderPurchaseGoods: jinhuoShoppingCart(order.lines).ListGoods.map(line => ({
      wareHouseId,
      goodsId: line.id,
      qrCodeList: [line.goodsQrCode],
      baseGoodsId: line.baseGoodsId,
      goodsName: line.goodName,
      specPackage: line.specifications,
      quantity: Number(line.quantity),
      costPrice: toMoney(line.costPrice),
      isGift: !!line.isGift,
      ...(line.isGift ? noPrices : prices.get(line.id)),
      goodsSort: 0,
      expirationStartDate: line.expirationStartDate,
    })),
    orderTime,
  } satisfies PurchaseOrderRequest
}
