/*
 * Books the sale that the picking page stored, prints its slip if wished and offers the upload
 * page where the project wants proof. The sale is read once on entry; if none is stored, an empty
 * one takes its place, which addOrder refuses. The project's demands are fetched separately and
 * awaited before booking. After a successful booking the sale is forgotten first, then come the
 * slip and the way onward.
 */
import { useEffect, useState } from 'react'
import { AddGoodsButton } from '../../cart/OrderLine'
import { host } from '../../core/host/host'
import { back, open } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { confirm, lastingAlert, success, toast } from '../../core/tell'
import { now, timeText } from '../../core/values/time'
import { words } from '../../core/values/words'
import { mayGoUnprinted } from '../../receipts/useReceipt'
import { InFlow } from '../../ui/InFlow'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { useNeeded } from '../../ui/useNeeded'
import { cartTotal, withAmounts } from '../amounts'
import { Confirmation, noNotes, useSlipPrinter } from '../Confirmation'
import { forgetSale, saleFlow, subsidyDrafts, subsidyKeys } from '../keys'
import { wantsProof } from '../orders/proofs'
import { getProjectConfig } from '../point/pointWork'
import { constructPrintData, type SlipFacts } from '../receipts'
import { SALE } from '../sale/openSales'
import { saleOrder } from '../sale/order'
import { cartOf, emptySale } from '../sale/sale'
import { $subsidy } from '../server'

export default () => (
  <InFlow flow={saleFlow}>
    <SaleConfirmation />
  </InFlow>
)

function leave() {
  forgetSale()
  back()
}

function addGoods() {
  // The picking page keeps the cart only with this flag, which it removed on the way here. Unlike
  // `leave`, this forgets nothing.
  subsidyKeys.subRetail_backType.set(true)
  back()
}

/** Books a subsidised sale, prints it, and leads on to the pictures that its project wants. */
function SaleConfirmation() {
  const [sale] = useState(() => subsidyKeys.subRetail_info.get() ?? emptySale(''))
  const demands = useNeeded(
    () => getProjectConfig(sale.project?.id),
    '未能获取项目对小票和照片的要求，订单没有提交。',
    {},
  )
  const [notes, setNotes] = useDraft(subsidyDrafts.subsidyNotes(saleFlow.run()), (left = noNotes) => left)
  const print = useSlipPrinter(constructPrintData)
  const { submit, pending } = useSubmit()
  const lines = cartOf(sale)

  // Also kept with the booking, so that the picking page can print the slip later if no answer
  // came.
  const slip = {
    farmer: { name: sale.farmer?.legalPersonName, contactInformation: sale.farmer?.contactInformation },
    lines,
    comm: notes.comm,
  }
  // Shared by the reminder and the booking. `about` ties it to one project and one farmer.
  const write = {
    name: SALE,
    url: '/api/OrderSale/Add',
    about: [sale.project?.id, sale.farmer?.farmerId],
    partner: sale.farmer?.legalPersonName,
    goods: lines.map(line => ({ id: line.id, name: line.goodsName, count: line.saleCount })),
    sum: cartTotal(lines),
    keep: slip satisfies SlipFacts,
    finish: finishFound,
  }
  useEffect(() => void remindOfDoubt(write), [])

  function printSlip() {
    if (notes.prints) print(slip)
  }

  /** Its answer was lost, and with it the order's id. The receipt that the farmer signs can only be printed here. */
  function finishFound() {
    printSlip()
    leave()
    if (wantsProof(demands.newest())) lastingAlert('当前项目需要上传附件，请在“补贴订单”中打开该订单上传。')
  }

  function changeNotes(changed: typeof notes) {
    // Acts only when printing is switched on, not on a changed remark or on switching off. Outside
    // the host both calls are skipped.
    if (changed.prints && !notes.prints) {
      host()?.openBlueTooth()
      host()?.selectBluetooth()
    }
    setNotes(changed)
  }

  /** It ends only with the page, and so the button stays locked from the booking on. */
  async function addOrder() {
    if (lines.length === 0) return toast('请选择商品')
    // Awaited before the booking, because the demands decide whether the sale may go without a
    // slip.
    const config = await demands.known()
    // A photo of the signed slip needs a printed slip, so this refusal has to come before the
    // order exists.
    if (config.isSignTickets && !notes.prints) return toast('当前商品销售需要上传小票签名照片，请勾选小票打印')
    if (!(await mayGoUnprinted(notes.prints))) return
    // The time is taken at submission, not on entry.
    const order = saleOrder(sale, notes.comm, timeText(now()))
    // The new order's id comes in the answer's `msg`. A rejection ends here, with the sale still
    // stored.
    const { msg: id } = await book({ ...write, data: order, via: $subsidy, needsData: true })
    // Forgotten at once, so that a booked cart is not resumed. The slip can still be printed, as
    // it was built from this render's sale.
    forgetSale()
    success('生成订单成功')
    printSlip()
    // The question is asked only if there is an id and the project wants proof. In the other
    // cases, and on a refusal, the way leads back.
    if (!id || !wantsProof(config) || !(await confirm('当前项目需要上传签名小票图片，是否前去上传?'))) return back()
    // Stored before the upload page opens, together with the id that goes into the address.
    subsidyKeys.projectConfig.set(config)
    open('subRetail_upload', { id, type: 'retail' })
  }

  return (
    <Confirmation
      title="确认订单"
      facts={[
        ['农户', words`${sale.farmer?.legalPersonName} ${sale.farmer?.contactInformation}`],
        ['项目和作物', words`${sale.project?.name} ${sale.crop?.plantName}`],
      ]}
      lines={withAmounts(lines, write.sum)}
      notes={notes}
      onNotes={changeNotes}
      onLeave={leave}
      foot={
        <SumBar ok="提交订单" isBusy={pending} onSubmit={() => submit(addOrder)}>
          <Sum label="合计" amount={write.sum} />
        </SumBar>
      }
    >
      <AddGoodsButton onClick={addGoods} />
    </Confirmation>
  )
}
