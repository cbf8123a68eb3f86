/** What the pages around the store's profile ask of the server and tell their user. */

import { getStoreInfo } from '../../account/ownStore'
import { kept } from '../../core/keys'
import { back } from '../../core/navigation/address'
import { visitSignal } from '../../core/navigation/visit'
import { geocode, type Position } from '../../core/regions/geocoder'
import { regionOf, regionText } from '../../core/regions/regionFields'
import { getAreaListByCode } from '../../core/regions/regions'
import { $http, RequestFailure } from '../../core/servers/server'
import { isProjectVk, projectProvince } from '../../core/settings'
import { alert, loading, lostMsg, passes, success, tellInPassing, toast } from '../../core/tell'
import type { UserInfo } from '../../core/user'
import { platformCheck, type StoreCheck } from './checks'
import { firstTown, fromRegistry, lacksTown, type Place, type StoreForm } from './form'
import { isWholeLicenceNumber } from './patterns'
import type { BusinessLicenseEntity } from './records'

/** A form on screen. */
export interface Editor<Fields = StoreForm> {
  fields: Fields
  change(edited: Partial<Fields>): void
}

export const getStore = () => getStoreInfo({ lostMsg: '门店信息获取失败，请稍后重试' })

/** Saves what belongs to the profile, and leaves the page. The answer is the user as he is now, but for the store's phone. */
export async function saveProfile(
  url: string,
  data: object | null,
  done: string,
  telPhone = kept.cookieUserInfo.get()?.telPhone,
) {
  const { data: user } = await $http<UserInfo>({ url, data, loading: 'covered', lostMsg })
  if (user) kept.cookieUserInfo.set({ ...user, telPhone })
  success(done)
  back()
}

/** Asks for what only helps to fill a form: undefined when it does not come, and a refusal is not told. */
export const askForHelp = <Data>(url: string) =>
  $http<Data>({ url, loading: true, showMsg: false }).catch(reason => {
    if (!(reason instanceof RequestFailure)) throw reason
    if (!reason.answer) toast(lostMsg)
    return undefined
  })

let lookUps: Promise<unknown>[] = []

function forgetLookUps() {
  lookUps = []
}

/** Notes work that will fill the form, for its save to wait for. It ends with its page. */
function awaited(work: Promise<unknown>) {
  visitSignal().addEventListener('abort', forgetLookUps)
  lookUps.push(work.catch(() => {}))
  return work
}

/** The tap that saves has only just left a field: answers the form once what that looks up has come. */
export async function afterLookUps(form: { newest(): StoreForm | undefined }): Promise<StoreForm> {
  while (lookUps.length > 0) await loading(Promise.all(lookUps.splice(0)), { covered: true })
  return form.newest()!
}

let lastLocated = ''

export const NOT_LOCATED = '暂无详细区域数据，您任然可以保存信息'

/**
 * Moves the position to where a text is found, unless another was asked for meanwhile. It stays where it was otherwise,
 * but is that of no text any more.
 */
export async function locate(text: string, change: Editor<Place>['change']) {
  if (!text) return
  lastLocated = text
  function follow(position?: Position) {
    if (text !== lastLocated) return
    if (!position) tellInPassing(NOT_LOCATED)
    change({ ...position, foundAs: position ? text : '' })
  }
  await awaited(geocode(text).then(follow))
}

export const townOf = async (place: Pick<Place, 'countyCode' | 'townCode'>) =>
  lacksTown(place) ? firstTown(await loading(getAreaListByCode(place.countyCode), { covered: true })) : {}

interface LookUp {
  /** Stands in where the registry has none. */
  phone: string
  /** The registry's region is taken when it has this many levels at least. */
  levels: number
  /** The map follows the registry's address also where its region is not taken. */
  locatesAlways?: boolean
}

/** Fills a form from the licence registry. */
export const lookUpLicence = (editor: Editor, lookUp: LookUp) => awaited(fillFromRegistry(editor, lookUp))

async function fillFromRegistry({ fields, change }: Editor, { phone, levels, locatesAlways }: LookUp) {
  const code = fields.businessLicenseCode
  if (!isWholeLicenceNumber(code)) return
  const answer = await askForHelp<BusinessLicenseEntity>(`/Api/Store/GetBusinessLicenseEntity?code=${code}`)
  if (!answer) return
  const entry = answer.data
  if (!entry) return toast('暂无信息，请联系客服')
  if (isProjectVk && entry.provinceCode !== projectProvince) return toast('该许可证号不属于Veskar地区！')
  change(fromRegistry(entry, phone))
  const region = regionOf(entry)
  const takesRegion = region.regionId.split('/').filter(Boolean).length >= levels
  if (takesRegion || locatesAlways) locate(entry.place || regionText({ ...region, townName: '' }), change)
  if (!takesRegion) return
  change(region)
  change(await townOf(region))
}

/** Whether a form passes its checks. The first that fails is told, and may empty its field once it was read. */
export async function passesOrEmpties(checks: StoreCheck[], { fields, change }: Editor): Promise<boolean> {
  const failed = checks.find(([fails]) => fails(fields))
  if (!failed) return passes([platformCheck], fields)
  const [, text, empties] = failed
  await alert(text, '')
  if (empties) change({ [empties]: '' })
  return false
}
