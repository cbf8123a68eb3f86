import type { Entry } from '../storage/keyForms'
import { confirm } from '../tell'
import { isLost } from './server'

/** What is stored under the form's id, as digests: `began` before it was filled in, and `newest` now. */
interface Digests {
  began: number | undefined
  newest: number
  keepBegan(digest?: number): void
}

/** For a form that keeps the digest of its beginning under a key. */
export const beganIn = (key: Entry<number>) => ({
  began: key.get(),
  keepBegan: (digest?: number) => (digest === undefined ? key.remove() : key.set(digest)),
})

/**
 * Saves in the place of what is stored. Asks first where that would undo a colleague's change, made since the form
 * began; his no answers undefined. For what is of one piece, as a treatment or a suit with its price: parts of two would
 * be one that nobody has made.
 */
export async function replaceStored<Answer>(
  noun: string,
  { began, newest, keepBegan }: Digests,
  save: () => Promise<Answer>,
): Promise<Answer | undefined> {
  const isFree = began === undefined || began === newest
  if (!isFree && !(await mayOverwrite(noun))) return undefined
  // What a save without an answer has changed is no colleague's, after a reload neither.
  keepBegan()
  try {
    return await save()
  } catch (failure) {
    if (!isLost(failure)) keepBegan(newest)
    throw failure
  }
}

const mayOverwrite = (noun: string) =>
  confirm(`打开之后，这份${noun}又被修改过。继续保存会覆盖那些修改。`, {
    title: `${noun}已有新的修改`,
    ok: '仍要保存',
    cancel: '返回',
    destroys: true,
  })
