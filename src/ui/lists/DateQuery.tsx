import { Button } from 'antd-mobile'
import { monthToDate } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { DateRange, lastDays } from '../choices/DateRange'
import type { Filter } from './filters'
import type { Asking } from './useQuery'

/** The first and the last day of a list of records, as the server names them. */
export interface Days {
  startTime: string
  endTime: string
}

export const asDays = ({ from, to }: { from: string; to: string }): Days => ({ startTime: from, endTime: to })

export const recentDays = () => asDays(lastDays())

export const thisMonth = () => asDays(monthToDate(now()))

/** The days as a row of the filter panel, back to the `earliest` of which anything is known. */
export const daysRow = (rules: { inAnyOrder?: boolean; earliest?: string }): Filter<Days> => ({
  label: '时间：',
  wide: true,
  control: ({ startTime, endTime }, choose) => (
    <DateRange {...rules} value={{ from: startTime, to: endTime }} onChange={span => choose(asDays(span))} />
  ),
  inForce: ({ startTime, endTime }) => `${startTime} 至 ${endTime}`,
})

export const daysFilter = daysRow({})

/** Days that may be chosen in any order, for a server that is sent them so. */
export const uncomparedDaysFilter = daysRow({ inAnyOrder: true })

/** The days above a list of records. A chosen one waits for the button, unless the list is `askingAtOnce`. */
export const DateQuery = ({ list }: { list: Asking<Days> }) => (
  <div className="query-line">
    {daysFilter.control(list.draft, list.choose)}
    <Button color="primary" onClick={() => void list.ask()}>
      查询
    </Button>
  </div>
)
