import { $http, type Request } from '../core/server'

export interface BranchChoice {
  branchStoreId: string
  branchStoreName: string
}

/** The branches that this store may look at. */
export async function getShopInfo(tells: Pick<Request, 'showMsg' | 'lostMsg'>): Promise<BranchChoice[]> {
  return (await $http<BranchChoice[] | null>({ url: '/Api/BranchStore/GetBranchStoreSelect', ...tells })).data ?? []
}
