/** Who last changed a record, and when, as the server words it. */
interface Stamped {
  createName?: string | null
  createTimeStr?: string | null
}

/** A staff account. */
export interface ClerkRecord extends Stamped {
  id: string
  /** Fixed once the clerk exists, as is the phone. */
  loginName?: string | null
  userName?: string | null
  phone?: string | null
  roleId?: string | null
  roleName?: string | null
}

/** A named set of rights; every clerk has one. */
export interface RoleRecord extends Stamped {
  id: string
  name?: string | null
}

/** A function of the shop, or a heading of some, that a role may be granted. */
export interface ModuleNode {
  id: string
  name?: string | null
  children?: ModuleNode[] | null
  /** False: not left to the user. It is granted with every save, and so is all beneath it. */
  isShown?: boolean | null
  /** In the tree of one role: that role has it. */
  isAuthorize?: boolean | null
  /** The server wants these two back as they came. */
  versionPowerList?: unknown[] | null
  versionCodeList?: unknown[] | null
}

export interface ModuleGrant {
  powerItem: ModuleNode['versionPowerList']
  resourceCode: string
  versionItem: ModuleNode['versionCodeList']
}

export interface RoleRequest {
  /** Empty for a new role. */
  id: string
  name: string
  module: ModuleGrant[]
}
