/** The questions that a payment puts to the clerk, one for each phase that waits for him. */
import { Mask } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { Dialog } from '../../core/Panel'
import { summaryOf } from '../../core/servers/doubtRules'
import { isInDoubt } from '../../core/servers/doubts'
import { lostMsg } from '../../core/tell'
import { ToMoney } from '../../core/values/money'
import { unbookedWords } from '../../money/openMoney'
import { Sum } from '../../ui/SumBar'
import {
  answerLost,
  answerLostWithoutId,
  type Payable,
  type Payment,
  type PaymentEvent,
  paidNotBooked,
  type Question,
  terminalSilent,
} from './payment'

type Answer = Question['answers'][number]

const later: Answer = { text: '稍后处理' }
/** Found booked, the sale is over: left on the checkout, it would be made once more. */
const found: Answer = { text: '已核对，已成功', event: { type: 'booked', booked: { orderNo: '', qrUrl: '' } } }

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
  [terminalSilent]: {
    content: '没有收到终端的收款结果，请核对终端：款项是否已收？',
    answers: [
      { text: '已收款', event: { type: 'agreed' } },
      { text: '未收款', event: { type: 'declined' } },
    ],
  },
  [answerLost]: {
    content: '订单可能已经生成，重新提交不会重复开单。',
    answers: [
      { text: '重新提交', event: { type: 'agreed' } },
      later,
      found,
      { text: '返回修改', event: { type: 'declined' } },
    ],
  },
  [answerLostWithoutId]: {
    title: '结果未知',
    content: '订单没有收到结果，可能已经生成。请先在订单列表中核对，再次提交可能重复开单。',
    answers: [
      later,
      { text: '已核对，已成功', event: { type: 'agreed' } },
      { text: '已核对，没有生成', event: { type: 'declined' } },
    ],
  },
  cancelFailed: {
    title: '结果未知',
    content: '收款结果未知，订单也没有撤销：顾客可能已经付款，未付款的顾客可能仍会付款！请点击确定重新核对并撤销。',
    answers: [{ text: '确定', event: { type: 'agreed' } }, later, { text: '不再撤销', event: { type: 'declined' } }],
  },
}

function askToBook({ id }: Payable): Question {
  const mayBeBooked = isInDoubt(id)
  const { state, dismissal } = unbookedWords('订单', mayBeBooked)
  return {
    content: `${state}请点击确定重新提交，无需再次收款。`,
    answers: [
      { text: '确定', event: { type: 'agreed' } },
      later,
      ...(mayBeBooked ? [found] : []),
      { text: mayBeBooked ? '核对未生成，款项已退还' : dismissal, event: { type: 'declined' } },
    ],
  }
}

function questionOf(payment: Payment, collection: Question) {
  if (payment.phase === paidNotBooked) return askToBook(payment.sale)
  return payment.phase === 'choosingCollection' ? collection : questions[payment.phase]
}

interface Props {
  payment: Payment
  /** Each kind of sale asks in its own way how it collects online. */
  collection: Question
  dispatch(event: PaymentEvent): void
}

/** The question of the moment. After the sale it keeps the page from being touched until the next one begins. */
export function PaymentDialog({ payment, collection, dispatch }: Props) {
  const { phase } = payment
  const question = questionOf(payment, collection)
  if (!question || phase === 'editing') return <Mask visible={phase === 'finishing'} opacity={0} />
  const { title = '提示', content, answers } = question
  const { told, collected, depositBeside = 0 } = payment.sale
  const amount = collected ?? told.sum
  const reason = ('reason' in payment && payment.reason) || (phase === answerLost && lostMsg)
  return (
    <Dialog
      key={phase}
      title={title}
      content={
        <>
          <p>{reason ? `${reason}。${content}` : content}</p>
          {/* Who may see no prices is told none. */}
          {amount === undefined ? (
            <p>{summaryOf(told)}</p>
          ) : (
            <Sum label={summaryOf({ ...told, sum: undefined })} amount={amount} />
          )}
          {depositBeside > 0 && <p className="price">终端不收押金，请另行收取押金 {ToMoney(depositBeside)} 元</p>}
        </>
      }
      answers={answers.map(({ text, event }, place) => ({
        text,
        // A single answer breaks off a wait, so it does not look like the way on.
        look: place === 0 && answers.length > 1 ? 'main' : undefined,
        onClick: () => (event ? dispatch(event) : open('index')),
      }))}
    />
  )
}
