import { getOwnUnit } from '../../account/ownUnit'
import type { RecyclingPointRecord } from '../../account/records'
import { unitFlags } from '../../core/keys'
import { $record, type Request } from '../../core/servers/server'
import type { Entry } from '../../core/storage/keyForms'

/** One record serves both programmes. Each has its pages, and a flag of its own that says that the menu has found it. */
export interface UnitProfile {
  /** What the programme calls the unit. */
  noun: string
  isKnown: Entry<boolean>
  editorPage: string
}

export const recyclingPoint: UnitProfile = {
  noun: '回收点',
  isKnown: unitFlags.hasWasteAddress,
  editorPage: 'wasteStoreInfoEdit',
}

export const filmUnit: UnitProfile = {
  noun: '地膜补贴单位',
  isKnown: unitFlags.hasPlasticFilmSubsidyStore,
  editorPage: 'plasticFilmSubsidyStoreEdit',
}

/** The user's unit; the store's profile stands in while there is none. */
export async function getUnit({ isKnown }: UnitProfile, manner?: Pick<Request, 'showMsg' | 'loading'>) {
  const asked = { lostMsg: '门店信息获取失败，请稍后重试', ...manner }
  const unit = isKnown.get() && (await getOwnUnit(asked))
  return unit || $record<RecyclingPointRecord>({ url: '/Api/Store/GetStoreInfo', ...asked })
}
