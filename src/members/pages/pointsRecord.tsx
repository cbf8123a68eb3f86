import { getUrlParam } from '../../core/navigation/address'
import { namedPeriod, type Period } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { PeriodBar } from '../../ui/lists/PeriodBar'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { ExchangeRecords } from '../points/ExchangeRecords'
import type { ScoreExchangeRecord } from '../records'

/** A member's exchanges of points in a period. */
export default function PointsRecord() {
  const list = useServerList<ScoreExchangeRecord, Period>(
    '/Api/Member/SearchScoreExchange',
    namedPeriod('本年', now()),
    {
      body: ({ startTime, endTime }) => ({ end: endTime, start: startTime, memberId: getUrlParam('memberId') }),
    },
  )
  return (
    <Page title="兑换记录" head={<PeriodBar period={list.query} onChange={list.ask} />}>
      <ExchangeRecords list={list} />
    </Page>
  )
}
