import { NoticeBar } from 'antd-mobile'
import { RightOutline } from 'antd-mobile-icons'
import { open } from '../../core/address'
import type { Notice } from '../records'

/** Notices of the platform, running past one after another. */
export const NoticeStrip = ({ notices }: { notices: Notice[] }) => (
  <NoticeBar
    className="home-notices"
    content={notices.map(({ id, noticeType, noticeTypeStr, noticeTitle }) => (
      <button key={id} type="button" onClick={() => open('systemMesDetail', { id })}>
        {noticeType === 3 && <em>[{noticeTypeStr}]&nbsp;&nbsp;</em>}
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
