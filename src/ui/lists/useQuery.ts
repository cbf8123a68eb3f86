import { useRef, useState } from 'react'

/** What a list is asked for. Search line, dates and filter panel all work on this. */
export interface Asking<Query> {
  /** In force: the rows on screen answer it. */
  query: Query
  /** What the controls show. */
  draft: Query
  /** Changes the draft, and loads nothing. */
  choose(change: Partial<Query>): void
  /** Puts the draft in force, with a last change; false when it is refused. */
  ask(change?: Partial<Query>): boolean
  /** Every choice counts at once. */
  asksAtOnce?: boolean
}

/** For controls whose every choice counts at once. */
export const askingAtOnce = <List extends Pick<Asking<never>, 'choose' | 'ask'>>(list: List): List => ({
  ...list,
  choose: list.ask,
  asksAtOnce: true,
})

/** `onAsk` hears of each query before it is in force, and may refuse it with false. */
export function useQuery<Query extends object>(first: Query, onAsk: (query: Query) => unknown): Asking<Query> {
  const [query, setQuery] = useState(first)
  const [draft, setDraft] = useState(first)
  // A choice and the asking may come within one event, before the next drawing.
  const newest = useRef(draft)

  function choose(change?: Partial<Query>) {
    newest.current = { ...newest.current, ...change }
    setDraft(newest.current)
  }
  function ask(change?: Partial<Query>) {
    choose(change)
    const isAccepted = onAsk(newest.current) !== false
    if (isAccepted) setQuery(newest.current)
    return isAccepted
  }
  return { query, draft, choose, ask }
}
