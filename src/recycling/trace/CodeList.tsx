import type { ReactNode } from 'react'
import { RowButton } from '../../ui/buttons'
import './CodeList.css'

interface Props {
  title: string
  codes: string[]
  /** Stands beside the title. */
  action?: ReactNode
  onRemove?(code: string): void
  /** Stands in place of no codes. */
  children?: ReactNode
}

/** Trace codes, one a line, and how many they are. */
export const CodeList = ({ title, codes, action, onRemove, children }: Props) => (
  <section className="card code-list" aria-label={title}>
    <div className="ends">
      <b>{`${title}（${codes.length}）`}</b>
      {action}
    </div>
    <ul>
      {codes.map(code => (
        <li key={code} className="ends">
          <span className="number">{code}</span>
          {onRemove && <RowButton text="删除" aria-label={`删除${code}`} onClick={() => onRemove(code)} />}
        </li>
      ))}
    </ul>
    {codes.length === 0 && <div className="soft">{children}</div>}
  </section>
)
