import { Selector, Switch } from 'antd-mobile'
import type { ReactNode } from 'react'
import { clearNoNum, toThousands } from '../../core/money'
import { isAnonymous, isPassing } from '../../members/buyer'
import { AmountInput } from '../../ui/AmountInput'
import type { CheckoutState, CheckoutTotals } from './checkout'
import {
  canCollectOnline,
  canTypePaid,
  choosePayWay,
  leaveDeposit,
  leaveDiscount,
  leavePaid,
  limitDiscountAmount,
  switchSalePoints,
  typeDeposit,
  typePaid,
} from './checkoutEvents'
import { balanceNote } from './totals'
import './MoneyPanel.css'

interface Props {
  state: CheckoutState
  totals: CheckoutTotals
  change(event: (state: CheckoutState) => CheckoutState): void
  onCollection(way: CheckoutState['onlinePayType']): void
}

/** The money of the sale, from the prices down to what is owed or given back. */
export function MoneyPanel({ state, totals, change, onCollection }: Props) {
  const { buyer, yajinKg } = state
  return (
    <section className="card money" aria-label="结算">
      <div className="money-prices soft number">
        <span>原价总计 {toThousands(totals.retailTotal)}</span>
        <span>会员价总计 {toThousands(totals.memberTotal)}</span>
      </div>
      <Row label="优惠金额">
        <MoneyInput
          label="优惠金额"
          value={state.discount}
          onChange={typed => change(now => limitDiscountAmount(now, typed))}
          onBlur={() => change(leaveDiscount)}
        />
      </Row>
      <Row label="优惠后金额" className="money-due">
        {toThousands(totals.payAmount)}
      </Row>

      {!isAnonymous(buyer) && (
        <Row label="账户抵扣" note={`余额 ${balanceNote(totals)}`}>
          {state.payType === 1 && (
            <span className="money-deducted">-{toThousands(totals.accountDeductibleAmount)}</span>
          )}
          <Switch
            aria-label="账户抵扣"
            checked={state.payType === 1}
            onChange={on => change(now => choosePayWay(now, on ? 1 : 2))}
          />
        </Row>
      )}
      <Row label="收款方式">
        <Selector
          columns={2}
          options={[
            { label: '现金', value: '现金' },
            { label: '在线收款', value: 'online', disabled: !canCollectOnline(state) },
          ]}
          value={[state.onlinePayType]}
          onChange={([way]) => way && onCollection(way as CheckoutState['onlinePayType'])}
        />
      </Row>
      <Row label="实付金额">
        <MoneyInput
          large
          label="实付金额"
          disabled={!canTypePaid(state)}
          value={state.paid}
          onChange={typed => change(now => typePaid(now, typed))}
          onBlur={() => change(leavePaid)}
        />
      </Row>
      <Balance amount={totals.uppaidAmount} />

      {yajinKg && (
        <Row label="包装押金" note={`应收 ${toThousands(totals.depositDue)}`}>
          <MoneyInput
            label="实收押金"
            value={state.collectedDeposit}
            onChange={typed => change(now => typeDeposit(now, typed))}
            onBlur={() => change(leaveDeposit)}
          />
        </Row>
      )}
      {!isPassing(buyer) && (
        <Row label="本次积分" note={`会员价积分 ${totals.memberScore}`}>
          <span className="money-points">{totals.totalScore}</span>
          <Switch
            aria-label="本次积分"
            checked={state.isScore}
            onChange={on => change(now => switchSalePoints(now, on))}
          />
        </Row>
      )}
    </section>
  )
}

/** Change above 0, debt below. */
const Balance = ({ amount }: { amount: number }) => (
  <div className={`money-balance ${amount > 0 ? 'change' : amount < 0 ? 'debt' : ''}`} role="status">
    <span>{amount > 0 ? '找零：' : '欠款：'}</span>
    <b className="number">{toThousands(Math.abs(amount))}</b>
  </div>
)

interface RowProps {
  label: string
  note?: string
  className?: string
  children: ReactNode
}

const Row = ({ label, note, className = '', children }: RowProps) => (
  <div className={`money-row ${className}`}>
    <div>{label}</div>
    <div className="money-value number">{children}</div>
    {note && <div className="money-note soft number">{note}</div>}
  </div>
)

interface MoneyInputProps {
  label: string
  value: string
  disabled?: boolean
  large?: boolean
  onChange(typed: string): void
  onBlur(): void
}

/** Takes a sign too: an amount below 0 counts as typed, and is 0 once the field is left. */
const MoneyInput = ({ label, large, ...props }: MoneyInputProps) => (
  <AmountInput
    {...props}
    aria-label={label}
    className={`money-input ${large ? 'large' : ''}`}
    rule={typed => (typed.startsWith('-') ? '-' : '') + clearNoNum(typed)}
    clearable={false}
    onFocus={event => event.target.select()}
  />
)
