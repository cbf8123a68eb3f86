import type { RegionPath } from './regions/regionFields'

/** The signed-in user and the store, as sign-in answers them. */
export interface UserInfo {
  userId: string
  userName: string
  storeId: string
  storeName: string
  storePhone?: string | null
  storeManPhone?: string | null
  /** The store's contact phone; the home page fills it in. */
  telPhone?: string | null
  roleId?: string | null
  departmentName?: string | null
  regionId?: RegionPath | null
  regionIdStr?: string | null
  /** Owns the store. */
  isAdmin?: boolean | null
  /** The store has filled in its profile. */
  isRegStore?: boolean | null
  isModifyRegion?: boolean | null
  isAccountServices?: boolean | null
  /** The store sends its buyers a text message with each sale. */
  isMsgStore?: boolean | null
  /** Points per yuan. */
  moneyScore?: number | null
}

/** A store that is not yet registered is none. */
export const hasStore = (user?: UserInfo) => Boolean(user?.storeId) && user?.isRegStore !== false
