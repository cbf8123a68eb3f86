/*
 * Builds the menu as one flat list and keeps the entries that can be opened. The page names are
 * gathered once, when the module loads, from the file names under the source folders, with path
 * and extension cut off. The exported list then drops an entry whose route name matches none of
 * them. An entry without a route name passes the filter, so a heading stays even if its children
 * are dropped.
 */
import type { MenuEntry } from '../src/account/records'

/** The pages of this version. The menu names a page as soon as it exists. */
const pages = new Set(
  Object.keys(import.meta.glob('../src/*/pages/*.tsx')).map(path => path.replace(/^.*\/|\.tsx$/g, '')),
)

/**
 * Derives the tree from the digits of the id: '1004001' gets the parent R_ERP_1004 and sort 1,
 * while the four-digit '1004' gets no parent and sort 4. The last three characters must be digits,
 * or sort becomes NaN. What is passed in `more` is spread last and so wins over the derived
 * values.
 */
const entry = (id: string, name: string, approute = '', more: Partial<MenuEntry> = {}): MenuEntry => ({
  id: `R_ERP_${id}`,
  bpid: id.length > 4 ? `R_ERP_${id.slice(0, 4)}` : '',
  name,
  approute,
  sort: Number(id.slice(-3)),
  ...more,
})

/**
 * The first four digits of a child must be the id of a heading in this list, since its parent is
 * cut out of them. The ids are also written out in the rights of the seeded clerk, so a changed id
 * has to be changed there too.
 */
const entries = [
  entry('1004', '进货'),
  entry('1004001', '我要进货', 'jinhuo_wyjh_xzhp'),
  entry('1004002', '我要退货', 'jinhuo_wyth_ddsp'),
  entry('1004003', '进货单据', 'jinhuo_jinhuodanju'),
  entry('1004004', '退货单据', 'jinhuo_tuihuodanju'),
  entry('1005', '销售'),
  entry('1005001', '零售开单', 'xiaoshou_lingshou_xzhp'),
  entry('1005002', '批发开单', 'xiaoshou_pifa_xzhp'),
  entry('1005003', '销售单据', 'xiaoshou_xiaoshoudanju'),
  entry('1005004', '退货单据', 'xiaoshou_tuihuodanju'),
  entry('1005005', '零差价销售', 'xiaoshou_zeroPriceGoods_xzhy'),
  entry('1005011', '处方管理', 'prescriptionList'),
  entry('1005012', '处方销售', 'prescriptionSale'),
  entry('1005021', '零差价统计', 'zeroPriceSalesStatistics'),
  entry('1005022', '零差价分店', 'zeroPriceBranch'),
  entry('1006', '资金'),
  entry('1006001', '财务报表', 'zijin_caiwubaobiao'),
  entry('1006002', '我的帐款', 'zijin_wodezhangkuan_vip_list'),
  entry('1006003', '资金流水', 'zijin_zijinliushui'),
  entry('1007', '仓库'),
  entry('1007001', '库存表', 'huopinkucun'),
  entry('1007002', '我的商品', 'wodeshangpin'),
  entry('1007003', '仓库管理', 'wodecangku'),
  entry('1007004', '临期提醒', 'tempGoods'),
  entry('1007005', '套装管理', 'compositeGoodsManage'),
  entry('1007021', '零差价商品', 'zeroPriceGoods'),
  entry('1008', '资料'),
  entry('1008001', '会员管理', 'ziliao_huiyuanguanli'),
  entry('1008002', '供应商管理', 'ziliao_gongyingshangguanli'),
  entry('1008003', '店员管理', 'xitongshezhi_dianyuanguanli'),
  entry('1008004', '角色管理', 'xitongshezhi_jiaoseguanli'),
  // It also tells that the store is the head of a chain.
  entry('1008006', '连锁管理', 'branchManage', { route: '/branchManage', isAllOpen: true }),
  // It also tells the head of the zero-markup programme.
  entry('1008007', '零差价作物', 'zeroPriceCrop', { route: '/zeroPriceCrop' }),
  entry('1008008', '培训证明', 'storeTrainProve'),
  entry('1008009', '资质图片', 'updateStoreImage'),
  entry('1008011', '分销商管理', 'distributorManage'),
  entry('1008012', '分销商库存', 'distributorInventory'),
  entry('1008021', '积分与赊销', 'hygl'),
  entry('1008022', '会员查询', 'memberManager'),
  entry('1008023', '积分设置', 'integral_setUp'),
  entry('1009', '资讯'),
  entry('1009001', '农技知识', 'nongjizhishi'),
  entry('1009002', '农技新闻', 'nongjiNews'),
  entry('1009003', '禁用药', 'jinxian_jin'),
  entry('1009004', '限用药', 'jinxian_xian'),
  entry('1009005', '贷款产品', 'daikaun_daikuanchanpin'),
  entry('1013', '充值'),
  entry('1013001', '积分充值', 'recharge'),
  entry('1013003', '积分流水', 'scoreRecord'),
  entry('1015', '设置'),
  entry('1015001', '系统设置', 'shezhi'),
  // Reached from the settings page alone.
  entry('1015002', '系统重置'),
  entry('1015003', '小票设置', 'xiaopiao'),
  entry('1015004', '参数配置', 'systemConfig'),
  entry('1015006', '进货默认参数', 'purchaseConfig'),
  entry('1015011', '销售小票', 'xiaopiao_xiaoshou_xq'),
  entry('1015012', '退货小票', 'xiaopiao_tuihuo_xq'),
  entry('1016', '质量反馈', 'zhiliangfankui'),
  entry('1021', '公告'),
]

/** Everything that the owner of a chain's head store may open. */
export const menu = entries.filter(({ approute }) => !approute || pages.has(approute))
