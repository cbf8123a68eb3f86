/**
 * What one page leaves for the next, and one day for another: the keys of the persistent and of the
 * per-session store. Its heading or its line says what a key holds, who writes it, and who removes it
 * if anybody does. Content of a foreign shape reads as absent. Nothing else touches the two stores.
 */
import type { MenuEntry, PolicySwitch, ShortcutEntry, UserInfo } from '../account/records'
import type { GoodsBaseRecord, GoodsPriceRecord, GoodsRecord } from '../goods/records'
import type { DistributorShortage, HomeAnswers, RegionDepositConfig } from '../home/records'
import type { MemberRecord } from '../members/records'
import type { ReceiptSetting } from '../receipts/records'
import type { Salesman } from '../sale/checkout/checkout'
import type { BrokenOff } from '../sale/payment/payment'
import type { PrescriptionRecord } from '../sale/payment/prescription'
import type { CartLine, GiftLine, SortChoice } from '../sale/records'
import type {
  GoodsTradeRecord,
  NearExpiryRow,
  StockLine,
  StockListRow,
  StockTakingRecord,
  WarehouseRecord,
} from '../stock/records'

export interface Entry<Value> {
  get(): Value | undefined
  set(value: Value): void
  remove(): void
}

/** How a value is kept as text. `read` answers undefined for what it does not know. */
interface Form<Value> {
  read(text: string): Value | undefined
  write(value: Value): string
}

const text: Form<string> = { read: kept => kept, write: value => value }

/** "true" or "false". */
const flag: Form<boolean> = {
  read: kept => (kept === 'true' ? true : kept === 'false' ? false : undefined),
  write: String,
}

const json = <Value>(fits: (value: unknown) => boolean): Form<Value> => ({
  read(kept) {
    try {
      const value = JSON.parse(kept)
      return fits(value) ? value : undefined
    } catch {
      return undefined
    }
  },
  write: value => JSON.stringify(value),
})

const list = <Item>() => json<Item[]>(Array.isArray)
const record = <Value extends object>() =>
  json<Value>(value => typeof value === 'object' && value !== null && !Array.isArray(value))

type Entries<Forms> = { [Name in keyof Forms]: Forms[Name] extends Form<infer Value> ? Entry<Value> : never }

function entry<Value>(store: Storage, name: string, form: Form<Value>): Entry<Value> {
  return {
    get() {
      const kept = store.getItem(name)
      return kept === null ? undefined : form.read(kept)
    },
    set: value => store.setItem(name, form.write(value)),
    remove: () => store.removeItem(name),
  }
}

function registry<Forms extends Record<string, Form<unknown>>>(store: Storage, forms: Forms): Entries<Forms> {
  return Object.fromEntries(
    Object.entries(forms).map(([name, form]) => [name, entry(store, name, form)]),
  ) as unknown as Entries<Forms>
}

/** The persistent store: it outlives the application. */
export const kept = registry(localStorage, {
  // The session: written by `account/startSession.ts` at each sign-in, removed as `core/session.ts` says.
  /** Bearer token of the ERP server; every answer may replace it. */
  token: text,
  /** The signed-in user and store; the home page adds the store's phone as `telPhone`. */
  cookieUserInfo: record<UserInfo>(),
  /** Left by older versions, which kept the password in the first. Only removed. */
  cookieUserLgoinInfo: text,
  powerInfo: text,
  /** Edition number of the sign-in answer. */
  tobrixVersion: text,
  userId: text,
  userName: text,
  storeId: text,
  storeManPhone: json<string>(value => typeof value === 'string'),
  /** The user owns the store. */
  isAdmin: flag,
  /** Region codes from the province down, joined by "/". */
  regionId: text,
  /** The most specific of them, or empty. */
  regionIdStr: text,
  /** False: the store may not change its region. */
  isModifyRegion: flag,
  /** A store with account services may date its documents further back. */
  isAccountServices: flag,
  /** Present for the head of a chain, removed otherwise. */
  hasChain: flag,
  /** Restricted pesticides go to real-name members only; removed otherwise. */
  canNotSale: flag,
  /** The store lies in a region of designated operation. */
  fixedPointSale: flag,
  /** Points per yuan; the points settings change it too. */
  myScore: text,
  /** The menu as it came, and as a tree. */
  tempMenus: list<MenuEntry>(),
  menuAllList: list<MenuEntry>(),
  /** The regional policy switches; one is on when its id is present. */
  findFuncControl: list<PolicySwitch>(),
  /** The user signed in by hand; the home page asks its questions then. */
  toLogin: flag,
  /** The user signed in by WeChat, and the password that the host keeps may be another's; removed when a password signs in. */
  wxLogin: flag,
  /** User name of the payment terminal's own sign-in. */
  newLandLoginName: text,
  /** "mr", unless another theme was chosen before. */
  defaultTheme: text,
  /** Token of the subsidy server, without "Bearer "; its answers replace it. */
  aspAuthToken: text,

  // This device: written by the sign-in page and by `app/push.ts`, and kept whoever signs in.
  /** The user agreed to the privacy terms; only then does the shop ask which device this is. */
  agreePrivacy: flag,
  /** What push messages reach this device by. */
  pushToken: record<{ token: string; vendor: string }>(),
  /** Push messages that were opened, by vendor and id, with the time in milliseconds. */
  openedPushes: list<{ key: string; time: number }>(),
  /** Where it was last: longitude, latitude and address. */
  BMAP_lng: text,
  BMAP_lat: text,
  BMAP_addr: record<{ province: string; city: string; district: string; street: string; streetNumber: string }>(),

  // Written by the home page at each visit.
  /** The region's deposit programme; absent where there is none. */
  regionDeposit: record<RegionDepositConfig>(),
  /** Code of the store's profit algorithm. */
  profitAlgorithm: text,
  /** Basic receipt settings: sale, sale return, purchase, purchase return. */
  saleXiaopiao: list<ReceiptSetting>(),
  tuiXiaopiao: list<ReceiptSetting>(),
  jhXiaopiao: list<ReceiptSetting>(),
  jhthXiaopiao: list<ReceiptSetting>(),
  /** The store's address, position and region names, joined by "&&". */
  address: text,

  // Reminders that the user wants no more: written by the home page, removed with the session.
  hideStockAlert: flag,
  hideTempGoodsAlert: flag,
  hideDisGoodsAlert: flag,

  // Switches of this device, set by the settings screen.
  /** The packaging-deposit switch; set by the home page too, where the region runs a programme. */
  yajinKg: flag,
  /** Scanned traceability codes are checked against the black list, and against codes already sold. */
  QRLimit: flag,
  QRSale: flag,
  /** Shows the sales summary on the home page. */
  sylr: flag,

  // The beginner's tour: written by the pages that it passes, removed by `ui/Guide.tsx`.
  isGuide: flag,
  /** Number of the running task. */
  erpGuide: text,
  /** How far the sale has come with its gift, and how many are given. */
  tjzp: text,
  zp: text,
  /** Steps of a purchase: a search, a new goods, a new supplier. */
  cx: text,
  isAddsp: text,
  isAddGys: text,
  /** One more step of it, which stays when the tour is left. */
  jhjGuide: text,

  // The store is a known unit of the recycling and the film programme: removed with the session.
  hasWasteAddress: flag,
  hasPlasticFilmSubsidyStore: flag,

  // Goods and stock.
  /** The store's own warehouses, the default one first; written by whoever loads them. */
  CKList: list<WarehouseRecord>(),
  /** The goods opened from the goods list, with its higher levels in `children`. */
  wdspDetails: record<GoodsRecord>(),
  /** The same, for other versions that look here. */
  goodsliststate: record<GoodsRecord>(),
  /** Prices of each level of the goods on the detail page, for its trade records. */
  goodsRecordInfo: list<GoodsPriceRecord>(),
  /** The goods whose comment is being written; the goods list sets it, the comment page removes it. */
  comment: record<{ id: string; goodsName: string }>(),
  /** The stock line being worked on; the packing screen writes its new stock back. */
  hpkcSelectData: record<StockListRow>(),
  /** Goods created for the purchase being written; removed with a cart that is given up. */
  addGoodsArr: text,

  // The sale.
  /** How the sale pickers order their stock, from the next load on. */
  sortStorage: record<SortChoice>(),
  /** The receipt switch, set on the checkout. */
  saleOrderPrintShow: flag,
  /** The page that the checkout last sent to the customer display. */
  secondData: text,
})

/** The per-session store: it ends with the application. */
export const session = registry(sessionStorage, {
  /** What the home page last showed; the next visit begins with it. */
  homeAnswers: record<HomeAnswers>(),
  /** Goods that a distributor runs short of, for the distribution sale to him. */
  transGoods: record<{ warnGoods: DistributorShortage['getGetStoreGoodsListEntities']; disId: string }>(),
  /** The upgrade check was made; the host has it removed to be asked again. */
  isUpgrade: flag,
  /** Set at sign-in. A page that empties this store writes it back. */
  timeOutVisible: text,
  /** Pictures of the form on screen: addresses, or records of address and type. `useUploadImg` writes and removes them. */
  uploadImg: list<unknown>(),
  /** Address of the last signature, written by its page. */
  imgPng: text,
  /** Id of the largest package level of the goods opened from the goods list, empty for one level; for other versions too. */
  dataDelId: text,
  /** Name of the goods that ran short on a sale picker; the stock screens look for it when they are opened from there. */
  dbcbGoodsName: text,
  /** The near-expiry goods, the stock-taking and the trade record whose details are shown. */
  tempGoodsDetailList: record<NearExpiryRow>(),
  pandianjiluOneData: record<StockTakingRecord>(),
  jinhuoqingkuangOneData: record<GoodsTradeRecord>(),
  jinhuoqingkuangREOneData: record<GoodsTradeRecord>(),
  xiaoshouqingkuangOneData: record<GoodsTradeRecord>(),
  xiaoshouqingkuangREOneData: record<GoodsTradeRecord>(),
  /** Lines of the smart-bookkeeping order that wants a goods chosen, and the goods that was. */
  newIntelligentAccountingListGoods: list<{ goodsId: string }>(),
  toChooseGoodsRecord: record<GoodsRecord>(),
  /** What the goods editor looks for in the goods base; the choice page rewrites it and removes it on the way back. */
  editGoodsMore: record<{ goodsName: string; goodsType: number | string }>(),
  /** What was chosen there; the editor takes it once. */
  scanListChooseGoods: record<GoodsBaseRecord>(),
  /** The goods of the goods base whose details are shown. */
  editGoodsBaseMes: record<GoodsBaseRecord>(),
  /** What the beginner's tour has put into its cart: a count, and its price. */
  obj: record<{ spsl: number; money: number }>(),
  /** The retail sale: cart and gifts. `sale/leaving.ts` removes what a sale leaves behind. */
  xs_ls_gwc: list<CartLine>(),
  xs_ls_zp: list<GiftLine>(),
  /** Chosen on the member picker; the checkout and its checks read it. */
  xs_ls_memeber: record<MemberRecord>(),
  /** Place in the history of the picker that the sale began on; its end leads back there. */
  saleStart: json<number>(Number.isInteger),
  /** Who sells: the signed-in user at each entry into a checkout, then the clerk chosen there. */
  xs_yw_memeber: record<Salesman>(),
  /** The prescription note: its crop, growth stage and pest. Removed when the sale is left or done. */
  cropName: record<{ cropName: string; classificationId: string }>(),
  growStage: json<string>(value => typeof value === 'string'),
  pestName: json<string>(value => typeof value === 'string'),
  /** A sale from a store prescription: that it runs, the prescription, and the cart made of it. */
  isPrescriptionSale: flag,
  prescriptionSaleList: record<PrescriptionRecord>(),
  prescriptionSale: list<CartLine>(),
  /** The dosing formula that is sold; the formula pages write it, the finished sale removes it. */
  myDocterId: record<{ id: string; isPublic: boolean }>(),
  /** "ok" for a sale from a dosing formula. */
  isDoc: text,
  /** The goods picked as a gift, until the gift form has taken or dropped it. */
  addZengPing: record<StockLine>(),
  /** What was last looked for to create a goods; the gift list begins with it. */
  addGoodsMes: record<{ goodsName: string }>(),
  /** The purchase cart; its lines count in `number`. */
  categoryGWC: list<{ id: string; number: number | string }>(),
  /** The cart of what goes back to a supplier, or on to another branch; and that branch. */
  categorytuihuo: list<{ goodsId: string; quantity: number | string }>(),
  chooseBranch: record<{ bindUserId: string; bindStoreName: string }>(),
})

/** The home shortcuts of a user; written at sign-in and by the shortcut editor. */
export const menuList = (userId: string) => entry(localStorage, `menuList${userId}`, list<ShortcutEntry>())

/** A payment of this store under way: kept by the checkout from before anything is sent until its end is known. */
export const openPayment = () =>
  entry(
    localStorage,
    `openPayment${kept.storeId.get() ?? ''}`,
    json<BrokenOff>(value => typeof (value as BrokenOff | null)?.phase === 'string'),
  )

/** Empties the per-session store, with the carts and choices of whoever used the shop before. */
export const clearSession = () => sessionStorage.clear()

/** Empties both stores, as clearing the cache does. */
export function clearEverything() {
  localStorage.clear()
  clearSession()
}
