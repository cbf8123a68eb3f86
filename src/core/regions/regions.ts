/** The server's regions by code, such as "86-33". */

import { $http, Lost } from '../servers/server'
import { isProjectVk } from '../settings'
import { toast } from '../tell'
import { COUNTRY, type Region } from './regionFields'

/**
 * The regions directly below one; a county may have none. `all` is the longer list of the regional edition. Fails, and
 * tells it, when there was no answer: a list that was lost would pass for the end of the choice.
 */
export async function getAreaListByCode(code: string, all = isProjectVk): Promise<Region[]> {
  const url = `/Api/RegionInfo/${all ? 'GetByParentAll' : 'GetByParent'}?parentcode=${encodeURIComponent(code)}`
  try {
    return (await $http<Region[] | null>({ url, showMsg: false })).data ?? []
  } catch {
    toast('区域获取失败')
    throw new Lost()
  }
}

/**
 * The lists from which a path was chosen, province first. A path that ends at a county gets the
 * county's towns as well; one that ends above it gets nothing.
 */
export async function getAllAreaListByCode(path: string[], all = isProjectVk): Promise<Region[][]> {
  if (path.length < 3) return []
  const parents = [COUNTRY, ...(path.length === 3 ? path : path.slice(0, -1))]
  return Promise.all(parents.map(code => getAreaListByCode(code, all)))
}
