import { Popup } from 'antd-mobile'
import type { UserInfo } from '../../core/user'
import { useEscape } from '../../ui/useKeys'
import { MenuGroups } from './MenuGroups'
import type { MenuGroup } from './menu'
import './SideMenu.css'

interface Props {
  visible: boolean
  user?: UserInfo
  groups: MenuGroup[]
  onClose(): void
}

/** Every function of the menu, from the left edge, whatever the home page itself shows. */
export function SideMenu({ visible, user, groups, onClose }: Props) {
  useEscape(onClose, visible)
  return (
    <Popup visible={visible} position="left" bodyClassName="home-side" onMaskClick={onClose} closeOnSwipe>
      <header>
        <strong>{user?.storeName}</strong>
        <span className="soft">{user?.userName}</span>
      </header>
      <MenuGroups groups={groups} />
    </Popup>
  )
}
