/** The members among whom a sale finds its buyer. */
import { $http } from '../core/server'
import type { MemberRecord } from './records'

/**
 * The members (HY, 会员) of the store. To the first question a large store answers with a part of them
 * and true in `dataExtend`: it is the server then that searches them.
 */
export const loadHyList = (memberName: string, isFirst: boolean) =>
  $http<MemberRecord[] | null, boolean>({
    url: '/Api/Member/GetSaleMemberList',
    data: { memberName, isFirst },
    loading: true,
  })

/** Whether a typed text is part of the name, its initials, the phone, the identity card or the card number. */
export function matchMember(member: MemberRecord, typed: string): boolean {
  const wanted = typed.toLowerCase()
  const { memberName, firstLetter, phoneNumber, idCardNo, memberNumber } = member
  return [memberName, firstLetter, phoneNumber, idCardNo, memberNumber].some(text =>
    String(text ?? '')
      .toLowerCase()
      .includes(wanted),
  )
}
