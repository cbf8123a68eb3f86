import { flag, jsonText, keptEntry, list, parsedOnce, perSession, persistent, text } from '../core/storage/keyForms'
import type { MenuEntry, PolicySwitch, ShortcutEntry } from './records'

export const accountKeys = {
  ...persistent({
    // The session: written by `account/startSession.ts` at each sign-in, removed as `core/session.ts` says.
    userName: text,
    storeManPhone: jsonText,
    /** False: the store may not change its region. */
    isModifyRegion: flag,
    /** The store lies in a region of designated operation. */
    fixedPointSale: flag,
    /** Points per yuan; the points settings change it too. */
    myScore: text,
    /** The menu as it came, and as a tree. */
    tempMenus: list<MenuEntry>('id'),
    menuAllList: parsedOnce(list<MenuEntry>('id')),
    /** The regional policy switches; one is on when its id is present. */
    findFuncControl: list<PolicySwitch>('id'),
    /** The user signed in by hand; the home page asks its questions then. */
    toLogin: flag,
    /** The user signed in by WeChat, and the password that the host keeps may be another's; removed when a password signs in. */
    wxLogin: flag,
    /** User name of the payment terminal's own sign-in. */
    newLandLoginName: text,

    /** Code of the store's profit algorithm; written by the home page and by the system parameters. */
    profitAlgorithm: text,
    /** The home page shows the sales summary unless this is false; set in the system parameters. */
    sylr: flag,
  }),
  ...perSession({
    /** Written at each sign-in, for the host. */
    timeOutVisible: text,
  }),
}

/** The home shortcuts of a user; written at sign-in and by the shortcut editor. */
export const menuList = (userId: string) => keptEntry(`menuList${userId}`, list<ShortcutEntry>('dataId'))
