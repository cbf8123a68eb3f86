/*
 * Checks where tasks start: task 5 needs the purchase entry, which this menu lacks, while the
 * editor of task 8 is found with every menu.
 */
import { expect, test } from 'vitest'
import { taskStart } from './tour'

test.each([
  ['2', 'R_ERP_1005001'],
  ['6', 'R_ERP_1005001'],
  ['8', 'addMenu'],
  ['5', undefined],
])('the home page points for task %s to %s where the menu has a sale and no purchase', (erpGuide, id) => {
  const entries = ['R_ERP_1005001', 'R_ERP_1004002'].map(id => ({ id, bpid: '', name: id, approute: 'page', sort: 0 }))
  expect(taskStart([{ id: '', name: '', entries }], erpGuide)?.id).toBe(id)
})
