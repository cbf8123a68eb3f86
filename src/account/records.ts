/** The store's own profile. */
export interface StoreRecord {
  /** Its phone for customers. */
  contactInformation?: string | null
  address?: string | null
  longitude?: number | string | null
  latitude?: number | string | null
  provinceName?: string | null
  cityName?: string | null
  businessLicenseCode?: string | null
  pbLicenseExpirationDate?: string | null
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
