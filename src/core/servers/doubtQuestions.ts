/** What the user is asked about writes in doubt: only he can look up whether they were booked. */
import { alert, choose, lastingAlert, toast } from '../tell'
import { type Doubt, isSameContent, isSameDigest, type Told, unanswered } from './doubtRules'
import { doubtsLike, noteOf, settleDoubts } from './doubts'
import { GivenUp } from './server'

/** A write that a form is about to send. */
export interface Shown extends Told {
  data?: object | null
  /** Loads again what shows the result, after a lost answer and after the user has found it booked. */
  reload?(): void
  /** Ends the form as a booking does: the user has found booked just what it shows. */
  finish?(): void
  /** Takes out of a form that shows something else what of it was booked. */
  dropBooked?(earlier: Doubt[]): void
}

const CHECKED = '已核对，已成功'
const NOT_BOOKED = '已核对，没有成功'
const SAME = '是，补交上次的'

/** The server would take these a second time. Fails unless the user wants that. */
export async function askToCheck(earlier: Doubt[], write: Shown) {
  if (earlier.length === 0) return
  const question = `${earlier.map(unanswered).join('')}请先核对，再次提交可能重复${write.verb ?? '记账'}。`
  const answer = await choose(question, '结果未知', [CHECKED, '仍要提交'])
  if (answer === '仍要提交') return
  if (answer) foundBooked(earlier, write)
  throw new GivenUp()
}

function foundBooked(earlier: Doubt[], write: Shown) {
  settleDoubts(earlier)
  write.reload?.()
  const shown = noteOf(write)
  const same = earlier.filter(doubt => isSameContent(doubt, shown))
  if (same.length === 0) {
    write.dropBooked?.(earlier)
    return void alert(`页面上的${write.name}和已成功的不完全相同，没有提交。${adviceFor(write)}`)
  }
  // Goods and sum don't tell what was paid, how, or from which warehouse.
  if (same.some(doubt => isSameDigest(doubt, shown))) toast('已核对，没有再次提交')
  else tellOutdated(write)
  write.finish?.()
}

/** What stands is an earlier try of what the page shows. */
export const tellOutdated = ({ name }: Pick<Told, 'name'>) =>
  lastingAlert(`${name}已按上次提交的内容保存，之后的修改没有保存，请核对。`)

/** What the user can do with a form that shows something else than he has found done. */
function adviceFor({ verb, goods }: Told) {
  if (verb === '发送') return '请核对收信人，需要发出时，再点“发送”。'
  if (verb === '保存') return '再次保存会另存一条。'
  return goods ? '请去掉已经记账的部分。' : '仍需要时，请再次提交。'
}

/** As a page opens on a draft: tells that one like it was sent before, and had no answer. */
export async function remindOfDoubt(write: Shown) {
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
export async function askIfRepeat<Kept = undefined>(write: Shown): Promise<{ id: string; keep: Kept } | undefined> {
  const alike = doubtsLike(write)
  const repeatable = alike.filter(doubt => doubt.id && doubt.keep !== undefined)
  for (const doubt of repeatable) {
    const question = `${unanswered(doubt)}现在提交的是同一单吗？补交按上次的内容，不会重复开单。`
    const answer = await choose(question, '结果未知', [SAME, '不是，另开一单'])
    if (!answer) throw new GivenUp()
    if (answer === SAME) return { id: doubt.id!, keep: doubt.keep as Kept }
    if (!doubt.isPaid) settleDoubts([doubt])
  }
  const others = alike.filter(doubt => !repeatable.includes(doubt))
  await askToCheck(others, write)
  settleDoubts(others.filter(doubt => !doubt.isPaid))
}
