/** What the advert service offers, and where an advert leads. */
import { addressKind } from '../../core/navigation/addressKind'
import { addSecond, readTime, timeText } from '../../core/values/time'

export interface AdvertRecord {
  planId: number | string
  /** JSON of a list of pictures, each with its `url`. */
  attachment?: string | null
  /** 1 a web page, 2 a page of ours, 3 another app, 4 a WeChat mini-program, 5 one inside our own app, 6 a landing page. */
  locationType?: number | null
  /** URI-encoded JSON of `path`, and for a mini-program `appletId` and `weChatId`. */
  locationParameter?: string | null
  planMaterialId?: number | string | null
  adClassId?: number | string | null
  materialId?: number | string | null
  customerId?: number | string | null
  groupId?: number | string | null
}

export type Advert = AdvertRecord & { picture: string }

/** The records that have a picture to show. */
export const shownAdverts = (records: unknown): Advert[] =>
  (Array.isArray(records) ? records : []).flatMap((record: AdvertRecord) => {
    const picture = readOrNothing(() => JSON.parse(record.attachment ?? '')[0].url)
    return picture && typeof picture === 'string' ? [{ ...record, picture }] : []
  })

const SPLASH_PAUSE = 3 * 3600

export function isSplashDue(lastShown: string | undefined, now: Date): boolean {
  const last = readTime(lastShown ?? '')
  return !last || timeText(now) > timeText(addSecond(last, SPLASH_PAUSE))
}

export type Link =
  { to: 'address' | 'app'; url: string } | { to: 'miniProgram'; url: string; appId?: string; wxId?: string }

/** Where a tap leads; nowhere for what is broken, unknown or unsafe. Outside the host there is only the address. */
export function linkOf(advert: AdvertRecord, isInHost: boolean): Link | undefined {
  const target = readOrNothing(() => JSON.parse(decodeURIComponent(advert.locationParameter ?? '')))
  if (typeof target?.path !== 'string') return undefined
  const url = target.path.trim()
  const kind = advert.locationType
  const address = (url: string): Link | undefined => addressKind(url) && { to: 'address', url }
  if ((kind === 3 || kind === 5) && isAppAddress(url)) return { to: 'app', url }
  if (!isInHost || kind === 1 || kind === 2 || kind === 3 || kind === 5) return address(url)
  if (kind === 4) return { to: 'miniProgram', url, appId: target.appletId, wxId: target.weChatId }
  if (kind === 6) return address(`${url}?data=${encodeURIComponent(JSON.stringify(landingData(advert)))}`)
}

/** The goods of the points mall that a site's address names. */
export const mallGoodsOf = (link?: Link): string | undefined =>
  link?.to === 'address' && addressKind(link.url) === 'site' ? link.url.match(/[?&]goodsId=([^&#]+)/)?.[1] : undefined

/** Has a scheme, and none that the web view would run or show itself. */
const isAppAddress = (url: string) =>
  /^[a-z][a-z\d+.-]*:/i.test(url) &&
  !/^(https?|javascript|vbscript|data|blob|file|filesystem|content|about|view-source):/i.test(url)

const landingData = ({ planMaterialId, adClassId, materialId, planId, customerId, groupId }: AdvertRecord) => ({
  id: planMaterialId,
  platformCode: 'P_ERP_APP',
  platformName: 'ERPAPP',
  adClassId,
  materialId,
  planId,
  customerId,
  groupId,
  customerName: '',
  adName: '',
})

function readOrNothing<Value>(read: () => Value): Value | undefined {
  try {
    return read()
  } catch {
    return undefined
  }
}
