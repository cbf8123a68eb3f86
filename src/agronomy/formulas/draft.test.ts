/*
 * Tests the formula draft on its way from the record read to the body sent: what a visit to a
 * picker keeps or resets, when two digests agree, and in which order the checks complain. One
 * stored formula and the draft made of it serve all tests, which spread them into copies and leave
 * the originals as they are.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { pictureAddress } from '../../core/servers/pictureNames'
import { type Choices, digest, draftOf, editedLines, formulaBody, formulaChecks, leftForm, openedDraft } from './draft'
import type { FormulaBody } from './records'

/**
 * The `dosage` is one blank, which the checks take as filled; an empty text would leave the last
 * test with a complaint.
 */
const stored: FormulaBody = {
  id: 'f',
  formulaName: '特效方',
  cropId: 'rice',
  cropName: '水稻',
  categoryId: 'grain',
  categoryName: '粮食',
  growthPhaseId: 'tillering',
  growthPhaseName: '分蘖期',
  formulaType: 1,
  pestId: 'blast',
  pestName: '稻瘟病',
  dosage: ' ',
  description: '避雨',
  introduction: '初期',
  formulaImageList: [{ imgUrl: 'Formula/a.jpg', isDefault: true, sort: 0 }],
  formulaGoodsList: [{ storeGoodsId: '1', goodsName: '三环唑', quantity: 2 }],
}
const draft = draftOf(stored)
/**
 * The stored type 1 is labelled 病害, so this is a change of type, which drops the pest.
 */
const insects = { orderType: { value: '2', type: '虫害' } }

test('a formula is sent as it was read, also after a visit to a picker, and its picture by its name', () => {
  // Read with what `pictureAddress` makes of the name, the picture must still be sent as
  // `Formula/a.jpg`.
  const picture = { imgUrl: pictureAddress('Formula/a.jpg'), isDefault: true, sort: 0 }
  const read = draftOf({ ...stored, formulaImageList: [picture] })
  const back = openedDraft(stored, read, leftForm(read, 'f'))
  expect(formulaBody(back, { value: 'grain', label: '粮食' }, 'f')).toEqual(stored)
})

test('a formula says the same in the words of the library, and something else once a quantity or text has changed', () => {
  const from = (quantity: number) =>
    digest({ ...draft, recipeGoods: editedLines([{ goodsId: '1', goodsName: '三环唑', specUnit: '克', quantity }]) })
  // The library row has a unit and a `goodsId` that the stored line lacks. Only name and quantity
  // of goods enter the digest, so 三环唑 with 2 agrees and with 3 does not.
  expect(from(2)).toBe(digest(draft))
  expect(from(3)).not.toBe(digest(draft))
  expect(digest({ ...draft, useDrug: '避风' })).not.toBe(digest(draft))
})

test.each<[string, FormulaBody, Choices, string | undefined, string]>([
  ['another stage keeps pest and name', stored, { growStage: { growStage: '孕穗期' } }, '稻瘟病', '特效方'],
  [
    'another pest gives the default name',
    stored,
    { pestName: { pestName: '纹枯病' } },
    '纹枯病',
    '水稻/纹枯病治疗方案',
  ],
  ['another type drops the pest', stored, insects, undefined, ''],
  ['also of a new formula', {}, insects, undefined, ''],
])('%s', (_, record, picked, pest, name) => {
  // The note is made of the draft before the choice, and `openedDraft` compares the default names.
  // 纹枯病 turns 水稻/稻瘟病治疗方案 into 水稻/纹枯病治疗方案, which replaces 特效方; another stage changes neither, so
  // 特效方 stays.
  const back = openedDraft(record, { ...draft, ...picked }, leftForm(draft, record.id ?? ''))
  expect([back.pestName?.pestName, back.orderName, back.useDrug]).toEqual([pest, name, '避雨'])
})

test.each<FormulaBody>([{}, { ...stored, id: 'other', cropName: '小麦', description: '' }])(
  'an abandoned draft fills no other form',
  record => {
    // The note belongs to `f`. Neither the new form's empty id nor `other` matches it, so the
    // record alone fills the form.
    expect(openedDraft(record, draft, leftForm(draft, 'f'))).toEqual(draftOf(record))
  },
)

test('the checks ask for one thing after the other, and take blanks as filled', () => {
  // Must follow the order of `formulaChecks`. Each round reads a complaint and then fills one
  // field; filling another than the one complained of would repeat a text and leave fewer than
  // nine different ones.
  const order = [
    'cropName',
    'growStage',
    'orderType',
    'pestName',
    'orderName',
    'recipeGoods',
    'drug',
    'useDrug',
    'intraduce',
  ] as const
  let filled = draftOf({})
  const complaints = order.map(field => {
    const text = complaint(formulaChecks, filled)
    filled = { ...filled, [field]: draft[field] }
    return text
  })
  expect(new Set(complaints).size).toBe(9)
  expect(complaints).not.toContain(undefined)
  expect(complaint(formulaChecks, filled)).toBeUndefined()
})
