/** The country's provinces, cities and counties as a table of our own, for the pages that ask no server for them. */
import { areaList as AreaList } from '@vant/area-data'
import { COUNTRY, type Region } from './regionFields'

/** The table gives every region six digits; two of them name a province and four a city. */
const levels = [
  { names: AreaList.province_list, digits: 2 },
  { names: AreaList.city_list, digits: 4 },
  { names: AreaList.county_list, digits: 6 },
]

const digitsOf = (regionCode: string) => regionCode.slice(COUNTRY.length + 1)

/** The regions directly below one, by rising code; none below a county. */
export function areasBelow(regionCode: string): Region[] {
  const start = digitsOf(regionCode)
  const level = levels[start.length / 2]
  return Object.entries(level?.names ?? {})
    .filter(([code]) => code.startsWith(start))
    .map(([code, regionName]) => ({ regionCode: `${COUNTRY}-${code.slice(0, level.digits)}`, regionName }))
}

/**
 * Province, city and county by their names; empty for an unknown county. Several counties share a name: the one in
 * that province and city is meant, and the lowest code only where none lies there.
 */
export function findCounty(province: unknown, city: unknown, county: unknown): Region[] {
  const namesakes = Object.keys(AreaList.county_list)
    .filter(code => AreaList.county_list[code] === county)
    .map(code =>
      levels.map(({ names, digits }) => ({
        regionCode: `${COUNTRY}-${code.slice(0, digits)}`,
        regionName: names[code.slice(0, digits).padEnd(6, '0')],
      })),
    )
  const inProvince = namesakes.filter(([{ regionName }]) => regionName === province)
  return inProvince.find(([, { regionName }]) => regionName === city) ?? inProvince[0] ?? namesakes[0] ?? []
}
