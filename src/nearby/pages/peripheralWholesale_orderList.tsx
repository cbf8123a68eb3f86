/*
 * Lists the user's orders with search and filters, and offers on the running ones what can be done
 * next. Orders are first reshaped into listed documents, so that the shared table and cards can
 * show them. Paying and receiving happen on other pages, while cancelling is done here and
 * followed by a reload.
 */
import { kept } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, passes, success } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { DocumentCard, type DocumentRows, documentTable, type ListedDocument } from '../../documents/list/DocumentRow'
import { StateTag } from '../../documents/Stamp'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { noFilter, type OrderQuery, orderFilters, queryBody, queryChecks } from '../orders/orderQuery'
import { awaitsPayment, isRunning, listedLabel, orderStates, payLabel, shippingLabel } from '../orders/states'
import { toPay } from '../orders/toPay'
import type { PeripheralOrderRecord } from '../records'
import { buyerId, buyerUrl } from '../requests'

type Row = PeripheralOrderRecord & ListedDocument

/**
 * Adds what the document list expects. A missing number or time becomes an empty text, and the
 * goods names are joined, so lines A and B give "A、B".
 */
const asDocument = (order: PeripheralOrderRecord): Row => ({
  ...order,
  orderNo: order.orderNo ?? '',
  createTimeStr: order.orderTime ?? '',
  goodsNameList: order.orderDetials?.map(line => line.goodsName).join('、'),
})

/** What the user has ordered in the shops around. */
export default function NearbyOrders() {
  const storeId = kept.storeId.get()
  const list = useServerList<Row, OrderQuery>(
    buyerUrl('QueryUserOnLineOrderForPage'),
    { ...noFilter, wordKey: '' },
    {
      // The filters are checked before a query is accepted, so one that fails the checks does not
      // replace the list.
      accepts: query => passes(queryChecks, query),
      // The fields of queryBody come last and would win over the ids before them if they shared a
      // name.
      body: query => ({ storeId, userId: buyerId(), userStoreId: storeId, ...queryBody(query) }),
      rowsOf: (orders: PeripheralOrderRecord[]) => orders.map(asDocument),
    },
  )

  async function cancelOrder(order: Row) {
    const question = (
      <>
        <b>{order.storeName}</b> ￥{toThousands(order.orderTotalAmount)} {payLabel(order)}
        <div>确定取消订单?</div>
      </>
    )
    // Nothing has been sent up to here, so declining leaves the order and the list as they are.
    if (!(await confirm(question, { destroys: true }))) return
    // There is no catch: a failed request skips the success message, reloads the list and then
    // still rejects.
    try {
      await $http({
        url: buyerUrl('OnlineUserOrderCanel', { orderId: order.id, userId: buyerId() }),
        loading: 'covered',
      })
      success('操作成功')
    } finally {
      // After a lost answer too: the list tells what has become of it.
      list.reload()
    }
  }

  // One description for both forms of the list: it makes the table's columns and is handed to the
  // cards as well.
  const rows: DocumentRows<Row> = {
    partner: { label: '店铺', of: order => order.storeName },
    amount: { label: '金额', figure: order => order.orderTotalAmount },
    number: { label: '订单号', of: order => order.orderNo },
    note: {
      label: '状态',
      // An order that is neither done nor cancelled gets the tag with both marks false.
      of: order => (
        <>
          {shippingLabel(order)}{' '}
          <StateTag
            text={listedLabel(order)}
            isDone={order.orderStatus === orderStates.done}
            isCancelled={order.orderStatus === orderStates.cancelled}
          />
        </>
      ),
    },
    onOpen: ({ id }) => open('peripheralWholesale_orderDetail', { id }),
    // A running order can be cancelled, and its second action depends on payment: one awaiting
    // payment offers to pay, another offers to receive the goods. Orders no longer running have no
    // actions.
    actions: order =>
      isRunning(order)
        ? [
            { text: '取消订单', run: () => cancelOrder(order) },
            awaitsPayment(order)
              ? { text: '去支付', run: () => toPay(order) }
              : { text: '收货', run: () => open('peripheralWholesale_delivery', { id: order.id }) },
          ]
        : [],
  }

  // Back leads to the menu and not through the history, since this page is also reached by
  // replacing the confirmation or the pay page. The count is held back until it is known, so a
  // count of 0 is still shown.
  return (
    <Page
      title="周边订单"
      onBack={() => replace('allMenu')}
      head={
        <div className="search-head">
          <SearchLine placeholder="店铺、商品或订单号" {...searchedBy(list, 'wordKey')} />
          <FilterBar<OrderQuery> list={list} filters={orderFilters} reset={noFilter}>
            {list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 单</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list} table={documentTable(rows)}>
        {order => <DocumentCard row={order} rows={rows} />}
      </PagedList>
    </Page>
  )
}
