/*
 * Shows the online orders of one channel as a searchable list with buttons on its rows. The
 * server's records go through `asRow`, and the columns and buttons read the order that each row
 * carries. `rowActions` decides which buttons a row gets, `actions` gives their text and step, and
 * the desk hands that step its place, warehouse and reload. Two side lists fill the filters and
 * also name partners and kinds that the order does not name itself, so those cells can gain text
 * once the lists arrive.
 */
import { useState } from 'react'
import { hiddenPrice, useCostRight } from '../../account/branches'
import { MenuTabs } from '../../account/MenuTabs'
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { DocumentList } from '../../documents/list/DocumentList'
import { lastMonths } from '../../documents/list/filters'
import { StateTag } from '../../documents/Stamp'
import { type Days, daysFilter } from '../../ui/lists/DateQuery'
import { buttonsFilter, selectFilter, textFilter } from '../../ui/lists/filters'
import { listMessages, pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { useSideList } from '../../ui/useAnswer'
import { actions } from './actions'
import { useDesk } from './desk'
import { type OnlineOrderRecord, orderStates } from './records'
import { partnerName, rowActions, standingLines } from './rules'
import { StateBar } from './StateBar'
import { amountDue, unlessUnpaidInWebShop } from './settlement'

/**
 * Filter values are strings throughout, with '' for one that is not set, so numbers from the
 * server are turned into strings before they become options.
 */
type Query = Days & Record<'targetStoreId' | 'orderState' | 'orderNo' | 'sourcePhone' | 'orderType', string>

/**
 * The position of a label is the value that is sent: '已接订单' stands at 2, the number of
 * `orderStates.accepted`. Position 0 gives '' instead of '0', which matches the first query and so
 * shows '全部订单'. Moving a label changes what it asks for.
 */
const stateOptions = ['全部订单', '未接/待接订单', '已接订单', '已发货', '已完成', '已取消'].map((label, state) => ({
  value: state ? String(state) : '',
  label,
}))

/** The states of an online order are not those of a document, whose stamps it must not get. */
const asRow = (order: OnlineOrderRecord) => ({
  id: order.id,
  createTimeStr: order.orderTime,
  goodsNameList: standingLines(order.detailsList)
    .map(line => line.goodsName)
    .join('、'),
  order,
})

type Row = ReturnType<typeof asRow>

const getBindUsers = () =>
  $list<{ userName?: string | null; bindUserId: string }>({ url: '/Api/OrderOnline/GetAllBindUser', lostMsg: '' })

const getOrderTypes = () =>
  $list<{ label?: string | null; value: number }>({ url: '/Api/OrderOnline/onLineOrderType', lostMsg: '' })

interface Props {
  title: string
  /** 1 between stores, 2 the web shop. */
  orderChannel: 1 | 2
  detailPage: string
}

/** The online orders of one channel, each with the steps that this store may take. */
export function OrderList({ title, orderChannel, detailPage }: Props) {
  const ownStoreId = kept.storeId.get()
  // One right has two effects here: without it the amount column is left out, and the detail page
  // is opened with the matching `hiddenPrice`.
  const showsCost = useCostRight()
  const hidesPrices = !showsCost
  // State without a setter keeps the first object, so the dates stay those of the first render and
  // the list gets the same `reset` each time.
  const [reset] = useState({ targetStoreId: '', ...lastMonths(1), orderNo: '', sourcePhone: '' })
  const list = useServerList<Row, Query>(
    '/Api/OrderOnline/Search',
    { ...reset, orderState: '', orderType: '' },
    {
      ...listMessages,
      // The sort and the channel stand after the spread, so no field of the query can replace
      // them.
      body: query => ({ ...query, sortName: 'createTime', orderChannel }),
      rowsOf: (orders: OnlineOrderRecord[]) => orders.map(asRow),
    },
  )
  // With 'list', `amountDue` takes a `payAmount` other than 0 before it works anything out from
  // the totals. Discount and paid can be typed here, except for a web-shop order that was not paid
  // online.
  const desk = useDesk({ place: 'list', openAmounts: unlessUnpaidInWebShop, reload: list.reload })
  const users = useSideList(getBindUsers).map(user => ({ value: user.bindUserId, label: user.userName ?? '' }))
  // The value becomes a string because `kindOf` compares strictly with `String(order.orderType)`;
  // a number would never match.
  const kinds = useSideList(getOrderTypes).map(kind => ({ value: String(kind.value), label: kind.label ?? '' }))

  /** The store that got an order is a bound user, where the server does not name it. */
  const partnerOf = ({ order }: Row) =>
    partnerName(order, ownStoreId) || users.find(({ value }) => value === String(order.targetStoreId))?.label

  const openOrderDetail = ({ id, sourcePlatform }: OnlineOrderRecord) =>
    open(detailPage, { id, hiddenPrice: hiddenPrice(showsCost), sourcePlatform })

  // Web-shop orders are named by how the goods get to the farmer, others by the server's list.
  // Until that list has the value the result is undefined, and the cell shows just the state.
  function kindOf(order: OnlineOrderRecord) {
    if (order.isPripheryStore) return order.isDistributionOrder ? '配送' : '自提'
    return kinds.find(({ value }) => value === String(order.orderType))?.label
  }

  // Buttons keep the order of `rowActions`. A shipped delivery with an `opState` of 1 gets '撤销订单',
  // '销售', '配送员' and '配送单'.
  const buttonsOf = ({ order }: Row) =>
    rowActions(order, ownStoreId).map(action => ({
      text: actions[action].text,
      // A farmer's order is sold where the stock of its lines is shown.
      run: () =>
        action === 'sell' && order.isPripheryStore ? openOrderDetail(order) : actions[action].run(order, desk),
    }))

  return (
    <DocumentList<Row, Query>
      title={title}
      list={pulledAsShown(list)}
      search={{ field: 'orderNo', placeholder: '输入订单号查找' }}
      bar={<StateBar list={list} options={stateOptions} />}
      filters={[
        daysFilter,
        buttonsFilter<Query>({
          label: '单据类型：',
          field: 'orderType',
          options: [{ value: '', label: '全部' }, ...kinds],
        }),
        selectFilter<Query>({ label: '绑定用户：', field: 'targetStoreId', placeholder: '请选择用户', options: users }),
        textFilter<Query>({ label: '订单人电话：', field: 'sourcePhone', noun: '电话' }),
      ]}
      reset={reset}
      rows={{
        partner: { label: orderChannel === 1 ? '往来店铺' : '农户', of: partnerOf },
        number: { label: '订单号', of: ({ order }) => order.orderNo },
        amount: hidesPrices ? undefined : { label: '金额', figure: ({ order }) => amountDue(order, 'list') },
        note: {
          label: '状态',
          // The text is the server's own, while the marks follow the number: 4 is done, 5 is
          // cancelled, and 1 to 3 get neither.
          of: ({ order }) => (
            <>
              {kindOf(order)}{' '}
              <StateTag
                text={order.orderStateName}
                isDone={order.orderState === orderStates.done}
                isCancelled={order.orderState === orderStates.cancelled}
              />
            </>
          ),
        },
        onOpen: ({ order }) => openOrderDetail(order),
        actions: buttonsOf,
      }}
      tabs={<MenuTabs of="R_ERP_1023" />}
    />
  )
}
