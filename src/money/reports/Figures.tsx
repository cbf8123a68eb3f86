import type { ReactNode } from 'react'
import './Figures.css'

type Line = [label: string, value: ReactNode]

/** A card of figures that belong together; `lead` is the one that matters, and stands large. `false` is no figure. */
export const Figures = ({ lead, figures }: { lead?: Line | false; figures: (Line | false | undefined)[] }) => (
  <dl className="card figures">
    {[lead, ...figures]
      .filter((line): line is Line => Boolean(line))
      .map(line => (
        <div key={line[0]} className={line === lead ? 'lead' : undefined}>
          <dt className="soft">{line[0]}</dt>
          <dd className="number">{line[1]}</dd>
        </div>
      ))}
  </dl>
)
