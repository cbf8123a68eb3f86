/**
 * Every write of stock, money or points goes through `book`. It is noted as in doubt before it is sent. The note goes
 * when the server has booked the write, has refused its very first try, or the user has settled it.
 */

import { layOver } from '../input/keyboard'
import { visitSignal } from '../navigation/visit'
import { hasRoom } from '../storage/storage'
import { alert, lostMsg } from '../tell'
import { guid } from '../values/guid'
import { askIfRepeat, askToCheck, type Shown, tellOutdated } from './doubtQuestions'
import { digestOf, isSameBody } from './doubtRules'
import { doubts, doubtsLike, noteDoubt, noteOf, replaceDoubts, settleDoubts } from './doubts'
import { $http, type ApiResult, GivenUp, Lost, type Request, RequestFailure } from './server'

interface Write extends Shown, Pick<Request, 'showMsg' | 'lostMsg' | 'isLong'> {
  /** Another server than the ERP's. As `$http`, it fails with the answer for a refusal and without one for a loss. */
  via?(request: Request): Promise<ApiResult>
  /** An answer of success without `data` says nothing either. */
  needsData?: boolean
}

/** What becomes of a lost answer here: the write may be booked or not, and the user has been told to look. */
export class OutcomeUnknown extends RequestFailure {}

/** Before anything is taken or sent that the device would have to remember. Tells and fails when it could not. */
export function demandRoom() {
  if (hasRoom()) return
  alert('本机存储空间已满，无法记下这笔操作，没有提交。请在“系统设置”中清除缓存后重试。')
  throw new GivenUp()
}

/**
 * Sends a write with the page covered, and answers and fails as `$http` does. While one like it is in
 * doubt, a write without an id asks the user first, and his no fails it too. A screen that tells of a
 * lost answer by itself gives an empty `lostMsg`.
 */
export async function book<Data = unknown, Extend = unknown>(write: Write): Promise<ApiResult<Data, Extend>> {
  const { url, data, showMsg, isLong, name, id, via = $http, lostMsg: lost = lostMsg } = write
  const earlier = id ? doubts().filter(doubt => doubt.id === id) : doubtsLike(write)
  if (!id) await askToCheck(earlier, write)
  if (!write.isPaid) demandRoom()
  const noted = noteDoubt(write)
  const release = keepHere()
  try {
    // An answer that comes after the page was left has reached nobody, and so the doubt stays.
    const answer = await via({ url, data, showMsg, isLong, loading: 'covered', lostMsg: '' })
    if (write.needsData && !answer.data) throw new Lost()
    settleDoubts([...earlier, noted])
    return answer as ApiResult<Data, Extend>
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    if (!(failure instanceof Lost)) {
      // The refusal of a retry says nothing about the first try.
      replaceDoubts([noted, ...earlier], earlier)
      throw failure
    }
    write.reload?.()
    if (lost) alert(`${lost}。${name}可能已经成功，${id ? '重新提交不会重复开单' : '请先核对'}。`, '结果未知')
    throw new OutcomeUnknown()
  } finally {
    release()
  }
}

/** The device's back key does no more than a tap on the covered page: it would leave the answer to nobody. */
function keepHere() {
  const release = layOver(() => {})
  visitSignal().addEventListener('abort', release, { once: true })
  return release
}

/**
 * Books a new record that has no id, and that a repeat would store twice: a suit, a member, a certificate. Where
 * each try stores the form's files under new names, `shown` is what tells one try from another, in the body's place.
 */
export const create = <Data = unknown, Extend = unknown>({ shown, ...write }: Write & { shown?: object }) =>
  book<Data, Extend>({ ...write, verb: '保存', digest: digestOf(shown ?? write.data) })

interface WriteUnderId<Body> extends Omit<Write, 'id' | 'data' | 'keep'> {
  body(id: string): Body
  newId?(): string | Promise<string>
}

/** `sent` is what stands: where that is an earlier body than the one shown, the user has been told. */
interface BookedUnderId<Body, Data, Extend> {
  answer: ApiResult<Data, Extend>
  sent: Body
  isAsShown: boolean
}

/**
 * Books a body under an id that the server takes once, and that stays the same until its outcome is known. Sent
 * again unchanged from the same form, it asks nothing. A flow with other work between the question and the booking
 * asks `askIfRepeat` itself, and hands over the `earlier` write that it has found.
 */
export async function bookUnderId<Body extends object, Data = unknown, Extend = unknown>(
  { body, newId = guid, ...write }: WriteUnderId<Body>,
  earlier?: { id: string; keep: Body },
): Promise<BookedUnderId<Body, Data, Extend>> {
  const { form } = noteOf(write)
  const unchanged = doubts().find(doubt => doubt.form === form && doubt.id && isSameBody(doubt.keep, body(doubt.id)))
  const repeated = earlier ?? unchanged ?? (await askIfRepeat<Body>(write))
  const id = repeated?.id ?? (await newId())
  const sent = (repeated?.keep as Body | undefined) ?? body(id)
  const isAsShown = !repeated || isSameBody(sent, body(id))
  const answer = await book<Data, Extend>({ ...write, id, data: sent, keep: sent })
  if (!isAsShown) tellOutdated(write)
  return { answer, sent, isAsShown }
}
