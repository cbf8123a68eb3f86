/*
 * Answers for a store's money: the kinds of flow, the paged list of entries and the totals over a
 * period. Both reports check the user's right first, then settle the store through storeOf, and
 * only then read the ledger. They change nothing in it.
 */
import type { MemberMoneyStatistics, PurseEntry } from '../../src/money/reports/records'
import { type Action, ok, page } from '../erp'
import { sumOf } from '../ledger/amounts'
import { doneDocuments, isWithin } from '../ledger/documents'
import { flowTypes, fundsOf } from '../ledger/funds'
import { checkRight } from '../ledger/roles'
import { storeOf } from '../ledger/stores'

/**
 * The value is the position plus one, which List undoes: the first label goes out as 1 and comes
 * back as flowTypes[0].
 */
export const PurseType: Action = () => ok(flowTypes.map((label, place) => ({ label, value: place + 1 })))

export const List: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1006003')
  // An entry without an order number counts as '', so it stays while the search is blank and drops
  // out once a number is asked for.
  const entries = fundsOf(world, storeOf(world, user, body.storeId).id)
    .filter(({ time, orderNumber = '' }) => isWithin(time, body) && orderNumber.includes(body.orderNumber.trim()))
    .filter(({ type }) => body.billType === null || type === flowTypes[body.billType - 1])
    .map(({ type, time, ...entry }): PurseEntry => ({ ...entry, billTypeName: type, createTimeStr: time }))
  // The filters and the map have built a new array, so reversing it in place leaves the ledger's
  // order alone.
  return page(entries.reverse(), body)
}

export const GetStoreMemberMoneyByStoreId: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1006005')
  const { id } = storeOf(world, user, body.storeId)
  const sales = doneDocuments(world, id, 'sale', body)
  // Prepayments count only while their holder is among the members.
  const prepayments = world.accountEntries.filter(
    ({ storeId, kind, holderId, time }) =>
      storeId === id &&
      kind === 'prepayment' &&
      isWithin(time, body) &&
      world.members.some(member => member.id === holderId),
  )
  return ok({
    money: sumOf(sales, sale => sale.paid),
    notMoney: sumOf(sales, sale => sale.debt),
    accountAmount: sumOf(prepayments, entry => entry.amount),
    accountDeductibleAmount: sumOf(sales, sale => sale.deduction),
    totalDiscountAmount: sumOf(sales, sale => sale.discount),
    giftCount: sumOf(sales, ({ lines }) => sumOf(lines, line => (line.isGift ? line.count : 0))),
  } satisfies MemberMoneyStatistics)
}
