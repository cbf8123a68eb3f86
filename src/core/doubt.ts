/**
 * Every write of stock, money or points goes through `book`. It is noted as in doubt before it is sent,
 * on the device and for its store, so that a reload, a page left or a second fault cannot lose it. The
 * note goes when the server has booked the write, has refused its very first try, or the user has settled it.
 */
import { list, unsettledEntry } from './keyForms'
import { kept } from './keys'
import { $http, type ApiResult, type Request, RequestFailure } from './server'
import { alert, choose, confirm, lostMsg } from './tell'
import { now, timeText } from './time'

/** What a write is, whenever it is sent. */
interface Matter {
  url: string
  /** What makes another write to this path a possible repeat: the goods, the partner, the document. Never a time. */
  about: unknown
}

interface Write extends Matter, Pick<Request, 'data' | 'showMsg' | 'lostMsg'> {
  /** What the user calls it: "复合肥的转仓", "退货单". */
  name: string
  /** The id in the body, which the server takes once. Ask `askIfRepeat` before taking a new one. */
  id?: string
  /** What `askIfRepeat` hands back beside the id. */
  keep?: unknown
  /** Loads again what shows the result, after a lost answer. */
  reload?(): void
}

interface Doubt<Kept = unknown> {
  matter: string
  name: string
  time: string
  id?: string
  keep: Kept
}

/** The answer was lost: the write may be booked or not. The user has been told. */
export class OutcomeUnknown extends RequestFailure {}

const store = () => unsettledEntry(`doubts${kept.storeId.get() ?? ''}`, list<Doubt>('matter', 'name', 'time'))
const doubts = () => store().get() ?? []
const matterOf = ({ url, about }: Matter) => JSON.stringify([url.split('?')[0], about])

function drop(isSettled: (doubt: Doubt) => boolean) {
  const open = doubts().filter(doubt => !isSettled(doubt))
  if (open.length) store().set(open)
  else store().remove()
}

export const isInDoubt = (id: string) => doubts().some(doubt => doubt.id === id)

/** The outcome has become known in another way, as when the document was taken back. */
export const settleDoubt = (id: string) => drop(doubt => doubt.id === id)

/**
 * Sends a write with the page covered, and answers and fails as `$http` does. While an earlier one
 * without an id is in doubt, the user is asked first, and his no fails it too. A screen that tells of
 * a lost answer by itself gives an empty `lostMsg`.
 */
export async function book<Data = unknown, Extend = unknown>(write: Write): Promise<ApiResult<Data, Extend>> {
  const { url, data, showMsg, name, id, keep, lostMsg: lost = lostMsg } = write
  const matter = matterOf(write)
  const isThis = (doubt: Doubt) => (id ? doubt.id === id : doubt.matter === matter)
  const earlier = doubts().find(isThis)
  if (earlier && !id && !(await maySendAgain(earlier))) throw new RequestFailure()
  if (!earlier) store().set([...doubts(), { matter, name, time: timeText(now()), id, keep }])
  try {
    // An answer that comes after the page was left has reached nobody, and so the doubt stays.
    const answer = await $http<Data, Extend>({ url, data, showMsg, loading: 'covered', lostMsg: '' })
    drop(isThis)
    return answer
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    if (failure.answer) {
      // The refusal of a retry says nothing about the first try.
      if (!earlier) drop(isThis)
      throw failure
    }
    write.reload?.()
    if (lost) alert(`${lost}。${name}可能已经成功，${id ? '重新提交不会重复开单' : '请先核对'}。`, '结果未知')
    throw new OutcomeUnknown()
  }
}

const unanswered = ({ name, time }: Doubt) => `${time} 提交的${name}没有收到结果，可能已经成功。`

const maySendAgain = (doubt: Doubt) =>
  confirm(`${unanswered(doubt)}请先核对，再次提交可能重复记账。`, { title: '结果未知', ok: '仍要提交', byEnter: false })

/**
 * For a write with an id, before a new id is taken. One that looks like a write in doubt may be its
 * repeat or the next customer's, which only the user knows. Answers the earlier one for a repeat and
 * undefined for a new one; fails when the user wants neither.
 */
export async function askIfRepeat<Kept = undefined>(write: Matter): Promise<{ id: string; keep: Kept } | undefined> {
  const matter = matterOf(write)
  const earlier = doubts().find(doubt => doubt.matter === matter) as Doubt<Kept> | undefined
  if (!earlier?.id) return undefined
  const question = `${unanswered(earlier)}现在提交的是同一单吗？同一单按上次的内容提交，不会重复开单。`
  const answer = await choose(question, '结果未知', ['是同一单', '是新的一单'])
  if (!answer) throw new RequestFailure()
  if (answer === '是同一单') return { id: earlier.id, keep: earlier.keep }
  settleDoubt(earlier.id)
  return undefined
}
