/** The members of the store in one answer, for screens that offer only some of them. */
import { $list, type Request, RequestFailure } from '../core/servers/server'
import { toast } from '../core/tell'
import type { MemberRecord } from './records'

export const getAllMembers = (loading: Request['loading']) =>
  $list<MemberRecord>({ url: '/Api/Member/GetSaleMemberList', data: { getCount: 9999 }, loading, showMsg: false })

/** Those that count. To have none of them is told, however that has come. */
export async function getMembersWho(counts: (member: MemberRecord) => unknown, loading: Request['loading']) {
  const all = await getAllMembers(loading).catch(failure => {
    if (failure instanceof RequestFailure && failure.answer) return []
    toast('请求数据失败，请稍后再试')
    throw failure
  })
  const members = all.filter(counts)
  if (members.length === 0) toast('暂无会员信息')
  return members
}
