/**
 * Every write of stock, money or points goes through `book`. It is noted as in doubt before it is sent,
 * on the device and for its store, so that a reload, a page left or a second fault cannot lose it. The
 * note goes when the server has booked the write, has refused its very first try, or the user has settled it.
 */

import { layOver } from '../input/keyboard'
import { kept } from '../keys'
import { formOnScreen } from '../navigation/address'
import { visitSignal } from '../navigation/visit'
import { list, unsettledEntry } from '../storage/keyForms'
import { hasRoom } from '../storage/storage'
import { alert, choose, lastingAlert, lostMsg, toast } from '../tell'
import { guid } from '../values/guid'
import { now } from '../values/time'
import {
  type Doubt,
  digestOf,
  doubtOf,
  hasLapsed,
  isAlike,
  isSameBody,
  isSameContent,
  isSameDigest,
  type Told,
  unanswered,
} from './doubtRules'
import { $http, type ApiResult, isLost, type Request, RequestFailure } from './server'

interface Write extends Told, Pick<Request, 'data' | 'showMsg' | 'lostMsg' | 'isLong' | 'outlivesPage'> {
  /** Another server than the ERP's. As `$http`, it fails with the answer for a refusal and without one for a loss. */
  via?(request: Request): Promise<ApiResult>
  /** An answer of success without `data` says nothing either. */
  needsData?: boolean
  /** Loads again what shows the result, after a lost answer and after the user has found it booked. */
  reload?(): void
  /** Ends the form as a booking does: the user has found booked just what it shows. */
  finish?(): void
}

/** The answer was lost: the write may be booked or not. The user has been told. */
export class OutcomeUnknown extends RequestFailure {}

const CHECKED = '已核对，已成功'
const NOT_BOOKED = '已核对，没有成功'
const SAME = '是，补交上次的'

const store = () => unsettledEntry(`doubts${kept.storeId.get() ?? ''}`, list<Doubt>('matter', 'name', 'time'))
const doubts = () => (store().get() ?? []).filter(doubt => !hasLapsed(doubt, now()))
function noteOf(write: Write) {
  const { id, data } = write
  const digest = data && !id ? digestOf(data) : undefined
  return doubtOf({ digest, ...write }, formOnScreen(), now())
}

function doubtsLike(write: Write) {
  const next = noteOf(write)
  return doubts().filter(doubt => isAlike(doubt, next))
}

function keep(open: Doubt[]) {
  if (open.length) store().set(open)
  else store().remove()
}

export function settleDoubts(settled: Doubt[]) {
  const texts = settled.map(doubt => JSON.stringify(doubt))
  keep(doubts().filter(doubt => !texts.includes(JSON.stringify(doubt))))
}

/** For a page that sees to writes of this name when their form is gone. */
export const doubtsNamed = (name: string) => doubts().filter(doubt => doubt.name === name)

export const isInDoubt = (id: string) => doubts().some(doubt => doubt.id === id)

/** The outcome has become known in another way, as when the document was taken back. */
export const settleDoubt = (id: string) => keep(doubts().filter(doubt => doubt.id !== id))

/** Notes a write as in doubt, in the place of an earlier note of its id: for an outcome that was lost on another road. */
export function noteDoubt(write: Told): Doubt {
  const doubt = noteOf(write)
  keep([...doubts().filter(other => !write.id || other.id !== write.id), doubt])
  return doubt
}

/** Before anything is taken or sent that the device would have to remember. Tells and fails when it could not. */
export function demandRoom() {
  if (hasRoom()) return
  alert('本机存储空间已满，无法记下这笔操作，没有提交。请在“系统设置”中清除缓存后重试。')
  throw new RequestFailure()
}

/**
 * Sends a write with the page covered, and answers and fails as `$http` does. While one like it is in
 * doubt, a write without an id asks the user first, and his no fails it too. A screen that tells of a
 * lost answer by itself gives an empty `lostMsg`.
 */
export async function book<Data = unknown, Extend = unknown>(write: Write): Promise<ApiResult<Data, Extend>> {
  const { id } = write
  const earlier = id ? doubts().filter(doubt => doubt.id === id) : doubtsLike(write)
  if (!id) await askToCheck(earlier, write)
  return bookUnasked<Data, Extend>(write, earlier)
}

/** The same for what follows by itself from another booking, and is as new as that. */
export async function bookUnasked<Data, Extend>(write: Write, earlier: Doubt[] = []): Promise<ApiResult<Data, Extend>> {
  const { url, data, showMsg, isLong, outlivesPage, name, id, via = $http, lostMsg: lost = lostMsg } = write
  if (!write.isPaid) demandRoom()
  const noted = noteDoubt(write)
  const release = outlivesPage ? () => {} : keepHere()
  try {
    // An answer that comes after the page was left has reached nobody, and so the doubt stays.
    const loading = !outlivesPage && 'covered'
    const answer = await via({ url, data, showMsg, isLong, outlivesPage, loading, lostMsg: '' })
    if (write.needsData && !answer.data) throw new RequestFailure()
    settleDoubts([...earlier, noted])
    return answer as ApiResult<Data, Extend>
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    if (!isLost(failure)) {
      // The refusal of a retry says nothing about the first try.
      settleDoubts([noted, ...earlier])
      keep([...doubts(), ...earlier])
      throw failure
    }
    write.reload?.()
    const tell = outlivesPage ? lastingAlert : alert
    if (lost) tell(`${lost}。${name}可能已经成功，${id ? '重新提交不会重复开单' : '请先核对'}。`, '结果未知')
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
 * The same for a new record without an id, which a repeat would store twice: a suit, a member, a certificate. Where
 * each try stores the form's files under new names, `shown` is what tells one try from another, in the body's place.
 */
export const create = <Data = unknown, Extend = unknown>({ shown, ...write }: Write & { shown?: object }) =>
  book<Data, Extend>({ ...write, verb: '保存', digest: digestOf(shown ?? write.data) })

/** The server would take these a second time. Fails unless the user wants that. */
async function askToCheck(earlier: Doubt[], write: Write) {
  if (earlier.length === 0) return
  const question = `${earlier.map(unanswered).join('')}请先核对，再次提交可能重复${write.verb ?? '记账'}。`
  const answer = await choose(question, '结果未知', [CHECKED, '仍要提交'])
  if (answer === '仍要提交') return
  if (answer) foundBooked(earlier, write)
  throw new RequestFailure()
}

function foundBooked(earlier: Doubt[], write: Write) {
  settleDoubts(earlier)
  write.reload?.()
  const shown = noteOf(write)
  const same = earlier.filter(doubt => isSameContent(doubt, shown))
  if (same.length === 0) return void alert(`页面上的${write.name}和已成功的不完全相同，没有提交。${adviceFor(write)}`)
  // Goods and sum don't tell what was paid, how, or from which warehouse.
  if (same.some(doubt => isSameDigest(doubt, shown))) toast('已核对，没有再次提交')
  else tellOutdated(write)
  write.finish?.()
}

/** What stands is an earlier try of what the page shows. */
export const tellOutdated = ({ name }: Pick<Told, 'name'>) =>
  lastingAlert(`${name}已按上次提交的内容保存，之后的修改没有保存，请核对。`)

/** What the user can do with a form that shows something else than he has found done. */
function adviceFor({ verb, goods }: Write) {
  if (verb === '发送') return '需要发出时，请再点“发送”。'
  if (verb === '保存') return '再次保存会另存一条。'
  return goods ? '请去掉已经记账的部分。' : '仍需要时，请再次提交。'
}

/** As a page opens on a draft: tells that one like it was sent before, and had no answer. */
export async function remindOfDoubt(write: Write) {
  const earlier = doubtsLike(write)
  if (earlier.length === 0) return
  const answer = await choose(`${earlier.map(unanswered).join('')}请先核对。`, '结果未知', [CHECKED, NOT_BOOKED])
  if (answer === CHECKED) foundBooked(earlier, write)
  else if (answer) settleDoubts(earlier)
}

/**
 * For a write with an id, before a new id is taken and before any money is. One that looks like a write in
 * doubt may be its repeat or the next customer's, which only the user knows. Answers the earlier one for
 * a repeat and undefined for a new one; fails when the user wants neither.
 */
export async function askIfRepeat<Kept = undefined>(write: Write): Promise<{ id: string; keep: Kept } | undefined> {
  const alike = doubtsLike(write)
  const repeatable = alike.filter(doubt => doubt.id && doubt.keep !== undefined)
  for (const doubt of repeatable) {
    const question = `${unanswered(doubt)}现在提交的是同一单吗？补交按上次的内容，不会重复开单。`
    const answer = await choose(question, '结果未知', [SAME, '不是，另开一单'])
    if (!answer) throw new RequestFailure()
    if (answer === SAME) return { id: doubt.id!, keep: doubt.keep as Kept }
    if (!doubt.isPaid) settleDoubts([doubt])
  }
  const others = alike.filter(doubt => !repeatable.includes(doubt))
  await askToCheck(others, write)
  settleDoubts(others.filter(doubt => !doubt.isPaid))
}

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
 * again unchanged from the same form, it asks nothing.
 */
export async function bookUnderId<Body extends object, Data = unknown, Extend = unknown>(
  write: WriteUnderId<Body>,
): Promise<BookedUnderId<Body, Data, Extend>> {
  const { form } = noteOf(write)
  const retried = doubts().find(
    doubt => doubt.form === form && doubt.id && isSameBody(doubt.keep, write.body(doubt.id)),
  )
  return bookAsAnswered(write, retried ?? (await askIfRepeat<Body>(write)))
}

/** The same for a flow that has other work between its `askIfRepeat`, which has found `earlier`, and the booking. */
export async function bookAsAnswered<Body extends object, Data = unknown, Extend = unknown>(
  { body, newId = guid, ...write }: WriteUnderId<Body>,
  earlier?: { id?: string; keep?: unknown },
): Promise<BookedUnderId<Body, Data, Extend>> {
  const id = earlier?.id ?? (await newId())
  const sent = (earlier?.keep as Body | undefined) ?? body(id)
  const isAsShown = !earlier || isSameBody(sent, body(id))
  const answer = await book<Data, Extend>({ ...write, id, data: sent, keep: sent })
  if (!isAsShown) tellOutdated(write)
  return { answer, sent, isAsShown }
}
