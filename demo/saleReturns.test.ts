import { expect, test } from 'vitest'
import { bookDocument } from './ledger/documents'
import { fundsOf } from './ledger/funds'
import { bookSaleReturn } from './ledger/returns'
import { createWorld } from './world'

const place = { wareHouseId: 'ck-1' }

test('the deposit of goods that were given away goes back onto the account, and not out of the till', () => {
  const world = createWorld()
  const [user, partner] = [world.users[0], world.members[0]]
  const gift = { ...place, goodsId: '1000', count: 2, price: 0, isGift: true, deposit: 1 }
  const sale = bookDocument(world, user, { kind: 'sale', partner, deposit: 2, lines: [gift] })
  const [before, funds] = [partner.accountAmount, fundsOf(world, user.storeId)]
  const lines = [{ sourceLineId: sale.lines[0].id, count: 2 }]
  bookSaleReturn(world, user, sale, { refund: 'account', deposit: 2, lines })
  expect(partner.accountAmount).toBe(before + 2)
  expect(fundsOf(world, user.storeId)).toEqual(funds)
})
