/*
 * Lists the text messages that belong to one order. The order's id comes from the address and goes
 * to the server as orderId, while the query and the drawing of rows are shared through
 * listMessages, messageTable and messageCard.
 */
import { getUrlParam } from '../../core/navigation/address'
import { PagedList } from '../../ui/lists/PagedList'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { SmsSendRecord } from '../records'
import { messageCard, messageTable } from '../sms/sentMessages'

export default function SmsOrder() {
  const list = useServerList<SmsSendRecord>('/Api/SMS/SMSOrderById', { orderId: getUrlParam('id') }, listMessages)
  return (
    <Page title="短信订单详情">
      <PagedList list={list} table={messageTable}>
        {messageCard}
      </PagedList>
    </Page>
  )
}
