import { Button } from 'antd-mobile'
import { useState } from 'react'
import { exceeds } from '../cart/lines'
import { type Amount, ToMoney } from '../core/money'
import { confirm } from '../core/tell'
import { ChoiceButtons } from '../ui/choices/ChoiceButtons'
import { Field } from '../ui/forms/Field'
import { finishTask, Guided } from '../ui/Guide'
import './refund.css'

export const CASH = '1'
const ON_ACCOUNT = '2'

const methods = [
  { value: CASH, label: '现金退款' },
  { value: ON_ACCOUNT, label: '账户预留' },
]

/** How money may go back. */
export interface RefundTerms {
  /** Says why there is no choice. */
  cashOnly?: string
  /** The document left a debt, which a refund had better settle than be paid out. */
  owes?: boolean
}

export const firstRefundMethod = ({ cashOnly, owes }: RefundTerms): string => (owes && !cashOnly ? ON_ACCOUNT : CASH)

export const RefundField = ({
  cashOnly,
  ...choice
}: {
  cashOnly?: string
  value: string
  onChange(method: string): void
}) => (
  <Field label="退款方式" wide={!cashOnly}>
    {cashOnly ?? <ChoiceButtons options={methods} {...choice} />}
  </Field>
)

/** A return price above what the goods cost is taken only when the user says so. */
export const mayExceedPrice = async (price: Amount, paid: Amount): Promise<boolean> =>
  !exceeds(ToMoney(price), ToMoney(paid)) || confirm('当前退货价大于商品成交价，您确定操作吗？')

interface BarProps {
  /** All that goes back, a deposit too. */
  total: Amount
  method: string
  caution?: string
  isBusy?: boolean
  onSubmit(): void
}

/** The foot of a return: what goes back and how, and the button that books it. */
export const RefundBar = ({ total, method, caution, isBusy, onSubmit }: BarProps) => (
  <div className="refund-bar">
    <div>
      <div className="soft">退款总额（{methods.find(({ value }) => value === method)?.label}）</div>
      <div className="price">￥{ToMoney(total)}</div>
      {caution && <div className="soft alarm">{caution}</div>}
    </div>
    <Button color="primary" size="large" loading={isBusy} onClick={onSubmit}>
      生成退货单
    </Button>
  </div>
)

/** The two last steps of a return in the beginner's tour, which end its task. */
export function RefundTour({ total, task }: { total: Amount; task: string }) {
  const [method, setMethod] = useState(CASH)
  return (
    <>
      <Guided hint="1.此处可以选择退款方式">
        <div className="card">
          <RefundField value={method} onChange={setMethod} />
        </div>
      </Guided>
      <Guided hint="2.点击【生成退货单】">
        <RefundBar total={total} method={method} onSubmit={() => void finishTask(task)} />
      </Guided>
    </>
  )
}
