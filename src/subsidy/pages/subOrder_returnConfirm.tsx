/*
 * Books the partial return chosen on the page before and prints a slip if the notes ask for one.
 * The selection and the order are read once from returnOrderInfo, while the notes are a draft of
 * the same return flow. A single description of the write serves both the reminder made on mount
 * and the booking itself. A successful booking ends in finish, which prints and then leaves.
 */
import { useEffect, useState } from 'react'
import { back } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { success, toast } from '../../core/tell'
import { mayGoUnprinted } from '../../receipts/useReceipt'
import { InFlow } from '../../ui/InFlow'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { sumOfSettled } from '../amounts'
import { Confirmation, noNotes, useSlipPrinter } from '../Confirmation'
import { returnFlow, subsidyDrafts, subsidyKeys } from '../keys'
import { type ReturnOrderInfo, returnedPart, returnRequest } from '../orders/returns'
import { constructReturnPrintData } from '../receipts'
import { $subsidy } from '../server'

export default () => (
  <InFlow flow={returnFlow}>
    <ReturnConfirmation />
  </InFlow>
)

/** Past the choice of lines and the order, to the list. */
function leave() {
  // The page's own way back comes through here too, so leaving without booking also drops the
  // selection and ends the flow.
  subsidyKeys.returnOrderInfo.remove()
  returnFlow.end()
  back(3)
}

/** Books a partial return, and prints it. */
function ReturnConfirmation() {
  // Without stored info the selection is empty, and bookReturn stops at its toast.
  const [info] = useState<ReturnOrderInfo>(() => subsidyKeys.returnOrderInfo.get() ?? { selectedGoods: [] })
  const [notes, setNotes] = useDraft(subsidyDrafts.subsidyNotes(returnFlow.run()), (left = noNotes) => left)
  const print = useSlipPrinter(constructReturnPrintData)
  const { submit, pending } = useSubmit()
  const { selectedGoods, orderDetail: order } = info
  const lines = selectedGoods.map(returnedPart)

  // The count is returnNum, the part coming back, not the quantity sold. finish is a function
  // declaration, so it can be named here ahead of its place.
  const write = {
    name: '补贴退货单',
    url: '/api/OrderSale/ScatteredReturn',
    about: order?.id,
    partner: order?.name,
    goods: selectedGoods.map(line => ({ id: line.id, name: line.goodsName, count: line.returnNum })),
    sum: sumOfSettled(lines),
    finish,
  }
  useEffect(() => void remindOfDoubt(write), [])

  function finish() {
    // Takes the order and lines from this render, so clearing the stored info in leave does not
    // affect the slip.
    if (order && notes.prints) print({ farmer: order, lines, comm: notes.comm })
    leave()
  }

  async function bookReturn() {
    if (!order || lines.length === 0) return toast('请选择商品')
    // Asked before anything is sent, so a no leaves the return unbooked.
    if (!(await mayGoUnprinted(notes.prints))) return
    // If this rejects, the success message, the slip and the way back are all skipped.
    await book({ ...write, data: returnRequest(info, notes.comm), via: $subsidy })
    success('退货成功')
    finish()
  }

  return (
    <Confirmation
      title="确认退货"
      facts={[
        ['农户', order?.name],
        ['原订单号', order?.orderNo],
      ]}
      lines={lines}
      notes={notes}
      onNotes={setNotes}
      onLeave={leave}
      foot={
        <SumBar ok="确认退货" isBusy={pending} onSubmit={() => submit(bookReturn)}>
          <Sum label="退款" amount={write.sum} />
        </SumBar>
      }
    />
  )
}
