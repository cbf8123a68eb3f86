import { NoticeBar } from 'antd-mobile'
import { RightOutline } from 'antd-mobile-icons'
import { open } from '../../core/navigation/address'
import { isUrgent } from '../../messages/notices/systemNotices'
import type { SystemNoticeRecord } from '../../messages/records'

/** Notices of the platform, running past one after another. */
export const NoticeStrip = ({ notices }: { notices: SystemNoticeRecord[] }) => (
  <NoticeBar
    className="home-notices"
    content={notices.map(({ id, noticeType, noticeTypeStr, noticeTitle }) => (
      <button key={id} type="button" onClick={() => open('systemMesDetail', { id })}>
        {isUrgent(noticeType) && <em>[{noticeTypeStr}]&nbsp;&nbsp;</em>}
        {noticeTitle}
      </button>
    ))}
    extra={
      <button type="button" aria-label="全部公告" onClick={() => open('systemMes')}>
        <RightOutline />
      </button>
    }
  />
)
