/*
 * Draws the menu as a drawer from the left, headed by the store and the user, with a card for each
 * group. The drawer keeps no state of its own: the caller holds `visible` and has to clear it in
 * `onClose`, or a tap on the mask leaves it open.
 */
import { Popup } from 'antd-mobile'
import type { UserInfo } from '../account/records'
import { MenuTile } from './MenuTile'
import type { MenuGroup } from './menu'
import { openEntry } from './openEntry'

interface Props {
  visible: boolean
  /**
   * May still be missing; the header then stays, with both names empty.
   */
  user?: UserInfo
  groups: MenuGroup[]
  onClose(): void
}

/** Every function of the menu, from the left edge, whatever the home page itself shows. */
export const SideMenu = ({ visible, user, groups, onClose }: Props) => (
  <Popup visible={visible} position="left" bodyClassName="home-side" onMaskClick={onClose} closeOnSwipe>
    <header>
      <strong>{user?.storeName}</strong>
      <span className="soft">{user?.userName}</span>
    </header>
    <MenuGroups groups={groups} />
  </Popup>
)

export const MenuGroups = ({ groups }: { groups: MenuGroup[] }) => (
  <>
    {groups.map(({ id, name, entries }) => (
      <section key={id} className="menu-group card">
        <h2>{name}</h2>
        <div className="menu-tiles">
          {entries.map(entry => (
            <MenuTile key={entry.id} id={entry.id} name={entry.name} onClick={() => openEntry(entry)} />
          ))}
        </div>
      </section>
    ))}
  </>
)
