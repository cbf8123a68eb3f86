/*
 * Draws the menu as one card per heading, and each tile passes its group's name along with its
 * address to `openEntry`.
 */
import type { ReactNode } from 'react'
import { MenuTile } from './MenuTile'
import type { MenuGroup } from './menu'
import { openEntry } from './openEntry'

/** The functions of the menu, a card for each heading. */
export const MenuGroups = ({ groups }: { groups: MenuGroup[] }) => (
  <div className="menu-groups">
    {groups.map(group => (
      <MenuCard key={group.id} heading={group.name}>
        {group.entries.map(entry => (
          <MenuTile
            key={entry.id}
            id={entry.id}
            name={entry.name}
            page={entry.approute}
            appicon={entry.appicon}
            onClick={() => openEntry(group.name, entry.approute)}
          />
        ))}
      </MenuCard>
    ))}
  </div>
)

/**
 * The bare frame of a card. It takes its tiles as children, so a caller can fill it with tiles
 * that behave differently on a tap.
 */
export const MenuCard = ({ heading, children }: { heading: string; children: ReactNode }) => (
  <section className="menu-group card">
    <h2>{heading}</h2>
    <div className="menu-tiles">{children}</div>
  </section>
)
