/** What the servers say to the home page. It begins with what they said last time. */

import { useEffect, useState } from 'react'
import { accountKeys } from '../../account/keys'
import { kept } from '../../core/keys'
import { $http, $list } from '../../core/servers/server'
import { projectUrl } from '../../core/settings'
import { dateText, now } from '../../core/values/time'
import { MESSAGES_LOST } from '../../messages/failures'
import { ownNotices } from '../../messages/notices/systemNotices'
import type { SystemNoticeRecord } from '../../messages/records'
import type { SalesStatistics } from '../../money/reports/records'
import { useBackInSight } from '../../ui/useBackInSight'
import { useNewDay } from '../../ui/useNewDay'
import { homeKeys } from '../keys'
import type { HomeAnswers } from '../records'

/** The day's sales are the owner's, unless he hides them. */
export const showsSales = () => accountKeys.sylr.get() !== false && kept.isAdmin.get() === true
/**
 * Fixed for the whole run, unlike `showsSales`, which is asked again at each load.
 */
const showsNotices = projectUrl !== 'plProject'

export function useHomeAnswers(): HomeAnswers {
  const [answers, setAnswers] = useState(() => stillTrue(homeKeys.homeAnswers.get()))
  // Each change is stored, so the next visit starts from the latest answers, after `stillTrue` has
  // sifted them.
  useEffect(() => homeKeys.homeAnswers.set(answers), [answers])
  // Merges into the state of that moment: the requests end in any order, and each brings only its
  // own part.
  const show = (part: Partial<HomeAnswers>) => setAnswers(earlier => ({ ...earlier, ...part }))
  function load() {
    // React hands the current answers to `stillTrue`, so another user's or another day's figures
    // go before the new requests are answered.
    setAnswers(stillTrue)
    loadSales().then(sales => show({ sales }))
    if (showsNotices) loadNotices().then(notices => show({ notices }))
    hasUnread().then(hasUnread => show({ hasUnread }))
  }
  useEffect(load, [])
  useBackInSight(load)
  // A counter's screen may stay on overnight.
  useNewDay(load)
  return answers
}

/** What still holds of earlier answers: nothing for another user, no sales on another day. */
function stillTrue(last?: HomeAnswers): HomeAnswers {
  const userId = kept.userId.get() ?? ''
  const day = dateText(now())
  if (last?.userId !== userId) return { userId, day }
  // Answers of 1 March read on 2 March keep their notices and unread mark but lose their sales. On
  // the same day the object itself comes back, so React sees no change.
  return last.day === day ? last : { ...last, day, sales: undefined }
}

async function loadSales(): Promise<SalesStatistics | undefined> {
  // Comes first because the sales request below needs it. It is stored even for a user who is
  // shown no sales.
  const profitAlgorithm = String((await $http({ url: '/Api/Store/GetProfitAlgorithm' })).data ?? '')
  accountKeys.profitAlgorithm.set(profitAlgorithm)
  if (!showsSales()) return undefined
  const day = dateText(now())
  const { data } = await $http<SalesStatistics>({
    url: '/Api/Capital/GetSalesStatisticsByTimeFrame',
    data: { startTime: day, endTime: day, profitAlgorithm, brachStoreId: '' },
  })
  return data ?? undefined
}

function loadNotices() {
  const query = { ...ownNotices, pageIndex: 1, pageSize: 5 }
  return $list<SystemNoticeRecord>({ url: '/Api/SystemNotice/Search', data: query })
}

async function hasUnread(): Promise<boolean> {
  // A count of zero and a missing count both become false.
  return Boolean((await $http({ url: '/Api/Message/NotReadMsgCount', lostMsg: MESSAGES_LOST })).totalCount)
}
