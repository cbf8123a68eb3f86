/** The sale as the server books it. */
import Big from 'big.js'
import type { Count } from '../../cart/records'
import { decimal } from '../../core/money'
import { defaultBuyer, linePrice } from '../../members/buyer'
import type { StockLine } from '../../stock/records'
import type { CheckoutState, CheckoutTotals } from '../checkout/checkout'
import { priceTotal } from '../checkout/totals'
import type { CartLine } from '../records'

/** An order without its id, which the server gives once the sale may be made. */
export type SaleOrderRequest = ReturnType<typeof constructDHD>
/** One of its lines: an ordinary one, a part of a suit, or a gift, which has no prices. */
export type SaleGoods = SaleOrderRequest['saleGoods'][number]

interface Circumstances {
  /** "YYYY-MM-DD HH:mm:ss" and milliseconds behind a point. */
  orderTime: string
  atPaymentTerminal: boolean
  formula?: { id: string; isPublic: boolean }
}

/** Builds the order (DHD, 订货单) of the checkout as it stands. */
export function constructDHD(
  state: CheckoutState,
  totals: CheckoutTotals,
  { orderTime, atPaymentTerminal, formula }: Circumstances,
) {
  const { buyer, salesman, yajinKg } = state
  const memberAmount = priceTotal(state).toNumber()
  return {
    isFullDeduction: false,
    salemanName: salesman.userName,
    salesmanId: salesman.id,
    salemanPhone: salesman.phone,
    saleGoods: orderLines(state),
    /** The prescription note: the goods with their use, and the crop that they are for. */
    recipelList: [],
    pest: { plantName: '', growthPhaseName: '', pestName: '', dosage: '', isShow: false },
    storeMemberId: buyer.id,
    storeMemberName: buyer.memberName === defaultBuyer.memberName ? undefined : buyer.memberName,
    bindUserId: buyer.bindUserId ?? null,
    totalGoodsCostAmount: 0,
    totalAmount: totals.retailTotal,
    depositAmount: yajinKg ? totals.depositDue : '0',
    actualDepositAmount: yajinKg ? decimal(state.collectedDeposit).toNumber() : '0',
    memberAmount,
    totalDiscountAmount: cents(state.discount),
    payAmount: cents(totals.payAmount),
    payStartAccountDeductibleAmount: totals.balanceBefore,
    accountDeductibleAmount: totals.accountDeductibleAmount,
    payEndAccountDeductibleAmount: totals.balanceAfter,
    actualPayAmount: decimal(state.paid).toNumber(),
    /** Change above 0, debt below. */
    uppaidAmount: totals.uppaidAmount,
    backWaterQuantity: 0,
    /** The dosing formula that the sale follows. */
    formulaId: formula?.id ?? '',
    isPublicFormula: formula?.isPublic ?? false,
    remark: state.remark,
    /** A retail sale. */
    sourceType: 1,
    goodsQuantity: 0,
    orderDiscount: memberAmount === 0 ? 0 : cents(decimal(totals.payAmount).div(memberAmount)),
    totalScore: totals.totalScore,
    payState: 1,
    isScore: state.isScore,
    /** Empty until a payment code has been charged. */
    payType: state.onlinePayType === 'online' && !atPaymentTerminal ? '' : '现金',
    orderTime,
  }
}

/** Whether two orders sell the same to the same buyer for the same money, whenever that is. */
export function isSameSale(a: SaleOrderRequest, b: SaleOrderRequest): boolean {
  const aside = { id: undefined, orderTime: undefined, formulaId: undefined, isPublicFormula: undefined }
  const content = (order: SaleOrderRequest) => JSON.stringify({ ...order, ...aside })
  return content(a) === content(b)
}

/** Where an order is booked, and what makes another its possible repeat: the same goods for the same buyer, however paid. */
export const saleMatter = ({ storeMemberId, saleGoods }: SaleOrderRequest) => ({
  url: '/Api/RetailSalesOrder/Add',
  about: [storeMemberId, saleGoods.map(line => `${line.goodsId}×${decimal(line.quantity)}`).sort()],
})

export const isSameMatter = (a: SaleOrderRequest, b: SaleOrderRequest) =>
  JSON.stringify(saleMatter(a)) === JSON.stringify(saleMatter(b))

/** Ordinary lines, then the parts of suits, then gifts. */
function orderLines({ lines, gifts, buyer }: CheckoutState) {
  const isSuit = (line: CartLine) => Boolean(line.goodsSuitList?.length)
  const sold = [...lines.filter(line => !isSuit(line)), ...lines.filter(isSuit).flatMap(splitSuit)]
  return [
    ...sold.map(line => ({
      ...goodsOf(line, line.selectCount),
      isGift: false,
      giftGoodsParentId: '',
      qrCodeList: soldCodes(line),
      originalAmount: line.retailPrice,
      memberAmount: line[linePrice(buyer)],
      ...suitOf(line),
    })),
    ...gifts.map(gift => ({
      ...goodsOf(gift, gift.selectCount),
      registerName: gift.registerName,
      isGift: true,
      giftGoodsParentId: gift.giftGoodsParentId,
      qrCodeList: [gift.goodsQrCode ?? ''],
      isGoodsSuit: false,
    })),
  ].filter(line => decimal(line.quantity).gt(0))
}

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
  specifications: line.specifications,
  goodsType: line.goodsType,
})

/** One scanned code for each whole unit, none of them twice. */
function soldCodes({ qrCodeList, goodsQrCode, selectCount }: CartLine): string[] {
  if (!qrCodeList) return [goodsQrCode ?? '']
  return [...new Set(qrCodeList.slice(0, Math.floor(Number(selectCount))))]
}

interface SuitPartLine extends CartLine {
  goodsSuitId: string
  goodsSuitCount: Count
  goodsSuitName: string
}

const suitOf = (line: CartLine | SuitPartLine) =>
  'goodsSuitId' in line
    ? {
        isGoodsSuit: true,
        goodsSuitId: line.goodsSuitId,
        goodsSuitCount: line.goodsSuitCount,
        goodsSuitName: line.goodsSuitName,
      }
    : { isGoodsSuit: false, goodsSuitId: '' }

/** The parts of a suit as lines of their own. The last part takes what the others leave of the suit's price. */
export function splitSuit(suit: CartLine): SuitPartLine[] {
  const parts = suit.goodsSuitList ?? []
  const prices = (whole: number | null | undefined, shareOf: (part: (typeof parts)[number]) => number) => {
    let rest = decimal(whole)
    return parts.map((part, index) => {
      const isLast = index === parts.length - 1
      const price = cents(isLast ? rest.div(part.quantity) : decimal(whole).times(shareOf(part)))
      rest = rest.minus(decimal(price).times(part.quantity))
      return price
    })
  }
  const retail = prices(suit.retailPrice, part => part.retailPercent)
  const member = prices(suit.memberPrice, part => part.memberPercent)
  return parts.map((part, index) => ({
    ...part,
    retailPrice: retail[index],
    memberPrice: member[index],
    selectCount: decimal(part.quantity).times(suit.selectCount).toNumber(),
    isGift: false,
    isScore: suit.isScore,
    goodsSuitCount: suit.selectCount,
    goodsSuitName: suit.goodsName,
  }))
}

const cents = (amount: Big | number | string) => decimal(amount).round(2, Big.roundHalfUp).toNumber()
