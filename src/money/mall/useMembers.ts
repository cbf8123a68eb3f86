import { useEffect, useState } from 'react'
import { $list, type RequestFailure } from '../../core/servers/server'
import { toast } from '../../core/tell'
import type { MemberRecord } from '../../members/records'
import { byScore } from './cart'

export const NO_MEMBERS = '暂无会员信息'

export const getMembers = () =>
  $list<MemberRecord>({ url: '/Api/Member/GetSaleMemberList', data: { getCount: 9999 }, loading: true, showMsg: false })

/** The store's members, or those that `counts`, with the highest platform score first. */
export function useMembers(counts: (member: MemberRecord) => boolean = () => true): MemberRecord[] {
  const [members, setMembers] = useState<MemberRecord[]>([])
  useEffect(() => {
    getMembers().then(
      all => {
        const counted = byScore(all.filter(counts))
        if (counted.length === 0) toast(NO_MEMBERS)
        setMembers(counted)
      },
      ({ answer }: RequestFailure) => toast(answer ? NO_MEMBERS : '请求数据失败，请稍后再试'),
    )
  }, [])
  return members
}
