/*
 * Lists members by name search and, on a tap, stores the chosen one under zeroKeys.selectMember
 * and goes back, where the sales report reads it for its first query.
 */
import { back, isLeaving } from '../../core/navigation/address'
import type { MemberRecord } from '../../members/records'
import { PartnerRow } from '../../suppliers/PartnerPicker'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { zeroKeys } from '../keys'
import { maskedMember } from '../sale/maskedMember'

function pick(member: MemberRecord) {
  // A second tap while the page is already being left would otherwise replace the choice and call
  // back() once more.
  if (isLeaving()) return
  // The record is stored as the server sent it; the masked phone number is for display in the row
  // alone.
  zeroKeys.selectMember.set(member)
  back()
}

/** Picks the member by whom the report behind this page is narrowed. */
export default function ReportMember() {
  const list = useServerList<MemberRecord>('/Api/Member/GetZeroPriceSaleMemberList', { memberName: '' })
  return (
    <Page
      title="选择会员"
      head={<SearchLine placeholder="请输入会员姓名" onSearch={memberName => list.ask({ memberName })} />}
    >
      <PagedList list={list} idOf={member => member.id}>
        {member => (
          <PartnerRow
            facts={[
              ['', member.memberName],
              ['电话: ', maskedMember(member).CopyphoneNumber],
              ['门店: ', member.branchStoreName],
            ]}
            onClick={() => pick(member)}
          />
        )}
      </PagedList>
    </Page>
  )
}
