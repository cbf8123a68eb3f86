import { $http, orElse } from '../core/servers/server'
import { toThousands } from '../core/values/money'
import { aboutMember } from './actions'
import type { MemberRecord } from './records'

/** A buyer with what is on his account by now, money and points. A failure is silent, and leaves it as it was known. */
export const withAccountNow = (buyer: MemberRecord): Promise<MemberRecord> =>
  $http<MemberRecord>({ url: aboutMember('/Api/Member/GetMemberById', buyer.id), showMsg: false }).then(
    ({ data }) => ({
      ...buyer,
      accountAmount: toThousands(data?.accountAmount ?? buyer.accountAmount),
      accountScore: data?.accountScore ?? buyer.accountScore,
    }),
    orElse(buyer),
  )
