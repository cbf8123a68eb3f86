/*
 * Lists the exchanges of the store for a time frame, by default this month, and narrows them by
 * member or by a typed name. Time and member go to the server, while the name is matched against
 * the loaded rows only. Loading more is therefore wrapped, so that a page of rows which the name
 * hides does not pass in silence. A row opens the detail page by its id.
 */
import { MenuTabs } from '../../account/MenuTabs'
import { kept } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { lostMsg, toast } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { type Days, daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { MoneyLine } from '../MoneyLines'
import { asScore } from '../mall/cart'
import type { ExchangeRecord } from '../mall/records'
import { useMembers } from '../mall/useMembers'

/**
 * name is part of the query so that the search line can set it, but it is left out of the request
 * body.
 */
type Query = Days & { memberId: string; name: string }

/**
 * Told in two cases: by the list when a later page is empty, and by next() when the rows that came
 * do not fit the name.
 */
const NO_MORE = '未查询到更多数据'

const openDetail = ({ id }: ExchangeRecord) => open('scoreRecordDetail', { id })

/**
 * The wide layout; figures are passed through toMoney here as in the narrow rows of the page.
 */
const table: Table<ExchangeRecord> = {
  onOpen: openDetail,
  columns: [
    { title: '兑换时间', cell: record => record.orderTime },
    { title: '会员', cell: record => record.erpMemberName },
    { title: '件数', cell: record => toMoney(record.goodsCount), isFigure: true },
    { title: '支付积分', cell: record => toMoney(record.payScore), isFigure: true },
  ],
}

/** The store's orders in the mall. The server knows no search by name: that narrows the rows that have come. */
export default function ExchangeRecords() {
  // Called without a filter, unlike on the goods page: a member whose score is used up may still
  // have exchanges to look for.
  const [members] = useMembers()
  const memberOptions = members.map(one => ({ value: one.id, label: words`${one.memberName}` }))
  // Worked out at each render and used both to open the list and to reset the filters.
  const first: Query = { ...thisMonth(), memberId: '', name: '' }
  // An empty memberId stands for all members in the filter and goes out as undefined, not as an
  // empty id.
  const list = useServerList<ExchangeRecord, Query>('/Api/ClientGoods/ExchangeGoodsSearch', first, {
    body: ({ startTime, endTime, memberId }) => ({
      startTime,
      endTime,
      storeId: kept.storeId.get(),
      erpMemberId: memberId || undefined,
    }),
    emptyLaterMsg: NO_MORE,
    lostMsg,
  })
  // An empty name is contained in every text, so without a search all rows fit. The words template
  // turns the record's name into text before it is searched.
  const fits = (record: ExchangeRecord) => words`${record.erpMemberName}`.includes(list.query.name)

  // Replaces the list's own next in the props below. With 10 rows known and 10 more loaded,
  // slice(10) gives the new ones; if none of them fits the name, the clerk would see no change, so
  // a message is told. When no row was added, this function stays silent.
  async function next() {
    const known = list.state().rows.length
    await list.next()
    // Read through state() again, because the list object of this render still describes the time
    // before the load.
    const added = list.state().rows.slice(known)
    if (added.length > 0 && !added.some(fits)) toast(NO_MORE)
  }

  return (
    <Page
      title="兑换记录"
      onBack={() => replace('allMenu')}
      head={
        <div className="search-head">
          <SearchLine placeholder="输入会员姓名查找" {...searchedBy(list, 'name')} />
          <FilterBar<Query>
            list={list}
            reset={first}
            filters={[
              daysFilter,
              selectFilter({
                label: '会员',
                field: 'memberId',
                options: [{ value: '', label: '全部' }, ...memberOptions],
              }),
            ]}
          />
        </div>
      }
      foot={<MenuTabs of="mall" />}
    >
      <PagedList list={{ ...pulledAsShown(list), next }} only={fits} table={table}>
        {record => (
          <MoneyLine
            name={record.erpMemberName}
            figure={<span className="price">{asScore(record.payScore)}</span>}
            note={record.orderTime}
            aside={`${toMoney(record.goodsCount)} 件`}
            onOpen={() => openDetail(record)}
          />
        )}
      </PagedList>
    </Page>
  )
}
