import type { Texts } from '../core/records'
import type { Position } from '../core/regions/geocoder'
import type { HoldsRegion } from '../core/regions/regionFields'

/** A picture of the store. Its type is 1 for the pesticide licence, 3 the business licence, 4 the shop, 5 the warehouse. */
export interface StoreImage {
  imageUrl: string
  imageType: number
}

/** The store's own profile. */
export interface StoreRecord extends HoldsRegion, Position {
  id?: string | null
  name?: string | null
  legalPersonName?: string | null
  /** Its phone for customers. */
  contactInformation?: string | null
  /** Below the region. */
  address?: string | null
  /** 1 retail, 2 wholesale, 3 both, 4 trader. */
  storeSaleType?: number | null
  /** Its points on the platform. */
  score?: number | null

  enterpriseCreditCode?: string | null
  /** The pesticide business licence: what stands before its number, the number, and its last day. */
  businessLicenseName?: string | null
  businessLicenseCode?: string | null
  pbLicenseExpirationDate?: string | null
  pbLicenseExpirationDateDisplay?: string | null
  /** May not sell pesticides of restricted use. */
  isLimited?: boolean | null
  /** What it trades in, in words. */
  businessScope?: string | null
  /** Of a standardised store. */
  licensingLevel?: string | null
  /** Trades on the internet, and where. Null until the store has said so. */
  isIntelnet?: boolean | null
  businessPlatform?: string | null
  /** Of its plant clinic; prescriptions carry it. */
  clinicNumber?: string | null
  requestStoreImageList?: StoreImage[] | null

  isChainEnterprise?: boolean | null
  /** 0 is the head store, all else a branch. */
  chainEnterpriseType?: number | null
  superiorEnterprise?: string | null
  employeesNumber?: number | null
  qualityController?: string | null
  registerMoney?: number | null
  stockArea?: number | null
  businessArea?: number | null
  faxNumber?: string | null
  postalCode?: number | string | null
  email?: string | null
  legalPersonEmail?: string | null
  legalPersonIDNumber?: string | null
  remark?: string | null
}

/** What the head of a chain permits a store. */
export interface BranchPermissions {
  /** To see what goods cost. */
  isGoodsState?: boolean | null
  /** To add entries to members' accounts, and to export them. */
  isSetAccount?: boolean | null
  isSetAccountToExcel?: boolean | null
  /** To edit members, to delete one or many, and to set their credit limits. */
  isSetModify?: boolean | null
  isSetDelete?: boolean | null
  isSetDeleteAll?: boolean | null
  isSetCreditAmount?: boolean | null
  /** The branch delivers. The server takes it back as `IsDistributionProcess`. */
  isDistributionProcess?: boolean | null
}

/** One entry of the user's menu. Top entries are "R_ERP_10" and two digits, their children add three more. */
export interface MenuEntry {
  id: string
  /** Id of the entry above. */
  bpid: string
  name: string
  /** The page it opens. */
  approute: string
  route?: string | null
  appicon?: string | null
  sort: number
  isAllOpen?: boolean | null
  children?: MenuEntry[] | null
  disabled?: boolean | null
}

/** A regional policy: a menu entry that opens nothing and is on when it is there. */
export type PolicySwitch = Pick<MenuEntry, 'id' | 'name'>

/** A tile of the home page. */
export interface ShortcutEntry {
  /** Id of its menu entry. */
  dataId: string
  name: string
  targetUrl: string
  parentId: string
  appicon?: string | null
  sort: string | number
  isShow?: boolean | null
}

/** The signed-in user's own account. */
export interface Account {
  userName: string
  /** Signs in with it. */
  phone: string
  roleName: string
  storeName: string
  isWeChatBound: boolean
}

/** The signed-in user's unit in both recycling programmes. */
export interface RecyclingPointRecord
  extends HoldsRegion,
    Position,
    Texts<'id' | 'name' | 'legalPersonName' | 'contactInformation' | 'address' | 'description'> {
  type?: number | null
  /** 1 is a primary point, 2 a central one. Only the server sets it. */
  subTag?: number | null
}
