/*
 * Shows one platform notice at a time and moves to the next every four seconds; a tap opens the
 * notice shown.
 */
import { RightOutline, SoundOutline } from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import { open } from '../core/address'
import type { Notice } from './records'

/** Notices of the platform, one line after another. */
export function NoticeStrip({ notices }: { notices: Notice[] }) {
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    const timer = setInterval(() => setTurn(shown => shown + 1), 4000)
    return () => clearInterval(timer)
  }, [])
  // `turn` only grows and the remainder wraps it: with three notices, turn 4 shows index 1. The
  // list must not be empty, because a remainder by zero is NaN and finds no notice.
  const notice = notices[turn % notices.length]
  return (
    <div className="home-notices card">
      <SoundOutline />
      <button key={notice.id} type="button" className="clip" onClick={() => open('systemMesDetail', { id: notice.id })}>
        {notice.noticeType === 3 && <em>[{notice.noticeTypeStr}]&nbsp;&nbsp;</em>}
        {notice.noticeTitle}
      </button>
      <button type="button" aria-label="全部公告" onClick={() => open('systemMes')}>
        <RightOutline />
      </button>
    </div>
  )
}
