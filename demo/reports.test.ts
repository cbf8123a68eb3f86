/*
 * Puts the same booked past to several reports and requires them to agree on sales, number of
 * orders, profit and funds. The calls go straight to the services' answer functions, without a
 * server between. One world is shared by all tests, with one session for each store; the tests
 * write nothing to it but the profit algorithm, which each case sets anew.
 */
import { describe, expect, test } from 'vitest'
import { AddDays, dateText, now } from '../src/core/values/time'
import { numberOf, sumOf, yuan } from './ledger/amounts'
import { BRANCH, HEAD, storeOf } from './ledger/stores'
import { staffOf } from './ledger/users'
import { answer as analysis } from './services/analysis'
import { answer as erp } from './services/erp'
import { bookPast, createWorld } from './world'

const world = bookPast(createWorld())
// The id of the store doubles as the session token, which is why `ask` can send it as the bearer.
for (const storeId of [HEAD, BRANCH]) world.sessions.set(storeId, staffOf(world, storeId)[0])

/** Asks as the owner of a store, for all pages at once. */
async function ask(as: string, path: string, request: Record<string, unknown>) {
  // The request goes out both as query and as body, so a handler may read either. The two differ a
  // little: a null becomes the text "null" in the query, and the page size is in the body alone.
  const answered = await (path === '/analysis' ? analysis : erp)({
    world,
    method: 'POST',
    path: `/Api${path}`,
    query: new URLSearchParams(request as Record<string, string>),
    headers: { authorization: `Bearer ${as}` },
    body: Buffer.from(JSON.stringify({ ...request, pageSize: 9999 })),
  })
  return JSON.parse(String(answered.body))
}

type Row = Record<string, string | number>
const sum = (rows: Row[], field: string) => sumOf(rows, row => numberOf(row[field]))
const daysAgo = (days: number) => dateText(AddDays(now(), -days))
/**
 * Both ends count, so 89 days ago up to today makes ninety days.
 */
const ninetyDays = { startTime: daysAgo(89), endTime: daysAgo(0) }

// The cases are today alone, a span that ends in the past, and the whole ninety days, the last
// also with the other algorithm and for the branch.
describe.each([
  [HEAD, 0, 0, 1],
  [HEAD, 45, 12, 1],
  [HEAD, 89, 0, 1],
  [HEAD, 89, 0, 0],
  [BRANCH, 89, 0, 1],
])('%s, from %i to %i days ago, by algorithm %i', (storeId, from, to, profitAlgorithm) => {
  const [startTime, endTime] = [daysAgo(from), daysAgo(to)]
  const days = { startTime, endTime }

  test('every report has the same sales, to the fen', async () => {
    // The algorithm is written to the store as well as sent along, because the analysis request
    // does not carry it.
    storeOf(world, { storeId }).profitAlgorithm = profitAlgorithm
    const ofStore = { ...days, profitAlgorithm, brachStoreId: storeId }
    const { data: report } = await ask(HEAD, '/Capital/GetSalesStatisticsByTimeFrame', ofStore)
    const { data: profits } = await ask(HEAD, '/Capital/GetGrossProfitByTimeFrame', ofStore)
    const { data: members } = await ask(HEAD, '/Purse/GetStoreMemberMoneyByStoreId', { ...days, storeId })
    const { data: analysed } = await ask(HEAD, '/analysis', {
      storeid: storeId,
      startdate: startTime,
      enddate: endTime,
    })
    const goods = await ask(storeId, '/SalesReport/GetPageList', {
      bTime: startTime,
      eTime: endTime,
      goodsType: 99,
      goodsName: '',
    })
    const { data: salesmen } = await ask(storeId, '/Clerk/GetSalemanSaleMoney', {
      startDate: startTime,
      endDate: endTime,
      userName: '',
    })
    const lines: Row[] = []
    // Lines are fetched salesman by salesman, so their sum fits only if each sale is listed under
    // exactly one of them.
    for (const { salesmanId } of salesmen)
      lines.push(...(await ask(storeId, '/RetailSalesOrder/GoodsDetail', { ...days, salesmanId, goodsName: '' })).data)

    // Without this check, eight zeros would agree as well.
    expect(report.totalSales).toBeGreaterThan(0)
    // Eight ways to the same amount. The first adds the returns back: actual sales of 970 and
    // returns of 30 stand for total sales of 1000.
    expect([
      yuan(report.totalActualSales + report.salesReturnAmount),
      sum(profits, 'payAmount'),
      yuan(members.money + members.notMoney + members.accountDeductibleAmount),
      Number(analysed.total.total_pay),
      sum(goods.data, 'amount'),
      Number(goods.dataExtend.allTotalAmount),
      sum(salesmen, 'saleMoney'),
      sum(lines, 'actualPayAmount'),
    ]).toEqual(Array(8).fill(report.totalSales))
    expect([profits.length, sum(salesmen, 'orderNum')]).toEqual(Array(2).fill(report.actualSalesVolume))
    expect([sum(analysed.profit_data, 'profit'), Number(analysed.total.total_profit)]).toEqual(
      Array(2).fill(sum(profits, 'profit')),
    )
  })
})

test('the funds are one chain, in which sales less their cancellations are what was received', async () => {
  const funds = async (billType: number | null): Promise<Row[]> =>
    (await ask(HEAD, '/Purse/List', { ...ninetyDays, orderNumber: '', billType })).data
  // The list comes newest first and is reversed to follow the money forward. An entry that begins
  // with 100 and moves -30 must end with 70, and the next must begin with 70.
  const entries = (await funds(null)).reverse()
  entries.forEach(({ beginTotalMoney, money, endTotalMoney }, place) => {
    expect(yuan(Number(beginTotalMoney) + Number(money))).toBe(endTotalMoney)
    if (place > 0) expect(beginTotalMoney).toBe(entries[place - 1].endTotalMoney)
  })
  const { data: received } = await ask(HEAD, '/Purse/GetStoreMemberMoneyByStoreId', ninetyDays)
  // When a cancelled sale is refunded onto the account, the money stays in the till. The amount
  // paid for it is therefore added to what the members' report counts as received.
  const keptOnAccount = world.documents.filter(
    ({ storeId, kind, cancellation }) => storeId === HEAD && kind === 'sale' && cancellation?.refund === 'account',
  )
  expect(sum([...(await funds(1)), ...(await funds(3))], 'money')).toBe(
    yuan(received.money + sumOf(keptOnAccount, sale => sale.paid)),
  )
})
