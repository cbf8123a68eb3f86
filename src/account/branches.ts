/** A chain of stores: the branches that its head may look at, and what a branch is allowed. */
import { useEffect, useState } from 'react'
import { kept } from '../core/keys'
import { $http, type Request } from '../core/servers/server'
import { lostMsg } from '../core/tell'
import type { Option } from '../ui/choices/options'
import type { BranchPermissions } from './records'

export const isChainHead = () => kept.hasChain.get() !== undefined

/** The store that an address or a record names, unless it is this one: what is its own, a store may change. */
export const otherStore = (storeId?: string | null) => (storeId === kept.storeId.get() ? '' : (storeId ?? ''))

/** The branches that this store may look at, by their store ids. */
export async function getShopInfo(tells: Pick<Request, 'showMsg' | 'lostMsg'>): Promise<Option[]> {
  const url = '/Api/BranchStore/GetBranchStoreSelect'
  const { data } = await $http<{ branchStoreId: string; branchStoreName: string }[] | null>({ url, ...tells })
  return (data ?? []).map(branch => ({ value: branch.branchStoreId, label: branch.branchStoreName }))
}

/** What a chain head chooses from: the page's own first entries, then its branches. Other stores have no choice. */
export function useBranchChoices(...first: Option[]): Option[] | undefined {
  const [branches, setBranches] = useState<Option[]>([])
  useEffect(() => {
    if (isChainHead()) getShopInfo({ lostMsg }).then(setBranches)
  }, [])
  return isChainHead() ? [...first, ...branches] : undefined
}

/** Whether the store has a right. */
export type May = (right: keyof BranchPermissions) => boolean

/** The rights of the signed-in store, for a page that waits for them. What is missing is not granted. */
export async function getPermissions(): Promise<May> {
  const { data } = await $http<BranchPermissions | null>({
    url: '/Api/Member/GetAll',
    data: { branchStoreId: kept.storeId.get() },
    loading: true,
    lostMsg: '',
  })
  return right => String(data?.[right]) === 'true'
}

/**
 * The same for a page that shows meanwhile: nothing is granted until they have come. Over members and
 * their accounts a chain head has every right unasked; whether it sees costs, every store asks.
 */
export function useBranchRights(over: 'costs' | 'members', isNeeded = true): May {
  const hasAll = over === 'members' && isChainHead()
  const [may, setMay] = useState<May>(() => () => hasAll)
  useEffect(() => {
    if (isNeeded && !hasAll) getPermissions().then(granted => setMay(() => granted))
  }, [])
  return may
}
