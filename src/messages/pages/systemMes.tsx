/*
 * Lists system notices and opens one by its id. The query is ownNotices, taken over as it stands,
 * with no filter offered on the page.
 */
import { open } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { isUrgent, ownNotices } from '../notices/systemNotices'
import type { SystemNoticeRecord } from '../records'

/**
 * The notice type decides the look of its label: isUrgent adds the mark class, while the text
 * itself comes ready from the server in noticeTypeStr. Rows carry their id into the address, where
 * the detail page reads it.
 */
export default function SystemNotices() {
  const list = useServerList<SystemNoticeRecord>('/Api/SystemNotice/Search', ownNotices, { lostMsg })
  return (
    <Page title="系统公告">
      <PagedList list={list}>
        {notice => (
          <button type="button" className="card lines" onClick={() => open('systemMesDetail', { id: notice.id })}>
            <strong>{notice.noticeTitle}</strong>
            <span className="byline soft">
              <span className={isUrgent(notice.noticeType) ? 'mark' : undefined}>{notice.noticeTypeStr}</span>
              <span className="number">{notice.publishTimeDateStr}</span>
            </span>
          </button>
        )}
      </PagedList>
    </Page>
  )
}
