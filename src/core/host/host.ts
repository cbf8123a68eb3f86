/**
 * The native host around the pages: its operations, offered by the object `VideZu`, and the
 * functions of the page that it calls back. `host()` is undefined outside the host, and a host of
 * an older version may lack an operation, so call them as `host()?.openCashBox?.()`.
 */
import { useEffect, useRef } from 'react'
import { visitSignal } from '../navigation/visit'
import { serviceHotline, useLocal } from '../settings'

export interface VideZu {
  /** Names the device: contains "D2_d_2n" on the desktop terminal, "newland" on the payment terminal. */
  getDeviceInfo(): string
  /** The maker, "SUNMI" for devices whose receipts are printed without asking. */
  getPinpai(): string
  getSN(): string
  getIMEI(): string
  getBanben(): string
  getAppVersion(): string
  GetIp?(): string
  /** "2" on a device with a customer display. */
  getScreenNum?(): string
  /** "2" on a counter terminal with a wide screen. */
  isWideScreen?(): string

  /** Opens the scanner, which answers through `getcode`. */
  scan(): void
  /** The scanner of the home page, which answers through `homeScanCallback`. */
  homeScan?(): void

  /** Receipts: JSON of an array of print records, of one record, of the terminal's lines. */
  print(copies: string): void
  printReturn?(copies: string): void
  hbPrint?(record: string): void
  newLandPrint?(lines: string): void
  /** Goods labels: JSON of a list for the Bluetooth printer, or one label on the built-in printer. */
  printGoodsLabel?(labels: string): void
  hbPrintBarcode?(code: string, name: string, spec: string): void
  /** True when the Bluetooth printer is ready. */
  openBlueTooth(): boolean
  selectBluetooth(): void
  SetBlueprint?(): void
  /** The name of the chosen printer, and a test page on it. */
  GetBTName?(): string
  PrintTest?(): void
  openCashBox?(): void

  /** Takes money on the payment terminal and then calls `getPayState`. */
  newLandPay?(kind: '现金' | '聚合扫码支付' | '消费', fen: number, orderId: string, reserved: string): void
  newlandTransaction?(kind: string, fen: number, orderId: string): void

  /** Shows a page, given as its text, on the customer display. */
  openSecondaryScreen?(page: string): void
  closeSecondaryScreen?(): void

  /** The identity-card reader, which answers through `onDeviceRecognizedByHS`. */
  cvrRead?(): void
  showRecordingDialog?(): void
  /** 1 landscape, 2 portrait. */
  chgOrientation?(orientation: 1 | 2): void
  phoneCall?(number: string): void
  /** JSON of the device's `adminArea`, `locality` and `subLocality`; empty where it doesn't know. */
  getLocation?(): string
  /** Opens the device's map app: at a position, or with empty texts for it at a name. */
  openMapApp?(latitude: string, longitude: string, name: string): void
  /** Begins to read the address book: JSON of the number of its entries, or empty. */
  getAddressBook?(): string
  /** JSON of its next entries, each a `name` and a `phoneNumber`; empty while none are ready. */
  sliceAddressBook?(): string

  /** The sign-in that the host keeps, as JSON of its two parts; empty without one. */
  SaveLogin?(userName: string, password: string): void
  GetLogin?(): string
  DeleteLogin(): void
  /** Signs the payment terminal in again, through `newLandAutoLogin`. */
  newLandLogin?(): void
  /** The home shortcuts that the host keeps. */
  SaveMenu?(id: string, name: string, isShow: number, page: string, parentId: string, icon: string, sort: number): void
  GetAllMenu?(): string
  DeleteMenu?(id: string): void

  WxAuth?(): void
  /** Pays through WeChat, with the parameters as the server gave them. Nothing comes back. */
  WxPay?(parameters: string): void
  /** Shares the app: 1 with a WeChat friend, 2 in the moments. */
  WxShare?(scene: 1 | 2): void
  /** Shares a link through WeChat. */
  WxShareSomething?(link: string, title: string, description: string): void
  /** Opens the service's own mini-program. */
  OpenWxSmallApp?(): void
  openMiniProgram?(path: string, appId?: string, originalId?: string): void
  /** Shares the card of a mini-program's page through WeChat. */
  shareMiniProgram?(path: string, title: string, description: string, picture: string): void
  saveImageToGallery?(address: string): void
  openBrowser?(address: string): void
  /** Opens an address in a web view of its own, which has no bridge. */
  openWebView?(address: string, loadingText: string): void
  /** Closes the web view that shows this page. */
  closeNewWebview?(): void

  chkPatch?(version: string): void
  updateApk?(): void
  startPush?(): void
  clearLocalCache?(): void
  /** Clears what the host itself keeps for the shop. */
  clearData?(): void
  onBackPress?(): void
  exit?(): void
}

/** What the host calls on the page. */
export interface HostCallbacks {
  /** A scan: the raw code, then its text. */
  getcode(code: string, text?: string): void
  homeScanCallback(text: string): void
  /** The payment terminal has taken the money. */
  getPayState(): void
  printSuc(): void
  printFail(): void
  /** The printer that was chosen. */
  getBT(name: string): void
  /** The reader of the desktop terminal: JSON of `code` ("3" for a card, "-1" for no reader) and `data`. */
  onDeviceRecognizedByHS(card: string): void
  idCardReadSuccess(card: IdCard): void
  idCardReadFail(message: string): void
  onRecordingCallback(address: string): void
  /** WeChat sign-in. */
  getOpenId(openId: string): void
  newLandAutoLogin(userName: string, password: string): void
  /** The text of a deep link that signs in. */
  smsLogin(text: string): void
  onNativePush(event: unknown): void
  onPushToken(event: unknown): void
  onPushMessage(event: unknown): void
  addPatchResult(result: string): void
  removeUpgradeFlag(): void
  refreshHome(): void
  /** The customer display has lost its page. */
  reRenderSecondaryScreen(): void
}

/** The identity-card reader of the payment terminal: reads one card and calls the page's functions of these names. */
export interface AndroidIDCardFunction {
  searchIDCard(onSuccess: 'idCardReadSuccess', onFail: 'idCardReadFail'): void
}

export interface IdCard {
  name: string
  idCardNo: string
  /** "YYYYMMDD" */
  birthday: string
  /** Who issued the card. */
  department: string
  sex: string
  avatar?: string
}

declare global {
  interface Window extends Partial<HostCallbacks> {
    VideZu?: VideZu
    AndroidIDCardFunction?: AndroidIDCardFunction
  }
}

export const host = (): VideZu | undefined => (useLocal ? window.VideZu : undefined)

/** Puts a call through to the service, whose number has hyphens where it is shown. */
export const callHotline = () => host()?.phoneCall?.(serviceHotline.split(/\D/).join(''))

export type Device = 'phone' | 'desktopTerminal' | 'paymentTerminal' | 'none'

export function device(): Device {
  const info = host()?.getDeviceInfo()
  if (info === undefined) return 'none'
  if (info.includes('newland')) return 'paymentTerminal'
  return info.includes('D2_d_2n') ? 'desktopTerminal' : 'phone'
}

/** The desktop terminal, which has a printer of its own. */
export const useD2 = device() === 'desktopTerminal'

export const hasCustomerDisplay = () => device() === 'paymentTerminal' || host()?.getScreenNum?.() === '2'

/** Offers a function to the host for as long as the whole application runs. */
export function answerHost<Name extends keyof HostCallbacks>(name: Name, answer: HostCallbacks[Name]) {
  Object.assign(window, { [name]: answer })
}

/** The visit that opened the scanner. What it answers is for that visit alone. */
let scanningFor: AbortSignal | undefined

/** Opens the scanner; it answers through the page's `getcode`. False where there is none. */
export function scan(): boolean {
  scanningFor = visitSignal()
  host()?.scan()
  return host() !== undefined
}

/**
 * Offers a function of this page to the host. It is gone with the page, and a scan that an earlier
 * page asked for reaches nobody.
 */
export function useHostCallback<Name extends keyof HostCallbacks>(name: Name, answer: HostCallbacks[Name]) {
  const latest = useRef(answer)
  latest.current = answer
  useEffect(() => {
    const callback = (...values: unknown[]) => {
      if (name === 'getcode') {
        const late = scanningFor?.aborted
        scanningFor = undefined
        if (late) return
      }
      ;(latest.current as (...values: unknown[]) => void)(...values)
    }
    Object.assign(window, { [name]: callback })
    return () => {
      if (window[name] === callback) delete window[name]
    }
  }, [name])
}
