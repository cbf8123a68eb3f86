/** The submission of a counter sale: from the tap through the checks and the payment to the receipt. */
import type { ReactNode } from 'react'
import { accountKeys } from '../../account/keys'
import { hasSwitch } from '../../account/menu'
import { exceeds } from '../../cart/lines'
import { device, host } from '../../core/host/host'
import type { Check } from '../../core/input/checks'
import { isMistyped } from '../../core/input/typedNumber'
import { kept } from '../../core/keys'
import { ifSoon } from '../../core/navigation/visit'
import { orElse } from '../../core/servers/server'
import { getOrderId } from '../../core/servers/serverCalls'
import { alert, choose, confirm, loading, passes, toast } from '../../core/tell'
import { decimal, toFen } from '../../core/values/money'
import { isAnonymous, isUnchosen } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import { withAccountNow } from '../../members/withAccountNow'
import { isPaymentCode, scanWay } from '../../money/codePayment'
import { moneyChecks } from '../../money/settlement'
import { usePayWays } from '../../money/usePayWays'
import { stockNow } from '../../stock/warehouses'
import { useSubmit } from '../../ui/submit'
import type { Application } from '../application/useApplication'
import { cartChecks } from '../checkout/cartChecks'
import type { CheckoutState, CheckoutTotals } from '../checkout/checkoutState'
import { withBalance } from '../checkout/totals'
import { soldFormula } from '../keys'
import type { OrderNote } from '../note/note'
import type { SaleProfile } from '../profile'
import { takeBuyerPhoto } from './buyerPhoto'
import { firstStop, type SalePolicies, type StopRule } from './checks'
import { counterRoad } from './counterRoad'
import { isSameMatter, isSameSale, oversold, type Sale, type SaleGoods, saleMatter } from './order'
import { awaitedSale, isOpen } from './payment'
import { usePayment } from './usePayment'
import { useSaleReceipt } from './useSaleReceipt'

type Balance = MemberRecord['accountAmount']

interface Checkout {
  state: CheckoutState
  totals: CheckoutTotals
  /** The prescription note and the crops of application, where the kind of sale has them. */
  note?: OrderNote
  application?: Application
  /** The document time of this moment. */
  orderTime(): string
  printsReceipt: boolean
  /** Opens the drawer of the payment terminal for a cash sale. */
  opensCashBox: boolean
  /** Sets what is paid now to all that is due: an unknown buyer may owe nothing. */
  payInFull(): void
  /** What is left of the buyer's balance, where that no longer covers what was to be paid from it. */
  renewBalance(accountAmount: Balance): void
  /** The store's pay ways have arrived. */
  offerOnline(): void
  /** Online collection turned out to be impossible. */
  returnToCash(): void
}

interface Submission {
  /** From the tap to the receipt. A second tap does nothing. */
  submitSale(): void
  pending: boolean
  /** The store can charge a customer's payment code, or the server has yet to say that it cannot. */
  takesPaymentCodes: boolean
  /** Takes a scan as a customer's payment code while one is awaited; false leaves it to the page. */
  takePaymentCode(code: string): boolean
  /** The dialogs of the payment; the page draws them anywhere. */
  dialogs: ReactNode
}

/** The fields may be out of sight, or locked, with what was mistyped in them. */
export const typedChecks: Check<CheckoutState & { dosage?: string }>[] = [
  ...moneyChecks,
  [({ collectedDeposit }) => isMistyped(collectedDeposit), '请输入正确的实收押金'],
  [({ dosage }) => isMistyped(dosage), '请输入正确的兑水量'],
]

export function useSubmission(profile: SaleProfile, checkout: Checkout): Submission {
  const { state, totals, note, application, printsReceipt } = checkout
  const { submit, pending } = useSubmit()
  const atPaymentTerminal = device() === 'paymentTerminal' && Boolean(profile.payment.askTerminal)
  const { payWays, knownPayWays } = usePayWays(arrived => {
    if (!pending && payment.phase === 'editing' && (atPaymentTerminal || scanWay(arrived))) checkout.offerOnline()
  }, !profile.payment.charge)
  const takesPaymentCodes = !payWays || Boolean(scanWay(payWays))
  const printReceipt = useSaleReceipt(profile.payment.receipt)
  const order = (sums = totals) =>
    profile.payment.order(state, sums, {
      orderTime: checkout.orderTime(),
      atPaymentTerminal,
      formula: profile.sellsPrescriptions ? soldFormula() : undefined,
      note,
      cropOf: application?.cropOf,
    })

  const { payment, tell, repeatsEarlier, dialogs } = usePayment(
    counterRoad({
      profile,
      payWays: payWays ?? [],
      print: printsReceipt ? printReceipt : async () => {},
      shows: sale => isSameMatter(sale.order, order()),
    }),
  )

  /** Checks the sale, gets its id and hands it over to the payment. */
  async function addOrder() {
    if (checkout.opensCashBox && atPaymentTerminal && state.onlinePayType === '现金') host()?.openCashBox?.()
    tell({ type: 'submitted' })
    // Where nobody may buy unnamed or without a phone, the picker lets no such buyer pass; but a checkout that was found
    // empty and filled anew has none.
    const needsBuyer = profile.checkout.needsBuyer || hasSwitch('R_ERP_1034007') || hasSwitch('R_ERP_1034012')
    if (needsBuyer && isUnchosen(state.buyer)) return alert('请选择会员')
    if (!passes(typedChecks, { ...state, dosage: note?.pest.dosage })) return
    if (!passes(cartChecks, state)) return
    const request = order()
    if (application && !(await application.checkUseMedicationData(request.saleGoods))) return
    if (isAnonymous(state.buyer) && totals.uppaidAmount < 0) {
      toast('匿名用户不能欠款，请确认实付金额')
      return checkout.payInFull()
    }
    if (request.saleGoods.length === 0) return alert('请选择商品')
    if (request.payType === '' && !scanWay(await knownPayWays())) {
      checkout.returnToCash()
      return alert('门店还没有开通扫码收款，请使用现金收款')
    }
    const told = saleMatter(profile.payment.url, request)
    if (await repeatsEarlier(told)) return
    const refusal = await profile.checkout.refusal?.(totals, state.buyer)
    if (refusal) return toast(refusal)
    const isDrawnOn = request.accountDeductibleAmount > 0
    const account = isAnonymous(state.buyer) ? state.buyer : await renewedBuyer(state.buyer, isDrawnOn)
    if (isDrawnOn && exceeds(request.accountDeductibleAmount, account.accountAmount)) {
      checkout.renewBalance(account.accountAmount)
      return toast('账户余额有变动，请确认实付金额')
    }
    const sums = withBalance(totals, account.accountAmount)
    const caution = profile.checkout.caution?.(totals)
    if (caution && !(await confirm(caution))) return
    const isCash = state.onlinePayType === '现金'
    const isForTerminal = atPaymentTerminal && (profile.payment.terminalTakesCash || !isCash)
    const terminalFen = isForTerminal ? toFen(request.actualPayAmount) : undefined
    // The terminal takes the money before the server can refuse the order.
    if (terminalFen) {
      const stock = await loading(currentStock(request.saleGoods), { covered: true })
      if (!(await maySellBeyondStock(oversold(state, request, stock)))) return
    }
    const id = await loading(getOrderId(), { covered: true })
    if (!(await passesStops(profile.payment.stops, request.saleGoods, state.buyer))) return
    // Before any money is taken: a buyer who will not be photographed must not have paid.
    const needsPhoto = profile.payment.takesBuyerPhoto && hasSwitch('R_ERP_1034013')
    const imgUrl = needsPhoto ? await takeBuyerPhoto() : undefined
    if (needsPhoto && !imgUrl) return
    const sale: Sale = {
      id,
      told,
      isCash,
      collected: isForTerminal ? request.actualPayAmount : isCash ? undefined : totals.toCollect,
      terminalFen,
      depositBeside: isForTerminal ? decimal(request.actualDepositAmount).toNumber() : undefined,
      state: { ...state, buyer: account },
      totals: sums,
      order: { ...order(sums), imgUrl },
      checkoutPage: profile.pages.checkout,
    }
    tell({ type: 'passed', sale })
  }

  return {
    submitSale() {
      if (isOpen(payment)) submit(addOrder)
    },
    pending: pending || !isOpen(payment),
    takesPaymentCodes,
    takePaymentCode(code) {
      const awaited = awaitedSale(payment) as Sale | undefined
      if (!awaited || !isPaymentCode(code) || !isSameSale(awaited.order, order())) return false
      tell({ type: 'codeScanned', code })
      return true
    },
    dialogs,
  }
}

/**
 * Another counter may have sold to him since he was chosen: a terminal would take his money before the server can refuse
 * the order, and the receipt tell what he had then. A sale that takes nothing from the account does not wait for a slow
 * line.
 */
export async function renewedBuyer(buyer: MemberRecord, isDrawnOn = false): Promise<MemberRecord> {
  const asked = withAccountNow(buyer)
  return (await loading(isDrawnOn ? asked : ifSoon(asked), { covered: true })) ?? buyer
}

/** Without what the server does not answer. Another counter may have sold the last since the cart was filled. */
async function currentStock(goods: SaleGoods[]): Promise<Map<string, number>> {
  const ask = ({ goodsId, wareHouseId }: SaleGoods) =>
    stockNow({ goodsId, wareHouseId }).then(count => [[goodsId, count] as const], orElse([]))
  return new Map((await Promise.all(goods.map(ask))).flat())
}

const maySellBeyondStock = async (short?: SaleGoods) =>
  !short || Boolean(await choose(`${short.goodsName}库存不足，收款后订单可能无法提交。`, '库存不足', ['继续收款']))

const policies = (): SalePolicies => ({
  isDesignatedStore: accountKeys.fixedPointSale.get() ?? false,
  everyBuyerRealName: hasSwitch('R_ERP_1034005'),
  restrictedRealName: kept.canNotSale.get() ?? false,
  restrictedAddress: hasSwitch('R_ERP_1034014'),
})

/** Tells the first of the regulator's rules that stops a sale; true without one, or when the clerk goes on all the same. */
export async function passesStops(rules: StopRule[], goods: SaleGoods[], buyer: MemberRecord): Promise<boolean> {
  const stop = firstStop(rules, { goods, buyer, policies: policies() })
  if (!stop) return true
  return stop.isQuestion ? confirm(stop.text) : alert(stop.text).then(() => false)
}
