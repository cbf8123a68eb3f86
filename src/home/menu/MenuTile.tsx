/*
 * Draws one function of the menu as a small tile or a wide button, both built around `MenuIcon`.
 * The icon is settled in three steps: the picture that the server names, if it has been found to
 * load; else our own symbol for the page; else the first character of the name. Whether a picture
 * loads is learned once per address and kept in `isThere`, which all tiles share, so a tile drawn
 * later gets its answer at its first render.
 */
import {
  AddOutline,
  AppstoreOutline,
  AudioOutline,
  BankcardOutline,
  BillOutline,
  CalculatorOutline,
  CalendarOutline,
  CameraOutline,
  CheckShieldOutline,
  ClockCircleOutline,
  CollectMoneyOutline,
  ContentOutline,
  CouponOutline,
  EditSOutline,
  EnvironmentOutline,
  ExclamationTriangleOutline,
  FileOutline,
  FillinOutline,
  FilterOutline,
  FlagOutline,
  FolderOutline,
  GiftOutline,
  GlobalOutline,
  HandPayCircleOutline,
  HistogramOutline,
  KeyOutline,
  LinkOutline,
  LoopOutline,
  MailOutline,
  MessageOutline,
  MinusOutline,
  PayCircleOutline,
  PhonebookOutline,
  PicturesOutline,
  PieOutline,
  ReceiptOutline,
  RedoOutline,
  ScanningOutline,
  SearchOutline,
  SendOutline,
  SetOutline,
  ShopbagOutline,
  StopOutline,
  SystemQRcodeOutline,
  TagOutline,
  TeamOutline,
  TextOutline,
  TruckOutline,
  UndoOutline,
  UnorderedListOutline,
  UserAddOutline,
  UserContactOutline,
  UserSetOutline,
} from 'antd-mobile-icons'
import { type ComponentType, useEffect, useState } from 'react'
import { readAddress } from '../../core/navigation/address'
import { topIdOf } from './menu'
import './MenuTile.css'

/** Our picture of a function by the page that it opens; others show the first character of their name. */
const icons: Record<string, ComponentType> = {
  menuManager: AddOutline,
  distinguish_plant_choice: CameraOutline,
  recipe: FillinOutline,
  mendianxinxi: EnvironmentOutline,
  dianzitaizhang: FileOutline,
  integral_setUp: GiftOutline,
  jinhuo_wyjh_xzhp: TruckOutline,
  jinhuo_wyth_ddsp: UndoOutline,
  jinhuo_jinhuodanju: ReceiptOutline,
  jinhuo_tuihuodanju: RedoOutline,
  peripheralWholesale: EnvironmentOutline,
  peripheralWholesale_orderList: BillOutline,
  manufacturerActivities: FlagOutline,
  xiaoshou_lingshou_xzhp: CollectMoneyOutline,
  xiaoshou_pifa_xzhp: CalculatorOutline,
  xiaoshou_xiaoshoudanju: BillOutline,
  xiaoshou_tuihuodanju: UndoOutline,
  xiaoshou_zeroPriceGoods_xzhy: CouponOutline,
  zeroPriceSalesStatistics: HistogramOutline,
  zeroPriceBranch: PieOutline,
  prescriptionList: FillinOutline,
  prescriptionSale: CheckShieldOutline,
  peripheryStore: ShopbagOutline,
  newIntelligentAccountingList: EditSOutline,
  recordingByOrder: AudioOutline,
  intelligentAccounting: CameraOutline,
  zijin_caiwubaobiao: HistogramOutline,
  zijin_wodezhangkuan_vip_list: PayCircleOutline,
  zijin_zijinliushui: UnorderedListOutline,
  finance2: CalculatorOutline,
  salesReport: BillOutline,
  employeeSalesStaetistics: TeamOutline,
  manageAnalysis: PieOutline,
  scanReceive: ScanningOutline,
  scanReceive_type: SetOutline,
  zijin_wodezhangkuan_vip_add: FillinOutline,
  zijin_wodezhangkuan_gys_add: TruckOutline,
  memberBalances: BankcardOutline,
  huopinkucun: UnorderedListOutline,
  wodeshangpin: ShopbagOutline,
  wodecangku: ContentOutline,
  tempGoods: ClockCircleOutline,
  compositeGoodsManage: AppstoreOutline,
  zeroPriceGoods: CouponOutline,
  ziliao_huiyuanguanli: UserContactOutline,
  ziliao_gongyingshangguanli: PhonebookOutline,
  xitongshezhi_dianyuanguanli: TeamOutline,
  xitongshezhi_jiaoseguanli: KeyOutline,
  branchManage: LinkOutline,
  zeroPriceCrop: CalendarOutline,
  storeTrainProve: CheckShieldOutline,
  updateStoreImage: PicturesOutline,
  distributorManage: SendOutline,
  distributorInventory: FolderOutline,
  hygl: CouponOutline,
  memberManager: SearchOutline,
  scoreGoodsManage: ShopbagOutline,
  scoreGoodsRecord: ReceiptOutline,
  nongjizhishi: TextOutline,
  nongjiNews: GlobalOutline,
  jinxian_jin: StopOutline,
  jinxian_xian: ExclamationTriangleOutline,
  daikaun_daikuanchanpin: BankcardOutline,
  intelligenceDiagnosis_crop: CheckShieldOutline,
  recharge: HandPayCircleOutline,
  scoreRecord: CalendarOutline,
  shezhi: SetOutline,
  xiaopiao: ReceiptOutline,
  systemConfig: FilterOutline,
  purchaseConfig: UserSetOutline,
  xiaopiao_xiaoshou_xq: TagOutline,
  xiaopiao_tuihuo_xq: LoopOutline,
  yajin_xzhp: HandPayCircleOutline,
  yajin_danju: ReceiptOutline,
  yajin_liushui: UnorderedListOutline,
  onlineSale: SendOutline,
  onlinePurchase: ShopbagOutline,
  orderErp: BillOutline,
  orderFammer: TeamOutline,
  onlineReturn: UndoOutline,
  applyDepoly: LoopOutline,
  jiehuo_jinhuo: LoopOutline,
  jiehuo_wyjh: TruckOutline,
  jiehuo_dj: ReceiptOutline,
  kucun_hsd: UnorderedListOutline,
  gfhs_capital: PayCircleOutline,
  bankCard: BankcardOutline,
  wasteStoreInfo: EnvironmentOutline,
  recovery: CalendarOutline,
  xiaohui_danju: SendOutline,
  sourcecode: SystemQRcodeOutline,
  packWasteTrace: SearchOutline,
  phoneMes: MailOutline,
  publist: TextOutline,
  zlfk: MessageOutline,
  subRetail: CollectMoneyOutline,
  subOrderList: BillOutline,
  subPurchase: TruckOutline,
  subProjectList: UnorderedListOutline,
  subFarmerApply: UserAddOutline,
  plasticFilmSubsidy: HandPayCircleOutline,
  plasticFilmSubsidyStore: EnvironmentOutline,
  zhiliangfankui: MessageOutline,
}

/**
 * What the icon needs to know, shared by the tile and the wide button. Without `page` and
 * `appicon` a function is still shown, by its initial.
 */
interface MenuFunction {
  /**
   * Besides naming the function it picks the icon's `of-…` class through `topIdOf`, so functions
   * with the same top id look alike.
   */
  id: string
  name: string
  /** The address of the page that it opens. */
  page?: string | null
  /** A picture that the server names, in the app's folder `img`. */
  appicon?: string | null
}

/** Whether the app's folder has a picture, by its address. One that it lacks is not asked for again while the shop is open. */
const isThere = new Map<string, boolean>()

/**
 * Gives true once the picture has loaded, false once it has failed, and undefined while that is
 * open or when there is no address. The caller treats the last two alike, so a tile shows its
 * substitute at once and changes at most when the picture proves to be there.
 */
function useHasCome(address: string) {
  // The value is never read; setting it merely makes this tile render again, as a change in the
  // `isThere` map alone would go unnoticed by React.
  const [, setAnswered] = useState<string>()
  useEffect(() => {
    // A stored `false` counts as known too, hence `has` and not `get`: with `get`, a missing
    // picture would be requested again by every new tile.
    if (!address || isThere.has(address)) return
    const picture = new Image()
    const answer = (has: boolean) => () => {
      // Stored before the state is set, because the render that follows reads the map. An answer
      // that comes after the tile is gone still serves later tiles.
      isThere.set(address, has)
      setAnswered(address)
    }
    picture.onload = answer(true)
    picture.onerror = answer(false)
    // Setting the address starts the load, so it comes after both handlers are in place.
    picture.src = address
  }, [address])
  // Looked up by the current address, so a late answer for an earlier address cannot put the wrong
  // picture on the tile.
  return isThere.get(address)
}

const MenuIcon = ({ id, name, page, appicon }: MenuFunction) => {
  // No separator is added, so `appicon` has to bring its own slash: `/a.png` becomes `img/a.png`.
  // The empty text stands for no picture and keeps the hook from asking.
  const address = appicon ? `img${appicon}` : ''
  // The table is keyed by page name, so only that part of the address counts. The type promises a
  // symbol for any key, yet a page that is not listed gives undefined, which is why `Icon` is
  // tested below.
  const Icon = icons[readAddress(page ?? '').page]
  // The image is put in only after a trial load has succeeded, so no broken picture appears in a
  // tile.
  return useHasCome(address) ? (
    <img className="menu-icon" src={address} alt="" />
  ) : (
    <span className={`menu-icon of-${topIdOf(id)}`} aria-hidden>
      {Icon ? <Icon /> : <span data-initial={name?.[0]} />}
    </span>
  )
}

/**
 * The tile uses `badge` and `onClick` itself and hands the rest to `MenuIcon`. A name of six or
 * more characters gets the class `long`; one of five does not.
 */
interface Props extends MenuFunction {
  /** What a tap does while the home page's tiles are chosen. */
  badge?: 'add' | 'remove'
  /**
   * The whole tile is one button and the badge a mere picture in it, so a tap on the badge arrives
   * here too.
   */
  onClick(): void
}

/** One function of the menu: its picture over its name. */
export const MenuTile = ({ badge, onClick, ...shown }: Props) => (
  <button type="button" className="menu-tile" onClick={onClick}>
    <MenuIcon {...shown} />
    <span className={shown.name?.length > 5 ? 'menu-name long' : 'menu-name'}>{shown.name}</span>
    {badge === 'add' && <AddOutline className="menu-badge" aria-label="添加" />}
    {badge === 'remove' && <MinusOutline className="menu-badge removes" aria-label="移除" />}
  </button>
)

/** One function of the menu as a wide button, with a word on what it does. */
export const MenuChoice = ({ hint, onClick, ...shown }: MenuFunction & { hint: string; onClick(): void }) => (
  <button type="button" className="menu-choice card" onClick={onClick}>
    <MenuIcon {...shown} />
    <span>
      <strong>{shown.name}</strong>
      <span className="soft">{hint}</span>
    </span>
  </button>
)
