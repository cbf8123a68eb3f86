/** What is sent is what the screen shows: a page that is covered by work takes no keys. */
import type { Page, Route } from '@playwright/test'
import { answerForm } from '../online/orders'
import { choosePartner } from '../online/trade'
import { button, field, payInCash, plus, press, takeAndGoOn, topmost } from '../screen'
import { expect, type Shop, test } from '../shop'

/** Holds back what comes first after the tap; what it answers lets that go on. */
async function hold(page: Page, url: string, end: (route: Route) => Promise<void>) {
  // The executor of a promise runs at once, so goOn is already the resolver when it is returned;
  // the empty function only fills the gap until then.
  let goOn = () => {}
  const moment = new Promise<void>(resolve => (goOn = resolve))
  // With times: 1 only the first matching request is held, and later ones pass untouched. The
  // route has to be in place before the tap, so callers await hold first.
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

// The third entry is the request that keeps the page busy, the fourth the booking whose content is
// checked.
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
    for (const key of ['Shift+Tab', '5', 'Tab', ' ', 'Enter']) await page.keyboard.press(key)
    // Focus set by script goes past the tab order, so this tries the discount field directly; a
    // key taken there would change its 0.
    await discount.focus()
    await page.keyboard.press('5')
    await expect(discount).toHaveValue('0')
    goOn()
    // The booking follows only after the held request, hence the poll. A list of one also demands
    // that exactly one booking was sent.
    await expect.poll(() => shop.sent(books)).toMatchObject([{ totalDiscountAmount: 0 }])
  })
}

test('whoever was typing goes on where he was', async ({ shop, page }) => {
  await shop.signIn()
  await toCheckout(shop)
  const discount = field(page, '优惠金额')
  const fail = await hold(page, '**/RetailSalesOrder/GetOrderId', route => route.abort())
  await discount.focus()
  // A dispatched click leaves the focus in the discount field, where a real one would move it to
  // the button.
  await button(page, '提交订单').dispatchEvent('click')
  await isCovered(page)
  // As a keyboard does that composes.
  await page.keyboard.insertText('7')
  await expect(discount).toHaveValue('0')
  fail()
  await expect(discount).toBeEditable()
  await expect(discount).toBeFocused()
})

test('nothing is picked from the goods of the warehouse or partner before', async ({ shop, page }) => {
  await shop.signIn()
  async function changeWarehouse() {
    await page.getByText('门店仓【默认】').click()
    await topmost(page).getByText('东街仓库').click()
    await answerForm(page)
  }
  for (const [picker, rows, change] of [
    ['xiaoshou_lingshou_xzhp', 'GetBatchs', changeWarehouse],
    ['onlineSale', 'GetMinPackageGoodsWithAbleForSale', () => choosePartner(page, '配货给', '春生农资店河东分店')],
    [
      'onlinePurchase',
      'GetMinPackageGoodsWithAbleForPurchase',
      () => choosePartner(page, '供应商', '苏南农资配送中心'),
    ],
  ] as const) {
    await shop.open(picker)
    // The first list must be there before the hold, or the hold would catch its request instead of
    // the one after the change.
    await expect(plus(page, '草甘膦水剂')).toBeVisible()
    const goOn = await hold(page, `**/${rows}`, route => route.continue())
    await change()
    await isCovered(page)
    goOn()
    await expect(page.locator('.busy')).toHaveCount(0)
  }
})
