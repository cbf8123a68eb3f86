/** What list, detail and form ask of the server about the store's own records. */
import { forgetPagesOf, open } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { $http, $record, type Request } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { forgetTyped } from '../../ui/forms/useForm'
import { recyclingDrafts, recyclingKeys } from '../keys'
import {
  type Package,
  packageText,
  paidFor,
  type RecordForm,
  type RecyclingRecord,
  type StoredRecord,
  typedRecord,
} from './record'

/** A form begins, or has ended: no member and no lines are left for another record. */
export function forgetForm() {
  recyclingDrafts.recovery_memeber('').remove()
  recyclingKeys.saveGoods.remove()
}

/** Goes for the member. The form stands as it was on the way back, also without a choice. */
export function pickMember(form: RecordForm) {
  const { id: goodsId } = form
  if (!goodsId) {
    recyclingKeys.saveGoods.set(typedRecord(form))
    forgetTyped()
  }
  recyclingDrafts.recovery_memeber(goodsId ?? '').remove()
  open('recovery_gerMember', { from: goodsId ? 'bj' : 'add', goodsId })
}

export const getRecord = (id: string, lost: string) =>
  $record<StoredRecord>({ url: `/Api/Recycle/Get?id=${encodeURIComponent(id)}`, lostMsg: lost })

export async function getDefaultFee(data: Package) {
  return (await $http<number>({ url: '/Api/Recycle/GetFeeConfig', data, lostMsg: '数据请求失败，请稍后重试' })).data
}

/** `finish` also follows when the user has found an earlier try stored. */
export async function addRecord(record: RecyclingRecord, finish: () => void) {
  const { giver, items } = record
  const goods = items.map(line => ({ id: packageText(line), name: packageText(line), count: line.quantity }))
  const told = { name: '回收记录', about: giver, partner: giver, goods, sum: paidFor(items) }
  await create({ ...told, url: '/Api/Recycle/Add', data: record, finish })
  success('新增成功')
  finish()
}

export async function updateRecord(record: RecyclingRecord, finish: () => void) {
  await $http({ url: '/Api/Recycle/Update', data: record, loading: 'covered', lostMsg })
  success('编辑成功')
  finish()
}

export async function deleteRecord(id: string, how?: Partial<Request>) {
  await $http({ url: '/Api/Recycle/Delete', data: [id], loading: 'covered', lostMsg, ...how })
  forgetPagesOf(id)
  success('删除成功')
}
