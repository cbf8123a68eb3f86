/** What the signed-in user's menu permits. */
import { kept } from '../core/keys'
import { accountKeys } from './keys'
import type { MenuEntry } from './records'

/** Ids of the entries under a top entry of the signed-in user's menu. */
export const childIds = (topId: string): string[] =>
  (accountKeys.menuAllList.get() ?? []).find(entry => entry.id === topId)?.children?.map(child => child.id) ?? []

/** An entry below the headings of the signed-in user's menu, if he has it. */
export const menuEntry = (id: string): MenuEntry | undefined =>
  (accountKeys.menuAllList.get() ?? []).flatMap(top => top.children ?? []).find(entry => entry.id === id)

/** Whether an entry of the signed-in user's menu opens this page, whatever id the server gave it. */
export const hasPage = (page: string): boolean =>
  (accountKeys.menuAllList.get() ?? []).some(top => top.children?.some(entry => entry.approute === page))

/** Who may not purchase is told of a shortage, and offered no way out through the purchase. */
export const mayPurchase = (): boolean => (accountKeys.tempMenus.get() ?? []).some(entry => entry.name === '我要进货')

/**
 * Whether the menu's top entry "资料" holds a child with this route, and with it what the store is:
 * "/branchManage" stands for the head of a chain, "/zeroPriceCrop" for the head of the zero-markup programme.
 */
export const checkMenuPermission = (route: string): boolean =>
  (accountKeys.menuAllList.get() ?? []).some(
    entry => entry.name === '资料' && entry.children?.some(child => child.route === route),
  )

/** Whether a regional policy switch is on. */
export const hasSwitch = (id: string): boolean =>
  (accountKeys.findFuncControl.get() ?? []).some(entry => entry.id === id)

/** Who has this role sees no supplier's account, and sets no credit limit for all members at once. */
export const hasRestrictedRole = () => kept.cookieUserInfo.get()?.roleId === 'R_ERP_1007'
