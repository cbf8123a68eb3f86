import type { ReactNode } from 'react'
import { sumOf, toThousands } from '../../core/values/money'
import { goodsKeys } from '../../goods/keys'
import { MoneyCard, MoneyRow } from '../../money/MoneyBlock'
import { canTypePaid } from '../../sale/checkout/checkoutEvents'
import type { CheckoutState } from '../../sale/checkout/checkoutState'
import { CodePayBar, DiscountRows, type MoneyProps } from '../../sale/checkout/MoneyPanel'
import type { OrderTerms } from './orderState'
import '../../ui/SumBar.css'

interface Props extends MoneyProps {
  terms: OrderTerms
}

const countOf = ({ lines }: CheckoutState) => sumOf(lines.map(line => line.selectCount)).toNumber()

/** A request is paid as it stands; a distribution may get a discount. Neither earns points. */
export function OrderMoney({ terms, ...money }: Props) {
  if (terms.hidesPrices) return null
  const priceName = terms.isAtCost ? '进货价' : '会员价'
  return (
    <MoneyCard>
      {terms.trade === 'request' ? (
        <MoneyRow label="待付金额" note={`共 ${countOf(money.state)} 件`} strong>
          {toThousands(money.totals.payAmount)}
        </MoneyRow>
      ) : (
        <DiscountRows dropsMinus {...money} priceName={priceName} />
      )}
      {/* The order books no deposit, so there is no field for what was collected of it. */}
      {goodsKeys.yajinKg.get() && money.totals.depositDue > 0 && (
        <MoneyRow label="包装押金" note="不计入本单金额">
          {toThousands(money.totals.depositDue)}
        </MoneyRow>
      )}
    </MoneyCard>
  )
}

/** How the order is paid and how much, beside its button; only the count where prices are hidden. */
export function OrderPayBar({ terms, state, totals, change, children }: Props & { children: ReactNode }) {
  if (terms.hidesPrices) {
    return (
      <div className="sum-bar">
        <div>
          <div className="soft">合计数量</div>
          <div className="price">{countOf(state)}件</div>
        </div>
        {children}
      </div>
    )
  }

  const isRequest = terms.trade === 'request'
  return (
    <CodePayBar
      {...{ state, totals, change }}
      isPaidFixed={isRequest || !canTypePaid(state)}
      totalLabel={isRequest ? '合计付款' : undefined}
    >
      {children}
    </CodePayBar>
  )
}
