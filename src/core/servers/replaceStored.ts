import type { Entry } from '../storage/keyForms'
import { confirm } from '../tell'
import { isLost } from './server'

interface Digests {
  /** Of what is no colleague's: what the form began with, and what it has sent since without an answer. */
  own: number[] | undefined
  keepOwn(digests: number[]): void
  /** Of what is stored now, and of what will be. */
  newest: number
  sent: number
}

/** For a form that keeps its own digests under a key. */
export const ownIn = (key: Entry<number[]>) => ({ own: key.get(), keepOwn: key.set })

/**
 * Saves in the place of what is stored. Asks first where that would undo a colleague's change, made since the form
 * began; his no answers undefined. For what is of one piece, as a treatment or a suit with its price: parts of two would
 * be one that nobody has made.
 */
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
    if (!isLost(failure)) keepOwn([newest])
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
