/** From the tap on the confirm screen through the checks and the payment to the home page. */
import { replace } from '../../core/navigation/address'
import { lastingAlert, success } from '../../core/tell'
import type { CodeKind } from '../../money/codePayment'
import { saleKeys, soldFormula } from '../../sale/keys'
import { forgetSale } from '../../sale/leaving'
import type { OrderNote } from '../../sale/note/note'
import type { Sale } from '../../sale/payment/order'
import type { BookedOrder, Question } from '../../sale/payment/payment'
import { chargeByPayOrder, endsCheckout, tellPrize } from '../../sale/payment/paymentWork'
import {
  applyRules,
  askAboutDiscount,
  askIfRepeated,
  checkCart,
  checkNumbers,
  demandGoods,
  refuseUnnamedDebt,
  renewAccount,
  type Step,
  type Submitted,
  takeOrderId,
} from '../../sale/payment/steps'
import { retailReceipt, useSaleReceipt } from '../../sale/payment/useSaleReceipt'
import { payable, useSubmission } from '../../sale/payment/useSubmission'
import { priceNames } from '../../sale/prices'
import { retail, wholesale } from '../../sale/profile'
import { CONFIRM_PAGE } from './cart'
import type { OrderTerms } from './orderState'
import { constructDHD, distributionStops, type OnlineOrderRequest, toldOf } from './request'

/** An order on its way, with all that its screen needs to come back after a reload. */
export interface PlacedOrder extends Sale<OnlineOrderRequest> {
  terms: OrderTerms
}

interface Screen extends Pick<Submitted, 'state' | 'totals' | 'note' | 'change'> {
  terms: OrderTerms
  wareHouseId?: string
  /** Says why there is no warehouse. */
  missWarehouse(): unknown
  orderTime(): string
  printsReceipt: boolean
}

/** Once the clerk has called the collection off, the digits of a payment code are a goods' code again. */
const collection: Question = {
  ...wholesale.payment.collection,
  answers: [
    { text: '确定', event: { type: 'wayChosen', way: '聚合扫码支付' } },
    { text: '取消', event: { type: 'cancelled' } },
  ],
}

const stepsOf = ({ terms, wareHouseId, missWarehouse }: Screen): Step[] => [
  checkNumbers,
  // Within the chain a goods may have cost nothing.
  ...(terms.isAtCost ? [] : [checkCart]),
  refuseUnnamedDebt,
  demandGoods,
  askAboutDiscount,
  () => {
    if (!wareHouseId) missWarehouse()
    return Boolean(wareHouseId)
  },
  askIfRepeated,
  // Only a distribution has a buyer: his balance is printed on the receipt, and the regulator's rules are about him. A
  // request is bought by this store.
  ...(terms.trade === 'request' ? [takeOrderId] : [renewAccount, takeOrderId, applyRules(distributionStops)]),
]

export function useOrderSubmission(screen: Screen) {
  const { terms, state, note, wareHouseId = '' } = screen
  // A temporary member is charged the retail price, and shall not read that it was his.
  const print = useSaleReceipt({
    ...retailReceipt,
    priceTitle: terms.isAtCost ? '进货价' : priceNames[state.prices.line],
  })
  const orderOf = ({ state, totals }: Pick<Submitted, 'state' | 'totals'> = screen) =>
    constructDHD(terms, state, totals, { orderTime: screen.orderTime(), wareHouseId, note, formula: soldFormula() })

  async function resetOrderAndHtml(placed: PlacedOrder, booked: BookedOrder) {
    const isOver = endsCheckout(placed, orderOf())
    // Before anything waits: a reload must not find the cart of an order that stands. That of a purchase stays.
    if (isOver) {
      forgetSale(retail)
      saleKeys.xs_yw_memeber.remove()
    }
    await tellPrize(booked)
    // The order stands, whatever the printer makes of it.
    if (screen.printsReceipt)
      print(
        { ...placed, order: { ...placed.order, pest: placed.order.pest as OrderNote['pest'], totalScore: 0 } },
        booked,
      ).catch(() => lastingAlert('打印失败'))
    if (isOver) replace('index')
    success('订单生成成功')
    return isOver
  }

  return useSubmission<Submitted, PlacedOrder>(
    {
      checkoutPage: CONFIRM_PAGE,
      collection,
      body: placed => placed.order,
      charge: ({ id, order, state }, code) =>
        chargeByPayOrder(id, order.actualPayAmount, state.onlinePayType as CodeKind, code),
      finish: resetOrderAndHtml,
    },
    {
      steps: stepsOf(screen),
      submitted() {
        const order = orderOf()
        return { ...screen, order, told: toldOf(terms, state, order) }
      },
      placed: passed => ({
        ...payable(passed),
        order: orderOf(passed),
        terms,
        isSentWithoutId: true,
        checkoutPage: CONFIRM_PAGE,
      }),
    },
  )
}
