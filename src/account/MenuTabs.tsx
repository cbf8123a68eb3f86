/*
 * Draws a foot bar from a fixed table of page groups. The caller names a group, its entries are
 * narrowed to those that `menuEntry` finds, and what remains is handed to `Tabs` with the page
 * name as each tab's value. A tap on another tab passes that name to `go`, which is `replace`
 * unless the page brings its own. Nothing is kept between renders, so menu and current page are
 * looked up anew on each.
 */
import {
  BellOutline,
  BillOutline,
  ContentOutline,
  CouponOutline,
  GlobalOutline,
  HistogramOutline,
  KeyOutline,
  PayCircleOutline,
  SendOutline,
  ShopbagOutline,
  TeamOutline,
  TextOutline,
  TruckOutline,
  UndoOutline,
  UnorderedListOutline,
} from 'antd-mobile-icons'
import { currentPage, replace } from '../core/navigation/address'
import { Tabs } from '../ui/choices/Tabs'
import { menuEntry } from './menu'

/** Pages that stand side by side, by the top entry of the menu they belong to, or by their subject. */
const groups = {
  R_ERP_1004: [
    { id: 'R_ERP_1004001', page: 'jinhuo_wyjh_xzhp', title: '我要进货', icon: <ShopbagOutline /> },
    { id: 'R_ERP_1004002', page: 'jinhuo_wyth_ddsp', title: '我要退货', icon: <TruckOutline /> },
    { id: 'R_ERP_1004003', page: 'jinhuo_jinhuodanju', title: '进货单据', icon: <BillOutline /> },
    { id: 'R_ERP_1004004', page: 'jinhuo_tuihuodanju', title: '退货单据', icon: <UndoOutline /> },
  ],
  R_ERP_1005: [
    { id: 'R_ERP_1005001', page: 'xiaoshou_lingshou_xzhp', title: '零售', icon: <ShopbagOutline /> },
    { id: 'R_ERP_1005002', page: 'xiaoshou_pifa_xzhp', title: '批发', icon: <TruckOutline /> },
    { id: 'R_ERP_1005003', page: 'xiaoshou_xiaoshoudanju', title: '销售单据', icon: <BillOutline /> },
    { id: 'R_ERP_1005004', page: 'xiaoshou_tuihuodanju', title: '退货单据', icon: <UndoOutline /> },
    { id: 'R_ERP_1005005', page: 'xiaoshou_zeroPriceGoods_xzhy', title: '零差价', icon: <CouponOutline /> },
  ],
  R_ERP_1006: [
    { id: 'R_ERP_1006001', page: 'zijin_caiwubaobiao', title: '财务报表', icon: <HistogramOutline /> },
    { id: 'R_ERP_1006002', page: 'zijin_wodezhangkuan_vip_list', title: '我的帐款', icon: <PayCircleOutline /> },
    { id: 'R_ERP_1006003', page: 'zijin_zijinliushui', title: '资金流水', icon: <BillOutline /> },
  ],
  R_ERP_1007: [
    { id: 'R_ERP_1007001', page: 'huopinkucun', title: '库存表', icon: <UnorderedListOutline /> },
    { id: 'R_ERP_1007002', page: 'wodeshangpin', title: '我的商品', icon: <ShopbagOutline /> },
    { id: 'R_ERP_1007003', page: 'wodecangku', title: '仓库管理', icon: <ContentOutline /> },
    { id: 'R_ERP_1007004', page: 'tempGoods', title: '临期提醒', icon: <BellOutline /> },
  ],
  R_ERP_1008: [
    { id: 'R_ERP_1008001', page: 'ziliao_huiyuanguanli', title: '会员管理', icon: <TeamOutline /> },
    { id: 'R_ERP_1008002', page: 'ziliao_gongyingshangguanli', title: '供应商管理', icon: <TruckOutline /> },
  ],
  R_ERP_1022: [
    { id: 'R_ERP_1022002', page: 'yajin_xzhp', title: '退押金', icon: <UndoOutline /> },
    { id: 'R_ERP_1022003', page: 'yajin_danju', title: '押金单据', icon: <BillOutline /> },
    { id: 'R_ERP_1022004', page: 'yajin_liushui', title: '押金流水', icon: <UnorderedListOutline /> },
  ],
  R_ERP_1023: [
    { id: 'R_ERP_1023001', page: 'onlineSale', title: '分销配货', icon: <SendOutline /> },
    { id: 'R_ERP_1023002', page: 'onlinePurchase', title: '申请要货', icon: <ShopbagOutline /> },
    { id: 'R_ERP_1023003', page: 'orderErp', title: '我的单据', icon: <BillOutline /> },
    { id: 'R_ERP_1023003', page: 'shoppingDocuments', title: '配送单据', icon: <TruckOutline /> },
    { id: 'R_ERP_1023005', page: 'orderFammer', title: '农户单据', icon: <TeamOutline /> },
    { id: 'R_ERP_1023006', page: 'onlineReturn', title: '申请退货', icon: <UndoOutline /> },
  ],
  mall: [
    { id: 'R_ERP_1008024', page: 'scoreGoodsManage', title: '积分商城', icon: <ShopbagOutline /> },
    { id: 'R_ERP_1008025', page: 'scoreGoodsRecord', title: '兑换记录', icon: <BillOutline /> },
  ],
  staff: [
    { id: 'R_ERP_1008003', page: 'xitongshezhi_dianyuanguanli', title: '店员管理', icon: <TeamOutline /> },
    { id: 'R_ERP_1008004', page: 'xitongshezhi_jiaoseguanli', title: '角色管理', icon: <KeyOutline /> },
  ],
  R_ERP_1009: [
    { id: 'R_ERP_1009001', page: 'nongjizhishi', title: '农技知识', icon: <TextOutline /> },
    { id: 'R_ERP_1009002', page: 'nongjiNews', title: '农技新闻', icon: <GlobalOutline /> },
  ],
}

/**
 * A page that passes neither `go` nor `active` gets plain navigation and the tab of its own
 * address.
 */
interface Props {
  /**
   * Taken from the table's keys, so a new group can be named here as soon as it stands there, and
   * a misspelt one does not compile.
   */
  of: keyof typeof groups
  /** Opens a neighbour; a page with unfinished work asks first. */
  go?(page: string): void
  /** The tab that this page belongs to, where it has none of its own. */
  active?: string
}

/** The bar at the foot that leads from a page to its neighbours, as far as the user's menu opens them. */
export function MenuTabs({ of, go = replace, active = currentPage() }: Props) {
  // The tab's own id decides, not the group's key, which is why groups such as `mall` and `staff`
  // need no menu entry of that name. The table's order is kept: if only the second and third of
  // five are found, the bar shows these two in that order.
  const tabs = groups[of].filter(tab => menuEntry(tab.id))
  // No empty bar is left at the foot; a single remaining tab is still drawn.
  if (tabs.length === 0) return null
  // `active` must equal the `page` of a tab for that tab to be the chosen one. On
  // `xiaoshou_pifa_xzhp` a tap on 销售单据 calls `go('xiaoshou_xiaoshoudanju')`, while one on 批发 does
  // nothing, so the page is not opened over itself. Where a page passes a neighbour's name as
  // `active`, a tap on that neighbour does nothing either.
  return (
    <Tabs
      look="foot"
      tabs={tabs.map(({ page, title, icon }) => ({ value: page, label: title, icon }))}
      value={active}
      onChange={page => page !== active && go(page)}
    />
  )
}
