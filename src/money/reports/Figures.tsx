import type { ReactNode } from 'react'
import './Figures.css'

type Line = [label: string, value: ReactNode]

interface Props {
  /** What matters: it comes first, and stands large. */
  leads?: (Line | false | undefined)[]
  figures: (Line | false | undefined)[]
}

/** A card of figures that belong together. `false` is no figure. */
export const Figures = ({ leads = [], figures }: Props) => (
  <dl className="card figures">
    {[...leads, ...figures]
      .filter((line): line is Line => Boolean(line))
      .map(line => (
        <div key={line[0]} className={leads.includes(line) ? 'lead' : undefined}>
          <dt className="soft">{line[0]}</dt>
          <dd className="number">{line[1]}</dd>
        </div>
      ))}
  </dl>
)
