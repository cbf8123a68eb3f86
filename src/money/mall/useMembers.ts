import { useEffect, useState } from 'react'
import { $list, type RequestFailure } from '../../core/servers/server'
import { toast } from '../../core/tell'
import type { MemberRecord } from '../../members/records'
import { byScore } from './cart'

const NO_MEMBERS = '暂无会员信息'

export const getMembers = () =>
  $list<MemberRecord>({ url: '/Api/Member/GetSaleMemberList', data: { getCount: 9999 }, loading: true, showMsg: false })

/** The store's members, or those that `counts`, with the highest platform score first; and what asks for them again. */
export function useMembers(counts: (member: MemberRecord) => boolean = () => true) {
  const [members, setMembers] = useState<MemberRecord[]>([])
  async function load(): Promise<MemberRecord[]> {
    const all = await getMembers().catch(({ answer }: RequestFailure) =>
      toast(answer ? NO_MEMBERS : '请求数据失败，请稍后再试'),
    )
    if (!all) return []
    const counted = byScore(all.filter(counts))
    if (counted.length === 0) toast(NO_MEMBERS)
    setMembers(counted)
    return counted
  }
  useEffect(() => void load(), [])
  return [members, load] as const
}
