/** Money keeps whole fen. The first rounding takes away what binary fractions lose: 1.005 is 1.01. */
export const yuan = (amount: number) => Math.round(Number((amount * 100).toFixed(4))) / 100 || 0

/** Counts keep three decimals. */
export const thousandths = (count: number) => Math.round(count * 1000) / 1000 || 0

export const sumOf = <Row>(rows: Row[], amountOf: (row: Row) => number) =>
  thousandths(rows.reduce((sum, row) => sum + amountOf(row), 0))

/** Parts of an amount by their weights, which add up to it to the fen. */
export function shares(amount: number, weights: number[]): number[] {
  const whole = sumOf(weights, weight => weight)
  let weighed = 0
  let given = 0
  return weights.map(weight => {
    weighed += weight
    const share = yuan(yuan(whole ? (amount * weighed) / whole : amount) - given)
    given += share
    return share
  })
}

/** A number of a request, where it may be missing, or a text with commas between thousands. */
export const numberOf = (amount: number | string | null | undefined) => Number(String(amount ?? 0).replace(/,/g, ''))
