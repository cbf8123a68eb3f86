/*
 * Draws a booking request as a row of four circles. standingOf turns its state into a number of
 * passed steps, and circleOf compares each place with that number to choose tick, look and
 * connector.
 */
import { CheckOutline } from 'antd-mobile-icons'
import { Format, readTime } from '../../core/values/time'
import type { PhotoBookkeepingRequest } from '../records'
import { circleOf, standingOf } from './request'
import './photos.css'

/** The four steps from a photo to a document; without a request it stands at the first. */
export function Progress({ request }: { request?: PhotoBookkeepingRequest }) {
  const { step } = standingOf(request)
  // The order of these keys is the order of the circles. The two middle steps have no time of
  // their own to show.
  const steps = { 上传图片: request?.createTime, 智能识别中: null, 人工审核中: null, 记账成功: request?.successTime }
  return (
    <ol className="card narrow photo-progress">
      {Object.entries(steps).map(([title, when], place) => {
        const { isPassed, look } = circleOf(place, step)
        const time = readTime(when ?? '')
        return (
          <li key={title} className={isPassed ? `${look} passed` : look} aria-current={place === step && 'step'}>
            <span className="photo-progress-circle">{isPassed ? <CheckOutline /> : place + 1}</span>
            {title}
            {time && <small className="number">{Format(time, 'yyyy-MM-dd\nHH:mm:ss')}</small>}
          </li>
        )
      })}
    </ol>
  )
}
