/*
 * Lets the user choose which lines of an order come back, and how much of each. The lines left by
 * the detail page become a draft in which each carries an active mark and a returnNum, and the
 * selection with its refunds is derived from that draft on every render. Counts are entered in a
 * dialog, and the lines are compared once with what the server holds now. Going on stores the
 * selection and the order for the confirmation page.
 */
import { useEffect } from 'react'
import { mayClearCart } from '../../cart/Cart'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { inTurn } from '../../cart/inTurn'
import { PickerPage } from '../../cart/PickerPage'
import { quitOrders } from '../../cart/quitOrders'
import { back, open } from '../../core/navigation/address'
import { orElse } from '../../core/servers/server'
import { passes, toast } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { packageText } from '../../goods/packageText'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { InFlow } from '../../ui/InFlow'
import { HeldList } from '../../ui/lists/HeldList'
import { useDraft } from '../../ui/useDraft'
import { useWayBack } from '../../ui/useWayBack'
import { firstQuantity, sumOfSettled } from '../amounts'
import { factsOf, loosePrices, priceText } from '../cards'
import { forgetFarmer, returnFlow, subsidyDrafts, subsidyKeys } from '../keys'
import { getOrderLines } from '../orders/orderLines'
import { asHeldNow, refundFor, returnable, returnChecks, returnedPart, withRefunds } from '../orders/returns'
import { QuantityFields, WRONG_QUANTITY } from '../QuantityFields'
import type { ReturnLine } from '../records'

export default () => (
  <InFlow flow={returnFlow}>
    <ReturnPicker />
  </InFlow>
)

/**
 * A quantity that is not a finite number is shown as -- instead of being printed with the unit.
 */
const returnableText = (line: ReturnLine) =>
  Number.isFinite(returnable(line)) ? words`${returnable(line)}${line.saleUnit}` : '--'

async function askReturnCount(line: ReturnLine) {
  // A chosen line starts from its present count, any other from the unit's first quantity, capped
  // by what may come back: with 1 as first quantity and 0.4 left, the field opens at 0.4.
  const first = line.active ? line.returnNum : Math.min(firstQuantity(line.saleUnit), returnable(line))
  const typed = await openForm({
    title: line.goodsName ?? '',
    fields: { count: String(first) },
    children: ({ count }, change) => (
      <>
        <Field label="规格：">{packageText(line)}</Field>
        <Field label="可退数量：">{returnableText(line)}</Field>
        <QuantityFields
          line={line}
          count={count}
          amount={refundFor(line, toMoney(count))}
          onChange={next => change({ count: next })}
        />
      </>
    ),
    checks: [[({ count }) => count === '', WRONG_QUANTITY]],
    check: ({ count }) => passes(returnChecks(line), toMoney(count)),
  })
  // A dismissed dialog gives no form, and that falsy value is passed on as it is; askFor then
  // changes nothing.
  return typed && toMoney(typed.count)
}

/** Chooses what comes back of an order. */
function ReturnPicker() {
  // The default applies only when no earlier draft is handed in. The order's lines then start
  // unmarked, with a returnNum of 0.
  const [lines, setLines] = useDraft<ReturnLine[]>(
    subsidyDrafts.subsidyReturnLines(returnFlow.run()),
    (left = (subsidyKeys.orderReturnGoods.get() ?? []).map(line => ({ ...line, active: false, returnNum: 0 }))) => left,
  )
  const selectedGoods = withRefunds(lines)

  /** A colleague may have taken a part back since, which a refused return would else run into again and again. */
  async function renew() {
    const order = subsidyKeys.orderReturnDetail.get()
    // Asked without a message of its own, and a failure counts as an empty list, so this check in
    // the background does not interrupt the choice.
    const sold = await getOrderLines(order?.id, { showMsg: false }).catch(orElse([]))
    // Works on the current lines, not those at mount, because the user may have chosen something
    // while the request ran.
    setLines(current => asHeldNow(current, sold))
  }
  // An effect may return only a cleanup function or nothing, so void discards the promise. The
  // empty dependency list asks once per mount.
  useEffect(() => void renew(), [])

  const change = (id: string, changed: Partial<ReturnLine>) =>
    setLines(current => current.map(line => (line.id === id ? { ...line, ...changed } : line)))

  // Takes a line from tap to choice. A line with nothing left is refused before the dialog opens,
  // and a count of 0 has the same result as dismissing it: the line stays as it was.
  const askFor = (line: ReturnLine) =>
    inTurn(line.id, async () => {
      if (returnable(line) <= 0) return toast('该商品已全部退货')
      const returnNum = await askReturnCount(line)
      if (returnNum) change(line.id, { active: true, returnNum })
    })

  // Declining the question keeps the page and its choice. Only after consent are the shared farmer
  // and project cleared.
  const leave = useWayBack(async () => {
    if (!(await quitOrders(selectedGoods.length, '确定要放弃退货吗？'))) return
    forgetFarmer()
    subsidyKeys.project.remove()
    back()
  }, selectedGoods.length > 0)

  function next() {
    // Stored before opening, as the confirmation page reads it once, when it mounts.
    subsidyKeys.returnOrderInfo.set({ selectedGoods, orderDetail: subsidyKeys.orderReturnDetail.get() })
    open('subOrder_returnConfirm')
  }

  return (
    <PickerPage
      title="部分退货"
      onBack={leave}
      cart={{
        lines: selectedGoods,
        labels: { title: '退货商品', clear: '清空' },
        total: sumOfSettled(selectedGoods.map(returnedPart)),
        currency: loosePrices,
        emptyMsg: '请选择商品',
        read: line => factsOf(returnedPart(line)),
        edit: line => askFor(line),
        // Only the mark is taken off. The old returnNum remains, but askReturnCount ignores it on
        // an unmarked line and starts from the first quantity again.
        del: line => change(line.id, { active: false }),
        // Takes the mark off every line once the user agrees; the lines themselves stay in the
        // list.
        clear: async () => (await mayClearCart()) && setLines(lines.map(line => ({ ...line, active: false }))),
        next,
      }}
    >
      <HeldList rows={lines}>
        {line => {
          const name = line.goodsName ?? ''
          // Plus, minus and a tap on the row all open the same dialog, so the count is typed there
          // and not stepped.
          const add = () => void askFor(line)
          return (
            <GoodsRow
              name={name}
              goods={{}}
              onOpen={add}
              packages={line.active && <b className="number">{words`退 ${line.returnNum}${line.saleUnit}`}</b>}
              stepper={<Stepper name={name} onPlus={add} onMinus={add} />}
              facts={
                <>
                  <span>{packageText(line)}</span>
                  <span>可退 {returnableText(line)}</span>
                </>
              }
            >
              <span className="price">{priceText(line)}</span>
            </GoodsRow>
          )
        }}
      </HeldList>
    </PickerPage>
  )
}
