import { MenuTile } from './MenuTile'
import type { MenuGroup } from './menu'
import { openEntry } from './openEntry'

/** The functions of the menu, a card for each heading. */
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
