import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import './Chapter.css'

interface Props {
  title: string
  /** A way on, at the right of the title. */
  link?: { text: string; go(): void }
  children: ReactNode
}

/** A card with a heading, of a page that is read. Such cards stand in a `.cards`. */
export const Chapter = ({ title, link, children }: Props) => (
  <section className="card chapter" aria-label={title}>
    <header className="ends">
      <h2>{title}</h2>
      {link && (
        <Button size="small" fill="none" color="primary" onClick={link.go}>
          {link.text}
        </Button>
      )}
    </header>
    {children}
  </section>
)

export type Fact = [label: string, value: ReactNode]

/** Labelled texts that may run over many lines. `empty` stands for one that is missing. */
export const Facts = ({ facts, empty }: { facts: Fact[]; empty?: string }) => (
  <dl className="facts">
    {facts.map(([label, value]) => (
      <div key={label}>
        <dt className="soft">{label}</dt>
        <dd>{value === 0 ? value : value || empty}</dd>
      </div>
    ))}
  </dl>
)
