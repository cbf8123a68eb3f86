import type { StoreRecord } from '../account/records'
import { anyRecord, perSession, perUser, text } from '../core/storage/keyForms'

export const storeKeys = {
  ...perUser({
    /** Detailed address, longitude, latitude and region names, joined by "&&": `profile/addressKey.ts` writes and removes it. */
    address: text,
  }),
  ...perSession({
    /** The form of a programme unit, laid aside until it is saved. */
    addStoreInfo: anyRecord<StoreRecord>(),
  }),
}
