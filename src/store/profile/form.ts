/** The one form behind editing a store, filling in a new one and registering one: what it holds, and what fills it. */
import type { StoreImage, StoreRecord } from '../../account/records'
import type { Position } from '../../core/regions/geocoder'
import {
  type HoldsRegion,
  type Region,
  type RegionFields,
  regionFields,
  regionOf,
  regionText,
} from '../../core/regions/regionFields'
import { listOf, type Parts } from '../../core/values/merge'
import { dateText, readTime } from '../../core/values/time'
import { businessLicenseNameOf, REGIONAL_LICENCE_NAME } from './licenceName'
import type { BusinessLicenseEntity, StoreRegistration } from './records'

export const saleTypeNames: Record<number, string> = { 1: '零售商', 2: '批发商', 3: '批零兼营', 4: '贸易商' }

export const scopeName = (isLimited?: boolean | null) => (isLimited ? '农药(限制使用农药除外)' : '农药')

export const pictureGroups = [
  { title: '经营许可证图片上传', imageType: 1 },
  { title: '营业执照图片上传', imageType: 3 },
  { title: '门店图片上传', imageType: 4 },
  { title: '仓库图片上传', imageType: 5 },
]

const textNames = [
  'name',
  'address',
  'legalPersonName',
  'contactInformation',
  'enterpriseCreditCode',
  'businessLicenseCode',
  'businessScope',
  'clinicNumber',
  'faxNumber',
  'licensingLevel',
  'businessPlatform',
  'superiorEnterprise',
  'qualityController',
  'employeesNumber',
  'registerMoney',
  'stockArea',
  'businessArea',
  'postalCode',
  'email',
  'legalPersonEmail',
  'legalPersonIDNumber',
  'remark',
] as const

export type TextName = (typeof textNames)[number]

/** Where something lies. */
export interface Place extends RegionFields, Position {
  address: string
  /** The text by which the position was found. */
  foundAs: string
}

/** Numbers are held as they were typed, and a question that was not answered is undefined. */
export interface StoreForm extends Place, Record<TextName, string> {
  /** The record that the form began with. */
  loaded: StoreRegistration
  businessLicenseName: string
  pbLicenseExpirationDate: string
  storeSaleType: number
  isLimited?: boolean
  /** A standardised store, which has a licensing level. */
  hasBaseStore?: boolean
  isIntelnet?: boolean
  /** The store has a licence; only one that registers itself may have none. */
  hasCode: boolean
  pictures: StoreImage[]
}

/** The server keeps a number, which has lost its leading zeros. */
export const postalCodeOf = ({ postalCode }: StoreRecord) =>
  Number(postalCode) ? String(postalCode).padStart(6, '0') : ''

export function formOf(store: StoreRecord): StoreForm {
  const expiry = readTime(store.pbLicenseExpirationDate ?? '')
  const texts = Object.fromEntries(textNames.map(name => [name, String(store[name] ?? '')]))
  return {
    ...(texts as Record<TextName, string>),
    ...regionOf(store),
    loaded: store,
    postalCode: postalCodeOf(store),
    longitude: store.longitude,
    latitude: store.latitude,
    foundAs: store.address ?? '',
    businessLicenseName: businessLicenseNameOf(store.provinceCode),
    pbLicenseExpirationDate: expiry ? dateText(expiry) : '',
    storeSaleType: store.storeSaleType && store.storeSaleType in saleTypeNames ? Number(store.storeSaleType) : 0,
    isLimited: store.isLimited ?? false,
    hasBaseStore: store.licensingLevel ? true : undefined,
    isIntelnet: store.isIntelnet ?? undefined,
    hasCode: !store.businessLicenseCode?.startsWith('LS'),
    pictures: store.requestStoreImageList ?? [],
  }
}

/** An address goes with its region. */
export const addressFields: (keyof Place)[] = [...(Object.keys(regionFields([])) as (keyof RegionFields)[]), 'address']

/** How a colleague's changes come together with those of the form. */
export const profileParts: Parts<StoreForm> = {
  together: [[...addressFields, 'longitude', 'latitude', 'foundAs']],
  lists: { pictures: listOf(({ imageUrl }) => imageUrl) },
}

/** Until a store has said whether it trades on the internet, its platforms are shown and kept. */
export const neverSaid = ({ loaded }: StoreForm) => (loaded.isIntelnet ?? null) === null

/** The codes that a region has, from the province down. */
export const regionCodes = ({ provinceCode, cityCode, countyCode, townCode }: HoldsRegion) =>
  [provinceCode, cityCode, countyCode, townCode].filter((code): code is string => Boolean(code))

export const lacksTown = (region: HoldsRegion) => !region.townCode && regionCodes(region).length === 3

/** A county's first town, where it has any. */
export const firstTown = ([town]: Region[]): Partial<RegionFields> =>
  town ? { townCode: town.regionCode, townName: town.regionName } : {}

/** The detailed address begins anew with the names of a chosen region, for the user to complete. */
export const addressIn = (region: RegionFields) => (region.countyCode ? regionText(region) : region.provinceName)

/** What the licence registry tells, but for the region. `phone` stands in where it has none. */
export const fromRegistry = (entry: BusinessLicenseEntity, phone: string): Partial<StoreForm> => ({
  businessLicenseName: businessLicenseNameOf(entry.provinceCode),
  legalPersonName: entry.legalPerson ?? '',
  name: entry.businessName ?? '',
  address: entry.place ?? '',
  contactInformation: entry.contactsPhone || phone,
  enterpriseCreditCode: entry.creditCode ?? '',
  faxNumber: entry.contactsFax ?? '',
  legalPersonEmail: entry.corporateEmail ?? '',
  pbLicenseExpirationDate: entry.expiryDate?.split(' ')[0] ?? '',
  isLimited: entry.businessScope === '1',
  businessScope: ['0', '1'].includes(entry.businessScope ?? '') ? scopeName(entry.businessScope === '1') : '',
})

/** A new store begins with what is known of the user's programme unit, or else with his phone alone. */
export function newStoreForm(unit: StoreRecord | null | undefined, phone: string): StoreForm {
  const { name, legalPersonName, contactInformation, address, longitude, latitude } = unit ?? {}
  const region = regionOf(unit ?? {})
  return {
    ...formOf({ name, legalPersonName, address, longitude, latitude, ...region }),
    regionId: regionCodes(region).join('/'),
    contactInformation: contactInformation || phone,
    isLimited: unit ? true : undefined,
    businessScope: unit ? scopeName(true) : '',
    storeSaleType: 1,
    hasBaseStore: false,
    isIntelnet: false,
  }
}

export const registrationForm = (registration: StoreRegistration): StoreForm => ({
  ...formOf(registration),
  businessLicenseName: REGIONAL_LICENCE_NAME,
  // The register is never told the answer, only the platforms.
  isIntelnet: registration.businessPlatform ? true : undefined,
})
