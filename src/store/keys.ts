import { perSession, perUser, text } from '../core/keyForms'

export const storeKeys = {
  ...perUser({
    /** Detailed address, longitude, latitude and region names, joined by "&&": `profile/addressKey.ts` writes and removes it. */
    address: text,
  }),
  ...perSession({
    /** Left by older versions. Only removed. */
    addStoreInfo: text,
  }),
}
