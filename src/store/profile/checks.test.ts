/*
 * Pins down what the checks of the store forms refuse and what the bodies send. Most tests take
 * `sound`, a form without faults, change a few fields and ask for the first check that fails, so
 * the order of the checks is tested along with their texts. The later tests follow values from a
 * loaded record through the form into a body, where unanswered questions and hidden fields matter
 * most.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { editBody, fillInBody } from './bodies'
import { editChecks, fillInChecks, platformCheck, registrationChecks, type StoreCheck } from './checks'
import { formOf, registrationForm, type StoreForm } from './form'
import { isEmail } from './patterns'

/**
 * Passes both the editing and the filling-in checks, so a complaint in a test comes from the
 * fields it changed. The expiry date is set after `formOf` and is therefore not part of
 * `sound.loaded`.
 */
const sound: StoreForm = {
  ...formOf({
    name: '丰收农资',
    legalPersonName: '陈永丰',
    contactInformation: '13900000001',
    address: '集镇路1号',
    provinceCode: '86-33',
    cityCode: '86-3301',
    countyCode: '86-330110',
    townCode: '86-330110101',
    isIntelnet: false,
  }),
  pbLicenseExpirationDate: '2027-1-1',
}
/**
 * A fixed day keeps the five-year limit from moving with the calendar: `2031-03-07` is the last
 * day allowed, `2031-3-8` is one too many.
 */
const fillIn = fillInChecks('2026-03-07')
/**
 * A check is a tuple of the test, its text and the field to empty, if there is one. The result is
 * undefined when nothing fails.
 */
const failing = (checks: StoreCheck[], form: StoreForm) => checks.find(([fails]) => fails(form))

test('a form with everything wrong is told one fault after the other, and some fields are typed anew', () => {
  // The rows stand in the order in which the checks run, so a new check needs its row at the
  // matching place.
  const faults: [field: keyof StoreForm, wrong: unknown, text: string, isEmptied: boolean][] = [
    ['legalPersonName', '陈 ', '法人代表', false],
    ['contactInformation', '12345', '电话号码不正确', true],
    ['name', ' 丰 ', '门店名称', false],
    ['provinceCode', '', '门店地区', false],
    ['address', ' ', '详细地址', false],
    ['faxNumber', '12-3456789', '传真', true],
    ['employeesNumber', '12.5', '员工数量', true],
    ['registerMoney', '1.234', '注册资金', true],
    ['stockArea', '-1', '仓库面积', true],
    ['businessArea', '六十', '经营面积', true],
    ['postalCode', '31111', '邮政编码', true],
    ['email', 'A@example.com', '企业邮箱', true],
    ['legalPersonEmail', 'a@b', '法人邮箱', true],
    ['legalPersonIDNumber', '3301101980', '身份证号', true],
    ['businessLicenseCode', '1-2-3', '只能输入数字', false],
    ['isIntelnet', undefined, '是否为互联网', false],
  ]
  // Each round mends one more fault from the top. At place 0 all sixteen are wrong and the legal
  // person is told; at place 2 the first two are sound again and the name has to come next.
  faults.forEach(([field, , text, isEmptied], place) => {
    const [, told, empties] = failing(editChecks, { ...sound, ...Object.fromEntries(faults.slice(place)) })!
    expect([told, empties]).toEqual([expect.stringContaining(text), isEmptied ? field : undefined])
  })
})

// Undefined means that the form passes. Filling in is stricter than editing here: it refuses a
// landline number, a missing town and an expiry date too far ahead.
test.each<[Partial<StoreForm>, edit: string | undefined, fillIn: string | undefined]>([
  [{ postalCode: '010000', employeesNumber: '0', stockArea: '120.25' }, undefined, undefined],
  [{ contactInformation: '0571-88001234' }, undefined, '您输入的电话号码不正确'],
  [{ contactInformation: '+8613900000001' }, undefined, undefined],
  [{ townCode: '' }, undefined, '请选择完整的门店地区'],
  [{ pbLicenseExpirationDate: '2031-03-07' }, undefined, undefined],
  [{ pbLicenseExpirationDate: '2031-3-8' }, undefined, '经营许可证到期日期只能选择近5年内'],
  [{ businessLicenseCode: 'LS0001' }, '经营许可证号只能输入数字', '经营许可证号只能输入数字'],
  [{ isIntelnet: true }, '请填写经营平台', '请正确填写经营平台字段'],
  [{ isIntelnet: true, businessPlatform: ' ' }, '请正确填写经营平台字段', '请正确填写经营平台字段'],
])('editing and filling in judge %o', (changed, ...told) => {
  // `platformCheck` stands last, so the form's own checks speak first. When editing, a single
  // blank as platform gets past the complaint about an empty one and meets the second text.
  expect(
    [editChecks, fillIn].map(checks => failing([...checks, platformCheck], { ...sound, ...changed })?.[1]),
  ).toEqual(told)
})

test('what the server has held before is no fault, and is not emptied', () => {
  // None of these would pass if typed now: a number with letters, an address with a capital, an
  // area with three decimals. They pass because they equal the loaded values. The fax number was
  // not loaded, so it is the one complained of, and another address with a capital is refused and
  // emptied.
  const held = { businessLicenseCode: 'LS0001', email: 'Chen@example.com', stockArea: 12.345 }
  const form = { ...formOf({ ...sound.loaded, ...held }), faxNumber: '12' }
  expect(failing(editChecks, form)?.[1]).toBe('您输入的传真号码不正确')
  expect(failing(editChecks, { ...form, faxNumber: '' })).toBeUndefined()
  expect(failing(editChecks, { ...form, faxNumber: '', email: 'Li@example.com' })?.[2]).toBe('email')
})

test('a registration needs number and picture of a licence only when it has one', () => {
  // No picture of the licence is among these types, so once the number is given, its picture is
  // the next thing asked for. Turning `hasCode` off lifts both demands.
  const pictures = [3, 4, 5].map(imageType => ({ imageType, imageUrl: '/a.jpg' }))
  const form = { ...sound, pictures, enterpriseCreditCode: '92', storeSaleType: 1, regionId: '86-33' }
  expect(complaint(registrationChecks, form)).toBe('请输入农药经营许可证号')
  expect(complaint(registrationChecks, { ...form, businessLicenseCode: '1' })).toBe('请上传经营许可证图片')
  expect(complaint(registrationChecks, { ...form, hasCode: false })).toBeUndefined()
})

// The last two cases put a wrong character behind sixty letters, where a pattern that tries every
// way of splitting them could take very long to say no.
test.each([
  ['a.b_c-1@mail.example.cn', true],
  ['a@ab,cn', true],
  ['a@a.cn', false],
  ['a.@ab.cn', false],
  ['a@-ab.cn', false],
  ['a@ab.cn.', false],
  [`${'a'.repeat(60)}!`, false],
  [`a@${'a'.repeat(60)}!`, false],
])('%s is an e-mail address: %s', (text, isOne) => expect(isEmail(text)).toBe(isOne))

test('what a new store hides is not sent, what it never asked is sent by its own rule, and a number as it is registered', () => {
  const loaded = { isChainEnterprise: true, chainEnterpriseType: 0, isIntelnet: true }
  const typed = { enterpriseCreditCode: ' 92330110ma2x ', legalPersonIDNumber: '33011019700101001x ' }
  // The loaded record says yes to the internet and the form says no, so both bodies must send an
  // empty platform although 网店 is still in the field. `isLimited` is undefined to show that an
  // unanswered question goes out as true.
  const form = { ...sound, ...typed, loaded, licensingLevel: '省级', businessPlatform: '网店', isLimited: undefined }
  const common = {
    enterpriseCreditCode: '92330110MA2X',
    legalPersonIDNumber: '33011019700101001X',
    businessPlatform: '',
    isLimited: true,
    longitude: '0.0',
    requestStoreImageList: null,
    stockArea: null,
  }
  expect(editBody(form, true)).toMatchObject({ ...common, licensingLevel: '省级', chainEnterpriseType: 0 })
  // Needs its own assertion, because `toMatchObject` does not mind a key too many.
  expect(editBody(form, false)).not.toHaveProperty('chainEnterpriseType')
  expect(fillInBody(form, 'id')).toMatchObject({ ...common, licensingLevel: '' })
})

test('what was filled in survives the first editing and later ones, and says no more than it did', () => {
  const filledIn = { postalCode: 10000, businessPlatform: '网店' }
  for (const isIntelnet of [null, false]) {
    // The number 10000 has lost its leading zero and must come back with six digits. Neither null
    // nor false may cost the store its platform, and both are sent as false.
    const form = formOf({ ...filledIn, isIntelnet })
    expect(form.postalCode).toBe('010000')
    expect(editBody(form, false)).toMatchObject({ businessPlatform: '网店', isIntelnet: false })
  }
  // Here the loaded record said yes, so the no is a fresh answer and the platform is dropped.
  const deniedNow = { ...formOf({ ...filledIn, isIntelnet: true }), isIntelnet: false }
  expect(editBody(deniedNow, false).businessPlatform).toBe('')
})

test('a registration that was found shows its platforms, whatever the register says beside them', () => {
  expect(registrationForm({ businessPlatform: '网店', isIntelnet: false }).isIntelnet).toBe(true)
})
