/** What the lists of the programmes have in common. */
import { monthToDate } from '../core/periods'
import { lostMsg } from '../core/tell'
import { now } from '../core/time'
import { asDays } from '../ui/lists/DateQuery'

/** The days with which they open. */
export const thisMonth = () => asDays(monthToDate(now()))

export const listOptions = { onEmptyLaterPage: 'keep', emptyLaterMsg: '未查询到更多数据', lostMsg } as const
