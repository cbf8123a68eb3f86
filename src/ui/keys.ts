import { asWritten, flag, json, perSession, perUser, record, sessionEntry, text } from '../core/storage/keyForms'

const anyList = json<unknown[]>(Array.isArray)

export const uiKeys = {
  ...perUser({
    // The beginner's tour: written by the pages that it passes, removed by `ui/endTask.ts`.
    isGuide: flag,
    /** Number of the running task. */
    erpGuide: text,
    /** How far the sale has come with its gift, and how many are given. */
    tjzp: text,
    zp: text,
    /** Steps of a purchase: a search, a new goods, a new supplier. */
    cx: text,
    isAddsp: text,
    isAddGys: text,
  }),
  ...perSession({
    /** Pictures of the form on screen: addresses, or records of address and type. Its page writes and removes them. */
    uploadImg: { ...anyList, read: (kept: string) => anyList.read(kept)?.filter(Boolean) },
  }),
}

const typing = asWritten(record<{ first: object; typed: object }>('first', 'typed'))

/** What was typed into one form, and what it began with: `forms/useForm.ts`. Another may be opened over it. */
export const typedForm = (id: string) => sessionEntry(`typedForm:${id}`, typing)
