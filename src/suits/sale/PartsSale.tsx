import { Button } from 'antd-mobile'
import { forwardRef, useImperativeHandle } from 'react'
import { createPortal } from 'react-dom'
import { isCovered } from '../../money/settlement'
import { BuyerButton } from '../../sale/checkout/BuyerButton'
import { editLine } from '../../sale/checkout/checkoutEvents'
import type { CheckoutState } from '../../sale/checkout/checkoutState'
import { CodePayBar, MoneyPanel } from '../../sale/checkout/MoneyPanel'
import { SaleDetails } from '../../sale/checkout/SaleDetails'
import { useTill } from '../../sale/checkout/useTill'
import { PaymentFirst } from '../../sale/payment/PaymentFirst'
import { RetryButton } from '../../ui/lists/Rows'
import { useLoading } from '../../ui/useLoading'
import { getStockLines } from '../requests'
import { isSavedPart, withStock } from '../suit'
import { isPartsSale, partsSale } from './profile'

export interface ScanTaker {
  /** True for a scan that belongs to the payment, or came while one is under way. */
  takesScan(code: string): boolean
}

interface Props {
  state: CheckoutState
  change(event: (state: CheckoutState) => CheckoutState): void
  chooseBuyer(): void
  /** The page's foot, which the sale has while it is open. */
  foot: HTMLElement | null
}

/** Sells the lines of the suit editor as they stand. A payment of another kind that was broken off comes first. */
export const PartsSale = forwardRef<ScanTaker, Props>((props, ref) => (
  <PaymentFirst unless={isPartsSale}>
    <Till ref={ref} {...props} />
  </PaymentFirst>
))

/** On a phone the section lies below the parts, also when the clerk comes back from choosing the buyer. */
const intoView = (section: HTMLElement | null) => section?.scrollIntoView({ block: 'center' })

const Till = forwardRef<ScanTaker, Props>(({ state, change, chooseBuyer, foot }, ref) => {
  const { totals, details, payment } = useTill(partsSale, state, change)

  const stocked = useLoading(async () => {
    const saved = state.lines.find(isSavedPart)
    if (!saved) return
    const stock = await getStockLines(saved.wareHouseId)
    change(now => now.lines.reduce((state, line) => editLine(state, withStock(line, stock)), now))
  })

  useImperativeHandle(ref, () => ({ takesScan: code => payment.takePaymentCode(code) || payment.pending }))

  const payBar = (
    <CodePayBar {...{ state, totals, change }} inPart isPaidFixed={isCovered(totals)}>
      <Button
        color="primary"
        size="large"
        disabled={stocked.phase !== 'loaded'}
        loading={payment.pending}
        onClick={payment.submitOrder}
      >
        提交订单
      </Button>
    </CodePayBar>
  )

  return (
    <>
      <div ref={intoView}>
        <BuyerButton buyer={state.buyer} isNeeded onClick={chooseBuyer} />
      </div>
      <MoneyPanel dropsMinus {...{ state, totals, change }} />
      <SaleDetails {...details} />
      {stocked.phase === 'failed' && <RetryButton onClick={stocked.load} />}
      {foot && createPortal(payBar, foot)}
      {payment.dialogs}
    </>
  )
})
