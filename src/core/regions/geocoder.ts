import { whileHere } from '../navigation/visit'
import { fetchInTime } from '../servers/deadline'
import { geocoderUrl, mapKey } from '../settings'

/** Degrees east and north. Records hold "0.0" for a place that was never found. */
export interface Position {
  longitude?: number | string | null
  latitude?: number | string | null
}

export const hasPosition = ({ longitude, latitude }: Position) => Boolean(Number(longitude) && Number(latitude))

/** Where the map service finds an address. It gets no session token, and nobody is told when it finds nothing or fails. */
export const geocode = (text: string): Promise<Position | undefined> => whileHere(ask(text).catch(() => undefined))

async function ask(text: string) {
  const address = geocoderUrl.replace('{key}', encodeURIComponent(mapKey)).replace('{text}', encodeURIComponent(text))
  const { msg, location } = JSON.parse((await fetchInTime(address, {})).text)
  return msg === 'ok' && location ? { longitude: location.lon, latitude: location.lat } : undefined
}
