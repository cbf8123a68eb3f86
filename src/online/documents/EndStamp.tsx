import { StateTag } from '../../documents/Stamp'

/** Marks an order or a delivery that has come to its end. */
export const EndStamp = ({ isDone, isCancelled }: Record<'isDone' | 'isCancelled', boolean>) =>
  isDone || isCancelled ? (
    <StateTag text={isDone ? '已完成' : '已取消'} isDone={isDone} isCancelled={isCancelled} />
  ) : null
