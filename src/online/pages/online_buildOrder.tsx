/*
 * Confirms one order between two stores, either a request or a distribution, and submits it. The
 * order is restored once, from a broken-off payment if there is one, else from the address, the
 * kept cart and what was typed. From then on it lives in one state object, from which totals,
 * note, payment and both money blocks are worked out at each render. Effects write that state back
 * to the keys, so a reload or a trip to the picker finds it again. The trade decides which
 * warehouse, receipt and detail fields are shown.
 */
import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { useCostRight } from '../../account/branches'
import { cartKeys, forgetGiftGoods } from '../../cart/keys'
import { AddGoodsButton } from '../../cart/OrderLine'
import { mayGiveUpOrder } from '../../cart/quitOrders'
import { useOrderScan } from '../../cart/useOrderScan'
import { back, getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { scannedPiece } from '../../goods/scan/traceCode'
import { OrderColumns } from '../../money/MoneyBlock'
import { usePrintSwitch } from '../../receipts/usePrintSwitch'
import { leftCheckout, resumeCheckout } from '../../sale/checkout/checkoutEvents'
import type { CheckoutState } from '../../sale/checkout/checkoutState'
import { lineEdits } from '../../sale/checkout/lineEdits'
import { SaleDetails } from '../../sale/checkout/SaleDetails'
import { SaleLines } from '../../sale/checkout/SaleLines'
import { signedInSalesman } from '../../sale/checkout/salesman'
import { calculatemoney } from '../../sale/checkout/totals'
import { retailFlow, saleDrafts, saleKeys } from '../../sale/keys'
import { NotePanel } from '../../sale/note/NotePanel'
import { useNote } from '../../sale/note/useNote'
import { brokenOffSale } from '../../sale/payment/keptPayment'
import { isOwnPayment, PaymentFirst } from '../../sale/payment/PaymentFirst'
import { retail } from '../../sale/profile'
import type { CartLine } from '../../sale/records'
import { DIRECT_LINK } from '../../suppliers/records'
import { ScanButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { earliestInMonth } from '../../ui/forms/backdating'
import { DocumentTime, useDocumentClock } from '../../ui/forms/DocumentTime'
import { ChoiceField, Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { InFlow } from '../../ui/InFlow'
import { Page } from '../../ui/Page'
import { useWide } from '../../ui/useWide'
import { orderDrafts } from '../keys'
import { beginOrder, CONFIRM_PAGE, keepCart, pickerPages, resumeOrder } from '../order/cart'
import { OrderMoney, OrderPayBar } from '../order/OrderMoney'
import { type OrderTerms, openOrder } from '../order/orderState'
import { type PlacedOrder, useOrderPayment } from '../order/useOrderPayment'
import { useOrderWarehouse } from '../order/useOrderWarehouse'

/** The last page of a request to a supplier, and of a distribution. A payment that was broken off comes first. */
export default () => (
  <PaymentFirst unless={sale => isOwnPayment(sale, CONFIRM_PAGE, retailFlow)}>
    <InFlow flow={retailFlow}>
      <Confirmation />
    </InFlow>
  </PaymentFirst>
)

/**
 * Holds the order's state and hands it, with one setter, to the parts of the page. The trade is
 * fixed when the page opens, so it can steer hook arguments and effects without ever changing
 * between renders.
 */
function Confirmation() {
  // The order of the two matters: restoreBrokenOff also puts back the buyer key and the address
  // arguments, which must be in place before the hooks below run. As a state initialiser it runs
  // at mount and not at each render, so later edits are not overwritten.
  const [opened] = useState(() => restoreBrokenOff() ?? restoreOrder())
  const [state, change] = useState(opened.state)
  const { lines, gifts, buyer, prices, salesman } = state
  const { trade } = opened.terms
  const isRequest = trade === 'request'
  // Whether prices are hidden is not kept with the order but asked at each render, so a restored
  // order follows the rights of whoever is signed in now.
  const terms = { ...opened.terms, hidesPrices: !useCostRight(isRequest) }
  const totals = calculatemoney(state)
  const [typed] = useState(() => saleDrafts.saleTyped(retailFlow.run()))
  const isWide = useWide()
  const clock = useDocumentClock(saleDrafts.saleTime(retailFlow.run()))
  // A distribution leaves from the warehouse that its first line was picked from, so it is only
  // shown. A request passes none, and its receiving warehouse can be changed in the field below.
  const warehouse = useOrderWarehouse(isRequest ? undefined : lines[0]?.wareHouseId)
  const [prints, switchReceiptPrint] = usePrintSwitch(saleKeys.saleOrderPrintShow, {
    choosesPrinterOnEntry: !isRequest,
    choosesPrinterOnDesktop: true,
  })

  // These effects also run after the first render, so a restored order is written back to its keys
  // at once. Gifts, cart and salesman have keys of their own; the last effect keeps what
  // leftCheckout takes from the whole state, which restoreOrder lays over the order again.
  useEffect(() => cartKeys.xs_ls_zp.set(gifts), [gifts])
  useEffect(() => keepCart(trade, lines), [lines])
  useEffect(() => saleKeys.xs_yw_memeber.set(salesman), [salesman])
  useEffect(() => typed.set(leftCheckout(state)), [state])

  // The edit is worked out from the state at the time it is applied. An answer that comes late
  // therefore builds on newer edits instead of undoing them.
  const note = useNote(
    state,
    edit => change(now => ({ ...now, ...edit(now) })),
    isRequest ? undefined : { firstUsage: 'registered' },
  )
  const payment = useOrderPayment({
    terms,
    state,
    totals,
    note: note?.forOrder,
    wareHouseId: warehouse.id,
    missWarehouse: warehouse.miss,
    // A function, so that the clock is read when the time is asked for and not when this render
    // ran.
    orderTime: () => clock.orderTime,
    printsReceipt: prints && !isRequest,
    change,
  })

  // The popup type tells the picker that an order is under way. Without it, a distribution whose
  // cart is empty would open with no CK, and the picker would begin a new order. It also makes the
  // picker's way back lead here. A request names its supplier, a distribution its warehouse and
  // member.
  const backToOnlinePicker = (scan?: { rgNum: string; label?: string }) =>
    open(pickerPages[trade], {
      type: 'popup',
      ...(isRequest ? { supplier: buyer.bindUserId } : { CK: lines[0]?.wareHouseId, member: buyer.bindUserId }),
      ...scan,
    })

  // Goods are not added on this page: a scanned piece travels to the picker in the address and is
  // searched for there.
  useOrderScan(
    async (code, text) => backToOnlinePicker(await scannedPiece(code, text)),
    // A payment under way keeps the page, even when its code is scanned twice.
    code => payment.takePaymentCode(code) || payment.pending,
  )

  function openGiftForm({ id, wareHouseId }: CartLine) {
    forgetGiftGoods()
    open(retail.pages.giftForm, { id, wareHouseId })
  }

  // A refusal leaves everything as it stands. After consent the order is begun anew before the
  // page is left, so that the page behind does not find the old cart.
  async function giveUp() {
    if (!(await mayGiveUpOrder(lines.length))) return
    beginOrder(trade)
    back()
  }

  // One object for the pay bar and the money block, so both work from the same totals.
  const money = { terms, state, totals, change }
  // Merges into the newest state, so two edits made before a redraw both survive.
  const edit = (edited: Partial<CheckoutState>) => change(now => ({ ...now, ...edited }))
  return (
    <Page
      title={isRequest ? '申请要货' : '分销配货'}
      onBack={giveUp}
      actions={<ScanButton />}
      foot={
        <OrderPayBar {...money}>
          <Button
            color="primary"
            size="large"
            loading={payment.pending || warehouse.isLoading || note?.isAsking}
            onClick={payment.submitOrder}
          >
            {isRequest ? '生成采购单' : '提交订单'}
          </Button>
        </OrderPayBar>
      }
    >
      <OrderColumns
        goods={
          <>
            <section className="card">
              <Field label={isRequest ? '供应商' : '会员'}>
                <b>{buyer.memberName}</b>
              </Field>
              {isRequest ? (
                <ChoiceField
                  label="收货仓库"
                  text={warehouse.name}
                  placeholder="请选择仓库"
                  onClick={warehouse.change}
                />
              ) : (
                <Field label="发货仓库">{warehouse.name}</Field>
              )}
            </section>
            <SaleLines
              {...{ lines, gifts, prices }}
              hidesPrices={terms.hidesPrices}
              onAddGift={isRequest ? undefined : openGiftForm}
              {...lineEdits({ giftCount: retail.checkout.giftCount }, state, change)}
            />
            {lines.length === 0 && <EmptyPicture text="还没有商品" />}
            <AddGoodsButton onClick={() => backToOnlinePicker()} />
            {note && isWide && <NotePanel note={note} />}
          </>
        }
      >
        <OrderMoney {...money} />
        {note && !isWide && <NotePanel note={note} />}
        {isRequest ? (
          <section className="card" aria-label="单据信息">
            <Field label="开单时间">
              <DocumentTime clock={clock} since={earliestInMonth} />
            </Field>
            <Field label="备注">
              <TextInput placeholder="选填" value={state.remark} onChange={remark => edit({ remark })} />
            </Field>
          </section>
        ) : (
          <SaleDetails
            {...{ salesman, clock, prints }}
            since={earliestInMonth}
            remark={state.remark}
            change={edit}
            onPrints={switchReceiptPrint}
            opensCashBox={false}
          />
        )}
      </OrderColumns>
      {payment.dialogs}
    </Page>
  )
}

/**
 * Puts the order together from the address and the keys, when no payment was broken off.
 */
function restoreOrder(): Pick<PlacedOrder, 'terms' | 'state'> {
  // onlinePurchase counts by being there: even the text "false" would mean a request.
  // concernBranch counts only as exactly "true", and sourceType is compared as a number.
  const terms: OrderTerms = {
    trade: getUrlParam('onlinePurchase') ? 'request' : 'distribution',
    isAtCost: getUrlParam('concernBranch') === 'true',
    isDirectLink: Number(getUrlParam('sourceType')) === DIRECT_LINK,
  }
  // Gifts and salesman stand after the spread, so they win over fields of the same name in the
  // resumed order.
  const state = openOrder(terms, {
    ...resumeOrder(terms.trade),
    gifts: cartKeys.xs_ls_zp.get(),
    salesman: signedInSalesman(),
  })
  // What was typed goes on last, over the opened order; where nothing was kept, the order stays as
  // it was opened.
  const left = saleDrafts.saleTyped(retailFlow.run()).get()
  return { terms, state: left ? resumeCheckout(state, left) : state }
}

/** The order comes back as it stood, also to a page that was opened without its arguments and keys. */
function restoreBrokenOff() {
  // Undefined when no broken-off sale is kept for this page; the caller then falls back to
  // restoreOrder.
  const placed = brokenOffSale<PlacedOrder>(CONFIRM_PAGE)
  if (!placed) return undefined
  const { trade, isAtCost, isDirectLink } = placed.terms
  retail.keys.buyer.set(placed.state.buyer)
  // Only a request has a warehouse of its own to put back, taken from the first goods of the
  // placed order. A distribution finds its warehouse on its first line.
  if (trade === 'request')
    orderDrafts.onlineWarehouse(retailFlow.run()).set(placed.order.orderPurchaseGoods?.[0]?.wareHouseId ?? '')
  // Writes the terms in the form that restoreOrder reads, so that a reload comes to the same
  // trade. A distribution gives undefined for onlinePurchase and not false, since any text there
  // would be read as a request.
  keepArguments({
    concernBranch: isAtCost,
    onlinePurchase: trade === 'request' || undefined,
    sourceType: isDirectLink ? DIRECT_LINK : undefined,
  })
  return placed
}
