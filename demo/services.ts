/** The small servers beside the ERP: versions, push tokens, usage events, the two agreements and adverts. */
import { createDecipheriv } from 'node:crypto'
import { type Answer, type Call, json } from './http'

const bodyOf = ({ body }: Call) => JSON.parse(body.toString())

/** No version is newer than the one that runs, unless a test says so. */
export function answerVersions(call: Call): Answer {
  if (call.path.endsWith('/UpgradeVersionResult')) call.world.sent.push({ to: 'versions', body: bodyOf(call) })
  return json({ Code: 1, Data: call.path.endsWith('/GetUpgradeVersion') ? call.world.newerVersion : null })
}

export function answerPushTokens(call: Call): Answer {
  if (call.headers.eoptoken !== 'demo-eop') return json({ Code: 0 }, 401)
  call.world.sent.push({ to: 'crm', body: bodyOf(call) })
  return json({ Code: 1 })
}

/** Usage events come enciphered: the initial vector, then the text, in Base64. */
export function answerUsage(call: Call): Answer {
  const bytes = Buffer.from(bodyOf(call).data, 'base64')
  const decipher = createDecipheriv('aes-128-cbc', 'demo-usage-key-1', bytes.subarray(0, 16))
  const event = Buffer.concat([decipher.update(bytes.subarray(16)), decipher.final()]).toString()
  call.world.sent.push({ to: 'usage', body: JSON.parse(event) })
  return json({ code: 1 })
}

export function answerAgreements({ path }: Call): Answer {
  const title = path.includes('privacy') ? '隐私政策' : '用户服务协议'
  return {
    headers: { 'Content-Type': 'text/html; charset=utf-8' },
    body: `<!doctype html><title>${title}</title><h3>${title}</h3><p>这是演示用的${title}。</p>`,
  }
}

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
export function answerAdverts(call: Call): Answer {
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
