/*
 * Shows the user's menu groups, followed by a fixed set of functions, in a panel headed by the
 * store's and the user's name. A fixed function whose page the user's groups already contain is
 * dropped before the two lists are joined. The caller decides whether the panel is there at all;
 * Escape and leaving the panel both end in onClose.
 */
import { Panel } from '../../core/Panel'
import type { UserInfo } from '../../core/user'
import { useEscape } from '../../ui/useKeys'
import { MenuGroups } from './MenuGroups'
import type { MenuGroup } from './menu'
import './SideMenu.css'

const link = (id: string, name: string, approute: string) => ({ id, name, approute, bpid: '', sort: 0 })

/** What every user may open, whether his menu names it or not. */
const forAll: MenuGroup[] = [
  {
    id: 'diagnosis',
    name: '诊单配方',
    entries: [link('recognize', '识 别', 'distinguish_plant_choice'), link('recipe', '我的配方', 'recipe')],
  },
  {
    id: 'mine',
    name: '我的信息',
    entries: [
      link('store', '门店信息', 'mendianxinxi'),
      link('ledger', '电子台账', 'dianzitaizhang'),
      link('points', '积分设置', 'integral_setUp'),
    ],
  },
]

interface Props {
  user?: UserInfo
  groups: MenuGroup[]
  onClose(): void
}

/** Every function of the menu, from the left edge, whatever the home page itself shows. */
export function SideMenu({ user, groups, onClose }: Props) {
  useEscape(onClose)
  // Pages are compared, not ids: a menu with an entry for "dianzitaizhang" takes 电子台账 out of 我的信息,
  // whatever id that entry has.
  const named = groups.flatMap(({ entries }) => entries.map(entry => entry.approute))
  // The copies leave forAll itself unchanged for the next render, and a group that has lost all
  // its entries goes, so no bare heading is left.
  const further = forAll
    .map(group => ({ ...group, entries: group.entries.filter(({ approute }) => !named.includes(approute)) }))
    .filter(({ entries }) => entries.length > 0)
  return (
    <Panel name="菜单" at="side" className="home-side" onLeave={onClose}>
      <header>
        <strong>{user?.storeName}</strong>
        <span className="soft">{user?.userName}</span>
      </header>
      <MenuGroups groups={[...groups, ...further]} />
    </Panel>
  )
}
