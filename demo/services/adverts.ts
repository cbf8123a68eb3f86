import { type Answer, bodyOf, type Call, json, originOf } from '../http'

declare module '../ledger/world' {
  interface World {
    /** It would lie over every scenario, so a world of one's own has none. */
    showsSplash?: boolean
  }
}

const SPLASH = 'ERPAppHomePopupEA03'
const BANNER = 'ERPAppHomeBannerEA02'

/** Kind 2 leads to a page of the shop, kind 6 to a landing page. */
const adverts = [
  { planId: 1, place: SPLASH, kind: 2, path: 'huopinkucun', title: '春耕备货季', line: '看看库存，及早补货' },
  { planId: 2, place: BANNER, kind: 2, path: 'nongjizhishi', title: '农技课堂', line: '常见病虫害，一看就会讲' },
  { planId: 3, place: BANNER, kind: 6, path: '/demo/partners/landing', title: '厂家订货会', line: '复合肥早订有优惠' },
]

/** A POST asks for the adverts of a place in the store's region, a GET for a picture. */
export function answer(call: Call): Answer {
  if (call.method !== 'POST') {
    const advert = adverts.find(({ planId }) => call.path === `/${planId}.svg`)
    return { headers: { 'Content-Type': 'image/svg+xml; charset=utf-8' }, body: field(advert) }
  }
  const { adCode } = bodyOf(call)
  const offered = adverts.filter(({ place }) => place === adCode && (place !== SPLASH || call.world.showsSplash))
  const data = offered.map(({ planId, kind, path }) => ({
    planId,
    attachment: JSON.stringify([{ url: `/demo/adverts/${planId}.svg` }]),
    locationType: kind,
    locationParameter: encodeURIComponent(
      JSON.stringify({ path: kind === 2 ? path : originOf(call) + path, appletId: '', weChatId: '' }),
    ),
    planMaterialId: planId,
    adClassId: 1,
    materialId: planId,
    customerId: 1,
    groupId: 1,
  }))
  return json({ code: 1, data })
}

/** Hills under a sun, with an advert's words. */
function field({ place = BANNER, title = '', line = '' } = {}) {
  const height = place === SPLASH ? 860 : 240
  const top = height * 0.38
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 ${height}" font-family="sans-serif">
<rect width="750" height="${height}" fill="#fdf3d7"/><circle cx="630" cy="${height - 160}" r="46" fill="#f4b63f"/>
<path d="M200 ${height}Q560 ${height - 190} 750 ${height - 110}V${height}z" fill="#7dbb62"/>
<path d="M0 ${height - 36}Q380 ${height - 80} 750 ${height - 30}V${height}H0z" fill="#3d9450"/>
<g fill="#1c5a31"><text x="48" y="${top}" font-size="54" font-weight="bold">${title}</text>
<text x="48" y="${top + 52}" font-size="30">${line}</text></g></svg>`
}
