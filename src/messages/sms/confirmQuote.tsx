import { choose } from '../../core/tell'
import type { BulkSmsQuote } from '../records'
import './sms.css'

/** What goes out cannot be called back, so the enter key does not agree to it. */
export const confirmQuote = ({ content, sendNumbers, smsNumbers, score }: BulkSmsQuote) =>
  choose(
    <>
      <div className="sms-text sms-quoted">
        短信内容：<b>{content}</b>
      </div>
      <div>
        发送人数：<b>{sendNumbers}</b> 人
      </div>
      <div>
        短信条数：<b>{smsNumbers}</b> 条
      </div>
      <div>
        本次使用积分：<b>{score}</b> 分
      </div>
      <p className="soft">
        [提示]：当发送内容（包括短信签名）超过70个字时，将视为<b>2</b>条短信
      </p>
    </>,
    '本次发送信息内容',
    ['继续发送'],
  )
