/**
 * What each entry of the history knows of the way to it. A browser holds fifty entries and a shop's day has more,
 * so the way back is counted, and found, here.
 */
import { guid } from '../values/guid'

export interface Entry {
  /** Tells it from one that had its place before. */
  id: string
  /** How many were opened before it. */
  place: number
  /** What stands behind the "#". */
  address: string
  /** Who was signed in when it was made. */
  user?: string
  /** The addresses of the entries before it, the nearest last. */
  behind: string[]
}

/** Longer ways back than this end on the page that was asked for, or at home. */
const REMEMBERED = 100

/** The entry that is opened on top of another. */
export const entryAfter = (from: Entry, address: string, user?: string): Entry => ({
  id: guid(),
  place: from.place + 1,
  address,
  user,
  behind: user === from.user ? [...from.behind, from.address].slice(-REMEMBERED) : [],
})

/** The entry of an earlier place, as far as a later one remembers it. */
export function entryBefore(from: Entry, place: number, otherwise: string): Entry {
  const at = from.behind.length - (from.place - place)
  return {
    ...from,
    id: guid(),
    place,
    address: from.behind[at] ?? otherwise,
    behind: from.behind.slice(0, Math.max(at, 0)),
  }
}

/** The places behind an entry whose address is of a kind. */
export const placesBehind = ({ place, behind }: Entry, isOfKind: (address: string) => boolean): number[] =>
  behind.flatMap((address, at) => (isOfKind(address) ? [place - behind.length + at] : []))
