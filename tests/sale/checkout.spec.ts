/*
 * Drives the sale screens in a browser, from the goods picker through the choice of the buyer to
 * the checkout, and compares what the clerk sees with what the ledger, the printer and the
 * customer display hold. Many scenarios sign in, let ringUp bring a cart to the checkout, change
 * something there and read the amounts back. The cart lies in sessionStorage, so a scenario can
 * read it, rewrite it or reload the page over it. The expected amounts follow from one price: a
 * bottle of 草甘膦水剂 costs 14.00, and 13.30 for the member 陈大山.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { field, payFromAccount, payInCash, submitOrder, told } from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * The status region holds what is owed or given back, such as 欠款：10.00 when 20 of 30.00 is paid.
 */
const balance = (page: Page) => page.getByRole('status')

/** Fills the cart from the stock and chooses who buys. The store has pay ways, so the checkout begins online. */
async function ringUp(shop: Shop, goods: string[], buyer: string) {
  const { page } = shop
  await shop.open('xiaoshou_lingshou_xzhp')
  // One tap adds one piece, so a name that is listed twice gives one line with a count of two.
  for (const name of goods) await page.getByLabel(`增加${name}`, { exact: true }).click()
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText(buyer, { exact: true }).click()
  // The amount is locked under the online way. Waiting for that lock means the pay ways have
  // arrived before a scenario picks cash or types an amount.
  await expect(field(page, '实付金额')).toBeDisabled()
}

/**
 * Expects the gift form to be open already. It picks the goods in the gift list by its full name
 * and returns to the form for the count; the last button accepts the gift, or brings up a refusal
 * if the stock does not allow the count.
 */
async function giveAway(page: Page, goods: string, count: string) {
  await page.getByText('请选择赠品').click()
  await page.getByPlaceholder('输入货品名称/条形码查找').fill(goods)
  // A second tap in haste leads no further back.
  await page.getByText(goods, { exact: true }).dblclick()
  await field(page, '数量').fill(count)
  await page.getByRole('button', { name: '确定' }).click()
}

test.describe('at the counter terminal', () => {
  test.use({ device: 'desktopTerminal' })

  test('a member pays from his balance, in cash and on credit, and takes a gift along', async ({ shop, page }) => {
    await shop.signIn()
    await ringUp(shop, ['草甘膦水剂', '草甘膦水剂'], '陈大山')
    // The cart line gives the id under which the ledger knows the goods. It is read now because
    // the finished sale empties the cart.
    const [{ id }] = await page.evaluate(() => JSON.parse(sessionStorage.xs_ls_gwc))
    const before = await shop.booked(id, 'm-1')

    // Both prices of the line are changed at the checkout. The buyer is a member, so 40 counts and
    // not 45: two bottles cost 80.00.
    await page.getByText('草甘膦水剂').click()
    await page.getByLabel('零售价：').fill('45')
    await page.getByLabel('会员价：').fill('40')
    await page.getByRole('button', { name: '是', exact: true }).click()
    await page.getByRole('button', { name: '添加赠品' }).click()
    await giveAway(page, '劳保手套', '2')
    await expect(page.getByText('× 2双')).toBeVisible()

    // The balance goes first: 80.00 less the 50.00 on the account leaves 30.00. Cash comes next
    // because it unlocks the amount, which is typed below.
    await payFromAccount(page)
    await payInCash(page)
    await expect(page.getByText('余额 50.00元， 剩余 0')).toBeVisible()
    await expect(field(page, '实付金额')).toHaveValue('30.00')
    await expect.poll(shop.customerDisplay).toContain('￥30.00')
    await field(page, '实付金额').fill('20')
    await expect(balance(page)).toHaveText('欠款：10.00')

    await submitOrder(page)
    await expect(page).toHaveURL(/xiaoshou_lingshou_xzhp/)
    await expect(page.getByRole('button', { name: '下一步' })).toBeDisabled()
    // The 50.00 on the account is used up and the missing 10.00 is booked against it, hence -10.
    // The points count the whole 80 of goods, however they were paid.
    expect(await shop.booked(id, 'm-1')).toEqual({
      accountAmount: -10,
      accountScore: before.accountScore + 80,
      stock: before.stock - 2,
    })
    await expect.poll(shop.printed).toHaveLength(1)
    const [receipt] = await shop.printed()
    for (const text of ['陈大山', '草甘膦水剂', '劳保手套', '赠品', '-10.00']) expect(receipt).toContain(text)
    await expect.poll(shop.customerDisplay).toBeUndefined()
  })

  test('a scan at the checkout rings up goods, also before the picker has any', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_lingshou_xzhp')
    await ringUp(shop, ['草甘膦水剂'], '陈大山')
    await payInCash(page)
    await field(page, '优惠金额').fill('1')
    // The goods list is held back for a second, so that the second scan arrives while the picker
    // is still empty. Both scans must then be worked off in their order.
    await shop.control('fault', { path: 'GetBatchs', kind: 'delay', milliseconds: 1000 })
    await shop.scans('6900100050000')
    // The next goods is scanned before the picker has any.
    await page.getByRole('searchbox').waitFor()
    await shop.scans('6900101070000')
    // The first scan adds to the bottle that is already in the cart, hence 2. The second goods
    // gets its turn when this count is confirmed.
    await expect(page.getByLabel('数量：')).toHaveValue('2')
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByRole('heading', { name: '草铵膦可溶液剂' })).toBeVisible()
    await page.getByRole('button', { name: '取消' }).click()
    await page.getByRole('button', { name: '下一步' }).click()
    // It was for one goods alone.
    await told(page, '已重算')
    await expect(field(page, '优惠金额')).toHaveValue('0')
    // Two bottles at 13.30 make 26.60, with nothing taken off.
    await expect(field(page, '实付金额')).toHaveValue('26.60')

    // A scan at the checkout proposes one bottle beyond the two in the cart, and books nothing by
    // itself.
    await shop.scans('6900100050000')
    await expect(page.getByLabel('数量：')).toHaveValue('3')
    expect((await shop.ledger()).documents).toEqual([])
  })

  test('an identity card finds its holder among the members', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_lingshou_xzhy')
    // Another member has to be seen first. That shows the list held more than the card's holder,
    // so the single item below is the work of the card.
    await expect(page.getByText('陈大山')).toBeVisible()
    await shop.laysCard({ name: '孙桂芳' })
    await expect(page.getByRole('listitem')).toHaveText([/孙桂芳/])
  })
})

test('a large store asks its server for members, and a region bars buyers without a name or phone', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The real answer is fetched and, for the first request, cut down to one member with dataExtend
  // set. Later answers pass unchanged, so a member beyond the first can be found only by asking
  // the server again.
  await page.route('**/GetSaleMemberList', async route => {
    const response = await route.fetch()
    const answer = await response.json()
    if (route.request().postDataJSON().isFirst)
      Object.assign(answer, { data: answer.data.slice(0, 1), dataExtend: true })
    await route.fulfill({ response, json: answer })
  })
  // The switches are stored before the member page opens, so that it starts with them.
  await page.evaluate(() => {
    localStorage.findFuncControl = JSON.stringify([{ id: 'R_ERP_1034007' }, { id: 'R_ERP_1034012' }])
  })
  await shop.open('xiaoshou_lingshou_xzhy')
  await expect(page.getByRole('listitem')).toHaveText([/陈大山/])
  const search = page.getByPlaceholder('姓名、首字母、手机号、卡号')
  // The letters wls are the initials of 吴老三, who is not in the shortened list. He has no phone
  // number, so choosing him leads to the request to fill it in.
  await search.fill('wls')
  await page.getByText('吴老三').click()
  await expect(page.getByText('该会员暂未填写手机号，请填写！')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  // An emptied search brings the first list back, still without the anonymous buyer.
  await search.fill('')
  await expect(page.getByText('陈大山')).toBeVisible()
  await expect(page.getByText('[匿名]')).toBeHidden()
})

test("a sale that is taken up again knows its buyer's balance of now", async ({ shop, page }) => {
  await shop.signIn()
  await ringUp(shop, ['草甘膦水剂'], '陈大山')
  await expect(page.getByText('13900000001 余额 50.00 元')).toBeVisible()
  await payFromAccount(page)
  // The 50.00 covers the 13.30 of the bottle, so nothing is left to pay.
  await expect(field(page, '实付金额')).toHaveValue('0.00')
  // Meanwhile, at another counter.
  await shop.control('sell', { memberId: 'm-1', deduction: 40, lines: [{ goodsId: '1010', count: 2, price: 30 }] })
  // The reload takes up the stored sale but must ask for the balance anew: 50.00 less 40 is 10.00,
  // and 13.30 less 10.00 leaves 3.30. With the old balance the amount would still be 0.00.
  await page.reload()
  await expect(page.getByText('余额 10.00 元')).toBeVisible()
  await expect(field(page, '实付金额')).toHaveValue('3.30')
})

test('another buyer has his own prices and no discount, and the clerk who sells stays', async ({ shop, page }) => {
  await shop.signIn()
  await ringUp(shop, ['草甘膦水剂'], '陈大山')
  await field(page, '优惠金额').fill('3')
  await page.getByLabel('业务员').selectOption('李小燕')
  // 13.30 less the discount of 3.
  await expect(page.getByText('优惠后金额10.30')).toBeVisible()

  // Price and discount belong to the buyer, so they change to 14.00 and 0 with him. The clerk
  // belongs to the sale and is kept.
  await page.getByRole('button', { name: '陈大山' }).click()
  await page.getByText('郑散客').click()
  await expect(page.getByText('优惠后金额14.00')).toBeVisible()
  await expect(field(page, '优惠金额')).toHaveValue('0')
  await expect(page.getByLabel('业务员').locator('option:checked')).toHaveText('李小燕')
})

test('what the clerk types is kept within reason', async ({ shop, page }) => {
  await shop.signIn()
  await ringUp(shop, ['草甘膦水剂'], '[匿名]')
  await payInCash(page)

  // A discount cannot exceed the goods: 99 is cut to 14, the price of the one bottle. An emptied
  // field turns into 0 when it loses the focus.
  await field(page, '优惠金额').fill('99')
  await expect(field(page, '优惠金额')).toHaveValue('14')
  await field(page, '优惠金额').fill('')
  await field(page, '优惠金额').blur()
  await expect(field(page, '优惠金额')).toHaveValue('0')

  // Paying 10 of 14.00 would leave a debt of 4.00 with nobody to owe it, so the order is held back
  // and the full amount is put in again.
  await field(page, '实付金额').fill('10')
  await submitOrder(page)
  await told(page, '匿名用户不能欠款，请确认实付金额')
  await expect(field(page, '实付金额')).toHaveValue('14.00')

  await page.getByLabel('删除草甘膦水剂').click()
  await page.getByRole('button', { name: '确认' }).click()
  await submitOrder(page)
  await expect(page.getByText('请选择商品')).toBeVisible()
})

test('on a small phone the way and the money stay in sight with the button, however long the cart', async ({
  shop,
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 })
  // He owes ten.
  await shop.control('sell', { memberId: 'm-1', lines: [{ goodsId: '1000', count: 1, price: 60 }], handed: 0 })
  await shop.signIn()
  await ringUp(shop, ['草甘膦水剂'], '陈大山')
  // Eight copies of the one line, each with its own id, make a long cart. At 0.5 each their
  // deposits come to 8 × 0.5 = 4.00, the sum in the deposit label below; yajinKg switches deposits
  // on.
  await page.evaluate(() => {
    const [line] = JSON.parse(sessionStorage.xs_ls_gwc)
    sessionStorage.xs_ls_gwc = JSON.stringify([...'12345678'].map(id => ({ ...line, id, deposit: 0.5 })))
    localStorage.yajinKg = 'true'
  })
  await page.reload()
  const texts = ['现金', '在线收款', '应收押金(+4.00)', '提交订单'].map(text => page.getByText(text, { exact: true }))
  // At least nine tenths of each must be visible without scrolling.
  for (const seen of [...texts, field(page, '实付金额'), balance(page)])
    await expect(seen).toBeInViewport({ ratio: 0.9 })

  // A balance in debt pays nothing.
  const due = await field(page, '实付金额').inputValue()
  await payFromAccount(page)
  await expect(field(page, '实付金额')).toHaveValue(due)
})

test('a gift takes no more than the cart leaves of the stock', async ({ shop, page }) => {
  await shop.signIn()
  await ringUp(shop, ['草甘膦水剂'], '陈大山')
  await page.getByRole('button', { name: '添加赠品' }).click()
  await giveAway(page, '草甘膦水剂', '60')
  await expect(page.getByText('商品库存不足')).toBeVisible()
  // The gift form has a button of the same name, so this click is confined to the dialog. The
  // form's own button is used once the dialog has gone.
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
  // A count need not be whole: the corrected 1.5 is accepted.
  await field(page, '数量').fill('1.5')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('× 1.5瓶')).toBeVisible()

  // It goes with its line.
  await page.getByLabel('删除草甘膦水剂', { exact: true }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('× 1.5瓶')).toBeHidden()
})

test('a gift does not pass to the next customer of the same goods', async ({ shop, page }) => {
  await shop.signIn()
  await ringUp(shop, ['草甘膦水剂'], '陈大山')
  await page.getByRole('button', { name: '添加赠品' }).click()
  await giveAway(page, '劳保手套', '2')
  await expect(page.getByText('× 2双')).toBeVisible()
  // The sale is left unfinished, and the same goods are then rung up for another buyer. A gift
  // remembered by its goods alone would show up again here.
  await shop.open('index')
  await ringUp(shop, ['草甘膦水剂'], '孙桂芳')
  // The button shows that the checkout is drawn. On an empty page the absence of the gloves would
  // prove nothing.
  await expect(page.getByRole('button', { name: '添加赠品' })).toBeVisible()
  await expect(page.getByText('劳保手套')).toBeHidden()
})

test.describe('with a scanner', () => {
  test.use({ device: 'phone' })

  test('a scanned goods is found in the picker, also behind a warned label and a long code', async ({ shop, page }) => {
    await shop.signIn()
    await ringUp(shop, ['草甘膦水剂'], '陈大山')
    // Each label is reported as blacklisted, whatever the server knows of it.
    await page.route('**/CheckExistInBlackList*', route => route.fulfill({ json: { code: 1, data: true, msg: '' } }))
    await page.evaluate(() => localStorage.setItem('QRLimit', 'true'))
    await payInCash(page)
    await field(page, '实付金额').fill('5')
    // With the clock stopped, the text about the new amount stays up, so the scan meets a page
    // that is still telling something.
    await page.clock.install()
    await shop.standsStill()
    await field(page, '优惠金额').fill('1')
    await told(page, '金额已重新计算')
    // It does not wait for that text to go: the page goes on after two seconds, whether it was read or not.
    await shop.scans('http://trace.demo/q?c=11500011001000000000000000000001')
    await told(page, '此商品二维码已经被列入黑名单，请注意风险')
    await page.clock.resume()
    await expect(page).toHaveURL(/type=popup&CK=ck-1&rgNum=/)

    await shop.open('xiaoshou_lingshou')
    // The scan waits for the count that is being typed.
    await page.getByText('草甘膦水剂').click()
    await page.getByLabel('数量：').fill('5')
    await shop.scans('123456789012345678')
    await page.getByRole('button', { name: '是', exact: true }).click()
    await expect(page).toHaveURL(/rgNum=123456789012345678/)
    // Five bottles at 14.00 make 70.00: the typed count reached the cart before the page followed
    // the scan.
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥70.00')
  })

  test('bottles that are scanned at the checkout are further ones, and each label goes with the sale', async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    await ringUp(shop, ['草甘膦水剂'], '陈大山')
    const labels = ['1', '2'].map(bottle => `http://trace.demo/q?c=1081001100100000000000000000000${bottle}`)
    for (const label of labels) await shop.scans(label)
    await page.getByRole('searchbox').waitFor()
    // Only a barcode, read while the first is asked for.
    await expect(page.getByLabel('数量：')).toHaveValue('2')
    await shop.scans('6900100050000')
    // One bottle was tapped and three codes were scanned. Each scan is confirmed on its own and
    // raises the count by one, up to 4 × 14.00 = 56.00.
    for (const count of ['2', '3', '4']) {
      await expect(page.getByLabel('数量：')).toHaveValue(count)
      await page.getByRole('button', { name: '确定' }).click()
    }
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥56.00')
    await page.getByRole('button', { name: '下一步' }).click()
    await payInCash(page)
    // The wait begins before the submit, or the request could pass unseen.
    const order = page.waitForRequest('**/RetailSalesOrder/Add')
    await submitOrder(page)
    const [line] = (await order).postDataJSON().saleGoods
    expect(line.quantity).toBe(4)
    // There are three codes for four bottles, as the first was tapped and has none. Sorting makes
    // the order of arrival irrelevant; digits come before the letters of the labels.
    expect(line.qrCodeList.sort()).toEqual(['6900100050000', ...labels])
  })

  test('the gift list begins with the goods last looked for, tells a refusal, and a scan only searches', async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    await page.evaluate(() => sessionStorage.setItem('addGoodsMes', JSON.stringify({ goodsName: '草甘膦水剂' })))
    // The refusal is given once, so the retry below reaches the server.
    await page.route('**/GetBatchs', route => route.fulfill({ json: { code: 0, msg: '仓库盘点中' } }), { times: 1 })
    const asked = page.waitForRequest('**/GetBatchs')
    await shop.open('xiaoshou_lingshou_addZengPing_list?wareHouseId=ck-1')
    expect((await asked).postDataJSON()).toEqual({ wareHouseId: 'ck-1', key: '草甘膦水剂' })
    await expect(page.getByRole('dialog')).toContainText('仓库盘点中')
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()

    await page.getByPlaceholder('输入货品名称/条形码查找').fill('')
    await page.getByRole('button', { name: '重试' }).click()
    await expect(page.getByRole('listitem').first()).toBeVisible()
    await shop.scans('滴灌带')
    await expect(page.getByText('共1个商品')).toBeVisible()
    await expect(page.getByRole('listitem')).toHaveText([/滴灌带/])
    // Nothing is stored under addZengPing, so the scan narrowed the list without choosing a gift.
    expect(await page.evaluate(() => sessionStorage.getItem('addZengPing'))).toBeNull()
  })

  test('a payment code that is read twice leaves the payment alone', async ({ shop, page }) => {
    await shop.signIn()
    await ringUp(shop, ['草甘膦水剂'], '陈大山')
    await page.clock.install()
    await submitOrder(page)
    await page.getByText('扫码支付', { exact: true }).click()
    // The host must be waiting for a scan before the codes are sent. The second one then arrives
    // while the first is being paid, and must not disturb it.
    await page.waitForFunction(() => window.demoHost.question?.kind === 'scan')
    await shop.scans(paymentCodes.paid)
    await shop.scans(paymentCodes.paid)
    await expect(page.getByText('用户正在支付')).toBeVisible()
    await shop.passes(12_000)
    await expect(page).toHaveURL(/xiaoshou_lingshou_xzhp/)
    expect((await shop.ledger()).documents).toHaveLength(1)
  })
})

test("the beginner's tour sells without a server", async ({ shop, page }) => {
  await shop.signIn()
  await page.evaluate(() => localStorage.setItem('isGuide', 'true'))
  await shop.open('xiaoshou_lingshou_xzhp')
  await page.getByLabel('增加test_product').click()
  await page.getByText('test_product').click()
  // Five pieces come to 150.00, so the tour's goods costs 30.00 each; the three given away below
  // add nothing.
  await page.getByLabel('数量：').fill('5')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('test_person').click()
  await expect(page.getByText('× 5瓶')).toBeVisible()
  await expect(page.getByText('应付：150.00')).toBeVisible()
  await expect(field(page, '实付金额')).toHaveValue('150.00')
  await page.getByRole('button', { name: '添加赠品' }).click()
  await page.getByText('请选择赠品').click()
  await page.getByText('test_product').click()
  await field(page, '数量').fill('3')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('× 3瓶')).toBeVisible()
  await submitOrder(page)
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page).toHaveURL(/index/)
  // Leaving the tour removes its switch, and the ledger shows that the practice sale was not
  // booked.
  expect(await page.evaluate(() => localStorage.getItem('isGuide'))).toBeNull()
  expect((await shop.ledger()).documents).toEqual([])
})
