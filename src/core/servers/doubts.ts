/**
 * The notes of writes that had no answer, and so may be booked or not. They lie on the device, for its store: no reload,
 * page left or second fault can lose them.
 */
import { kept } from '../keys'
import { formOnScreen } from '../navigation/address'
import { list, unsettledEntry } from '../storage/keyForms'
import { now } from '../values/time'
import { type Doubt, digestOf, doubtOf, hasLapsed, isAlike, type Told } from './doubtRules'

/** A write with the body that it sends. */
interface Sent extends Told {
  data?: object | null
}

const notes = () => unsettledEntry(`doubts${kept.storeId.get() ?? ''}`, list<Doubt>('matter', 'name', 'time'))

export const doubts = () => (notes().get() ?? []).filter(doubt => !hasLapsed(doubt, now()))

export function noteOf(write: Sent) {
  const { id, data } = write
  const digest = data && !id ? digestOf(data) : undefined
  return doubtOf({ digest, ...write }, formOnScreen(), now())
}

/** Those that the write may repeat. */
export function doubtsLike(write: Sent) {
  const next = noteOf(write)
  return doubts().filter(doubt => isAlike(doubt, next))
}

export function replaceDoubts(old: Doubt[], by: Doubt[]) {
  const texts = old.map(doubt => JSON.stringify(doubt))
  const left = [...doubts().filter(doubt => !texts.includes(JSON.stringify(doubt))), ...by]
  if (left.length) notes().set(left)
  else notes().remove()
}

/** Their outcome is known. */
export const settleDoubts = (settled: Doubt[]) => replaceDoubts(settled, [])

const doubtsOf = (id?: string) => doubts().filter(doubt => id && doubt.id === id)

export const isInDoubt = (id: string) => doubtsOf(id).length > 0

/** The outcome has become known in another way, as when the document was taken back. */
export const settleDoubt = (id: string) => settleDoubts(doubtsOf(id))

/** Notes a write as in doubt, in the place of an earlier note of its id. */
export function noteDoubt(write: Sent): Doubt {
  const doubt = noteOf(write)
  replaceDoubts(doubtsOf(write.id), [doubt])
  return doubt
}
