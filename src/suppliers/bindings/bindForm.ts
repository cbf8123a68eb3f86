/** The form that binds a store: it is looked up by name or phone, and its owner agrees with an SMS code. */
import type { FoundStore } from './records'

export interface BindForm {
  name: string
  phone: string
  contact: string
  code: string
  /** What the last look-up with a result filled in. */
  found?: { id: string; name: string; phone: string }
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
  return { name, phone, contact, found: { id: store.id, name, phone }, isNameUnknown: false, isPhoneUnknown: false }
}

/** The id of the store found, for as long as the fields name that store: no other is ever bound. */
export const namedStoreId = ({ name, phone, found }: BindForm) =>
  found && name === found.name && phone === found.phone ? found.id : ''

/** The warnings that stop a binding; none when it may be sent. A distributor that was not found is for the server to judge. */
export function warningsOf(form: BindForm, isChainStore: boolean): Partial<BindForm> | undefined {
  const { name, phone, code, found, isPhoneUnknown } = form
  if (!name || !phone) return { isNameUnknown: true, isPhoneUnknown: true }
  if (isPhoneUnknown) return { isPhoneUnknown }
  if (isChainStore && !namedStoreId(form))
    return { isNameUnknown: name !== found?.name, isPhoneUnknown: phone !== found?.phone }
  return code ? undefined : { isCodeMissing: true }
}
