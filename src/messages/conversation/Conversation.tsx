import { Button } from 'antd-mobile'
import { type UIEvent, useLayoutEffect, useRef } from 'react'
import { flushSync } from 'react-dom'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { Portrait } from '../../ui/Portrait'
import { type Loading, useLoading } from '../../ui/useLoading'
import { useWide } from '../../ui/useWide'
import { MessageField, type MessageFieldProps } from './MessageField'
import type { Line, Talk } from './talk'
import './Conversation.css'

interface Props extends MessageFieldProps {
  title: string
  talk: Talk
  /** Brings the latest messages, and older ones at each further call. */
  loadHistory?(): Promise<unknown>
  /** Stands in place of a history. */
  note?: string
}

/** Pixels from the top at which older messages are asked for. */
const NEAR_TOP = 50

/** A page of messages with a field below them. They hang from the bottom, so neither older ones nor the keyboard move them. */
export function Conversation({ title, talk, loadHistory, note, ...field }: Props) {
  const history = useLoading(async () => loadHistory?.())
  const scroller = useRef<HTMLDivElement>(null)

  function scrollToBottom() {
    scroller.current?.scrollTo(0, scroller.current.scrollHeight)
  }
  useLayoutEffect(scrollToBottom, [talk.arrivals])

  function askAtTop({ currentTarget: box }: UIEvent) {
    // Web views disagree on the `scrollTop` of a box that hangs from its bottom.
    const above = box.getBoundingClientRect().top - box.firstElementChild!.getBoundingClientRect().top
    // Drawn at once, so that the next scroll event finds the request under way.
    if (loadHistory && above < NEAR_TOP && !talk.isWhole && history.phase === 'loaded') flushSync(history.load)
  }

  return (
    <Page title={title} foot={<MessageField {...field} onFocus={scrollToBottom} />}>
      <div ref={scroller} className="conversation" onScroll={askAtTop}>
        <div>
          <div className="conversation-top soft">
            {loadHistory ? <Beginning talk={talk} history={history} /> : note}
          </div>
          <ul>
            {talk.lines.map((line, place) => (
              <Bubble key={line.id ?? place} {...line} />
            ))}
          </ul>
        </div>
      </div>
    </Page>
  )
}

function Beginning({ talk, history }: { talk: Talk; history: Loading }) {
  const isWide = useWide()
  if (history.phase === 'failed') return <RetryButton onClick={history.load} />
  if (history.phase === 'loading') return '正在加载'
  if (talk.lines.length === 0) return '———————— 暂无聊天记录 ————————'
  if (talk.isWhole) return '———— 没有更多了 ————'
  return (
    <Button fill="none" size="small" onClick={history.load}>
      {isWide ? '加载历史消息' : '下拉历史消息记录'}
    </Button>
  )
}

const Bubble = ({ isOwn, text, picture, avatar, time }: Line) => (
  <li className={isOwn ? 'message message-own' : 'message'}>
    {avatar !== undefined && <Portrait address={avatar} />}
    <div>
      {picture ? <img className="bubble" src={picture} alt="图片" /> : <p className="bubble">{text}</p>}
      <time className="number">{time}</time>
    </div>
  </li>
)
