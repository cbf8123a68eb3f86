/*
 * Shows the sales of one employee, whose id comes from the address, as orders. The server answers
 * with lines of goods, page by page; `ordersOf` makes orders of them, and `PagedList` is given
 * these in place of the lines. Goods name, buyer and period make up the query. Loading therefore
 * runs on lines while the display runs on orders, and `untilEmpty` keeps their differing counts
 * from ending the list too early.
 */
import { useMemo, useSyncExternalStore } from 'react'
import { getSearchParams } from '../../core/navigation/address'
import { $http, $list, type Request } from '../../core/servers/server'
import { namedPeriod, type Period } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { MemberChoice } from '../../members/list/MemberChoice'
import type { MemberRecord } from '../../members/records'
import { PagedList } from '../../ui/lists/PagedList'
import { PeriodBar } from '../../ui/lists/PeriodBar'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import { MoneyLine } from '../MoneyLines'
import { amountText } from '../reports/amounts'
import type { SalesmanLine } from '../reports/records'
import { ordersOf, type SalesmanOrder } from '../reports/salesmanOrders'

/**
 * Stands for no choice of buyer: its empty id is what the request, the filter and the reset go by.
 */
const nobody = { id: '', memberName: '' }
/** While the buyer's name is only typed he has no id, and narrows nothing. */
type Query = { goodsName: string; buyer: typeof nobody; period: Period }

const table: Table<SalesmanOrder> = {
  columns: [
    { title: '时间', cell: order => order.createTimeStr },
    { title: '购买人', cell: order => order.memberNameStr },
    { title: '购买商品总数量', isFigure: true, cell: order => order.quantity },
    { title: '订单总价（元）', isFigure: true, cell: order => <b>{amountText(order.actualPayAmount)}</b> },
  ],
}

/** The server may count orders, of which there are fewer than lines: the list ends at a page without any. */
async function untilEmpty(request: Request) {
  // The type argument is the form of one page: an array of lines, not of orders.
  const answer = await $http<SalesmanLine[]>(request)
  // A page with rows reports an endless total, so a further page is always asked for; 20 lines
  // that make 5 orders cannot look complete at 5. An empty page or one without data reports 0.
  return { ...answer, totalCount: answer.data?.length ? Infinity : 0 }
}

export default function SalesmanOrders() {
  const list = useServerList<SalesmanLine, Query>(
    '/Api/RetailSalesOrder/GoodsDetail',
    { goodsName: '', buyer: nobody, period: namedPeriod('本周', now()) },
    {
      via: untilEmpty,
      // The buyer's name goes along only with an id. For a name that is merely typed, `buyer.id &&
      // ...` gives the empty id, so both fields are sent empty.
      body: ({ goodsName, buyer, period: { startTime, endTime } }) => ({
        goodsName,
        createTime: '',
        startTime,
        endTime,
        salesmanId: getSearchParams().id,
        storeMemberId: buyer.id,
        storeMemberName: buyer.id && buyer.memberName,
      }),
    },
  )
  const buyers = useSideList(() => $list<MemberRecord>({ url: '/Api/Member/GetSaleMemberList' }))

  // Subscribes to the list here as well, because the orders must be made anew whenever its lines
  // change.
  const lines = useSyncExternalStore(list.watch, list.state)
  // Made from the list's rows as a whole and not from each page, so that lines of one order on two
  // pages can come together. The memo gives the same object until the lines change, so `state`
  // below answers steadily between changes, as a store's snapshot must.
  const orders = useMemo(() => ({ ...lines, rows: ordersOf(lines.rows) }), [lines])
  // Pulling down clears the goods name and the buyer but leaves the period as chosen.
  const pull = async () => list.ask({ goodsName: '', buyer: nobody })

  // Asks the server only when the buyer's id changes. Typing with no buyer in force compares ''
  // with '' and just updates the draft; editing the name of a chosen buyer drops his id, which
  // differs from the one in force, so the list is asked for without him.
  const buyerRow = (
    <div className="filter-row wide">
      <div className="soft">购买人名称：</div>
      <MemberChoice
        choices={buyers}
        value={list.draft.buyer}
        onChange={buyer => (buyer.id === list.query.buyer.id ? list.choose({ buyer }) : list.ask({ buyer }))}
      />
    </div>
  )
  // The bar names the buyer of the query and not of the draft, so it tells what the rows were
  // really asked with. The list is passed on with only `state` and `pull` replaced; the rest of it
  // still works on lines.
  return (
    <Page
      title="销售明细"
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入产品名称" {...searchedBy(list, 'goodsName')} />
          <PeriodBar
            period={list.query.period}
            onChange={period => list.ask({ period })}
            more={{ row: buyerRow, inForce: list.query.buyer.id ? list.query.buyer.memberName : undefined }}
          />
        </div>
      }
    >
      <PagedList<SalesmanOrder> list={{ ...list, state: () => orders, pull }} table={table}>
        {order => (
          <MoneyLine
            name={order.memberNameStr}
            figure={<span className="price">订单总价：{amountText(order.actualPayAmount)} 元</span>}
          >
            <div className="byline soft">
              <span>{order.createTimeStr}</span>
              <span>购买商品总数量：{order.quantity}</span>
            </div>
          </MoneyLine>
        )}
      </PagedList>
    </Page>
  )
}
