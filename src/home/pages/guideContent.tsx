import { List } from 'antd-mobile'
import { useEffect } from 'react'
import { accountKeys } from '../../account/keys'
import { open } from '../../core/navigation/address'
import { endTask } from '../../ui/endTask'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { menuGroups } from '../menu/menu'
import { offeredTasks } from '../tour/tour'

/** The tasks of the beginner's tour; the home page shows where the chosen one starts. */
export default function TourTasks() {
  const tasks = offeredTasks(menuGroups(accountKeys.menuAllList.get() ?? []))
  // The device's back key leads here out of a task, which ends it.
  useEffect(uiKeys.erpGuide.remove, [])
  function start(erpGuide: string) {
    uiKeys.erpGuide.set(erpGuide)
    open('index')
  }
  return (
    <Page title="新手指导任务" onBack={() => endTask(false)}>
      <List>
        {tasks.map(({ label, erpGuide }) => (
          <List.Item key={erpGuide} onClick={() => start(erpGuide)}>
            {label}
          </List.Item>
        ))}
      </List>
    </Page>
  )
}
