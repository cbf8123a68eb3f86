/** How the history and an order show their messages. */
import { open } from '../../core/navigation/address'
import type { Table } from '../../ui/lists/Rows'
import type { SmsSendRecord } from '../records'
import { SendState } from './SendState'

/**
 * Shared by the table and the card, so both lead to the same page with the message's id.
 */
const onOpen = ({ id }: SmsSendRecord) => open('history_xiangqing', { id })

/**
 * The receiver falls back with `||`, so an empty string shows as '--' just as a missing one does.
 */
export const messageTable: Table<SmsSendRecord> = {
  onOpen,
  columns: [
    { title: '发送时间', cell: message => message.sendTime },
    { title: '短信内容', takesRest: true, cell: message => message.messageContent },
    { title: '发信人', cell: message => message.sender },
    { title: '收信人', cell: message => message.receiver || '--' },
    { title: '发送状态', cell: message => <SendState text={message.stateStr} /> },
  ],
}

/**
 * Carries the same five values as the table's columns. The whole card is one button, so a tap
 * anywhere on it opens the message.
 */
export const messageCard = (message: SmsSendRecord) => (
  <button type="button" className="card lines" onClick={() => onOpen(message)}>
    <b>收信人：{message.receiver || '--'}</b>
    <span className="soft clip">{message.messageContent}</span>
    <span className="soft">发信人：{message.sender}</span>
    <span className="ends soft">
      <span>
        发送状态：
        <SendState text={message.stateStr} />
      </span>
      <span className="number">{message.sendTime}</span>
    </span>
  </button>
)
