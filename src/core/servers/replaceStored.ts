/**
 * Saves a record that cannot be merged (`stored.ts`), such as a suit with its price: half of one and half of another would
 * be a suit that nobody has made. It is replaced as a whole, and the user is asked before that undoes a colleague's change.
 */
import type { Entry } from '../storage/keyForms'
import { confirm } from '../tell'
import { refusalOf } from './server'

/** Numbers by which two versions of a record are compared: a change in what it says gives another. */
interface Digests {
  /**
   * Of what this form began with, and of what it has sent since without an answer. Anything else on the server is a
   * colleague's.
   */
  own: number[] | undefined
  keepOwn(digests: number[]): void
  /** Of the record as the server has it now, and as this save makes it. */
  newest: number
  sent: number
}

/** For a form that keeps its own digests under a key. */
export const ownIn = (key: Entry<number[]>) => ({ own: key.get(), keepOwn: key.set })

/** Asks where a colleague has saved the record since the form was opened; his no answers undefined. */
export async function replaceStored<Answer>(
  noun: string,
  { own, keepOwn, newest, sent }: Digests,
  save: () => Promise<Answer>,
): Promise<Answer | undefined> {
  if (own && !own.includes(newest) && !(await mayOverwrite(noun))) return undefined
  keepOwn([newest, sent])
  try {
    return await save()
  } catch (failure) {
    if (refusalOf(failure)) keepOwn([newest])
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
