/*
 * Pins down the plain functions of `supplierForm.ts` without rendering a form. The fixtures are
 * combined into origins; `firstFields` turns these into fields, and `supplierBody` and
 * `firstFault` are then tried on the result. A fixture serves several tables, so changing one
 * value can shift cases far below it.
 */
import { expect, test } from 'vitest'
import { regionFields } from '../../core/regions/regionFields'
import { editChecks, firstFault, firstFields, newChecks, type Origin, supplierBody, tourChecks } from './supplierForm'

const region = regionFields([
  { regionCode: '86-33', regionName: '浙江省' },
  { regionCode: '86-3305', regionName: '湖州市' },
  { regionCode: '86-330523', regionName: '安吉县' },
])
/**
 * The credit code is the text 'null', which the form has to turn into '', as the first case below
 * expects.
 */
const named = {
  ...region,
  queryName: '惠农',
  storeId: 'named',
  storeName: '惠农店',
  legalPersonName: '徐',
  contactInformation: '13700000001',
  address: '华兴路',
  enterpriseCreditCode: 'null',
}
const source = { name: '青禾', legalPersonName: '邵', storeManPhone: null, storeId: 'source', storeSaleType: 4 }
const record = { id: 's-1', supplierName: '禾丰', contactName: '陆', phone: '86002002', sourceType: 3 }
const linked = { ...record, storeId: 'linked', storeSaleType: 2 }

test.each<[string, Origin, object]>([
  ['a store by name', { named }, { supplierName: '惠农店', contactName: '徐', region, enterpriseCreditCode: '' }],
  ['both searches', { named, source }, { supplierName: '青禾', contactName: '邵', phone: '', address: '', region }],
  ['a record renamed', { named, record }, { supplierName: '惠农店', contactName: '陆', region: regionFields([]) }],
  ['all three', { named, source, record }, { supplierName: '青禾', contactName: '邵', kind: '3' }],
  ['a record without a kind', { record: { ...record, sourceType: null } }, { kind: '' }],
])('the form begins with %s', (_, origin, fields) => expect(firstFields(origin)).toMatchObject(fields))

// After the origin come the expected `sourceType`, `sourceId` and `storeId`. The kind typed is 1
// throughout, so a 1 in the first column means that the origin gave no kind of its own. With both
// searches `storeId` is '', because the form then holds 青禾 and no longer the name 惠农店.
test.each<[Origin, number, string | undefined, string]>([
  [{}, 1, undefined, ''],
  [{ named }, 1, undefined, 'named'],
  [{ named, source }, 4, 'source', ''],
  [{ record }, 1, undefined, ''],
  [{ record: linked }, 2, 'linked', ''],
  [{ record: { ...linked, sourceType: 51 } }, 51, 'linked', ''],
  [{ record: linked, source }, 4, 'source', ''],
  [{ record: { ...linked, storeSaleType: null } }, 1, 'linked', ''],
  [{ source: { ...source, storeSaleType: null } }, 1, 'source', ''],
])('kind, source and link, case %#', (origin, ...expected) => {
  const body: Record<string, unknown> = supplierBody({ ...firstFields(origin), kind: '1' }, origin)
  expect([body.sourceType, body.sourceId, body.storeId]).toEqual(expected)
})

/**
 * Passes all three sets of checks, so a fault found below comes from the field that the case
 * overrides.
 */
const filled = firstFields({ record })

test('telephone numbers', () => {
  const fault = (phone: string) => firstFault(newChecks, { ...filled, phone })?.text
  for (const phone of ['13700000001', '8600200', '0571-86002002', '010-86002002-123', '86002002-1'])
    expect(fault(phone), phone).toBeUndefined()
  for (const phone of ['12345', '137000000012', '86002002-12345', '8600 2002', '57-86002002', '13700000001-1'])
    expect(fault(phone), phone).toBe('您输入的电话号码不正确')
  expect(fault('')).toBe('请输入联系电话')
})

// The texts are in the order new, edit, tour. Only the new form trims, so a single blank passes
// the other two; the tour has no check of the kind and goes straight on to the name.
test.each([
  [{ kind: '', supplierName: '' }, '请选择供应商类型', '请选择供应商类型', '请输入供应商名称'],
  [{ supplierName: '', phone: '' }, '请输入供应商名称', '请输入姓名', '请输入供应商名称'],
  [{ supplierName: ' ' }, '请输入供应商名称', undefined, undefined],
  [{ contactName: ' ' }, '请输入联系人名称', undefined, undefined],
])('%o on the new form, the edit form and in the tour', (typed, ...texts) => {
  const told = [newChecks, editChecks, tourChecks].map(checks => firstFault(checks, { ...filled, ...typed })?.text)
  expect(told).toEqual(texts)
})
