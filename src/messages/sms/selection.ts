/** Whom a bulk SMS goes to. */
import type { SmsMemberRow, SmsRecipient } from '../records'

export interface Selection {
  recipients: SmsRecipient[]
  /** All members of the store are meant, not only those named. */
  isAll: boolean
}

export const nobody: Selection = { recipients: [], isAll: false }

/** A member without a phone cannot be chosen. */
export const recipientsOf = (members: SmsMemberRow[]): SmsRecipient[] =>
  members.flatMap(({ id, memberName, phoneNumber }) =>
    phoneNumber ? { mumberId: id, mumberName: memberName ?? '', mumberPhone: phoneNumber } : [],
  )

export const namesOf = (recipients: SmsRecipient[]) =>
  recipients.map(({ mumberName, mumberPhone }) => mumberName || mumberPhone).join(',')

const NAMED = 3

export function inShort({ recipients, isAll }: Selection) {
  if (isAll) return '全部会员'
  return namesOf(recipients.slice(0, NAMED)) + (recipients.length > NAMED ? `等${recipients.length}位会员` : '')
}

const idsOf = (recipients: SmsRecipient[]) => new Set(recipients.map(({ mumberId }) => mumberId))

export function ticksOf({ recipients, isAll }: Selection) {
  const ids = idsOf(recipients)
  return ({ mumberId }: SmsRecipient) => isAll || ids.has(mumberId)
}

/** All members, also under a search that lists a few. */
export function everybody({ recipients }: Selection, listed: SmsRecipient[]): Selection {
  const ids = idsOf(listed)
  return { recipients: [...listed, ...recipients.filter(({ mumberId }) => !ids.has(mumberId))], isAll: true }
}

/** Unticks those listed. Whoever a search hides stays chosen. */
export function without({ recipients }: Selection, listed: SmsRecipient[]): Selection {
  const ids = idsOf(listed)
  return { recipients: recipients.filter(({ mumberId }) => !ids.has(mumberId)), isAll: false }
}

/** Ticks or unticks one of those listed. Whoever was shown ticked beside him stays chosen. */
export function toggled(selection: Selection, id: string, listed: SmsRecipient[], memberCount: number): Selection {
  const member = listed.find(({ mumberId }) => mumberId === id)!
  if (ticksOf(selection)(member)) return without(selection.isAll ? everybody(selection, listed) : selection, [member])
  const more = { recipients: [...selection.recipients, member], isAll: false }
  return { ...more, isAll: more.recipients.length === memberCount && listed.every(ticksOf(more)) }
}
