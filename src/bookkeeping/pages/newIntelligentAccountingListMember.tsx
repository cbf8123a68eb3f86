import { Space, Tag } from 'antd-mobile'
import { back } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { allMembers, type MemberQuery, useMemberFilters } from '../../members/list/memberFilters'
import { ListedMember } from '../../members/MemberPick'
import type { MemberRecord } from '../../members/records'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { bookkeepingKeys } from '../keys'

function chooseMember(member: MemberRecord) {
  bookkeepingKeys.toChooseMemberRecord.set(member)
  back()
}

const tags = ({ branchStoreName, isZeroPriceMemberShare }: MemberRecord) => (
  <Space>
    {branchStoreName && (
      <Tag fill="outline" color="primary">
        {branchStoreName}
      </Tag>
    )}
    {isZeroPriceMemberShare && <Tag fill="outline">共享</Tag>}
  </Space>
)

/** The customer of a bookkeeping record. */
export default function ChooseMember() {
  const list = useServerList<MemberRecord, MemberQuery>('/Api/Member/SearchMember', allMembers, {
    body: query => ({ ...query, id: '' }),
  })
  const filters = useMemberFilters(list.draft, '请选择购买人或会员身份证号')
  return (
    <Page
      title="选择会员"
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入会员联系电话" {...searchedBy(list, 'phoneNumber')} />
          <FilterBar list={list} filters={filters} reset={allMembers} resetAsks />
        </div>
      }
    >
      <PagedList
        // A pull from the top drops the filters.
        list={pulledAsShown(list, allMembers)}
        idOf={member => member.id}
      >
        {member => (
          <ListedMember member={member} tags={tags(member)} onPick={() => chooseMember(member)}>
            <span className="soft number">
              积分 {member.accountScore ?? 0} · 消费金额 {toThousands(member.totalConsumptionAmount)}
            </span>
          </ListedMember>
        )}
      </PagedList>
    </Page>
  )
}
