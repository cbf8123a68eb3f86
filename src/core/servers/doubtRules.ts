/** What is noted of a write whose outcome is unknown, which later writes look like it, and how long it counts. */
import { isSame } from '../values/merge'
import { type Amount, decimal, ToMoney } from '../values/money'
import { AddDays, addSecond, dateText, readTime, timeText } from '../values/time'

/** What a write is, wherever it is sent from. Another is its possible repeat while `about` and any of the goods are the same. */
interface Matter {
  url: string
  /** In the path's place where several book the same, as those of the kinds of sale. */
  kind?: string
  /** Whom or what it concerns: the partner, the document, the warehouses. Never a time. It is the `row` unless given. */
  about?: unknown
  /** Tells apart what a page can send about several records, as from the rows of a list. */
  row?: unknown
  goods?: { id: unknown; name?: string | null; count?: Amount }[]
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
  /** What `askIfRepeat` hands back beside the id, and `dropBooked` reads. */
  keep?: unknown
  /** Tells whether a form still holds just what was sent. */
  digest?: number
  /** What a repeat would do twice, where that is no booking. */
  verb?: '保存' | '发送'
  /** The customer's money has been taken, or may have been: the write is sent whatever happens, and its doubt never lapses. */
  isPaid?: boolean
}

export interface Doubt extends Pick<Told, 'name' | 'id' | 'keep' | 'digest' | 'isPaid'> {
  /** The one filling of a form that it came from. */
  form: string
  matter: string
  goodsIds?: string[]
  summary?: string
  time: string
}

// The server reads its paths in any case.
const kindOf = ({ kind, url }: Matter) => kind ?? url.split('?')[0].toLowerCase()

const NAMED_GOODS = 3

export function summaryOf({ partner, goods = [], sum }: Told) {
  const named = goods
    .filter(({ name }) => name)
    .map(({ name, count }) => (count ? `${name}×${decimal(count).toFixed()}` : name))
  const more = named.length > NAMED_GOODS ? `等${named.length}种` : ''
  const money = sum === undefined ? '' : `￥${ToMoney(sum)}`
  return [partner, named.slice(0, NAMED_GOODS).join('、') + more, money].filter(Boolean).join('，')
}

/** A write as it is noted when it is sent at a time from what is filled in on a page. */
export const doubtOf = (write: Told, onPage: string, at: Date): Doubt => ({
  form: JSON.stringify([onPage, kindOf(write), write.row]),
  matter: JSON.stringify([kindOf(write), write.about ?? write.row]),
  goodsIds: write.goods?.map(({ id }) => String(id)),
  name: write.name,
  summary: summaryOf(write),
  time: timeText(at),
  id: write.id,
  keep: write.keep,
  digest: write.digest,
  isPaid: write.isPaid,
})

/** Whether two are the same in every field. Not every write has a digest before it is sent. */
export const isSameDigest = (a: Doubt, b: Doubt) => (a.digest ?? b.digest) === (b.digest ?? a.digest)

/** Whether two say the same to the user: by their goods and sum, or else by all that they hold. The summary names three goods. */
export const isSameContent = (a: Doubt, b: Doubt) =>
  a.summary === b.summary && (a.goodsIds ? isSame(a.goodsIds, b.goodsIds) : isSameDigest(a, b))

const sharesGoods = (doubt: Doubt, next: Doubt) =>
  !doubt.goodsIds || !next.goodsIds || doubt.goodsIds.some(id => next.goodsIds!.includes(id))

/** Up to an hour after midnight it is still the day before: a form may be corrected then that was sent at 23:59. */
const isSameDay = (doubt: Doubt, next: Doubt) => doubt.time >= dateText(addSecond(readTime(next.time)!, -3600))

/** When a write in the same matter, but from another form, may repeat the one in doubt. */
const repeats: Record<string, (doubt: Doubt, next: Doubt) => boolean | undefined> = {
  /** Tomorrow the same goods are another customer's. */
  correctedOnSameDay: (doubt, next) => isSameDay(doubt, next) && sharesGoods(doubt, next),
  /** His money waits for the sale, however long. */
  correctedAfterPayment: (doubt, next) => doubt.isPaid && sharesGoods(doubt, next),
  /** On any day: forms and carts stand open overnight. */
  unchanged: isSameContent,
}

/** Whether the `next` write may repeat one in doubt, so that the user is asked. From the same form any may. */
export const isAlike = (doubt: Doubt, next: Doubt) =>
  doubt.form === next.form ||
  (doubt.matter === next.matter && Object.values(repeats).some(applies => applies(doubt, next)))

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
