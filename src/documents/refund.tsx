import { useState } from 'react'
import { exceeds } from '../cart/lines'
import { confirm } from '../core/tell'
import { type Amount, ToMoney } from '../core/values/money'
import { ChoiceButtons } from '../ui/choices/ChoiceButtons'
import { Field } from '../ui/forms/Field'
import { finishTask, Guided } from '../ui/Guide'
import { Sum, SumBar } from '../ui/SumBar'
import { CASH, ON_ACCOUNT } from './refundRules'

/** A transfer has words of its own for these. */
export const refundWording = { noun: '退货', method: '退款方式', cash: '现金退款' }

const methods = (cash: string) => [
  { value: CASH, label: cash },
  { value: ON_ACCOUNT, label: '账户预留' },
]

export const RefundField = ({
  cashOnly,
  wording = refundWording,
  ...choice
}: {
  cashOnly?: string
  wording?: typeof refundWording
  value: string
  onChange(method: string): void
}) =>
  cashOnly ? (
    <Field label={wording.method}>{cashOnly}</Field>
  ) : (
    <ChoiceButtons label={wording.method} wide options={methods(wording.cash)} {...choice} />
  )

/** A return price above what the goods cost is taken only when the user says so. */
export const mayExceedPrice = async (price: Amount, paid: Amount, priceName = '退货价'): Promise<boolean> =>
  !exceeds(ToMoney(price), ToMoney(paid)) || confirm(`当前${priceName}大于商品成交价，您确定操作吗？`)

interface BarProps {
  /** All that goes back, a deposit too. */
  total: Amount
  /** Of all lines, for a store that may not see prices. */
  countInstead?: number
  wording?: typeof refundWording
  method: string
  caution?: string
  isBusy?: boolean
  onSubmit(): void
}

/** The foot of a return: what goes back and how, and the button that books it. */
export const RefundBar = ({
  total,
  countInstead,
  wording = refundWording,
  method,
  caution,
  isBusy,
  onSubmit,
}: BarProps) => (
  <SumBar ok={`生成${wording.noun}单`} isBusy={isBusy} onSubmit={onSubmit}>
    {countInstead === undefined ? (
      <Sum label={`${methods(wording.cash).find(({ value }) => value === method)?.label}合计：`} amount={total} />
    ) : (
      <>
        总数量：<span className="price">{countInstead}</span> 件
      </>
    )}
    {caution && <div className="soft alarm">{caution}</div>}
  </SumBar>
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
