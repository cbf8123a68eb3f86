/**
 * A collection order follows each refund. What it needs is noted before the refund is sent and stays on the device
 * until the server has answered the order, so neither a lost answer nor a page left can lose it.
 */

import { getOwnUnit } from '../../account/ownUnit'
import { kept } from '../../core/keys'
import { isInDoubt } from '../../core/servers/doubts'
import { $http, $list, orElse, RequestFailure } from '../../core/servers/server'
import { list, unsettledEntry } from '../../core/storage/keyForms'
import { lastingAlert, lostMsg } from '../../core/tell'
import { AddDays, dateText, now } from '../../core/values/time'
import { words } from '../../core/values/words'
import { recyclingKeys } from '../keys'
import type { DepositFeeRow } from './records'
import { collectionOrder, type Packaging } from './refund'

interface Owed extends Packaging {
  /** The day on which its order first got no answer. Its refund stood then, and the user has been told. */
  lostOn?: string
}

/** For so many days an order without an answer is sent again. */
const PATIENCE = 7
const isOverdue = ({ lostOn }: Owed) => lostOn !== undefined && lostOn <= dateText(AddDays(now(), -PATIENCE))

const noted = () => unsettledEntry(`depositPackaging${kept.storeId.get() ?? ''}`, list<Owed>('id', 'from', 'goods'))
const owed = () => noted().get() ?? []

export const notePackaging = (packaging: Packaging) => noted().set([...owed(), packaging])

export function forgetPackaging(id: string) {
  const others = owed().filter(other => other.id !== id)
  if (others.length) noted().set(others)
  else noted().remove()
}

const quietly = { showMsg: false, outlivesPage: true }
const underWay = new Set<string>()

/** For a refund that stands. The refund is never undone, whatever becomes of this. */
export async function recordPackaging(id: string) {
  const packaging = owed().find(other => other.id === id)
  if (!packaging || underWay.has(id)) return
  underWay.add(id)
  try {
    const url = '/Api/SWCommon/GetConfigSpecUnitListYJ?goodsType=1'
    const [feeRow] = await $list<DepositFeeRow>({ url, ...quietly })
    // A region without fee rows keeps no account of such packaging.
    if (feeRow) await $http({ url: '/Api/SWOrderPurchase/Add', data: collectionOrder(packaging, feeRow), ...quietly })
    forgetPackaging(id)
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    await (failure.answer ? refused(packaging, failure.answer.msg) : lost(packaging))
  } finally {
    underWay.delete(id)
  }
}

const tell = ({ from }: Packaging, outcome: string) =>
  lastingAlert(words`${from.giver}的押金已退，请勿重复退款。包装物的回收单${outcome}。`, '回收单')

/** Whoever has no recycling point is refused after every refund, and is told so once. */
async function refused(packaging: Packaging, reason: string) {
  forgetPackaging(packaging.id)
  const outcome = words`没有生成：${reason}`
  if (!(await lacksPoint())) return tell(packaging, outcome)
  if (recyclingKeys.toldOfNoPoint.get()) return
  await tell(packaging, `${outcome}。本账号没有回收点，不影响退押金，以后不再提示`)
  recyclingKeys.toldOfNoPoint.set(true)
}

const lacksPoint = () => getOwnUnit(quietly).then(unit => !unit, orElse(false))

/** Told at the first try and at the last: those between would stop every refund of the day. */
async function lost(packaging: Owed) {
  const { id, lostOn } = packaging
  if (isOverdue(packaging)) {
    forgetPackaging(id)
    await tell(packaging, `自 ${lostOn} 起一直没有提交成功，不再自动补交，请核对后手动补录`)
  } else if (!lostOn) {
    noted().set(owed().map(other => (other.id === id ? { ...other, lostOn: dateText(now()) } : other)))
    await tell(packaging, `${lostMsg}。下次打开“退押金”时会自动补交`)
  }
}

/** Sends what is left from earlier. Whether its refund was booked, or has been revoked since, only the server knows. */
export async function catchUpOnPackaging() {
  for (const packaging of owed().filter(({ id }) => !underWay.has(id))) {
    const { id, lostOn } = packaging
    const stands = await isBooked(id)
    // A server that is only busy says no as well: a refund that has stood is asked for again.
    const mayStand = lostOn ? !isOverdue(packaging) : isInDoubt(id)
    if (stands) await recordPackaging(id)
    else if (stands === false && !mayStand) forgetPackaging(id)
  }
}

/** Undefined without an answer. */
const isBooked = (id: string) =>
  $http({ url: `/Api/OrderDeposit/Get?id=${encodeURIComponent(id)}`, showMsg: false }).then(
    ({ data }) => Boolean(data),
    (failure: RequestFailure) => failure.answer && false,
  )
