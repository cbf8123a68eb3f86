/*
 * Lists the subsidised purchase orders with a search, two filters and totals, and moves an order
 * on to its next state. The list hook holds the rows, the query and the totals, and both the table
 * and the cards draw on it. A button appears where purchaseSteps has a step for the order's
 * status; a tap on it asks for confirmation, books the change and reloads the list. Opening an
 * order hands its id to the detail page through a stored key.
 */
import { useEffect } from 'react'
import { open, replace } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { showAnew } from '../../core/servers/server'
import { confirm, success } from '../../core/tell'
import { type Amount, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { RowButton, TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { ListedAmount, ListTotals, RowCard, StateTag } from '../cards'
import { subsidyKeys } from '../keys'
import { AfterSignIn } from '../point/AfterSignIn'
import { keepServicePointId } from '../point/pointWork'
import { dayOf } from '../point/projects'
import { codeOrAll, purchaseStates, purchaseSteps, purchaseTypes } from '../purchase/states'
import type { SubsidyPurchaseOrder } from '../records'
import { $subsidy, subsidyList } from '../server'

const title = '采购进货'

export default () => <AfterSignIn title={title}>{() => <Purchases />}</AfterSignIn>

/**
 * Starts the list and is what the filter bar resets to. An empty string means no restriction, the
 * same value that the 全部 choice carries.
 */
const everything = { keyword: '', status: '', orderType: '' }
type Query = typeof everything
type Totals = { allTotalAmount?: Amount; totalAmount?: Amount } | null

/**
 * Turns a table of codes into filter choices, with 全部 in front. { 2: { label: 'A' } } gives the
 * value '' for 全部 and then '2' for A. Whole-number keys come out in ascending order, whatever
 * their order in the table.
 */
const choicesOf = (codes: Record<string, { label: string }>) => [
  { value: '', label: '全部' },
  ...Object.entries(codes).map(([value, { label }]) => ({ value, label })),
]

const filters = [
  buttonsFilter<Query>({ label: '订单状态', field: 'status', options: choicesOf(purchaseStates) }),
  buttonsFilter<Query>({ label: '订单类型', field: 'orderType', options: choicesOf(purchaseTypes) }),
]

function openOrder({ id }: SubsidyPurchaseOrder) {
  // Has to be set before the page opens, since the detail page takes the id from this key while it
  // loads.
  subsidyKeys.orderPurchaseId.set(id)
  open('subPurchase_detail')
}

const stateTag = ({ status }: SubsidyPurchaseOrder) => <StateTag state={purchaseStates[String(status)]} />
/**
 * An unknown code gives undefined instead of an error, and the order is shown without a type.
 */
const typeOf = ({ orderType }: SubsidyPurchaseOrder) => purchaseTypes[String(orderType)]?.label

/** What the point has ordered from the programme's wholesale points, or was allotted by them. */
function Purchases() {
  const list = useServerList<SubsidyPurchaseOrder, Query, Totals>('/api/OrderPurchase/GetPageList', everything, {
    ...subsidyList,
    // Both codes pass through codeOrAll because '' is this page's own sign for all of them; the
    // keyword goes out unchanged.
    body: ({ keyword, status, orderType }) => ({ keyword, status: codeOrAll(status), orderType: codeOrAll(orderType) }),
  })
  const { submit } = useSubmit()
  // Runs once per mount. `void` drops the promise, which React would otherwise take for a cleanup
  // function.
  useEffect(() => void keepServicePointId(), [])

  async function take(order: SubsidyPurchaseOrder, { to, question, name, destroys }: (typeof purchaseSteps)[number]) {
    const { id, orderNo, targetOrgName, totalAmount } = order
    const asked = (
      <>
        <div className="number">{words`${orderNo} ￥${toThousands(totalAmount)}`}</div>
        {question}
      </>
    )
    // Declining ends here, before anything is sent.
    if (!(await confirm(asked, { destroys }))) return
    // The row pairs the order's id with the target state, so two steps of the same order give
    // different rows, such as [7, '2'] and [7, '3'].
    const told = { name, row: [id, to], partner: targetOrgName, sum: totalAmount }
    await book({
      ...told,
      url: '/api/OrderPurchase/Update',
      data: { id, type: to },
      via: $subsidy,
      reload: list.reload,
    }).catch(showAnew(list.reload))
    // Tells the user first and then reloads, so that the new status brings up the next step's
    // button, or none.
    success('操作成功')
    list.reload()
  }

  function stepButton(order: SubsidyPurchaseOrder) {
    // The comparison is strict and `from` is a string, hence String(). The first matching step
    // wins, and a status without a step leaves the row without a button.
    const step = purchaseSteps.find(({ from }) => from === String(order.status))
    return step && <RowButton text={step.text} onClick={() => submit(() => take(order, step))} />
  }

  // The same orders as columns. openOrder and stepButton serve the cards below as well, so a
  // change to either shows in both forms.
  const table: Table<SubsidyPurchaseOrder> = {
    columns: [
      { title: '时间', cell: order => dayOf(order.orderTime) },
      { title: '批发商', cell: order => order.targetOrgName },
      { title: '订单号', cell: order => order.orderNo },
      { title: '补贴项目', cell: order => order.projectName },
      {
        title: '状态',
        cell: order => (
          <>
            {typeOf(order)} {stateTag(order)}
          </>
        ),
      },
      { title: '金额（元）', isFigure: true, cell: order => toThousands(order.totalAmount) },
      { title: '操作', isFigure: true, cell: stepButton },
    ],
    onOpen: openOrder,
  }

  return (
    <Page
      title={title}
      onBack={() => replace('allMenu')}
      actions={<TitleButton onClick={() => open('subPurchase_add_project')}>新增</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder="输入订单号/批发商查找" {...searchedBy(list, 'keyword')} />
          <FilterBar list={list} filters={filters} reset={everything} resetAsks="andCloses">
            {list.totalCount !== undefined && <span>共 {list.totalCount} 单</span>}
          </FilterBar>
        </div>
      }
      foot={<ListTotals all={list.dataExtend?.allTotalAmount} found={list.dataExtend?.totalAmount} />}
    >
      <PagedList list={pulledAsShown(list, everything)} table={table}>
        {order => (
          <RowCard
            name={order.targetOrgName}
            aside={<ListedAmount amount={order.totalAmount} />}
            onOpen={() => openOrder(order)}
            buttons={stepButton(order)}
          >
            <span className="ends">
              <span>{order.projectName}</span>
              {stateTag(order)}
            </span>
            <span className="number">{words`${order.orderNo} ${typeOf(order)}`}</span>
            <span className="number">{dayOf(order.orderTime)}</span>
          </RowCard>
        )}
      </PagedList>
    </Page>
  )
}
