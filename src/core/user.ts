import type { RegionPath } from './regions'

/** The signed-in user and the store, as sign-in answers them. */
export interface UserInfo {
  userId: string
  userName: string
  storeId: string
  storeName: string
  storePhone?: string
  storeManPhone?: string
  /** The store's contact phone; the home page fills it in. */
  telPhone?: string
  roleId?: string
  departmentName?: string
  regionId?: RegionPath
  regionIdStr?: string
  /** Owns the store. */
  isAdmin?: boolean
  /** The store has filled in its profile. */
  isRegStore?: boolean
  isModifyRegion?: boolean
  isAccountServices?: boolean
  /** Points per yuan. */
  moneyScore?: number
}
