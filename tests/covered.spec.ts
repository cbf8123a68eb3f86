/** What is sent is what the screen shows: a page that is covered by work takes no keys. */
import type { Page, Route } from '@playwright/test'
import { button, field, payInCash, press, takeAndGoOn, typeAsScanner } from './screen'
import { expect, type Shop, test } from './shop'

/** Holds back what comes first after the tap; what it answers lets that go on. */
async function hold(page: Page, url: string, end: (route: Route) => Promise<void>) {
  // A promise runs its executor at once, so goOn is already the real resolver when it is returned.
  // The route has to be set before the tap, and takes one request; later ones pass freely.
  let goOn = () => {}
  const moment = new Promise<void>(resolve => (goOn = resolve))
  await page.route(url, route => moment.then(() => end(route)), { times: 1 })
  return goOn
}

const isCovered = (page: Page) => expect(page.locator('.busy.covered')).toBeVisible()

async function toCheckout(shop: Shop) {
  await shop.open('xiaoshou_lingshou_xzhp')
  await takeAndGoOn(shop.page, '劳保手套')
  await shop.page.getByText('[匿名]', { exact: true }).click()
  await payInCash(shop.page)
}

async function toPurchase(shop: Shop) {
  await shop.open('jinhuo_wyjh_xzhp')
  await takeAndGoOn(shop.page, '尿素')
  await shop.page.getByText('浙北农资批发部').click()
}

// Each walk names the request that its submission waits for first. Holding that one keeps the page
// covered between the tap and the booking, which is when stray keys could do harm.
for (const [walk, submit, first, books] of [
  [toCheckout, '提交订单', '**/RetailSalesOrder/GetOrderId', '/RetailSalesOrder/Add'],
  [toPurchase, '生成进货单', '**/GoodsPrice/Info*', '/OrderPurchase/Add'],
] as const) {
  test(`"${submit}" sends nothing that is typed after it`, async ({ shop, page }) => {
    await shop.signIn()
    await walk(shop)
    const discount = field(page, '优惠金额')
    const goOn = await hold(page, first, route => route.continue())
    await press(page, submit)
    await isCovered(page)
    // Shift+Tab could step back into a field, the 5 could change an amount, and space or Enter
    // could press a button a second time.
    for (const key of ['Shift+Tab', '5', 'Tab', ' ', 'Enter']) await page.keyboard.press(key)
    // Focus is also forced into the field by script, to show that the cover doesn't merely keep
    // the Tab key out.
    await discount.focus()
    await page.keyboard.press('5')
    await expect(discount).toHaveValue('0')
    goOn()
    // A single request is expected, so the Enter typed above has not submitted the order twice.
    await expect.poll(() => shop.sent(books)).toMatchObject([{ totalDiscountAmount: 0 }])
  })
}

test('whoever was typing goes on where he was, and what was scanned meanwhile is heard then', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await toCheckout(shop)
  const discount = field(page, '优惠金额')
  const submitFromField = async () => {
    const goOn = await hold(page, '**/RetailSalesOrder/GetOrderId', route => route.abort())
    await discount.focus()
    // A real click would move the focus to the button. The event alone leaves it in the field,
    // which is the place to return to afterwards.
    await button(page, '提交订单').dispatchEvent('click')
    await isCovered(page)
    return goOn
  }
  // Letting go aborts the held request, so the submission fails and the page is uncovered with the
  // order still open.
  const fail = await submitFromField()
  // As a keyboard does that composes.
  await page.keyboard.insertText('7')
  await expect(discount).toHaveValue('0')
  fail()
  await expect(discount).toBeEditable()
  await expect(discount).toBeFocused()

  const failAgain = await submitFromField()
  // The scanned digits must not end up in the discount. They are kept until the cover is gone, and
  // then lead to the page where goods are picked.
  await typeAsScanner(page, '6900100050000')
  await expect(discount).toHaveValue('0')
  failAgain()
  await expect(page).toHaveURL(/xiaoshou_lingshou_xzhp/)
})
