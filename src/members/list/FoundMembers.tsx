/*
 * Shows the result of a member search in a sheet, six to a page, with four actions on each row.
 * The rows come from a server list that is given the search as its query, and MemberRows draws
 * them as cards because they stand in a window. Exchanging points reports back to the parent,
 * while a deletion reloads the page.
 */
import type { May } from '../../account/branches'
import { open, reload } from '../../core/navigation/address'
import { showAnew } from '../../core/servers/server'
import { alert, lostMsg } from '../../core/tell'
import { useServerList } from '../../ui/lists/useServerList'
import { Sheet } from '../../ui/Sheet'
import { useEscape } from '../../ui/useKeys'
import { deleteMember, openSales, permits } from '../actions'
import { openPointsExchange } from '../points/pointsExchange'
import type { MemberRecord } from '../records'
import { creditFigures, MemberRows } from './MemberRows'
import type { MemberSearch } from './useMemberSearch'
import './FoundMembers.css'

interface Props {
  search: MemberSearch
  may: May
  /** A member's points may have been exchanged, also where the answer was lost. */
  onExchange(memberId: string): void
  onClose(): void
}

/** The members that a search found, over the member form: what was typed there stays beneath. */
export function FoundMembers({ search, may, onExchange, onClose }: Props) {
  const list = useServerList<MemberRecord, MemberSearch>('/api/Member/SearchMember', search, { pageSize: 6, lostMsg })
  useEscape(onClose)

  async function remove(member: MemberRecord) {
    // The permission is asked first, so without it no deletion is started. A falsy answer from
    // deleteMember ends here too, with neither message nor reload.
    if (!permits(may, 'delete') || !(await deleteMember(member).catch(showAnew(list.reload)))) return
    await alert('删除成功！')
    reload()
  }

  // The exchange reports in finally, so onExchange runs whether the dialog's promise resolves or
  // rejects.
  return (
    <Sheet title="查询结果" className="found-members" onClose={onClose}>
      <MemberRows
        list={list}
        figures={creditFigures}
        isInWindow
        actions={member => [
          { text: '积分兑换', run: () => openPointsExchange(member, list).finally(() => onExchange(member.id)) },
          { text: '兑换记录', run: () => open('ziliao_huiyuanguanli_dhjl', { id: member.id }) },
          { text: '消费记录', run: () => openSales(member) },
          { text: '删除', run: () => remove(member) },
        ]}
      />
    </Sheet>
  )
}
