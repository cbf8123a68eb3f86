/*
 * Checks the rules of the record form without drawing it: which fault is found first, what is
 * sent, when a default fee is asked for and accepted, and how added lines are numbered and keyed.
 * The cases start from one complete line and one stored record and change single fields of them.
 */
import { expect, test } from 'vitest'
import { anonymousBuyer } from '../../members/buyer'
import { editLine, firstFault, recordBody, recordForm, withFee, withNewLine } from './record'

const line = {
  ...{ id: 'i', goodsType: '种子', pack: '袋', spec: '30', specUnit: '克', material: '塑料' },
  ...{ quantity: '3', actualFee: '0.5', defaultFee: 0.1 },
}
const stored = { id: 'r', giver: '陈', phone: '--', remark: '田头', memberId: 'm', items: [line] }

test.each([
  ['13900000001', true],
  ['8812345', true],
  ['057-88123456-12', true],
  ['--', true],
  ['', true],
  ['12345', false],
  ['13900000001-1', false],
])('the phone "%s" passes: %s, and is asked about before the lines', (phone, passes) => {
  // No items are given, so a phone that passes runs on to the fault of an empty record. The empty
  // text and "--" pass without being matched against a pattern.
  expect(firstFault(recordForm({ phone }))?.text).toBe(passes ? '请填写回收信息' : '交回人电话不正确')
})

test.each([
  [{ pack: '', spec: '' }, 'pack'],
  [{ spec: '1.5', specUnit: '' }, 'spec'],
  [{ specUnit: '', material: '' }, 'specUnit'],
  [{ material: '', quantity: '' }, 'material'],
  [{ quantity: '1.5', actualFee: '' }, 'quantity'],
  [{ spec: '0', quantity: '007', actualFee: '0' }, undefined],
  ...['012', '.5', '1.', '1.234', '-1', ''].map(actualFee => [{ actualFee }, 'actualFee'] as [object, string]),
])('a line with %o fails at %s', (typed, field) => {
  // The whole line comes first, so the fault is found in the second. Where two fields are bad, the
  // order of `lineChecks` decides. "0" and "007" pass as whole numbers because digits are enough.
  expect(firstFault(recordForm({ items: [line, { ...line, ...typed }] }))?.field).toBe(field)
})

test('a record is saved as it came, unless a member was picked', () => {
  expect(recordBody(recordForm(stored))).toEqual(stored)
  const nobody = { giver: '[匿名]', phone: '--', memberId: null }
  // Name, phone and member are replaced together, while remark and lines stay.
  expect(recordBody(recordForm(stored, anonymousBuyer))).toEqual({ ...stored, ...nobody })
  for (const typed of [{ giver: '王' }, { phone: '13900000001' }, { giver: '' }])
    expect(recordBody({ ...recordForm(stored), ...typed }).memberId).toBeNull()
})

test('only the answer for what the line now is counts as its fee', () => {
  const first = editLine(recordForm(stored).items[0], { spec: '5' })
  const second = editLine(first.line, { spec: '500' })
  expect(second).toMatchObject({ line: { defaultFee: null }, asked: { spec: '500', specUnit: '克', pack: '袋' } })
  // The answers arrive in reverse: 0.25 for "500" is taken, then 0.1 for "5" is dropped because
  // the line no longer says "5".
  expect(withFee(withFee(second.line, second.asked!, 0.25), first.asked!, 0.1).defaultFee).toBe(0.25)
  // Material has no part in the fee, and without a `spec` the package is incomplete, so neither
  // edit asks.
  for (const edited of [{ material: '玻璃' }, { spec: '' }]) expect(editLine(second.line, edited).asked).toBeUndefined()
  // While the fee is missing, the same pick asks again.
  expect(editLine(second.line, { pack: '袋' }).asked).toEqual(second.asked)
})

test('a title may come twice after a deletion, a key never', () => {
  const [first, , third] = recordForm({ items: ['a', 'b', 'c'].map(id => ({ ...line, id })) }).items
  // Two lines are left, so the new one gets number 2 + 1 = 3, which the remaining third already
  // bears. Its key is a guid and not its place.
  const lines = withNewLine([first, third])
  expect(lines.map(({ number }) => number)).toEqual([1, 3, 3])
  expect(new Set(lines.map(({ key }) => key)).size).toBe(3)
})
