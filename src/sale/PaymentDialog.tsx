/*
 * Turns the phase of a payment into a dialog and reports the clerk's answer as an event through
 * `tell`. It holds no state of its own: the phase passed in decides what is shown, so a dialog
 * goes away when the owner of the payment moves to another phase.
 */
import { Dialog, Mask } from 'antd-mobile'
import type { Payment, PaymentEvent } from './payment'

interface Question {
  title: string
  content: string
  /**
   * The order matters: the first answer is shown in bold, and the index of an answer is the key by
   * which `onAction` finds its event again.
   */
  answers: { text: string; event: PaymentEvent }[]
}

/** What the clerk is asked while a payment stands in this phase. */
const questions: { [Phase in Payment['phase']]?: Question } = {
  choosing: {
    title: '请选择收款方式',
    content: '店主扫码后提醒客户尽快支付！否则60秒后系统将自动撤单！',
    answers: [
      { text: '扫码支付', event: { type: 'wayChosen', way: '聚合扫码支付' } },
      { text: '银行卡支付', event: { type: 'wayChosen', way: '消费' } },
      { text: '取消', event: { type: 'declined' } },
    ],
  },
  waiting: {
    title: '提示',
    content: '用户正在支付，请等待！如需重新扫码，请点击确定！',
    answers: [{ text: '确定', event: { type: 'agreed' } }],
  },
  failed: {
    title: '提示',
    content: '交易失败，请重新扫码收款！',
    answers: [
      { text: '确定', event: { type: 'agreed' } },
      { text: '取消', event: { type: 'declined' } },
    ],
  },
  unbooked: {
    title: '提示',
    content: '款项已收，但订单没有提交成功！请点击确定重新提交，无需再次收款。',
    answers: [
      { text: '确定', event: { type: 'agreed' } },
      { text: '取消', event: { type: 'declined' } },
    ],
  },
}

interface Props {
  payment: Payment
  tell(event: PaymentEvent): void
}

/** The question of the moment. After the sale it keeps the page from being touched until the next one begins. */
export function PaymentDialog({ payment: { phase }, tell }: Props) {
  const question = questions[phase]
  // Phases without a question end here. The mask is fully transparent and visible in `finishing`
  // alone.
  if (!question) return <Mask visible={phase === 'finishing'} opacity={0} />
  const { title, content, answers } = question
  return (
    <Dialog
      key={phase}
      visible
      title={title}
      content={content}
      actions={answers.map(({ text }, index) => ({ key: index, text, bold: index === 0 }))}
      onAction={({ key }) => tell(answers[Number(key)].event)}
    />
  )
}
