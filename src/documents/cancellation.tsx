/** Undoing a sale or a purchase: the dialog, and the request that follows it. */
import { type ReactNode, useState } from 'react'
import { book } from '../core/servers/book'
import { settleDoubt } from '../core/servers/doubts'
import { showAnew } from '../core/servers/server'
import { success } from '../core/tell'
import { toThousands } from '../core/values/money'
import { DocumentClock, DocumentTime } from '../ui/forms/DocumentTime'
import { Field } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import { finishTask } from '../ui/Guide'
import type { CancelRequest } from './records'
import { RefundField } from './refund'
import { CASH, cashBack, firstRefundMethod, type PaidAmounts, type RefundTerms } from './refundRules'

interface Question extends RefundTerms {
  title: string
  /** Names the document: partner and number. */
  subject?: string
  amounts?: PaidAmounts
  time?: { label: string; control: ReactNode }
}

const askRefund = ({ title, subject, amounts, time, ...terms }: Question) =>
  openForm({
    title,
    destroys: true,
    fields: { refundMethod: firstRefundMethod(terms) },
    children: ({ refundMethod }, change) => (
      <>
        {subject && <Field label="撤销单据">{subject}</Field>}
        {amounts && (
          <Field label="单据金额">
            <span className="price">{toThousands(amounts.payAmount)} 元</span>
            <div className="soft">实付 {toThousands(amounts.actualPayAmount)} 元</div>
          </Field>
        )}
        <RefundField
          cashOnly={terms.cashOnly}
          value={refundMethod}
          onChange={refundMethod => change({ refundMethod })}
        />
        {amounts && refundMethod === CASH && (
          <Field label="退款金额">
            <span className="price">{toThousands(cashBack(amounts))} 元</span>
          </Field>
        )}
        {time && <Field label={time.label}>{time.control}</Field>}
      </>
    ),
  })

export interface Cancellation extends Omit<Question, 'time'> {
  url: string
  id: string
  timeLabel: string
  /** When the document was made. Before that there was nothing to cancel. */
  since?: string | null
  /** Shows how the document stands, after a refusal or a lost answer. */
  reload(): void
}

/** Answers what asks and cancels: true when it is done, false when the user drew back. A refusal is told, and fails it. */
export function useCancellation() {
  const [clock] = useState(() => new DocumentClock())
  return async ({ url, id, timeLabel, since, reload, ...question }: Cancellation): Promise<boolean> => {
    await clock.restart()
    const control = <DocumentTime clock={clock} since={since ?? undefined} />
    const answer = await askRefund({ ...question, time: { label: timeLabel, control } })
    if (!answer) return false
    const data: CancelRequest = { id, refundMethod: answer.refundMethod, orderTime: clock.orderTime }
    const told = { name: '撤单', partner: question.subject, row: id }
    await book({ ...told, url, data, reload }).catch(showAnew(reload))
    settleDoubt(id)
    return true
  }
}

/** Cancels a document of the beginner's tour: nothing is sent, and the task ends with it. */
export async function rehearseCancellation(question: Question, done: string, onCancelled?: () => void) {
  if (!(await askRefund(question))) return
  onCancelled?.()
  success(done)
  await finishTask('撤销单据')
}
