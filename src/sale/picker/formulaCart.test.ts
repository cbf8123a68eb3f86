/*
 * Pins down how a formula becomes a cart and how a later load of stock is merged into a cart that
 * the clerk may have changed.
 */
import { expect, test } from 'vitest'
import type { CartLine, PickerRow } from '../records'
import { formulaCart, refilled } from './formulaCart'

test('a formula fills the cart in the order of the list, beyond the stock, and names what is not listed', () => {
  // Each goods has 3 in stock, fewer than the 5 that the formula wants of goods 3.
  const rows = ['1', '2', '3'].map(id => ({ id, goodsQuantity: 3 }) as PickerRow)
  const { cart, missing } = formulaCart(
    [
      { storeGoodsId: '3', goodsName: '丙', quantity: 5 },
      { storeGoodsId: '9', goodsName: '别处的', quantity: 1 },
      { storeGoodsId: null, goodsName: '无编号的', quantity: 1 },
      { storeGoodsId: '1', goodsName: '甲', quantity: 2 },
      { storeGoodsId: '1', goodsName: '甲', quantity: 1 },
    ],
    rows,
  )
  // The two entries for goods 1 add up, 2 + 1 = 3. Goods 2 is not in the formula and gets no line.
  expect(cart.map(line => [line.id, line.selectCount])).toEqual([
    ['1', 3],
    ['3', 5],
  ])
  expect(missing.map(entry => entry.goodsName)).toEqual(['别处的', '无编号的'])
})

test('new stock brings what was short, and leaves alone what the clerk has changed, added or taken out', () => {
  // The names are not numbers on purpose: JavaScript puts integer-like keys first, which would
  // upset the order that the comparison checks.
  const cart = (counts: Record<string, number>) =>
    Object.entries(counts).map(([id, selectCount]) => ({ id, selectCount }) as CartLine)
  const before = cart({ cut: 1, changed: 2, takenOut: 2, soldOut: 0, same: 4, soldElsewhere: 3 })
  const now = cart({ cut: 3, changed: 2, takenOut: 2, soldOut: 1, same: 4, soldElsewhere: 1, new: 5 })
  const held = cart({ cut: 1, changed: 6, same: 4, soldElsewhere: 3, added: 7 })
  // `cut` is still held at the 1 offered before, so it rises to 3, while `changed` keeps the
  // clerk's 6. `soldElsewhere` stays at 3 although only 1 is offered now. `takenOut` stays out,
  // and `soldOut`, offered at 0 before, comes in after the held lines.
  expect(refilled(held, before, now)).toEqual(
    cart({ cut: 3, changed: 6, same: 4, soldElsewhere: 3, added: 7, soldOut: 1, new: 5 }),
  )
})
