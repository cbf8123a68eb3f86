import { NavBar } from 'antd-mobile'
import { type ReactNode, useEffect } from 'react'
import { back } from '../core/navigation/address'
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
  /** A swipe to the right does the same; not for rows that are swiped themselves. */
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
        <NavBar onBack={onBack ?? undefined} back={backText} backIcon={onBack !== null && !backText} right={actions}>
          {title}
        </NavBar>
        {head}
      </header>
      <main className="page-body" {...(swipesBack && swipe)}>
        {children}
      </main>
      {foot && <footer className="page-foot">{foot}</footer>}
    </div>
  )
}

/** Back to the first row, after the list was asked for anew. */
export const scrollToTop = () => document.querySelector('.page-body')?.scrollTo(0, 0)
