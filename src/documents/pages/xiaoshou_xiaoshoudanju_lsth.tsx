/*
 * Confirms and books the return of goods from one sale. `useReturn` supplies the sale, its sold
 * lines and the lines chosen for return; what the clerk types and the document's time are kept as
 * drafts under the sale's id, so they survive a trip to the picker page. Each render derives the
 * refund method, the remark and the totals from these. Submitting checks the lines, books the
 * request, prints if wanted, and then forgets the return and goes to the list of sales. In guide
 * mode a tour is shown instead.
 */
import { useEffect } from 'react'
import { AddGoodsButton, mayDeleteLine } from '../../cart/OrderLine'
import { mayQuitOrder } from '../../cart/quitOrders'
import { device } from '../../core/host/host'
import { back, replace } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { showAnew } from '../../core/servers/server'
import { passes, success } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { goodsKeys } from '../../goods/keys'
import { MoneyCard, MoneyRow, OrderColumns } from '../../money/MoneyBlock'
import { useReceipt } from '../../receipts/useReceipt'
import { redIf } from '../../ui/Balance'
import { Switch } from '../../ui/choices/Tick'
import { Details } from '../../ui/Details'
import { DocumentTime, useDocumentClock } from '../../ui/forms/DocumentTime'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { uiKeys } from '../../ui/keys'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { inYuan, WarehouseName } from '../detail/DocumentDetail'
import { returnDrafts } from '../keys'
import type { BookedSaleReturn, SaleDocumentInfo } from '../records'
import { RefundBar, RefundField } from '../refund'
import { firstRefundMethod } from '../refundRules'
import { askSaleReturnLine } from '../saleReturns/lineDialog'
import { onConfirmation } from '../saleReturns/lineRules'
import { ReturnedLines } from '../saleReturns/ReturnedLines'
import { firstPrint, returnReceipt } from '../saleReturns/receipt'
import { refundCaution, refundTerms, returnChecks, returnTotals, saleReturnRequest } from '../saleReturns/request'
import { changed, type ReturnLine, withLine } from '../saleReturns/returnLines'
import { ConfirmationTour } from '../saleReturns/tour'
import { useReturn } from '../saleReturns/useReturn'
import { changeOrDebt, leftDebt } from '../sales/saleLines'

const title = '零散退货'

export default () => (uiKeys.isGuide.get() ? <ConfirmationTour title={title} /> : <ReturnConfirmation />)

/** The last step of a return: its lines once more, how the money goes back, and when. */
function ReturnConfirmation() {
  // `lines` are what goes back and `sold` is what the sale contained; a line's `nowIndex` is its
  // place in `sold`.
  const { sale, sold, lines, setLines, forget } = useReturn()
  const { info } = sale
  const clock = useDocumentClock(returnDrafts.saleReturnTime(sale.id))
  const print = useReceipt(returnReceipt)
  const { submit, pending } = useSubmit()
  // What the clerk has not touched follows the sale.
  const [typed, type] = useDraft(returnDrafts.saleReturnTyped(sale.id), left => left ?? {})
  // The default depends on the device, but `??` lets a typed `false` stand, so a switch turned off
  // stays off on a terminal that prints by default.
  const prints = typed.prints ?? ['paymentTerminal', 'desktopTerminal'].includes(device())
  // Empty until the sale has come, so the refund method may change once its terms are known.
  const terms = info ? refundTerms(info) : {}
  // A typed method counts only while the terms do not demand cash. With `cashOnly` the left side
  // is false, and the first method of the terms is taken even if the clerk had chosen another
  // before.
  const refundMethod = (!terms.cashOnly && typed.refundMethod) || firstRefundMethod(terms)
  // An emptied field stays empty, because `??` passes over only null and undefined. An empty
  // remark of the sale itself, by contrast, is shown and sent as 无.
  const remark = typed.remark ?? (info?.remark || '无')
  const yajinKg = goodsKeys.yajinKg.get() ?? false
  // Worked out at each render from the current lines, so the card, the refund bar and the sum in
  // `matter` agree.
  const totals = returnTotals(info, lines, yajinKg)

  // Describes the booking for both `remindOfDoubt` and `book`. Both get the same address, sale id,
  // goods and sum, so change it here and not at one of the two calls.
  const matter = {
    name: '退货单',
    url: '/api/OrderSaleReturn/Add',
    about: info?.id,
    partner: info?.storeMemberName,
    goods: lines.map(line => ({ id: line.goodsId ?? line.id, name: line.goodsname, count: line.spsl })),
    sum: totals.refund,
    reload: sale.load,
    finish,
  }
  // Waits for the sale, because `matter` has neither its id nor its customer before. It runs again
  // when the id changes, but not at each edit of the lines.
  useEffect(() => void (info && remindOfDoubt(matter)), [info?.id])

  // Also handed over in `matter`, which can name it above because function declarations are
  // hoisted. `forget` comes first, so that the finished return is not found again by a later
  // visit.
  function finish() {
    forget()
    replace('xiaoshou_xiaoshoudanju')
  }

  /** Shows a changed cart, each line at its `goodsOldprice`. */
  const goodscar = (next: ReturnLine[]) => setLines(next.map(line => ({ ...line, goodsprice: line.goodsOldprice })))

  // Without the sale there is nothing to check a line against, so a tap loads the sale again
  // instead of opening the dialog. A dialog that is closed without a choice leaves the lines as
  // they were.
  async function edit(line: ReturnLine) {
    if (!info) return sale.load()
    const choice = await askSaleReturnLine(line, sold[line.nowIndex], onConfirmation)
    if (choice) goodscar(withLine(lines, changed(line, choice)))
  }

  // Filters by identity, so `line` must be one of the objects in the current `lines`; a copy would
  // remove nothing.
  async function remove(line: ReturnLine) {
    if (await mayDeleteLine(line.goodsname, line.specifications)) goodscar(lines.filter(other => other !== line))
  }

  // The order matters. The checks come before anything is sent, and the request is built once, so
  // the receipt shows exactly what was booked. Printing is started without waiting for it, and it
  // takes its content from `lines` and `info` before `finish` clears the stored return. An answer
  // without data still prints, with an empty object in its place. The closing message joins the
  // parts that exist: with no `msg` and printing on, it is the printing note alone, without a
  // leading comma.
  async function addReturn() {
    if (!passes(returnChecks, lines)) return
    if (!info) return sale.load()
    const request = saleReturnRequest(info, lines, { remark, refundMethod, orderTime: clock.orderTime, yajinKg })
    const booking = book<BookedSaleReturn>({ ...matter, data: request })
    const { data, msg } = await booking.catch(showAnew(sale.load))
    if (prints) print(firstPrint({ sale: info, lines, request, booked: data ?? {} }, returnReceipt.settings()))
    finish()
    success([msg, prints && '正在打印，请耐心等待！'].filter(Boolean).join('，'))
  }

  // The stored lines are dropped only after the clerk agrees; a refusal leaves both the page and
  // the drafts untouched.
  async function leave() {
    if (!(await mayQuitOrder())) return
    forget()
    back()
  }

  // Submitting is barred while a booking runs and also while the sale is loading. The caution and
  // the facts of the sale wait for `info`, whereas the lines are shown without it.
  return (
    <Page
      title={title}
      onBack={leave}
      foot={
        <RefundBar
          total={totals.refund}
          method={refundMethod}
          caution={info && refundCaution(info, refundMethod, totals)}
          isBusy={pending || sale.phase === 'loading'}
          onSubmit={() => void submit(addReturn)}
        />
      }
    >
      <OrderColumns
        goods={
          <>
            {sale.phase === 'failed' && <RetryButton onClick={sale.load} />}
            <Details lines={[['客户', info?.storeMemberName]]} />
            <ReturnedLines lines={lines} actions={{ edit, remove }} />
            <AddGoodsButton onClick={() => replace('xiaoshou_xiaoshoudanju_lsth_ddsp', { id: sale.id })} />
          </>
        }
      >
        <MoneyCard>
          <MoneyRow label="商品金额">{toThousands(totals.goods)}</MoneyRow>
          {yajinKg && <MoneyRow label="退还押金">{toThousands(totals.deposit)}</MoneyRow>}
          <MoneyRow label="退款总额" strong>
            {toThousands(totals.refund)}
          </MoneyRow>
        </MoneyCard>
        <section className="card" aria-label="单据信息">
          <RefundField
            cashOnly={terms.cashOnly}
            value={refundMethod}
            onChange={refundMethod => type({ ...typed, refundMethod })}
          />
          <Field label="退货时间">
            <DocumentTime clock={clock} since={info?.createTimeStr ?? undefined} />
          </Field>
          <Field label="备注信息">
            <TextInput value={remark} onChange={remark => type({ ...typed, remark })} />
          </Field>
          <Field label="打印小票">
            <Switch checked={prints} onChange={prints => type({ ...typed, prints })} />
          </Field>
        </section>
        {info && <SaleFacts sale={info} />}
      </OrderColumns>
    </Page>
  )
}

/**
 * Needs a loaded sale, which is why the page renders it under a check of `info`. The goods may be
 * absent; the warehouse cell then gets no line.
 */
function SaleFacts({ sale }: { sale: SaleDocumentInfo }) {
  // Gives one word and one amount, shown together as `word:amount`, so that a single row serves
  // for change and for debt. `leftDebt` decides whether it is red.
  const rest = changeOrDebt(sale)
  return (
    <Details
      lines={[
        ['销售单号', sale.orderNo],
        ['销售时间', sale.createTimeStr],
        ['单据类型', sale.orderTypeName],
        ['单据状态', sale.orderStateName],
        ['仓库', <WarehouseName key="warehouse" line={sale.saleGoods?.[0]} />],
        ['原价总计', inYuan(sale.totalAmount)],
        ['应付金额', inYuan(sale.payAmount)],
        ['账户抵扣', inYuan(sale.accountDeductibleAmount)],
        ['实付金额', inYuan(sale.actualPayAmount)],
        ['欠款/找零', redIf(leftDebt(sale), `${rest.word}:${rest.amount}`)],
        ['本次积分', sale.totalScore],
        ['操作人', sale.createName],
      ]}
    />
  )
}
