/*
 * Checks menuGroups and shownShortcuts against one small menu, which mixes headings, entries
 * without children and entries without a page.
 */
import { expect, test } from 'vitest'
import type { MenuEntry, ShortcutEntry } from '../../account/records'
import { menuGroups, shownShortcuts } from './menu'

const entry = (id: string, approute = '', children?: MenuEntry[]): MenuEntry => ({
  id,
  bpid: '',
  name: id,
  approute,
  sort: 1,
  children,
})

/**
 * "retired" and "notices" have no page, "R_ERP_1012" has one but is left to the scan entry, and
 * "purchase" loses its only child and so its heading.
 */
const tree = [
  entry('sale', '', [entry('retired'), entry('wholesale', 'xiaoshou_pifa_xzhp'), entry('documents', 'danju')]),
  entry('notices'),
  entry('R_ERP_1012', 'scan'),
  entry('alone', 'dianzitaizhang'),
  entry('purchase', '', [entry('retired too')]),
]

test('a newcomer finds every function of his menu, and nothing that opens nothing', () => {
  const groups = menuGroups(tree).map(({ name, entries }) => [name, entries.map(({ id }) => id)])
  expect(groups).toEqual([
    ['sale', ['wholesale', 'documents']],
    ['其他', ['alone']],
  ])
})

test('tiles stand in the order of their numbers, without hidden ones and rights that were taken away', () => {
  const tile = (dataId: string, sort: string, isShow = true): ShortcutEntry => ({
    dataId,
    sort,
    isShow,
    name: dataId,
    targetUrl: 'page',
    parentId: '',
  })
  // As text "51" would come before "9", so the order proves that numbers are compared. "alone" is
  // hidden and "taken away" is not in the tree.
  const kept = [tile('documents', '51'), tile('wholesale', '9'), tile('alone', '1', false), tile('taken away', '2')]
  expect(shownShortcuts(kept, tree).map(({ dataId }) => dataId)).toEqual(['wholesale', 'documents'])
})
