import type { Amount } from '../../core/values/money'

/** The running account of a member or a supplier. */
export interface AccountSummary {
  storeMemberId: string
  storeMemberName?: string | null
  /** 1 a member, 2 a supplier. */
  storeMemberType?: number | null
  storeMemberTypeName?: string | null
  accountAmount?: Amount
}

/** Of all accounts that a query finds. */
export type AccountTotals = Partial<Record<'balanceAmount' | 'advanceAmount' | 'arrearsAmount', Amount>>

export interface AccountsAnswer extends AccountTotals {
  objectList?: AccountSummary[] | null
}

export interface CreditBillEntry {
  orderNo: string
  billType?: number | string | null
  /** Of an entry, it names the entry's type. */
  storeMemberTypeName?: string | null
  accountAmount?: Amount
  /** Settled from the prepaid balance. */
  accountDeductibleAmount?: Amount
  actualAmount?: Amount
  remark?: string | null
  createName?: string | null
  createTimeStr?: string | null
  /** The document that it came from. */
  sourceId?: string | null
}

export interface CreditBillType {
  label: string
  value: number | string
}

export interface CreditBillAddRequest {
  /** Below 0 for a refund. */
  actualAmount: number
  billType: CreditBillType['value']
  remark: string
  storeMemberId: string
  storeMemberType: number
  /** These two only on a member's existing account. Collected online, the id is the payment's. */
  id?: string
  payType?: string
}
