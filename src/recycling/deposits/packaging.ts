/**
 * A collection order follows each refund. What it needs is noted before the refund is sent and stays on the device
 * until the server has answered the order, so neither a lost answer nor a page left can lose it.
 */
import { isInDoubt } from '../../core/doubt'
import { list, unsettledEntry } from '../../core/keyForms'
import { kept } from '../../core/keys'
import { $http, $list, RequestFailure } from '../../core/server'
import { lastingAlert, lostMsg } from '../../core/tell'
import { words } from '../../core/words'
import type { DepositFeeRow } from './records'
import { collectionOrder, type Packaging } from './refund'

const noted = () =>
  unsettledEntry(`depositPackaging${kept.storeId.get() ?? ''}`, list<Packaging>('id', 'from', 'goods'))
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
    const { answer } = failure
    if (answer) forgetPackaging(id)
    const outcome = answer ? words`没有生成：${answer.msg}` : `${lostMsg}。下次打开“退押金”时会自动补交`
    await lastingAlert(words`${packaging.from.giver}的押金已退，请勿重复退款。包装物的回收单${outcome}。`, '回收单')
  } finally {
    underWay.delete(id)
  }
}

/** Sends what is left from earlier. Whether its refund was booked, or has been revoked since, only the server knows. */
export async function catchUpOnPackaging() {
  for (const { id } of owed().filter(packaging => !underWay.has(packaging.id))) {
    const stands = await isBooked(id)
    if (stands) await recordPackaging(id)
    else if (stands === false && !isInDoubt(id)) forgetPackaging(id)
  }
}

/** Undefined without an answer. */
const isBooked = (id: string) =>
  $http({ url: `/Api/OrderDeposit/Get?id=${encodeURIComponent(id)}`, showMsg: false }).then(
    ({ data }) => Boolean(data),
    (failure: RequestFailure) => failure.answer && false,
  )
