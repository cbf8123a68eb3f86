/** Apart from `PlaceMap`, so that the library comes when a map is first shown. */
import { circleMarker, map, tileLayer } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { mapKey, mapTileUrl } from '../core/settings'

/** Fills a box with the map around a point, which is marked where `text` is given, be it empty. Returns what removes it. */
export function drawMap(box: HTMLElement, point: [north: number, east: number], zoom: number, text?: string) {
  const drawn = map(box, {
    center: point,
    zoom,
    // The wheel scrolls the page, and no link leads the web view away.
    scrollWheelZoom: false,
    attributionControl: false,
    // A zoom that is still running would end on a map that was removed.
    zoomAnimation: false,
  })
  tileLayer(mapTileUrl.replace('{key}', encodeURIComponent(mapKey))).addTo(drawn)
  const dot = circleMarker(point, { radius: 9, color: '#fff', fillColor: '#1b62c9', fillOpacity: 1 })
  if (text !== undefined) dot.addTo(drawn)
  // As an element: a text would be taken for markup.
  if (text) dot.bindPopup(Object.assign(document.createElement('span'), { textContent: text })).openPopup()
  return () => void drawn.remove()
}
