/*
 * Scenarios in which answers from the server are odd, refused or lost, and the page still has to
 * sell or tell the user what happened. Some answers are altered on their way, by a route that the
 * test lays over the page's own request; lost ones are ordered from the server through
 * `shop.control`. Either way the trouble is set up before the step that sends the request, since a
 * route does not touch what has been answered already.
 */
import type { Page } from '@playwright/test'
import { press, takeAndGoOn, toldShortly, topmost } from '../screen'
import { expect, test } from '../shop'

const lostMsg = '数据提交失败，请稍后重试'

/** Changes the stock that the sale picker is answered. */
const spoilStock = (page: Page, spoil: (lines: object[]) => unknown) =>
  page.route('**/StoreBatch/GetBatchs*', async route => {
    // The request still goes to the server, and only `data` of its answer is replaced, so the
    // other fields reach the page as they were.
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: spoil(answer.data) } })
  })

test('goods with flags as texts and empty fields are sold from a cart that holds foreign lines', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  const sloppy = { isEnable: 'false', isLimit: 'false', specifications: null, packageUnit: null, deposit: null }
  await spoilStock(page, lines => lines.map(line => ({ ...line, ...sloppy })))
  await shop.open('xiaoshou_lingshou_xzhp')
  await page.getByText('草甘膦水剂', { exact: true }).click()
  await expect(topmost(page)).toContainText('零售价：元/会员价：元/')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '查看购物车' }).last().click()
  await expect(page.getByText('14.00元/ × 1')).toBeVisible()
  await page.getByRole('button', { name: '下一步' }).last().click()
  await expect(page.getByText('陈大山', { exact: true })).toBeVisible()
  const [line] = await shop.stored('xs_ls_gwc')
  const before = await shop.booked(line.id, 'm-1')
  // The sound line stands between a null and an entry that has nothing but a name, so reading a
  // field of the null or counting on an `id` shows up here.
  await shop.store({ xs_ls_gwc: [null, line, { name: 'foreign' }] }, 'sessionStorage')

  await page.getByText('陈大山', { exact: true }).click()
  await expect(page.getByRole('textbox', { name: '实付金额', exact: true })).toBeDisabled()
  await page.getByText('现金', { exact: true }).click()
  await page.getByRole('button', { name: '提交订单' }).click()
  // Polled, as the click returns before the sale is booked. The cart held one bottle (× 1), so the
  // stock falls by exactly one.
  await expect.poll(async () => (await shop.booked(line.id, 'm-1')).stock).toBe(before.stock - 1)
})

test('a purchase that is refused without a reason does not seem to have gone unheard', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await takeAndGoOn(page, '尿素')
  await page.getByText('浙北农资批发部').click()
  await page.route('**/OrderPurchase/Add', route => route.fulfill({ json: { code: 0, msg: null, data: null } }))
  await press(page, '生成进货单')
  await toldShortly(page, lostMsg)
})

test('an exception while a page loads reaches the console, and the page offers to try again', async ({
  shop,
  page,
  errors,
}) => {
  await shop.signIn()
  // The list becomes the number 7, on which a list method such as `map` is no function: hence the
  // TypeError awaited below.
  await spoilStock(page, () => 7)
  await shop.open('xiaoshou_lingshou_xzhp')
  await expect(page.getByText('点击重试')).toBeVisible()
  await expect.poll(() => errors.join()).toContain('TypeError')
  // Empties the array in place, so whoever else holds the same array no longer finds the error
  // that was expected here.
  errors.splice(0)
})

for (const { address, path, text, isShort } of [
  { address: 'wodeshangpin', path: '/Goods/List', text: lostMsg },
  { address: 'wdsp_addComment', path: '/GoodsComment/Get', text: '加载评论失败' },
  { address: 'huopinkucun', path: '/GoodsStock/StoreList', text: lostMsg, isShort: true },
]) {
  test(`${address} tells a lost request in its own way`, async ({ shop, page }) => {
    await shop.signIn()
    await shop.store({ comment: { id: 'any', goodsName: '草甘膦水剂' } })
    await shop.control('fault', { path, kind: 'lose' })
    await shop.open(address)
    if (isShort) await toldShortly(page, text)
    else await expect(topmost(page)).toContainText(text)
    await expect(page.getByText('点击重试')).toBeVisible()
  })
}
