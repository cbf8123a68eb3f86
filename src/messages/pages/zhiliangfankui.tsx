/*
 * Lists the store's feedback threads, and leads to a form for a new one. Each card shows the
 * number of replies, with a text of its own when there are none.
 */
import { open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { messageKeys } from '../keys'
import type { FeedbackThreadRecord } from '../records'

/**
 * The whole record is left in the key before the page opens. The next page draws the thread from
 * there and does not ask the server, so it shows the thread as it was when this list was loaded.
 */
function openThread(thread: FeedbackThreadRecord) {
  messageKeys.detail.set(thread)
  open('zhiliangfankui_replay')
}

/** The quality problems that the store has reported. */
export default function FeedbackThreads() {
  const list = useServerList<FeedbackThreadRecord>('/Api/FeedbackNew/Search', {})
  return (
    <Page title="质量反馈" actions={<TitleButton onClick={() => open('zhiliangfankui_add')}>新增</TitleButton>}>
      <PagedList list={list}>
        {thread => (
          <button type="button" className="card lines" onClick={() => openThread(thread)}>
            <strong>{thread.title}</strong>
            <span className="soft clip">{thread.content}</span>
            <span className="byline soft">
              <span>{words`${thread.feedbackTypeStr} ${thread.createTime}`}</span>
              <span>{thread.replyList?.length ? `${thread.replyList.length} 条回复` : '暂无回复'}</span>
            </span>
          </button>
        )}
      </PagedList>
    </Page>
  )
}
