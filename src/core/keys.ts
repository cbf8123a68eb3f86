/** The keys of the session and of the device. Each area declares its own in its `keys.ts`. */
import { flag, persistent, perUser, record, text } from './storage/keyForms'
import type { UserInfo } from './user'

export const kept = persistent({
  // The session: written by `account/startSession.ts` at each sign-in, removed as `core/session.ts` says.
  /** Bearer token of the ERP server; its answers may replace it. */
  token: text,
  /** The signed-in user and store; the home page adds the store's phone as `telPhone`. */
  cookieUserInfo: record<UserInfo>('userId'),
  /** Written by no page, and removed with the session: the first may hold a password. */
  cookieUserLgoinInfo: text,
  powerInfo: text,
  /** Edition number of the sign-in answer. */
  tobrixVersion: text,
  userId: text,
  storeId: text,
  /** The user owns the store. */
  isAdmin: flag,
  /** Region codes from the province down, joined by "/". */
  regionId: text,
  /** The most specific of them, or empty. */
  regionIdStr: text,
  /** A store with account services may date its documents further back. */
  isAccountServices: flag,
  /** Present for the head of a chain, removed otherwise. */
  hasChain: flag,
  /** Restricted pesticides go to real-name members only; removed otherwise. */
  canNotSale: flag,
  /** "mr", unless another theme was chosen before. */
  defaultTheme: text,

  // This device: kept whoever signs in.
  /** The user agreed to the privacy terms; only then does the shop ask which device this is. */
  agreePrivacy: flag,
  /** Where it was found: longitude, latitude and address. Written by no page, and only removed. */
  BMAP_lng: text,
  BMAP_lat: text,
  BMAP_addr: record<{ province: string; city: string; district: string; street: string; streetNumber: string }>(
    'province',
  ),
})

/** Reminders that the user wants no more, or no more today: written by the home page, removed with the session, and with a change of user. */
export const hiddenReminders = perUser({
  toldReminders: record<{ day: string; ids: string[] }>('day', 'ids'),
  hideStockAlert: flag,
  hideTempGoodsAlert: flag,
  hideDisGoodsAlert: flag,
})

/** The user has a unit in the recycling and in the film programme: removed with the session, and with a change of user. */
export const unitFlags = perUser({
  hasWasteAddress: flag,
  hasPlasticFilmSubsidyStore: flag,
})

/** The session with the subsidy server: it goes with every other session, and with a change of user or store. */
export const subsidySession = perUser({
  /** Its token, without "Bearer "; its answers replace it. */
  aspAuthToken: text,
  /** The store's id there, as a service point. */
  organizationId: text,
})
