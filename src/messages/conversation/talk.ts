/** What a conversation shows, whichever service it runs on. */

export interface Line {
  /** The server's, or one of our own for what was just sent. */
  id?: string | null
  isOwn: boolean
  text?: string | null
  /** Addresses. A service that knows no avatars leaves them out. */
  picture?: string
  avatar?: string
  time?: string | null
}

export interface Talk {
  /** The oldest first. */
  lines: Line[]
  /** There is nothing older. */
  isWhole: boolean
  /** How often something has joined at the bottom; each time it is brought into view. */
  arrivals: number
}

export const noTalk: Talk = { lines: [], isWhole: false, arrivals: 0 }

/** Those of some lines that are not shown yet. One without an id cannot be known again. */
export function unseen(shown: Line[], lines: Line[]): Line[] {
  const seen = new Set(shown.map(({ id }) => id))
  return lines.filter(({ id }) => {
    const isNew = !id || !seen.has(id)
    seen.add(id)
    return isNew
  })
}

export function withNewer<Held extends Talk>(talk: Held, lines: Line[]): Held {
  const added = unseen(talk.lines, lines)
  return added.length ? { ...talk, lines: [...talk.lines, ...added], arrivals: talk.arrivals + 1 } : talk
}
