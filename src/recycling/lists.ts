/** What the lists of the programmes have in common. */

import { lostMsg } from '../core/tell'
import { monthToDate } from '../core/values/periods'
import { now } from '../core/values/time'
import { asDays } from '../ui/lists/DateQuery'

/** The days with which they open. */
export const thisMonth = () => asDays(monthToDate(now()))

export const listOptions = { onEmptyLaterPage: 'keep', emptyLaterMsg: '未查询到更多数据', lostMsg } as const
