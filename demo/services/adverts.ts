import { type Answer, bodyOf, type Call, json } from '../http'

/** One advert: a picture, and the page of the shop that it leads to. */
const advert = (planId: number, title: string, path: string) => ({
  title,
  record: {
    planId,
    attachment: JSON.stringify([{ url: `/demo/adverts/${planId}.svg` }]),
    /** The kind of link: 2 is one of the shop's own pages. */
    locationType: 2,
    locationParameter: encodeURIComponent(JSON.stringify({ path, appletId: '', weChatId: '' })),
    planMaterialId: planId,
    adClassId: 1,
    materialId: planId,
    customerId: 1,
    groupId: 1,
  },
})

/** By place: the one laid over the home page, and those that pass at its top. */
const adverts: Record<string, ReturnType<typeof advert>[]> = {
  ERPAppHomePopupEA03: [advert(1, '春耕备货，看看库存', 'huopinkucun')],
  ERPAppHomeBannerEA02: [advert(2, '新品上架，价格设好了吗', 'wodeshangpin'), advert(3, '临期商品早清理', 'tempGoods')],
}

/** A POST asks for the adverts of a place in the store's region, a GET for the picture of one. */
export function answer(call: Call): Answer {
  if (call.method === 'POST') {
    const offered = adverts[bodyOf(call).adCode]
    return json(offered ? { code: 1, data: offered.map(({ record }) => record) } : { code: 0, data: null })
  }
  const shown = Object.values(adverts)
    .flat()
    .find(({ record }) => call.path === `/${record.planId}.svg`)
  if (!shown) return { status: 404 }
  return {
    headers: { 'Content-Type': 'image/svg+xml; charset=utf-8' },
    body: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 300"><rect width="750" height="300" fill="#14784d"/><text x="375" y="168" fill="#fff" font-size="52" text-anchor="middle">${shown.title}</text></svg>`,
  }
}
