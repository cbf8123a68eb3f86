/*
 * Checks the crop rules on small made-up lines: which goods are listed, how a stored crop finds
 * its line again, what remains after a deletion, and when an order is held back. Goods use their
 * id as name and base goods too, so expected values can be read straight from the ids.
 */
import { expect, test } from 'vitest'
import type { GiftLine } from '../../cart/records'
import type { CartLine } from '../records'
import {
  type AskedLine,
  type CropPolicies,
  enteredCrop,
  firstCrop,
  listedLines,
  missingCrops,
  type OrderedGoods,
  orderedCrop,
  withoutGift,
  withoutLine,
} from './application'

const goods = (id: string, more = {}) =>
  ({ id, baseGoodsId: id, goodsName: id, specifications: '瓶', goodsType: 1, ...more }) as CartLine
const gift = (id: string, more = {}) => goods(id, { isGift: true, ...more }) as unknown as GiftLine
/**
 * Parts carry the id of their suit in `goodsSuitId`, by which the same goods are told apart in two
 * suits.
 */
const suit = (id: string, ...parts: string[]) =>
  goods(id, { goodsSuitList: parts.map(part => goods(part, { goodsSuitId: id })) })
const ordered = (goodsId: string, more = {}): OrderedGoods => ({
  goodsId,
  specifications: '瓶',
  goodsType: 1,
  goodsSuitId: '',
  ...more,
})

test('the dialog lists pesticides: lines, parts of suits, and gifts of other goods or packages', () => {
  const lines = [suit('s', 'a', 'b'), goods('a'), goods('feed', { goodsType: 2 })]
  const gifts = [gift('b'), gift('a-box', { baseGoodsId: 'a', specifications: '箱' }), gift('hoe', { goodsType: 9 })]
  const listed = (stopped: string[]) =>
    listedLines(lines, gifts, stopped).map(line => [line.goodsSuitName, line.id].join(''))
  // 'sa' is part a of suit s. Gift b is dropped because a part with the same goods and package is
  // sold, while 'a-box' stays for its other package. The feed and the hoe are no pesticides.
  expect(listed([])).toEqual(['a', 'sa', 'sb', 'a-box'])
  expect(listed(['feed'])).toContain('feed')
})

test('the same goods keep a crop of their own alone and in each suit, and a gift takes one of them', () => {
  const crops = ['水稻', '小麦', '玉米']
  const lines = listedLines([goods('a'), suit('s', 'a'), suit('t', 'a')], [], [])
  const stored = lines.map((line, index) => ({ ...line, useMedication: crops[index] }))
  expect(lines.map(line => enteredCrop(line, stored))).toEqual(crops)
  expect(['', 's', 't'].map(goodsSuitId => orderedCrop(ordered('a', { goodsSuitId }), stored))).toEqual(crops)
  // The slice leaves the line from suit s alone. A gift may take a crop across suits, but the
  // ordinary line below may not and gets none.
  expect(orderedCrop(ordered('a', { isGift: true }), stored.slice(1, 2))).toBe('小麦')
  expect(orderedCrop(ordered('a'), stored.slice(1))).toBeUndefined()
  // The ids differ here, so the match comes from the stored line's `goodsId`.
  expect(orderedCrop(ordered('b'), [goods('row', { goodsId: 'b', useMedication: '茶树' })])).toBe('茶树')
})

test.each([goods('a'), suit('s', 'a')])('the crop of the deleted line $id moves to a gift of its goods', line => {
  const stored = listedLines([line, goods('b')], [], []).map(line => ({ ...line, useMedication: `for ${line.id}` }))
  // The gift has no crop of its own among the kept lines, so it inherits 'for a' and is put before
  // them.
  const left = withoutLine(stored, line, [gift('a')])
  expect(left).toMatchObject([{ id: 'a', isGift: true, useMedication: 'for a' }, { id: 'b' }])
  expect(withoutGift(left, gift('a'))).toMatchObject([{ id: 'b' }])
})

test('the same gift with two lines has two crops, and keeps one when the other goes', () => {
  const gifts = ['x', 'y'].map(parent => gift('a', { giftGoodsParentId: parent, useMedication: `with ${parent}` }))
  // Both gifts match by goods and package; the parent line decides between them. `goodsId` is
  // added because a gift line names its goods by `id`.
  const sent = gifts.map(given => orderedCrop({ ...given, goodsId: 'a' }, gifts))
  expect(sent).toEqual(['with x', 'with y'])
  expect(withoutGift(gifts, gifts[0])).toEqual([gifts[1]])
})

// '自留_菜地' is not among the offered crops, so its "_" is part of the name and it is not split. The
// offered '水稻' gets an empty pest instead.
test.each([
  ['玉米_蚜虫', { cropName: '玉米', pestName: '蚜虫' }],
  ['水稻', { cropName: '水稻', pestName: '' }],
  ['自留_菜地', { cropName: '自留_菜地' }],
  ['', undefined],
])('the note takes "%s"', (useMedication, taken) => {
  const lines = [{ selectCropList: [] }, { useMedication, selectCropList: ['玉米_蚜虫', '水稻'] }] as AskedLine[]
  expect(firstCrop(lines)).toEqual(taken)
})

const lines = {
  plain: ordered('plain'),
  filled: ordered('filled', { isLimit: true, useMedication: '水稻' }),
  limitedFeed: ordered('limitedFeed', { goodsType: 2, isLimit: true }),
  greens: ordered('greens', { registerNumber: 'V' }),
  beans: ordered('beans', { registerNumber: 'C' }),
}

// The last column says whether the register is asked. In the second row the pesticide rule answers
// first, thanks to 'plain'. In the third the only line without a crop is feed, so the restricted
// rule answers. Beans count as vegetables when both marks are on, and greens do not count as
// cowpeas.
test.each<[(keyof CropPolicies)[], (keyof typeof lines)[], string | undefined, boolean]>([
  [[], ['plain', 'limitedFeed'], undefined, false],
  [['pesticides', 'restricted'], ['limitedFeed', 'plain'], '所选商品', false],
  [['pesticides', 'restricted', 'vegetable'], ['limitedFeed', 'filled'], '所选禁限用商品', false],
  [['pesticides', 'restricted', 'vegetable'], ['filled'], undefined, false],
  [['vegetable', 'cowpea'], ['beans'], '所选蔬菜商品', true],
  [['vegetable'], ['plain'], undefined, true],
  [['cowpea'], ['greens'], undefined, true],
  [['cowpea'], ['greens', 'beans'], '所选豇豆商品', true],
])('under %j the order %j is told %s', async (on, names, told, asksRegister) => {
  // Policies that are not named stay undefined, which the rules read as off.
  const policies = Object.fromEntries(on.map(name => [name, true])) as unknown as CropPolicies
  let asked = false
  const missing = await missingCrops(
    names.map(name => lines[name]),
    policies,
    async () => {
      asked = true
      return { V: 'vegetable', C: 'cowpea' }
    },
  )
  expect([missing?.text, asked]).toEqual([told && `检测到${told}有施用作物未填写，请填写！`, asksRegister])
})
