import type { StoreRecord } from '../../account/records'
import { storeKeys } from '../keys'

type Address = Pick<StoreRecord, 'address' | 'longitude' | 'latitude' | 'provinceName' | 'cityName'>

/** Leaves an address for the next page. Whoever opens the store's form does so first, with the store's record. */
export function keepAddress({ address, longitude, latitude, provinceName, cityName }: Address, region?: string) {
  const segments = [address, longitude, latitude, region ?? [provinceName, cityName].join('')]
  storeKeys.address.set(segments.join('&&'))
}

/** With it goes what a form about the same place has laid aside. */
export function forgetAddress() {
  storeKeys.address.remove()
  storeKeys.addStoreInfo.remove()
}
