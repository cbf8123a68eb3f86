/*
 * Turns a sign-in answer into the stored state of a session. It first derives the menus, the
 * switches and the region from the answer, then clears a former user's storage, and then writes
 * the user's values, the menus and the flags that hang on single menu entries. The clearing stands
 * before the writes, so that nothing written here can fall to it.
 */
import { kept } from '../core/keys'
import type { ApiResult } from '../core/servers/server'
import { fixedPointRegions } from '../core/settings'
import { clearUser } from '../core/storage/keyForms'
import type { UserInfo } from '../core/user'
import { accountKeys, menuList } from './keys'
import { arrayToTree, checkMenus, getParentMenus } from './menuTree'
import type { MenuEntry } from './records'

/** The answer of every way to sign in: the user with the store, and the menu list beside it. */
export type SignInAnswer = ApiResult<UserInfo, MenuEntry[] | null> & { data: UserInfo }

/** Writes all that the pages read of a session; what the new user lacks, and what another one left, is removed. */
export function startSession({ data: user, dataExtend, token, version }: SignInAnswer) {
  const entries = dataExtend ?? []
  const { switches, menus } = checkMenus(entries)
  const tree = arrayToTree(menus)
  const find = (id: string) => entries.find(entry => entry.id === id)
  const chain = find('R_ERP_1008006')
  // The last part of the path: 'a/b/c' gives 'c', and a missing regionId gives ''.
  const region = user.regionId?.split('/').pop() ?? ''

  const formerUser = kept.userId.get()
  // The same user in another store counts as another one too. A missing storeId is compared as '',
  // the form in which it is stored below.
  if (formerUser && (formerUser !== user.userId || kept.storeId.get() !== (user.storeId ?? ''))) clearUser()
  kept.cookieUserLgoinInfo.remove()

  kept.token.set(token ?? '')
  kept.cookieUserInfo.set(user)
  kept.tobrixVersion.set(version ?? '')
  kept.userId.set(user.userId)
  accountKeys.userName.set(user.userName)
  kept.storeId.set(user.storeId ?? '')
  accountKeys.storeManPhone.set(user.storeManPhone ?? '')
  kept.regionId.set(user.regionId ?? '')
  kept.regionIdStr.set(user.regionIdStr ?? '')
  kept.isAdmin.set(user.isAdmin ?? false)
  // Unlike the two flags around it, this one counts as true when the answer lacks it.
  accountKeys.isModifyRegion.set(user.isModifyRegion ?? true)
  kept.isAccountServices.set(user.isAccountServices ?? false)
  accountKeys.myScore.set(String(user.moneyScore ?? 0))
  accountKeys.fixedPointSale.set(fixedPointRegions.some(code => region.includes(code)))

  accountKeys.tempMenus.set(entries)
  accountKeys.menuAllList.set(tree)
  accountKeys.findFuncControl.set(switches)
  const shortcuts = menuList(user.userId)
  shortcuts.set(getParentMenus(tree, shortcuts.get()))

  // An explicit false closes the chain; an entry without isAllOpen still counts as open.
  if (chain && chain.isAllOpen !== false) kept.hasChain.set(true)
  else kept.hasChain.remove()
  if (find('R_ERP_1034003')) kept.canNotSale.set(true)
  else kept.canNotSale.remove()
  // A theme that is already stored outlasts the sign-in.
  if (!kept.defaultTheme.get()) kept.defaultTheme.set('mr')
  accountKeys.timeOutVisible.set('true')
}
