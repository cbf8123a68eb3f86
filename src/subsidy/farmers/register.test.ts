/*
 * Tries the farmer form's checks, the request body made from it and the matching of crops, with
 * one valid grower whose fields the cases replace.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { type FarmerForm, farmerBody, farmerChecks, subsidisableCrops } from './register'

const region = ['省', '市', '县'].map((label, level) => ({ label, value: String(level) }))
/**
 * The telephone number has no eleven digits in a row, so it passes by isTelephone alone.
 */
const grower: FarmerForm = {
  name: '周大伟',
  type: '1',
  creditCode: '',
  idCard: '11010519491231002x',
  legalPersonName: '周大伟',
  contactInformation: '0571-88886666-12',
  address: '',
  region,
}

// The first check that fails gives the message. Fifteen digits fail the shape before the province
// is looked at, and a mobile number may have text around it.
test.each<[Partial<FarmerForm>, string?]>([
  [{}],
  [{ idCard: '11010519491231002x ' }],
  [{ idCard: '110105194912310021' }, '身份证号校验位错误'],
  [{ idCard: '99010519491231002X' }, '身份证号地址编码错误'],
  [{ idCard: '110105491231002' }, '身份证号格式错误'],
  [{ type: '2' }, '请输入统一社会信用代码'],
  [{ contactInformation: '手机13800000001' }],
  [{ contactInformation: '12345' }, '请输入正确的联系电话'],
  [{ region: region.slice(0, 2) }, '请选择所在地区至区县'],
])('a new farmer with %j', (typed, refusal?) => expect(complaint(farmerChecks, { ...grower, ...typed })).toBe(refusal))

test('the number follows the type, and a county without a town sends none', () => {
  const body = farmerBody({ ...grower, type: '3', creditCode: ' 91330100ma2 ' }, 'store')
  expect(body).toMatchObject({
    codeNo: '91330100MA2',
    idCard: '11010519491231002X',
    regionId: '0/1/2',
    regionText: '省/市/县',
  })
  // toMatchObject ignores extra keys, so the absence of a town needs its own look.
  expect(Object.keys(body).filter(name => name.startsWith('town'))).toEqual([])
})

test('crops are compared by their ids alone', () => {
  const subsidised = [{ plantId: '1', plantName: '水稻' }, { plantId: '2' }, { plantId: null }]
  // Null ids stand on both sides: without the test for an empty id they would match each other.
  const grown = [{ plantId: '9', plantName: '水稻' }, { plantId: '2', plantArea: null }, { plantId: null }]
  expect(subsidisableCrops(subsidised, grown)).toEqual([{ plantId: '2' }])
})
