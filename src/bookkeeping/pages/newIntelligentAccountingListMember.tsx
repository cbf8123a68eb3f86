/*
 * Lets the user pick a member for a bookkeeping record. The server list is narrowed by phone
 * number or by the filter bar, and each row is one large button. A tap puts the whole member
 * record under a bookkeeping key and steps back; the choice travels through that key alone, since
 * nothing is passed to the navigation itself.
 */
import { Tag } from 'antd-mobile'
import { kept } from '../../core/keys'
import { back } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { allMembers, type MemberQuery, useMemberFilters } from '../../members/list/memberFilters'
import type { MemberRecord } from '../../members/records'
import { Balance } from '../../ui/Balance'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { bookkeepingKeys } from '../keys'

/**
 * The record is stored before the step back, so it is already in place when the page underneath
 * comes up and looks for it.
 */
function chooseMember(member: MemberRecord) {
  bookkeepingKeys.toChooseMemberRecord.set(member)
  back()
}

/** The customer of a bookkeeping record: no sale is booked on a member of another store in the chain. */
export default function ChooseMember() {
  // First query, filter reset and pull from the top all start from this one object. That keeps the
  // store id in the query whichever of them runs; using plain allMembers in one place would lose
  // it there.
  const ownMembers = { ...allMembers, brachStoreId: kept.storeId.get() ?? '' }
  const list = useServerList<MemberRecord, MemberQuery>('/Api/Member/SearchMember', ownMembers, {
    // The id comes after the spread, so it goes out empty even if a query should ever carry one.
    body: query => ({ ...query, id: '' }),
  })
  const filters = useMemberFilters(list.draft, '请选择购买人或会员身份证号')
  return (
    <Page
      title="选择会员"
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入会员联系电话" {...searchedBy(list, 'phoneNumber')} />
          <FilterBar list={list} filters={filters} reset={ownMembers} resetAsks />
        </div>
      }
    >
      <PagedList
        // A pull from the top drops the filters.
        list={pulledAsShown(list, ownMembers)}
        idOf={member => member.id}
      >
        {member => <MemberRow member={member} />}
      </PagedList>
    </Page>
  )
}

const MemberRow = ({ member }: { member: MemberRecord }) => (
  <button type="button" className="card lines" onClick={() => chooseMember(member)}>
    <span>
      <b>{member.memberName}</b>{' '}
      {member.branchStoreName && (
        <Tag fill="outline" color="primary">
          {member.branchStoreName}
        </Tag>
      )}{' '}
      {member.isZeroPriceMemberShare && <Tag fill="outline">共享</Tag>}
    </span>
    <span className="facts-line soft number">
      <span>会员卡号：{member.memberNumber}</span>
      <span>联系电话：{member.phoneNumber}</span>
      <span>积分：{member.accountScore ?? 0}</span>
      <span>消费金额：{toThousands(member.totalConsumptionAmount)}</span>
    </span>
    <span>
      余额：
      <Balance amount={member.accountAmount} />
    </span>
  </button>
)
