/*
 * Runs one small server answer through checkMenus, arrayToTree and getParentMenus in the order a
 * sign-in needs them: the policy switches leave first, then the rest becomes a tree, then the tree
 * becomes shortcuts.
 */
import { expect, test } from 'vitest'
import { arrayToTree, checkMenus, getParentMenus } from './menuTree'
import type { MenuEntry } from './records'

const entry = (id: string, bpid: string, sort: number): MenuEntry => ({
  id,
  bpid,
  sort,
  name: id,
  approute: `page-${id}`,
})

/** As a server sends them: children before their parents, switches among them. */
const answer = [
  entry('R_ERP_1005002', 'R_ERP_1005', 2),
  entry('R_ERP_1034005', 'R_ERP_1034', 1),
  entry('R_ERP_1005001', 'R_ERP_1005', 1),
  entry('R_ERP_1021', '', 9),
  entry('R_ERP_1005', '', 3),
]

test('the menu becomes a tree in the order of sort, without the policy switches', () => {
  const { switches, menus } = checkMenus(answer)
  expect(switches.map(({ id }) => id)).toEqual(['R_ERP_1034005'])
  const tree = arrayToTree(menus).map(top => [top.id, ...(top.children ?? []).map(child => child.id)])
  expect(tree).toEqual([['R_ERP_1005', 'R_ERP_1005001', 'R_ERP_1005002'], ['R_ERP_1021']])
})

test('a new sign-in keeps the shortcuts that were shown', () => {
  const tree = arrayToTree(checkMenus(answer).menus)
  const first = getParentMenus(tree)
  // A child's sort is its parent's followed by its own, as text: 3 and 1 give '31'. R_ERP_1021 has
  // no children, so it becomes a shortcut itself.
  expect(first.map(({ dataId, sort, isShow }) => [dataId, sort, isShow])).toEqual([
    ['R_ERP_1005001', '31', false],
    ['R_ERP_1005002', '32', false],
    ['R_ERP_1021', '9', false],
  ])
  // Only R_ERP_1005002 is in the former list, so the other two come back as undefined, not as the
  // false of a first sign-in.
  const former = [{ ...first[1], isShow: true }]
  expect(getParentMenus(tree, former).map(({ isShow }) => isShow)).toEqual([undefined, true, undefined])
})
