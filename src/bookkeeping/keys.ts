import { json, perSession, record } from '../core/storage/keyForms'
import { goodsKeys } from '../goods/keys'
import type { MemberRecord } from '../members/records'
import type { SupplierRecord } from '../suppliers/records'
import { isForm, type RecordForm } from './record/recordForm'
import type { PhotoBookkeepingRequest } from './records'

export const bookkeepingKeys = perSession({
  /** The record form, until it is written or given up. */
  newIntelligentAccountingListAddData: json<RecordForm>(isForm),
  /** What its pickers have chosen, until one is opened again. */
  toChooseMemberRecord: record<MemberRecord>('id'),
  toChooseSupplierRecord: record<SupplierRecord>('id'),
  /** The photo request that was opened last. */
  intelligentAccountingDetail: record<PhotoBookkeepingRequest>('id'),
})

export const pickedRecords = () => ({
  goods: goodsKeys.toChooseGoodsRecord.get(),
  member: bookkeepingKeys.toChooseMemberRecord.get(),
  supplier: bookkeepingKeys.toChooseSupplierRecord.get(),
})

export function forgetPicked() {
  goodsKeys.toChooseGoodsRecord.remove()
  bookkeepingKeys.toChooseMemberRecord.remove()
  bookkeepingKeys.toChooseSupplierRecord.remove()
}

/** The record is written or given up. */
export function cleanCache() {
  bookkeepingKeys.newIntelligentAccountingListAddData.remove()
  forgetPicked()
}
