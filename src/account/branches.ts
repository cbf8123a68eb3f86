/** A chain of stores: the branches that its head may look at, and what a branch is allowed. */
import { useEffect, useState } from 'react'
import { kept } from '../core/keys'
import { getUrlParam } from '../core/navigation/address'
import { $http, type Request } from '../core/servers/server'
import { lostMsg } from '../core/tell'
import type { Option } from '../ui/choices/options'
import type { BranchPermissions } from './records'

export const isChainHead = () => kept.hasChain.get() !== undefined

/**
 * The id of the store that an address or a record names, and whose records can only be read. Empty for the own store.
 */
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

/** The rights of the signed-in store. What is missing is not granted. */
async function getPermissions(): Promise<May> {
  const { data } = await $http<BranchPermissions | null>({
    url: '/Api/Member/GetAll',
    data: { branchStoreId: kept.storeId.get() },
    loading: true,
    lostMsg: '',
  })
  return right => String(data?.[right]) === 'true'
}

/** What the store may do with members and their accounts: nothing until it is known, and everything as a chain's head. */
export function useMemberRights(isNeeded = true): May {
  const [may, setMay] = useState<May>(() => isChainHead)
  useEffect(() => {
    if (isNeeded && !isChainHead()) getPermissions().then(granted => setMay(() => granted))
  }, [])
  return may
}

/**
 * Whether the store may see what goods cost it: undefined until the server has answered, and hidden as long. Every page
 * asks for itself: its address may hide prices, and never grants them. What tells no cost needs no right.
 */
export function useCostRight(tellsCost = true): boolean | undefined {
  const [isGranted, setGranted] = useState(() => {
    if (!tellsCost) return true
    return getUrlParam('hiddenPrice') === null ? undefined : false
  })
  useEffect(() => {
    if (isGranted === undefined) getCostRight().then(setGranted)
  }, [])
  return isGranted
}

/** Whether the store may see what goods cost it, as a dialog finds it when it opens. A page uses `useCostRight`. */
export const getCostRight = async () => getUrlParam('hiddenPrice') === null && (await getPermissions())('isGoodsState')

/** The argument that tells the next page of a refusal. Before the answer there is nothing to tell. */
export const hiddenPrice = (showsCost?: boolean) => (showsCost === false ? 'true' : '')
