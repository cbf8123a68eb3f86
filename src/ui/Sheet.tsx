import { CloseOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { Panel } from '../core/Panel'
import './Sheet.css'

interface Props {
  title?: string | null
  className?: string
  onClose(): void
  children: ReactNode
}

/** Lies over the page until something in it is tapped. With nothing typed to lose, a tap beside it closes it. */
export const Sheet = ({ title, className = '', onClose, children }: Props) => (
  <Panel name={title} className={`sheet-over ${className}`} onLeave={onClose}>
    <button type="button" className="icon-button" aria-label="关闭" onClick={onClose}>
      <CloseOutline />
    </button>
    <h2>{title}</h2>
    {children}
  </Panel>
)
