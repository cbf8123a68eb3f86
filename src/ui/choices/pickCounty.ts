/** Apart from `pickRegion`, so that the table comes only with the pages that need it. */
import { areasBelow } from '../../core/regions/areaTable'
import { COUNTRY, type RegionPath } from '../../core/regions/regionFields'
import { pickRegion } from './pickRegion'

/** Has province, city and county chosen from the area table. `unfinished` is said of a choice that ends above the county. */
export const pickCounty = (path: RegionPath, unfinished: string) =>
  pickRegion(path, {
    below: async code => areasBelow(code),
    along: async codes => [COUNTRY, ...codes.slice(0, 2)].map(areasBelow),
    prompts: ['省份', '城市', '区/县'],
    unfinished,
  })
