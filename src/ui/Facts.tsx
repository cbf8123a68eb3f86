import './Facts.css'

export type Fact = [label: string, value: string]

/** What is known of a thing, a line for each; two columns on a wide screen. */
export const Facts = ({ facts }: { facts: Fact[] }) => (
  <dl className="facts">
    {facts.map(([label, value]) => (
      <div key={label}>
        <dt>{label}</dt>
        <dd>{value}</dd>
      </div>
    ))}
  </dl>
)
