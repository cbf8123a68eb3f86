/** Members and suppliers can be bound to a store that is registered on the platform. */

import { kept } from '../core/keys'
import { open } from '../core/navigation/address'
import { $http } from '../core/servers/server'
import { bindStoreRegionCode } from '../core/settings'
import { lostMsg } from '../core/tell'
import { memberKeys } from './keys'
import type { StoreBinding } from './records'

/**
 * Looks for the code anywhere in the region id; a missing id is read as empty text so that
 * `includes` has a string to search.
 */
export const offersStoreBinding = () => (kept.regionId.get() ?? '').includes(bindStoreRegionCode)

export function openStoreBinding(binding: StoreBinding) {
  // Stored before the page opens, because the address carries only the kind of partner.
  memberKeys.bindStore.set(binding)
  open('ziliao_bindStore', binding.type === 2 ? { type: 'gys' } : { type: 'hy' })
}

export async function unbindStore({ id, type }: StoreBinding) {
  // `override` goes along for a supplier only; for a member the spread adds nothing.
  const data = { id, storeId: null, type, ...(type === 2 && { override: false }) }
  await $http({ url: '/Api/Member/BindStore', data, loading: 'covered', lostMsg })
  // Reached only when the request succeeds; a failure rejects to the caller.
  return true
}
