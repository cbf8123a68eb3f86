/*
 * Plays through adding one shortcut, with the choice held only in component state. Choosing the
 * example puts it in the upper card and moves the hint from the offered tile to the save button;
 * removing it leads back to the first step. Saving just finishes the task.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { finishTask, Guided, TourPage } from '../../ui/Guide'
import { MenuCard } from '../menu/MenuGroups'
import { MenuTile } from '../menu/MenuTile'

const example = { id: 'R_ERP_1007001', name: '库存表', page: 'huopinkucun' }

/** The shortcut editor in the beginner's tour: an example is chosen, and nothing is kept. */
export function ShortcutTour() {
  const [isChosen, setChosen] = useState(false)
  // Held in a variable because it is drawn inside `Guided` before the choice and bare after it.
  const offered = (
    <MenuCard heading="仓库">
      <MenuTile {...example} badge={isChosen ? undefined : 'add'} onClick={() => setChosen(true)} />
    </MenuCard>
  )
  return (
    <TourPage title="菜单管理">
      <MenuCard heading="首页菜单">
        {isChosen && <MenuTile {...example} badge="remove" onClick={() => setChosen(false)} />}
      </MenuCard>
      {isChosen ? offered : <Guided hint="点击要放到首页的功能">{offered}</Guided>}
      {isChosen && (
        <Guided hint="保存后，它就在首页上了">
          <Button block color="primary" onClick={() => finishTask('添加快捷键')}>
            保存
          </Button>
        </Guided>
      )}
    </TourPage>
  )
}
