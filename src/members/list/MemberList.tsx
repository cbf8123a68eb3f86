/*
 * Builds the member page: a phone search and a filter panel above a paged list. The controls edit
 * the list's draft, while the rows are judged by its query, so a half-typed filter does not narrow
 * them. Card number, branch, name and phone go to the server; the range of spending is applied
 * here, row by row.
 */
import type { ReactNode } from 'react'
import { getShopInfo } from '../../account/branches'
import { decimal } from '../../core/values/money'
import { FilterBar } from '../../ui/lists/FilterBar'
import { type Filter, numberRange } from '../../ui/lists/filters'
import { SearchLine } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import type { MemberRecord } from '../records'
import { chainFilter } from './chainFilter'
import { MemberRows } from './MemberRows'
import { allMembers, useMemberFilters } from './memberFilters'

/**
 * Serves as the starting query, as the target of a reset and as the state that a pull returns to,
 * so a new filter needs its empty value here.
 */
const everybody = { ...allMembers, least: '', most: '' }
type Query = typeof everybody

/** The server knows no such filter: it narrows the rows that have come. */
const spending = numberRange<Query>({
  label: '消费金额：',
  noun: '消费金额',
  least: 'least',
  most: 'most',
  placeholders: ['最小金额', '最大金额'],
})

/**
 * Both bounds are inclusive and an empty one is open: with least '100' and most '', 100 passes and
 * 99.99 does not. A typed '0' is a text that is not empty, so it counts as a bound.
 */
function spendsWithin({ least, most }: Query, member: MemberRecord) {
  const spent = decimal(member.totalConsumptionAmount)
  return (!least || spent.gte(decimal(least))) && (!most || spent.lte(decimal(most)))
}

interface Props {
  actions?: ReactNode
  foot?: ReactNode
}

/** The members of the store and its branches, searched by phone. */
export function MemberList(frame: Props) {
  // The two bounds are taken out of the request. The total therefore knows nothing of them, and
  // the panel hides it while either is set.
  const list = useServerList<MemberRecord, Query>('/Api/Member/SearchMember', everybody, {
    body: ({ least: _, most: __, ...query }) => query,
  })
  const { query, draft, totalCount } = list
  const branches = useSideList(() => getShopInfo({}))
  const [number, name] = useMemberFilters(draft)
  // Choosing another branch clears name and id, since the names on offer are those of the chosen
  // branch.
  const filters: Filter<Query>[] = [number, chainFilter<Query>(branches, { memberName: '', id: '' }), name, spending]
  return (
    <Page
      title="会员管理"
      {...frame}
      head={
        <div className="search-head">
          <SearchLine
            placeholder="请输入会员联系电话"
            value={draft.phoneNumber}
            onChange={phoneNumber => list.choose({ phoneNumber })}
            onSearch={() => list.ask()}
          />
          <FilterBar list={list} filters={filters} reset={everybody} resetAsks>
            {!query.least && !query.most && <span className="soft">共 {totalCount ?? '--'} 位会员</span>}
          </FilterBar>
        </div>
      }
    >
      <MemberRows
        // A pull from the top drops the filters.
        list={pulledAsShown(list, everybody)}
        figures={['积分', '消费金额', '余额']}
        only={member => spendsWithin(query, member)}
      />
    </Page>
  )
}
