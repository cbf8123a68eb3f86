/*
 * Shows one sent SMS, found by the `id` in the page's address. `getMessage` either returns a
 * record or throws, so the page has just two states: the details, or `MissingRecord` with the
 * state of the loading.
 */
import { getUrlParam } from '../../core/navigation/address'
import { Lost } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { refusedAs } from '../failures'
import type { SmsSendRecord } from '../records'
import { SendState } from '../sms/SendState'
import '../sms/sms.css'

async function getMessage() {
  const request = { url: '/Api/SMS/PhoneSMSById', data: { id: getUrlParam('id') } }
  // A failed request is told of by `refusedAs`, which throws it on, so the lines below run only
  // after an answer.
  const { data } = await refusedAs('加载失败')<SmsSendRecord>(request)
  if (data) return data
  // An answer without data counts as a failure too; returned as it is, it would pass for a
  // finished load.
  toast('请求失败')
  throw new Lost()
}

export default function SentMessage() {
  const { answer: message, ...loading } = useAnswer(getMessage)
  return (
    <Page title="短信发送详情">
      {message ? (
        <>
          <Details
            lines={[
              ['店名', message.sendUnit],
              ['发送人', message.sendName],
              ['短信签名', message.signName],
              ['发送状态', <SendState key="state" text={message.stateStr} />],
              ['备注', message.remark || '--'],
            ]}
          />
          <div className="card sms-text">
            <div className="soft">短信内容</div>
            {message.messageContent}
          </div>
        </>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
