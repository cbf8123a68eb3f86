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
  SoundOutline,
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
import type { ComponentType } from 'react'
import { topIdOf } from './menu'
import './MenuTile.css'

/** The picture of a function by its id in the menu; others show the first character of their name. */
const icons: Record<string, ComponentType> = {
  addMenu: AddOutline,
  recognize: CameraOutline,
  recipe: FillinOutline,
  store: EnvironmentOutline,
  ledger: FileOutline,
  points: GiftOutline,
  R_ERP_1004: TruckOutline,
  R_ERP_1004001: TruckOutline,
  R_ERP_1004002: UndoOutline,
  R_ERP_1004003: ReceiptOutline,
  R_ERP_1004004: RedoOutline,
  R_ERP_1004031: EnvironmentOutline,
  R_ERP_1004032: BillOutline,
  R_ERP_1004041: FlagOutline,
  R_ERP_1005: CollectMoneyOutline,
  R_ERP_1005001: CollectMoneyOutline,
  R_ERP_1005002: CalculatorOutline,
  R_ERP_1005003: BillOutline,
  R_ERP_1005004: UndoOutline,
  R_ERP_1005005: CouponOutline,
  R_ERP_1005021: HistogramOutline,
  R_ERP_1005022: PieOutline,
  R_ERP_1005011: FillinOutline,
  R_ERP_1005012: CheckShieldOutline,
  R_ERP_1005031: ShopbagOutline,
  R_ERP_1005041: EditSOutline,
  R_ERP_1005042: AudioOutline,
  R_ERP_1005043: CameraOutline,
  R_ERP_1006001: HistogramOutline,
  R_ERP_1006002: PayCircleOutline,
  R_ERP_1006003: UnorderedListOutline,
  R_ERP_1006005: CalculatorOutline,
  R_ERP_1006006: BillOutline,
  R_ERP_1006007: TeamOutline,
  R_ERP_1006008: PieOutline,
  R_ERP_1006011: ScanningOutline,
  R_ERP_1006012: SetOutline,
  R_ERP_1006013: FillinOutline,
  R_ERP_1006014: TruckOutline,
  R_ERP_1006015: BankcardOutline,
  R_ERP_1007001: UnorderedListOutline,
  R_ERP_1007002: ShopbagOutline,
  R_ERP_1007003: ContentOutline,
  R_ERP_1007004: ClockCircleOutline,
  R_ERP_1007005: AppstoreOutline,
  R_ERP_1007021: CouponOutline,
  R_ERP_1008001: UserContactOutline,
  R_ERP_1008002: PhonebookOutline,
  R_ERP_1008003: TeamOutline,
  R_ERP_1008004: KeyOutline,
  R_ERP_1008006: LinkOutline,
  R_ERP_1008007: CalendarOutline,
  R_ERP_1008008: CheckShieldOutline,
  R_ERP_1008009: PicturesOutline,
  R_ERP_1008011: SendOutline,
  R_ERP_1008012: FolderOutline,
  R_ERP_1008021: CouponOutline,
  R_ERP_1008022: SearchOutline,
  R_ERP_1008023: GiftOutline,
  R_ERP_1008024: ShopbagOutline,
  R_ERP_1008025: ReceiptOutline,
  R_ERP_1009001: TextOutline,
  R_ERP_1009002: GlobalOutline,
  R_ERP_1009003: StopOutline,
  R_ERP_1009004: ExclamationTriangleOutline,
  R_ERP_1009005: BankcardOutline,
  R_ERP_1009011: CheckShieldOutline,
  R_ERP_1012: ScanningOutline,
  R_ERP_1013001: HandPayCircleOutline,
  R_ERP_1013003: CalendarOutline,
  R_ERP_1015001: SetOutline,
  R_ERP_1015003: ReceiptOutline,
  R_ERP_1015004: FilterOutline,
  R_ERP_1015006: UserSetOutline,
  R_ERP_1015011: TagOutline,
  R_ERP_1015012: LoopOutline,
  R_ERP_1022002: HandPayCircleOutline,
  R_ERP_1022003: ReceiptOutline,
  R_ERP_1022004: UnorderedListOutline,
  R_ERP_1023001: SendOutline,
  R_ERP_1023002: ShopbagOutline,
  R_ERP_1023003: BillOutline,
  R_ERP_1023005: TeamOutline,
  R_ERP_1023006: UndoOutline,
  R_ERP_1023007: LoopOutline,
  R_ERP_1024001: LoopOutline,
  R_ERP_1024002: TruckOutline,
  R_ERP_1024003: ReceiptOutline,
  R_ERP_1024004: UnorderedListOutline,
  R_ERP_1024005: PayCircleOutline,
  R_ERP_1024006: BankcardOutline,
  R_ERP_1024007: EnvironmentOutline,
  R_ERP_1024011: CalendarOutline,
  R_ERP_1024021: SendOutline,
  R_ERP_1024022: SystemQRcodeOutline,
  R_ERP_1024023: SearchOutline,
  R_ERP_1025001: MailOutline,
  R_ERP_1025002: TextOutline,
  R_ERP_1025003: MessageOutline,
  R_ERP_1028001: CollectMoneyOutline,
  R_ERP_1028002: BillOutline,
  R_ERP_1028003: TruckOutline,
  R_ERP_1028004: UnorderedListOutline,
  R_ERP_1028005: UserAddOutline,
  R_ERP_1028011: HandPayCircleOutline,
  R_ERP_1028012: EnvironmentOutline,
  R_ERP_1016: MessageOutline,
  R_ERP_1021: SoundOutline,
}

const MenuIcon = ({ id, name }: { id: string; name: string }) => {
  const Icon = icons[id]
  return (
    <span className={`menu-icon of-${topIdOf(id)}`} aria-hidden>
      {Icon ? <Icon /> : <span data-initial={name?.[0]} />}
    </span>
  )
}

interface Props {
  id: string
  name: string
  /** What a tap does while the home page's tiles are chosen. */
  badge?: 'add' | 'remove'
  onClick(): void
}

/** One function of the menu: its picture over its name. */
export const MenuTile = ({ id, name, badge, onClick }: Props) => (
  <button type="button" className="menu-tile" onClick={onClick}>
    <MenuIcon id={id} name={name} />
    <span className={name?.length > 5 ? 'menu-name long' : 'menu-name'}>{name}</span>
    {badge === 'add' && <AddOutline className="menu-badge" aria-label="添加" />}
    {badge === 'remove' && <MinusOutline className="menu-badge removes" aria-label="移除" />}
  </button>
)

/** One function of the menu as a wide button, with a word on what it does. */
export const MenuChoice = (props: { id: string; name: string; hint: string; onClick(): void }) => (
  <button type="button" className="menu-choice card" onClick={props.onClick}>
    <MenuIcon id={props.id} name={props.name} />
    <span>
      <strong>{props.name}</strong>
      <span className="soft">{props.hint}</span>
    </span>
  </button>
)
