/*
 * Sets up `SentList` as the SMS history, searched by `name`, with its table and card.
 */
import { SentList } from '../sms/SentList'
import { messageCard, messageTable } from '../sms/sentMessages'

export default () => (
  <SentList
    title="短信历史"
    url="/Api/SMS/GetSendList"
    searchField="name"
    placeholder="请输入(收)发件人名称进行搜索"
    table={messageTable}
  >
    {messageCard}
  </SentList>
)
