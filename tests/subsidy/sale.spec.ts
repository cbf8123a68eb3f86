/*
 * Plays subsidy sales in the browser, from the offer of goods through checkout to slips, pictures,
 * returns and cancellations. The usual path is to make the store a service point, sign in, ask for
 * a project's goods for a farmer and a crop, fill the cart and submit. Faults are armed through
 * shop.control or page.route just before the step they must hit, so moving such a line changes
 * what is tested. Outcomes are checked on the page, and also in the requests that were sent, the
 * slips that were printed and the keys left in browser storage.
 */
import { setTimeout as pause } from 'node:timers/promises'
import type { Page } from '@playwright/test'
import { picture } from '../picture'
import { answerDialog, button, goBack, goodsRow, plus, press, pressTopmost, row, submitOrder, told } from '../screen'
import { expect, type Shop, test } from '../shop'
import { askOffer, choice, confirmCount, pick, take } from './subsidy'

test.use({ device: 'desktopTerminal' })

/**
 * The sum on the cart's button. It reads ￥0.00 for an empty cart, so a check on it also shows
 * whether goods were kept or dropped.
 */
const total = (page: Page) => page.getByRole('button', { name: '查看购物车' }).locator('.price')

/** Two bags for a farmer under the project that counts weight and wants no pictures. */
async function fillCart(shop: Shop, page: Page) {
  // The control comes before the sign-in here, so no reload is needed, unlike the test in which
  // the store becomes a service point halfway.
  await shop.control('subsidyPoint')
  await shop.signIn()
  await shop.open('subRetail')
  await askOffer(page, '有机肥', '沈阿根', '水稻')
  await take(page, '商品有机肥', '2')
  // Leaves the page at the checkout with nothing submitted. Two bags at 28.00 make 56.00, the sum
  // that later checks rely on.
  await press(page, '下一步')
}

test('a sale whose answer never came stays on the home page, and its slip is printed when it is found', async ({
  shop,
  page,
}) => {
  await fillCart(shop, page)
  await shop.control('fault', { path: 'OrderSale/Add', kind: 'hang' })
  await submitOrder(page)
  // The request must have gone out before the page is left; going back sooner could leave no sale
  // in doubt.
  await expect.poll(() => shop.sent('/OrderSale/Add')).toHaveLength(1)
  await page.goBack()
  // Going back while the answer is awaited does not leave the checkout.
  await expect(page).toHaveURL(/subRetail_confirmOrder/)
  await shop.open('index')
  await told(page, '补贴销售待核对：沈阿根，商品有机肥×2')
  await answerDialog(page, '已临近过期', '关闭')
  await page.getByText('补贴销售待核对').click()
  await answerDialog(page, '请先在“补贴订单”中核对', '已成功，打印小票')
  await expect.poll(() => shop.printed()).toEqual([expect.stringContaining('商品有机肥')])
  // Once the sale is settled its note must be gone from storage, or the home page would ask about
  // it again.
  expect(await shop.stored('unsettled:doubtsstore-1')).toBeNull()
})

test('a store becomes a service point, sells within the quota, and takes half a line back', async ({ shop, page }) => {
  // Triples the time limit, as this one test runs through registration, sale, upload and return.
  test.slow()
  await shop.signIn()
  await shop.open('subRetail')
  await answerDialog(page, '未注册服务点，是否注册服务点?')
  await choice(page, '农户').click()
  await told(page, '请先选择项目')
  // toMatchObject compares only the fields named here, but the array must match in length, so
  // exactly one registration was sent.
  expect(shop.sent('/BaseOrganization/Add')).toMatchObject([
    { dataSourceId: 'store-1', platformCode: 'ERP', productionBusinessLicense: '33011020018' },
  ])
  // The session began before the store was a service point, hence the reload after the switch.
  await shop.control('subsidyPoint')
  await page.reload()
  await askOffer(page, '绿色防控', '俞水娟', '水稻')
  await told(page, '剩余额度 300元')
  await press(page, '下一步')
  await told(page, '请选择商品')

  // 25 bottles at 12.50 come to 312.50, above the quota of 300. The panel stays open with the
  // alert, so confirmCount can correct the number to 4 without opening it again.
  await take(page, '苏云金杆菌悬浮剂', '25')
  await expect(page.getByRole('alert')).toHaveText('当前销售金额超过补贴金额限制，可用额度为300元')
  await confirmCount(page, '4')
  // 50 is below the smallest saleable amount of 100. This refusal closes the panel, and the check
  // for the hidden button waits for that before the next goods are opened.
  await take(page, '苏云金杆菌悬浮剂', '50', '毫升')
  await told(page, '当前销售数量最小销售单位为100')
  await expect(button(page, '确定')).toBeHidden()
  await take(page, '诱虫黄板', '1', '片')
  await told(page, '当前销售商品库存不足，请查看库存是否足够')
  await take(page, '生物菌肥', '2.5', '千克')
  // A look at the farmer list that ends without a choice must leave the cart as it was.
  await page.getByRole('button', { name: '筛选' }).click()
  await choice(page, '农户').click()
  await goBack(page)
  await expect(total(page)).toHaveText('￥58.33')
  await press(page, '下一步')

  // Refused on the page because this project demands a slip. The single Add checked further down
  // proves that this first try sent nothing.
  await submitOrder(page)
  await told(page, '当前商品销售需要上传小票签名照片，请勾选小票打印')
  await page.getByRole('switch').click()
  await submitOrder(page)
  await answerDialog(page, '当前项目需要上传签名小票图片，是否前去上传?')
  // Amounts are sent in hundredths: 5833 stands for ￥58.33. The lines are 4 × 12.50 = 5000 and 832
  // for the 2.5 kilograms, together 5832, one less than the total.
  expect(shop.sent('/OrderSale/Add')).toMatchObject([
    { farmerId: 'farmer-2', totalAmount: 5833, detailAddRequst: [{ totalAmout: 5000 }, { totalAmout: 832 }] },
  ])
  // The s flag lets the dots run across the line breaks of the slip.
  await expect.poll(shop.printed).toEqual([expect.stringMatching(/春生农资店补贴销售小票.*实付金额：58.33/s)])

  const photo = await picture(page, 60, 40)
  for (const name of ['签名小票', '手持身份证照片']) {
    // Submitting before each upload shows which picture is missed next, so the names in the loop
    // must stand in the order in which the page asks for them.
    await press(page, '提交')
    await told(page, `请上传${name}`)
    const area = page.getByRole('group', { name })
    await area.locator('input').setInputFiles(photo)
    // The next submit has to wait until the picture is shown, or it could still be refused for
    // this one.
    await expect(area.getByRole('img', { name: '图片1' })).toBeVisible()
  }
  await press(page, '提交')
  await expect(choice(page, '补贴项目')).toHaveText('选择项目')
  expect(shop.sent('/OrderSale/Update')).toMatchObject([
    { signTickets: expect.stringContaining('OrderSignature/'), cerCardPhoto: expect.stringContaining('OrderIdCard/') },
  ])

  await shop.open('subOrderList')
  await row(page, '俞水娟').click()
  await expect(page.getByRole('img', { name: '签名小票' })).toBeVisible()
  await press(page, '部分退货')
  // Only 4 bottles were sold, so 5 are refused. The panel remains open and takes the 2 that
  // follow.
  await take(page, '苏云金杆菌悬浮剂', '5')
  await told(page, '退货数量不能超过可退数量4瓶')
  await confirmCount(page, '2')
  await press(page, '下一步')
  // Going back from the confirmation must keep the chosen count of 2 for another try.
  await page.goBack()
  await told(page, '退 2瓶')
  await press(page, '下一步')
  await page.getByRole('switch').click()
  await press(page, '确认退货')
  await expect(row(page, '俞水娟')).toContainText('已完成有退款')
  // The slip of the sale is still in the list, so only the last one is examined. 2 bottles at
  // 12.50 give back 25.00.
  await expect.poll(async () => (await shop.printed()).pop()).toMatch(/补贴退货小票.*2 瓶 12.5 25.00.*实退金额：25.00/s)

  await shop.open('subRetail')
  await askOffer(page, '绿色防控', '俞水娟', '水稻')
  // The quota follows the sum of the lines, not the rounded total: 300 − 58.32 + 25.00 = 266.68.
  await told(page, '剩余额度 266.68元')
  await expect(goodsRow(page, '苏云金杆菌悬浮剂')).toContainText('库存 78瓶')
})

test('the cart comes back for more goods, but never under another crop or farmer', async ({ shop, page }) => {
  await test.step('for more goods the cart has the price and the quota of now', async () => {
    await fillCart(shop, page)
    await goBack(page)
    await answerDialog(page, '确定放弃订单?', '取消')
    await page.getByPlaceholder('可选填').fill('送到田头')
    // A colleague has sold to the same farmer, and the price has changed: a quick hand waits for both.
    await page.route(
      '**/Goods/GetList',
      async route => {
        // The true answer is fetched first and only price and quota are replaced, so the rest of
        // the goods data stays realistic.
        const answer = await (await route.fetch()).json()
        const data = answer.data.map((goods: object) => ({ ...goods, goodsPrice: 29 }))
        // Holds the answer back long enough for the tap on the goods to come first; the page must
        // still end up with the new price.
        await pause(1500)
        await route.fulfill({ json: { ...answer, data, dataExtend: { subsidyQuoat: 90 } } })
      },
      { times: 1 },
    )
    await page.getByRole('button', { name: '添加商品' }).click()
    // A further tap changes the two bags, and adds none.
    await plus(page, '商品有机肥').click()
    // The panel opens with the 2 bags already in the cart, so confirming it would replace that
    // count and not add to it. At the new price of 29 they cost 58.00.
    await expect(page.getByRole('textbox', { name: '数量' })).toHaveValue('2')
    await told(page, '58.00')
    await press(page, '取消')
    await told(page, '剩余额度 90千克')
    await expect(total(page)).toHaveText('￥58.00')
    // The altered answer was served only once, so this reload brings the server's own quota of 600
    // back, while the two bags survive in the cart.
    await page.reload()
    await told(page, '已选 2袋')
    await page.getByRole('button', { name: '筛选' }).click()
    await press(page, '查 询')
    await told(page, '剩余额度 600千克')
    await page.getByRole('button', { name: '查看购物车' }).click()
    await press(page, '清空')
    await answerDialog(page, '您确认要清空购物车吗?', '取消')
    await pressTopmost(page, '下一步')
    await expect(page.getByPlaceholder('可选填')).toHaveValue('送到田头')
  })

  await test.step('after the way back the farmer stays, and goods that did not load are asked for again', async () => {
    // Leaving the checkout with the browser's back key drops the cart and the crop but keeps the
    // farmer, which is why the query then asks for a crop.
    await page.goBack()
    await expect(choice(page, '农户')).toHaveText('沈阿根')
    await expect(total(page)).toHaveText('￥0.00')
    await press(page, '查 询')
    await told(page, '请选择作物')
    await pick(page, '作物', '水稻')
    await press(page, '查 询')
    await page.getByRole('button', { name: '筛选' }).click()
    // Aborts one request only, so the retry below reaches the server.
    await page.route('**/Goods/GetList', route => route.abort(), { times: 1 })
    await press(page, '查 询')
    await expect(button(page, '加载失败，点击重试')).toBeVisible()
    // Goods listed before the failure can still be taken while the retry button is shown.
    await take(page, '商品有机肥', '1')
    await press(page, '加载失败，点击重试')
    await expect(button(page, '加载失败，点击重试')).toBeHidden()
    await page.getByRole('button', { name: '筛选' }).click()
  })

  await test.step('another crop or farmer empties the cart after a question', async () => {
    await pick(page, '作物', '茶树')
    // Cancelling keeps the one bag at 28.00; agreeing to another farmer, further down, clears
    // cart, crop and quota together.
    await answerDialog(page, '更换作物会清空已选商品', '取消')
    await expect(total(page)).toHaveText('￥28.00')
    await choice(page, '农户').click()
    await row(page, '陆金法').click()
    await answerDialog(page, '更换农户会清空已选商品', '放弃')
    await expect(choice(page, '农户')).toHaveText('陆金法')
    await expect(total(page)).toHaveText('￥0.00')
    await expect(choice(page, '作物')).toHaveText('选择作物')
    await expect(page.getByText('剩余额度')).toBeHidden()
  })

  await test.step('the next sale begins without the remark and the cart of this one', async () => {
    await pick(page, '作物', '水稻')
    await press(page, '查 询')
    await take(page, '商品有机肥', '1')
    await press(page, '下一步')
    await expect(page.getByPlaceholder('可选填')).toHaveValue('')
    // Returning by this button keeps the cart of the sale in progress; opening the page anew, two
    // lines on, starts an empty one.
    await page.getByRole('button', { name: '添加商品' }).click()
    await expect(total(page)).toHaveText('￥28.00')
    await shop.open('subRetail')
    await expect(total(page)).toHaveText('￥0.00')
  })
})

test('no fault spares a sale the receipt and the pictures that its project demands', async ({ shop, page }) => {
  test.slow()
  await shop.control('subsidyPoint')
  await shop.signIn()
  await shop.open('subRetail')
  await askOffer(page, '绿色防控', '俞水娟', '水稻')
  await take(page, '生物菌肥', '1')
  // Armed after the goods are in the cart, so that the loss hits the project's demands at checkout
  // and not the offer.
  await shop.control('fault', { path: 'BaseProjectConfig', kind: 'lose' })
  await press(page, '下一步')
  await submitOrder(page)
  await answerDialog(page, '未能获取项目对小票和照片的要求', '重试')
  await told(page, '请勾选小票打印')
  // Neither the missing demands nor the unticked slip may let an order through.
  expect(shop.sent('/OrderSale/Add')).toEqual([])

  await page.getByRole('switch').click()
  await shop.control('fault', { path: 'OrderSale/Add', kind: 'loseAnswer' })
  await submitOrder(page)
  await answerDialog(page, '可能已经成功')
  // The second submit leads to a question about the first sale. Confirming that it succeeded ends
  // the sale and still prints its slip and asks for the attachments.
  await submitOrder(page)
  await answerDialog(page, '没有收到结果', '已核对，已成功')
  await expect(choice(page, '补贴项目')).toHaveText('选择项目')
  await answerDialog(page, '当前项目需要上传附件')
  await expect.poll(shop.printed).toEqual([expect.stringMatching(/俞水娟.*实付金额：10.00/s)])

  // Now the demands are refused on the way to the upload page. The page must still insist on the
  // signed slip and not take unknown demands for none.
  await shop.control('fault', { path: 'BaseProjectConfig', kind: 'refuse', msg: '服务繁忙' })
  await shop.open('subOrderList')
  await row(page, '俞水娟').click()
  await press(page, '上传附件')
  // Without a limit on its uses this route fails every upload to the bucket from here on, so no
  // picture can count as delivered.
  await page.route('**/demo-bucket/**', request => request.abort())
  await page
    .getByRole('group')
    .locator('input')
    .first()
    .setInputFiles(await picture(page, 60, 40))
  await told(page, '上传失败')
  await press(page, '提交')
  await told(page, '请上传签名小票')
})

test('a sale whose answer is lost is not booked twice, and its cancellation gives all back', async ({ shop, page }) => {
  await fillCart(shop, page)
  await shop.control('fault', { path: 'OrderSale/Add', kind: 'gateway' })
  await submitOrder(page)
  await answerDialog(page, '可能已经成功')
  await submitOrder(page)
  await answerDialog(page, '沈阿根，商品有机肥×2，￥56.00', '已核对，已成功')
  await expect(choice(page, '补贴项目')).toHaveText('选择项目')
  // Two submits but one request: the second was held back by the question about the first.
  expect(shop.sent('/OrderSale/Add')).toHaveLength(1)

  await shop.open('subOrderList')
  await row(page, '沈阿根').click()
  await press(page, '上传附件')
  // This project wants no pictures, so the upload page marks them as optional and can be left
  // without any.
  await told(page, '手持身份证照片（选传')
  await goBack(page)
  await press(page, '撤销订单')
  await answerDialog(page, '确定撤销订单?应退农户 56.00 元')
  await expect(row(page, '沈阿根')).toContainText('已撤销')
  await shop.open('subRetail')
  await askOffer(page, '有机肥', '沈阿根', '水稻')
  // The cancelled sale no longer weighs on the quota, which is again the 600 seen for this farmer
  // elsewhere, and the bags are back in stock.
  await told(page, '剩余额度 600千克')
  await expect(goodsRow(page, '商品有机肥')).toContainText('库存 40袋')
})

test('a sale that a colleague was quicker to cancel is shown as cancelled', async ({ shop, page }) => {
  await fillCart(shop, page)
  await submitOrder(page)
  await expect(choice(page, '补贴项目')).toHaveText('选择项目')
  await shop.open('subOrderList')
  await row(page, '沈阿根').click()
  // The page's own request comes second, and is refused.
  await page.route('**/OrderSale/Delete*', async route => {
    // Sends the deletion once on the colleague's behalf; continuing the route then sends the same
    // request again, by which time the order is already cancelled.
    await route.fetch()
    await route.continue()
  })
  await press(page, '撤销订单')
  await answerDialog(page, '确定撤销订单?')
  await expect(page.locator('.details').first()).toContainText('已撤销')
  await expect(button(page, '撤销订单')).toBeHidden()
})

test('damaged keys open empty pages, and an expired subsidy session signs out', async ({ shop, page }) => {
  await shop.control('subsidyPoint')
  await shop.signIn()
  // One key holds a cart with a null line, the other text that breaks off in the middle of its
  // JSON. Both pages must open as if nothing had been chosen.
  await shop.store({ subRetail_info: { goodsList: [null] }, returnOrderInfo: '{"selected' }, 'sessionStorage')
  for (const [address, ok] of [
    ['subRetail_confirmOrder', '提交订单'],
    ['subOrder_returnConfirm', '确认退货'],
  ]) {
    await shop.open(address)
    await press(page, ok)
    await told(page, '请选择商品')
  }

  await shop.open('subPurchase')
  await told(page, '共 3 单')
  // Waits for the subsidy session to be in place; read any earlier, the token below might not be
  // there yet.
  await expect.poll(() => shop.stored('organizationId')).toContain('point-')

  // A call whose token was renewed while it was on its way ends nothing.
  const aspAuthToken = await shop.stored('aspAuthToken')
  await shop.store({ aspAuthToken: 'former' })
  await page.route(
    '**/demo/subsidy/**',
    async route => {
      // The valid token returns to storage before the 401 arrives. The call had been made with
      // another one, so the page shows the message and keeps the session.
      await shop.store({ aspAuthToken })
      await route.fulfill({ json: { code: 401, msg: '令牌已更换' } })
    },
    { times: 1 },
  )
  await press(page, '搜索')
  await told(page, '令牌已更换')

  // This time the stored token itself has expired, so the same search must sign out and clear all
  // three keys.
  await shop.control('expireSubsidy')
  await press(page, '搜索')
  await answerDialog(page, '当前登录信息过期，请重新登录')
  await expect(page).toHaveURL(/#\/login/)
  for (const key of ['token', 'aspAuthToken', 'organizationId']) expect(await shop.stored(key)).toBeNull()
})

test.describe('on a phone', () => {
  test.use({ device: 'phone' })

  test('without a printer no order is booked unasked, whose slip could never be printed', async ({ shop, page }) => {
    await fillCart(shop, page)
    // The flag is passed as an argument because the function runs in the browser, where variables
    // of the test are out of reach.
    const setPrinter = (isReady: boolean) =>
      page.evaluate(ready => Object.assign(window.VideZu!, { openBlueTooth: () => ready }), isReady)
    await setPrinter(false)
    await page.getByRole('switch').click()
    await submitOrder(page)
    await answerDialog(page, '蓝牙打印机未就绪', '返回')
    // Choosing to go back must leave the order unsent, so that submitting again with the printer
    // ready books it exactly once.
    expect(shop.sent('/OrderSale/Add')).toEqual([])
    await setPrinter(true)
    await submitOrder(page)
    await expect.poll(shop.printed).toHaveLength(1)
    expect(shop.sent('/OrderSale/Add')).toHaveLength(1)
  })
})
