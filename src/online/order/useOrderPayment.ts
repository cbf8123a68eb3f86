/** From the tap on the confirm screen through the checks and the payment to the home page. */
import { replace } from '../../core/navigation/address'
import type { CodeKind } from '../../money/codePayment'
import { saleKeys, soldFormula } from '../../sale/keys'
import { forgetSale } from '../../sale/leaving'
import type { OrderNote } from '../../sale/note/note'
import { chargeByPayOrder } from '../../sale/payment/charge'
import type { Sale } from '../../sale/payment/order'
import type { Question } from '../../sale/payment/payment'
import { retailReceipt, useSaleReceipt } from '../../sale/payment/saleReceipt'
import {
  applyRules,
  askAboutDiscount,
  askIfRepeated,
  checkCart,
  demandGoods,
  refuseUnnamedDebt,
  renewAccount,
  type Step,
  type Submitted,
  takeOrderId,
} from '../../sale/payment/steps'
import { usePayment } from '../../sale/payment/usePayment'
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

export function useOrderPayment(screen: Screen) {
  const { terms, state, note, wareHouseId = '' } = screen
  // A temporary member is charged the retail price, and shall not read that it was his.
  const print = useSaleReceipt({
    ...retailReceipt,
    priceTitle: terms.isAtCost ? '进货价' : priceNames[state.prices.line],
  })
  const orderOf = ({ state, totals }: Pick<Submitted, 'state' | 'totals'> = screen) =>
    constructDHD(terms, state, totals, { orderTime: screen.orderTime(), wareHouseId, note, formula: soldFormula() })

  return usePayment<Submitted, PlacedOrder>({
    checkoutPage: CONFIRM_PAGE,
    steps: stepsOf(screen),
    submitted() {
      const order = orderOf()
      return { ...screen, order, told: toldOf(terms, state, order) }
    },
    placed: passed => ({ order: orderOf(passed), terms, isSentWithoutId: true }),
    collection,
    body: placed => placed.order,
    charge: ({ id, order, state }, code) =>
      chargeByPayOrder(id, order.actualPayAmount, state.onlinePayType as CodeKind, code),
    // The cart of a purchase stays.
    forget() {
      forgetSale(retail)
      saleKeys.xs_yw_memeber.remove()
    },
    print: screen.printsReceipt
      ? ({ order, ...placed }, booked) =>
          print({ ...placed, order: { ...order, pest: order.pest as OrderNote['pest'], totalScore: 0 } }, booked)
      : undefined,
    doneText: '订单生成成功',
    leave: () => replace('index'),
  })
}
