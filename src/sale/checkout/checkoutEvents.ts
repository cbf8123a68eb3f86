/**
 * What each thing that happens at the checkout makes of it: state in, state out. Whatever changes the
 * amount due sets what is paid now to all of it, so a debt or change is always typed last; nothing else does.
 */

import { isSameGift } from '../../cart/gifts/gifts'
import type { GiftLine } from '../../cart/records'
import { decimal, ToMoney } from '../../core/values/money'
import { defaultBuyer, isAnonymous } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import {
  endDiscount,
  isCovered,
  leftAmount,
  leftMoney,
  paidAfter,
  paidAtMostInFull,
  paidInFull,
  resumedMoney,
  setAnew,
  typeAmount,
  typeDiscount,
} from '../../money/settlement'
import type { SalePrices } from '../prices'
import type { CartLine } from '../records'
import type { CheckoutState, LeftCheckout } from './checkoutState'
import { billOf, calculatemoney, matterOf } from './totals'

type Opening = Partial<Pick<CheckoutState, 'lines' | 'gifts' | 'buyer'>> &
  Pick<CheckoutState, 'salesman' | 'yajinKg' | 'myScore'>

/** A checkout that was just entered. Gifts whose line is gone are dropped. */
export function openCheckout(
  { lines = [], gifts = [], buyer = defaultBuyer, ...rest }: Opening,
  pricesFor: (buyer: MemberRecord) => SalePrices,
): CheckoutState {
  return payInFull(
    withDepositDue({
      lines,
      gifts: gifts.filter(gift => lines.some(line => String(line.id) === String(gift.giftGoodsParentId))),
      buyer,
      prices: pricesFor(buyer),
      payType: 2,
      onlinePayType: '现金',
      isWayChosen: false,
      discount: '0',
      paid: '',
      collectedDeposit: '',
      isScore: true,
      remark: '',
      ...rest,
    }),
  )
}

export function leftCheckout(state: CheckoutState): LeftCheckout {
  const { onlinePayType, isWayChosen, collectedDeposit, isScore, remark, salesman } = state
  return {
    ...leftMoney(billOf(state), state, matterOf(state)),
    ...{ onlinePayType, isWayChosen, collectedDeposit, isScore, remark, salesman },
    depositDue: calculatemoney(state).depositDue,
  }
}

/** After a side trip. What changed meanwhile has the effect that it would have had on the checkout itself. */
export function resumeCheckout(opened: CheckoutState, left: LeftCheckout) {
  const { onlinePayType, isWayChosen, collectedDeposit, isScore, remark, salesman } = left
  const resumed = {
    ...opened,
    ...resumedMoney(billOf(opened), left, matterOf(opened)),
    // Only a way of paying that the clerk has chosen comes back. One that the shop had proposed is proposed anew.
    ...(isWayChosen && { onlinePayType, isWayChosen }),
    ...{ collectedDeposit, isScore, remark, salesman },
  }
  const isSameDeposit = calculatemoney(opened).depositDue === left.depositDue
  return withoutEmptyCharge(isSameDeposit ? resumed : withDepositDue(resumed))
}

const withDepositDue = (state: CheckoutState): CheckoutState =>
  setAnew(state, 'collectedDeposit', ToMoney(calculatemoney(state).depositDue, false))

/** What follows a change: the deposit is the one that is due, and where more or less is left to pay, all of that is paid. */
const computePriceInfoAndShow = (before: CheckoutState, change: Partial<CheckoutState>): CheckoutState =>
  paidAnew(before, withDepositDue({ ...before, ...change }))

const paidAnew = (before: CheckoutState, state: CheckoutState): CheckoutState =>
  withoutEmptyCharge(paidAfter(calculatemoney(before), billOf(state), state))

/** Sets what is paid now to what the balance leaves of the amount due. */
export const payInFull = (state: CheckoutState): CheckoutState => withoutEmptyCharge(paidInFull(billOf(state), state))

/** Nothing to pay now leaves nothing to collect online. */
const withoutEmptyCharge = (state: CheckoutState): CheckoutState =>
  canCollectOnline(state) ? state : { ...state, onlinePayType: '现金' }

/** The buyer's account as it stands by now; points are told on the receipt. */
export const renewBuyer = (state: CheckoutState, buyer: MemberRecord): CheckoutState =>
  buyer.id === state.buyer.id ? paidAnew(state, { ...state, buyer }) : state

/** Online no change is given, so what was typed as cash is not collected beyond what is due. */
const withinDue = (state: CheckoutState): CheckoutState =>
  state.onlinePayType === '现金' ? state : paidAtMostInFull(billOf(state), state)

export const canCollectOnline = (state: CheckoutState) => !decimal(state.paid).eq(0)

/** Typed money is open while it is the clerk's to decide: in cash, and with something left for it. */
export const canTypePaid = (state: CheckoutState) => state.onlinePayType === '现金' && !isCovered(calculatemoney(state))

/** Takes a typed discount, up to the total of the cart. */
export const limitDiscountAmount = (state: CheckoutState, discount: string) =>
  computePriceInfoAndShow(state, typeDiscount(billOf(state), state, discount))
export const leaveDiscount = (state: CheckoutState) => ({ ...state, discount: leftAmount(state.discount) })

export const typePaid = (state: CheckoutState, typed: string) =>
  withinDue({ ...typeAmount(state, 'paid', typed), isWayChosen: true })
/**
 * With nothing to collect the way becomes cash, but only once the field is left: it is empty for a moment whenever it
 * is typed anew.
 */
export const leavePaid = (state: CheckoutState) => withoutEmptyCharge({ ...state, paid: leftAmount(state.paid) })

export const typeDeposit = (state: CheckoutState, typed: string) => typeAmount(state, 'collectedDeposit', typed)
export const leaveDeposit = (state: CheckoutState) => ({
  ...state,
  collectedDeposit: leftAmount(state.collectedDeposit),
})

/** Whether this sale earns points. */
export const switchSalePoints = (state: CheckoutState, isScore: boolean) => ({ ...state, isScore })

/** Pays from the balance or not; an anonymous buyer has none. */
export const choosePayWay = (state: CheckoutState, payType: 1 | 2) =>
  computePriceInfoAndShow(state, { payType: isAnonymous(state.buyer) ? 2 : payType })

/**
 * Cash keeps the amount and opens it for typing. A payment code charges all that is left, unless a part
 * may be paid: at the payment terminal, and in the suit editor.
 */
export function setOnlinePayType(
  state: CheckoutState,
  onlinePayType: CheckoutState['onlinePayType'],
  { inPart = false } = {},
): CheckoutState {
  const chosen = { ...state, onlinePayType, isWayChosen: true }
  return onlinePayType === '现金' || inPart ? withoutEmptyCharge(withinDue(chosen)) : payInFull(chosen)
}

/** Once the store's pay ways have arrived, online is the way, unless the clerk was quicker. */
export const offerOnline = (state: CheckoutState) => (state.isWayChosen ? state : setOnlinePayType(state, 'online'))

export const editLine = (state: CheckoutState, edited: CartLine) =>
  computePriceInfoAndShow(state, { lines: state.lines.map(line => (line.id === edited.id ? edited : line)) })

/** The gifts of a line go with it, and at retail so does the discount. */
export const deleteLine = (state: CheckoutState, { id }: CartLine, endsDiscount?: boolean) =>
  computePriceInfoAndShow(state, {
    ...(endsDiscount && endDiscount(state)),
    lines: state.lines.filter(line => line.id !== id),
    gifts: state.gifts.filter(gift => gift.giftGoodsParentId !== String(id)),
  })

export const editGift = (state: CheckoutState, edited: GiftLine) =>
  computePriceInfoAndShow(state, { gifts: state.gifts.map(gift => (isSameGift(gift, edited) ? edited : gift)) })

export const deleteGift = (state: CheckoutState, gone: GiftLine) =>
  computePriceInfoAndShow(state, { gifts: state.gifts.filter(gift => !isSameGift(gift, gone)) })
