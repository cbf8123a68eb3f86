import { toThousands } from '../../core/values/money'
import type { MemberRecord } from '../../members/records'
import type { MaskedMember } from '../records'

/** A member as he is shown at a counter that others look at, with the balance as display text. */
export const maskedMember = (member: MemberRecord): MaskedMember => ({
  ...member,
  accountAmount: toThousands(member.accountAmount),
  CopyphoneNumber: member.phoneNumber?.replace(/^(\d{3})\d{4}(\d{4})$/, '$1****$2') || undefined,
  CopyidCardNo: member.idCardNo?.replace(/(\d{3})\d{9}(\d{2})/, `$1${'*'.repeat(12)}$2`) || undefined,
})
