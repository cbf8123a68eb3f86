import { Tag } from 'antd-mobile'

/** Marks an order or a delivery that has come to its end. */
export const EndStamp = ({ isDone, isCancelled }: Record<'isDone' | 'isCancelled', boolean>) =>
  isDone || isCancelled ? (
    <Tag color={isDone ? 'primary' : 'danger'} fill="outline">
      {isDone ? '已完成' : '已取消'}
    </Tag>
  ) : null
