import { expect, test } from 'vitest'
import { offeredTasks, taskStart } from './tour'

const menuOf = (...ids: string[]) => [
  { id: '', name: '', entries: ids.map(id => ({ id, bpid: '', name: id, approute: 'page', sort: 0 })) },
]

test.each([
  [menuOf('R_ERP_1005001', 'R_ERP_1005002'), { 2: 'R_ERP_1005001', 7: 'R_ERP_1005001', 8: 'addMenu' }],
  [menuOf('R_ERP_1005002', 'R_ERP_1004003'), { 7: 'R_ERP_1005002', 3: 'R_ERP_1004003', 8: 'addMenu' }],
])('every task that a menu is offered starts at a function of that menu', (groups, starts) => {
  const found = offeredTasks(groups).map(({ erpGuide }) => [erpGuide, taskStart(groups, erpGuide)?.id])
  expect(Object.fromEntries(found)).toEqual(starts)
})
