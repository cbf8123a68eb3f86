/** Stands in for the photos of licences, certificates and premises: a sheet with the title that is asked for. */
import type { Answer, Call } from '../http'

export const answer = ({ path }: Call): Answer => ({
  headers: { 'Content-Type': 'image/svg+xml' },
  body: `<svg xmlns="http://www.w3.org/2000/svg" width="700" height="500" viewBox="0 0 700 500">
<rect width="700" height="500" fill="#fbf6e6"/><rect x="24" y="24" width="652" height="452" fill="none" stroke="#b8923a" stroke-width="6"/>
<text x="350" y="170" font-size="48" text-anchor="middle" fill="#7a5a14">${decodeURIComponent(path).replace(/\P{L}/gu, '')}</text>
<path d="M150 250h400M150 300h400M150 350h240" stroke="#d9cba0" stroke-width="10"/>
<circle cx="520" cy="385" r="52" fill="none" stroke="#c8401a" stroke-width="6"/></svg>`,
})
