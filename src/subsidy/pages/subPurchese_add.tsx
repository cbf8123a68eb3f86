/*
 * Turns the stored cart and buyer into a purchase order once a wholesale point is chosen. The head
 * and the lines are read once on entry, while the typed fields live in a draft. The order is
 * rebuilt from these on each render, and its total is both the sum shown and the sum booked.
 * Success forgets the purchase and returns to the list.
 */
import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { AddGoodsButton } from '../../cart/OrderLine'
import { back } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { confirm, success, toast } from '../../core/tell'
import { now, timeText } from '../../core/values/time'
import { OrderColumns } from '../../money/MoneyBlock'
import { Field, Select } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { InFlow } from '../../ui/InFlow'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { LineCards } from '../cards'
import { forgetPurchase, purchaseFlow, subsidyDrafts, subsidyKeys } from '../keys'
import { currentBuyer } from '../purchase/currentBuyer'
import { purchaseOrder } from '../purchase/purchase'
import type { WholesalePoint } from '../records'
import { $rows, $subsidy } from '../server'

export default () => (
  <InFlow flow={purchaseFlow}>
    <PurchaseConfirmation />
  </InFlow>
)

/** More lines are folded away, or the wholesale point would be out of sight. */
const LINES_SHOWN = 5

/**
 * An empty targetOrgId means that no point is chosen yet, which addOrder refuses. The remark may
 * stay empty.
 */
const untouched = { targetOrgId: '', comm: '' }

/** Past goods and project, to the list. */
function leave() {
  forgetPurchase()
  // Counts the pages opened since the list: project, goods and this one. The number has to change
  // when the flow gains or loses a step.
  back(3)
}

/**
 * Gives an empty choice without a request when there is no project, and otherwise asks for a
 * single page of up to 999 points.
 */
const getWholesalePoints = async (projectId: string) =>
  projectId
    ? $rows<WholesalePoint>({
        url: '/api/OrderPurchase/GetOrgWholesaleList',
        data: { projectId, pageIndex: 1, pageSize: 999 },
      })
    : []

/** The last step of a purchase: from whom it is ordered. */
function PurchaseConfirmation() {
  // The time is taken once on entry, so later renders neither move the date on the screen nor
  // change the order's head.
  const [head] = useState(() => ({ ...currentBuyer(), orderTime: timeText(now()) }))
  const [lines] = useState(() => subsidyKeys.gwcList.get() ?? [])
  // The key contains the run of the flow, so what was typed for one run does not turn up in
  // another.
  const [typed, setTyped] = useDraft(subsidyDrafts.subsidyPurchaseTyped(purchaseFlow.run()), (left = untouched) => left)
  // Decided once from the number of lines: 5 start open, 6 start folded. After that the button
  // alone switches it.
  const [showsLines, setShowsLines] = useState(lines.length <= LINES_SHOWN)
  const { answer: points = [], phase, load } = useAnswer(() => getWholesalePoints(head.projectId))
  const { submit, pending } = useSubmit()
  const order = purchaseOrder(lines, { ...head, ...typed })
  // The goods page's total, shown only where it differs from the order's, which rounds each line
  // first. Two lines of 1.004 add up to 2.008, stored as '2.01', but make 2.00 when rounded one by
  // one.
  const [cartTotal] = useState(subsidyKeys.totalAmout.get)

  // One description serves both the reminder on entry and the booking, so both speak of the same
  // purchase.
  const write = {
    name: '补贴采购单',
    url: '/api/OrderPurchase/Add',
    about: head.projectId,
    goods: lines.map(line => ({ id: line.goodsId, name: line.goodsName, count: line.saleCount })),
    sum: order.totalAmount,
    finish: leave,
  }
  useEffect(() => void remindOfDoubt(write), [])

  async function addOrder() {
    if (!typed.targetOrgId) return toast('请选择批发商')
    // If this rejects, the lines below are skipped, and the cart and the typed fields stay for
    // another try.
    await book({ ...write, data: order, via: $subsidy })
    success('新增成功')
    leave()
  }

  return (
    <Page
      title="确认采购"
      onBack={async () => (await confirm('确定要取消当前订单吗？', { destroys: true })) && leave()}
      foot={
        <SumBar ok="提交订单" isBusy={pending} onSubmit={() => submit(addOrder)}>
          <Sum label="合计" amount={write.sum} />
        </SumBar>
      }
    >
      <OrderColumns
        goods={
          <>
            <Button block aria-expanded={showsLines} onClick={() => setShowsLines(!showsLines)}>
              共 {lines.length} 种商品，{showsLines ? '收起' : '展开'}
            </Button>
            {showsLines && <LineCards lines={lines} />}
            {cartTotal && Number(cartTotal) !== write.sum && (
              <span className="soft">购物车合计 ￥{cartTotal}；订单按每行取整到分后合计</span>
            )}
            <AddGoodsButton onClick={() => back()} />
          </>
        }
      >
        <section className="card" aria-label="单据信息">
          <Field label="批发商">
            <Select
              placeholder="请选择"
              options={points.map(({ id, name }) => ({ value: id, label: name ?? '' }))}
              value={typed.targetOrgId}
              onChange={targetOrgId => setTyped({ ...typed, targetOrgId })}
            />
          </Field>
          {phase === 'failed' && <RetryButton onClick={load} />}
          <Field label="单据日期">
            <span className="number">{head.orderTime}</span>
          </Field>
          <Field label="备注信息">
            <TextInput placeholder="可选填" value={typed.comm} onChange={comm => setTyped({ ...typed, comm })} />
          </Field>
        </section>
      </OrderColumns>
    </Page>
  )
}
