/*
 * Shows the status of an analysis and its log in a panel that starts open and can be folded.
 */
import { CheckCircleOutline, ClockCircleOutline, DownOutline, ExclamationCircleOutline } from 'antd-mobile-icons'
import { useEffect, useRef } from 'react'
import { type RecordForm, tips } from './recordForm'

const icons = {
  wait: <ClockCircleOutline />,
  success: <CheckCircleOutline className="good" />,
  warn: <ExclamationCircleOutline />,
}
/**
 * Keyed by the shown text itself, so a changed tip keeps its colour, and a tip that is not listed
 * has no class.
 */
const tones = { [tips.running]: 'pending', [tips.parsed]: 'good', [tips.failed]: 'alarm' }

/** How the analysis stands, above what it has found so far. The newest entry stays in sight. */
export function AnalysisLog({ tipText, logList }: Pick<RecordForm, 'tipText' | 'logList'>) {
  const list = useRef<HTMLOListElement>(null)
  // Runs when logList is another array; an entry pushed into the same one would not scroll the
  // list down.
  useEffect(() => void list.current?.scrollTo(0, list.current.scrollHeight), [logList])
  return (
    <details className="card analysis-log" open>
      <summary className="analysis-status">
        <span className={tones[tipText]}>● {tipText}</span>
        <span className="soft">
          处理日志 <DownOutline />
        </span>
      </summary>
      <ol ref={list}>
        {logList.map(({ type, text }, place) => (
          <li key={place} className={type === 'warn' ? 'alarm' : undefined}>
            {icons[type]} {text}
          </li>
        ))}
      </ol>
    </details>
  )
}
