/*
 * Covers both ways in which the central point takes over: a single order found by a scan, and a
 * point's whole batch. Two tables try the reading of a scan and the checks of one line. The batch
 * tests share one counted and one weighed line, built by `batchLines`, and follow them through
 * limits, totals and the request.
 */
import { describe, expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { batchBody, batchFault, batchLines, batchTotals, refusalOf, withTyped } from './batch'
import { lineChecks, readScan } from './takeOver'

// The same text means a point to a unit of kind 2, which gets the id behind the first three
// characters, and an order number to kind 1, because it begins with `HS`.
test.each([
  ['HSDunit-1,1', 2, { departmentId: 'unit-1' }],
  ['HSDunit-1,1', 1, { orderNo: 'HSDunit-1,1' }],
  ['ABCunit-1,1', 1, undefined],
  ['ABCunit-1,2', 2, undefined],
  ['hs2026', 1, { orderNo: 'hs2026' }],
  ['HS https://site/x', 2, undefined],
])('%s, scanned by a unit of kind %i', (text, subTag, meant) => expect(readScan(text, subTag)).toEqual(meant))

// Null is tested as the text `null`, which is no number, so it gets the same complaint as zero.
// 0.125 fails for its third decimal.
test.each([
  [2.5, 0.2, undefined],
  [0, 0.2, '请输入正确的回收重量'],
  [null, 0.2, '请输入正确的回收重量'],
  [1, 0, '请输入正确的实际单价(元)，最多保留两位小数'],
  [1, 0.125, '请输入正确的实际单价(元)，最多保留两位小数'],
])('taking over %s kg at %s', (quantity, actualFee, text) =>
  expect(complaint(lineChecks, { chargingtypename: '重量', quantity, actualFee })).toBe(text),
)

describe('a batch', () => {
  const batch = {
    goodsItem: [
      { specUnitId: 'bottle', chargingtype: 1, quantity: 10, stcokQuantity: 12, totalWeight: 0.4 },
      { specUnitId: 'bag', chargingtype: 2, quantity: 0, totalWeight: 2.5 },
    ],
  }
  // Stands in another order than the goods, so a fee that was matched by place instead of by id
  // would show.
  const feeRows = [
    { id: 'bag', containerType: 2, fee: 5, departmentFee: 1.5 },
    { id: 'bottle', containerType: 1, fee: 0.2, departmentFee: 0.05 },
  ]
  const [bottles, bags] = batchLines(batch, feeRows)

  // A weight limit of zero is open, so 99 passes there, while 2.501 is refused against 2.5.
  test.each([
    [bottles, 'amount', '11', '提交数量不能大于10！'],
    [bottles, 'amount', '-1', '提交数量需大于0！'],
    [bottles, 'amount', '9', undefined],
    [bags, 'amount', '2.501', '提交重量不能大于2.5！'],
    [{ ...bags, limits: { amount: '0.000', fee: '5.00' } }, 'amount', '99', undefined],
    [bags, 'fee', '12', '提交回收单价不能大于5.00！'],
  ] as const)('jumps back in case %#', (line, box, typed, text) => expect(refusalOf(line, box, typed)).toBe(text))

  test('with an emptied box is refused', () => {
    expect(batchFault([bottles, bags])).toBeUndefined()
    expect(batchFault([bottles, { ...bags, amount: '' }])).toBe('提交数量或重量不能为0！')
    expect(batchFault([bottles, { ...bags, fee: '' }])).toBe('请输入回收单价(元)')
  })

  // 0.4 for the bottles and 2.5 for the bags make 2.9; an edit drops the 0.4.
  test('weighs its counted lines until it is edited', () =>
    expect([false, true].map(isEdited => batchTotals([bottles, bags], isEdited).weight.toNumber())).toEqual([2.9, 2.5]))

  test('finds what was lowered by its kind, as the new limit, and sends it beside what was reported', () => {
    // The bag's lowered values become its limits. 30 bottles exceed the 10 reported, so 10 stands.
    const lines = batchLines(batch, feeRows, [
      { specUnitId: 'bag', amount: '2.125', fee: '4.5' },
      { specUnitId: 'bottle', amount: '30', fee: '0.20' },
    ])
    expect(refusalOf(lines[1], 'amount', '2.2')).toBe('提交重量不能大于2.125！')
    // Typing 1 does not lower the limit of 2.125, so 2 is still accepted afterwards.
    const [, corrected] = withTyped(lines, [{ ...lines[1], amount: '1' }])
    expect([corrected.amount, refusalOf(corrected, 'amount', '2')]).toEqual(['1', undefined])
    // The actual total is 10 × (0.20 + 0.05) + 2.125 × (4.5 + 1.5) = 15.25. The default one takes
    // the held amounts and the original fees: 12 × 0.25 + 2.5 × 6.5 = 19.25.
    expect(batchBody(batch, lines, true, { attachments: [] })).toMatchObject({
      orderPurchaseGoods: [
        { id: null, specUnitId: 'bottle', quantity: 10, saleQuantity: 12, actualFee: '0.20' },
        { id: null, specUnitId: 'bag', quantity: 2.125, saleQuantity: 2.5, actualFee: 4.5, defaultFee: 5 },
      ],
      actualTotalFee: 15.25,
      defaultTotalFee: 19.25,
      totalQuantity: 10,
      totalWeight: 2.125,
    })
  })
})
