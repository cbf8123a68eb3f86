/** The beginner's tour: what it teaches, and where each task starts. */
import type { MenuEntry } from '../../account/records'
import { type MenuGroup, topIdOf } from '../menu/menu'

interface Task {
  label: string
  /** The pages know the task by it. */
  erpGuide: string
  /** The function it teaches, by its id in the menu. */
  teaches: string
}

export const SHORTCUT_TASK = '8'

/** No menu names the editor of the home page's tiles: everybody has it. */
const editor: MenuEntry = { id: 'addMenu', bpid: '', name: '常用菜单', approute: 'menuManager', sort: 0 }

const tasks: Task[] = [
  { label: '进 货', erpGuide: '1', teaches: 'R_ERP_1004001' },
  { label: '零 售', erpGuide: '2', teaches: 'R_ERP_1005001' },
  { label: '批 发', erpGuide: '7', teaches: 'R_ERP_1005002' },
  { label: '进货-退货', erpGuide: '5', teaches: 'R_ERP_1004002' },
  { label: '进货-撤销订单', erpGuide: '3', teaches: 'R_ERP_1004003' },
  { label: '销售-零散退货', erpGuide: '4', teaches: 'R_ERP_1005003' },
  { label: '销售-撤销订单', erpGuide: '6', teaches: 'R_ERP_1005003' },
  { label: '添加快捷键', erpGuide: SHORTCUT_TASK, teaches: editor.id },
  { label: '新增商品', erpGuide: '9', teaches: 'R_ERP_1004001' },
  { label: '我的商品编辑', erpGuide: '10', teaches: 'R_ERP_1007002' },
]

/** The entries that the home page points to, one for each group of the menu. */
const starts = ['R_ERP_1004001', 'R_ERP_1005001', 'R_ERP_1007002', editor.id]

const findEntry = (groups: MenuGroup[], id: string): MenuEntry | undefined =>
  [...groups.flatMap(group => group.entries), editor].find(entry => entry.id === id)

/** The tasks whose function the user's menu opens. */
export const offeredTasks = (groups: MenuGroup[]): Task[] => tasks.filter(({ teaches }) => findEntry(groups, teaches))

/** Where the task of this number starts; at the function itself for a user who lacks his group's first one. */
export function taskStart(groups: MenuGroup[], erpGuide: string | undefined): MenuEntry | undefined {
  const task = tasks.find(one => one.erpGuide === erpGuide)
  if (!task) return undefined
  const start = starts.find(id => topIdOf(id) === topIdOf(task.teaches) && findEntry(groups, id))
  return findEntry(groups, start ?? task.teaches)
}
