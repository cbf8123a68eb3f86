import type { ComponentProps } from 'react'
import { Panel } from '../core/Panel'
import { Page } from '../ui/Page'
import { useEscape } from '../ui/useKeys'
import { useWide } from '../ui/useWide'
import { type Cart, CartBar, CartLines, useCartOpening } from './Cart'
import './PickerPage.css'

type Props<Line> = ComponentProps<typeof Page> & { cart: Cart<Line> }

/**
 * A page whose rows fill a cart: on a phone the cart is a bar that opens, at a counter it stands beside them.
 * Where the rows come from is the picker's own affair.
 */
export function PickerPage<Line>({ cart, foot, children, ...page }: Props<Line>) {
  const isWide = useWide()
  const { isOpen, close, toggle } = useCartOpening(cart)
  const isPoppedUp = isOpen && !isWide
  useEscape(close, isPoppedUp)

  const bar = <CartBar cart={cart} onOpen={toggle} />
  return (
    <Page
      {...page}
      foot={
        <>
          {/* The opened cart has a bar of its own. */}
          {!isWide && <div style={{ visibility: isPoppedUp ? 'hidden' : undefined }}>{bar}</div>}
          {foot}
        </>
      }
    >
      <div className="picker">
        <div className="picker-goods">{children}</div>
        {isWide && (
          <aside className="card">
            <CartLines cart={cart} />
            {bar}
          </aside>
        )}
      </div>
      {isPoppedUp && (
        <Panel name="商品清单" className="opened-cart" onLeave={close}>
          <CartLines cart={cart} />
          {bar}
        </Panel>
      )}
    </Page>
  )
}
