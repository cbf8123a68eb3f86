import { Tag } from 'antd-mobile'
import { CANCELLED, PARTLY_RETURNED } from './records'

interface StateProps {
  text?: string | null
  isDone: boolean
  isCancelled: boolean
}

/** The state of an order. One on which somebody still has to act stands out. */
export const StateTag = ({ text, isDone, isCancelled }: StateProps) => (
  <Tag color={isCancelled ? 'danger' : isDone ? 'primary' : 'warning'} fill="outline">
    {text}
  </Tag>
)

/** What has become of a document; nothing while it stands as it was made. */
export function Stamp({ orderState }: { orderState?: number | null }) {
  if (orderState === CANCELLED)
    return (
      <Tag color="danger" fill="outline">
        已撤单
      </Tag>
    )
  return orderState === PARTLY_RETURNED ? (
    <Tag color="primary" fill="outline">
      有退货
    </Tag>
  ) : null
}
