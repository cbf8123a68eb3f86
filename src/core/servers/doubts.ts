/** What is noted of a write whose outcome is unknown, which later writes look like it, and how long it counts. */
import { type Amount, decimal, ToMoney } from '../values/money'
import { AddDays, addSecond, dateText, timeText } from '../values/time'

/** What a write is, whenever it is sent. Another is its possible repeat while `about` and any of the goods are the same. */
interface Matter {
  url: string
  /** Whom or what it concerns: the partner, the document, the warehouses. Never a time. */
  about: unknown
  goods?: { id: unknown; name?: string | null; count?: Amount }[]
  /** Of a flow that books once: what this run sends next may be a repeat, whoever and whatever it names by then. */
  run?: string
}

/** A write as the user is told of it, so that he can look it up. */
export interface Told extends Matter {
  /** What he calls it: "复合肥的转仓", "退货单". */
  name: string
  partner?: string | null
  /** Yuan. */
  sum?: Amount
  /** The id in the body, which the server takes once. Ask `askIfRepeat` before taking a new one. */
  id?: string
  /** What `askIfRepeat` hands back beside the id. */
  keep?: unknown
  /** Of a new record, which no goods and sum describe: tells whether a form still holds just what was sent. */
  digest?: number
  /** The customer's money has been taken, or may have been: the write is sent whatever happens, and its doubt never lapses. */
  isPaid?: boolean
}

export interface Doubt extends Pick<Told, 'name' | 'run' | 'id' | 'keep' | 'digest' | 'isPaid'> {
  matter: string
  goodsIds?: string[]
  summary?: string
  time: string
}

// The server reads its paths in any case.
const matterText = ({ url, about }: Matter) => JSON.stringify([url.split('?')[0].toLowerCase(), about])
const goodsIdsOf = ({ goods }: Matter) => goods?.map(({ id }) => String(id))

const NAMED_GOODS = 3

export function summaryOf({ partner, goods = [], sum }: Told) {
  const named = goods
    .filter(({ name }) => name)
    .map(({ name, count }) => (count ? `${name}×${decimal(count).toFixed()}` : name))
  const more = named.length > NAMED_GOODS ? `等${named.length}种` : ''
  const money = sum === undefined ? '' : `￥${ToMoney(sum)}`
  return [partner, named.slice(0, NAMED_GOODS).join('、') + more, money].filter(Boolean).join('，')
}

export function doubtOf(write: Told, at: Date): Doubt {
  const { name, run, id, keep, digest, isPaid } = write
  const told = { name, summary: summaryOf(write), time: timeText(at) }
  return { matter: matterText(write), goodsIds: goodsIdsOf(write), ...told, run, id, keep, digest, isPaid }
}

/**
 * Whether a write may repeat one in doubt. Tomorrow the same goods are another customer's, unless all else is the same
 * too: forms and carts stand open overnight. An hour's grace carries a corrected retry over midnight.
 */
export function isAlike(doubt: Doubt, write: Told, at: Date) {
  if (write.run && write.run === doubt.run) return true
  if (doubt.matter !== matterText(write)) return false
  if (!doubt.isPaid && doubt.time < dateText(addSecond(at, -3600)))
    return doubt.summary === summaryOf(write) && doubt.digest === write.digest
  const ids = goodsIdsOf(write)
  return !doubt.goodsIds || !ids || doubt.goodsIds.some(id => ids.includes(id))
}

/** After a week nobody sends it again. */
export const hasLapsed = ({ time, isPaid }: Doubt, at: Date) => !isPaid && time < dateText(AddDays(at, -7))

export const unanswered = ({ name, summary, time }: Doubt) =>
  `${time} 提交的${name}${summary ? `（${summary}）` : ''}没有收到结果，可能已经成功。`

const timeless = (body: unknown) => JSON.stringify(body, (field, value) => (field === 'orderTime' ? undefined : value))

/** But for the document's clock, which has gone on meanwhile. */
export const isSameBody = (a: unknown, b: unknown) => timeless(a) === timeless(b)

/** In place of the body itself, which may hold a card's number. */
export const digestOf = (body: unknown) =>
  [...(timeless(body) ?? '')].reduce((digest, sign) => (digest * 31 + sign.charCodeAt(0)) | 0, 0)
