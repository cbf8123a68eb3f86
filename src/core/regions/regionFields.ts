/** What a region is, and how the fields of a record hold one. */

/** The codes of a region and all above it, from the province down: "86-33/86-3301/86-330110". */
export type RegionPath = string

export interface Region {
  regionCode: string
  regionName: string
}

/** The code above all provinces, with which every other begins. */
export const COUNTRY = '86'

const levels = ['province', 'city', 'county', 'town'] as const

/** A region as records hold it: level by level, and as a path. */
export type RegionFields = Record<`${(typeof levels)[number]}${'Code' | 'Name'}` | 'regionId', string>

/** The fields of what was picked, from the province down; empty for the levels that it lacks. */
export const regionFields = (picked: Region[]) =>
  Object.fromEntries([
    ...levels.flatMap((level, depth) => [
      [`${level}Code`, picked[depth]?.regionCode ?? ''],
      [`${level}Name`, picked[depth]?.regionName ?? ''],
    ]),
    ['regionId', picked.map(region => region.regionCode).join('/')],
  ]) as RegionFields

/** In a record of the server any of them may be missing. */
export type HoldsRegion = Partial<Record<keyof RegionFields, string | null>>

/** The region fields of a record and no others, with empty texts where it has none. */
export const regionOf = (record: HoldsRegion) =>
  Object.fromEntries(
    Object.keys(regionFields([])).map(name => [name, record[name as keyof RegionFields] ?? '']),
  ) as RegionFields

/** The names of a record's region in one text. Some records hold "--" for a level that they lack. */
export const regionText = (record: HoldsRegion, separator = ''): string =>
  levels
    .map(level => record[`${level}Name`])
    .filter(name => name && name !== '--')
    .join(separator)
