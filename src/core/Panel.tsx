import { Button } from 'antd-mobile'
import type { CSSProperties, ReactNode } from 'react'
import { createPortal } from 'react-dom'
import { createRoot } from 'react-dom/client'
import './Panel.css'

interface PanelProps {
  name?: string | null
  /** Where it stands; a wide screen has room for those of the foot in its middle. */
  at?: 'foot' | 'middle' | 'side'
  /** In place of that: what it drops from. That stays in sight, with all that stands above it. */
  below?: Element
  className?: string
  /** A tap beside it. */
  onLeave?(): void
  children: ReactNode
}

const placeBelow = (element: Element) => {
  const foot = element.closest('.page')?.querySelector('.page-foot')?.getBoundingClientRect().height ?? 0
  return { top: element.getBoundingClientRect().bottom, '--foot': `${foot}px` } as CSSProperties
}

/** What lies over the page: questions, forms, filters, menus. */
export const Panel = ({ name, at = 'foot', below, className = '', onLeave, children }: PanelProps) =>
  createPortal(
    <div
      className={`over over-${below ? 'head' : at} ${className}`}
      style={below && placeBelow(below)}
      onClick={event => {
        // What it was drawn by is no part of it.
        event.stopPropagation()
        if (event.target === event.currentTarget) onLeave?.()
      }}
    >
      <div className="panel" role="dialog" aria-modal="true" aria-label={name ?? ''}>
        {children}
      </div>
    </div>,
    document.body,
  )

export interface Answer {
  text: string
  look?: 'main' | 'destroys' | 'quiet'
  onClick(): void
}

interface DialogProps extends Pick<PanelProps, 'className'> {
  title: string
  content: ReactNode
  answers: Answer[]
}

const colors = { main: 'primary', destroys: 'danger', quiet: 'default' } as const

/** Puts a question, or says what has to be read. Of two answers the first stands at the right; more stand below each other. */
export function Dialog({ title, content, answers, className }: DialogProps) {
  const isPair = answers.length === 2
  return (
    <Panel name={title || String(content)} at="middle" className={className}>
      {title && <h2>{title}</h2>}
      {typeof content === 'string' ? <p className="spoken">{content}</p> : content}
      <div className={isPair ? 'page-buttons' : 'answers'}>
        {(isPair ? [answers[1], answers[0]] : answers).map(({ text, look, onClick }) => (
          <Button
            key={text}
            block
            className={look === 'quiet' ? 'answer soft' : 'answer'}
            color={colors[look ?? 'quiet']}
            fill={look === 'quiet' ? 'none' : 'solid'}
            onClick={onClick}
          >
            {text}
          </Button>
        ))}
      </div>
    </Panel>
  )
}

/** Draws something over the page. What it returns takes that away at once, so that it never stands beside the next. */
export function drawOver(content: ReactNode): () => void {
  const place = document.body.appendChild(document.createElement('div'))
  const root = createRoot(place)
  root.render(content)
  return () => {
    root.unmount()
    place.remove()
  }
}

export const showDialog = (dialog: DialogProps) => drawOver(<Dialog {...dialog} />)
