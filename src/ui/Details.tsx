import type { ReactNode } from 'react'
import './Details.css'

type Line = [label: string, value: ReactNode]
export type DetailLines = (Line | false | undefined)[]

/** A zero is no news beside the other figures. */
const isNothing = (value: ReactNode) =>
  value === 0 || (typeof value === 'string' && /^(找零?)?[0.]+( ?元)?$/.test(value))

/** What a record says: a label and its value in each line, two lines side by side on a wide screen. `false` is no line, nor is what is not known yet. */
export const Details = ({ lines }: { lines: DetailLines }) => (
  <dl className="card details">
    {lines
      .filter((line): line is Line => Boolean(line))
      .map(([label, value]) => (
        <div key={label}>
          <dt className="soft">{label}</dt>
          <dd className={isNothing(value) ? 'soft' : undefined}>{value}</dd>
        </div>
      ))}
  </dl>
)
