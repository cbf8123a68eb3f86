import { Fragment } from 'react'
import { decimal, ToQuit, ToWeight } from '../../core/values/money'
import { words } from '../../core/values/words'
import { type DetailLines, Details } from '../../ui/Details'
import type { RecyclingOrderLine, RecyclingOrderRecord } from '../records'
import { quantityText } from './amounts'

interface Props {
  facts: DetailLines
  /** Stands above each line, with its number. */
  lineTitle: string
  lines: DetailLines[]
}

/** What an order says as a whole, and line by line. */
export const OrderFacts = ({ facts, ...lines }: Props) => (
  <>
    <Details lines={facts} />
    <LineDetails {...lines} />
  </>
)

export const LineDetails = ({ lineTitle, lines }: Omit<Props, 'facts'>) => (
  <>
    {lines.map((line, place) => (
      <Fragment key={place}>
        <h2 className="group-heading">{`${lineTitle}（${place + 1}）`}</h2>
        <Details lines={line} />
      </Fragment>
    ))}
  </>
)

/** An order as the central point reads it, with the page's own sums in their place. */
export const receivedFacts = (order: RecyclingOrderRecord, sums: DetailLines): DetailLines => [
  ['回收时间', order.createTime],
  decimal(order.totalQuantity).gt(0) && ['总数量', `${ToQuit(order.totalQuantity)} 个`],
  decimal(order.totalWeight).gt(0) && ['总重量', `${ToWeight(order.totalWeight)} kg`],
  ...sums,
  ['订单号', order.orderNo],
  ['交回人姓名', order.giver],
  ['交回人电话', order.phone || '--'],
  ['备注', order.remark || '--'],
]

/** What a line of it holds, before its money. */
export const receivedLine = (line: RecyclingOrderLine): DetailLines => [
  ['包装：', words`${line.containerName}/${line.levelType}`],
  [words`${line.chargingtypename}：`, quantityText(line)],
]
