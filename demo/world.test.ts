/*
 * Tests the demo world's bookkeeping in two parts. The first books the whole past once and checks
 * that it is varied, repeatable and adds up, by comparing it with a world that has not traded. The
 * second books single sales, purchases and returns in fresh worlds and checks that cancelling or
 * refusing them leaves the books as they were.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { sumOf, yuan } from './ledger/amounts'
import { bookDocument, cancelDocument, type DocumentDraft, doneDocuments } from './ledger/documents'
import { bookSaleReturn } from './ledger/returns'
import type { World } from './ledger/world'
import { bookPast, createWorld } from './world'

// One test sets the system time, which would otherwise stay set for those after it.
afterEach(() => vi.useRealTimers())

describe('the past', () => {
  // The opening world is left untouched, as the starting point for the sums over stock and
  // balances.
  const opening = createWorld()
  const world = bookPast(createWorld())
  const done = world.documents.filter(({ state }) => state === 'done')

  test('has something of every kind', () => {
    // Purchases have no channel, so the default leaves two spaces in "purchase  done".
    const kinds = world.documents.map(({ kind, channel = '', state }) => `${kind} ${channel} ${state}`)
    expect(kinds).toEqual(
      expect.arrayContaining([
        ...['purchase  done', 'purchase  cancelled', 'purchaseReturn  done'],
        ...['sale retail done', 'sale wholesale done', 'sale retail cancelled', 'saleReturn retail done'],
      ]),
    )
    expect(world.accountEntries.map(({ kind }) => kind)).toEqual(
      expect.arrayContaining(['deduction', 'debt', 'return', 'prepayment', 'repayment']),
    )
    expect(world.inventories.some(({ isAdjusted }) => isAdjusted)).toBe(true)
  })

  // Just after midnight is the hard case: today's trade must fit into thirty seconds. The totals
  // must come out the same at any hour, all ninety days must have documents, today must have a
  // sale, and nothing may lie in the future.
  test.each(['00:00:30', '12:00:00', '23:59:00'])('is the same at %s, and reaches up to now', time => {
    vi.setSystemTime(`2027-03-01T${time}+08:00`)
    const again = bookPast(createWorld())
    expect(again.documents.map(({ total }) => total)).toEqual(world.documents.map(({ total }) => total))
    expect(new Set(again.documents.map(document => document.time.slice(0, 10))).size).toBe(90)
    expect(doneDocuments(again, 'store-1', 'sale', { startTime: '2027-03-01' })).not.toEqual([])
    expect(again.documents.filter(document => document.time > again.now())).toEqual([])
  })

  test('adds up to the fen in every document', () => {
    for (const { lines, total, deduction, paid, debt } of world.documents) {
      expect(sumOf(lines, line => line.amount - line.discount)).toBe(total)
      // What was deducted from the account, paid and left as debt must together make up the total.
      expect(yuan(deduction + paid + debt)).toBe(total)
    }
  })

  test('leads from the opening stock and balances to those of today', () => {
    const stock = ({ batches }: World) => sumOf(batches, batch => batch.count)
    // Purchases and customers' returns bring stock in, sales and returns to suppliers take it out.
    // Cancelled documents are left out through done.
    const brought = sumOf(done, ({ kind, lines }) =>
      sumOf(lines, ({ count }) => (kind === 'purchase' || kind === 'saleReturn' ? count : -count)),
    )
    // A stocktaking changes the stock only once it is adjusted, by what was counted less what was
    // booked.
    const found = sumOf(world.inventories, ({ isAdjusted, counted, booked }) => (isAdjusted ? counted - booked : 0))
    expect(stock(world)).toBe(stock(opening) + brought + found)

    for (const { id, accountAmount } of [...world.members, ...world.suppliers]) {
      // A holder who is not in the opening world starts from zero.
      const before = [...opening.members, ...opening.suppliers].find(holder => holder.id === id)?.accountAmount ?? 0
      expect(yuan(before + sumOf(world.accountEntries, entry => (entry.holderId === id ? entry.amount : 0)))).toBe(
        accountAmount,
      )
    }
  })
})

describe('a document', () => {
  const line = { goodsId: '1000', wareHouseId: 'ck-1', count: 10, price: 10 }
  // Batches are sorted as text, so that one put back in another place does not count as a
  // difference.
  const books = ({ batches, goods, members, suppliers }: World) =>
    JSON.stringify([batches.map(batch => JSON.stringify(batch)).sort(), goods, members, suppliers])
  const sale = (world: World, more: Partial<DocumentDraft> = {}) =>
    bookDocument(world, world.users[0], { kind: 'sale', partner: world.members[0], lines: [line], ...more })

  test.each<[string, (world: World) => Partial<DocumentDraft>]>([
    ['sale', () => ({ total: 95, deduction: 50, handed: 20, points: 95, deposit: 2 })],
    ['sale of all there is', () => ({ lines: [{ ...line, count: 60 }] })],
    [
      'purchase',
      world => ({ kind: 'purchase', partner: world.suppliers[0], lines: [{ ...line, count: 90 }], handed: 30 }),
    ],
  ])('that is cancelled leaves no trace: %s', (_, draft) => {
    // Each draft is a function because its partner must come from the very world in which it is
    // booked.
    const world = createWorld()
    const before = books(world)
    const document = sale(world, draft(world))
    // Without this check a sale that booked nothing would pass as cleanly cancelled.
    expect(books(world)).not.toBe(before)
    cancelDocument(world, world.users[0], document)
    expect(books(world)).toBe(before)
  })

  // Where a second line is at fault, the first is valid, so a booking that stopped halfway would
  // show. The stock is 60, as the sale of all there is above shows, so 10 and 51 ask for one too
  // many.
  test.each<[string, Partial<DocumentDraft>]>([
    ['库存不足', { lines: [line, { ...line, count: 51 }] }],
    ['仓库不存在', { lines: [line, { ...line, wareHouseId: 'ck-4' }] }],
    ['账户余额不足', { deduction: 50.01 }],
    ['赊销额度', { lines: [{ ...line, price: 505.01 }], handed: 0 }],
  ])('that is refused books nothing: %s', (msg, draft) => {
    const world = createWorld()
    const before = books(world)
    expect(() => sale(world, draft)).toThrow(msg)
    expect(books(world)).toBe(before)
  })

  // Ten at 10 are sold for 90, so giving back 6 returns 54 to the account and takes 54 points. The
  // same id yields the same document again, while a new id asks for 6 when 4 are left and is
  // refused.
  test('is given back once for each id, and never beyond what was sold', () => {
    const world = createWorld()
    const sold = sale(world, { total: 90, points: 90 })
    const giveBack = (id: string) =>
      bookSaleReturn(world, world.users[0], sold, {
        id,
        refund: 'account',
        lines: [{ sourceLineId: sold.lines[0].id, count: 6 }],
      })
    expect(giveBack('return-1')).toBe(giveBack('return-1'))
    expect(() => giveBack('return-2')).toThrow('可退数量')
    expect(world.members[0]).toMatchObject({ accountAmount: 50 + 54, accountScore: 120 + 90 - 54 })
  })
})
