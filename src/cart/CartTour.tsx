import type { ReactNode } from 'react'
import { Guided, TourPage } from '../ui/Guide'
import { type Cart, CartBar, CartLines, useCartOpening } from './Cart'

interface Props<Line> {
  title: string
  cart: Cart<Line>
  /** At the goods while the cart is empty, then at the way on. */
  hints: { goods: string; next: string }
  /** The row of the one goods. */
  children: ReactNode
}

/** A picker in the beginner's tour: leads from one goods to the cart, and on. */
export function CartTour<Line>({ title, cart, hints, children }: Props<Line>) {
  const { isOpen, toggle } = useCartOpening(cart)
  const isEmpty = cart.lines.length === 0
  return (
    <TourPage title={title}>
      <Guided hint={isEmpty ? hints.goods : undefined}>{children}</Guided>
      <Guided hint={isEmpty ? undefined : hints.next}>
        {isOpen && <CartLines cart={cart} />}
        <CartBar cart={cart} onOpen={toggle} />
      </Guided>
    </TourPage>
  )
}
