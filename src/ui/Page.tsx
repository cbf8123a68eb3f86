import { LeftOutline } from 'antd-mobile-icons'
import { type ReactNode, useEffect } from 'react'
import { back } from '../core/navigation/address'
import { TitleButton } from './buttons'
import { useSwipeRight } from './swipe'
import './Page.css'
import './cards.css'
import './controls.css'

interface Props {
  title: string
  /** What the back control does; null for none. One step back in the history unless given. */
  onBack?: (() => void) | null
  /** Stands in place of the arrow, where the control does something else than leave. */
  backText?: string
  /** A swipe to the right does the same. */
  swipesBack?: boolean
  /** Controls at the right of the title. */
  actions?: ReactNode
  /** Stays above the rows while they scroll: search, filters. */
  head?: ReactNode
  /** Stays at the foot of the screen: totals and the button that goes on. */
  foot?: ReactNode
  children: ReactNode
}

/** The frame of every page: title with back, what stays in place, and what scrolls. */
export function Page({ title, onBack = () => back(), backText, swipesBack, actions, head, foot, children }: Props) {
  const swipe = useSwipeRight(() => onBack?.())
  useEffect(() => {
    document.title = title
  }, [title])
  return (
    <div className="page">
      <header className="page-head">
        <div className="page-title">
          {onBack && <BackButton text={backText} onClick={onBack} />}
          <h1 className="clip">{title}</h1>
          <div>{actions}</div>
        </div>
        {head}
      </header>
      {/* What scrolls can be reached by the tab key, and scrolled by the others. */}
      <main className="page-body" tabIndex={0} {...(swipesBack && swipe)}>
        {children}
      </main>
      {foot && <footer className="page-foot">{foot}</footer>}
    </div>
  )
}

const BackButton = ({ text, onClick }: { text?: string; onClick(): void }) =>
  text ? (
    <TitleButton onClick={onClick}>{text}</TitleButton>
  ) : (
    <button type="button" className="icon-button" aria-label="返回" onClick={onClick}>
      <LeftOutline />
    </button>
  )

/** Back to the first row, after the list was asked for anew. */
export const scrollToTop = () => document.querySelector('.page-body')?.scrollTo(0, 0)
