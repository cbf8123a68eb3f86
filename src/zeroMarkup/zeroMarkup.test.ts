/*
 * Checks the zero-markup rules as plain functions, with no page or server: allowance and refusal
 * of a sale, masking of members, complaints about a crop form, binding of goods to crops, and the
 * at-cost editor request. Most of it is tabular, each row giving the input and the exact message
 * or value expected. The last test runs longer, since it takes one editor form through the request
 * and then breaks it step by step.
 */
import { expect, test } from 'vitest'
import { goodsForm } from '../goods/editor/editor'
import { refusalOf } from '../goods/form/goodsFields'
import type { GoodsPriceRecord, GoodsRecord } from '../goods/records'
import type { MemberCropRecord } from '../members/records'
import { bound, boundIds, unbound } from './crops/binding'
import { cropComplaints, cropFields } from './crops/cropForm'
import { atCostChecks, atCostRequest } from './goods/atCost'
import { allowanceRefusal } from './sale/allowance'
import { maskedMember } from './sale/maskedMember'
import { saleRefusal } from './sale/order'

// The first row needs decimal arithmetic: as floating-point numbers 100.3 - 60.1 falls just short
// of 40.2, and a cart that uses the allowance exactly would be refused. In the last row 120 of 100
// is used, so even 0.01 is too much.
test.each([
  [100.3, 60.1, 40.2, undefined],
  [100, 60, 40.01, '超出作物限额'],
  [100, 120, 0.01, '超出作物限额'],
])('of %d with %d used, a cart of %d: %s', (plantingArea_Money, plantingArea_UseMoney, total, refusal) =>
  expect(allowanceRefusal({ plantingArea_Money, plantingArea_UseMoney }, total)).toBe(refusal),
)

test.each([
  ['m', 'rice', undefined],
  ['', 'rice', '请选择会员'],
  ['m', undefined, '请先选择作物'],
  ['m', 'rape', '请先选择作物'],
])('a sale for rice to "%s" that names the crop %s: %s', (id, cropId, refusal) => {
  // The crop on hand is rice throughout; naming rape is treated like naming none, though 60 would
  // fit into the 100.
  const crop = { id: 'rice', plantingArea_Money: 100 } as MemberCropRecord
  expect(saleRefusal({ id, memberName: '吴老三', accountAmount: 0 }, crop, cropId, 60)).toBe(refusal)
})

// The identity pattern covers 3 + 9 + 2 digits and puts twelve stars for the middle nine, so what
// follows the fourteenth digit stays: six characters remain visible at the end of the long form,
// three of the short one. A landline does not fit the phone pattern and is left as it is.
test.each([
  ['13900000001', '33011019700101001X', '139****0001', '330************01001X'],
  ['0571-8888888', '330110700101001', '0571-8888888', '330************001'],
  ['', null, undefined, undefined],
])('phone %s and identity number %s are masked', (phoneNumber, idCardNo, CopyphoneNumber, CopyidCardNo) => {
  const member = { id: 'm', memberName: '陈大山', phoneNumber, idCardNo }
  // The empty phone and the null identity number both end as undefined, while the balance becomes
  // grouped text.
  expect(maskedMember({ ...member, accountAmount: 1200.5 })).toEqual({
    ...member,
    accountAmount: '1,200.50',
    CopyphoneNumber,
    CopyidCardNo,
  })
})

/**
 * Valid at its limits: the price is 0, the name has a space inside, and the season starts and ends
 * on one day, written with two different separators before the time.
 */
const rice = {
  id: 'c',
  cropName: '晚 稻',
  onePrice: 0,
  bigType: '粮食',
  smallType: '谷物',
  plantStartDate: '2026-05-01 00:00:00',
  plantEndDate: '2026-05-01T00:00:00',
}

// Complaints are joined by ； into one text. A blank name counts as missing, and so does a null
// price, unlike the 0 of the base crop.
test.each([
  [{}, ''],
  [{ plantStartDate: null }, '请选择时间'],
  [{ plantEndDate: null }, '请选择时间'],
  [{ plantEndDate: '2026-04-30', smallType: null }, '开始时间不能晚于结束时间；请填写作物小分类'],
  [{ cropName: ' ', onePrice: null, bigType: '' }, '请填写作物名称；请填写作物单价；请填写作物大分类'],
])('a crop with %o: "%s"', (change, complaints) =>
  expect(cropComplaints(cropFields({ ...rice, ...change }))).toBe(complaints),
)

// Level 2 is bound beforehand and keeps its place; 1, 3 and 4 are appended without a second 2.
// Unbinding the goods takes all four away, the earlier 2 included, and leaves the unrelated 9.
test('a goods is bound and unbound with its levels at any depth, each once', () => {
  const goods = { id: '1', children: [{ id: '2', children: [{ id: '3' }] }, { id: '4' }] } as GoodsRecord
  const binding = bound([{ goodsId: '9' }, { goodsId: '2' }], goods)
  expect(binding.map(({ goodsId }) => goodsId)).toEqual(['9', '2', '1', '3', '4'])
  expect(boundIds(unbound(binding, goods))).toEqual(['9'])
})

test('the editor saves every level at its cost, and asks for neither shelf life nor content', () => {
  // The quantities count the next smaller level, so the base counts expected below are 1, 1 × 12 =
  // 12 and 12 × 5 = 60; the zeros given here must be replaced.
  const levels = [1, 12, 5].map((specBigQuantity, index) => ({
    id: `${index}`,
    packageLevel: index + 1,
    packageUnit: '瓶箱件'[index],
    specBigQuantity,
    baseGoodsCount: 0,
  }))
  const form = goodsForm({
    goods: {
      goodsName: '稻瘟灵',
      goodsType: 1,
      goodsCategoryName: '杀菌剂',
      registerNumber: 'pd1',
      diffFields: levels,
    },
    prices: levels.map(
      ({ id }) => ({ goodsId: id, costPrice: 1.5, retailPrice: 9, memberPrice: 8 }) as GoodsPriceRecord,
    ),
    types: [],
    packageUnits: [],
    isScore: true,
    hasDeposit: false,
  })
  expect(refusalOf(atCostChecks, form)).toBeUndefined()
  const request = atCostRequest(form)
  expect(request).toMatchObject({ registerNumber: 'pd1', expirationDays: 0, isZeroPriceGoods: true })
  expect(request.diffFields.map(level => level.baseGoodsCount)).toEqual([1, 12, 60])
  // The form was loaded with retail 9 and member 8, yet all three prices are sent as the cost of
  // 1.5.
  expect(request.diffFields[1]).toMatchObject({ retailPrice: '1.5', memberPrice: '1.5', tradePrice: '1.5' })
  expect(request.diffFields[1]).not.toHaveProperty('isGoodsProfit')

  // From here the faults pile up, none being repaired. Each new one must be named before the older
  // ones, which fixes the order of the checks: units, then conversion, then cost price.
  form.levels[1].prices.costPrice = ''
  expect(refusalOf(atCostChecks, form)?.[0]).toContain('箱的进货价')
  form.levels[1].specBigQuantity = '2.5'
  expect(refusalOf(atCostChecks, form)?.[0]).toBe('请检查您的包装换算关系是否是大于1的整数')
  form.levels[2].packageUnit = ''
  expect(refusalOf(atCostChecks, form)?.[0]).toBe('单位设置未填写完整，请检查！')
})
