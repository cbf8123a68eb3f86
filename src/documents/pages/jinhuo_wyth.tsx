import { Input, Switch } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { removeLine } from '../../cart/lines'
import { AddGoodsButton, mayDeleteLine, OrderTools } from '../../cart/OrderLine'
import { mayQuitOrder } from '../../cart/quitOrders'
import { open, replace, returnTo } from '../../core/address'
import { book, remindOfDoubt } from '../../core/doubt'
import { useHostCallback } from '../../core/host'
import { toThousands } from '../../core/money'
import { monthsBack } from '../../core/periods'
import { alert, success, toast } from '../../core/tell'
import { now } from '../../core/time'
import { cutToAddress } from '../../goods/scan/scan'
import { MoneyCard, MoneyRow, OrderColumns } from '../../money/MoneyBlock'
import { OrderSupplier } from '../../purchase/order/OrderGoods'
import { noPrices } from '../../purchase/order/order'
import { usePrintSwitch } from '../../receipts/usePrintSwitch'
import { useReceipt } from '../../receipts/useReceipt'
import { DocumentTime, useDocumentClock } from '../../ui/forms/DocumentTime'
import { Field } from '../../ui/forms/Field'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { documentKeys, purchaseReturnFlow, returnDrafts } from '../keys'
import { computeShoppingCart } from '../purchaseReturns/cartTotals'
import { askPurchaseReturnLine } from '../purchaseReturns/lineDialog'
import { onConfirmation } from '../purchaseReturns/lineRules'
import { ReturnGoods } from '../purchaseReturns/ReturnGoods'
import { firstPrint, purchaseReturnReceipt } from '../purchaseReturns/receipt'
import { purchaseReturnRequest } from '../purchaseReturns/request'
import { type ReturnCartLine, setgoods } from '../purchaseReturns/returnCart'
import { ConfirmationTour } from '../purchaseReturns/tour'
import { CASH, RefundBar, RefundField } from '../refund'

const title = '我要退货'
const { categorytuihuo, thgystext, jhthOrderPrintShow } = documentKeys

export default () =>
  uiKeys.isGuide.get() ? (
    <ConfirmationTour title={title} />
  ) : (
    <InFlow flow={purchaseReturnFlow}>
      <ReturnConfirmation />
    </InFlow>
  )

/** The last step of a return to a supplier: its lines once more, how the money comes back, and when. */
function ReturnConfirmation() {
  const [lines, show] = useState(() => categorytuihuo.get() ?? [])
  const [supplier] = useState(thgystext.get)
  const run = purchaseReturnFlow.run()
  const [typed, type] = useDraft(
    returnDrafts.purchaseReturnTyped(run),
    left => left ?? { refundMethod: CASH, remark: '' },
  )
  const { refundMethod, remark } = typed
  const clock = useDocumentClock(returnDrafts.purchaseReturnTime(run))
  const [prints, saveOrderPrint] = usePrintSwitch(jhthOrderPrintShow, { choosesPrinterOnDesktop: true })
  const print = useReceipt(purchaseReturnReceipt)
  const { submit, pending } = useSubmit()
  const total = computeShoppingCart(lines).TotalMoney
  const matter = {
    name: '退货单',
    url: '/api/OrderPurchaseReturn/Add',
    about: supplier?.id,
    partner: supplier?.supplierName,
    goods: lines.map(line => ({ id: line.id, name: line.goodsname, count: line.quantity })),
    sum: total,
    finish,
  }
  useEffect(() => void remindOfDoubt(matter), [])

  const addGoods = (rgNum?: string) => open('jinhuo_wyth_ddsp', { type: 'popup', rgNum, CK: lines[0]?.wareHouseId })
  // As a submit, so that no scan takes the page away from under a return that is being booked.
  useHostCallback('getcode', (code, text = code) => submit(async () => addGoods(cutToAddress(text))))

  function setLines(next: ReturnCartLine[]) {
    categorytuihuo.set(next)
    show(next)
  }

  async function edit(line: ReturnCartLine) {
    const choice = await askPurchaseReturnLine(line, onConfirmation)
    if (choice) setLines(setgoods(lines, line, choice).map(other => ({ ...other, ...noPrices, goodsSort: 0 })))
  }

  async function remove(line: ReturnCartLine) {
    if (await mayDeleteLine(line.goodsname, line.specifications)) setLines(removeLine(lines, line.id))
  }

  async function addReturn() {
    if (!supplier) return void alert('请选择供应商')
    if (lines.length === 0) return toast('请选择退货商品')
    const terms = { storeSupplierId: supplier.id, refundMethod, remark, orderTime: clock.orderTime }
    const request = purchaseReturnRequest(lines, terms)
    const { data, dataExtend: orderNo } = await book<{ qrUrl?: string | null }, string | null>({
      ...matter,
      data: request,
    })
    if (prints) print(firstPrint({ request, supplier, orderNo, qrUrl: data?.qrUrl }, purchaseReturnReceipt.settings()))
    finish()
    success('订单生成成功')
  }

  async function leave() {
    if (lines.length > 0 && !(await mayQuitOrder())) return
    forgetReturn()
    replace('index')
  }

  return (
    <Page
      title={title}
      actions={<OrderTools onClose={leave} />}
      foot={<RefundBar total={total} method={refundMethod} isBusy={pending} onSubmit={() => void submit(addReturn)} />}
    >
      <OrderColumns
        goods={
          <>
            <OrderSupplier supplier={supplier} onClick={() => open('jinhuo_wyth_xzgys')} />
            <ReturnGoods lines={lines} actions={{ edit, remove }} />
            <AddGoodsButton onClick={() => addGoods()} />
          </>
        }
      >
        <MoneyCard>
          <MoneyRow label="退货总金额" strong>
            {toThousands(total)}
          </MoneyRow>
        </MoneyCard>
        <section className="card" aria-label="单据信息">
          <RefundField value={refundMethod} onChange={refundMethod => type({ ...typed, refundMethod })} />
          <Field label="退货日期：">
            <DocumentTime clock={clock} since={`${monthsBack(now(), 1).from} 00:00`} />
          </Field>
          <Field label="备注信息">
            <Input placeholder="可选填" clearable value={remark} onChange={remark => type({ ...typed, remark })} />
          </Field>
          <Field label="打印小票">
            <Switch aria-label="打印小票" checked={prints} onChange={saveOrderPrint} />
          </Field>
        </section>
      </OrderColumns>
    </Page>
  )
}

function finish() {
  forgetReturn()
  returnTo('jinhuo_wyth_ddsp', documentKeys.returnStart.get())
}

/** Forgets the return, booked or given up. */
function forgetReturn() {
  categorytuihuo.remove()
  thgystext.remove()
  purchaseReturnFlow.end()
}
