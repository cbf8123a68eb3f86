/*
 * Shows either the user's own shortcuts, closed by a tile for editing them, or an invitation to
 * choose some above the whole menu. The number of shortcuts alone decides between the two.
 */
import type { ShortcutEntry } from '../../account/records'
import { open } from '../../core/navigation/address'
import { MenuGroups } from './MenuGroups'
import { MenuChoice, MenuTile } from './MenuTile'
import type { MenuGroup } from './menu'
import { openEntry } from './openEntry'

/** The tiles that the user keeps; whoever keeps none yet finds the whole menu. */
export const HomeTiles = ({ shortcuts, groups }: { shortcuts: ShortcutEntry[]; groups: MenuGroup[] }) =>
  shortcuts.length > 0 ? (
    <section className="home-shortcuts menu-tiles card">
      {shortcuts.map(({ dataId, name, targetUrl, appicon }) => (
        <MenuTile
          key={dataId}
          id={dataId}
          name={name}
          page={targetUrl}
          appicon={appicon}
          onClick={() => openEntry(headingOf(dataId, groups), targetUrl)}
        />
      ))}
      <MenuTile {...editor} onClick={editTiles} />
    </section>
  ) : (
    <>
      <div className="home-first-choice">
        <MenuChoice {...editor} hint="把每天用的功能放到首页" onClick={editTiles} />
      </div>
      <div>
        <MenuGroups groups={groups} />
      </div>
    </>
  )

/**
 * A shortcut carries no heading, so it is looked up by id in the menu. An id that no group lists
 * gives undefined, and the tile still opens its `targetUrl`.
 */
const headingOf = (id: string, groups: MenuGroup[]) =>
  groups.find(({ entries }) => entries.some(entry => entry.id === id))?.name

/**
 * Spread into a tile or a wide button, so both forms share name, picture and page.
 */
const editor = { id: 'addMenu', name: '常用菜单', page: 'menuManager' }
const editTiles = () => open(editor.page)
