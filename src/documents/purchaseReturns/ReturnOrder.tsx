/*
 * Confirms and books goods that leave a warehouse, for several kinds of document that differ in
 * the props they pass. The cart is a stored draft, copied into state for display; remark, refund
 * method and time are drafts of the current run of `purchaseReturnFlow`. Adding goods, by button
 * or by scan, opens the picker page, while edits and removals go through `setLines`, which writes
 * both copies. Booking sends what `request` builds, prints what `paper` builds, and then clears
 * the drafts before `leaveBooked` takes over.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { removeLine } from '../../cart/lines'
import { AddGoodsButton, mayDeleteLine, OrderTools } from '../../cart/OrderLine'
import { quitOrders } from '../../cart/quitOrders'
import { useOrderScan } from '../../cart/useOrderScan'
import { open, replace } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import type { ApiResult } from '../../core/servers/server'
import { alert, success, toast } from '../../core/tell'
import { sumOf, toThousands } from '../../core/values/money'
import { cutToAddress } from '../../goods/scan/scan'
import { MoneyCard, MoneyRow, OrderColumns } from '../../money/MoneyBlock'
import { noPrices } from '../../purchase/order/order'
import type { ReceiptKind } from '../../receipts/kind'
import type { ReceiptContent } from '../../receipts/receipt'
import type { ReceiptFlags } from '../../receipts/settings'
import { usePrintSwitch } from '../../receipts/usePrintSwitch'
import { mayGoUnprinted, useReceipt } from '../../receipts/useReceipt'
import type { SupplierChoice } from '../../stock/records'
import { Switch } from '../../ui/choices/Tick'
import { DocumentTime, type Since, useDocumentClock } from '../../ui/forms/DocumentTime'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { documentKeys, purchaseReturnFlow, returnDrafts } from '../keys'
import { RefundBar, RefundField, refundWording } from '../refund'
import { CASH } from '../refundRules'
import { computeShoppingCart } from './cartTotals'
import { askPurchaseReturnLine, restocked } from './lineDialog'
import { type LinePlace, withoutPrices } from './lineRules'
import { ReturnGoods } from './ReturnGoods'
import type { ReturnTerms } from './request'
import { type ReturnCartLine, setgoods } from './returnCart'

const { jhthOrderPrintShow } = documentKeys

/**
 * The default wording, and through `typeof` also the shape that another wording must have.
 */
const returnWording = { ...refundWording, noPartnerMsg: '请选择供应商' }

/**
 * Builds the receipt from what was booked. It takes the server's answer as well, so it can be
 * called only after the booking.
 */
export type ReturnPaper = (
  booked: { lines: ReturnCartLine[]; terms: ReturnTerms; supplier: SupplierChoice; answer: ApiResult },
  settings: ReceiptFlags,
) => ReceiptContent

/**
 * What one kind of document supplies. All but the title, the wording, the partner, the children
 * and `hidesPrices` is reached through `profile` below.
 */
interface Props {
  title: string
  wording?: typeof returnWording
  noGoodsMsg: string
  hidesPrices?: boolean
  /** The page that adds goods. */
  picker: string
  /** The dialog of a line. */
  place: LinePlace
  /** The first time that it may be dated. */
  since: Since
  /** Who gets the goods, and the row that shows him. */
  partner?: SupplierChoice
  children: ReactNode
  url: string
  /**
   * Turns the lines and terms into the body that is posted to `url`.
   */
  request(lines: ReturnCartLine[], terms: ReturnTerms): object
  receipt: ReceiptKind
  paper: ReturnPaper
  /** Removes what else was stored for it, once it is booked or given up. */
  forget(): void
  /**
   * Called last, after the drafts are gone, to leave the page.
   */
  leaveBooked(): void
}

/** The last step for goods that leave a warehouse: their lines once more, how the money comes back, and when. */
export function ReturnOrder({ title, wording = returnWording, hidesPrices, partner, children, ...profile }: Props) {
  // Keyed by the picker page, so kinds of return with different pickers keep separate carts.
  const categorytuihuo = returnDrafts.categorytuihuo(profile.picker)
  // Read from storage once, at the first render. From then on `setLines` has to keep the two in
  // step.
  const [lines, show] = useState(() => categorytuihuo.get() ?? [])
  // Stays the warehouse of the first line as the page opened, even if that line is removed later.
  // Scans use it, whereas the add button asks the current first line.
  const [firstWarehouseId] = useState(lines[0]?.wareHouseId)
  // Names the drafts of this return, so that typed terms and time do not mix with those of another
  // run.
  const run = purchaseReturnFlow.run()
  const [typed, type] = useDraft(
    returnDrafts.purchaseReturnTyped(run),
    left => left ?? { refundMethod: CASH, remark: '' },
  )
  const { refundMethod, remark } = typed
  // Supplies `orderTime`, which is read when the return is submitted.
  const clock = useDocumentClock(returnDrafts.purchaseReturnTime(run))
  const [prints, saveOrderPrint] = usePrintSwitch(jhthOrderPrintShow, { choosesPrinterOnDesktop: true })
  const print = useReceipt(profile.receipt)
  const { submit, pending } = useSubmit()
  const { noun } = wording
  // Follows from the lines at each render and is not stored, so no edit needs to update it.
  const total = computeShoppingCart(lines).TotalMoney
  // Shared by the reminder on opening and by the booking, so both describe the same document. With
  // hidden prices the sum is left undefined, so that no amount is given for a document that shows
  // none.
  const matter = {
    name: `${noun}单`,
    url: profile.url,
    about: partner?.id,
    partner: partner?.supplierName,
    goods: lines.map(line => ({ id: line.goodsId, name: line.goodsname, count: line.quantity })),
    sum: hidesPrices ? undefined : total,
    finish,
  }
  // Runs once, with the lines found in storage when the page opened; later edits do not repeat the
  // question.
  useEffect(() => void remindOfDoubt(matter), [])
  // What was picked for it, and left by the device's back key.
  useEffect(() => returnDrafts.returnPicked(run).remove(), [])

  // Both arguments are optional: the button passes a warehouse alone, a scan also passes the
  // scanned text, cut by `cutToAddress`.
  const addGoods = (CK?: string, rgNum?: string) => open(profile.picker, { type: 'popup', rgNum, CK })
  // As a submit, so that no scan takes the page away from under a return that is being booked.
  useOrderScan((_, text) => submit(async () => addGoods(firstWarehouseId, cutToAddress(text))))

  // Write the cart through here. State alone would be lost on the way to the picker page, and
  // storage alone would not redraw this one.
  function setLines(next: ReturnCartLine[]) {
    categorytuihuo.set(next)
    show(next)
  }

  // Brings the line up to date with `restocked` before asking, so the dialog works with that and
  // not with the stored copy. After a choice, every line of the cart, not just the edited one, is
  // overlaid with `noPrices` and gets `goodsSort` 0. A dismissed dialog changes nothing, not even
  // the refreshed line.
  async function edit(stored: ReturnCartLine) {
    const line = await restocked(stored)
    const choice = await askPurchaseReturnLine(line, hidesPrices ? withoutPrices(profile.place) : profile.place)
    if (choice) setLines(setgoods(lines, line, choice).map(other => ({ ...other, ...noPrices, goodsSort: 0 })))
  }

  // Removes by id, after the clerk has agreed.
  async function remove(line: ReturnCartLine) {
    if (await mayDeleteLine(line.goodsname, line.specifications)) setLines(removeLine(lines, line.id))
  }

  // The checks run from the cheapest to the one that asks: partner, then goods, then the question
  // about going unprinted, which must come before the booking because a receipt with
  // `hasNoReprint` cannot be had later. `terms` serve both the request and the paper, so the two
  // agree. The return is cleared only after `book` has given its answer; if it throws, the lines
  // and drafts stay for another try.
  async function addReturn() {
    if (!partner) return void alert(wording.noPartnerMsg)
    if (lines.length === 0) return toast(profile.noGoodsMsg)
    if (profile.receipt.hasNoReprint && !(await mayGoUnprinted(prints))) return
    const terms = { storeSupplierId: partner.id, refundMethod, remark, orderTime: clock.orderTime }
    const answer = await book({ ...matter, data: profile.request(lines, terms) })
    if (prints) print(profile.paper({ lines, terms, supplier: partner, answer }, profile.receipt.settings()))
    finish()
    success('订单生成成功')
  }

  // Clears the cart, then what the caller stored, then ends the run. Both ways out, booked and
  // given up, pass through here.
  function forget() {
    categorytuihuo.remove()
    profile.forget()
    purchaseReturnFlow.end()
  }

  // Used after a booking and also handed over in `matter`, so a return settled there is cleared in
  // the same way.
  function finish() {
    forget()
    profile.leaveBooked()
  }

  // The number of lines goes to `quitOrders`, which decides whether the page may be left. Unless
  // it agrees, nothing is cleared.
  async function leave() {
    if (!(await quitOrders(lines.length))) return
    forget()
    replace('index')
  }

  // With hidden prices the refund bar gets a count instead of the total: lines of 2 and 3 pieces
  // give 5. The card with the total is then left out too.
  return (
    <Page
      title={title}
      actions={<OrderTools onClose={leave} />}
      foot={
        <RefundBar
          wording={wording}
          method={refundMethod}
          total={total}
          countInstead={hidesPrices ? sumOf(lines.map(line => line.quantity)).toNumber() : undefined}
          isBusy={pending}
          onSubmit={() => void submit(addReturn)}
        />
      }
    >
      <OrderColumns
        goods={
          <>
            {children}
            <ReturnGoods lines={lines} hidesPrices={hidesPrices} actions={{ edit, remove }} />
            <AddGoodsButton onClick={() => addGoods(lines[0]?.wareHouseId)} />
          </>
        }
      >
        {!hidesPrices && (
          <MoneyCard>
            <MoneyRow label={`${noun}总金额`} strong>
              {toThousands(total)} 元
            </MoneyRow>
          </MoneyCard>
        )}
        <section className="card" aria-label="单据信息">
          <RefundField
            wording={wording}
            value={refundMethod}
            onChange={refundMethod => type({ ...typed, refundMethod })}
          />
          <Field label={`${noun}日期：`}>
            <DocumentTime clock={clock} since={profile.since} />
          </Field>
          <Field label="备注信息">
            <TextInput placeholder="可选填" value={remark} onChange={remark => type({ ...typed, remark })} />
          </Field>
          <Field label="打印小票">
            <Switch checked={prints} onChange={saveOrderPrint} />
          </Field>
        </section>
      </OrderColumns>
    </Page>
  )
}
