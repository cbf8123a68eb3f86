/**
 * Prices, weights and quantities of subsidised goods. Unlike the rest of the shop they are reckoned in doubles, as the
 * subsidy server may reckon them: 1.45 / 2 is 0.72.
 */
import { addingUp, decimal, toMoney } from '../core/values/money'
import type { Dosage, Packaged, SettledLine, Sold } from './records'

/** The nearest hundredth of the exact double. */
export const hundredths = (amount: number) => Number(amount.toFixed(2))

export const fen = (yuan: number) => Math.round(hundredths(yuan) * 100)

/** For a figure that is compared or cut: 0.29 × 100 must not count as less than 29. */
export const withoutDust = (figure: number) => Number(figure.toFixed(6))

export const sum = (figures: number[]) => figures.reduce((total, figure) => total + figure, 0)

type Unit = string | null | undefined

export const isSmallUnit = (unit: Unit) => unit === '克' || unit === '毫升'
export const isLargeUnit = (unit: Unit) => unit === '千克' || unit === '升'

/** Grams or millilitres in one of a unit. */
const baseUnitsIn = (unit: Unit) => (isLargeUnit(unit) ? 1000 : 1)

export const isByPackage = ({ saleUnit, packageUnit }: Sold) => saleUnit === packageUnit

/** Grams or millilitres in one of the unit that a line is sold by. */
export const unitWeight = (line: Sold) =>
  (isByPackage(line) ? toMoney(line.specMetering) : 1) * baseUnitsIn(line.specUnit)

export const weightOf = (line: Sold) => toMoney(line.saleCount) * unitWeight(line)

/** Grams or millilitres for one mu. */
export const dosageWeight = ({ useDosage, useUnit }: Dosage) => toMoney(useDosage) * baseUnitsIn(useUnit)

/** What one mu gets of the unit that a line is sold by. The server and the region round it too before they multiply. */
export const countPerMu = (dosage: Dosage, line: Sold) => hundredths(dosageWeight(dosage) / unitWeight(line))

/**
 * Yuan for one of the unit that a line is sold by, in whole fen. Grams and millilitres are priced by the thousand: a
 * litre of 14.00 would cost 10.00 at 0.01 for each.
 */
function retailPrice(line: Sold) {
  if (line.chargedPrice !== undefined) return line.chargedPrice
  if (isByPackage(line)) return toMoney(line.goodsPrice)
  const lot = isSmallUnit(line.saleUnit) ? 1000 : 1
  return hundredths((toMoney(line.goodsPrice) / (toMoney(line.specMetering) || 1)) * lot) / lot
}

/** The price of one unit as it is shown. That of a gram has fractions of a fen: 0.014 yuan. */
export const priceFigure = (line: Sold) =>
  isSmallUnit(line.saleUnit)
    ? retailPrice(line)
        .toFixed(5)
        .replace(/0{1,3}$/, '')
    : retailPrice(line).toFixed(2)

/** By its package or loose; not loose where the price of one would be rounded to nothing. */
export function saleUnits(goods: Packaged): string[] {
  const { packageUnit, specUnit, specMetering, goodsPrice } = goods
  const isPriced = toMoney(goodsPrice) === 0 || retailPrice({ ...goods, saleUnit: specUnit }) > 0
  const units = [packageUnit, toMoney(specMetering) > 0 && isPriced && specUnit]
  return [...new Set(units)].filter(Boolean) as string[]
}

const exactAmount = (line: Sold) => retailPrice(line) * toMoney(line.saleCount)

export const lineAmount = (line: Sold) => hundredths(exactAmount(line))

/** Rounded once, and so not always the sum of the lines' amounts. */
export const cartTotal = (lines: Sold[]) => hundredths(sum(lines.map(exactAmount)))

export const sumOfLines = (lines: Sold[]) => hundredths(sum(lines.map(lineAmount)))

export const sumOfSettled = (lines: SettledLine[]) => hundredths(sum(lines.map(line => line.totalAmout)))

/** Lines with amounts that add up to their total, which was rounded once. */
export function withAmounts<Line extends Sold>(lines: Line[], total: number) {
  const [exact, rounded] = [exactAmount, lineAmount].map(amount => lines.map(line => decimal(amount(line))))
  const amounts = addingUp(exact, rounded, decimal(total))
  return lines.map((line, place) => ({ ...line, totalAmout: amounts[place].toNumber() }))
}

/** The least of a unit that is sold or taken back, and how finely it is counted. */
export const quantityRule = (unit: Unit) =>
  isLargeUnit(unit) ? { least: 0.1, decimals: 2 } : { least: isSmallUnit(unit) ? 100 : 1, decimals: 0 }

export const firstQuantity = (unit: Unit) => Math.max(1, quantityRule(unit).least)
