/*
 * Seeds the demo ledger with sales, returns and purchases, then opens the report pages in a
 * browser and compares their figures with sums worked out by hand. Most tests seed first and sign
 * in afterwards, so that the pages load a ledger that is already filled. Besides the text on
 * screen they check the requests that were sent and the values kept in storage, which shows
 * whether a filter was really applied or a load was wrongly repeated. Some tests hold back, lose
 * or replace an answer to see that stale or failed loads do not spoil what is shown.
 */
import type { Page } from '@playwright/test'
import type { PlainSale } from '../../demo/control/sales'
import type { TradeDocument } from '../../demo/ledger/documents'
import { toMoney } from '../../src/core/values/money'
import { monthsBack, monthToDate } from '../../src/core/values/periods'
import { AddDays, dateText, now } from '../../src/core/values/time'
import { last } from '../documents/documents'
import { answerDialog, button, drag, goBack, narrow, pickYearBefore, pullDown, told } from '../screen'
import { expect, type Shop, test } from '../shop'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const rows = (page: Page) => page.getByRole('listitem')
/**
 * Takes the `dd` directly after a `dt` whose whole text equals the label, so a colon that belongs
 * to the label must be passed too.
 */
const figure = (page: Page, label: string) => page.locator(`dt:text-is("${label}") + dd`)
const daysAgo = (days: number) => dateText(AddDays(now(), -days))
/** Of a goods that costs the store 8.50. */
const sell = (shop: Shop, count: number, sale: Partial<PlainSale> = {}): Promise<TradeDocument> =>
  shop.control('sell', { lines: [{ goodsId: '1000', count, price: 14 }], ...sale })

test('a sale, its return and a purchase stand alike in every report', async ({ shop, page }) => {
  // The given lines replace the default line altogether, so the count stands in them again. Goods
  // for 50 × 25 = 1,250 are sold for 1,200, which leaves a discount of 50.
  const sale = await sell(shop, 50, {
    memberId: 'm-2',
    lines: [{ goodsId: '1000', count: 50, price: 25 }],
    total: 1200,
  })
  // Five of fifty pieces give back a tenth of what was paid, 120.00, and not 5 × 25 = 125.00.
  await shop.control('takeBack', { saleId: sale.id, count: 5 })
  await shop.control('buy', { supplierId: 's-5', lines: [{ goodsId: '1010', count: 10, price: 20 }] })
  // A sale of 14.00 in the other store, which must stay out of the figures until that branch is
  // chosen.
  await sell(shop, 1, { storeId: 'store-2' })
  await shop.signIn()
  await expect(page.locator('.home-sales strong')).toHaveText('1,080.00')
  await told(page, '销售总额 1,200.00 − 退货 120.00')
  await shop.open('zijin_caiwubaobiao')
  await told(page, '目前利润算法是移动加权平均')
  await button(page, '我知道了').click()
  // The profit is 1,080 less the cost of the 45 pieces that stayed sold: 1,080 − 45 × 8.50 =
  // 697.50. The purchase adds 10 × 20 = 200.00 to the second group.
  await expect(page.locator('.figures dd')).toHaveText([
    ...['1,080.00 元', '697.50 元', '1,200.00 元', '120.00 元', '1.00 笔'],
    ...['200.00 元', '200.00 元', '0.00 元', '1.00 笔'],
  ])

  await button(page, '毛利明细').click()
  // The details show the sale by itself, without its return: 50 × 8.50 = 425 of cost and 1,200 −
  // 425 = 775 of profit.
  await expect(rows(page)).toHaveText([/孙桂芳毛利：775.00 元应收：1,200.00 元成本：425.00 元/])
  await page.getByText('孙桂芳').click()
  await expect(figure(page, '总金额')).toHaveText('1,250.00 元')
  expect(await shop.stored('mlmxList')).toMatchObject({ payAmount: '1,200.00', showCostPrice: true })
  await button(page, '查看单据').click()
  await expect(page).toHaveURL(new RegExp(`xiaoshou_xiaoshoudanju_xq\\?id=${sale.id}$`))

  await shop.open('salesReport')
  // The cells' texts run together here. The row starts with the 50 pieces and ends with the
  // 1,200.00, so this report does not take off the return either.
  await expect(page.getByRole('row', { name: '总计' })).toHaveText('总计5025.0001,200.00')
  await shop.open('finance2')
  await expect(figure(page, '实收金额')).toHaveText('1,200.00 元')
  await expect(figure(page, '总优惠金额')).toHaveText('50.00 元')
  await shop.open('zijin_zijinliushui')
  // Newest first. The 880.00 within the balance is what the three movements leave: 1,200 − 120 −
  // 200.
  await expect(rows(page)).toHaveText([/进货付款-200.00.*200,880.00/, /销售退款-120.00/, /销售收款1,200.00/])

  await page.getByRole('contentinfo').getByText('财务报表').click()
  await button(page, '筛选').click()
  await page.getByLabel('选择分店：').selectOption('store-2')
  await expect(figure(page, '销售总额')).toHaveText('14.00 元')
  await button(page, '毛利明细').click()
  await expect(rows(page)).toHaveText([/应收：14.00 元/])
  await button(page, '查看单据').click()
  await button(page, '撤销订单').click()
  // The main store may read a branch's document but not undo it.
  await told(page, '主店无法操作分店单据')
  // An exact count, so a further load that asked for the algorithm again would fail here.
  expect(shop.sent('/Store/GetProfitAlgorithm')).toHaveLength(2)
})

test('the figures are those of the newest tab, and "其他" keeps the days that were picked', async ({ shop, page }) => {
  const statistics = '/GetSalesStatisticsByTimeFrame'
  await sell(shop, 1)
  await shop.signIn()
  await expect(page.locator('.home-sales strong')).toHaveText('14.00')
  await shop.store({ menuAllList: undefined, profitAlgorithm: undefined })
  // The report must come up without the algorithm: the request below then carries null for it.
  await shop.control('fault', { path: 'Store/GetProfitAlgorithm', kind: 'lose' })
  await shop.open('zijin_caiwubaobiao')
  await expect(figure(page, '销售总额')).toHaveText('14.00 元')
  await expect(page.getByRole('contentinfo')).toBeHidden()
  expect(await shop.stored('isFirstIn')).toBe(true)
  expect(last(shop, statistics)).toEqual({
    startTime: daysAgo(0),
    endTime: daysAgo(0),
    profitAlgorithm: null,
    brachStoreId: '',
  })

  // The empty function only satisfies the type checker, which can't see that the promise's
  // executor runs at once and puts the resolver in its place.
  let answer = () => {}
  const held = new Promise<void>(resolve => (answer = resolve))
  await page.route(`**${statistics}`, async route => {
    // Seven days include today, so their first day is six days ago. Only that tab's request is
    // held; the others pass.
    if (route.request().postDataJSON().startTime === daysAgo(6)) await held
    await route.continue()
  })
  await tab(page, '近7天').click()
  // The sale was made today, so yesterday's figure is 0.00 while the held answer would bring
  // 14.00. That tells which of the two answers is on screen.
  await tab(page, '昨日').click()
  await expect(figure(page, '销售总额')).toHaveText('0.00 元')
  answer()
  // Waits until the released answer has been dealt with; the check after it could otherwise pass
  // before the answer had arrived.
  await expect(page.locator('.busy')).toHaveCount(0)
  await expect(figure(page, '销售总额')).toHaveText('0.00 元')

  await tab(page, '其他').click()
  // An end that lies a year back falls before the start and must be turned down.
  await pickYearBefore(page, '结束日期')
  await told(page, '开始时间不能大于结束时间！')
  await page.getByRole('dialog').last().getByRole('button', { name: '取消' }).click()
  await pickYearBefore(page, '开始日期')
  const { from } = monthToDate(now())
  // The same day one year earlier, made by changing only the year in the text: 2024-03-01 would
  // become 2023-03-01.
  const picked = `${Number(from.slice(0, 4)) - 1}${from.slice(4)}`
  await button(page, '查询').click()
  await told(page, `${picked} 至`)
  // Choosing the tab again asks for the month to date, while its date button still shows the day
  // picked before.
  await tab(page, '其他').click()
  await expect.poll(() => last(shop, statistics).startTime).toBe(from)
  await expect(button(page, /^开始日期/)).toHaveText(picked)

  // A load still running could use up the fault set next, and the tab's own request would then
  // succeed.
  await expect(page.locator('.busy')).toHaveCount(0)
  await shop.control('fault', { path: 'Capital/GetSalesStatisticsByTimeFrame', kind: 'lose' })
  await tab(page, '昨日').click()
  await told(page, '获取数据失败，请稍候再试')
  // A failed load leaves the previous figures in place, here the 14.00 of the month to date. The
  // retry then asks for the tab that was chosen, whose figure is 0.00.
  await expect(figure(page, '销售总额')).toHaveText('14.00 元')
  await button(page, '加载失败，点击重试').click()
  await expect(figure(page, '销售总额')).toHaveText('0.00 元')
})

test('a branch without the right reads no cost and no profit', async ({ shop, page }) => {
  await sell(shop, 1, { storeId: 'store-2' })
  // With this stored, the report can be used without first closing the notice about the algorithm.
  await shop.store({ isFirstIn: true })
  await shop.signIn('branch')
  await expect(page.locator('.home-sales')).toContainText('14.00销售单数1毛利--')
  await shop.open('zijin_caiwubaobiao')
  await expect(figure(page, '销售总额')).toHaveText('14.00 元')
  await expect(page.locator('.page')).not.toContainText(/成本|利润|选择分店/)
  await button(page, '毛利明细').click()
  // The amount due follows the name directly and a digit follows the amount, which leaves no room
  // for a profit or a cost between them.
  await expect(rows(page)).toHaveText([/^\[匿名\]应收：14.00 元\d/])
  await page.getByText('[匿名]').click()
  await expect(figure(page, '应收金额')).toHaveText('14.00 元')
  await expect(page.getByRole('main')).not.toContainText(/成本|毛利/)
  // The address claims the right to see costs, and the page must not take its word for it.
  await shop.open('zijin_caiwubaobiao_maoximinglibiao?showCostPrice=true')
  await expect(rows(page)).toHaveText([/^\[匿名\]应收：14.00 元\d/])
})

test('the details show profits, though they were opened before the rights of the store had come', async ({
  shop,
  page,
}) => {
  await sell(shop, 1)
  await shop.store({ isFirstIn: true })
  await shop.signIn()
  await shop.control('fault', { path: 'Member/GetAll', kind: 'lose' })
  await shop.open('zijin_caiwubaobiao')
  await button(page, '毛利明细').click()
  // The expectation is retried, so a list that first shows no profit passes once the rights have
  // arrived.
  await expect(rows(page)).toHaveText([/毛利：/])
})

test('the funds flow is narrowed by days, number and type once they are applied', async ({ shop, page }) => {
  const sale = await sell(shop, 2)
  await shop.control('takeBack', { saleId: sale.id, count: 1 })
  await shop.signIn()
  await shop.open('zijin_zijinliushui')
  await expect(rows(page)).toHaveCount(2)
  // The first query reaches back 30 days, while the filter, once applied, starts from the first of
  // its month-to-date period.
  const first = { startTime: daysAgo(30), orderNumber: '', billType: null, pageSize: 20, storeId: 'store-1' }
  expect(last(shop, '/Purse/List')).toMatchObject(first)
  await narrow(page, async () => {
    await page.locator('.filter-panel').getByPlaceholder('单据号').fill(sale.orderNo)
    await page.getByLabel('流水类型：').selectOption({ label: '销售退款' })
  })
  // The number belongs to the sale but the type asks for refunds. Both conditions hold together,
  // so nothing matches.
  await told(page, '暂无数据')
  const applied = { startTime: monthToDate(now()).from, orderNumber: sale.orderNo, billType: 2 }
  // Exactly one request came after the first: filling in the panel sends nothing until it is
  // applied.
  expect(shop.sent('/Purse/List').slice(1)).toMatchObject([applied])
  await narrow(page, () => button(page, '重 置').click())
  await expect(rows(page)).toHaveCount(2)
  await page.getByRole('searchbox').fill(sale.orderNo)
  await pullDown(page)
  await expect(rows(page)).toHaveText([/销售收款/])

  // Both rows carry the same order id, so a page that looked the tapped row up by that id could
  // open the wrong one. The negative amount must also be marked as a decrease.
  const data = [-0.5, 1234].map(money => ({ orderId: 'shared', billTypeName: '撤单', money }))
  await page.route('**/Purse/List', route => route.fulfill({ json: { code: 1, data } }))
  await button(page, '搜索').click()
  await expect(rows(page).first().getByLabel('减少')).toBeVisible()
  await page.getByText('1,234.00').click()
  await expect(figure(page, '变动金额')).toHaveText('1,234.00 元')
})

test('the sales report sums its page and its query, and its reset loads nothing', async ({ shop, page }) => {
  const path = '/SalesReport/GetPageList'
  await shop.control('past')
  await shop.signIn()
  await shop.open('salesReport')
  await expect(rows(page).first()).toBeVisible()
  expect(shop.sent(path)[0]).toMatchObject({ goodsType: 99, bTime: monthsBack(now(), 3).from, goodsCategoryCode: '' })
  // Reads the last cell of a totals row as a number, so that the sums can be compared.
  const sums = (name: string) => page.getByRole('row', { name }).getByRole('cell').last().innerText().then(toMoney)
  // Proves that the query has more than one page; otherwise the equality below would show nothing.
  expect(await sums('本页')).toBeLessThan(await sums('总计'))
  // The whole block is repeated. Each pass scrolls to the last row to bring in further pages,
  // until the page sum has grown to the query's sum.
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded()
    expect(await sums('本页')).toBe(await sums('总计'))
  }).toPass()

  await narrow(page, () => page.locator('.filter-panel').getByText('种子').click())
  await expect.poll(() => last(shop, path).goodsType).toBe('3')
  // The filtered load has to be over before the requests are counted, or the comparison within the
  // panel could start from a moving number.
  await expect(rows(page).first()).toBeVisible()
  const loads = shop.sent(path).length
  await narrow(page, async () => {
    await button(page, '重 置').click()
    // Reset only changes the panel; the new query goes out when the panel is closed, with the
    // goods type back at 99.
    expect(shop.sent(path)).toHaveLength(loads)
  })
  await expect.poll(() => last(shop, path).goodsType).toBe(99)

  await expect(rows(page).first()).toBeVisible()
  await page.getByRole('searchbox').fill('没有的货')
  await pullDown(page)
  await told(page, '暂无数据')
})

test.describe('on a phone', () => {
  test.use({ device: 'phone' })

  test('a sales ledger is generated, shown as a code, downloaded and deleted', async ({ shop, page }) => {
    await sell(shop, 3)
    await shop.signIn()
    await shop.open('reportDetails')
    await expect(page.locator('iframe')).toHaveAttribute(
      'src',
      /\/reportDetails\.html\?storeId=store-1&sourceType=APP$/,
    )
    await shop.open('dianzitaizhang')
    await button(page, '生成电子台账').click()
    await button(page, '确定').click()
    // Only a sale was seeded, so a ledger of purchases has nothing to hold and is turned down.
    await told(page, '该时间段没有进货记录')
    await button(page, '取消').click()

    await page.getByText('销售', { exact: true }).click()
    await button(page, '生成电子台账').click()
    const title = `${monthsBack(now(), 1).from}至${daysAgo(0)}销货电子台账`
    await told(page, `您确定新增 ${title} 吗？`)
    // The server may take its time over the file.
    await page.clock.install()
    let answer = () => {}
    const held = new Promise<void>(resolve => (answer = resolve))
    await page.route('**/SalesElectronicAccountsAdd', route => held.then(() => route.continue()))
    // The wait is set up before the tap that sends the request, as a quick request could otherwise
    // be missed.
    const asked = page.waitForRequest('**/SalesElectronicAccountsAdd')
    await button(page, '确定').click()
    await asked
    // A minute passes on the page's clock while the answer is held. A client that gave up sooner
    // would never report success.
    await page.clock.runFor(60_000)
    answer()
    await told(page, '新增电子台账成功')
    const ledgers = page.getByRole('listitem')
    // Hovering waits until the row stands still, so the box measured next is where the drag will
    // really begin.
    await ledgers.hover()
    const y = (await ledgers.boundingBox())!.y + 20
    await drag(page, { x: 300, y }, { x: -180, y: 0 })
    await button(page, '删除').click()
    await told(page, `您确定删除 ${title} 吗？`)
    await shop.control('fault', { path: 'ElectronicAccounts/Delete', kind: 'refuse', msg: '台账不存在' })
    const reloaded = page.waitForRequest('**/ElectronicAccountList')
    await button(page, '确定').click()
    await told(page, '台账不存在')
    // A refused deletion must load the list anew, since the row may no longer match what the
    // server has.
    await reloaded
    await button(page, '取消').click()
    await ledgers.getByText(title).click()
    await expect(figure(page, '类型')).toHaveText('销货电子台账')
    const [ledger] = await shop.stored('nowTaiZhang')
    await expect(page.getByAltText(ledger.url)).toHaveAttribute('src', /^data:image/)
    // Three pieces at 14 make 42, both found in the file itself.
    expect(await (await page.request.get(ledger.url)).text()).toContain(',3,42')
    await button(page, '下 载').click()
    expect(JSON.stringify(await shop.hostCalls())).toContain(ledger.url)

    // The stored ledger now points to another program's scheme, and the download must refuse it
    // instead of handing it to the host.
    await shop.store({ nowTaiZhang: [{ ...ledger, url: 'intent://other-program' }] }, 'sessionStorage')
    await shop.open('dianzitaizhang_xq')
    await button(page, '下 载').click()
    await told(page, '文件地址无效，无法下载')
    // Cancel comes first and must send nothing, so the two requests counted below are the refused
    // deletion and the confirmed one.
    for (const answer of ['取消', '确定']) {
      await button(page, '删 除').click()
      await button(page, answer).click()
    }
    await told(page, '删除成功')
    await page.getByText('销售', { exact: true }).click()
    await told(page, '暂无数据')
    expect(shop.sent('/ElectronicAccounts/Delete')).toEqual(Array(2).fill({ id: ledger.id }))

    // Its answer is lost: the dialog goes once the ledger was found, or its next tap would make another.
    await shop.control('fault', { path: 'SalesElectronicAccountsAdd', kind: 'loseAnswer' })
    await button(page, '生成电子台账').click()
    await button(page, '确定').click()
    await answerDialog(page, '可能已经成功')
    // The dialog is still open after the lost answer. A second tap must ask before it sends, and
    // the reply that it had succeeded closes the dialog with one ledger made.
    await button(page, '确定').click()
    await answerDialog(page, '再次提交可能重复保存', '已核对，已成功')
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await expect(ledgers).toHaveCount(1)
  })
})

test("a salesman's order on two pages shows once, with its whole sum", async ({ shop, page }) => {
  const path = '/RetailSalesOrder/GoodsDetail'
  // Three lines of 10.10 make an order of 30.30. Four such orders give 121.20 and twelve lines,
  // which are loaded page by page, so an order can be cut by a page's end.
  const lines = ['1000', '1010', '1020'].map(goodsId => ({ goodsId, count: 1, price: 10.1 }))
  await sell(shop, 1, { memberId: 'm-2', lines })
  for (let count = 0; count < 3; count++) await sell(shop, 1, { lines })
  await shop.signIn()
  await shop.open('employeeSalesStaetistics')
  await expect(rows(page).first()).toHaveText(/王春生 店主销售金额：121.20 元销售订单：4客单价：30.30 元/)
  await page.getByText('王春生').click()
  await expect(rows(page)).toHaveText(Array(4).fill(/订单总价：30.30 元.*购买商品总数量：3$/))
  await expect.poll(() => shop.sent(path).map(({ pageIndex }) => pageIndex)).toEqual([1, 2, 3])
  // Loading must be over before the filter is opened, so that no late page mixes with the filtered
  // rows.
  await expect(page.getByText('正在加载')).toHaveCount(0)

  await button(page, '筛选').click()
  const panel = page.locator('.filter-panel')
  await page.getByPlaceholder('请选择购买人').fill('孙')
  await panel.getByText('孙桂芳').click()
  await expect(rows(page)).toHaveCount(1)
  expect(last(shop, path)).toMatchObject({ salesmanId: 'user-1', storeMemberId: 'm-2', storeMemberName: '孙桂芳' })
  // Emptying the name drops the chosen member as well, which brings all four orders back.
  await page.getByPlaceholder('请选择购买人').fill('')
  await expect(rows(page)).toHaveCount(4)
  await page.getByText('购买人名称：').click()
  await expect(panel.getByText('孙桂芳')).toBeHidden()
  await page.keyboard.press('Escape')

  await page.getByRole('searchbox').fill('没有的货')
  await button(page, '搜索').click()
  await told(page, '暂无数据')
  // Pulling down clears the search words but keeps the salesman, as the last request shows.
  await pullDown(page)
  await expect(rows(page)).toHaveCount(4)
  await expect(page.getByRole('searchbox')).toHaveValue('')
  expect(last(shop, path)).toMatchObject({ salesmanId: 'user-1', goodsName: '' })

  await page.getByRole('button', { name: '筛选' }).click()
  await button(page, '结束时间').click()
  await told(page, '请先选择开始时间')
  await page.getByText('去年').click()
  await told(page, '暂无数据')
})

test('the analysis narrows its goods by name, and charts the ten best from the top down', async ({ shop, page }) => {
  // Collects every address asked for, in order, as the query of this report stands in the address.
  // It starts before the page opens, so the first load is included.
  const asked: string[] = []
  page.on('request', request => request.url().includes('/analysis/analysis') && asked.push(request.url()))
  const { goods } = await shop.ledger()
  const sold = goods.filter(({ packageLevel }) => packageLevel === 1).slice(0, 5)
  // Five different goods at 40 each: 200.00 in all, with 40 − 8.50 = 31.50 of profit on the one
  // that the name search leaves.
  await sell(shop, 1, { lines: sold.map(({ id }) => ({ goodsId: id, count: 1, price: 40 })) })
  await sell(shop, 1, { storeId: 'store-2' })
  await shop.signIn()
  await shop.store({ branchStoreId: 'store-2' }, 'sessionStorage')
  await shop.open('manageAnalysis')
  await expect(rows(page)).toHaveCount(5)
  expect(asked[0]).toContain(
    `?storeid=store-1&startdate=${monthToDate(now()).from}&enddate=${daysAgo(0)}&count=9999&version=`,
  )
  // The branch that a list of documents was narrowed to counts from the next load on.
  await narrow(page, () => expect(page.getByLabel('选择分店')).toHaveValue('store-2'))
  await expect(figure(page, '销售额：')).toHaveText('14.00 元')
  // A second sale of 14.00 is seeded behind the page's back; it shows only when the page is pulled
  // down.
  await sell(shop, 1, { storeId: 'store-2' })
  await pullDown(page)
  await expect(figure(page, '销售额：')).toHaveText('28.00 元')
  await narrow(page, () => page.getByLabel('选择分店').selectOption('无'))
  await page.getByPlaceholder('请输入要查询的商品名').fill('草甘膦')
  await button(page, '搜索').click()
  await expect(rows(page)).toHaveText([/成本：8.50 元\/个利润：31.50 元\/个/])
  // The sum stays at all five goods: the name narrows the list, not the figures above it.
  await expect(figure(page, '销售额：')).toHaveText('200.00 元')

  // Cut off in the middle, so it can't be parsed. The route reads the variable at each request,
  // and giving it a new value later is enough to make the retry succeed.
  let body = '{"code":1,"da'
  await page.route('**/analysis/analysis?*', route => route.fulfill({ body }))
  await page.getByText('统计图').click()
  await told(page, '数据提交失败，请稍后重试')
  // Fifteen goods with falling profit, of which only the first ten may be drawn. The tag in each
  // name must appear as plain text and not be taken for markup.
  const ranking = Array.from({ length: 15 }, (_, place) => ({ goods_name: `<b>${place + 1}号`, profit: 100 - place }))
  body = JSON.stringify({ code: 1, data: { label_data: ranking, profit_data: ranking } })
  await button(page, '加载失败，点击重试').click()
  const names = page.locator('svg text', { hasText: '号' })
  await expect(names).toHaveText(ranking.slice(0, 10).map(({ goods_name }) => goods_name))
  // Read in one go: the chart draws its labels anew, and one that was found may be gone a moment later.
  const tops = () => names.evaluateAll(labels => labels.map(label => label.getBoundingClientRect().top))
  // Yields 9 only if ten labels are there and the first lies above all the others; a half-drawn
  // chart gives another value and is polled again.
  await expect
    .poll(async () => tops().then(([first, ...others]) => others.every(top => first < top) && others.length))
    .toBe(9)
  await pickYearBefore(page, '开始日期')
  await expect.poll(() => asked.at(-1)).toContain(`&startdate=${Number(daysAgo(0).slice(0, 4)) - 1}-`)
  await goBack(page)
  // Going back forgets the branch, so it does not narrow pages opened later.
  expect(await shop.stored('branchStoreId')).toBeNull()
})
