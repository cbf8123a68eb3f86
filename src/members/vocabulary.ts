/** The server's names for the grades and the types of members. A page goes on without them. */

import { $list, RequestFailure } from '../core/servers/server'
import { lostMsg, toast } from '../core/tell'
import { useSideList } from '../ui/useAnswer'
import type { MemberGrade, MemberType } from './records'

export const fetchLost = '获取数据失败！'

export const useMemberGrades = () =>
  useSideList(() => $list<MemberGrade>({ url: '/Api/Member/MemberGrade', lostMsg: fetchLost }))

/** Only a lost request is told, not a refusal. */
export const useMemberTypes = () =>
  useSideList(() =>
    $list<MemberType>({ url: '/Api/Member/GetDepartmentTagType', showMsg: false }).catch(failure => {
      if (failure instanceof RequestFailure && !failure.answer) toast(lostMsg)
      throw failure
    }),
  )
