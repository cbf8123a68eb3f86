import Big from 'big.js'

/** Anything a field, a record or a calculation may hold as a number. */
export type Amount = Big | number | string | null | undefined

/** One number with whatever stands before and behind it; commas only between thousands, so that "1,5" is never 15. */
export const writtenNumber = /^[^\d.-]*(-?)[^\d.-]*((?:\d{1,3}(?:,\d{3})+|\d+)(?:\.\d*)?|\.\d+)[^\d.-]*$/

/** The exact decimal value; text may carry thousands separators and units, and what is no number counts as 0. */
export function decimal(value: Amount): Big {
  if (value instanceof Big) return value
  if (typeof value === 'number') return new Big(Number.isFinite(value) ? value : 0)
  const [, sign, digits] = writtenNumber.exec(value ?? '') ?? []
  return new Big(digits ? sign + digits.replace(/,/g, '') : 0)
}

/** To the fen, halves away from zero. */
export const cents = (amount: Amount): Big => decimal(amount).round(2, Big.roundHalfUp)

export const sumOf = (amounts: Amount[]): Big =>
  amounts.reduce<Big>((sum, amount) => sum.plus(decimal(amount)), new Big(0))

/**
 * Amounts as they stand above their rounded sum: in whole cents that add up to it. An odd cent goes where rounding took
 * most.
 */
export function addingUp(exact: Big[], rounded = exact.map(cents), total = cents(sumOf(exact))): Big[] {
  const oddCents = total.minus(sumOf(rounded)).times(100).round().toNumber()
  const direction = Math.sign(oddCents)
  const taken = (place: number) => exact[place].minus(rounded[place]).times(direction)
  const corrected = exact
    .map((_, place) => place)
    .sort((a, b) => taken(b).cmp(taken(a)))
    .slice(0, Math.abs(oddCents))
  return rounded.map((amount, place) => (corrected.includes(place) ? amount.plus(direction / 100) : amount))
}

/** The number of an amount that `toThousands` wrote: "1,000.00" is 1000. `ToMoney` below writes a text. */
export const toMoney = (value: Amount): number => decimal(value).toNumber()

/** "1,234.50": two decimals, halves away from zero, and a comma between thousands. */
export const toThousands = (value: Amount): string => grouped(value, 2)

/** An amount, a weight and a count as shown; some pages read their own texts back and want no separators. */
export const ToMoney = (value: Amount, separators = true) => shown(value, 2, separators)
export const ToWeight = (value: Amount, separators = true) => shown(value, 3, separators)
export const ToQuit = (value: Amount, separators = true) => shown(value, 0, separators)

const shown = (value: Amount, decimals: number, separators: boolean) =>
  separators ? grouped(value, decimals) : rounded(value, decimals)

/** Rounded beforehand: `toFixed` alone writes "-0.00" for less than half a fen. */
const rounded = (value: Amount, decimals: number) => decimal(value).round(decimals, Big.roundHalfUp).toFixed(decimals)

function grouped(value: Amount, decimals: number): string {
  const [whole, fraction] = rounded(value, decimals).split('.')
  const thousands = whole.replace(/\B(?=(\d{3})+$)/g, ',')
  return fraction ? `${thousands}.${fraction}` : thousands
}

/** Whole fen, for the payment terminal and the payment service: 0.29 yuan is 29. */
export const toFen = (yuan: Amount): number => decimal(yuan).times(100).round(0, Big.roundDown).toNumber()
