/*
 * Drives the pages for sale and return documents in a browser and checks them against a demo shop.
 * Typically a test books a sale through the shop's control, signs in, opens a page and acts, then
 * compares three things: what the screen tells, which requests were sent, and what the books or
 * the browser's storage hold. Sales are booked before the page that shows them is opened, and a
 * fault or a held route is set just before the request it must meet. Requests add up over a test,
 * so the counts and the lists of them include the earlier steps.
 */
import { setTimeout as pause } from 'node:timers/promises'
import type { PlainSale } from '../../demo/control/sales'
import type { TradeDocument } from '../../demo/ledger/documents'
import { picture } from '../picture'
import { button, goBack, narrow, pressTopmost, search, told, topmost } from '../screen'
import { expect, type Shop, test } from '../shop'
import { chosenRefund, editLine, justNow, last, line, retype, rows, turnBack } from './documents'

/**
 * The screen shows these ids by name: 1000 is 草甘膦水剂, 1010 is 草铵膦可溶液剂 and 1020 is 乙草胺乳油. The tests
 * order goods by id and find their lines by name, so the two must stay in step.
 */
const [HERBICIDE, OTHER, THIRD] = ['1000', '1010', '1020']
/**
 * Given fields are spread over the default, so a sale that passes its own lines replaces the
 * single line of 14.00 whole and adds nothing to it.
 */
const sell = (shop: Shop, sale: Partial<PlainSale> = {}): Promise<TradeDocument> =>
  shop.control('sell', { lines: [{ goodsId: HERBICIDE, count: 1, price: 14 }], ...sale })

test('sales come ten to a page, and are narrowed by a picked member or the name in the address', async ({
  shop,
  page,
}) => {
  // Booked first so that it ends up last: the list runs from the newest down, and with ten
  // anonymous sales after it this one is the eleventh, alone on the second page.
  await sell(shop, { memberId: 'm-2' })
  for (let count = 0; count < 10; count++) await sell(shop)
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  // Bringing the tenth row into view is what makes the list ask for its second page. Without the
  // scroll the count would stay at ten.
  await rows(page).nth(9).scrollIntoViewIfNeeded()
  await expect(rows(page)).toHaveCount(11)
  await expect(rows(page).last()).toContainText('孙桂芳')
  expect(shop.sent('/RetailSalesOrder/List')).toMatchObject([
    { pageIndex: 1, storeMemberName: null, orderState: '' },
    { pageIndex: 2 },
  ])

  await page.getByRole('button', { name: '筛选' }).click()
  await button(page, /^会员：/).click()
  await told(page, '[匿名]')
  await page.getByPlaceholder('请输入会员姓名').fill('孙')
  await button(page, '搜索').click()
  await expect(page.getByRole('listitem')).toHaveCount(1)
  // A gate for the list request. The promise's executor runs at once, so answer already releases
  // the gate by the time it is called. Until then the list stays unanswered, which gives the test
  // time to see that 查 询 is disabled while it loads. Once open, the gate lets later requests
  // straight through.
  let answer = () => {}
  const held = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/RetailSalesOrder/List', route => held.then(() => route.continue()))
  await page.getByText('孙桂芳').click()
  await expect(button(page, /^会员：/)).toHaveText('孙桂芳')
  await expect(button(page, '查 询')).toBeDisabled()
  answer()
  await button(page, '查 询').click()
  await expect(page.getByPlaceholder('请输入客户姓名')).toHaveValue('孙桂芳')
  await expect(rows(page)).toHaveCount(1)
  // The picked member is kept in the browser's storage, and 重 置 has to clear that as well as the
  // fields. Otherwise the next visit would start narrowed to a member whom nobody had picked.
  expect(await shop.stored('xuanzehuiyuan')).toMatchObject({ id: 'm-2', accountAmount: '1,000.00' })
  await search(page, '陈')
  await expect(page.locator('.filter-in-force').last()).toHaveText('孙桂芳、陈')
  await narrow(page, () => button(page, '重 置').click())
  await expect(rows(page).first()).toContainText('[匿名]')
  expect(await shop.stored('xuanzehuiyuan')).toBeNull()

  await shop.open('xiaoshou_xiaoshoudanju?name=孙桂芳')
  // A typed name goes before the one in the address, and an emptied field falls back to it: [匿名]
  // finds the anonymous sales, then nothing typed finds the member of the address again.
  for (const [typed, found] of [
    ['[匿名]', '[匿名]'],
    ['', '孙桂芳'],
  ]) {
    await page.getByPlaceholder('请输入客户姓名').fill(typed)
    await button(page, '搜索').click()
    await expect(rows(page).first()).toContainText(found)
  }

  // The list of another member does not claim to be his who was picked elsewhere.
  await shop.store({ xuanzehuiyuan: { id: 'm-2', memberName: '孙桂芳' } }, 'sessionStorage')
  await shop.open('xiaoshou_xiaoshoudanjue?name=[匿名]')
  await expect(rows(page).first()).toContainText('[匿名]')
  // Given a list, toHaveText also checks the number of elements, so the range of dates must be the
  // one filter in force and no member's name may stand beside it.
  await expect(page.locator('.filter-in-force')).toHaveText([/ 至 /])
})

test('a sale with a debt is cancelled onto the account, and all is as before it', async ({ shop, page }) => {
  // Taken before the sale, so that the comparison at the end covers whatever both the sale and its
  // cancellation did to stock, account and points.
  const before = await shop.booked(HERBICIDE, 'm-1')
  // Of the 14.00 due, 1.50 comes off the account and nothing is handed over, which leaves the debt
  // of 12.50 shown below. The list counts the whole 14.00 as taken from the account.
  const sale = await sell(shop, { memberId: 'm-1', deduction: 1.5, handed: 0, points: 14 })
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await expect(rows(page)).toContainText(/实付金额：0.00 元.*账户抵扣应付金额：14.00 元\d{4}-/)
  await rows(page).getByText('陈大山').click()
  await told(page, '欠款12.5元')
  await button(page, '撤销订单').click()
  await expect(topmost(page)).toContainText('单据金额14.00 元')
  await expect(chosenRefund(page)).toHaveText('账户预留')
  // Set once the page has read the sale, so it is a later read that gets lost. The page must tell
  // of the cancellation and drop its return button without that answer.
  await shop.control('fault', { path: '/Info', kind: 'lose' })
  await button(page, '确定').click()
  await told(page, '已撤单')
  await expect(button(page, '零散退货')).toHaveCount(0)
  // The full list is compared, so a second cancellation sent by the same tap would fail here. The
  // time must carry a fraction of a second of one to three digits.
  expect(shop.sent('/Cancel')).toEqual([
    { id: sale.id, refundMethod: '2', orderTime: expect.stringMatching(/^[\d-]{10} [\d:]{8}\.\d{1,3}$/) },
  ])
  expect(await shop.booked(HERBICIDE, 'm-1')).toEqual(before)

  // A cancelled sale leaves the list unless the switch asks for such sales, and its row then
  // offers no buttons.
  await page.goBack()
  await told(page, '暂无数据')
  await narrow(page, () => page.getByRole('switch', { name: '只显示已撤单：' }).click())
  await expect(rows(page)).toContainText('已撤单')
  await expect(rows(page).getByRole('button')).toHaveCount(0)
})

test('after a cancellation that is refused, or whose answer is lost, the sale is shown as it stands', async ({
  shop,
  page,
}) => {
  const time = justNow()
  // The buyer hands over 20 for goods of 14 and a deposit of 1. What goes back is the 15.00 that
  // was due, not the 20 handed over.
  await sell(shop, { handed: 20, deposit: 1, time })
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await shop.control('fault', { path: '/Cancel', kind: 'refuse', msg: '已经月结' })
  await button(page, '撤销订单').click()
  await told(page, '匿名用户或者零差价商品仅支持现金退款')
  await told(page, '15.00 元')
  const chosen = await turnBack(page)
  // The time turned back to in the dialog may not lie before the sale itself, however far the
  // wheel is turned.
  expect(chosen >= time, 'cancelled before it was sold').toBe(true)
  await button(page, '确定').click()
  await told(page, '已经月结')
  // An anonymous buyer has no account, so the refund goes out as '1', cash, where the member's
  // cancellation in the test above sent '2'.
  expect(last(shop, '/Cancel').refundMethod).toBe('1')
  // A refusal can mean that the list is out of date, so it is read a second time.
  await expect.poll(() => shop.sent('/RetailSalesOrder/List').length).toBe(2)

  // Here the server does cancel the sale and just the answer goes missing. The page can't know the
  // outcome, so it says that it may have succeeded and reads the list again, which is empty by
  // then.
  await shop.control('fault', { path: '/Cancel', kind: 'loseAnswer' })
  await button(page, '撤销订单').click()
  await button(page, '确定').click()
  await told(page, '撤单可能已经成功')
  await expect(rows(page)).toHaveCount(0)
  // The first request carries the time that was picked. The second must not, because a dialog
  // opened anew starts from a fresh time instead of the earlier choice.
  expect(shop.sent('/Cancel').map(({ orderTime }) => orderTime.startsWith(chosen))).toEqual([true, false])
})

test('what an online order has sold is neither cancelled nor taken back from the list', async ({ shop, page }) => {
  await sell(shop, { memberId: 'm-1', onlineOrderId: 'online-1' })
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await button(page, '撤销订单').click()
  await told(page, '线上订单不能在此撤销')
  await button(page, '零散退货').click()
  await told(page, '线上订单不能在此退货')
  // From the list a tap on the return button is answered with a reason; on the sale's own page the
  // button is missing altogether.
  await page.goBack()
  await rows(page).click()
  await told(page, '单据编号')
  await expect(button(page, '零散退货')).toHaveCount(0)
})

test('the head store sees the sales of a branch, and neither its pages nor the server let it act on them', async ({
  shop,
  page,
}) => {
  await shop.control('past')
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByLabel('分店：').selectOption({ label: '春生农资店河东分店' })
  // Picking a member leaves the list for another page and comes back, and the chosen branch has to
  // survive the trip.
  await button(page, /^会员：/).click()
  await page.getByText('[匿名]').click()
  await expect(page.getByLabel('分店：')).toHaveValue('store-2')
  // Resetting clears the member but keeps the branch, as the last list request proves. The key
  // brachStoreId is spelled as the request spells it; under another spelling the check would read
  // undefined.
  await button(page, '重 置').click()
  await button(page, '查 询').click()
  await expect(rows(page).first()).toBeVisible()
  await expect(rows(page).getByRole('button')).toHaveCount(0)
  expect(last(shop, '/RetailSalesOrder/List').brachStoreId).toBe('store-2')
  // Reached from the list, the page knows that the sale is a branch's and refuses before anything
  // is sent.
  await rows(page).first().click()
  await button(page, '撤销订单').click()
  await told(page, '主店无法操作分店单据')
  expect(shop.sent('/Cancel')).toEqual([])

  const { id } = last(shop, '/RetailSalesOrder/Info')
  // Opened by its id alone, the page lets the cancellation through to the confirmation, so here it
  // is the server that must refuse.
  await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
  await button(page, '撤销订单').click()
  // The wait begins before the tap, since an answer that came first would be missed.
  const answered = page.waitForResponse('**/Cancel')
  await button(page, '确定').click()
  expect((await (await answered).json()).msg).toBe('主店无法操作分店单据')

  await shop.open('xiaoshou_xiaoshoudanjue?name=陈大山&branchStoreId=store-2&pageType=member&storeMemberId=m-1')
  await expect(rows(page).first()).toContainText('陈大山')
  await expect(rows(page).getByRole('button')).toHaveCount(0)
  // The member's page asks for the sales by member id and leaves the branch empty, although the
  // address names store-2.
  expect(last(shop, '/ListNew')).toMatchObject({ brachStoreId: '', storeMemberId: 'm-1' })
  await shop.open('xiaoshou_xiaoshoudanju_xq?id=nothing')
  await told(page, '单据不存在')
  await expect(button(page, '打印')).toHaveCount(0)
})

test('a head store that turns from a branch to its own sales finds them after a pick and a look at one', async ({
  shop,
  page,
}) => {
  await sell(shop)
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await button(page, '筛选').click()
  // The empty value is the head store itself. It must come back from the picker as a choice of its
  // own and not be mistaken for no choice, which would bring the earlier branch back.
  for (const branch of ['store-2', '']) {
    await page.getByLabel('分店：').selectOption(branch)
    await button(page, /^会员：/).click()
    await page.getByText('[匿名]').click()
    await expect(page.getByLabel('分店：')).toHaveValue(branch)
  }
  // The hard order: a branch is kept by the trip to the picker, then the head store is chosen with
  // no trip after it. Looking at a sale and going back must restore the later choice, not the
  // branch that the picker left behind.
  await page.getByLabel('分店：').selectOption('store-2')
  await button(page, /^会员：/).click()
  await page.getByText('[匿名]').click()
  await page.getByLabel('分店：').selectOption('')
  await button(page, '查 询').click()
  await rows(page).first().click()
  await told(page, '单据编号')
  await page.goBack()
  await expect(page.getByLabel('分店：')).toHaveValue('')
  await expect(rows(page)).toHaveCount(1)
})

for (const device of ['phone', 'desktopTerminal', 'paymentTerminal'] as const) {
  // The device is set for a whole describe block, so each one gets a block of its own.
  test.describe(device, () => {
    test.use({ device })
    test('a sale is reprinted once, though it left a debt and its template is late', async ({ shop, page }) => {
      // Handing over 1.50 of 14.00 leaves the 12.50 that the receipt shows as a negative amount.
      const { id, orderNo } = await sell(shop, { memberId: 'm-1', handed: 1.5 })
      await shop.signIn()
      await shop.control('fault', { path: 'SmallTicketNew', kind: 'delay', milliseconds: 500 })
      await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
      await button(page, '打印').click()
      // Comparing with a list of one makes a second receipt fail. The s flag lets the dots run
      // across line breaks, as a receipt has many lines.
      await expect
        .poll(shop.printed)
        .toEqual([expect.stringMatching(new RegExp(`零售小票.*${orderNo}.*草甘膦水剂.*-12.50`, 's'))])
    })
  })
}

test.describe('in the host', () => {
  test.use({ device: 'phone' })
  // Keeps the arguments of one host operation, in the order of the calls. The host is called some
  // time after the tap, hence the polling around it.
  const calls = async (shop: Shop, name: string) =>
    (await shop.hostCalls()).filter(({ operation }) => operation === name).map(({ values }) => values)

  test('a sale is shared by a signed link, and a month is exported as a file on the web', async ({ shop, page }) => {
    const { id, time } = await sell(shop)
    await shop.signIn()
    await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
    await button(page, '分享').click()
    await expect
      .poll(() => calls(shop, 'WxShareSomething'))
      .toEqual([[expect.stringContaining(`/saleDoc/${id}/1/`), '销售单据分享', '点击链接查看订单详情']])

    // Losing the export templates costs a message but must not keep the sales from showing;
    // opening the export later still offers them.
    await shop.control('fault', { path: 'GetStoreGoodsTemplateExcel', kind: 'lose' })
    await shop.open('xiaoshou_xiaoshoudanju')
    await expect(rows(page)).toHaveCount(1)
    await told(page, '数据提交失败')
    await button(page, '导出台账').click()
    await page.getByText('农药经营台账').click()
    await button(page, '确定').click()
    await expect.poll(() => calls(shop, 'openBrowser')).toHaveLength(1)
    // The month defaults to that of the sale just made: characters 0 to 3 of its time are the
    // year, 5 and 6 the month with its leading zero.
    expect(last(shop, 'ExcelApp')).toEqual({
      year: time.slice(0, 4),
      month: time.slice(5, 7),
      templateId: 2,
      isFold100: true,
    })
    const [[address]] = await calls(shop, 'openBrowser')
    expect(await (await page.request.get(String(address))).text()).toContain('草甘膦水剂,PD20081001')

    // An address with another scheme would start some other program on the phone. The page must
    // reject it, so the count of browser calls stays at the one from the good export.
    await page.route('**/*ExcelApp', route =>
      route.fulfill({ json: { code: 1, data: true, dataExtend: 'intent://other' } }),
    )
    await button(page, '导出台账').click()
    await button(page, '确定').click()
    await told(page, '文件地址无效')
    expect(await calls(shop, 'openBrowser')).toHaveLength(1)
  })

  test('goods and a suit come back onto the account; the sale, the list and both receipts tell it', async ({
    shop,
    page,
  }) => {
    // Two suits of three parts at 4.00 each come to 24.00, and three bottles at 3.00 to 9.00: a
    // sale of 33.00 in all, with 9 points from the bottles alone.
    const suit = { id: 'suit-9', name: '春耕套装', count: 2 }
    const parts = [OTHER, THIRD, '1030'].map(goodsId => ({ goodsId, count: 2, price: 4, suit }))
    const { id } = await sell(shop, {
      memberId: 'm-1',
      // A suit earns none.
      points: 9,
      lines: [{ goodsId: HERBICIDE, count: 3, price: 3 }, ...parts],
    })
    const before = await shop.booked(HERBICIDE, 'm-1')
    await shop.signIn()
    await shop.open('xiaoshou_xiaoshoudanju')
    // Stops on the return page, and waits for the sale's number there so that the caller's next
    // tap meets a page that has loaded.
    async function takeOne() {
      await button(page, '零散退货').click()
      await page.getByLabel('增加草甘膦水剂').click()
      await button(page, '下一步').click()
      await told(page, '销售单号')
    }
    await takeOne()
    await button(page, '生成退货单').click()
    await expect(rows(page)).toContainText('有退货')

    await takeOne()
    // Three were sold and one has already come back, so two is the most that can still be taken.
    await editLine(page, '草甘膦水剂', { 数量: '3' })
    await told(page, '退货数量不能大于商品库存')
    await retype(page, { 数量: '1', 退货价: '2.5' })
    await button(page, '添加商品').click()
    await expect(line(page, '草甘膦水剂')).toContainText('退货价：2.50')
    // Suits come back whole: the typed 1.4 ends up as 1, as the quantities in the request show.
    await editLine(page, '春耕套装', { 数量: '1.4', 退货价: '10' })
    // On a slow line the return waits for its sale.
    await page.route('**/RetailSalesOrder/Info*', route => pause(2000).then(() => route.continue()), { times: 1 })
    await button(page, '下一步').click()
    await page.getByText('账户预留').click()
    await page.getByRole('switch', { name: '打印小票' }).click()
    await button(page, '生成退货单').click()
    await expect(page).toHaveURL(/xiaoshoudanju$/)
    const requests = shop.sent('/OrderSaleReturn/Add')
    // The first return is one bottle in cash; 9 points over 3 bottles make 3 to take back. The
    // second is a bottle at 2.50 and a suit at 10.00, 12.50 together. The suit goes out as its
    // three parts at 3.33, 3.33 and 3.34, the last taking the odd cent so that the parts add up to
    // the price.
    expect(requests).toMatchObject([
      { totalScore: 3, refundMethod: 1 },
      {
        orderSaleId: id,
        totalScore: 3,
        totalReturnAmount: 12.5,
        remark: '无',
        returnGoods: [2.5, 3.33, 3.33, 3.34].map(goodsReturnPrice => ({ goodsReturnPrice, quantity: 1 })),
      },
    ])
    // Two bottles are back in stock and twice 3 points are gone, but the account gains just the
    // 12.50, because the first return was paid in cash.
    expect(await shop.booked(HERBICIDE, 'm-1')).toEqual({
      stock: before.stock + 2,
      accountAmount: before.accountAmount + 12.5,
      accountScore: before.accountScore - 6,
    })
    // The chosen lines are dropped once their return is booked, or the next return would start
    // with them.
    expect(await shop.stored('lingshowgoods')).toBeNull()
    await expect
      .poll(shop.printed)
      .toEqual([expect.stringMatching(/零散退货.*退货入库.*春耕套装\[草铵膦可溶液剂\+乙草胺乳油\+.*帐户预留.*62.50/s)])

    // The bracket holds both returns, 3.00 and 12.50. A sale with goods taken back can no longer
    // be cancelled as a whole.
    await rows(page).getByText('陈大山').click()
    await expect(line(page, '草甘膦水剂')).toContainText(/x 3 瓶.*小计 ：3.00.*已退：2 瓶/)
    await told(page, '33.00 (-15.50) 元')
    await expect(button(page, '撤销订单')).toHaveCount(0)

    for (const list of ['tuihuodanju?name=陈大山&pageType=member&storeMemberId=m-1', 'tuihuodanjue?name=陈大山']) {
      await shop.open(`xiaoshou_${list}`)
      await expect(rows(page)).toHaveText([/12.50/, /3.00/])
    }
    await expect
      .poll(() => last(shop, '/OrderSaleReturn/ListNew'))
      .toMatchObject({ goodsName: '', storeMemberName: '陈大山' })
    await rows(page).first().click()
    // Sent as three parts, the suit must read as one line again, at its own price.
    await expect(line(page, '春耕套装')).toContainText('10.00 元/套 x 1 套')
    await button(page, '打印').click()
    await button(page, '是').click()
    // Index 1, since the receipt printed with the return itself comes first.
    await expect.poll(async () => (await shop.printed())[1]).toMatch(/零售退货小票.*账户预留/s)
  })

  test('the picker steps to a fraction, checks what is typed, and hands on lines that a search hides', async ({
    shop,
    page,
  }) => {
    const { id } = await sell(shop, {
      lines: [
        { goodsId: OTHER, count: 2.5, price: 100 },
        { goodsId: HERBICIDE, count: 2, price: 14 },
        { goodsId: THIRD, count: 1, price: 0, isGift: true },
      ],
    })
    await shop.signIn()
    // Leftovers from another choice: one line with a foreign id, one without a count. Neither may
    // end up among the lines handed on, though the first shares its goods and index with a line of
    // this sale.
    await shop.store(
      { lingshowgoods: [{ id: 'other', goodsId: OTHER, nowIndex: 0, spsl: 2 }, { id: 'uncounted' }] },
      'sessionStorage',
    )
    await shop.control('fault', { path: 'RetailSalesOrder/Info', kind: 'delay', milliseconds: 1000 })
    await shop.open(`xiaoshou_xiaoshoudanju_lsth_ddsp?id=${id}`)
    await button(page, '搜索').waitFor()
    // Both codes are read while the sale is still on its way, as its answer is held for a second.
    // Neither may be lost: each opens its own editor, in the order scanned.
    for (const name of ['草甘膦水剂', '草铵膦可溶液剂']) await shop.scans(name)
    for (const name of ['草甘膦水剂', '草铵膦可溶液剂']) {
      await expect(page.getByRole('heading', { name })).toBeVisible()
      await pressTopmost(page, '取消')
    }
    await search(page, '')
    await told(page, '有1行商品资料不全')
    // The button adds 1 until that would pass what was sold; from 2 it goes to 2.5, and a further
    // tap changes nothing.
    for (const count of ['1', '2', '2.5', '2.5']) {
      await page.getByLabel('增加草铵膦可溶液剂').click()
      await expect(line(page, '草铵膦可溶液剂').locator('output')).toHaveText(count)
    }
    await editLine(page, '乙草胺乳油', {})

    await shop.scans('草甘膦水剂')
    await expect(page.getByRole('main').getByRole('listitem')).toHaveCount(1)
    // Each pair breaks one rule against a line of 2 sold at 14.00: no quantity, more than was
    // sold, no price, and a price above the one paid.
    for (const [数量, 退货价, text] of [
      ['0', '14', '请输入正确的商品数量'],
      ['10', '14', '退货数量不能大于商品数量'],
      ['1.5', '0', '请输入正确的商品价格!'],
      ['1.5', '15', '当前退货价大于商品成交价'],
    ]) {
      await retype(page, { 数量, 退货价 })
      await told(page, text)
    }
    // A price above the one paid is a question and not a refusal: confirming it accepts 1.5 at
    // 15.00. With 2.5 at 100.00 and a gift at nothing, the sum is 250.00 + 22.50 = 272.50.
    await topmost(page).getByRole('button', { name: '确定' }).click()
    await button(page, '下一步').click()
    await told(page, '匿名用户仅支持现金退款')
    await told(page, '￥272.50')
    // Three lines are handed on although the scan left one in view. A typed line keeps its figures
    // as text with fixed decimals, where a stepped count stays a number, and isGift is text in
    // both cases.
    expect(await shop.stored('lingshowgoods')).toMatchObject([
      { nowIndex: 0, spsl: 2.5, isGift: 'false' },
      { nowIndex: 1, spsl: '1.500', goodsDealPrice: '15.00', goodsOldprice: '14.00', memberDealAmount: '22.50' },
      { nowIndex: 2, spsl: 1, isGift: 'true' },
    ])
  })
})

test('a discounted sale comes back at what was paid, and leaves the books as they were', async ({ shop, page }) => {
  // Each of the three entries holds the stock of its own goods but the account of the same member,
  // so a change to the account shows in all three.
  const books = async () => ({
    booked: await Promise.all([HERBICIDE, OTHER, THIRD].map(goodsId => shop.booked(goodsId, 'm-1'))),
    deposit: (await shop.ledger()).members.find(({ id }) => id === 'm-1')!.depositAmount,
  })
  const before = await books()
  const suit = { id: 'suit-9', name: '春耕套装', count: 1 }
  // The lines come to 60 + 30 + 10 = 100 and are sold for 90, so each price counts for nine
  // tenths: a bottle 27.00 instead of 30.00, the suit 36.00 instead of 40.00.
  await sell(shop, {
    memberId: 'm-1',
    lines: [
      { goodsId: HERBICIDE, count: 2, price: 30, deposit: 1 },
      { goodsId: OTHER, count: 2, price: 15, deposit: 0.5, suit },
      { goodsId: THIRD, count: 1, price: 10, suit },
    ],
    total: 90,
    handed: 0,
    points: 90,
    // Of 3 that were due.
    deposit: 2.5,
  })
  await shop.signIn()
  // Another device has collected the deposit: this one charges none at first.
  await shop.open('xiaoshou_xiaoshoudanju')
  // A suit need not have a goods id.
  await page.route('**/RetailSalesOrder/Info*', async route => {
    const json = await (await route.fetch()).json()
    json.data.saleSuitGoods[0].goodsId = null
    await route.fulfill({ json })
  })
  await button(page, '零散退货').click()
  // Two bottles at 27.00 and one suit at 36.00 give back the 90.00 exactly.
  for (const name of ['草甘膦水剂', '草甘膦水剂', '春耕套装']) await page.getByLabel(`增加${name}`).click()
  await button(page, '下一步').click()
  await told(page, '销售单号')
  const refund = page.locator('.sum-bar')
  await expect(refund).toContainText('￥90.00押金功能未开启，已收的押金 2.50 元不会退还')
  // With deposits switched on, the same return also gives back the 2.50 that was collected, not
  // the 3 that were due, which makes 92.50.
  await shop.store({ yajinKg: true })
  // The limit is the discounted price: 28 is below the listed 30.00, yet above the 27.00 really
  // paid. Cancelling the question returns to the open editor, where 27 is then accepted.
  await editLine(page, '草甘膦水剂', { 退货价: '28' })
  await told(page, '30.00 元/瓶（优惠后 27.00）')
  await told(page, '当前退货价大于商品成交价')
  await topmost(page).getByRole('button', { name: '取消' }).click()
  await retype(page, { 退货价: '27' })
  await expect(refund).toHaveText('账户预留合计：￥92.50生成退货单')
  // It is lost when the tick has long gone.
  await page.route('**/RetailSalesOrder/List', route => pause(2000).then(() => route.abort()), { times: 1 })
  await button(page, '生成退货单').click()
  // The return is booked by now and just the list failed to load, so the retry has to read the
  // list and not send the return again.
  await told(page, '页面可能不是最新的')
  await page.getByText('点击重试').click()
  await expect(rows(page)).toContainText('有退货')
  // The deposit was paid in cash, and has gone onto the account with the rest, as the foot said.
  const booked = before.booked.map(was => ({ ...was, accountAmount: was.accountAmount + 2.5 }))
  expect(await books()).toEqual({ ...before, booked })
  await rows(page).click()
  await told(page, '2.50 (-2.50) 元')
})

test('a refused return keeps its screen, and one in doubt is sent again only after a question', async ({
  shop,
  page,
}) => {
  // Five at 14.00 with nothing paid: a debt of 70.00. That is why the account is proposed for the
  // refund, and why choosing cash brings a warning.
  await sell(shop, { memberId: 'm-1', handed: 0, lines: [{ goodsId: HERBICIDE, count: 5, price: 14 }] })
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await button(page, '零散退货').click()
  await page.getByLabel('增加草甘膦水剂').click()
  await button(page, '下一步').click()
  await expect(chosenRefund(page)).toHaveText('账户预留')
  await page.getByText('现金退款').click()
  await told(page, '此单欠款 70.00 元，请先核对')
  await page.getByLabel('备注信息').fill('瓶口漏液')
  await shop.control('fault', { path: 'OrderSaleReturn/Add', kind: 'refuse', msg: '仓库盘点中' })
  // Counted before sending, so that the check below sees the one read that the refusal causes and
  // not those of opening the pages.
  const readBefore = shop.sent('/RetailSalesOrder/Info').length
  await button(page, '生成退货单').click()
  await told(page, '仓库盘点中')
  // A colleague may have taken the goods back.
  await expect.poll(() => shop.sent('/RetailSalesOrder/Info').length).toBe(readBefore + 1)
  await expect(page.getByLabel('备注信息')).toHaveValue('瓶口漏液')

  // The server books this return, but the page never hears of it. The doubt must outlive a reload,
  // since sending again without asking could book the goods twice.
  await shop.control('fault', { path: 'OrderSaleReturn/Add', kind: 'loseAnswer' })
  await button(page, '生成退货单').click()
  await told(page, '退货单可能已经成功')
  await told(page, '部分退货')
  await page.reload()
  await told(page, '部分退货')
  await told(page, '提交的退货单')
  await pressTopmost(page, '取消')
  await button(page, '生成退货单').click()
  await told(page, '再次提交可能重复记账')
  await pressTopmost(page, '取消')
  // The refused one and the one in doubt. The third tap got no further than the question.
  expect(shop.sent('/OrderSaleReturn/Add')).toHaveLength(2)

  await page.getByLabel('删除草甘膦水剂').click()
  await button(page, '确认').click()
  await button(page, '生成退货单').click()
  await told(page, '选择需要退货的商品！')
})

test('chosen lines outlast a picker that could not load their sale', async ({ shop, page }) => {
  await sell(shop, { memberId: 'm-1', lines: [{ goodsId: HERBICIDE, count: 5, price: 14 }] })
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanju')
  await button(page, '零散退货').click()
  await page.getByLabel('增加草甘膦水剂').click()
  // The sale can't be read after the reload, so the picker has nothing to match the chosen lines
  // against. It must leave them stored; the button for taking one away shows at the next visit
  // that the count is still there.
  await shop.control('fault', { path: 'RetailSalesOrder/Info', kind: 'refuse', msg: '服务繁忙' })
  await page.reload()
  await told(page, '服务繁忙')
  await goBack(page)
  await button(page, '零散退货').click()
  await expect(page.getByLabel('减少草甘膦水剂')).toBeVisible()
})

test("a sale shows its note and the buyer's photo, unless that lies with another program", async ({ shop, page }) => {
  await shop.control('policies', { on: ['R_ERP_1034013'] })
  await shop.signIn()
  const { buffer } = await picture(page, 30, 40)
  // The pattern and the image check both end in the file's name, so the photo has to be asked for
  // without the query that the sale's address carries.
  await page.route('**/buyer.png', route => route.fulfill({ body: buffer }))
  // The second sale has a crop name with markup in it, which must appear as plain text, and a
  // photo address of another scheme, for which no image may be made.
  for (const [plantName, imgUrl, photos] of [
    ['水稻', '/demo/bucket/buyer.png?uploadId=1', 1],
    ['<b>小麦</b>', 'intent://other/buyer.png', 0],
  ] as const) {
    const { id } = await sell(shop, { request: { saleGoods: [], imgUrl, pest: { plantName } } })
    await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
    await told(page, `针对作物：${plantName}`)
    await told(page, '兑水量：无')
    await expect(page.getByRole('main').locator('img[src$="buyer.png"]')).toHaveCount(photos)
  }
})

test('a trade record of a goods opens its document', async ({ shop, page }) => {
  const purchase = await shop.control('buy', { supplierId: 's-1', lines: [{ goodsId: HERBICIDE, count: 1, price: 8 }] })
  const sale = await sell(shop)
  await shop.signIn()
  // The kind names both the stored record and the page that reads it, so one loop covers a sale
  // and a purchase. The record must be in storage before the page opens.
  for (const [kind, { id, orderNo }] of Object.entries({ xiaoshou: sale, jinhuo: purchase })) {
    const record = { sourceId: id, orderNo, specPackage: '瓶', quantity: 1, strCreateTime: '' }
    await shop.store({ [`${kind}qingkuangOneData`]: record }, 'sessionStorage')
    await shop.open(`wodeshangpin_${kind}qingkuang_xq`)
    await button(page, '查看单据').click()
    await told(page, '商品列表 (1 种 )')
    await told(page, orderNo)
    await told(page, '门店仓')
  }
})

test('the tour leads through a return and both ways of cancelling, and sends nothing', async ({ shop, page }) => {
  await page.route('**/GoodsStockTempMessage', route => route.fulfill({ json: { code: 1, data: false } }))
  await shop.signIn()
  await button(page, '开始').click()
  // A task's closing message may word it differently from the menu, hence the third entry.
  // Cancelling is walked through twice: from the list, and from the sale's own page.
  for (const [task, taps, done] of [
    ['销售-零散退货', ['test_person', '零散退货', '增加test_product', '下一步', '生成退货单'], '零散退货'],
    ['销售-撤销订单', ['撤销订单', '确定'], '撤销单据'],
    ['销售-撤销订单', ['test_person', '撤销订单', '确定'], '撤销单据'],
  ] as const) {
    await page.getByText(task).click()
    await page.getByRole('button', { name: '零售开单' }).click()
    await page.getByRole('button', { name: '销售单据' }).click()
    // The buyer's name is plain text in a row, while the other taps are buttons.
    for (const tap of taps) await (tap === 'test_person' ? page.getByText(tap) : button(page, tap)).click()
    await told(page, `恭喜你完成${done}任务,是否继续?`)
    await button(page, '确认').click()
    await expect(page).toHaveURL(/#\/guideContent$/)
  }
  // The tour plays on made-up data. Any of these requests would mean that practice had reached the
  // shop's real documents.
  expect(['/RetailSalesOrder/List', '/Cancel', '/OrderSaleReturn/Add'].flatMap(shop.sent)).toEqual([])
})
