/** The beginner's tour: what it teaches, and where each task starts. */
import type { MenuEntry } from '../../account/records'
import type { MenuGroup } from '../menu/menu'

export const SHORTCUT_TASK = '8'

/** No menu names the editor of the home page's tiles: everybody has it. */
const editor: MenuEntry = { id: 'addMenu', bpid: '', name: '常用菜单', approute: 'menuManager', sort: 0 }

/** Where tasks start: the id of a menu entry, and its page. */
const purchase = { id: 'R_ERP_1004001', page: 'jinhuo_wyjh_xzhp' }
const sale = { id: 'R_ERP_1005001', page: 'xiaoshou_lingshou_xzhp' }
const goods = { id: 'R_ERP_1007002', page: 'wodeshangpin' }
const shortcuts = { id: editor.id, page: editor.approute }

/** The pages know a task by its number `erpGuide`. */
export const tasks = [
  { label: '进 货', erpGuide: '1', start: purchase },
  { label: '零 售', erpGuide: '2', start: sale },
  { label: '批 发', erpGuide: '7', start: sale },
  { label: '进货-退货', erpGuide: '5', start: purchase },
  { label: '进货-撤销订单', erpGuide: '3', start: purchase },
  { label: '销售-零散退货', erpGuide: '4', start: sale },
  { label: '销售-撤销订单', erpGuide: '6', start: sale },
  { label: '添加快捷键', erpGuide: SHORTCUT_TASK, start: shortcuts },
  { label: '新增商品', erpGuide: '9', start: purchase },
  { label: '我的商品编辑', erpGuide: '10', start: goods },
]

/** The entry that the home page points to for a task; none where the user's menu lacks it. */
export function taskStart(groups: MenuGroup[], erpGuide: string | undefined): MenuEntry | undefined {
  const task = tasks.find(one => one.erpGuide === erpGuide)
  return [...groups.flatMap(group => group.entries), editor].find(({ id }) => id === task?.start.id)
}
