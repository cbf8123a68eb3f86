/** From the tap on the confirm screen through the checks and the payment to the home page. */
import { replace } from '../../core/navigation/address'
import { getOrderId } from '../../core/servers/serverCalls'
import { alert, lastingAlert, loading, passes, success, toast } from '../../core/tell'
import { isAnonymous } from '../../members/buyer'
import type { CodeKind } from '../../money/codePayment'
import { cartChecks } from '../../sale/checkout/cartChecks'
import type { CheckoutState, CheckoutTotals } from '../../sale/checkout/checkoutState'
import { withBalance } from '../../sale/checkout/totals'
import { saleKeys, soldFormula } from '../../sale/keys'
import { forgetSale } from '../../sale/leaving'
import type { OrderNote } from '../../sale/note/note'
import { isSameMatter, isSameSale } from '../../sale/payment/order'
import { awaitedSale, type BookedOrder, isOpen, type Payable } from '../../sale/payment/payment'
import { chargeByPayOrder, tellCartStays, tellPrize } from '../../sale/payment/paymentWork'
import { passesStops, renewedBuyer, typedChecks } from '../../sale/payment/submission'
import { usePayment } from '../../sale/payment/usePayment'
import { retailReceipt, useSaleReceipt } from '../../sale/payment/useSaleReceipt'
import { priceNames } from '../../sale/prices'
import { retail, wholesale } from '../../sale/profile'
import { useSubmit } from '../../ui/submit'
import { CONFIRM_PAGE } from './cart'
import type { OrderTerms } from './orderState'
import { constructDHD, distributionStops, type OnlineOrderRequest, toldOf } from './request'

/** An order on its way, with all that its screen needs to come back after a reload. */
export interface PlacedOrder extends Payable {
  terms: OrderTerms
  state: CheckoutState
  totals: CheckoutTotals
  order: OnlineOrderRequest
}

interface Screen extends Pick<PlacedOrder, 'terms' | 'state' | 'totals'> {
  note?: OrderNote
  wareHouseId?: string
  /** Says why there is no warehouse. */
  missWarehouse(): unknown
  orderTime(): string
  printsReceipt: boolean
  payInFull(): void
}

export function useOrderSubmission(screen: Screen) {
  const { terms, state, totals, note, wareHouseId = '' } = screen
  const { submit, pending } = useSubmit()
  // A temporary member is charged the retail price, and shall not read that it was his.
  const print = useSaleReceipt({
    ...retailReceipt,
    priceTitle: terms.isAtCost ? '进货价' : priceNames[state.prices.line],
  })
  const order = (buyer = state.buyer) =>
    constructDHD(terms, { ...state, buyer }, totals, {
      orderTime: screen.orderTime(),
      wareHouseId,
      note,
      formula: soldFormula(),
    })

  const { payment, tell, repeatsEarlier, dialogs } = usePayment<PlacedOrder>({
    checkoutPage: CONFIRM_PAGE,
    collection: wholesale.payment.collection,
    body: placed => placed.order,
    charge: ({ id, order, state }, code) =>
      chargeByPayOrder(id, order.actualPayAmount, state.onlinePayType as CodeKind, code),
    finish: resetOrderAndHtml,
  })

  async function resetOrderAndHtml(placed: PlacedOrder, booked: BookedOrder) {
    const isOver = isSameMatter(placed.order, order())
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
    else tellCartStays(placed.totals)
    success('订单生成成功')
    return isOver
  }

  async function addOrder() {
    tell({ type: 'submitted' })
    if (!passes(typedChecks, { ...state, dosage: note?.pest.dosage })) return
    // Within the chain a goods may have cost nothing.
    if (!terms.isAtCost && !passes(cartChecks, state)) return
    if (isAnonymous(state.buyer) && totals.uppaidAmount < 0) {
      toast('匿名用户不能欠款，请确认实付金额')
      return screen.payInFull()
    }
    const request = order()
    if (request.saleGoods.length === 0) return alert('请选择商品')
    if (!wareHouseId) return screen.missWarehouse()
    const told = toldOf(terms, state, request)
    if (await repeatsEarlier(told)) return
    // Another counter may have sold to him since the picker was opened. A supplier's account goes with no receipt.
    const buyer = terms.trade === 'distribution' ? await renewedBuyer(state.buyer) : state.buyer
    const id = await loading(getOrderId(), { covered: true })
    // The rules are about who buys, and on a request that is this store.
    if (terms.trade === 'distribution' && !(await passesStops(distributionStops, request.saleGoods, state.buyer)))
      return
    const placed: PlacedOrder = {
      id,
      isSentWithoutId: true,
      told,
      isCash: state.onlinePayType === '现金',
      collected: state.onlinePayType === '现金' ? undefined : request.actualPayAmount,
      checkoutPage: CONFIRM_PAGE,
      terms,
      state: { ...state, buyer },
      totals: withBalance(totals, buyer.accountAmount),
      order: order(buyer),
    }
    tell({ type: 'passed', sale: placed })
  }

  return {
    submitOrder() {
      if (isOpen(payment)) submit(addOrder)
    },
    pending: pending || !isOpen(payment),
    /** Takes a scan as the customer's payment code, while one is awaited for the order on screen. */
    takePaymentCode(code: string) {
      // Once the clerk has called the collection off, 18 digits are a goods' code again.
      const awaited = payment.phase !== 'editing' && (awaitedSale(payment) as PlacedOrder | undefined)
      if (!awaited || !/^\d{18}$/.test(code) || !isSameSale(awaited.order, order())) return false
      tell({ type: 'codeScanned', code })
      return true
    },
    dialogs,
  }
}
