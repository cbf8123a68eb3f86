/*
 * Shows one subsidised sale, starting from the order stored under subOrderDetail, while its lines
 * and the project's demands are fetched separately. The order is held in state, so that a reload
 * can put the newest one in its place. The lines feed both the paid sum and the partial return,
 * but a cancellation reads them afresh. Once an order is cancelled, its action buttons and paid
 * sum are no longer shown.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { showAnew } from '../../core/servers/server'
import { confirm, success } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { DocumentGoods, inYuan } from '../../documents/detail/DocumentDetail'
import { packageText } from '../../goods/packageText'
import { OrderColumns } from '../../money/MoneyBlock'
import { destructive } from '../../ui/buttons'
import { type DetailLines, Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useNeeded } from '../../ui/useNeeded'
import { lineAmount, priceFigure } from '../amounts'
import '../cards.css'
import { Thumbnail } from '../../ui/pictures/Thumbnail'
import { returnFlow, subsidyKeys } from '../keys'
import { getNewest } from '../orders/newest'
import { getOrderLines } from '../orders/orderLines'
import { proofs } from '../orders/proofs'
import { stillPaid } from '../orders/returns'
import { isCancelled, stateOf } from '../orders/states'
import { getProjectConfig } from '../point/pointWork'
import type { SubsidyOrderLine, SubsidySaleOrder } from '../records'
import { $granted, withArgument } from '../server'

const title = '订单详情'

function leave() {
  // upload fills this key for the page it opens; it is dropped when the order is left.
  subsidyKeys.projectConfig.remove()
  back()
}

export default function SaleOrderPage() {
  // Tested in a component apart, so SaleOrder mounts only with an order and its hooks can use the
  // id at once.
  const [listed] = useState(subsidyKeys.subOrderDetail.get)
  if (listed) return <SaleOrder listed={listed} />
  return (
    <Page title={title} onBack={leave}>
      <EmptyPicture />
    </Page>
  )
}

/**
 * The line's own total wins, even when it is 0; lineAmount steps in only for null or undefined.
 * With 2 袋 taken back the note reads 已退 2袋, and with nothing returned it is false.
 */
const asDocumentLine = (line: SubsidyOrderLine) => ({
  goods: { goodsName: line.goodsName ?? '', specifications: packageText(line), packageUnit: line.saleUnit },
  priceFigure: priceFigure(line),
  count: line.saleCount,
  amount: line.totalAmout ?? lineAmount(line),
  note: toMoney(line.returnCount) > 0 && words`已退 ${line.returnCount}${line.saleUnit}`,
})

/** One subsidised sale: from here it is cancelled, partly taken back, or given its pictures. */
function SaleOrder({ listed }: { listed: SubsidySaleOrder }) {
  const [order, setOrder] = useState(listed)
  const { id } = order
  const lines = useAnswer(() => getOrderLines(id))
  const demands = useNeeded(() => getProjectConfig(order.projectId), '未能获取项目对小票和照片的要求。', {})
  const { submit } = useSubmit()

  // The newest order goes into the key as well as the state: this page draws from the state, but
  // one mounted later starts from the key. If getNewest rejects, both stay as they were and the
  // lines are not loaded again.
  async function reload() {
    const newest = await getNewest(order)
    subsidyKeys.subOrderDetail.set(newest)
    setOrder(newest)
    lines.load()
  }

  async function cancel() {
    // Read again: a colleague may have taken a part back since, and its money is not handed out twice.
    const sum = stillPaid(await getOrderLines(id, { loading: 'covered' }))
    // The refund is mentioned only for a sum above 0, so when nothing is left to pay back the
    // question asks about the cancellation alone.
    const question = (
      <>
        确定撤销订单?
        {sum > 0 && <div>应退农户 {inYuan(sum)}</div>}
      </>
    )
    if (!(await confirm(question, { destroys: true }))) return
    // The sum recorded with the write is the one just shown in the question, not a figure from the
    // lines on screen.
    const told = { name: '补贴订单的撤销', about: id, partner: order.name, sum, reload, finish: leave }
    const url = withArgument('/api/OrderSale/Delete', 'id', id)
    await book({ ...told, url, via: $granted }).catch(showAnew(reload))
    success('操作成功')
    leave()
  }

  // The return pages name their drafts by returnFlow.run(), so the earlier flow is ended before
  // the next begins. The order and its lines are then handed over through keys. The button is
  // disabled until the lines are there, so the empty list is a mere fallback.
  function beginReturn() {
    returnFlow.end()
    subsidyKeys.orderReturnDetail.set(order)
    subsidyKeys.orderReturnGoods.set(lines.answer ?? [])
    open('subOrder_return')
  }

  async function upload() {
    // The upload page is handed the demands through this key, so they are awaited before it opens.
    // A rejection leaves the user here.
    subsidyKeys.projectConfig.set(await demands.known())
    open('subRetail_upload', { id })
  }

  // Used twice: inside the goods document once the lines are there, and on its own above the
  // loading state until then.
  const head: DetailLines = [
    ['农户', order.name],
    ['订单号', order.orderNo],
    ['状态', stateOf(order)?.label],
  ]

  return (
    <Page
      title={title}
      onBack={leave}
      foot={
        !isCancelled(order) && (
          <div className="page-buttons">
            <Button disabled={!lines.answer} onClick={beginReturn}>
              部分退货
            </Button>
            <Button onClick={() => submit(upload)}>上传附件</Button>
            <Button {...destructive} onClick={() => submit(cancel)}>
              撤销订单
            </Button>
          </div>
        )
      }
    >
      <OrderColumns
        goods={
          lines.answer ? (
            <DocumentGoods
              head={head}
              paid={isCancelled(order) ? undefined : { label: '实付', amount: stillPaid(lines.answer) }}
              lines={lines.answer.map(asDocumentLine)}
            />
          ) : (
            <>
              <Details lines={head} />
              <MissingRecord loading={lines} />
            </>
          )
        }
      >
        <Details
          lines={[
            ['订单金额', inYuan(order.totalAmount)],
            toMoney(order.totalReturnAmount) > 0 && ['已退金额', inYuan(order.totalReturnAmount)],
            ['补贴项目', order.projectName],
            ['联系电话', order.contactInformation],
            ['时间', order.orderTime],
            Boolean(order.comm) && ['备注信息', order.comm],
          ]}
        />
        <section className="card subsidy-pictures" aria-label="附件">
          {proofs.map(({ field, name }) => {
            // Each proof names the order field that holds its picture's address; an empty one
            // reads 未上传.
            const address = order[field]
            return (
              <figure key={field}>
                <figcaption className="soft">{name}</figcaption>
                {address ? <Thumbnail address={address} name={name} /> : '未上传'}
              </figure>
            )
          })}
        </section>
      </OrderColumns>
    </Page>
  )
}
