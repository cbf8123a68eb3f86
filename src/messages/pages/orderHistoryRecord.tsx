/*
 * Lists the store's text message orders, with a search by order number. Each order is described
 * twice, as table columns and as a card, and both ways lead through onOpen to the messages of that
 * order.
 */
import { open } from '../../core/navigation/address'
import type { Table } from '../../ui/lists/Rows'
import type { SmsOrderRecord } from '../records'
import { SendState } from '../sms/SendState'
import { SentList } from '../sms/SentList'

/**
 * Table and card share this, so an order opens the same page from either. Only the id travels, and
 * the detail page reads it back from the address.
 */
const onOpen = ({ id }: SmsOrderRecord) => open('orderHistoryDetailRecord', { id })

const table: Table<SmsOrderRecord> = {
  onOpen,
  columns: [
    { title: '订单号', cell: order => order.orderNo },
    { title: '发送时间', cell: order => order.sendTime },
    { title: '短信内容', cell: order => order.messageContent },
    { title: '发送状态', cell: order => <SendState text={order.stateStr} /> },
    { title: '发送人数', cell: order => order.sendNumbers, isFigure: true },
    { title: '使用积分', cell: order => order.score, isFigure: true },
  ],
}

/**
 * The card shows 0 for a missing count or score, while the table columns pass the bare value on.
 */
export default () => (
  <SentList
    title="短信订单"
    url="/Api/SMS/SMSOrderList"
    searchField="orderNo"
    placeholder="请输入订单号进行搜索"
    table={table}
  >
    {order => (
      <button type="button" className="card lines" onClick={() => onOpen(order)}>
        <span className="ends">
          <b className="number">{order.orderNo}</b>
          <SendState text={order.stateStr} />
        </span>
        <span className="soft clip">{order.messageContent}</span>
        <span className="ends soft">
          <span>
            {order.sendNumbers ?? 0} 人，{order.score ?? 0} 积分
          </span>
          <span className="number">{order.sendTime}</span>
        </span>
      </button>
    )}
  </SentList>
)
