import type { ReactNode } from 'react'
import { RichText } from './RichText'
import './ReadingCard.css'

interface Props {
  heading?: string | null
  byline: ReactNode
  /** Markup from a server. */
  content?: string | null
  children?: ReactNode
}

/** A text to be read: an article, a notice, an offer. */
export const ReadingCard = ({ heading, byline, content, children }: Props) => (
  <article className="card reading-card">
    <h2>{heading}</h2>
    {byline}
    <RichText html={content} />
    {children}
  </article>
)
