import { COUNTRY } from '../../src/core/regions/regionFields'
import { json } from '../http'
import { regions } from '../ledger/regions'

const below = (code: string): object[] =>
  regions
    .filter(({ parentCode }) => parentCode === code)
    .map(({ regionCode, regionName }) => ({ label: regionName, value: regionCode, children: below(regionCode) }))

/** The file of all regions, for the subsidy programme's register of farmers. */
export const answer = () => json(below(COUNTRY))
