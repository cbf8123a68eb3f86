import type { ReactNode } from 'react'
import '../agronomy/Chapter.css'
import './inputs.css'

/** The cards of a page that is read from top to bottom, in lines that stay short on a wide screen. */
export const Reading = ({ children }: { children: ReactNode }) => <div className="cards reading">{children}</div>

/** The cards that one tab of `SectionTabs` leads to. */
export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <div className="cards" data-section={title}>
    {children}
  </div>
)

/** A value that leads on. */
export const Link = ({ onClick, children }: { onClick(): void; children: ReactNode }) => (
  <button type="button" className="value-link" onClick={onClick}>
    {children}
  </button>
)
