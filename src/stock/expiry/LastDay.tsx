import { Tag } from 'antd-mobile'
import { dateText, now } from '../../core/values/time'
import { isExpired } from './expiry'

/** The day on which a shelf life ends, marked once it has. */
export const LastDay = ({ end }: { end: string | undefined }) => (
  <>
    <b className="number">{end ?? '--'}</b>{' '}
    {isExpired(end, dateText(now())) && (
      <Tag fill="outline" color="danger">
        已过期
      </Tag>
    )}
  </>
)
