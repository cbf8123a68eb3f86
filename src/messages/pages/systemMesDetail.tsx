/*
 * Shows one system notice, fetched by the id in the address.
 */
import { getUrlParam } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { ReadingCard } from '../../ui/ReadingCard'
import { useAnswer } from '../../ui/useAnswer'
import type { SystemNoticeRecord } from '../records'

export default function SystemNotice() {
  // The id is encoded so that special characters in it cannot split the query, and a missing one
  // is sent as empty.
  const url = `/Api/SystemNotice/Get?id=${encodeURIComponent(getUrlParam('id') ?? '')}`
  const { answer, ...loading } = useAnswer(() => $http<SystemNoticeRecord>({ url, lostMsg }))
  // $http answers with a wrapper whose data is the notice. MissingRecord therefore waits for the
  // answer, and the card for the data inside it.
  const notice = answer?.data
  return (
    <Page title="公告详情">
      {!answer && <MissingRecord loading={loading} />}
      {notice && (
        <ReadingCard
          heading={notice.noticeTitle}
          byline={<div className="byline soft">发布时间 [ {notice.publishTimeDateStr} ]</div>}
          content={notice.noticeContent}
        />
      )}
    </Page>
  )
}
