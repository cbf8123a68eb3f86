/*
 * Checks the pure functions behind a delivery note: its totals, the restored choice, the search
 * and the amounts shown. One counted and two weighed stock lines serve the first three tests.
 */
import { expect, test } from 'vitest'
import { chosen, deliveredAmounts, matching, noteBody, withChoices } from './delivery'
import type { DeliveryNoteRecord, RecyclingStockLine } from './records'

const line = (id: string, more: Partial<RecyclingStockLine>) => ({ id, specUnitId: id, goodsName: id, ...more })
const bottles = line('PET 瓶', {
  chargingtype: 1,
  chargingtypename: '数量',
  quatity: 1200,
  goodsWeight: 9,
  actualFee: 0.1,
})
const foil = line('铝箔袋', { chargingtypename: '重量', quatity: 3, goodsWeight: 0.1004, actualFee: 0.2 })
const sacks = line('编织袋', { chargingtypename: '重量', goodsWeight: 0.2, actualFee: null })

test('a note counts what is counted and weighs what is weighed, exactly', () => {
  // `chosen` turns 0.1004 into 0.1 and drops the 9 of the counted bottles, so the weight is 0.1 +
  // 0.2. Plain floating-point addition would give 0.30000000000000004, for the fee as well.
  expect(noteBody([bottles, foil, sacks].map(chosen), '', [])).toMatchObject({
    ...{ totalQuantity: 1200, totalWeight: 0.3, totalFee: 0.3, actualAmount: 0.3 },
    orderSaleGoods: [
      { quantity: 1200, totalWeight: 0 },
      { quantity: 3, totalWeight: '0.100' },
      { totalWeight: '0.200', actualFee: 0 },
    ],
  })
})

test("a choice comes back with today's amount, unless its line has been delivered", () => {
  const stock = [{ ...bottles, quatity: 1300 }, { ...foil, isSale: true }, sacks]
  expect(withChoices(stock, [bottles, foil].map(chosen)).filter(line => line.checked)).toMatchObject([
    { quatity: 1300 },
  ])
})

test.each([
  ['pet ', 1],
  [' 袋', 0],
  ['  ', 3],
])('a search for %j finds %i', (text, count) => {
  // Case is ignored but a space beside letters counts: " 袋" finds nothing although two names end
  // in 袋. Blank text finds all three.
  expect(matching([bottles, foil, sacks], text)).toHaveLength(count)
})

// An actual amount of 0 or none falls back to the total, while a total of 0 hides the measure even
// if 8 were taken over.
test.each<[Partial<DeliveryNoteRecord>, string?, string?]>([
  [{ totalQuantity: 10, actualTotalQuantity: 8, totalWeight: 2.5, actualWeight: 0 }, '8', '2.5'],
  [{ totalQuantity: 0, actualTotalQuantity: 8, totalWeight: 2.5, actualWeight: 2 }, undefined, '2'],
  [{ totalQuantity: 10, actualWeight: 2 }, '10', undefined],
])('the note %j shows its amounts', (note, ...shown) => {
  const { count, weight } = deliveredAmounts({ id: '', ...note })
  expect([count?.toFixed(), weight?.toFixed()]).toEqual(shown)
})
