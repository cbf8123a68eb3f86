/*
 * Reports the documents of zero-markup sales, narrowed by days, branch, member, goods, state, town
 * and number. SalesReport first loads the choices and shows an empty page until they are there;
 * then Documents builds its first query from them, the address and the member left in
 * zeroKeys.selectMember. That key is how the member page hands its choice back, so it must outlive
 * the trip there and is cleared when the report itself is left. Branch and town filters exist for
 * the head store alone.
 */
import { useEffect, useState } from 'react'
import { back, getSearchParams, open } from '../../core/navigation/address'
import { loading } from '../../core/tell'
import { DocumentCard, type DocumentRows, documentTable } from '../../documents/list/DocumentRow'
import { lastMonths } from '../../documents/list/filters'
import type { SaleDocumentRow } from '../../documents/records'
import type { Option } from '../../ui/choices/options'
import { PickButton } from '../../ui/forms/Field'
import { FilterBar } from '../../ui/lists/FilterBar'
import { type Filter, selectFilter, textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useWayBack } from '../../ui/useWayBack'
import { isHeadStore } from '../headStore'
import { zeroKeys } from '../keys'
import type { ReportGoods } from '../records'
import { ALL, goodsFilter, goodsNameOf, loadBranches, loadReportGoods, loadTowns, reportDays } from '../reports/choices'

const title = '零差价销售统计'

/**
 * Serves both as the base of the first query and as the target of a reset, so a reset also drops
 * what the address or the member page had preselected.
 */
const unfiltered = () => ({
  ...lastMonths(1),
  brachStoreId: '',
  memberId: '',
  memberName: '',
  goodsId: '',
  orderState: '',
  town: '',
  orderNo: '',
})
type Query = ReturnType<typeof unfiltered>

interface Choices {
  branches: Option[]
  towns: Option[]
  goods: ReportGoods[]
}

async function loadChoices(): Promise<Choices> {
  // The three lists load side by side. A store that is not the head store gets empty branches and
  // towns without a request, so a branch name in its address matches nothing and brachStoreId
  // stays empty.
  const [branches, towns, goods] = await Promise.all([
    isHeadStore() ? loadBranches() : [],
    isHeadStore() ? loadTowns() : [],
    loadReportGoods(),
  ])
  return { branches, towns, goods }
}

/** What the branch report and the member chooser have left; a branch or goods that is not offered stays unset. */
function firstQuery({ branches, goods }: Choices): Query {
  const { startTime, endTime, branchStoreName, goodsId } = getSearchParams()
  const member = zeroKeys.selectMember.get()
  // Later spreads win, so a value that is absent leaves the default standing: an address with a
  // startTime alone keeps the endTime of lastMonths(1). The branch is looked up by its label
  // because the address carries a name, while the query needs the id.
  return {
    ...unfiltered(),
    ...(startTime && { startTime }),
    ...(endTime && { endTime }),
    brachStoreId: branches.find(({ label }) => label === branchStoreName)?.value ?? '',
    goodsId: goods.find(({ id }) => id === goodsId)?.id ?? '',
    ...(member && { memberId: member.id, memberName: member.memberName ?? '' }),
  }
}

const memberFilter: Filter<Query> = {
  label: '会员',
  // The member is chosen on a page of its own, so this control changes nothing in the query
  // itself; the choice arrives through the stored key when firstQuery runs.
  control: ({ memberName }) => (
    <PickButton aria-label="会员" text={memberName} placeholder="请选择" onClick={() => open('zeroPriceSalesMember')} />
  ),
  inForce: ({ memberName }) => memberName,
}

const stateFilter = selectFilter<Query>({
  label: '订单状态',
  field: 'orderState',
  options: [
    ALL,
    { value: '1', label: '已完成' },
    { value: '2', label: '已撤销' },
    { value: '3', label: '已完成(含退货)' },
  ],
})

const rows: DocumentRows<SaleDocumentRow & { storeName?: string | null }> = {
  partner: { label: '会员', of: row => row.storeMemberName },
  amount: { label: '销售金额', figure: row => row.payAmount },
  number: { label: '单号', of: row => row.orderNo },
  note: { label: '门店', of: row => row.storeName },
  onOpen: ({ id }) => open('xiaoshou_xiaoshoudanju_xq', { id, type: 'zeroPrice' }),
}

/** The documents of zero-markup sales. They are asked for once the choices are known, so that a preselection counts. */
export default function SalesReport() {
  const [choices, setChoices] = useState<Choices>()
  useEffect(() => void loading(loadChoices()).then(setChoices), [])
  const goBack = useWayBack(() => {
    // Without this the member would still narrow the report the next time it is opened.
    zeroKeys.selectMember.remove()
    back()
  })
  return choices ? (
    <Documents choices={choices} onBack={goBack} />
  ) : (
    <Page title={title} onBack={goBack}>
      {null}
    </Page>
  )
}

function Documents({ choices, onBack }: { choices: Choices; onBack(): void }) {
  const { branches, towns, goods } = choices
  // The initializer runs once per mount, so later renders neither read the address and the stored
  // member again nor change what the list began with.
  const [first] = useState(() => firstQuery(choices))
  const list = useServerList<SaleDocumentRow, Query>('/Api/RetailSalesOrder/ZeroPriceList', first, {
    // Turns the filter fields into the names the server takes. An empty member, state or town is
    // sent as undefined, whereas an empty branch or document number goes out as the empty text.
    // The goods id is replaced by the goods name.
    body: ({ brachStoreId, startTime, endTime, orderNo, ...query }) => ({
      brachStoreId,
      startTime,
      endTime,
      storeMemberId: query.memberId || undefined,
      storeMemberName: query.memberName || undefined,
      goodsName: goodsNameOf(goods, query.goodsId),
      sortName: 'orderTime',
      isMainStore: isHeadStore(),
      orderState: query.orderState || undefined,
      townRegionCode: query.town || undefined,
      orderNo,
    }),
  })
  // In other stores the place in the filter array holds undefined instead of a filter.
  const ofHead = (label: string, field: 'brachStoreId' | 'town', options: Option[]) =>
    isHeadStore() ? selectFilter<Query>({ label, field, options: [ALL, ...options] }) : undefined

  return (
    <Page
      title={title}
      onBack={onBack}
      head={
        <FilterBar<Query>
          list={list}
          filters={[
            reportDays,
            ofHead('分店', 'brachStoreId', branches),
            memberFilter,
            goodsFilter(goods),
            stateFilter,
            ofHead('区域', 'town', towns),
            textFilter<Query>({ label: '单据编号', field: 'orderNo', noun: '单号' }),
          ]}
          reset={unfiltered()}
          resetAsks="andCloses"
          startsOpen={first.memberId !== ''}
        >
          {list.totalCount !== undefined && <span className="soft">共{list.totalCount}单</span>}
        </FilterBar>
      }
    >
      <PagedList list={list} idOf={row => row.id} table={documentTable(rows)}>
        {row => <DocumentCard row={row} rows={rows} />}
      </PagedList>
    </Page>
  )
}
