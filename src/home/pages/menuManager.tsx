/*
 * Lets the user add and remove home page tiles, with the chosen ones above and the functions on
 * offer below. Both halves change the list through edit, which does nothing outside editing. The
 * changes live in MenuManager's state until they are saved through keepShortcuts; cancelling reads
 * the kept tiles again. While the tour's shortcut task runs, ShortcutTour takes the place of the
 * editor.
 */
import { Button, Empty } from 'antd-mobile'
import { DownOutline, UpOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { accountKeys } from '../../account/keys'
import type { ShortcutEntry } from '../../account/records'
import { back } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { Page } from '../../ui/Page'
import { editedShortcuts, keepShortcuts } from '../menu/keptShortcuts'
import { MenuCard } from '../menu/MenuGroups'
import { MenuTile } from '../menu/MenuTile'
import { holds, offeredGroups, withEntry } from '../menu/shortcuts'
import { runningTask } from '../tour/runningTask'
import { ShortcutTour } from '../tour/ShortcutTour'
import { SHORTCUT_TASK } from '../tour/tour'
import './menuManager.css'

export default () => (runningTask() === SHORTCUT_TASK ? <ShortcutTour /> : <MenuManager />)

/** Chooses the functions that stand as tiles on the home page. */
function MenuManager() {
  // Handed over as a function, so React calls it for the first render only. An empty list still
  // allows editing; a missing one means that nothing is offered, edited or saved.
  const [chosen, setChosen] = useState(editedShortcuts)
  const [isEditing, setEditing] = useState(true)
  // Made once and not touched by edits: an added function stays in its place below and only loses
  // its "add" badge.
  const [groups] = useState(() => (chosen ? offeredGroups(accountKeys.menuAllList.get() ?? []) : []))
  // change must return a list and leave the old one as it is, or React would not see a difference.
  // withEntry returns the same list for an entry already chosen, so a second tap adds nothing.
  const edit = (change: (chosen: ShortcutEntry[]) => ShortcutEntry[]) =>
    isEditing && setChosen(chosen && change(chosen))

  function save() {
    // Where nothing could be loaded, saving would forget whatever the host keeps.
    if (chosen) keepShortcuts(chosen)
    // Leaves the page even if there was no list to save.
    back()
  }
  // Stays on the page and only ends editing. Reading the kept tiles anew is what throws away the
  // unsaved changes.
  function cancel() {
    setEditing(false)
    setChosen(editedShortcuts())
  }

  // onTap removes by comparing objects, so ChosenTiles has to hand back the very shortcut it was
  // given, not a copy.
  return (
    <Page
      title="菜单管理"
      onBack={isEditing ? cancel : undefined}
      backText={isEditing ? '取消' : undefined}
      actions={
        <TitleButton onClick={isEditing ? save : () => setEditing(true)}>{isEditing ? '保存' : '管理'}</TitleButton>
      }
    >
      <ChosenTiles
        chosen={chosen ?? []}
        isEditing={isEditing}
        onTap={tapped => edit(all => all.filter(other => other !== tapped))}
      />
      <div className="menu-groups">
        {groups.map(({ id, name, entries }) => (
          <MenuCard key={id} heading={name}>
            {entries.map(entry => (
              <MenuTile
                key={entry.id}
                id={entry.id}
                name={entry.name}
                page={entry.approute}
                appicon={entry.appicon}
                badge={isEditing && !holds(chosen ?? [], entry.id) ? 'add' : undefined}
                onClick={() => edit(all => withEntry(all, entry))}
              />
            ))}
          </MenuCard>
        ))}
      </div>
    </Page>
  )
}

/**
 * Only the folding is its own state; the list belongs to the caller, and a tap is merely reported.
 * The button names the present state, 已展开 while the tiles are visible, and is left out when there
 * is nothing to fold.
 */
function ChosenTiles(props: { chosen: ShortcutEntry[]; isEditing: boolean; onTap(shortcut: ShortcutEntry): void }) {
  const { chosen, isEditing, onTap } = props
  const [isExpanded, setExpanded] = useState(true)
  return (
    <section className="card menu-group chosen-tiles">
      <header className="ends">
        <h2>首页菜单</h2>
        {chosen.length > 0 && (
          <Button size="small" fill="none" onClick={() => setExpanded(!isExpanded)}>
            已{isExpanded ? '展开' : '收起'}
            {chosen.length}个首页菜单 {isExpanded ? <UpOutline /> : <DownOutline />}
          </Button>
        )}
      </header>
      {chosen.length === 0 && <Empty imageStyle={{ width: 80 }} description="没有已添加的菜单" />}
      {isExpanded && (
        <div className="menu-tiles">
          {chosen.map(shortcut => (
            <MenuTile
              key={shortcut.dataId}
              id={shortcut.dataId}
              name={shortcut.name}
              page={shortcut.targetUrl}
              appicon={shortcut.appicon}
              badge={isEditing ? 'remove' : undefined}
              onClick={() => onTap(shortcut)}
            />
          ))}
        </div>
      )}
    </section>
  )
}
