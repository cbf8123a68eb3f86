import { openAddress } from '../../core/openAddress'
import { MenuTile } from './MenuTile'
import type { MenuGroup } from './menu'

/** The functions of the menu, a card for each heading. */
export const MenuGroups = ({ groups }: { groups: MenuGroup[] }) => (
  <>
    {groups.map(({ id, name, entries }) => (
      <section key={id} className="menu-group card">
        <h2>{name}</h2>
        <div className="menu-tiles">
          {entries.map(({ id, name, approute }) => (
            <MenuTile key={id} id={id} name={name} onClick={() => openAddress(approute)} />
          ))}
        </div>
      </section>
    ))}
  </>
)
