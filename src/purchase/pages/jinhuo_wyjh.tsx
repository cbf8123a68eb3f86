/*
 * Runs the order screen of a purchase, or its tour. The order lives in component state, begun from
 * the stored cart, supplier, pending gifts and what was typed earlier; effects write each change
 * back, so that leaving for another page and returning loses nothing. Changes to lines go through
 * showgoods, which also reworks the money. Booking, printing and clearing follow in that order,
 * and leaving clears the same keys without booking.
 */
import { useEffect, useState } from 'react'
import { cartKeys, forgetGiftGoods } from '../../cart/keys'
import { AddGoodsButton, mayDeleteLine, OrderTools } from '../../cart/OrderLine'
import { quitOrders } from '../../cart/quitOrders'
import { useOrderScan } from '../../cart/useOrderScan'
import { device, host } from '../../core/host/host'
import { open, replace, returnTo } from '../../core/navigation/address'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { showAnew } from '../../core/servers/server'
import { success, toast } from '../../core/tell'
import { now, timeText } from '../../core/values/time'
import { knownGoodsTextOf, tellUnknownCode } from '../../goods/scan/traceCode'
import { OrderColumns } from '../../money/MoneyBlock'
import { usePrintSwitch } from '../../receipts/usePrintSwitch'
import { useReceipt } from '../../receipts/useReceipt'
import { loadGysList } from '../../stock/buying/suppliers'
import { pickTime } from '../../ui/choices/pickTime'
import { Switch } from '../../ui/choices/Tick'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { giftsGoneWith, withGifts, withoutLine } from '../cart'
import { purchaseDrafts, purchaseFlow, purchaseKeys } from '../keys'
import { askPurchaseLine } from '../lineDialog'
import { onOrder } from '../lineRules'
import { OrderGoods, OrderSupplier } from '../order/OrderGoods'
import { OrderMoney, OrderPayBar } from '../order/OrderMoney'
import { OrderTour } from '../order/OrderTour'
import { exceedsTotal, type LeftOrder, leftOrder, openOrder, renewSupplier, resumedOrder, yhjejs } from '../order/order'
import { purchaseReceipt, receiptContent } from '../order/receipt'
import { purchaseMatter, submitPurchaseOrder } from '../order/submit'
import { useArrival } from '../order/useArrival'
import { pendingGifts } from '../pendingGifts'
import type { DatedLine } from '../records'

const title = '我要进货'

/**
 * The tour stands outside the flow and never mounts PurchaseOrder, so the effects that write the
 * stored cart do not run in it.
 */
export default () =>
  uiKeys.isGuide.get() ? (
    <OrderTour title={title} />
  ) : (
    <InFlow flow={purchaseFlow}>
      <PurchaseOrder />
    </InFlow>
  )

/** The last step of a purchase: its lines, its money, and where and when the goods come in. */
function PurchaseOrder() {
  const [typed] = useState(() => purchaseDrafts.purchaseTyped(purchaseFlow.run()))
  // Read during the first drawing, before the effect below overwrites the draft. It also tells a
  // resumed order from a new one.
  const [left] = useState(typed.get)
  const [order, change] = useState(() => restoreOrder(left))
  const { lines } = order
  const arrival = useArrival()
  const [prints, saveOrderPrint] = usePrintSwitch(purchaseKeys.jhOrderPrintShow, { choosesPrinterOnDesktop: true })
  const print = useReceipt(purchaseReceipt)
  // Shared by booking and scanning, and its `pending` keeps the booking button busy.
  const { submit, pending } = useSubmit()

  // The first drawing has already merged these gifts into the order. Left in place, they would be
  // added again the next time the page opens.
  useEffect(pendingGifts.remove, [])
  // What was picked for it, and left by the device's back key.
  useEffect(() => purchaseDrafts.purchasePicked(purchaseFlow.run()).remove(), [])
  // Runs after every change of the order, the first drawing included.
  useEffect(() => typed.set(leftOrder(order)), [order])
  // If the clerk finds that an earlier try was booked after all, `finish` clears this order so
  // that it is not booked twice.
  useEffect(() => void remindOfDoubt({ ...purchaseMatter(order), finish }), [])
  // Production dates are left out of the cart, as the typed draft keeps them by line name and
  // resumedOrder puts them back.
  useEffect(() => purchaseKeys.categoryGWC.set(lines.map(({ expirationStartDate: _, ...line }) => line)), [lines])

  /** His balance may have moved since he was picked, here or at another counter. */
  async function loadBalance() {
    // Without a stored supplier, or with one no longer listed, nothing is found and the order
    // keeps what it has.
    const supplier = (await loadGysList()).find(({ id }) => id === purchaseKeys.gystext.get()?.id)
    if (!supplier) return
    purchaseKeys.gystext.set(supplier)
    // Goes through renewSupplier, which ignores the answer if the order has another supplier by
    // now, and otherwise reworks the amounts for the new balance.
    change(current => renewSupplier(current, supplier))
  }
  useEffect(() => {
    // A new order uses the supplier as stored; only a resumed one fetches the balance again.
    if (left) loadBalance()
  }, [])

  // A scan opens the goods picker with the text to look for; the plain button opens it without
  // one.
  const addGoods = (scan?: { rgNum: string; label?: string }) => open('jinhuo_wyjh_xzhp', { type: 'popup', ...scan })
  useOrderScan((code, text) =>
    // As a submit, so that no scan takes the page away from under an order that is being booked.
    submit(async () => {
      // Where the code leads to a different goods text, the picker gets that text as rgNum and the
      // scanned code as label. Where both are equal, no label is passed.
      const rgNum = await knownGoodsTextOf(code, text)
      if (rgNum) addGoods({ rgNum, label: rgNum === code ? undefined : code })
      else tellUnknownCode()
    }),
  )

  /** Takes changed lines into the order, and works its amounts out anew. */
  function showgoods(next: DatedLine[]) {
    // Only a warning, as the lines are taken all the same. With a discount of 50, removing goods
    // until the total is 40 brings it up.
    if (exceedsTotal({ ...order, lines: next })) toast('优惠金额必须小于总金额')
    change(current => yhjejs(current, { lines: next }))
  }
  // Compares objects, not ids, since a gift may have the same id as a bought line. `line` must
  // therefore come from the current `lines`.
  const changed = (line: DatedLine, edited: Partial<DatedLine>) =>
    lines.map(other => (other === line ? { ...line, ...edited } : other))

  async function editPurchaseLine(line: DatedLine) {
    // With the rules of onOrder only the count can change, so the line keeps its price.
    const edited = await askPurchaseLine(line, onOrder)
    if (edited) showgoods(changed(line, edited))
  }
  async function deletePurchaseLine(line: DatedLine) {
    // The gifts that go with the line are worked out first, so that the question can take them
    // into account before withoutLine is applied.
    if (await mayDeleteLine(line.goodName, line.specifications, giftsGoneWith(lines, line)))
      showgoods(withoutLine(lines, line))
  }
  async function pickLineProductionDate(line: DatedLine) {
    // The present moment serves as the upper limit and, for a line without a date, as the starting
    // value.
    const latest = timeText(now())
    const value = line.expirationStartDate ?? latest
    const expirationStartDate = await pickTime({ to: 'minute', title: `生产日期：${line.goodName}`, value, latest })
    // Set without yhjejs, because a date changes no amount. A cancelled picker leaves the old
    // date.
    if (expirationStartDate) change(current => ({ ...current, lines: changed(line, { expirationStartDate }) }))
  }
  // Opens the gift page for this line. Gifts left in pendingGifts are merged in by restoreOrder
  // when this screen mounts again.
  function addGift({ id }: DatedLine) {
    forgetGiftGoods()
    open('xiaoshou_lingshou_addZengPing', { id, wareHouseId: arrival.warehouse?.id, purchase: true })
  }

  async function addOrder() {
    // Drops the marks on amounts that were set anew before the order is checked. The submit below
    // still uses the order of this drawing.
    change(current => ({ ...current, setAnew: undefined }))
    // The warehouse is passed as a function, so it is asked for only after supplier, goods and
    // discount have passed their checks. A failure goes to showAnew along with the reload of the
    // balance.
    const booked = await submitPurchaseOrder(order, {
      warehouse: arrival.demandWarehouse,
      orderTime: arrival.clock.orderTime,
      finish,
    }).catch(showAnew(loadBalance))
    // A check or the clerk stopped it, so the order stays on screen with its drafts.
    if (!booked) return
    // A purchase asks a terminal too whether it is ready; a phone is asked by the printing itself.
    if (prints && (device() === 'phone' || host()?.openBlueTooth()))
      print(receiptContent(booked, purchaseReceipt.settings()))
    // Comes after the receipt has been built, and only for a booked order, since it clears the
    // stored cart and leaves the page.
    finish()
    success('订单生成成功')
  }

  async function leavePurchaseOrder() {
    // Gets the number of lines, and a refusal leaves the order untouched.
    if (!(await quitOrders(lines.length))) return
    // Clears before leaving, so that the next purchase does not begin with these lines and this
    // supplier.
    zx()
    replace('index')
  }

  // The booking button also stays busy while warehouses and clock load, since both go into the
  // request.
  return (
    <Page
      title={title}
      actions={<OrderTools onClose={leavePurchaseOrder} />}
      foot={
        <OrderPayBar
          order={order}
          change={change}
          isBusy={pending || arrival.isLoading}
          onSubmit={() => void submit(addOrder)}
        />
      }
    >
      <OrderColumns
        goods={
          <>
            <OrderSupplier supplier={order.supplier} onClick={() => open('jinhuo_wyjh_xzgys')} />
            <OrderGoods
              lines={lines}
              actions={{
                edit: editPurchaseLine,
                remove: deletePurchaseLine,
                pickDate: pickLineProductionDate,
                addGift,
              }}
            />
            <AddGoodsButton onClick={() => addGoods()} />
          </>
        }
      >
        <OrderMoney order={order} change={change} />
        <section className="card" aria-label="单据信息">
          {arrival.fields}
          <Field label="备注信息">
            <TextInput
              placeholder="可选填"
              value={order.remark}
              onChange={remark => change(current => ({ ...current, remark }))}
            />
          </Field>
          <Field label="打印小票">
            <Switch checked={prints} onChange={saveOrderPrint} />
          </Field>
        </section>
      </OrderColumns>
    </Page>
  )
}

/**
 * Begins with the full amount paid and no discount, then lays the typed amounts, remark and dates
 * over it if a draft was left. The order matters, as resumedOrder needs the current lines and
 * supplier to compare with those of the draft.
 */
function restoreOrder(left?: LeftOrder) {
  const lines = withGifts(purchaseKeys.categoryGWC.get() ?? [], pendingGifts.get() ?? [])
  const order = openOrder(lines, purchaseKeys.gystext.get())
  return left ? resumedOrder(order, left) : order
}

/**
 * Ends the order and goes back to the goods picker, unlike leaving, which goes to the index.
 * Serves a new booking as well as an earlier one found to stand.
 */
function finish() {
  zx()
  returnTo('jinhuo_wyjh_xzhp')
}

/** Forgets (注销) the order, booked or given up. */
function zx() {
  // The sort order and the receipt switch are not listed, as they are settings that outlast a
  // purchase.
  const { gystext, gyssupplierid, gyszhzje, categoryGWC, seachgoodscode } = purchaseKeys
  // Goods that were created for it, and not bought with it, are none of the next purchase.
  for (const key of [gystext, gyssupplierid, gyszhzje, categoryGWC, seachgoodscode, cartKeys.addGoodsArr]) key.remove()
  // Ends the run to which the typed amounts, the warehouse and the time belong, so the next
  // purchase starts without them.
  purchaseFlow.end()
}
