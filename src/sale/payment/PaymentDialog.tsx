import { Dialog, Mask } from 'antd-mobile'
import { open } from '../../core/address'
import type { Payment, PaymentEvent, Question } from './payment'

const later = { text: '稍后处理' }

/** What the clerk is asked while a payment stands in this phase. */
const questions: { [Phase in Payment['phase']]?: Question } = {
  awaitingTerminal: {
    title: '等待终端收款',
    content: '请顾客在终端上付款，收款后订单自动提交。',
    // The second tap of a hasty clerk lands here, so nothing is decided by it.
    answers: [{ text: '终端已退出，核对结果', event: { type: 'declined' } }],
  },
  polling: {
    content: '用户正在支付，请等待！如需重新扫码，请点击确定！',
    answers: [{ text: '确定', event: { type: 'agreed' } }],
  },
  paymentFailed: {
    content: '交易失败，请重新扫码收款！',
    answers: [
      { text: '确定', event: { type: 'agreed' } },
      { text: '取消', event: { type: 'declined' } },
    ],
  },
  unreported: {
    content: '没有收到终端的收款结果，请核对终端：款项是否已收？',
    answers: [
      { text: '已收款', event: { type: 'agreed' } },
      { text: '未收款', event: { type: 'declined' } },
    ],
  },
  unanswered: {
    content: '数据提交失败，请稍后重试！订单可能已经生成，重新提交不会重复开单。',
    answers: [{ text: '确定', event: { type: 'agreed' } }, later, { text: '不再提交', event: { type: 'declined' } }],
  },
  unbooked: {
    content: '款项已收，但订单没有提交成功！请点击确定重新提交，无需再次收款。',
    answers: [
      { text: '确定', event: { type: 'agreed' } },
      later,
      { text: '已退款，不再提交', event: { type: 'declined' } },
    ],
  },
  uncancelled: {
    content: '收款没有成功，但订单也没有撤销，顾客可能仍会付款！请点击确定重新撤销。',
    answers: [{ text: '确定', event: { type: 'agreed' } }, later, { text: '不再撤销', event: { type: 'declined' } }],
  },
}

interface Props {
  payment: Payment
  /** Each kind of sale asks in its own way how it collects online. */
  collection: Question
  tell(event: PaymentEvent): void
}

/** The question of the moment. After the sale it keeps the page from being touched until the next one begins. */
export function PaymentDialog({ payment, collection, tell }: Props) {
  const { phase } = payment
  const question = phase === 'choosingCollection' ? collection : questions[phase]
  if (!question) return <Mask visible={phase === 'finishing'} opacity={0} />
  const { title = '提示', content, answers } = question
  const reason = 'reason' in payment && payment.reason
  return (
    <Dialog
      key={phase}
      visible
      title={title}
      content={reason ? `${reason}。${content}` : content}
      actions={answers.map(({ text }, index) => ({ key: index, text, bold: index === 0 }))}
      onAction={({ key }) => {
        const { event } = answers[Number(key)]
        if (event) tell(event)
        else open('index')
      }}
    />
  )
}
