import { useEffect } from 'react'
import { accountKeys } from '../../account/keys'
import { open } from '../../core/navigation/address'
import { Entries } from '../../ui/Entries'
import { endTask } from '../../ui/endTask'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { menuGroups } from '../menu/menu'
import { taskStart, tasks } from '../tour/tour'

/** The tasks of the beginner's tour; the home page shows where the chosen one starts. */
export default function TourTasks() {
  const groups = menuGroups(accountKeys.menuAllList.get() ?? [])
  // The device's back key leads here out of a task, which ends it.
  useEffect(uiKeys.erpGuide.remove, [])
  function start({ erpGuide, start: { page } }: (typeof tasks)[number]) {
    uiKeys.erpGuide.set(erpGuide)
    // The home page can point to nothing that the user's menu lacks.
    open(taskStart(groups, erpGuide) ? 'index' : page)
  }
  return (
    <Page title="新手指导任务" onBack={() => endTask(false)}>
      <Entries entries={tasks.map(task => [task.label, () => start(task)])} />
    </Page>
  )
}
