/*
 * Checks how ticks, the three tick states and the grants sent to the server follow from one
 * another. A small shared tree mixes shown and hidden modules; a deeper one is built for
 * sub-modules that have children of their own.
 */
import { expect, test } from 'vitest'
import type { ModuleNode } from '../records'
import { byEveryTick, byTopModules, grantedTicks, grants, tickState, toggleAll, toggleModule } from './moduleRights'

const node = (id: string, children: ModuleNode[] = [], more: Partial<ModuleNode> = {}) => ({ id, children, ...more })

/**
 * Marked as granted on purpose: hidden modules must not turn up among the ticks even then.
 */
const hidden = { isShown: false, isAuthorize: true }
const sales = node('sales', [node('retail', [], { isAuthorize: true }), node('wholesale'), node('log', [], hidden)])
const news = node('news', [node('pests', [node('rice')], { isAuthorize: true })], hidden)
/**
 * Three leaves can be ticked here: retail, wholesale and notice.
 */
const tree = [sales, node('notice'), news]

test.each([
  [[], 'unticked', 'unticked', 'unticked'],
  [['retail'], 'half', 'unticked', 'half'],
  [['retail', 'wholesale'], 'ticked', 'half', 'half'],
  [['retail', 'wholesale', 'notice'], 'ticked', 'ticked', 'ticked'],
])('%j makes its top module %s, and the whole %s by top modules, %s by every tick', (ticks, ...states) => {
  // With only retail ticked, sales is half. By top modules that gives false for both sales and
  // notice, so "unticked"; by every tick it is one of three, so "half".
  expect([tickState(sales, ticks), byTopModules(tree, ticks), byEveryTick(tree, ticks)]).toEqual(states)
})

test('a tap clears a half-ticked top module, and fills a half-ticked tree', () => {
  // Gives notice and retail, which leaves sales half-ticked.
  const some = toggleModule(node('retail'), ['notice'])
  expect(toggleModule(sales, some)).toEqual(['notice'])
  expect(toggleModule(sales, [])).toEqual(['retail', 'wholesale'])
  expect(toggleAll(tree, some)).toEqual(['retail', 'wholesale', 'notice'])
  expect(toggleAll(tree, toggleAll(tree, some))).toEqual([])
})

test('hidden modules are no ticks, yet are sent with all beneath them; a shown heading never is', () => {
  expect(grantedTicks(tree)).toEqual(['retail'])
  const sent = grants(tree, ['notice', 'wholesale']).map(grant => grant.resourceCode)
  // The order is that of the tree, not of the ticks. Sales is missing because it is shown and has
  // children.
  expect(sent).toEqual(['wholesale', 'log', 'notice', 'news', 'pests', 'rice'])
})

test.each([
  ['granted as a whole', false, ['look', 'cancel']],
  ['granted in part', true, ['look']],
])('a sub-module with children, %s, is saved with just those rights; "全选" grants all', (_, isAuthorize, sent) => {
  // With no leaf marked, the grant on documents covers look and cancel; once look is marked
  // itself, it alone counts.
  const deep = [
    node('sales', [node('documents', [node('look', [], { isAuthorize }), node('cancel')], { isAuthorize: true })]),
  ]
  const codes = (ticks: string[]) => grants(deep, ticks).map(grant => grant.resourceCode)
  expect(codes(grantedTicks(deep))).toEqual(sent)
  expect(codes(toggleAll(deep, []))).toEqual(['look', 'cancel'])
})
