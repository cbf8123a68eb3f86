import type { Amount } from '../../core/values/money'

export interface IncomeTypeRecord {
  id: string
  name: string
  /** Every store has it, and none may change it. */
  isAll?: boolean | null
}

export interface IncomeRecord {
  id: string
  incomeName?: string | null
  amount?: Amount
  remark?: string | null
  createName?: string | null
  createTime?: string | null
}

export interface StoreIncomeRequest {
  /** With two decimals. */
  amount: string
  incomeId: string
  remark: string
  incomeName: string
  /** Of the payment. */
  id: string
}
