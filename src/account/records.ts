/** The store's own profile. */
export interface StoreRecord {
  /** Its phone for customers. */
  contactInformation?: string
  address?: string
  longitude?: number | string
  latitude?: number | string
  provinceName?: string
  cityName?: string
}

/** What the head of a chain permits a store. */
export interface BranchPermissions {
  /** To see what goods cost. */
  isGoodsState?: boolean
  /** To add entries to members' accounts, and to export them. */
  isSetAccount?: boolean
  isSetAccountToExcel?: boolean
  /** To edit members, to delete one or many, and to set their credit limits. */
  isSetModify?: boolean
  isSetDelete?: boolean
  isSetDeleteAll?: boolean
  isSetCreditAmount?: boolean
  /** The branch delivers. The server takes it back as `IsDistributionProcess`. */
  isDistributionProcess?: boolean
}

/** One entry of the user's menu. Top entries are "R_ERP_10" and two digits, their children add three more. */
export interface MenuEntry {
  id: string
  /** Id of the entry above. */
  bpid: string
  name: string
  /** The page it opens. */
  approute: string
  route?: string
  appicon?: string
  sort: number
  isAllOpen?: boolean
  children?: MenuEntry[]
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
  appicon?: string
  sort: string
  isShow?: boolean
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
