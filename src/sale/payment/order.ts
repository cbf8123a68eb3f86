/** The sale as the server books it. */
import type { Count, GiftLine } from '../../cart/records'
import { type Amount, cents, decimal, sumOf } from '../../core/values/money'
import { isUnchosen } from '../../members/buyer'
import type { StockLine } from '../../stock/records'
import type { OrderedGoods } from '../application/application'
import type { CheckoutState, CheckoutTotals } from '../checkout/checkoutState'
import { priceTotal } from '../checkout/totals'
import type { OrderNote } from '../note/note'
import type { Price } from '../prices'
import type { CartLine, SuitPart } from '../records'
import type { Payable } from './payment'

/** An order that may be made: the checkout as it stood, and the body. */
export interface Sale<Order = SaleOrderRequest> extends Payable {
  state: CheckoutState
  totals: CheckoutTotals
  order: Order
}

/** An order without its id, which the server gives once the sale may be made. Each kind of sale adds fields of its own. */
export type SaleOrderRequest = ReturnType<typeof orderHead> &
  Partial<OrderNote> &
  Record<'totalAmount' | 'memberAmount' | 'payAmount' | 'orderDiscount', number | string> & {
    salesmanId: string | null
    saleGoods: SaleGoods[]
    /** Address of the buyer's photo. */
    imgUrl?: string
  }

/** One of its lines: an ordinary one, a part of a suit, or a gift, which has no prices. */
export type SaleGoods = ReturnType<typeof goodsOf> &
  Partial<Record<'originalAmount' | 'memberAmount', number | null> & SuitMarks> & {
    isGift: boolean
    giftGoodsParentId: string
    qrCodeList: string[]
    specifications?: string | null
    goodsType?: StockLine['goodsType']
    /** The crop of application. */
    useMedication?: string
  }

export type OrderBuilder = (
  state: CheckoutState,
  totals: CheckoutTotals,
  circumstances: Circumstances,
) => SaleOrderRequest

interface Circumstances {
  /** "YYYY-MM-DD HH:mm:ss" and milliseconds behind a point. */
  orderTime: string
  atPaymentTerminal: boolean
  formula?: { id: string; isPublic: boolean }
  note?: OrderNote
  cropOf?(goods: OrderedGoods): string | undefined
}

/** What every kind of order says in the same way. */
function orderHead(state: CheckoutState, totals: CheckoutTotals, { orderTime, atPaymentTerminal }: Circumstances) {
  const { buyer, yajinKg } = state
  return {
    isFullDeduction: false,
    storeMemberId: buyer.id,
    storeMemberName: isUnchosen(buyer) ? undefined : buyer.memberName,
    bindUserId: buyer.bindUserId ?? null,
    totalGoodsCostAmount: 0,
    depositAmount: yajinKg ? totals.depositDue : '0',
    actualDepositAmount: yajinKg ? decimal(state.collectedDeposit).toNumber() : '0',
    totalDiscountAmount: rounded(state.discount),
    payStartAccountDeductibleAmount: totals.balanceBefore,
    accountDeductibleAmount: totals.accountDeductibleAmount,
    payEndAccountDeductibleAmount: totals.balanceAfter,
    actualPayAmount: decimal(state.paid).toNumber(),
    /** Change above 0, debt below. */
    uppaidAmount: totals.uppaidAmount,
    backWaterQuantity: 0,
    remark: state.remark,
    goodsQuantity: 0,
    totalScore: totals.totalScore,
    payState: 1,
    isScore: state.isScore,
    /** Empty until a payment code has been charged. */
    payType: state.onlinePayType === 'online' && !atPaymentTerminal ? '' : '现金',
    orderTime,
  }
}

export function retailOrder(state: CheckoutState, totals: CheckoutTotals, circumstances: Circumstances) {
  const { salesman, prices } = state
  const { formula, note, cropOf } = circumstances
  const total = priceTotal(state)
  const described = ({ specifications, goodsType }: StockLine) => ({ specifications, goodsType })
  return {
    ...orderHead(state, totals, circumstances),
    sourceType: 1,
    salemanName: salesman.userName,
    salesmanId: salesman.id,
    salemanPhone: salesman.phone,
    saleGoods: [
      ...soldLines(state, ['retailPrice', 'memberPrice']).map(line => ({
        goodsSuitId: '',
        ...soldGoods(line, prices.line),
        ...described(line),
        isGoodsSuit: 'goodsSuitId' in line,
      })),
      ...state.gifts.filter(isCounted).map(gift => ({ ...givenGoods(gift), ...described(gift), isGoodsSuit: false })),
    ].map(goods => ({ ...goods, useMedication: cropOf?.(goods) })),
    ...note,
    totalAmount: totals.retailTotal,
    memberAmount: total.toNumber(),
    payAmount: rounded(totals.payAmount),
    orderDiscount: total.eq(0) ? 0 : rounded(decimal(totals.payAmount).div(total)),
    /** The dosing formula that the sale follows. */
    formulaId: formula?.id ?? '',
    isPublicFormula: formula?.isPublic ?? false,
  }
}

/** Its totals travel as texts, and the part of a suit keeps its own retail price. */
export function wholesaleOrder(state: CheckoutState, totals: CheckoutTotals, circumstances: Circumstances) {
  const { salesman, prices } = state
  const total = priceTotal(state)
  return {
    ...orderHead(state, totals, circumstances),
    sourceType: 2,
    salemanName: salesman.userName && salesman.userName !== '匿名' ? salesman.userName : null,
    salesmanId: salesman.id || null,
    salemanPhone: salesman.phone || undefined,
    saleGoods: [
      ...soldLines(state, ['tradePrice']).map(line => soldGoods(line, prices.line)),
      ...state.gifts.filter(isCounted).map(givenGoods),
    ],
    totalAmount: decimal(totals.retailTotal).toFixed(2),
    memberAmount: total.toFixed(2),
    payAmount: decimal(totals.payAmount).toFixed(2),
    orderDiscount: total.eq(0) ? 0 : decimal(totals.payAmount).div(total).toFixed(2),
    formulaId: '',
    isPublicFormula: true,
  }
}

/** Whether two orders sell the same to the same buyer for the same money, whenever that is. */
export function isSameSale<Order extends Partial<Pick<OrderNote, 'recipelList'>>>(a: Order, b: Order): boolean {
  const aside = {
    orderTime: undefined,
    formulaId: undefined,
    isPublicFormula: undefined,
    imgUrl: undefined,
    // The account is asked for once more as the sale is submitted.
    payStartAccountDeductibleAmount: undefined,
    payEndAccountDeductibleAmount: undefined,
    supplierAccountAmount: undefined,
  }
  // Rows of the note appear as the register answers, which is no change of the clerk's.
  const content = (order: Order) =>
    JSON.stringify({ ...order, ...aside, recipelList: order.recipelList?.filter(row => row.isShow) })
  return content(a) === content(b)
}

/** What every kind of order says of who buys what. */
export type Sold = Pick<SaleOrderRequest, 'storeMemberId' | 'saleGoods' | 'recipelList'>

const goodsText = ({ saleGoods }: Sold) =>
  JSON.stringify(saleGoods.map(line => `${line.goodsId}×${decimal(line.quantity)}`).sort())

/** Where an order is booked, and how questions about it name it. */
export const saleMatter = (url: string, order: SaleOrderRequest) => ({
  url,
  kind: 'sale',
  name: '销售单',
  about: order.storeMemberId,
  partner: order.storeMemberName,
  goods: order.saleGoods.map(line => ({ id: line.goodsId, name: line.goodsName, count: line.quantity })),
  sum: order.payAmount,
})

/** Whether a sale that stands is all that its checkout shows. A repeat is, whoever the buyer is by now. */
export const isAllOf = ({ order, isRepeat }: Sale<Sold>, shown: Sold) =>
  goodsText(order) === goodsText(shown) && (isRepeat || order.storeMemberId === shown.storeMemberId)

export const isCounted = ({ selectCount }: { selectCount: Count }) => decimal(selectCount).gt(0)

/**
 * The first goods of which lines, suits and gifts together sell more than there is; each alone keeps within it. What is
 * not known of the stock `now` counts as it was when the cart was filled.
 */
export function oversold(
  { lines, gifts }: CheckoutState,
  { saleGoods }: Pick<SaleOrderRequest, 'saleGoods'>,
  now: Map<string, number>,
): SaleGoods | undefined {
  const known = [...lines, ...lines.flatMap(line => line.goodsSuitList ?? []), ...gifts]
  const stockOf = (id: string) =>
    now.get(id) ?? Math.max(...known.filter(line => line.id === id).map(line => decimal(line.goodsQuantity).toNumber()))
  return saleGoods.find(({ goodsId }) =>
    sumOf(saleGoods.filter(goods => goods.goodsId === goodsId).map(goods => goods.quantity)).gt(stockOf(goodsId)),
  )
}

/** Ordinary lines, then the parts of suits with their share of these prices. */
function soldLines({ lines }: CheckoutState, shared: Price[]): (CartLine | SuitPartLine)[] {
  const isSuit = (line: CartLine) => Boolean(line.goodsSuitList?.length)
  const parts = lines.filter(isSuit).flatMap(suit => splitSuit(suit, shared))
  return [...lines.filter(line => !isSuit(line)), ...parts].filter(isCounted)
}

export const soldGoods = (line: CartLine | SuitPartLine, price: Price): SaleGoods => ({
  ...goodsOf(line, line.selectCount),
  isGift: false,
  giftGoodsParentId: '',
  qrCodeList: soldCodes(line),
  originalAmount: line.retailPrice,
  memberAmount: line[price] ?? 0,
  ...('goodsSuitId' in line && {
    goodsSuitId: line.goodsSuitId,
    goodsSuitCount: line.goodsSuitCount,
    goodsSuitName: line.goodsSuitName,
  }),
})

export const givenGoods = (gift: GiftLine) => ({
  ...goodsOf(gift, gift.selectCount),
  registerName: gift.registerName,
  isGift: true,
  giftGoodsParentId: gift.giftGoodsParentId,
  qrCodeList: [gift.goodsQrCode ?? ''],
})

const goodsOf = (line: StockLine, quantity: Count) => ({
  goodsId: line.id,
  childId: line.childId,
  registerNumber: line.registerNumber,
  goodsName: line.goodsName,
  quantity,
  specBigQuantity: line.specBigQuantity,
  depositAmount: line.deposit ?? 0,
  actualDepositAmount: line.deposit,
  goodsSort: 0,
  wareHouseId: line.wareHouseId,
  isScore: line.isScore,
  isLimit: line.isLimit,
  isEnable: line.isEnable,
  isDesignated: line.isDesignated,
})

/** One scanned code for each whole unit, none of them twice: what was put back is not reported as sold. */
function soldCodes({ qrCodeList, goodsQrCode, selectCount }: CartLine): string[] {
  if (!qrCodeList) return [goodsQrCode ?? '']
  return [...new Set(qrCodeList.slice(0, Math.floor(Number(selectCount))))]
}

interface SuitMarks {
  goodsSuitId: string
  goodsSuitCount: Count
  goodsSuitName: string
}
type SuitPartLine = CartLine & SuitMarks

const shares = {
  retailPrice: 'retailPercent',
  memberPrice: 'memberPercent',
  tradePrice: 'tradePercent',
} satisfies Record<Price, keyof SuitPart>

/** The parts of a suit as lines of their own. Of each shared price the last part takes what the others leave. */
export function splitSuit(suit: CartLine, shared: Price[]): SuitPartLine[] {
  const parts = suit.goodsSuitList ?? []
  const shareOut = (price: Price) => {
    let rest = decimal(suit[price])
    return parts.map((part, index) => {
      const isLast = index === parts.length - 1
      const share = rounded(isLast ? rest.div(part.quantity) : decimal(suit[price]).times(part[shares[price]]))
      rest = rest.minus(decimal(share).times(part.quantity))
      return share
    })
  }
  const sharedOut = shared.map(price => [price, shareOut(price)] as const)
  return parts.map((part, index) => ({
    ...part,
    ...Object.fromEntries(sharedOut.map(([price, amounts]) => [price, amounts[index]])),
    selectCount: decimal(part.quantity).times(suit.selectCount).toNumber(),
    isGift: false,
    isScore: suit.isScore,
    goodsSuitCount: suit.selectCount,
    goodsSuitName: suit.goodsName,
  }))
}

const rounded = (amount: Amount) => cents(amount).toNumber()
