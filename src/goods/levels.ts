/** The package levels of one goods, rising: bottles, boxes of bottles, cases of boxes. */

/** Level-1 units in one unit of each level: 1, 20, 200 for bottles, boxes of 20 and cases of 10 boxes. */
export function baseCounts(conversions: number[]): number[] {
  let count = 1
  return conversions.map((conversion, i) => (count = i === 0 ? 1 : count * conversion))
}

export const maxLevels = 5

/** From the smallest package up, in whatever order the server sent them. */
export const rising = <Level extends { packageLevel: number }>(levels: Level[]): Level[] =>
  [...levels].sort((a, b) => a.packageLevel - b.packageLevel)

/** A level as a form holds it: the conversion as it was typed. */
interface LevelFields {
  packageUnit: string
  specBigQuantity: string
}

export type LevelFault = 'noUnit' | 'noConversion' | 'badConversion'

/** What is wrong with the levels of a form; a higher level holds a whole number above 1 of the one below. */
export function checkLevels(levels: LevelFields[]): LevelFault | undefined {
  if (levels.some(level => !level.packageUnit)) return 'noUnit'
  if (levels.some(level => !level.specBigQuantity.trim())) return 'noConversion'
  const isWhole = ({ specBigQuantity }: LevelFields) => /^\d+$/.test(specBigQuantity) && Number(specBigQuantity) > 1
  return levels.slice(1).every(isWhole) ? undefined : 'badConversion'
}

/** The units that no level uses yet. */
export const unusedUnits = (units: string[], levels: Pick<LevelFields, 'packageUnit'>[]): string[] =>
  units.filter(unit => levels.every(level => level.packageUnit !== unit))
