import type { StoreRecord } from '../../account/records'
import type { HoldsRegion } from '../../core/regions/regionFields'

/** What the registry of pesticide business licences holds under a number. */
export interface BusinessLicenseEntity extends HoldsRegion {
  legalPerson?: string | null
  businessName?: string | null
  /** The address. */
  place?: string | null
  contactsPhone?: string | null
  creditCode?: string | null
  contactsFax?: string | null
  corporateEmail?: string | null
  /** Date and time. */
  expiryDate?: string | null
  /** "0" is all pesticides, "1" all but the restricted ones. */
  businessScope?: string | null
}

/** A store that has registered itself in the regional edition, and waits for its review. */
export interface StoreRegistration extends StoreRecord {
  /** 1: reviewed, and no longer to be changed. */
  reviewStatus?: number | string | null
  reviewContent?: string | null
}
