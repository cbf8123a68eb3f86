import { Button, Input } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { kept, session } from '../../core/keys'
import { decimal, toThousands } from '../../core/money'
import { Page } from '../../ui/Page'
import type { CheckoutState } from '../checkout'
import { openCheckout } from '../checkoutEvents'
import { signedInSalesman } from '../salesman'
import { checkoutTotals } from '../totals'

/** The counter's till: what is sold, to whom, and the money for it. */
export default function RetailCheckout() {
  const [state, change] = useState(enter)
  const totals = checkoutTotals(state)

  useEffect(() => session.xs_ls_gwc.set(state.lines), [state.lines])
  useEffect(() => session.xs_ls_zp.set(state.gifts), [state.gifts])

  return (
    <Page title="零售收银" foot={<Button color="primary">收款 {toThousands(totals.toCollect)}</Button>}>
      {state.lines.map(line => (
        <div key={line.id}>{line.goodsName}</div>
      ))}
      <Input placeholder="备注" value={state.remark} onChange={remark => change(now => ({ ...now, remark }))} />
    </Page>
  )
}

/** Cart, gifts and buyer come from the pages before; everything else starts anew with each visit. */
const enter = (): CheckoutState =>
  openCheckout({
    lines: session.xs_ls_gwc.get(),
    gifts: session.xs_ls_zp.get(),
    buyer: session.xs_ls_memeber.get(),
    salesman: signedInSalesman(),
    yajinKg: kept.yajinKg.get() ?? false,
    myScore: decimal(kept.myScore.get()).toNumber(),
  })
