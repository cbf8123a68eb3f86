/** The one goods that is returned in the beginner's tour, by a buyer or to a supplier. */
import type Big from 'big.js'
import { useState } from 'react'
import { cartKeys } from '../cart/keys'
import { wholeStep } from '../cart/quantity'
import { open } from '../core/navigation/address'
import type { Choice } from './records'

export const TOUR_PRICE = 30

/** The cart of the tour's picker. `edit` opens the line's dialog, and `next` names the page that goes on with it. */
export function useTourReturn<Line>(way: {
  lineOf(choice: Choice): Line
  amountOf(line: Line): Big
  edit(line: Line): Promise<Choice | undefined>
  next: string
}) {
  const [{ count, price }, choose] = useState<Choice>({ count: 0, price: TOUR_PRICE })
  const line = way.lineOf({ count: count || 1, price })
  const clear = () => choose({ count: 0, price })
  const edit = () => way.edit(line).then(choice => choice && choose(choice))

  function next() {
    cartKeys.obj.set({ spsl: Math.trunc(Number(count)), money: Math.trunc(way.amountOf(line).toNumber()) })
    open(way.next)
  }

  return {
    cart: { lines: count ? [line] : [], edit, del: clear, clear, next },
    shown: { price, count: count || undefined, onOpen: edit },
    step: (by: 1 | -1) => choose({ count: wholeStep(count, by), price }),
  }
}

/** What that picker has handed on. */
export function tourReturn(): { choice: Choice; total: number } {
  const { spsl, money } = cartKeys.obj.get() ?? { spsl: 1, money: TOUR_PRICE }
  const count = spsl || 1
  return { choice: { count, price: money / count }, total: money }
}
