/** An online order as the server is sent it. */
import type { Told } from '../../core/servers/doubtRules'
import { cents, decimal, sumOf } from '../../core/values/money'
import { codeKinds } from '../../money/codePayment'
import type { CheckoutState, CheckoutTotals } from '../../sale/checkout/checkoutState'
import { priceTotal } from '../../sale/checkout/totals'
import type { OrderNote } from '../../sale/note/note'
import { givenGoods, isCounted, type SaleGoods, soldGoods } from '../../sale/payment/order'
import { designated, lacksCard, unnamed } from '../../sale/payment/regulations'
import type { CartLine } from '../../sale/records'
import type { OnlineRow } from './cart'
import type { OrderTerms } from './orderState'

/**
 * What the order needs beyond the terms, the checkout state and its totals.
 */
interface Circumstances {
  /**
   * Sent as it is given; the tests pass an empty text.
   */
  orderTime: string
  /** Where the goods of a request shall arrive. */
  wareHouseId: string
  /**
   * Without a note, the body gets an empty recipe list and an empty `pest` object.
   */
  note?: OrderNote
  /**
   * Without a formula, its id is sent as an empty text and `isPublicFormula` as false.
   */
  formula?: { id: string; isPublic: boolean }
}

/**
 * A picked line has the supplier's id. One with id "his" and goodsId "own" becomes "own" here,
 * while `targetStoreGoodsId` still says "his". A line without a goodsId keeps its id.
 */
const underOwnId = (line: CartLine & OnlineRow) => ({ ...line, id: line.goodsId ?? line.id })

/** It carries no id, no deduction, no deposit and no points. */
export type OnlineOrderRequest = ReturnType<typeof constructDHD>

/** The body of an online order (订货单). */
export function constructDHD(
  { trade }: OrderTerms,
  state: CheckoutState,
  totals: CheckoutTotals,
  { orderTime, wareHouseId, note, formula }: Circumstances,
) {
  const { buyer, salesman, prices, onlinePayType } = state
  const isRequest = trade === 'request'
  // The ids are exchanged before anything is built from the lines, so that `saleGoods` and
  // `orderPurchaseGoods` name the same goods.
  const lines = state.lines.filter(isCounted).map(line => (isRequest ? underOwnId(line) : line))
  // Summed as decimals, to keep binary fractions out of the money. Gifts are not part of it.
  const cost = sumOf(lines.map(line => decimal(line.costPrice).times(decimal(line.selectCount))))
  // Gifts follow the sold lines and take the warehouse of the first of them, or an empty text if
  // no line counts.
  const saleGoods: SaleGoods[] = [
    ...lines.map(line => soldGoods(line, prices.line)),
    ...state.gifts.filter(isCounted).map(gift => ({ ...givenGoods(gift), wareHouseId: lines[0]?.wareHouseId ?? '' })),
  ]
  // Goes into the body twice, as the supplier's balance and as the balance before payment.
  const balance = decimal(buyer.accountAmount).toNumber()
  // `totalAmount` means something else in each trade: a request sends what is to be paid, a
  // distribution what the goods cost the store. Two pieces that cost 10 and sell at 15, less 1,
  // give a total of 20 beside 29 to pay. The partner's id is sent both as member and as supplier,
  // whatever the trade. In `orderPurchaseGoods` the receiving warehouse comes after the spread
  // line, and so replaces the one the line was picked with. Any payment type but the two codes is
  // booked as cash.
  return {
    isFullDeduction: false,
    salemanName: salesman.userName,
    salesmanId: salesman.id,
    salemanPhone: salesman.phone,
    saleGoods,
    recipelList: note?.recipelList ?? [],
    pest: note?.pest ?? {},
    storeMemberId: buyer.id,
    totalGoodsCostAmount: 0,
    totalAmount: isRequest ? totals.payAmount : cost.toNumber(),
    depositAmount: 0,
    actualDepositAmount: 0,
    memberAmount: priceTotal(state).toNumber(),
    totalDiscountAmount: cents(state.discount).toNumber(),
    payAmount: totals.payAmount,
    accountDeductibleAmount: 0,
    actualPayAmount: decimal(state.paid).toNumber(),
    /** Change above 0, debt below. */
    uppaidAmount: totals.uppaidAmount,
    backWaterQuantity: 0,
    formulaId: formula?.id ?? '',
    isPublicFormula: formula?.isPublic ?? false,
    remark: state.remark,
    sourceType: 1,
    goodsQuantity: 0,
    payState: 1,
    isScore: false,
    orderPurchaseGoods: isRequest
      ? lines.map(line => ({
          ...line,
          goodsId: line.id,
          quantity: line.selectCount,
          isGift: false,
          goodsSort: 0,
          wareHouseId,
        }))
      : undefined,
    /** The store that gets the order. */
    bindUserId: buyer.bindUserId ?? '',
    storeMemberName: isRequest ? undefined : buyer.memberName,
    supplierAccountAmount: balance,
    payStartAccountDeductibleAmount: balance,
    storeSupplierId: buyer.id,
    payType: onlinePayType === 'TX01' || onlinePayType === 'ZFB01' ? codeKinds[onlinePayType] : '现金',
    orderTime,
    /** Names an order only where that one is settled. */
    onlineOrderId: null,
  }
}

/**
 * A direct link changes the controller of a request only; a distribution has one address either
 * way.
 */
const urlOf = ({ trade, isDirectLink }: OrderTerms) =>
  trade === 'distribution'
    ? '/Api/OrderOnline/AddOnlineOrderSale'
    : `/Api/${isDirectLink ? 'Wholesale' : 'OrderOnline'}/AddOnlineOrderPurchase`

/** Where an order is booked, and how a question about it names it. */
export const toldOf = (terms: OrderTerms, { buyer }: CheckoutState, order: OnlineOrderRequest): Told => ({
  url: urlOf(terms),
  name: terms.trade === 'request' ? '要货单' : '配货单',
  about: order.bindUserId,
  partner: buyer.memberName,
  goods: order.saleGoods.map(line => ({ id: line.goodsId, name: line.goodsName, count: line.quantity })),
  sum: terms.hidesPrices ? undefined : order.payAmount,
})

/** The regulator's rules for the store that goods are distributed to. */
export const distributionStops = [
  designated('根据相关政策规定，购买定点经营药的用户需实名认证！'),
  unnamed(sale => sale.policies.restrictedRealName && lacksCard(sale), {
    text: '根据相关政策规定，购买禁限用药的用户需实名认证！',
  }),
  unnamed(lacksCard, { text: '购买禁限用药的用户未实名认证！是否继续售卖？', isQuestion: true }),
]
