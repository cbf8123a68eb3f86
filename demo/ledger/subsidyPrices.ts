/** Weights and amounts as the subsidy server reckons them, in doubles: 3.33 times 2.5 is 8.32. */

interface Sold {
  packageUnit: string
  /** What one package holds: 500 and "毫升". */
  specMetering: number
  specUnit: string
  /** Yuan for a package. */
  goodsPrice: number
  saleUnit: string
  saleCount: number
}

const hundredths = (figure: number) => Number(figure.toFixed(2))

/** Grams or millilitres in one of a unit. */
export const gramsIn = (unit: string) => (unit === '千克' || unit === '升' ? 1000 : 1)

/** Of one of the unit that a line is sold by. */
export const gramsSold = ({ saleUnit, packageUnit, specMetering, specUnit }: Omit<Sold, 'saleCount'>) =>
  gramsIn(specUnit) * (saleUnit === packageUnit ? specMetering : 1)

/** What a mu gets of the unit that a line is sold by, rounded before anything is multiplied by it. */
export const soldPerMu = (dosage: { useDosage: number; useUnit: string }, line: Omit<Sold, 'saleCount'>) =>
  hundredths((dosage.useDosage * gramsIn(dosage.useUnit)) / gramsSold(line))

/** Loose goods cost whole fen a unit, and by the gram or millilitre whole fen a thousand. */
function exactAmount({ saleUnit, saleCount, packageUnit, specMetering, goodsPrice }: Sold): number {
  if (saleUnit === packageUnit) return goodsPrice * saleCount
  const lot = saleUnit === '克' || saleUnit === '毫升' ? 1000 : 1
  return (hundredths((goodsPrice / specMetering) * lot) / lot) * saleCount
}

export const amountOfLine = (line: Sold) => hundredths(exactAmount(line))

/** Rounded once for the whole order. */
export const amountOfOrder = (lines: Sold[]) => hundredths(lines.reduce((sum, line) => sum + exactAmount(line), 0))

export const inFen = (yuan: number) => Math.round(yuan * 100)
