import { anyRecord, drafts, perSession, record } from '../core/storage/keyForms'
import type { CompareGoodsRecord, StoreActivityRecord } from './records'

/** Each is overwritten at its next use, and never removed. */
export const activityKeys = perSession({
  /** The joined activity whose goods are synced. */
  activitiesSyncGoodsData: record<StoreActivityRecord>('activityId'),
  /** Its goods that the store is creating. */
  activitiesSyncAddGoods: anyRecord<CompareGoodsRecord>(),
})

export const activityDrafts = drafts({
  /** The own goods that were chosen for those of an activity, until they are saved: `baseGoodsId` by `activityGoodsId`. */
  activitiesSyncChoices: anyRecord<Record<string, string>>(),
})
