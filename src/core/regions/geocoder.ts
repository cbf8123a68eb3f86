import { whileHere } from '../navigation/visit'
import { fetchInTime } from '../servers/deadline'
import { geocoderUrl, mapKey } from '../settings'

/** Degrees east and north. */
export interface Position {
  longitude?: number | string | null
  latitude?: number | string | null
}

/** What records hold for a place that was not found. */
const nowhere = { longitude: '0.0', latitude: '0.0' }

export const hasPosition = ({ longitude, latitude }: Position) => Boolean(Number(longitude) && Number(latitude))

export const positionOf = (place: Position): Position =>
  hasPosition(place) ? { longitude: place.longitude, latitude: place.latitude } : nowhere

/** Where the map service finds an address. It gets no session token, and nobody is told when it finds nothing or fails. */
export const geocode = (text: string): Promise<Position | undefined> => whileHere(ask(text).catch(() => undefined))

async function ask(text: string) {
  const address = geocoderUrl.replace('{key}', encodeURIComponent(mapKey)).replace('{text}', encodeURIComponent(text))
  const { msg, location } = JSON.parse((await fetchInTime(address, {})).text)
  return msg === 'ok' && location ? { longitude: location.lon, latitude: location.lat } : undefined
}
