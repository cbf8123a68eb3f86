/*
 * Checks the unit form: the order of its faults, the body it sends, and the round trip through a
 * snapshot. The cases vary one form built from a record with a province and a city but no county.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { restoredForm, snapshotOf, unitBody, unitChecks, unitForm } from './unit'

const record = {
  id: 'store-1',
  name: '春生',
  legalPersonName: '王春生',
  contactInformation: '0571-1234567',
  address: '集镇路',
}
const form = unitForm(
  { ...record, provinceCode: '86-33', provinceName: '浙江省', cityCode: '86-3301', cityName: '杭州市' },
  [],
)

// Several rows break two rules at once to pin the order: '123456' with an empty name gets the
// phone message, as the phone is checked before the name. ' 春 ' fails because it is trimmed to one
// character.
test.each([
  [{}, undefined],
  [{ legalPersonName: '王', contactInformation: '' }, '请输入正确的法人姓名，法人姓名至少为2字符,！'],
  [{ contactInformation: '' }, '请输入你的电话号码'],
  [{ contactInformation: '123456', name: '' }, '您输入的电话号码不正确'],
  [{ name: ' 春 ' }, '请输入正确的门店名称，门店名称至少2字符！'],
  [{ provinceName: '', cityName: '', address: '' }, '请选择单位地区'],
  [{ address: '' }, '请输入详细地址'],
])('the first fault of %j', (changed, text) => expect(complaint(unitChecks, { ...form, ...changed })).toBe(text))

test('a unit without a county or a position is sent all the same', () =>
  expect(unitBody(form)).toMatchObject({ id: 'store-1', regionId: '86-33/86-3301', longitude: '0.0', latitude: '0.0' }))

test('a unit stays where it was until the map has found its address', () => {
  const placed = unitForm({ ...record, longitude: '119.98', latitude: '30.54' }, [])
  const moved = { ...placed, address: '九组', foundAs: '' }
  expect(unitBody(moved)).toMatchObject({ address: '九组', longitude: '119.98', latitude: '30.54' })
})

test('an address that is laid aside again and again gets its region once', () => {
  // The first pass puts the region before '集镇路'; the second finds the address starting with it and
  // adds nothing.
  const once = restoredForm(snapshotOf(form), [])
  expect([once.address, restoredForm(snapshotOf(once), []).address]).toEqual([
    '浙江省杭州市集镇路',
    '浙江省杭州市集镇路',
  ])
})
