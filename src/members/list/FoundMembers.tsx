import { Popup } from 'antd-mobile'
import { open, reload } from '../../core/address'
import { alert, lostMsg } from '../../core/tell'
import { useServerList } from '../../ui/lists/useServerList'
import { useEscape } from '../../ui/useKeys'
import { deleteMember } from '../actions'
import { openPointsExchange } from '../points/pointsExchange'
import type { MemberRecord } from '../records'
import { creditFigures, MemberRows } from './MemberRows'
import type { MemberSearch } from './useMemberSearch'

/** The members that a search found, over the member form: what was typed there stays beneath. */
export function FoundMembers({ search, onClose }: { search: MemberSearch; onClose(): void }) {
  const list = useServerList<MemberRecord, MemberSearch>('/api/Member/SearchMember', search, { pageSize: 6, lostMsg })
  useEscape(onClose)

  async function remove(member: MemberRecord) {
    if (!(await deleteMember(member))) return
    await alert('删除成功！')
    reload()
  }

  return (
    <Popup visible position="bottom" bodyClassName="found-members" showCloseButton closeOnMaskClick onClose={onClose}>
      <h2>查询结果</h2>
      <MemberRows
        list={list}
        figures={creditFigures}
        actions={member => [
          { text: '积分兑换', run: () => openPointsExchange(member, list) },
          { text: '兑换记录', run: () => open('ziliao_huiyuanguanli_dhjl', { id: member.id }) },
          { text: '消费记录', run: () => open('xiaoshou_xiaoshoudanjue', { name: member.memberName }) },
          { text: '删除', run: () => remove(member) },
        ]}
      />
    </Popup>
  )
}
