import { TabBar } from 'antd-mobile'
import { BellOutline, ContentOutline, ShopbagOutline, UnorderedListOutline } from 'antd-mobile-icons'
import { currentPage, replace } from '../core/address'
import { childIds } from './menu'

/** Pages that stand side by side, by the top entry of the menu they belong to. */
const groups = {
  R_ERP_1007: [
    { id: 'R_ERP_1007001', page: 'huopinkucun', title: '库存表', icon: <UnorderedListOutline /> },
    { id: 'R_ERP_1007002', page: 'wodeshangpin', title: '我的商品', icon: <ShopbagOutline /> },
    { id: 'R_ERP_1007003', page: 'wodecangku', title: '仓库管理', icon: <ContentOutline /> },
    { id: 'R_ERP_1007004', page: 'tempGoods', title: '临期提醒', icon: <BellOutline /> },
  ],
}

/** The bar at the foot that leads from a page to its neighbours, as far as the user's menu opens them. */
export function MenuTabs({ of }: { of: keyof typeof groups }) {
  const permitted = childIds(of)
  const tabs = groups[of].filter(tab => permitted.includes(tab.id))
  if (tabs.length === 0) return null
  return (
    <TabBar activeKey={currentPage()} onChange={page => page !== currentPage() && replace(page)}>
      {tabs.map(tab => (
        <TabBar.Item key={tab.page} title={tab.title} icon={tab.icon} />
      ))}
    </TabBar>
  )
}
