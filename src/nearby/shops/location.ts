import { host } from '../../core/host/host'
import { findCounty } from '../../core/regions/areaTable'
import { words } from '../../core/values/words'
import { nearbyKeys } from '../keys'
import type { PeripheralLocation } from '../records'

export const UNLOCATED = '请点击定位'

/** Without a `place`, the names of its three levels. */
export const placeText = ({ adminArea = '省', locality = '市', subLocality = '区' }: PeripheralLocation = {}) =>
  words`${adminArea} ${locality} ${subLocality}`

export const keptLocation = nearbyKeys.peripheralWholesale_locationInfo

/** Where the device is, if the host knows; that is kept at once. */
export function locate(): PeripheralLocation | undefined {
  let place: PeripheralLocation | null
  try {
    place = JSON.parse(host()?.getLocation?.() ?? '')
  } catch {
    return undefined
  }
  if (!place?.subLocality) return undefined
  keptLocation.set(place)
  return place
}

/** Empty where the table knows no such county. */
export const regionIdOf = ({ adminArea, locality, subLocality }: PeripheralLocation = {}) =>
  findCounty(adminArea, locality, subLocality)
    .map(region => region.regionCode)
    .join('/')
