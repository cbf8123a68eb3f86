/*
 * Checks a prescription from its form to its sale: what is sent and read back, how drafts change,
 * which complaints a form, a dose or a picture gets, and what a sale is handed. The tests call the
 * functions directly and compare what they return. Many spread changes over the shared `draft`,
 * `dose` and `line`, so altering those values shifts the expected results of several tests.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { withoutRepeats } from '../../sale/prescription/prescription'
import type { Dose, MedicationLine } from '../../sale/prescription/records'
import { prescriptionPictures } from '../../ui/pictures/intake'
import { cleared, emptyRow, handOver, isComplete, rowPicked } from './adapting'
import { emptyDiagnosis, measureTree, toForm, toRecord } from './codec'
import { doseChecks, withMedication } from './dose'
import { cropPicked, type Draft, diagnosisRemoved, digest, draftChecks, draftOf, memberPicked } from './draft'

const dose = { isYFYY: false, vol: 30, unit: '克', purchaseVol: 2, usages: ['喷雾法'], useCount: 1 }
/**
 * `more` is spread last, so it can override parts of the dose as well as add fields such as a
 * server's `id`.
 */
const line = (goodsId: string, more = {}): MedicationLine => ({
  ...{ goodsId, goodsName: goodsId, purchaseUnit: '袋' },
  ...dose,
  ...more,
})

const [{ children: measures }] = measureTree({ cs: [{ groupName: '物理', csNameList: [{ content: '灯', type: 5 }] }] })

/**
 * 枯心 stands both as a part and as a symptom, which shows whether the two are kept apart when read
 * back. The second diagnosis has no medication.
 */
const draft: Draft = {
  ...draftOf({ cropName: '水稻', createDate: '2025/3/7' }),
  diagnoses: [
    {
      ...emptyDiagnosis,
      selectedShbwLabels: '根,枯心',
      selectedZzLabels: '枯心',
      justifyResult: '纹枯病,二化螟',
      checkedFzcs: [measures[0].id],
      recipeGoodsParams: [line('a'), line('b')],
    },
    { ...emptyDiagnosis, justifyResult: '稗草' },
    { ...emptyDiagnosis, justifyResult: '稻飞虱', recipeGoodsParams: [line('c')] },
  ],
}

test('a form is sent with its findings coded, the empty ones too, and without gaps after a removal', () => {
  const { diagnoses } = diagnosisRemoved({ ...draft, activeTab: 1 })
  const record = toRecord(draft, diagnoses)
  // An empty joined text splits into one blank, hence c0 is [''], while no measures give the empty
  // list e1. With 稗草 removed, 稻飞虱 moves up from index 2 to 1 and is sent as d1.
  expect(record).toMatchObject({
    ...{ memberName: '匿名', memberId: '', createDate: '2025-3-7', auxeItem: [{ type: 1, content: '' }] },
    ...{ a0: ['根', '枯心'], b0: ['枯心'], c0: [''], d0: '纹枯病,二化螟', e0: ['5+灯'], d1: '稻飞虱', e1: [] },
    recipeItem: [
      { recipeNum: 0, registGoods: [{ key: 0 }, { key: 1 }] },
      { recipeNum: 1, registGoods: [{ key: 0, goodsId: 'c' }] },
    ],
  })
  expect(record).not.toHaveProperty('a2')
  // No sign was chosen, yet a blank finding is sent for it. The two results stay one finding,
  // comma included, unlike the parts.
  expect(record.recipeItem?.[0].basisItem?.map(({ type, parentType, content }) => [type, parentType, content])).toEqual(
    [
      [2, 1, '根'],
      [2, 1, '枯心'],
      [3, 1, '枯心'],
      [7, 3, ''],
      [8, 4, '纹枯病,二化螟'],
      [5, 2, '灯'],
    ],
  )
})

test('an update reads back as it was written, a part and a symptom of one name included', () => {
  const { diagnoses } = toForm(withoutRepeats(toRecord(draft, draft.diagnoses)))
  // `recipeGoods` is left out because the draft has it empty, while reading back writes the count
  // of lines into it.
  expect(diagnoses).toMatchObject(draft.diagnoses.map(({ recipeGoods: _, ...written }) => written))
  expect(diagnoses[0].recipeGoods).toBe('共2种药品')
})

test('a prescription says the same until something else is prescribed, whatever the server notes beside it', () => {
  const withLine = (more: object) => digest(draftOf({ recipeItem: [{ registGoods: [line('a', more)] }] }))
  // `id` and `stock` are not dose fields, so the digest passes over them; `vol` is one, and 31
  // instead of 30 changes it.
  expect(withLine({ id: 8, stock: 3 })).toBe(withLine({ id: 7 }))
  expect(withLine({ vol: 31 })).not.toBe(withLine({}))
})

test('the diagnosis on screen exists after the last one was removed', () => {
  // Removing the last of three leaves two, and min(2, 1) gives 1.
  expect(diagnosisRemoved({ ...draft, activeTab: 2 }).activeTab).toBe(1)
})

// Only the member whose id the draft already has keeps the address. The phone is replaced in each
// case, and -- counts as no number.
test.each([
  [
    { id: 'm-1', phoneNumber: '13900000001' },
    { memberAddress: '瓶窑镇', memberPhone: '13900000001' },
  ],
  [
    { id: 'm-2', phoneNumber: '13900000002' },
    { memberAddress: '', memberPhone: '13900000002' },
  ],
  [
    { id: 'm-3', phoneNumber: '--' },
    { memberAddress: '', memberPhone: '' },
  ],
])('a sold prescription that is given to %o says %o of him', (member, said) => {
  const sold = draftOf({ memberId: 'm-1', memberAddress: '瓶窑镇', memberPhone: '13900000001' })
  expect(toRecord(memberPicked(sold, { memberName: '陈大山', ...member }), [])).toMatchObject(said)
})

test('another crop drops the results that are not its pests, unless these are unknown', () => {
  // Unknown pests are undefined, which differs from an empty list: `[]` would clear every result.
  const results = (pests?: string[]) => cropPicked(draft, '小麦', pests).diagnoses.map(one => one.justifyResult)
  expect(results(['纹枯病', '蚜虫'])).toEqual(['纹枯病', '', ''])
  expect(results()).toEqual(['纹枯病,二化螟', '稗草', '稻飞虱'])
})

test.each([
  [{ cropName: '', memberPhone: '1' }, '请检查表单是否填写完整！'],
  [{ memberPhone: '12900000001' }, '请输入有效的联系电话'],
  [{ memberPhone: '1390000000' }, '请输入有效的联系电话'],
  [{ memberPhone: '13900000001' }, undefined],
  [{ memberPhone: '' }, undefined],
])('a form with %o is told %s', (fields, text) => {
  expect(complaint(draftChecks, { ...draft, ...fields })).toBe(text)
})

// Cases with two faults show which one is told first. A `vol` of 0 and a `purchaseVol` of 0.00 are
// accepted as answers.
test.each<[Dose, string | undefined]>([
  [{ isYFYY: '', vol: '' }, '请选择是否预防用药'],
  [{ isYFYY: null }, '请选择是否预防用药'],
  [{ vol: '', purchaseVol: '' }, '请输入使用量'],
  ...['01', '1.', '.5', '1.234', '-1'].map((vol): [Dose, string] => [{ vol }, '请输入正确的使用量']),
  [{ purchaseVol: '', unit: '' }, '请输入购买量'],
  [{ purchaseVol: '00', unit: '' }, '请输入正确的购买量'],
  [{ unit: '' }, '请选择使用单位'],
  [{ vol: 0, purchaseVol: '0.00' }, undefined],
])('a dose with %o is told %s', (fields, text) => {
  expect(complaint(doseChecks, { ...dose, ...fields })).toBe(text)
})

test.each([
  ['application/pdf', 1, '请上传图片格式文件'],
  ['image/gif', 20, '文件格式不正确，目前只允许上传jpg,jpeg,png三种图片格式'],
  ['image/jpeg', 20, '图片大小必须小于20M'],
  ['image/gif', 19.9, undefined],
])('a file of %s and %d MB is told %s', (type, megabytes, text) => {
  expect(prescriptionPictures.refusal({ name: '', type, size: megabytes * 1024 * 1024 })).toBe(text)
})

test('a changed line keeps its place and what the server gave it, and leaves another of the same goods alone', () => {
  const goods = { id: 'a', goodsName: 'a', specifications: '袋' }
  // Both lines are of goods a, so only identity with `lines[0]` decides which one changes.
  const lines = [line('a', { id: 7 }), line('a', { id: 8 })]
  expect(withMedication(lines, goods, { ...dose, vol: '12.50' }, lines[0])).toEqual([
    line('a', { id: 7, vol: 12.5, registerName: '' }),
    line('a', { id: 8 }),
  ])
  // The keys are compared as one string, so their order counts too. `useContent` is listed
  // although this dose leaves it undefined.
  expect(Object.keys(withMedication([], goods, dose)[0]).join(' ')).toBe(
    'registerName goodsName vol unit purchaseUnit purchaseVol usages goodsId useCount isYFYY useContent',
  )
})

test('a cleared row takes the last goods picked, is emptied by none, and keeps its key', () => {
  const { recipeGoodsParams } = cleared(emptyDiagnosis, 'k')
  // The key comes from the row, not from the picked line: b has none and still ends up under k.
  const filled = rowPicked(recipeGoodsParams, 'k', [line('a', { key: 'k' }), line('b')])
  expect(filled).toMatchObject([line('b', { key: 'k' })])
  expect(rowPicked(filled, 'k', [])).toEqual([emptyRow('k')])
})

test.each([
  [{}, {}, true],
  [{ usages: [''] }, {}, false],
  [{ purchaseVol: '' }, {}, false],
  [{ isYFYY: '' }, {}, false],
  [{}, { isYFYY: null }, true],
  [{}, { usages: [null] }, false],
])('a cleared row with %o beside a stored one with %o is complete: %s', (own, other, expected) => {
  // `isClickClean` is set on the first diagnosis only. There an `isYFYY` of '' fails, while the
  // stored row passes with null; a blank usage fails in either.
  const diagnoses = [
    { ...emptyDiagnosis, isClickClean: true, recipeGoodsParams: [line('a', own)] },
    { ...emptyDiagnosis, recipeGoodsParams: [line('b', other)] },
  ]
  expect(isComplete(diagnoses)).toBe(expected)
})

test('a sale is handed the stored prescription with its rows as they stand, in numbers', () => {
  const stage = { type: 1, content: '苗期' }
  const detail = { id: 'r', auxeItem: [stage, stage], recipeItem: [{ recipeNum: 0, basisItem: [], registGoods: [] }] }
  const diagnosis = { ...draft.diagnoses[0], recipeGoodsParams: [line('a', { purchaseVol: '2.5' })] }
  // The repeated stage is handed over once. `basisItem` stays as stored, empty here, though the
  // diagnosis has findings; the medication comes from the rows, with '2.5' turned into 2.5.
  expect(handOver(detail, [diagnosis])).toMatchObject({
    ...{ id: 'r', auxeItem: [stage], d0: '纹枯病,二化螟' },
    recipeItem: [{ recipeNum: 0, basisItem: [], registGoods: [{ purchaseVol: 2.5 }] }],
  })
})
