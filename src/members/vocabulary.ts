/** The server's names for the grades and the types of members. */

import { $list, RequestFailure } from '../core/servers/server'
import { lostMsg, toast } from '../core/tell'
import { useAnswer, useSideList } from '../ui/useAnswer'
import type { MemberGrade, MemberType } from './records'

export const fetchLost = '获取数据失败！'

/** A new member needs one, so they can be asked for again. */
export const useMemberGrades = () =>
  useAnswer(() => $list<MemberGrade>({ url: '/Api/Member/MemberGrade', lostMsg: fetchLost }))

/** A page goes on without them. Only a lost request is told, not a refusal. */
export const useMemberTypes = () =>
  useSideList(() =>
    $list<MemberType>({ url: '/Api/Member/GetDepartmentTagType', showMsg: false }).catch(failure => {
      if (failure instanceof RequestFailure && !failure.answer) toast(lostMsg)
      throw failure
    }),
  )
