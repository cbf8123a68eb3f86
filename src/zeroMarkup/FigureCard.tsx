import type { ReactNode } from 'react'
import './FigureCard.css'

interface Props {
  name: ReactNode
  /** At the right of the name. */
  figure: ReactNode
  onClick?(): void
  /** A line each. */
  children?: ReactNode
}

/** A row of the programme's lists: a crop, a goods of it, a branch. */
export const FigureCard = ({ name, figure, onClick, children }: Props) => (
  <div className={onClick ? 'card lines figure-card opens' : 'card lines figure-card'} onClick={onClick}>
    <div className="ends">
      <b>{name}</b>
      <span>{figure}</span>
    </div>
    {children}
  </div>
)
