/*
 * Lists subsidised sales once signed in, filtered by project and order number. PagedList is given
 * both a table and a card for the same rows, and opening either stores the order under
 * subOrderDetail for the detail page. The projects offered by the filter are loaded apart from the
 * sales. The totals at the foot come with the list's own answer, in dataExtend.
 */
import { back, open } from '../../core/navigation/address'
import { type Amount, decimal, toThousands } from '../../core/values/money'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter, textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import { ListedAmount, ListTotals, RowCard, StateTag } from '../cards'
import { forgetFarmer, subsidyKeys } from '../keys'
import { stateOf } from '../orders/states'
import { AfterSignIn } from '../point/AfterSignIn'
import { getPointProjects, getServicePointId } from '../point/pointWork'
import type { SubsidySaleOrder } from '../records'
import { subsidyList } from '../server'

const title = '补贴订单'

export default () => <AfterSignIn title={title}>{() => <SaleOrders />}</AfterSignIn>

/**
 * Serves as first query, as reset and, through typeof, as the query's type, so a new filter field
 * has to be added here first.
 */
const everything = { projectId: '', orderNo: '' }
type Query = typeof everything
/**
 * The foot reads allTotalAmoun under exactly this spelling, so the name has to stay the same in
 * both places. The whole may be null, hence the optional access there.
 */
type Totals = { allTotalAmoun?: Amount; totalAmount?: Amount } | null

function openOrder(order: SubsidySaleOrder) {
  subsidyKeys.subOrderDetail.set(order)
  open('subOrderDetail')
}

/**
 * The farmer and the project are shared with other subsidy pages through keys, so they are cleared
 * before going back.
 */
function leave() {
  forgetFarmer()
  subsidyKeys.project.remove()
  back()
}

/** Nothing for most of them. */
const returned = ({ totalReturnAmount }: SubsidySaleOrder) =>
  decimal(totalReturnAmount).gt(0) ? toThousands(totalReturnAmount) : ''

/**
 * Uses the same openOrder, stateOf and returned as the cards below, so a change in one of them
 * reaches both forms of the list.
 */
const table: Table<SubsidySaleOrder> = {
  columns: [
    { title: '时间', cell: order => order.orderTime },
    { title: '农户', cell: order => order.name },
    { title: '订单号', cell: order => order.orderNo },
    { title: '补贴项目', cell: order => order.projectName },
    { title: '状态', cell: order => <StateTag state={stateOf(order)} /> },
    { title: '已退（元）', isFigure: true, cell: returned },
    { title: '金额（元）', isFigure: true, cell: order => toThousands(order.totalAmount) },
  ],
  onOpen: openOrder,
}

/** The point's subsidised sales, by project and number. */
function SaleOrders() {
  // The projects are looked up by the service point's id, so that id is awaited first.
  const projects = useSideList(async () => getPointProjects(await getServicePointId()))
  const list = useServerList<SubsidySaleOrder, Query, Totals>('/api/OrderSale/GetPageList', everything, {
    ...subsidyList,
    pageSize: 15,
    // The page size goes out as text: the first argument stays a number, while 15 becomes '15'.
    paging: (pageIndex, pageSize) => ({ pageIndex, pageSize: String(pageSize) }),
    // Choosing 全部 leaves projectId as an empty string, which becomes undefined here, a value JSON
    // leaves out. An empty orderNo is passed on as it is.
    body: ({ orderNo, projectId }) => ({ orderNo, projectId: projectId || undefined }),
  })
  // The value of 全部 equals the projectId in everything, so it is the option selected at first and
  // again after a reset.
  const options = [{ value: '', label: '全部' }, ...projects.map(({ id, name }) => ({ value: id, label: name ?? '' }))]
  const filters = [
    selectFilter<Query>({ label: '补贴项目', field: 'projectId', options }),
    textFilter<Query>({ label: '订单号', field: 'orderNo', noun: '订单号' }),
  ]
  return (
    <Page
      title={title}
      onBack={leave}
      head={
        <FilterBar list={list} filters={filters} reset={everything} resetAsks="andCloses">
          {list.totalCount !== undefined && <span>共 {list.totalCount} 单</span>}
        </FilterBar>
      }
      foot={<ListTotals all={list.dataExtend?.allTotalAmoun} found={list.dataExtend?.totalAmount} />}
    >
      <PagedList list={list} table={table}>
        {order => (
          <RowCard
            name={order.name}
            aside={<ListedAmount amount={order.totalAmount} />}
            onOpen={() => openOrder(order)}
          >
            <span className="ends">
              <span>{order.projectName}</span>
              <StateTag state={stateOf(order)} />
            </span>
            <span className="number">{order.orderNo}</span>
            <span className="ends number">
              <span>{order.orderTime}</span>
              {returned(order) && <span>已退 {returned(order)}</span>}
            </span>
          </RowCard>
        )}
      </PagedList>
    </Page>
  )
}
