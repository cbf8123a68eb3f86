/** The lines of a cart, in the order in which they were added. Each kind of cart keeps its own field names. */
import type Big from 'big.js'
import type { ComponentProps } from 'react'
import { type Amount, decimal, sumOf } from '../core/values/money'
import type { GoodsMarks } from '../goods/GoodsCard'

/** What every cart shows of a line, whatever the line calls it. */
export interface LineFacts {
  name: string
  specifications?: string | null
  unit: string
  count: Amount
  price: Amount
  /** What a cart shows, where its picker rounds in a way of its own. */
  amount?: Amount
  /** It came with another line: it can be deleted, but not edited. */
  isGift?: boolean
  /** The record whose marks stand before the name. */
  goods?: ComponentProps<typeof GoodsMarks>['goods']
}

export const amountOf = ({ price, count }: Pick<LineFacts, 'price' | 'count'>): Big =>
  decimal(price).times(decimal(count))

export const totalOf = (lines: Pick<LineFacts, 'price' | 'count'>[]): Big => sumOf(lines.map(amountOf))

/** What the amounts of an order are set for: while this is the same, they stand. */
export const linesText = (lines: ({ id: string } & Pick<LineFacts, 'price' | 'count'>)[]): string =>
  lines.map(({ id, price, count }) => `${id} ${decimal(price)}×${decimal(count)}`).join()

/** A price as its field begins: with two decimals at least, and with all it has, since untouched it stays as it was. */
export function filledPrice(price: Amount, decimals = 2): string {
  const exact = decimal(price)
  const text = exact.toFixed(decimals)
  return exact.eq(text) ? text : exact.toFixed()
}

/** For the checks of a line as it was typed; an empty field counts as 0. */
export const isPositive = (amount: Amount): boolean => decimal(amount).gt(0)
export const exceeds = (amount: Amount, limit: Amount): boolean => decimal(amount).gt(decimal(limit))

/** Changes the line of a goods; when there is none, `fresh` is changed and goes to the end. */
export function putLine<Line extends { id: string }>(cart: Line[], fresh: Line, change: Partial<Line>): Line[] {
  if (!cart.some(line => line.id === fresh.id)) return [...cart, { ...fresh, ...change }]
  return cart.map(line => (line.id === fresh.id ? { ...line, ...change } : line))
}

export const removeLine = <Line extends { id: string }>(cart: Line[], id: string): Line[] =>
  cart.filter(line => line.id !== id)
