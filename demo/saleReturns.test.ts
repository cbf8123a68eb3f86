/*
 * Books a sale and its return in the ledger and checks where the money ends up. The first test
 * looks at the buyer's account and the funds of the store, the second at the return as the service
 * shows it. Each has its own world.
 */
import { expect, test } from 'vitest'
import type { SaleReturnDocumentInfo } from '../src/documents/records'
import { Info } from './erp/OrderSaleReturn'
import { bookDocument } from './ledger/documents'
import { fundsOf } from './ledger/funds'
import { bookSaleReturn } from './ledger/returns'
import { createWorld } from './world'

const place = { wareHouseId: 'ck-1' }
const suit = { id: 'suit-1', name: '水稻除草套装', count: 1 }

test('the deposit of goods that were given away goes back onto the account, and not out of the till', () => {
  const world = createWorld()
  const [user, partner] = [world.users[0], world.members[0]]
  // Given away at price 0 but with a deposit of 1 on each of 2 pieces, so 2 must go back to the
  // account while the funds stay as they were.
  const gift = { ...place, goodsId: '1000', count: 2, price: 0, isGift: true, deposit: 1 }
  const sale = bookDocument(world, user, { kind: 'sale', partner, deposit: 2, lines: [gift] })
  const [before, funds] = [partner.accountAmount, fundsOf(world, user.storeId)]
  const lines = [{ sourceLineId: sale.lines[0].id, count: 2 }]
  bookSaleReturn(world, user, sale, { refund: 'account', deposit: 2, lines })
  expect(partner.accountAmount).toBe(before + 2)
  expect(fundsOf(world, user.storeId)).toEqual(funds)
})

test('the lines of a return add up to its total, though the prices of a suit’s parts were rounded', () => {
  const world = createWorld()
  const [user] = world.users
  const sold = [
    { ...place, goodsId: '1010', count: 1, price: 36 },
    { ...place, goodsId: '1000', count: 1, price: 11.97, suit },
    { ...place, goodsId: '1030', count: 2, price: 2.14, suit },
  ]
  const sale = bookDocument(world, user, { kind: 'sale', lines: sold, total: 52 })
  // The rounded prices give 36 + 11.79 + 2 × 2.11 = 52.01, one fen more than the total of 52. The
  // suit must therefore show 16, which is 52 less 36, and not its own sum of 16.01.
  const prices = [36, 11.79, 2.11]
  const lines = sale.lines.map(({ id, count }, index) => ({ sourceLineId: id, count, price: prices[index] }))
  const { id } = bookSaleReturn(world, user, sale, { refund: 'cash', total: 52, lines })
  const call = { world, user, body: {}, query: new URLSearchParams({ id }), origin: '' }
  const { saleReturnGoods, saleReturnGoodsSuit } = (Info(call) as { data: SaleReturnDocumentInfo }).data
  expect([...saleReturnGoods!, ...saleReturnGoodsSuit!].map(line => line.goodsSumPrice)).toEqual([36, 16])
})
