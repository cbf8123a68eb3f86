import { visitSignal } from '../../core/navigation/visit'
import { $http, orElse } from '../../core/servers/server'
import type { SupplierChoice } from '../records'

/** The suppliers that each visit of a page has been given. */
const searchGys = new WeakMap<AbortSignal, SupplierChoice[]>()

/** The suppliers ("gys") to choose from. A picker asks at its start, so that a later request that fails or brings none leaves a list. */
export async function loadGysList(): Promise<SupplierChoice[]> {
  const visit = visitSignal()
  const url = '/Api/Supplier/GetAllSupplierNameWithBalanceList'
  const answer = await $http<SupplierChoice[] | null>({ url, lostMsg: '' }).catch(orElse(undefined))
  if (answer?.data?.length) searchGys.set(visit, answer.data)
  return searchGys.get(visit) ?? []
}
