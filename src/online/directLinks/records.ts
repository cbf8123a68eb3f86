import type { Texts } from '../../core/records'

/** A store that may be asked for a direct link. */
export interface DirectLinkStore
  extends Texts<'storeName' | 'legalPersonName' | 'enterpriseCreditCode' | 'productionBusinessLicense'> {
  id: string
}

export const ACCEPTED = 1
export const APPLIED = 51

export interface DirectLinkApplication extends Texts<'supplierName' | 'phone' | 'address'> {
  id: string
  /** Any but the two above is a refusal. */
  state?: number | null
}
