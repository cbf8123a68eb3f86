/** How a store becomes a service point. */
import type { StoreRecord } from '../../account/records'
import { only } from '../../core/records'

/**
 * Field and label pairs; their order is the order in which missing papers are named.
 */
const required = [
  ['enterpriseCreditCode', '统一社会信用代码'],
  ['businessLicenseCode', '生产经营许可证号'],
  ['pbLicenseExpirationDate', '许可证有效期'],
] as const

/**
 * Null, undefined and an empty string all count as missing. An empty result means that the store
 * can be registered.
 */
export const missingPapers = (store: StoreRecord) => required.filter(([field]) => !store[field]).map(([, name]) => name)

/**
 * The licence number changes its field name on the way, and the store's own id travels as
 * dataSourceId.
 */
export const servicePointOf = (store: StoreRecord) => ({
  ...only(store, 'name', 'legalPersonName', 'contactInformation', 'enterpriseCreditCode', 'pbLicenseExpirationDate'),
  ...only(store, 'regionId', 'provinceCode', 'provinceName', 'cityCode', 'cityName', 'countyCode', 'countyName'),
  ...only(store, 'townCode', 'townName', 'address', 'longitude', 'latitude'),
  productionBusinessLicense: store.businessLicenseCode,
  platformCode: 'ERP',
  dataSourceId: store.id,
})
