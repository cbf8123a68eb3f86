/*
 * Plays wholesale sales through the browser, from the goods picker to the checkout, and compares
 * the screen with the stored cart, the requests sent and the ledger of the demo server. Scenarios
 * that need special stock or prices alter the goods answers first, before the picker loads them.
 * Those about payment share one way to a checkout that starts online, then settle by balance and
 * cash, by payment code or on a terminal. Each scenario signs in for itself and relies on no
 * other.
 */
import { setTimeout as pause } from 'node:timers/promises'
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { field, findGoods, goodsRow, payFromAccount, plus, pressTopmost, scannerOpens, told, topmost } from '../screen'
import { expect, type Shop, test } from '../shop'

const weedkiller = '草甘膦水剂'
const cartBar = (page: Page) => page.getByRole('button', { name: '查看购物车' }).last()
const orders = (shop: Shop) => shop.sent('/WholeSalesOrder/Add')

/** Changes the stock line of the bottled weedkiller in every answer. */
const changeBottles = (page: Page, change: (stock: number) => object) =>
  page.route('**/GetBatchs', async route => {
    // The request still reaches the server and only its answer is altered, each time from the
    // server's own figure. A later transfer or unpacking therefore shows through the change.
    const answer = await (await route.fetch()).json()
    for (const line of answer.data)
      if (line.goodsName === weedkiller && line.packageLevel === 1) Object.assign(line, change(line.goodsQuantity))
    await route.fulfill({ json: answer })
  })

/** The store has pay ways, so the checkout begins online. */
async function ringUp(shop: Shop, goods: string[], buyer: string) {
  const { page } = shop
  await shop.open('xiaoshou_pifa_xzhp')
  for (const name of goods) await plus(page, name).click()
  await pressTopmost(page, '下一步')
  await page.getByText(buyer, { exact: true }).click()
  // The paid amount cannot be typed while the sale is to be collected online. Waiting for the
  // disabled field also keeps the caller from tapping on before the checkout has settled.
  await expect(field(page, '实付金额')).toBeDisabled()
}

test.describe('with a phone', () => {
  test.use({ device: 'phone' })

  test('a cart is filled at trade prices, from a stock that runs short', async ({ shop, page }) => {
    // Takes 56.2 off the stock, reckoned in tenths to stay exact: 60 gives (600 - 562) / 10 = 3.8,
    // whereas 60 - 56.2 in floating point gives 3.7999…, which would spoil the counts below.
    await changeBottles(page, stock => ({ goodsQuantity: (stock * 10 - 562) / 10 }))
    await shop.signIn()
    await shop.open('xiaoshou_pifa_xzhp')
    await expect(goodsRow(page, weedkiller)).toContainText('批发价：￥11.90零售价：14.00')
    // The fourth tap adds only the 0.8 that is left instead of a whole bottle. The tap after the
    // loop finds nothing more to take, and a transfer from another warehouse is offered.
    for (const count of ['1', '2', '3', '3.8']) {
      await plus(page, weedkiller).click()
      await expect(goodsRow(page, weedkiller).getByRole('status')).toHaveText(count)
    }
    await plus(page, weedkiller).click()
    await pressTopmost(page, '转仓')
    await page.getByLabel('转仓数量：').fill('2')
    await pressTopmost(page, '确定')
    // The 2 bottles moved in add to the 3.8 from before. One box unpacked below adds 20 more,
    // which makes 25.8.
    await expect(goodsRow(page, weedkiller)).toContainText('库存 5.8瓶')

    await goodsRow(page, weedkiller).getByText('打/拆包').click()
    await page.getByText('瓶/箱 库存：24箱').click()
    await page.getByPlaceholder('请输入转换数量').fill('1')
    await pressTopmost(page, '确定')
    await expect(goodsRow(page, weedkiller)).toContainText('库存 25.8瓶')

    const label = 'http://trace.demo/q?c=10810011001000000000000000000001'
    await shop.scans(label)
    // The retail price is 14.00, so 14.01 is the smallest price that must be refused. The form
    // stays open after the refusal and takes the 10 that follows.
    await page.getByLabel('批发价：').fill('14.01')
    await pressTopmost(page, '确定')
    await told(page, '商品的批发价不得大于零售价!')
    await page.getByLabel('批发价：').fill('10')
    await pressTopmost(page, '确定')
    await expect(goodsRow(page, weedkiller)).toContainText('￥10.00')
    // The scan adds its label and the new price to the line in the cart but leaves the count at
    // 3.8, so the cart comes to 38.00 further down.
    expect(await shop.stored('xs_pf_gwc')).toMatchObject([{ tradePrice: 10, selectCount: 3.8, qrCodeList: [label] }])

    // Cancelling the change of warehouse must keep the cart. Going on to the next page and back
    // then shows that price and total survive the navigation too.
    await page.getByRole('button', { name: '门店仓' }).click()
    await page.getByText('东街仓库', { exact: true }).click()
    await pressTopmost(page, '确定')
    await expect(page.getByText('已有选择商品，是否切换仓库？')).toBeVisible()
    await pressTopmost(page, '取消')
    await pressTopmost(page, '下一步')
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhy/)
    await page.goBack()
    await expect(cartBar(page)).toContainText('￥38.00')
    await expect(goodsRow(page, weedkiller)).toContainText('￥10.00')
  })

  test('scans in a row are asked one by one, and a bottle that is put back is not sold', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_pifa_xzhp')
    await expect(plus(page, weedkiller)).toBeVisible()
    const label = (bottle: number) => `http://trace.demo/q?c=1081001100100000000000000000000${bottle}`
    // A locator is looked up anew at each use, so this one constant stands for whichever dialog is
    // on top at that moment.
    const dialog = topmost(page)
    await shop.scans(label(1))
    await expect(dialog).toContainText(weedkiller)
    await pressTopmost(page, '取消')

    await shop.scans(label(2))
    await page.getByLabel('数量：').fill('2')
    // With the form for bottle 2 open, a scan of other goods has to wait, while bottle 3 is the
    // same goods and joins the open form. The first confirmation then brings up the waiting one.
    await shop.scans('guid-1050')
    await shop.scans(label(3))
    await expect(page.getByRole('searchbox')).not.toHaveValue('guid-1050')
    await expect(dialog).toContainText(weedkiller)
    await pressTopmost(page, '确定')
    await expect(dialog).toContainText('吡虫啉可湿性粉剂')
    await pressTopmost(page, '确定')
    await expect(dialog).toBeHidden()
    // The arrays must match in length as well, so label(1), whose form was cancelled, would fail
    // this check if it had stayed in the cart.
    expect(await shop.stored('xs_pf_gwc')).toMatchObject([
      { selectCount: 2, qrCodeList: [label(2), label(3)] },
      { goodsName: '吡虫啉可湿性粉剂', selectCount: 1 },
    ])
  })

  test('a member buys from his balance and for cash, with a gift, and the retail cart is left alone', async ({
    shop,
    page,
  }) => {
    await changeBottles(page, () => ({ retailPrice: 30, tradePrice: 26 }))
    await shop.signIn()
    const retailCart = [{ id: '1410', goodsName: '复合肥', selectCount: 1 }]
    await shop.store({ retailOrderPrintShow: true })
    // A retail cart and a formula are left lying in the session on purpose. The end of the test
    // expects both untouched, and the order's formulaId empty.
    await shop.store({ xs_ls_gwc: retailCart, myDocterId: { id: 'formula' } }, 'sessionStorage')
    await ringUp(shop, [weedkiller, weedkiller, weedkiller], '陈大山')
    const [{ id }] = await shop.stored('xs_pf_gwc')
    const before = await shop.booked(id, 'm-1')

    await page.getByRole('button', { name: '添加赠品' }).click()
    await page.getByText('请选择赠品').click()
    await findGoods(page, 'nothing like it')
    await expect(page.getByRole('listitem').first()).toBeVisible()
    await findGoods(page, weedkiller)
    await page.getByText(weedkiller, { exact: true }).click()
    // The gift draws on the same stock as the sale: of 60 bottles 3 are in the cart and 57 remain,
    // so 57.5 is too many although it is below 60.
    await field(page, '数量').fill('57.5')
    await pressTopmost(page, '确定')
    await expect(page.getByText('商品库存不足')).toBeVisible()
    await page.getByRole('dialog').getByRole('button').click()
    await field(page, '数量').fill('1.5')
    await page.locator('.page-buttons').getByRole('button').click()

    await expect(field(page, '实付金额')).toBeDisabled()
    expect(shop.sent('/WholeSalesOrder/GoodsSearch')).not.toEqual([])
    await field(page, '优惠金额').fill('8')
    await payFromAccount(page)
    await page.getByText('现金', { exact: true }).click()
    // Three bottles at 26 make 78, and the discount of 8 leaves 70. The balance covers 50 of it,
    // so 20.00 remains in cash and the account ends at 0.
    await expect(page.getByText('优惠后金额70.00')).toBeVisible()
    await expect(field(page, '实付金额')).toHaveValue('20.00')
    await expect(page.getByRole('status')).toHaveText('欠款：0.00')
    await pressTopmost(page, '提交订单')
    await told(page, '订单生成成功！')
    // The next sale is no longer bound to the warehouse of this one.
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp$/)
    await expect(page.getByRole('button', { name: '下一步' })).toBeDisabled()

    expect(orders(shop)).toMatchObject([
      {
        sourceType: 2,
        totalAmount: '90.00',
        memberAmount: '78.00',
        payAmount: '70.00',
        orderDiscount: '0.90',
        depositAmount: '0',
        formulaId: '',
        saleGoods: [
          { quantity: 3, originalAmount: 30, memberAmount: 26 },
          { quantity: '1.500', isGift: true, giftGoodsParentId: id },
        ],
      },
    ])
    // Stock falls by the 3 sold and the 1.5 given away. The score grows by the 70 paid, not by the
    // 78 before the discount.
    expect(await shop.booked(id, 'm-1')).toEqual({
      stock: before.stock - 4.5,
      accountAmount: 0,
      accountScore: before.accountScore + 70,
    })
    await expect.poll(shop.printed).not.toEqual([])
    const [receipt, ...more] = await shop.printed()
    for (const text of ['批发小票', '批发价', '3 30.00 26.00 78.00', '赠品']) expect(receipt).toContain(text)
    expect(more).toEqual([])
    // The calls are searched as one string, so the name is found wherever it stands in them.
    expect(JSON.stringify(await shop.hostCalls())).not.toContain('selectBluetooth')
    for (const key of ['xs_pf_zp', 'xs_pf_memeber', 'xs_yw_memeber']) expect(await shop.stored(key)).toBeNull()
    expect(await shop.stored('xs_ls_gwc')).toEqual(retailCart)
    expect(await shop.stored('myDocterId')).toEqual({ id: 'formula' })
  })

  test('a failed payment code is taken back, and the second one pays', async ({ shop, page }) => {
    // The clock has to be replaced before the page sets its timers, or the waiting for payment
    // would run in real time.
    await page.clock.install()
    await shop.signIn()
    await ringUp(shop, [weedkiller], '[匿名]')
    await pressTopmost(page, '提交订单')
    // The order is submitted once, before the loop. After the failed code the page has to ask
    // again by itself, and the second round answers that question.
    for (const [question, code] of [
      ['请店主尽快扫码收款！否则在60秒内系统自动撤单！', paymentCodes.failed],
      ['交易失败，请重新扫码收款！', paymentCodes.paid],
    ]) {
      await expect(page.getByText(question)).toBeVisible()
      await pressTopmost(page, '确定')
      await scannerOpens(page)
      await shop.scans(code)
      await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
      await shop.passes(12_000)
    }
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
    // Every order sent has its own payment request under its own id, in the same sequence. The
    // amount is in fen: 11.90 yuan is 1190.
    expect(shop.sent('/UnifiedOrder')).toMatchObject(
      orders(shop).map(({ id }) => ({ outTradeNo: id, totalAmount: 1190 })),
    )
    const { documents } = await shop.ledger()
    expect(documents.map(({ channel, state }) => `${channel} ${state}`).sort()).toEqual([
      'wholesale cancelled',
      'wholesale done',
    ])
  })

  test('nothing is sold without a buyer, nor banned goods, whatever is scanned afterwards', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_pifa_xzhp')
    await findGoods(page, '氟虫腈')
    await plus(page, '氟虫腈悬浮剂').click()
    await shop.open('xiaoshou_pifa')
    await pressTopmost(page, '提交订单')
    await expect(page.getByRole('dialog')).toContainText('请选择会员')
    await page.getByRole('dialog').getByRole('button').click()

    // The tap is quicker than the server, and waits for the ways to collect.
    await page.route('**/GetPayWayQuery', async route => {
      // Handlers of routes run in Node, so this pause holds back the answer without stopping the
      // page, and the tap on submit comes first.
      await pause(500)
      await route.continue()
    })
    await page.getByRole('button', { name: '请选择会员' }).click()
    await page.getByText('陈大山', { exact: true }).click()
    await pressTopmost(page, '提交订单')
    await expect(page.getByText('根据相关政策规定，商品氟虫腈悬浮剂为禁售用药，禁止销售！')).toBeVisible()
    await page.getByRole('dialog').getByRole('button').click()
    await expect(page.getByRole('dialog')).toBeHidden()
    // A payment code scanned after the refusal must not revive the sale: the page goes back to the
    // picker with the cart still filled, and no order is sent.
    await shop.scans(paymentCodes.paid)
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp.*rgNum/)
    await expect(cartBar(page)).toContainText('￥21.25')
    expect(orders(shop)).toEqual([])
  })
})

test.describe('with a payment terminal', () => {
  test.use({ device: 'paymentTerminal' })

  test('money taken for a wholesale sale comes back on its own checkout', async ({ shop, page }) => {
    await shop.signIn()
    await ringUp(shop, [weedkiller], '陈大山')
    await pressTopmost(page, '提交订单')
    await pressTopmost(page, '确定')
    await expect.poll(() => page.evaluate(() => window.demoHost.question)).toMatchObject({ way: '1', fen: 1190 })
    // Set after the terminal has been asked and before it pays, so the fault meets the booking
    // that follows the money.
    await shop.control('fault', { path: 'WholeSalesOrder/Add', kind: 'lose' })
    await shop.paysOnTerminal()
    await expect(page.getByText('款项已收')).toBeVisible()
    for (const retailPage of ['xiaoshou_lingshou_xzhp', 'xiaoshou_lingshou']) {
      await pressTopmost(page, '稍后处理')
      await expect(page).toHaveURL(/index/)
      await shop.open(retailPage)
      // The underscore counts as a word character, so \b keeps the picker xiaoshou_pifa_xzhp from
      // matching: only the wholesale checkout itself will do.
      await expect(page).toHaveURL(/xiaoshou_pifa\b/)
    }
    await pressTopmost(page, '确定')
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
    // Exactly one document may stand here, so settling the sale later must not book it twice.
    expect((await shop.ledger()).documents).toMatchObject([{ channel: 'wholesale', state: 'done' }])
  })
})

test('a new load undoes the class, and goods without stock open no dialog', async ({ shop, page }) => {
  await changeBottles(page, () => ({ goodsQuantity: 0 }))
  await shop.signIn()
  await shop.open('xiaoshou_pifa_xzhp')
  await page.getByText(weedkiller).click()
  await told(page, '该商品库存为0，请先调整商品库存')

  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByText('套装', { exact: true }).click()
  await pressTopmost(page, '查 询')
  await expect(plus(page, '水稻除草套装')).toBeVisible()
  // Confirming the warehouse without choosing another still loads the goods anew, and that load
  // drops the class chosen in the filter.
  await page.getByRole('button', { name: '门店仓' }).click()
  await pressTopmost(page, '确定')
  await expect(plus(page, weedkiller)).toBeVisible()
  await expect(plus(page, '水稻除草套装')).toBeHidden()
})

test('plus asks for the price of a goods that has no trade price', async ({ shop, page }) => {
  await changeBottles(page, () => ({ tradePrice: null }))
  await shop.signIn()
  await shop.open('xiaoshou_pifa_xzhp')
  await plus(page, weedkiller).click()
  await pressTopmost(page, '确定')
  await told(page, '请输入正确的批发价!')
  await page.getByLabel('批发价：').fill('12')
  await pressTopmost(page, '确定')
  // The price of 12 given once holds for the line: the second tap asks nothing and brings the cart
  // to 24.00.
  await plus(page, weedkiller).click()
  await expect(cartBar(page)).toContainText('￥24.00')
})

test("the beginner's tour leads from the retail picker through a wholesale sale", async ({ shop, page }) => {
  await shop.signIn()
  // The tour's state has to be stored before the picker opens.
  await shop.store({ isGuide: true, erpGuide: '7' })
  await shop.open('xiaoshou_lingshou_xzhp')
  await pressTopmost(page, '批发')
  await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
  await plus(page, 'test_product').click()
  await pressTopmost(page, '下一步')
  await page.getByText('test_person').click()
  await expect(field(page, '实付金额')).toHaveValue('30.00')
  await page.getByRole('button', { name: '添加赠品' }).click()
  await page.getByText('请选择赠品').click()
  await page.getByText('test_product').click()
  await pressTopmost(page, '确定')
  await pressTopmost(page, '提交订单')
  await expect(page.getByText('恭喜你完成批发任务,是否继续?')).toBeVisible()
  await pressTopmost(page, '确认')
  await expect(page).toHaveURL(/guideContent/)
})
