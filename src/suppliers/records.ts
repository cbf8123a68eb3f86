import type { HoldsRegion, RegionFields } from '../core/regions/regionFields'
import type { RegisteredStoreEntry } from '../members/records'
import type { SupplierChoice } from '../stock/records'

/** The `sourceType` of a supplier that is joined by a direct link, and the `bindState` of such a link while it stands. */
export const DIRECT_LINK = 51
export const LINKED = 3

/** A firm that the store buys from. A purchase knows it by a few fields; the list and the form get some of these too. */
export interface SupplierRecord extends Omit<SupplierChoice, 'accountAmount'>, HoldsRegion {
  /** Below the region. */
  address?: string | null
  enterpriseCreditCode?: string | null
  businessLicense?: string | null
  /** Its kind, or that of the platform store it was taken from; none after a quick add or an import. */
  sourceType?: number | null
  /** The platform store that it is linked to, and that store's kind. */
  storeId?: string | null
  storeSaleType?: number | null
  /** Of a direct link. */
  bindState?: number | null
  /** May see this store's stock. */
  isLookGoods?: boolean | null
  hasBindStore?: boolean | null
  bindStoreName?: string | null
  /** The bound store, to which online purchases go. */
  bindUserId?: string | null
  /** Supplied so far. */
  totalConsumptionAmount?: number | null
  updateTimeString?: string | null
}

/** A store or a maker of the platform that a supplier is taken from. */
export type SupplierSource = Omit<RegisteredStoreEntry, 'id'> & { storeId?: string | null }

/** A registered store that was found by its name, and the text that found it. Every value is a text. */
export interface NamedStore extends RegionFields {
  queryName: string
  storeId: string
  storeName: string
  contactInformation: string
  legalPersonName: string
  address: string
  /** "null" where it is missing. */
  enterpriseCreditCode: string
}
