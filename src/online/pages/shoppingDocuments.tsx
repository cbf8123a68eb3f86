/*
 * Lists deliveries page by page, with a search by number, a bar of states and filters for receiver
 * and courier. The server's records pass through asRow, which adds the fields the list shows and
 * keeps the record itself for the columns. Opening a row leads to the detail page in its own-list
 * mode.
 */
import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { DocumentList } from '../../documents/list/DocumentList'
import { textFilter } from '../../ui/lists/filters'
import { listMessages, pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import type { DeliveryOrderRecord } from '../deliveries/records'
import { ALL_STATES, stateName, stateOptions } from '../deliveries/states'
import { standingLines } from '../documents/rules'
import { StateBar } from '../documents/StateBar'

/**
 * The texts that the search and the two filters fill. The state is not among them: the first query
 * adds it as ALL_STATES, and the reset does not name it.
 */
const blank = { orderNo: '', deliveryUser: '', receiveStoreName: '' }

type Query = typeof blank & { orderState: string }

/**
 * The day is the first ten characters of the creation time, and stays undefined where there is
 * none. The goods names come from the standing lines only.
 */
const asRow = (delivery: DeliveryOrderRecord) => ({
  id: delivery.id,
  createTimeStr: delivery.createDate?.slice(0, 10),
  goodsNameList: standingLines(delivery.detailsList)
    .map(line => line.goodsName)
    .join('、'),
  delivery,
})

type Row = ReturnType<typeof asRow>

/** What the store's couriers carry. */
export default function Deliveries() {
  const list = useServerList<Row, Query>(
    '/Api/DeliveryOrder/QueryDeliveryOrdeForPage',
    { ...blank, orderState: ALL_STATES },
    { ...listMessages, rowsOf: (deliveries: DeliveryOrderRecord[]) => deliveries.map(asRow) },
  )
  return (
    <DocumentList<Row, Query>
      title="配送单据"
      list={pulledAsShown(list)}
      search={{ field: 'orderNo', placeholder: '输入配送单号查找' }}
      bar={<StateBar list={list} options={stateOptions} />}
      filters={[
        textFilter<Query>({ label: '收货人：', field: 'receiveStoreName', noun: '收货人' }),
        textFilter<Query>({ label: '配送员：', field: 'deliveryUser', noun: '配送员' }),
      ]}
      reset={blank}
      rows={{
        partner: {
          label: '收货人',
          of: ({ delivery }) => words`${delivery.receiveStoreName} ${delivery.receiveAddress}`,
        },
        number: { label: '配送单号', of: ({ delivery }) => delivery.orderNo },
        note: {
          label: '状态',
          of: ({ delivery }) => words`${delivery.deliveryUser} · ${stateName(delivery.orderState)}`,
        },
        // isBtnShow tells the detail page that this id is the delivery's own and not an online
        // order's; without it the page would query by source order and offer no next step.
        onOpen: ({ id }) => open('shoppingDocumentsDetail', { id, isBtnShow: true }),
      }}
      tabs={<MenuTabs of="R_ERP_1023" />}
    />
  )
}
