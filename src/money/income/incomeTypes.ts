import type { Check } from '../../core/input/checks'
import type { IncomeTypeRecord } from './records'

export const INCOME_TYPES = '/Api/StoreInCome/GetIncomeTypeList'

/** For a new type, or for the new name of `renamed`. */
export const nameChecks = (known: IncomeTypeRecord[], renamed?: IncomeTypeRecord): Check<{ name: string }>[] => [
  [({ name }) => !name || /[%&'=]/.test(name), '请输入正确的收款类型'],
  [({ name }) => name.trim() === renamed?.name, '请输入新的收款类型'],
  [({ name }) => known.some(type => type.name === name), '此收款类型已存在'],
]
