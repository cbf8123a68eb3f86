/*
 * Checks the deposit flow against other accounts of the same money: what each member holds and
 * what lies in the store's funds. All of it runs on one world with its past booked. Two refunds
 * are revoked first, and then the flow is read through the controller, as the head store's first
 * user would read it.
 */
import { expect, test } from 'vitest'
import type { DepositFlowRow } from '../src/recycling/deposits/records'
import { SearchDeposit } from './erp/OrderDeposit'
import { sumOf } from './ledger/amounts'
import { holdingsOf, revokeRefund } from './ledger/deposits'
import { fundsOf } from './ledger/funds'
import { membersOf } from './ledger/members'
import { HEAD } from './ledger/stores'
import { staffOf } from './ledger/users'
import { bookPast, createWorld } from './world'

const world = bookPast(createWorld())
/**
 * Types 1 and 5 add to what a member has paid in, and the others take from it: an amount of 20
 * counts as 20 under type 1 and as -20 under type 3.
 */
const signed = (row: DepositFlowRow) => row.actualAmount! * ([1, 5].includes(row.depositType!) ? 1 : -1)

test('after sales, returns, refunds and revokes, a member holds what the flow says he paid less what he got back', () => {
  const revoked = [world.depositRefunds[0], world.depositRefunds.slice(-1)[0]]
  for (const refund of revoked) revokeRefund(world, refund)
  // The first was handed on long ago.
  expect(revoked.map(({ id }) => world.recyclingOrders.some(order => order.id === id))).toEqual([true, false])

  // The page is this large so that the whole flow fits on it; the sums below need every row.
  const body = { orderNo: '', storeMemberName: '', pageSize: 9999 }
  const call = { world, user: staffOf(world, HEAD)[0], body, query: new URLSearchParams(), origin: '' }
  const { data: flow } = SearchDeposit(call) as { data: DepositFlowRow[] }
  // All five types must occur, or the sums could agree without having tested some of them.
  expect(new Set(flow.map(row => row.depositType))).toEqual(new Set([1, 2, 3, 4, 5]))
  for (const member of membersOf(world, HEAD)) {
    const own = flow.filter(row => row.storeMemberName === member.name)
    const held = sumOf(own, signed)
    expect(member.depositAmount).toBe(held)
  }
  expect(membersOf(world, HEAD).some(member => holdingsOf(world, member).length > 0)).toBe(true)

  // What the store still holds lies in its funds, and so does what has gone back onto an account and not in cash.
  const isOnAccount = ({ id, depositType }: DepositFlowRow) =>
    world.accountEntries.some(entry => entry.sourceId === id && entry.kind === 'return' && depositType === 3) ||
    world.documents.some(sale => sale.id === id && sale.cancellation?.refund === 'account' && depositType === 2)
  const inFunds = fundsOf(world, HEAD).filter(({ type }) => type.includes('押金'))
  expect(sumOf(inFunds, ({ money }) => money)).toBe(
    sumOf(
      flow.filter(row => !isOnAccount(row)),
      signed,
    ),
  )
})
