/*
 * Draws the line of small facts about a notice: supply or demand, its region or 全国 where none is
 * named, and its age at the time of drawing.
 */
import { Tag } from 'antd-mobile'
import { now } from '../../core/values/time'
import type { BusinessDemandRecord } from '../records'
import { formatTime, isSupply, type StateTexts, stateOf } from './notice'

const stateColours: Record<number, string> = { 0: 'warning', 1: 'primary', 2: 'danger' }

/** Type, region and age of a notice; with `states`, also how its review stands. */
export function NoticeLine({ notice, states }: { notice: BusinessDemandRecord; states?: StateTexts }) {
  // A notice without a status has the state NaN, which finds no text in `states`, so its tag is
  // left out.
  const state = stateOf(notice)
  return (
    <div className="facts-line soft">
      <Tag color={isSupply(notice) ? 'primary' : 'default'} fill="outline">
        {isSupply(notice) ? '供应' : '需求'}
      </Tag>
      <span>{notice.regionName || '全国'}</span>
      <span>{formatTime(notice.createTime, now())}</span>
      {states?.[state] && (
        <Tag fill="outline" color={stateColours[state]}>
          {states[state]}
        </Tag>
      )}
    </div>
  )
}
