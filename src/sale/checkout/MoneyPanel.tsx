/*
 * Draws the money side of a checkout: the panel from prices to points, and the bar with pay way,
 * amount paid and total. It keeps no state of its own. Figures come in as `state` and `totals`,
 * and each edit goes out through `change` as a function from the old checkout to the new one,
 * after which the parent passes both in afresh. `SalePayBar` leaves the choice of a pay way to its
 * caller, while `CodePayBar` wraps it and handles that choice itself.
 */
import type { ReactNode } from 'react'
import { toThousands } from '../../core/values/money'
import { isAnonymous, isPassing } from '../../members/buyer'
import { codeKinds } from '../../money/codePayment'
import { DeductionRow, MoneyCard, MoneyInput, MoneyRow, PayBar, YesOrNoButtons } from '../../money/MoneyBlock'
import { mayCollectByCode } from '../../money/payOrders'
import { priceNames } from '../prices'
import type { SaleProfile } from '../profile'
import { CollectionWays } from './CollectionWays'
import {
  canTypePaid,
  choosePayWay,
  leaveDeposit,
  leaveDiscount,
  leavePaid,
  limitDiscountAmount,
  setOnlinePayType,
  switchSalePoints,
  typeDeposit,
  typePaid,
} from './checkoutEvents'
import type { CheckoutState, CheckoutTotals } from './checkoutState'
import { balanceNote } from './totals'
import './MoneyPanel.css'

/**
 * `totals` has to be worked out from the same `state`, as the rows show figures of both side by
 * side.
 */
export interface MoneyProps {
  state: CheckoutState
  totals: CheckoutTotals
  /**
   * Takes a function, not a finished state, so that an edit builds on the newest checkout even
   * when it comes after an await.
   */
  change(event: (state: CheckoutState) => CheckoutState): void
}

/**
 * Both flags may be left out, as the tour does; the account row is then closed for an anonymous
 * buyer alone.
 */
type PanelProps = MoneyProps & Pick<SaleProfile['checkout'], 'movesNoAccount' | 'dropsMinus'>

/** The money of the sale, from the prices down to what is due, with deposit and points. */
export function MoneyPanel({ state, totals, change, movesNoAccount, dropsMinus }: PanelProps) {
  // The name follows `state.prices.reduced`, so the labels of total and points change along with
  // the kind of price.
  const rows = { state, totals, change, priceName: priceNames[state.prices.reduced] }
  return (
    <MoneyCard>
      <DiscountRows dropsMinus={dropsMinus} {...rows} />
      <DeductionRow
        label="账户抵扣"
        note={`余额 ${balanceNote(totals)}`}
        payType={state.payType}
        settlement={totals}
        isClosed={movesNoAccount || isAnonymous(state.buyer)}
        onChange={payType => change(now => choosePayWay(now, payType))}
      />
      {state.yajinKg && (
        <MoneyRow label="包装押金" note={`应收 ${toThousands(totals.depositDue)}`}>
          <MoneyInput
            label="实收押金"
            value={state.collectedDeposit}
            isSetAnew={state.setAnew?.includes('collectedDeposit')}
            onChange={typed => change(now => typeDeposit(now, typed))}
            onBlur={() => change(leaveDeposit)}
          />
        </MoneyRow>
      )}
      <PointsRow {...rows} />
    </MoneyCard>
  )
}

interface RowsProps extends MoneyProps {
  /** What the reduced prices are called. */
  priceName: string
}

/**
 * The discount passes through `limitDiscountAmount` at each keystroke and through `leaveDiscount`
 * once the field is left. The discounted amount stands out when it differs from what is left to
 * pay: 100 against 80 is strong, 100 against 100 is not.
 */
export const DiscountRows = ({
  state,
  totals,
  change,
  priceName,
  dropsMinus,
}: RowsProps & Pick<PanelProps, 'dropsMinus'>) => (
  <>
    <div className="money-prices soft number">
      <span>原价总计 {toThousands(totals.retailTotal)}</span>
      <span>
        {priceName}总计 {toThousands(totals.reducedTotal)}
      </span>
    </div>
    <MoneyRow label="优惠金额">
      <MoneyInput
        label="优惠金额"
        dropsMinus={dropsMinus}
        value={state.discount}
        isSetAnew={state.setAnew?.includes('discount')}
        onChange={typed => change(now => limitDiscountAmount(now, typed))}
        onBlur={() => change(leaveDiscount)}
      />
    </MoneyRow>
    <MoneyRow label="优惠后金额" strong={totals.payAmount !== totals.leftToPay}>
      {toThousands(totals.payAmount)}
    </MoneyRow>
  </>
)

/**
 * Left out for a passing buyer. The note shows the points for the reduced prices, the row itself
 * those of this sale, which the buttons switch on or off.
 */
const PointsRow = ({ state, totals, change, priceName }: RowsProps) =>
  isPassing(state.buyer) ? null : (
    <MoneyRow label="本次积分" note={`${priceName}积分 ${totals.reducedScore}`}>
      <span>{totals.totalScore}</span>
      <YesOrNoButtons
        label="本次积分"
        value={state.isScore}
        onChange={on => change(now => switchSalePoints(now, on))}
      />
    </MoneyRow>
  )

interface PayBarProps extends MoneyProps {
  /** The ways beside cash, with their names. */
  ways?: Partial<Record<CheckoutState['onlinePayType'], string>>
  /**
   * Where it is absent, `canTypePaid(state)` decides. A given value wins, even `false`, which
   * opens the field whatever the state says.
   */
  isPaidFixed?: boolean
  totalLabel?: string
  onCollection(way: CheckoutState['onlinePayType']): void
  children: ReactNode
}

/** How the buyer pays and how much, beside the button that books the sale. */
export function SalePayBar({
  state,
  totals,
  change,
  ways = { online: '在线收款' },
  isPaidFixed = !canTypePaid(state),
  totalLabel = '合计收款',
  onCollection,
  children,
}: PayBarProps) {
  // The deposit is handed to the total only while `yajinKg` is on, the same condition that shows
  // its row in the panel.
  return (
    <PayBar
      way={<CollectionWays state={state} online={ways} onPick={onCollection} />}
      fields={state}
      paid={{
        disabled: isPaidFixed,
        // Typing and leaving are two events: `typePaid` gets the raw text, and `leavePaid` follows
        // when the field loses focus.
        onChange: typed => change(now => typePaid(now, typed)),
        onBlur: () => change(leavePaid),
      }}
      leftToPay={totals.leftToPay}
      changeOrDebt={totals.changeOrDebt}
      total={{
        label: totalLabel,
        amount: totals.toCollect,
        deposit: state.yajinKg ? totals.depositDue : undefined,
      }}
    >
      {children}
    </PayBar>
  )
}

/**
 * `ways` and `onCollection` are taken out because `CodePayBar` sets both itself.
 */
interface CodePayBarProps extends Omit<PayBarProps, 'ways' | 'onCollection'> {
  /** A code may pay less than all that is due. */
  inPart?: boolean
}

/** How the buyer pays, where the clerk has to say whether a code is from WeChat or Alipay. */
export function CodePayBar({ inPart, ...bar }: CodePayBarProps) {
  // The way is shown at once and the permission asked afterwards, so the tap is answered without a
  // wait. A refusal puts the sale back to cash, and what was typed meanwhile is handed on to that
  // event. Cash itself asks nothing.
  async function chooseWay(way: CheckoutState['onlinePayType']) {
    bar.change(now => setOnlinePayType(now, way, { inPart }))
    if (way !== '现金' && !(await mayCollectByCode())) bar.change(now => setOnlinePayType(now, '现金'))
  }
  // The two props stand behind the spread, so they win over anything that `bar` might carry.
  return <SalePayBar {...bar} ways={codeKinds} onCollection={chooseWay} />
}
