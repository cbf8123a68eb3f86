import type { BranchPermissions } from '../../account/records'

/** Another store that is bound to this one: a branch of its chain, or a distributor. */
export interface BranchRecord extends BranchPermissions {
  /** Of the binding. */
  id: string
  /** Of the bound store. */
  branchStoreId: string
  branchStoreName?: string | null
  contactName?: string | null
  contactPhone?: string | null
  /** 1 in force, 3 ended. */
  bindState?: number | null
  /** When it was last bound: day and time. */
  bindDate?: string | null
}

export const isInForce = ({ bindState }: BranchRecord) => bindState === 1

export const stateName = ({ bindState }: BranchRecord) => (bindState === 1 ? '已启用' : bindState === 3 ? '已解绑' : '')

/** A store of the platform, found by its name or its owner's phone. */
export interface FoundStore {
  id: string
  name: string | null
  storeManPhone: string | null
  legalPersonName: string | null
}

/** A switch of a binding, with its label in the dialog. */
export interface Permission {
  field: keyof BranchPermissions
  label: string
}

export const deliveryProcess: Permission = { field: 'isDistributionProcess', label: '是否开启配送流程：' }

/** What tells branches from distributors. List, dialogs and server calls are the same. */
export interface BindingKind {
  /** What such a store is called: "分店". */
  noun: string
  isChainStore: boolean
  /** Of the SMS by which its owner agrees. */
  sendType: number
  permissions: Permission[]
}
