/** The form that binds a store: it is looked up by name or phone, and its owner agrees with an SMS code. */
import type { FoundStore } from './records'

export interface BindForm {
  name: string
  phone: string
  contact: string
  code: string
  /** What the last look-up with a result filled in. */
  found?: { id: string; phone: string }
  isNameUnknown: boolean
  isPhoneUnknown: boolean
  isCodeMissing: boolean
}

export const emptyBindForm: BindForm = {
  name: '',
  phone: '',
  contact: '',
  code: '',
  isNameUnknown: false,
  isPhoneUnknown: false,
  isCodeMissing: false,
}

export function lookedUp(by: 'name' | 'phone', store?: FoundStore): Partial<BindForm> {
  if (!store) return by === 'name' ? { isNameUnknown: true } : { isPhoneUnknown: true }
  const name = store.name ?? ''
  const phone = store.storeManPhone ?? ''
  const contact = store.legalPersonName ?? ''
  return { name, phone, contact, found: { id: store.id, phone }, isNameUnknown: false, isPhoneUnknown: false }
}

/** The id of the store found, for as long as the code goes to its owner's phone. Any other is for the server to judge. */
export const provenStoreId = ({ phone, found }: BindForm) => (phone === found?.phone ? found.id : '')

/** The warnings that stop a binding; none when it may be sent. */
export function warningsOf({ name, phone, code, isPhoneUnknown }: BindForm): Partial<BindForm> | undefined {
  if (!name || !phone) return { isNameUnknown: true, isPhoneUnknown: true }
  if (isPhoneUnknown) return { isPhoneUnknown }
  return code ? undefined : { isCodeMissing: true }
}
