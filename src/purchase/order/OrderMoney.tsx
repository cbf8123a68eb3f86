/*
 * Shows the money of an order and takes what is typed into it. Both parts work out the settlement
 * from the same order while drawing and store none of it, so their amounts agree. A changed
 * discount or deduction goes through yhjejs, which adjusts the paid amount, while a typed payment
 * is set directly.
 */
import { Button } from 'antd-mobile'
import { toThousands } from '../../core/values/money'
import { DeductionRow, MoneyCard, MoneyInput, MoneyRow, PayBar } from '../../money/MoneyBlock'
import { isCovered, leftAmount, typeAmount, typeDiscount } from '../../money/settlement'
import { billOf, calculatemoney, type Order, yhjejs } from './order'

interface Props {
  order: Order
  /**
   * Takes a function of the latest order, so that an event never overwrites a change made since
   * the last drawing.
   */
  change(event: (order: Order) => Order): void
}

/** From the total of the lines down to what the supplier's account pays. */
export function OrderMoney({ order, change }: Props) {
  const settlement = calculatemoney(order)
  // The discount is read while typing and tidied on leaving the field, and both steps pass through
  // yhjejs, as either can alter what is due.
  return (
    <MoneyCard>
      <MoneyRow label="合计金额">{toThousands(billOf(order).total)}</MoneyRow>
      <MoneyRow label="优惠金额">
        <MoneyInput
          label="优惠金额"
          value={order.discount}
          isSetAnew={order.setAnew?.includes('discount')}
          onChange={typed => change(now => yhjejs(now, typeDiscount(billOf(now), now, typed)))}
          onBlur={() => change(now => yhjejs(now, { discount: leftAmount(now.discount) }))}
        />
      </MoneyRow>
      <MoneyRow label="待付金额" strong={settlement.payAmount !== settlement.leftToPay}>
        {toThousands(settlement.payAmount)}
      </MoneyRow>
      <DeductionRow
        label="账户金额抵扣"
        note={`总：${toThousands(settlement.balanceBefore)} 余：${toThousands(settlement.balanceAfter)}`}
        payType={order.payType}
        settlement={settlement}
        onChange={payType => change(now => yhjejs(now, { payType }))}
      />
    </MoneyCard>
  )
}

/** What is paid and what stays owing, beside the button that books the purchase. */
export function OrderPayBar({ order, change, isBusy, onSubmit }: Props & { isBusy?: boolean; onSubmit(): void }) {
  const settlement = calculatemoney(order)
  return (
    <PayBar
      fields={order}
      paid={{
        disabled: isCovered(settlement),
        // Does not go through yhjejs, which would work out the paid amount from the bill and so
        // compete with the typed one.
        onChange: typed => change(now => typeAmount(now, 'paid', typed)),
        onBlur: () => change(now => ({ ...now, paid: leftAmount(now.paid) })),
      }}
      leftToPay={settlement.leftToPay}
      changeOrDebt={settlement.uppaidAmount}
      total={{ label: '合计：', amount: settlement.payAmount }}
    >
      <Button color="primary" size="large" loading={isBusy} onClick={onSubmit}>
        生成进货单
      </Button>
    </PayBar>
  )
}
