/** The count of a line: how it is kept, typed and stepped. */
import Big from 'big.js'
import { type Amount, decimal } from '../core/values/money'
import type { Count } from './records'

/** Counts keep three decimals. */
export const roundCount = (count: Amount): number => decimal(count).round(3, Big.roundHalfUp).toNumber()

/** A count as most carts keep it: whole as a number, a fraction as a text with three decimals, "2.500". */
export function writtenCount(count: Amount): Count {
  const rounded = roundCount(count)
  return Number.isInteger(rounded) ? rounded : rounded.toFixed(3)
}

/** A suit is sold whole: a typed fraction is rounded. */
export const suitCount = (typed: string): string => (typed.includes('.') ? decimal(typed).toFixed(0) : typed)

/** The count after a tap on plus: whole steps, and a last one that takes a fractional rest. Undefined when all is taken. */
export function stepUpToStock(stock: Amount, count: Amount = 0): number | undefined {
  const [all, taken] = [decimal(stock), decimal(count)]
  if (taken.gte(all)) return undefined
  const isLastStep = taken.plus(1).gte(all) || ceiling(taken).eq(ceiling(all).minus(1))
  return roundCount(isLastStep ? all : taken.plus(1))
}

/** The count after a tap on plus at the counter. At most half a unit left counts as nothing there. */
export const stepUp = (stock: Amount, count: Amount = 0): number | undefined =>
  decimal(stock).minus(decimal(count)).lte(0.5) ? undefined : stepUpToStock(stock, count)

/** The count after a tap on minus; 0 takes the line out of the cart. */
export const stepDown = (count: Amount): number => Math.max(0, ceiling(decimal(count)).minus(1).toNumber())

/** Plus and minus where no stock limits a count: both drop its fraction first. 0 takes the line out of the cart. */
export const wholeStep = (count: Amount, step: 1 | -1): number =>
  Math.max(0, decimal(count).round(0, Big.roundDown).plus(step).toNumber())

/** Plus where so much is held and no more: whole steps, and a last one that takes a fractional rest. Undefined when all is taken. */
export const countAfterPlus = (held: Amount, count: Amount): number | undefined =>
  decimal(count).lt(roundCount(held)) ? Math.min(wholeStep(count, 1), roundCount(held)) : undefined

const ceiling = (count: Big) => count.round(0, Big.roundUp)
