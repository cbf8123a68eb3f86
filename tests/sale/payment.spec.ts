/*
 * Plays sales in which the payment or a request goes wrong, and checks in the ledger that the
 * customer pays once and gets the goods once. fillCheckout puts a cart and a buyer into the
 * browser's storage and opens the checkout, checkOut also chooses the way to pay, and scanToPay
 * goes on to the scanned code. Scenarios take booked before and after the sale and compare the
 * two, so the expectations are differences and not totals. The last part crosses kinds of sale,
 * devices and ways to pay with a list of faults, while followThePage plays the clerk and taps what
 * the page asks for.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import type { Fault } from '../../demo/ledger/faults'
import { answerDialog, payFromAccount, scannerOpens, told } from '../screen'
import { expect, type Shop, test } from '../shop'

/** A bag of fertiliser for a member: 142.50 for 150.00. */
const bag = {
  id: '1410',
  baseGoodsId: '1410',
  packageLevel: 1,
  goodsName: '复合肥15-15-15',
  packageUnit: '袋',
  specifications: '40.00千克/袋',
  specPackage: '40.00千克/袋',
  retailPrice: 150,
  memberPrice: 142.5,
  tradePrice: 142.5,
  goodsQuantity: 60,
  wareHouseId: 'ck-1',
  deposit: 2,
  isScore: true,
  isGift: false,
  selectCount: 1,
}
/**
 * The balance is text with a thousands separator, the form in which the checkout is given it. The
 * buyer is the second member of the ledger.
 */
const buyer = { id: 'm-2', memberName: '孙桂芳', memberGrade: '1', accountAmount: '1,000.00', isInfoCompleted: true }

/**
 * What differs between the kinds of sale: the page, the prefix of the storage keys, the request
 * that books, whether the payment terminal is asked for cash too, and the points for one bag. The
 * bag costs 142.50 and earns 142, so the half is dropped.
 */
const retail = {
  checkout: 'xiaoshou_lingshou',
  keys: 'xs_ls',
  add: 'RetailSalesOrder/Add',
  terminalTakesCash: true,
  points: 142,
}
const wholesale = {
  ...retail,
  checkout: 'xiaoshou_pifa',
  keys: 'xs_pf',
  add: 'WholeSalesOrder/Add',
  terminalTakesCash: false,
}
/**
 * Shares the storage keys and the booking request with retail, but has its own page and earns no
 * points.
 */
const zeroMarkup = { ...retail, checkout: 'xiaoshou_lingshou_zeroPriceGoods', points: 0 }
const rice = { id: 'crop-1', cropName: '水稻', plantingArea_Money: 7200 }

const submitButton = (page: Page) => page.getByRole('button', { name: '提交订单' })
/**
 * The exact name keeps a way from being confused with one whose name contains it.
 */
const collectionWay = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })

/** Comes to a checkout with one bag in the cart. */
async function fillCheckout(shop: Shop, goods: object = bag, { checkout, keys } = retail) {
  // The picker on which the last sale ended would store its own cart over this one. No page is lighter than none.
  if (atPicker.test(shop.page.url())) {
    await shop.open('nowhere')
    await shop.page.getByText('这个功能暂未开放').waitFor()
  }
  await shop.store(
    { [`${keys}_gwc`]: [goods], [`${keys}_memeber`]: buyer, crop_info: rice, zeroPriceCropId: rice.id },
    'sessionStorage',
  )
  await shop.open(checkout)
}

async function checkOut(shop: Shop, way: '现金' | '在线收款', kind = retail) {
  const { page } = shop
  await fillCheckout(shop, bag, kind)
  // The store's pay ways choose the online collection when they arrive.
  await expect(collectionWay(page, '在线收款')).toBeChecked()
  await collectionWay(page, way).click()
}

/**
 * Takes the scanner to a payment code. Only its wait needs a played clock, which costs the next scenario a new browser
 * context. It stands still then: the shop asks how the payment stands when the scenario lets it.
 */
async function scanToPay(shop: Shop, code: string) {
  await shop.page.clock.install()
  await submitButton(shop.page).click()
  await shop.page.getByText('扫码支付', { exact: true }).click()
  // The code can be handed over once the scanner is waiting for it, so the clock is stopped after
  // that and not before.
  await scannerOpens(shop.page)
  await shop.standsStill()
  await shop.scans(code)
}

/** The host starts the shop anew: what belonged to the running application is gone. */
async function restart(page: Page) {
  await page.evaluate(() => sessionStorage.clear())
  await page.reload()
}

/** From now on the persistent store takes nothing. */
const fillStore = (page: Page) =>
  page.evaluate(() => {
    // The prototype is replaced because both stores share it; the check on this lets
    // sessionStorage go on working. The error has the name that a browser gives when its store is
    // full. A reload brings the real method back, and an assignment such as localStorage.x = '1'
    // does not pass through here.
    const { setItem } = Storage.prototype
    Storage.prototype.setItem = function (name, text) {
      if (this === localStorage) throw new DOMException('full', 'QuotaExceededError')
      setItem.call(this, name, text)
    }
  })

/** What the ledger holds of the sale: documents by state, bags in the shop, and the buyer. */
async function booked(shop: Shop) {
  const { documents } = await shop.ledger()
  const count = (state: string) => documents.filter(document => document.state === state).length
  return { done: count('done'), unpaid: count('unpaid'), ...(await shop.booked(bag.id, buyer.id)) }
}

/** While a customer pays: the browser goes a page back, and is sent forward again. */
async function pressBackKeyInVain(page: Page) {
  const checkout = page.url()
  await page.goBack()
  await expect(page).toHaveURL(checkout)
}

/**
 * Where a finished sale ends. Retail and wholesale return to their goods picker and the zero-price
 * sale to its member page, while the checkouts themselves do not match. It begins at the hash, so
 * it fits a whole address as well as location.hash in lookAndTap.
 */
const atPicker = /#\/xiaoshou_((lingshou|pifa)_xzhp|zeroPriceGoods_xzhy)/

test.beforeEach(({ shop }) => shop.signIn())

test.describe('with a phone', () => {
  test.use({ device: 'phone' })

  test('the sale is over when the customer has paid, and prints its receipt', async ({ shop, page }) => {
    const before = await booked(shop)
    await page.evaluate(() => localStorage.setItem('saleOrderPrintShow', 'true'))
    await checkOut(shop, '在线收款')
    await scanToPay(shop, paymentCodes.paid)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    await pressBackKeyInVain(page)
    // While the customer pays, the order stands in the ledger as unpaid and has earned no points
    // yet.
    expect(await booked(shop)).toMatchObject({ unpaid: 1, accountScore: before.accountScore })
    // The clock stands still after the scan, so the payment makes progress only through this
    // played time. It runs freely again for the closing message and the change of page.
    await page.clock.runFor(12_000)
    await page.clock.resume()
    await told(page, '订单生成成功')
    await expect(page).toHaveURL(atPicker)
    // Starting from before also checks what must not change: no unpaid order is left, and the
    // balance is untouched because the money came online.
    expect(await booked(shop)).toEqual({
      ...before,
      done: before.done + 1,
      stock: before.stock - 1,
      accountScore: before.accountScore + 142,
    })
    await expect.poll(shop.printed).toHaveLength(1)
    const [receipt] = await shop.printed()
    expect(receipt).toContain('客户姓名：孙桂芳')
    expect(receipt).toContain('复合肥15-15-15[40.00千克/袋] 1 150.00 142.50 142.50')
    expect(receipt).toContain('实付金额（元）：142.50')
  })

  test('a failed payment is taken back, and the next scan pays under a new id', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '在线收款')
    await scanToPay(shop, paymentCodes.failed)
    await page.clock.runFor(3000)
    await page.clock.resume()
    await expect(page.getByText('交易失败，请重新扫码收款！')).toBeVisible()
    // Equality with the first look means the unpaid order was withdrawn and the goods are back in
    // stock. The next scan starts from a clean ledger.
    expect(await booked(shop)).toEqual(before)
    await page.getByRole('button', { name: '确定' }).click()
    await scannerOpens(page)
    await shop.scans(paymentCodes.paid)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    await page.clock.runFor(13_000)
    await expect(page).toHaveURL(atPicker)
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, unpaid: 0, stock: before.stock - 1 })
  })

  test('a minute without money ends the attempt; a rescan ends it at once', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '在线收款')
    await scanToPay(shop, paymentCodes.unanswered)
    await page.clock.resume()
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    // This button of the waiting dialog asks for a new scan. It withdraws the running attempt
    // first, which is why the ledger is as before when the scanner opens again.
    await page.getByRole('button', { name: '确定' }).click()
    await scannerOpens(page)
    expect(await booked(shop)).toEqual(before)
    await shop.scans(paymentCodes.unanswered)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    // The second attempt gets no such tap and ends by itself after a minute of played time. It is
    // withdrawn in the same way.
    await page.clock.runFor(60_000)
    await expect(page.getByText('交易失败，请重新扫码收款！')).toBeVisible()
    expect(await booked(shop)).toEqual(before)
    await page.getByRole('button', { name: '取消' }).click()
    await expect(submitButton(page)).toBeEnabled()
  })

  test('money that came before the rescan ends the sale', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '在线收款')
    await scanToPay(shop, paymentCodes.paid)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    // The fourth question about the payment reaches the ledger, but its answer is lost. The sale
    // is then done there while the page still shows the customer as paying.
    await shop.control('fault', { path: 'PayOrderQueryById', nth: 4, kind: 'loseAnswer' })
    await page.clock.runFor(12_000)
    await expect.poll(() => booked(shop)).toMatchObject({ done: before.done + 1 })
    // The clerk asks for a rescan of a sale that is already paid. The page must find that out and
    // finish it, and not open the scanner for a second charge.
    await page.getByRole('button', { name: '确定' }).click()
    await page.clock.resume()
    await told(page, '订单生成成功')
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, unpaid: 0, stock: before.stock - 1 })
  })

  test('a sale whose answer was lost comes back before the next one', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '现金')
    await page.getByRole('textbox', { name: '优惠金额' }).fill('2.5')
    // The ledger books the order, but the page does not hear of it. Sending it again must
    // therefore not book a second one.
    await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'loseAnswer' })
    await submitButton(page).click()
    await page.getByText('稍后处理').click()
    await expect(page).toHaveURL(/#\/index/)
    await restart(page)
    // The picker is asked for, yet the checkout with the kept order appears. Its discount of 2.5
    // must come from the persistent store, because the restart has emptied the session.
    await shop.open('xiaoshou_lingshou_xzhp')
    await expect(page.getByRole('status')).toContainText('0.00')
    await expect(page.getByRole('textbox', { name: '优惠金额' })).toHaveValue('2.5')
    await page.getByRole('button', { name: '重新提交' }).click()
    await told(page, '订单生成成功')
    await expect(page).toHaveURL(atPicker)
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
  })

  // The same story with both answers to the clerk's question: yes repeats the last order and
  // leaves one sale, no makes a second order and leaves two.
  for (const [answer, sales] of [
    ['是，补交上次的', 1],
    ['不是，另开一单', 2],
  ] as const) {
    test(`a lost answer outlasts a refused retry and a reload, until the clerk says ${answer}`, async ({
      shop,
      page,
    }) => {
      const before = await booked(shop)
      await checkOut(shop, '现金')
      // The two faults are used up in turn. The first submit is booked with its answer lost, and
      // the retry is refused. The refusal says nothing about the first try, so the order must
      // still count as possibly booked.
      await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'loseAnswer' })
      await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'refuse' })
      await submitButton(page).click()
      await page.getByRole('button', { name: '重新提交' }).click()
      await expect(page.getByText(`${busy}。订单可能已经生成`)).toBeVisible()
      await page.getByText('返回修改').click()
      await expect(page.getByRole('dialog')).toBeHidden()
      await page.reload()
      await expect(collectionWay(page, '现金')).toBeChecked()
      // A repeat goes as it went the first time, whatever way the checkout has come to since.
      if (sales === 1) await collectionWay(page, '在线收款').click()
      await submitButton(page).click()
      await page.getByRole('button', { name: answer }).click()
      // The way was changed after the first try. The repeat ignores that, and the clerk has to be
      // told so.
      if (sales === 1) await answerDialog(page, '之后的修改没有保存')
      await expect(page).toHaveURL(atPicker)
      expect(await booked(shop)).toMatchObject({ done: before.done + sales, stock: before.stock - sales })

      // It is settled: the next customer buys the same without a question.
      await checkOut(shop, '现金')
      await submitButton(page).click()
      await expect(page).toHaveURL(atPicker)
      expect(await booked(shop)).toMatchObject({ done: before.done + sales + 1 })
    })
  }

  test('a customer who paid while the page was away gets his receipt', async ({ shop, page }) => {
    const before = await booked(shop)
    await page.evaluate(() => localStorage.setItem('saleOrderPrintShow', 'true'))
    await checkOut(shop, '在线收款')
    await scanToPay(shop, paymentCodes.paid)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    await shop.control('fault', { path: 'PayOrderQueryById', nth: 4, kind: 'loseAnswer' })
    await page.clock.runFor(12_000)
    // The ledger must have the money before the restart; otherwise the scenario would test an
    // unpaid order.
    await expect.poll(() => booked(shop)).toMatchObject({ done: before.done + 1 })
    await restart(page)
    await page.clock.resume()
    await shop.open('xiaoshou_lingshou_xzhp')
    await told(page, '订单生成成功')
    // The list must equal one receipt exactly, so a second print would fail here too.
    await expect.poll(() => shop.printed()).toEqual([expect.stringContaining('客户姓名：孙桂芳')])
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
  })

  test('a code that was paid unseen is not called unpaid, and not charged again unasked', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '在线收款')
    await scanToPay(shop, paymentCodes.paid)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
    // Each question is let through to the server and its answer thrown away. The payment therefore
    // goes through there, and the page cannot learn of it as long as the route stands.
    await page.route('**/PayOrderQueryById*', route => route.fetch().then(() => route.abort()))
    await page.clock.runFor(12_000)
    await expect.poll(() => booked(shop)).toMatchObject({ done: before.done + 1 })
    await page.getByRole('button', { name: '确定' }).click()
    await page.clock.resume()
    // The server refuses to withdraw a paid order, and the page passes that on without claiming
    // that the customer has not paid.
    await expect(page.getByText('订单已支付，不能撤销。收款结果未知')).toBeVisible()
    await page.getByText('不再撤销').click()
    await page.unroute('**/PayOrderQueryById*')
    // Another buyer is chosen on purpose. The repeat must still go out for the first one, as the
    // message about unsaved changes confirms.
    await page.getByText('孙桂芳').click()
    await page.getByText('陈大山').click()
    await submitButton(page).click()
    await page.getByRole('button', { name: '是，补交上次的' }).click()
    await told(page, '之后的修改没有保存')
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, unpaid: 0, stock: before.stock - 1 })
  })

  test('cash chosen before the pay ways arrive stays cash', async ({ shop, page }) => {
    // Holds the answer with the pay ways back until release is called, which gives the clerk time
    // to act before they arrive. The variable starts with an empty function because the real one
    // exists only once the promise is made.
    let release = () => {}
    const held = new Promise<void>(resolve => {
      release = resolve
    })
    await page.route('**/GetPayWayQuery', route => held.then(() => route.continue()))
    await fillCheckout(shop)
    const arrived = page.waitForResponse(/GetPayWayQuery/)
    // 200 less 142.50 gives 57.50 back. Typing an amount counts as a decision for cash, which the
    // pay ways must not overturn when they come.
    await page.getByRole('textbox', { name: '实付金额' }).fill('200')
    release()
    await arrived
    await expect(page.getByRole('status')).toContainText('找零：57.50')
    await expect(collectionWay(page, '现金')).toBeChecked()
  })

  test('a tap on cash before the pay ways arrive decides on it, though it is the way in force', async ({
    shop,
    page,
  }) => {
    let release = () => {}
    const held = new Promise<void>(resolve => {
      release = resolve
    })
    await page.route('**/GetPayWayQuery', route => held.then(() => route.continue()))
    await fillCheckout(shop)
    // Cash is already checked, so this tap changes nothing visible. It must be remembered all the
    // same, or the arriving pay ways would switch to the online way and the submit would not end
    // at the picker.
    await collectionWay(page, '现金').click()
    const arrived = page.waitForResponse(/GetPayWayQuery/)
    release()
    await arrived
    await submitButton(page).click()
    await expect(page).toHaveURL(atPicker)
  })

  test('online payment chosen before the pay ways arrive is not refused', async ({ shop, page }) => {
    let release = () => {}
    const held = new Promise<void>(resolve => {
      release = resolve
    })
    await page.route('**/GetPayWayQuery', route => held.then(() => route.continue()))
    await fillCheckout(shop)
    await collectionWay(page, '在线收款').click()
    // The way is accepted, but nothing can be charged yet, so the submit is put off with a
    // message. The same tap works once the answer is in.
    await submitButton(page).click()
    await told(page, '正在获取收款方式')
    const arrived = page.waitForResponse(/GetPayWayQuery/)
    release()
    await arrived
    await expect(page.getByText('正在获取收款方式')).toBeHidden()
    await submitButton(page).click()
    await expect(page.getByText('扫码支付', { exact: true })).toBeVisible()
  })

  test('a store without pay ways collects in cash', async ({ shop, page }) => {
    await shop.control('fault', { path: 'GetPayWayQuery', kind: 'refuse' })
    await fillCheckout(shop)
    await collectionWay(page, '在线收款').click()
    await expect(page.getByText('您还未开通在线收款功能')).toBeVisible()
    await page.getByRole('button', { name: '取消' }).click()
    await expect(collectionWay(page, '现金')).toBeChecked()
  })

  test('pay ways that cannot charge a code are not offered', async ({ shop, page }) => {
    // A merchant is there, but without a single way in payList. That must count like having no
    // online collection at all.
    await page.route('**/GetPayWayQuery', route =>
      route.fulfill({ json: { code: 1, data: [{ merchantId: 'm', payList: [] }] } }),
    )
    await fillCheckout(shop, bag, wholesale)
    await collectionWay(page, '在线收款').click()
    await page.getByRole('button', { name: '联系客服' }).click()
    await expect(collectionWay(page, '现金')).toBeChecked()
  })

  test('banned goods are not sold, whatever is scanned afterwards', async ({ shop, page }) => {
    const before = await booked(shop)
    // With isEnable set to true the goods are the banned ones, whatever the name suggests.
    await fillCheckout(shop, { ...bag, isEnable: true })
    await expect(collectionWay(page, '在线收款')).toBeChecked()
    await submitButton(page).click()
    await expect(page.getByText('商品[ 复合肥15-15-15(40.00千克/袋) ]为禁售用药，禁止销售！')).toBeVisible()
    await page.getByRole('button', { name: '确定' }).click()
    // No payment is under way after the refusal, so the code is looked up as goods and charges
    // nobody.
    await shop.scans(paymentCodes.paid)
    await expect(page).toHaveURL(/rgNum=/)
    expect(await booked(shop)).toEqual(before)
  })

  test('a payment code is charged with the deposit too', async ({ shop, page }) => {
    await page.evaluate(() => localStorage.setItem('yajinKg', 'true'))
    await checkOut(shop, '在线收款')
    const charge = page.waitForRequest(/UnifiedOrder/)
    await scanToPay(shop, paymentCodes.paid)
    // The amount is in fen: 142.50 for the bag and 2.00 deposit make 144.50, sent as 14450.
    expect((await charge).postDataJSON()).toMatchObject({ totalAmount: 14450, accountNo: paymentCodes.paid })
    expect(await page.evaluate(() => sessionStorage.barCode)).toBe(paymentCodes.paid)
    await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
  })

  test('a debt has as many receipts as the store wants', async ({ shop, page }) => {
    const before = await booked(shop)
    await page.evaluate(() => localStorage.setItem('saleOrderPrintShow', 'true'))
    await checkOut(shop, '现金')
    // 100 of 142.50 leaves 42.50 owed. It appears as a negative amount on the receipt and is taken
    // off the buyer's balance.
    await page.getByRole('textbox', { name: '实付金额' }).fill('100')
    await submitButton(page).click()
    await expect(page).toHaveURL(atPicker)
    await expect.poll(shop.printed).toHaveLength(2)
    expect((await shop.printed())[0]).toContain('欠款/找零（元）：-42.50')
    expect(await booked(shop)).toMatchObject({ accountAmount: before.accountAmount - 42.5 })
  })

  test('a payment code that no sale waits for is a goods code', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '在线收款')
    // The submit is broken off at the choice of the way to pay, before a code is awaited. Cash is
    // chosen afterwards, so a code that comes now belongs to no payment.
    await submitButton(page).click()
    await page.getByRole('button', { name: '取消' }).click()
    // What the kept order sells is no longer what the customer would pay for.
    await collectionWay(page, '现金').click()
    await shop.scans(paymentCodes.paid)
    await expect(page).toHaveURL(/xzhp\?.*rgNum=134567890123456789/)
    expect(await booked(shop)).toEqual(before)
  })
})

test.describe('with a payment terminal', () => {
  test.use({ device: 'paymentTerminal' })

  test('the deposit that the terminal does not take is asked of the clerk', async ({ shop, page }) => {
    await shop.store({ yajinKg: true })
    await checkOut(shop, '在线收款')
    await submitButton(page).click()
    await page.getByText('银行卡支付').click()
    await expect(page.getByRole('dialog').filter({ hasText: '等待终端收款' })).toContainText('请另行收取押金 2.00 元')
    // The terminal is asked for 14250 fen, the goods alone. The deposit of 2.00 stays with the
    // clerk, unlike a scanned code, which is charged with both.
    await expect.poll(() => page.evaluate(() => window.demoHost.question)).toMatchObject({ fen: 14250 })
  })

  test('what a customer gives beyond the goods pays their deposit, on screen and on paper', async ({ shop, page }) => {
    await shop.store({ yajinKg: true, saleOrderPrintShow: true })
    await checkOut(shop, '现金')
    // 143.50 is 1.00 more than the goods, and that goes towards the deposit of 2.00. Nothing is
    // owed, the total stays 144.50, and 1.00 of the deposit remains to be collected.
    await page.getByRole('textbox', { name: '实付金额' }).fill('143.50')
    await expect(page.getByRole('status')).toHaveText('欠款：0.00')
    await expect(page.getByRole('contentinfo')).toContainText('￥144.50')
    await submitButton(page).click()
    await expect(page.getByRole('dialog').filter({ hasText: '等待终端收款' })).toContainText('请另行收取押金 1.00 元')
    await shop.paysOnTerminal()
    await expect(page).toHaveURL(atPicker)
    const [order] = shop.sent('/RetailSalesOrder/Add')
    expect(order).toMatchObject({ actualPayAmount: 143.5, uppaidAmount: 1, actualDepositAmount: 2 })

    await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${order.id}`)
    await page.getByRole('button', { name: '打印' }).click()
    // The receipt printed from the stored document must match the one from the sale in these
    // lines, so both printouts are held against the same pattern.
    const unchanged = expect.stringMatching(/欠款\/找零（元）：0\.00\s+押金（元）：2/)
    await expect.poll(shop.printed).toEqual([unchanged, unchanged])
  })

  test('no money is taken for a sale on a balance that another counter has drawn on', async ({ shop, page }) => {
    const lines = [{ goodsId: bag.id, count: 1, price: 950 }]
    await checkOut(shop, '现金')
    await payFromAccount(page)
    // Another counter takes 950 of the 1,000.00 after this checkout has read the balance. Only
    // 50.00 is left, so 142.50 less 50.00 has to be paid: 92.50.
    await shop.control('sell', { memberId: 'm-2', lines, deduction: 950 })
    // The watch for the message starts before the tap, so that a short one is not missed.
    const isTold = told(page, '账户余额有变动，请确认实付金额')
    await submitButton(page).click()
    await isTold
    await expect(page.getByRole('textbox', { name: '实付金额' })).toHaveValue('92.50')
    await submitButton(page).click()
    await shop.paysOnTerminal()
    await expect(page).toHaveURL(atPicker)
    const { documents, members } = await shop.ledger()
    expect(documents.pop()).toMatchObject({ deduction: 50, paid: 92.5, debt: 0 })
    expect(members[1]).toMatchObject({ name: '孙桂芳', accountAmount: 0 })
  })

  test('while the terminal waits, a second tap, a scan and the back key change nothing', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '现金')
    await submitButton(page).click()
    await expect(page.getByText('等待终端收款')).toBeVisible()
    const asked = await page.evaluate(() => window.demoHost.question)
    // The event is sent straight to the button, since an ordinary click would wait for the dialog
    // to get out of the way.
    await page.locator('button.adm-button-loading').dispatchEvent('click')
    await page.evaluate(() => window.getcode?.('6901234567892'))
    await pressBackKeyInVain(page)
    await shop.paysOnTerminal()
    await told(page, '订单生成成功')
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
    // The terminal was asked under the id that the ledger then holds, which ties the money to this
    // one order.
    expect(asked).toMatchObject({ orderId: (await shop.ledger()).documents.pop()?.id })
  })

  test('money that comes after the clerk went on is booked, though the booking fails too', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '现金')
    await submitButton(page).click()
    await expect(page.getByText('等待终端收款')).toBeVisible()
    // Leaving the checkout closes its dialog but does not call off the terminal. Money that
    // arrives now must lead the clerk back to the order.
    await shop.open('index')
    await expect(page.getByText('等待终端收款')).toBeHidden()
    await shop.paysOnTerminal()
    await page.getByRole('button', { name: '去提交' }).click()
    await expect(page.getByText('款项已收，但订单没有提交成功')).toBeVisible()
    await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'refuse' })
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText(`${busy}。款项已收`)).toBeVisible()
    await restart(page)
    // Zero means the terminal was not asked again. The order was kept as paid through the refusal
    // and the restart, so following the page needs no further payment.
    expect(await followThePage(shop, [])).toBe(0)
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
  })

  test('money that comes while the next page is long on its way is booked', async ({ shop, page }) => {
    await checkOut(shop, '现金')
    await submitButton(page).click()
    await expect(page.getByText('等待终端收款')).toBeVisible()
    let letThrough = () => {}
    const isFree = new Promise<void>(resolve => (letThrough = resolve))
    // Scripts are held back, so the next page cannot finish loading. The money is reported in this
    // gap between two pages, after the checkout has gone and before the other one is there.
    await page.route('**/*.js', route => isFree.then(() => route.fallback()))
    await shop.open('zlfk')
    await expect(page.getByText('等待终端收款')).toBeHidden()
    await shop.paysOnTerminal()
    letThrough()
    await page.getByRole('button', { name: '去提交' }).click()
    await expect(page.getByText('款项已收，但订单没有提交成功')).toBeVisible()
  })

  for (const [where, isBack] of [
    ['on another page', false],
    ['back on the checkout', true],
  ] as const) {
    test(`money that comes after the clerk said "未收款" is booked: ${where}`, async ({ shop, page }) => {
      const before = await booked(shop)
      await checkOut(shop, '现金')
      await submitButton(page).click()
      await page.getByText('终端已退出，核对结果').click()
      await page.getByText('未收款').click()
      await page.getByText('添加商品').click()
      await expect(page.getByRole('button', { name: '查看购物车' })).toBeVisible()
      if (isBack) {
        await shop.open(retail.checkout)
        await expect(submitButton(page)).toBeVisible()
      }
      await shop.paysOnTerminal()
      // On another page the clerk is first led to the order. Back on the checkout the dialog about
      // the received money comes by itself.
      if (!isBack) await page.getByRole('button', { name: '去提交' }).click()
      await page.getByRole('dialog').filter({ hasText: '款项已收' }).getByRole('button', { name: '确定' }).click()
      await expect(page).toHaveURL(atPicker)
      expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
    })
  }

  for (const [when, goOn] of [
    [
      'while the way is chosen anew',
      (page: Page) =>
        submitButton(page)
          .click()
          .then(() => page.getByText('银行卡支付').waitFor()),
    ],
    [
      'after a restart',
      async (page: Page) => {
        await restart(page)
        // The checkout's run has ended with the application, so its pages are passed over.
        await expect(page).toHaveURL(/#\/index/)
        await page.goto(`/#/${retail.checkout}`)
        await submitButton(page).waitFor()
      },
    ],
  ] as const) {
    test(`money that is reported after "未收款" is not taken again: ${when}`, async ({ shop, page }) => {
      const before = await booked(shop)
      await checkOut(shop, '在线收款')
      await submitButton(page).click()
      await page.getByText('银行卡支付').click()
      await page.getByText('终端已退出，核对结果').click()
      await page.getByText('未收款').click()
      await goOn(page)
      // The report goes straight to the function that the page offers to its host. It arrives
      // after the clerk has said that no money came, and must win over that.
      await page.evaluate(() => window.getPayState?.())
      await page.getByRole('dialog').filter({ hasText: '款项已收' }).getByRole('button', { name: '确定' }).click()
      await told(page, '订单生成成功')
      expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
    })
  }

  test('a paid sale whose answer was lost may stand, and the home page leads back to it', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '现金')
    // Here the money is already taken when the answer gets lost, so the page may suggest neither a
    // refund nor a new charge.
    await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'loseAnswer' })
    await submitButton(page).click()
    await shop.paysOnTerminal()
    const question = page.getByRole('dialog').filter({ hasText: '订单可能已经生成' })
    await expect(question).toContainText('孙桂芳，复合肥15-15-15×1￥142.50')
    await expect(question).not.toContainText('已退款')
    await page.getByText('稍后处理').click()
    // Other reminders may lie over it.
    await page.getByText('已收款，待入账：孙桂芳').dispatchEvent('click')
    await question.getByRole('button', { name: '确定' }).click()
    await expect(page).toHaveURL(atPicker)
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
  })

  test('a paid sale that the clerk has found booked is over, and is not charged again', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '现金')
    await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'loseAnswer' })
    await submitButton(page).click()
    await shop.paysOnTerminal()
    await page.getByText('已核对，已成功').click()
    await expect(page).toHaveURL(atPicker)
    // The button is disabled when the cart is empty, which shows that the sale was cleared away
    // and not merely left.
    await expect(page.getByRole('button', { name: '下一步' })).toBeDisabled()
    expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
  })

  test('a store that fills up while the terminal waits still books the money', async ({ shop, page }) => {
    const before = await booked(shop)
    await checkOut(shop, '现金')
    await submitButton(page).click()
    await expect(page.getByText('等待终端收款')).toBeVisible()
    // The store fills after the terminal was asked. The money must be booked even though nothing
    // more can be noted on the device.
    await fillStore(page)
    await shop.paysOnTerminal()
    await expect(page).toHaveURL(atPicker)
    expect(await booked(shop)).toMatchObject({ done: before.done + 1 })

    await checkOut(shop, '现金')
    // This time the store is full before the submit. An order that cannot be kept must not be
    // charged, so the terminal has no question.
    await fillStore(page)
    await submitButton(page).click()
    await expect(page.getByText('本机存储空间已满')).toBeVisible()
    expect(await page.evaluate(() => window.demoHost.question)).toBeFalsy()
  })

  for (const [name, answer] of [
    ['reported to the page that came back', (page: Page) => page.evaluate(() => window.demoHost.pay())],
    ['told by the clerk', (page: Page) => page.getByText('已收款').click()],
  ] as const) {
    test(`money taken while the page was away is not taken again: ${name}`, async ({ shop, page }) => {
      const before = await booked(shop)
      await checkOut(shop, '现金')
      await submitButton(page).click()
      // The restart may come only when the terminal really has the question. Earlier there would
      // be no payment to come back to.
      await page.waitForFunction(() => window.demoHost.question?.kind === 'payment')
      await restart(page)
      await expect(page.getByText('没有收到终端的收款结果')).toBeVisible()
      await answer(page)
      await told(page, '订单生成成功')
      await expect(page).toHaveURL(atPicker)
      await expect.poll(shop.printed).toHaveLength(1)
      expect(await booked(shop)).toMatchObject({ done: before.done + 1, stock: before.stock - 1 })
    })
  }
})

/** What may go wrong with each request of a sale, and what the clerk must be told of it. */
const mishaps = (path: string, told: { lose?: string; refuse?: string }): [Fault, string?][] => [
  [{ path, kind: 'lose' }, told.lose],
  [{ path, kind: 'loseAnswer' }, told.lose],
  [{ path, kind: 'refuse' }, told.refuse],
  [{ path, kind: 'delay', milliseconds: 300 }],
]
const busy = '服务器繁忙，请稍后再试'
const idMishaps = mishaps('GetOrderId', { lose: '数据提交失败，请稍后再试', refuse: busy })

/** Notes every text that the page tells its user. */
const listen = (page: Page) =>
  page.evaluate(() => {
    const told = new Set<string>()
    new MutationObserver(() => {
      for (const box of document.querySelectorAll('.adm-toast-main, [role=dialog]')) told.add(box.textContent ?? '')
    }).observe(document.body, { childList: true, subtree: true })
    Object.assign(window, { told })
  })

/** What was told since somebody last asked. */
const newlyTold = (page: Page) =>
  page.evaluate(() => {
    const { told } = window as unknown as { told: Set<string> }
    const texts = [...told].join('\n')
    // Emptying the set keeps one sale's texts from satisfying the check of the next.
    told.clear()
    return texts
  })

/**
 * Taps what the page asks for, unless that is covered, and tells what else it waits for.
 * It runs in the page, because a sale takes dozens of such looks.
 */
function lookAndTap(end: RegExp) {
  if (end.test(location.hash)) return 'nothing'
  if (window.demoHost.question) return window.demoHost.question.kind
  const asked = [...document.querySelectorAll('[role=dialog]')].map(dialog => dialog.textContent).join()
  if (asked.includes('用户正在支付')) return 'customer'
  // The choice of ways is answered with the scanned code, any other dialog with confirming or
  // sending again. The order is submitted only when no dialog is open.
  const wanted = asked.includes('请选择收款方式') ? ['扫码支付'] : asked ? ['确定', '重新提交'] : ['提交订单']
  for (const button of document.querySelectorAll('button')) {
    if (!wanted.includes(button.textContent ?? '')) continue
    const { x, y, width, height } = button.getBoundingClientRect()
    // Tests the middle of the button, as a finger would: at x 100, y 600 with a size of 80 by 40
    // that is the point 140, 620. A button under a dialog, or outside the window, is passed over
    // until a later look.
    if (button.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return button.click()
  }
}

/** A clerk who does what the page says until the sale is over; answers how often the terminal took money. */
async function followThePage(shop: Shop, codes: string[]): Promise<number> {
  let taken = 0
  for (;;) {
    // Each wait lasts until something other than a tap is needed. If the page gets stuck, the
    // timeout of 20 seconds ends the scenario.
    const awaited = await (
      await shop.page.waitForFunction(lookAndTap, atPicker, { polling: 30, timeout: 20_000 })
    ).jsonValue()
    if (awaited === 'nothing') return taken
    // The given codes are used up one by one, and after them the customer pays. With one failed
    // code the first scan fails and the second succeeds.
    if (awaited === 'scan') await shop.scans(codes.shift() ?? paymentCodes.paid)
    // In steps shorter than a toast lasts: a longer one could end the last toast before it is drawn.
    if (awaited === 'customer') await shop.passes(1000)
    if (awaited === 'payment') {
      taken += 1
      await shop.paysOnTerminal()
    }
  }
}

/**
 * Four roads for a kind of sale: cash on a phone, a scanned code, a code that fails first, and the
 * payment terminal. Each brings the faults of the requests it makes. The empty list of codes is a
 * default that a road with codes of its own replaces.
 */
const roads = (kind: typeof retail) =>
  (
    [
      {
        device: 'phone',
        way: '现金',
        faults: [
          ...idMishaps,
          ...mishaps(kind.add, { lose: '数据提交失败，请稍后重试', refuse: busy }),
          [{ path: kind.add, kind: 'gateway' }, '订单可能已经生成'],
        ],
      },
      {
        device: 'phone',
        way: '在线收款',
        faults: [
          ...idMishaps,
          ...mishaps(kind.add, { lose: '交易失败，请重新扫码收款！', refuse: busy }),
          ...mishaps('UnifiedOrder', { refuse: `${busy}。交易失败，请重新扫码收款！` }),
          ...mishaps('PayOrderQueryById', {}),
        ],
      },
      {
        device: 'phone',
        way: '在线收款',
        codes: [paymentCodes.failed],
        faults: mishaps('NoPayCancel', { lose: '顾客可能仍会付款', refuse: '顾客可能仍会付款' }),
      },
      {
        device: 'paymentTerminal',
        way: kind.terminalTakesCash ? '现金' : '在线收款',
        faults: [...idMishaps, ...mishaps(kind.add, { lose: '订单可能已经生成', refuse: `${busy}。款项已收` })],
      },
    ] as const
  ).map(road => ({ kind, codes: [], ...road }))

for (const { kind, device, way, codes, faults } of [retail, wholesale, zeroMarkup].flatMap(roads)) {
  test.describe(`${kind.checkout}, ${way}, ${device}${codes.length ? ', first a failed payment' : ''}`, () => {
    test.use({ device })

    test('whatever request fails, the customer pays once and gets his goods once', async ({ shop, page }) => {
      // One scenario plays a full sale for each fault, up to sixteen in a row, so it needs far
      // more than the usual time.
      test.setTimeout(300_000)
      const before = await booked(shop)
      // These roads wait by played time in followThePage or after printing. Cash on a phone does
      // neither and keeps the real clock.
      if (device === 'paymentTerminal' || way === '在线收款') await page.clock.install()
      await listen(page)
      for (const [index, [fault, message]] of faults.entries()) {
        await test.step(`${fault.path} ${fault.kind}`, async () => {
          await checkOut(shop, way, kind)
          await shop.control('fault', fault)
          // The codes are copied because followThePage takes them out of its list, and the next
          // fault needs them again.
          const taken = await followThePage(shop, [...codes])
          const sold = index + 1
          if (device === 'paymentTerminal') {
            // The terminal takes money once, even when the order has to be sent several times.
            expect(taken).toBe(1)
            await expect.poll(shop.printed).toHaveLength(sold)
            // The printer's report would else take the place of what the next sale tells.
            await shop.passes(1500)
          }
          // The sales add up over the faults, so a sale booked twice or lost spoils this step and
          // does not even out later. After the third retail sale the stock is down by 3 and the
          // points are up by 3 × 142 = 426.
          expect(await booked(shop)).toEqual({
            done: before.done + sold,
            unpaid: 0,
            stock: before.stock - sold,
            accountAmount: before.accountAmount,
            accountScore: before.accountScore + kind.points * sold,
          })
          // The last toast may be drawn only after the next page has opened.
          let told = ''
          // Every look empties the page's list, so the texts are gathered here until the expected
          // one is among them.
          await expect.poll(async () => (told += await newlyTold(page))).toContain(message ?? '订单生成成功')
        })
      }
    })
  })
}
