import { getUrlParam } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { DateQuery, type Days, recentDays } from '../../ui/lists/DateQuery'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { ExchangeRecords } from '../points/ExchangeRecords'
import type { ScoreExchangeRecord } from '../records'

/** A member's exchanges of points between two days. */
export default function ExchangesByDays() {
  const list = useServerList<ScoreExchangeRecord, Days>('/api/Member/SearchScoreExchange', recentDays(), {
    pageSize: 6,
    lostMsg,
    body: ({ startTime, endTime }) => ({ memberId: getUrlParam('id'), start: startTime, end: endTime }),
  })
  return (
    <Page title="兑换记录" head={<DateQuery list={list} />}>
      <ExchangeRecords list={list} />
    </Page>
  )
}
