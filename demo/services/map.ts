/** The map service: plain tiles, and a geocoder that knows the counties of the demo world. */
import { type Answer, type Call, json } from '../http'

/** The first name that a text holds decides, so the smaller places stand first. */
const places: [name: string, lon: number, lat: number][] = [
  ['径山', 119.83, 30.37],
  ['瓶窑', 119.96, 30.39],
  ['余杭', 119.98, 30.27],
  ['萧山', 120.26, 30.18],
  ['桐庐', 119.69, 29.79],
  ['德清', 119.98, 30.54],
  ['安吉', 119.68, 30.64],
  ['吴江', 120.65, 31.14],
  ['张家港', 120.56, 31.88],
  ['高邮', 119.46, 32.78],
  ['句容', 119.17, 31.95],
  ['宁乡', 112.55, 28.28],
  ['长沙', 113.08, 28.25],
  ['Veskar', 120.15, 30.27],
]

const tile = `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><rect width="256" height="256" fill="#e9efe0"/>
<path d="M0 200c80-40 170 40 256 0" fill="none" stroke="#b9d7ea" stroke-width="12"/>
<path d="M0 70h256M90 0v256M200 70v90H90" fill="none" stroke="#fff" stroke-width="7"/></svg>`

export function answer({ path, query }: Call): Answer {
  if (query.get('key') !== 'demo-map') return { status: 403 }
  if (path.startsWith('/tiles/')) return { headers: { 'Content-Type': 'image/svg+xml' }, body: tile }
  const place = places.find(([name]) => query.get('text')?.includes(name))
  return json(place ? { msg: 'ok', location: { lon: place[1], lat: place[2] } } : { msg: '无结果' })
}
