import areas from 'virtual:pages'
import { type ComponentType, lazy } from 'react'
import { accountKeys } from '../account/keys'
import { kept } from '../core/keys'
import { readAddress } from '../core/navigation/address'

/** Every file `<area>/pages/<page>.tsx` is a page, loaded when it is opened. */
const loaders = new Map(
  [...areas].flatMap(([names, fetchTable]) =>
    names.map(page => [page, async () => (await fetchTable()).default.get(page)!()] as const),
  ),
)

export const pages = new Map<string, ComponentType>([...loaders].map(([page, load]) => [page, lazy(load)]))

let fetching = false

const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData

/** Fetches the pages of the user's menu, one after another, so that a tap finds them ready. */
export async function fetchMenuPages() {
  const menu = accountKeys.menuAllList.get()
  if (fetching || !menu || !kept.token.get() || savesData()) return
  fetching = true
  for (const { approute } of menu.flatMap(top => top.children ?? [top])) {
    await new Promise(resolve => setTimeout(resolve, 100))
    const { page } = readAddress(approute)
    const fetched = await loaders.get(page)?.()
    if (fetched) pages.set(page, fetched.default)
  }
}
