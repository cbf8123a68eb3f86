import type { MenuEntry } from '../src/account/records'

const entry = (id: string, name: string, approute = '', more: Partial<MenuEntry> = {}): MenuEntry => ({
  id: `R_ERP_${id}`,
  bpid: id.length > 4 ? `R_ERP_${id.slice(0, 4)}` : '',
  name,
  approute,
  sort: Number(id.slice(-3)),
  ...more,
})

/** Everything that the owner of a chain's head store may open. */
export const menu: MenuEntry[] = [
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
  entry('1006', '资金'),
  entry('1006001', '财务报表', 'caiwubaobiao'),
  entry('1007', '仓库'),
  entry('1007001', '货品库存', 'huopinkucun'),
  entry('1007002', '我的商品', 'wodeshangpin'),
  entry('1007003', '我的仓库', 'wodecangku'),
  entry('1007004', '临期提醒', 'tempGoods'),
  entry('1008', '资料'),
  entry('1008001', '会员管理', 'huiyuanguanli'),
  entry('1008002', '供应商', 'gongyingshang'),
  entry('1008006', '连锁管理', 'branchManage', { route: '/branchManage', isAllOpen: true }),
  entry('1009', '资讯'),
  entry('1009001', '农技知识', 'nongjizhishi'),
  entry('1009002', '农资新闻', 'nongzixinwen'),
  entry('1013', '充值'),
  entry('1013001', '积分充值', 'recharge'),
  entry('1015', '设置'),
  entry('1015001', '系统设置', 'shezhi'),
  entry('1021', '公告'),
]
