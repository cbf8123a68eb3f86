/*
 * Plays a buyer on a phone in a market of neighbouring shops, from choosing a region and filling a
 * cart to settling, paying, cancelling and writing to a seller. The tests work through the visible
 * page, then compare it with the requests that the shop fixture recorded and with the ledger that
 * the server holds. Signing in comes before opening a page, and the helpers expect their list to
 * be on screen already. Faults and held answers are set up ahead of the tap that they are meant
 * for.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, goBack, narrow, press, pressTopmost, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

const SELLER = '瓶窑惠农农资店'
const choice = (page: Page, text: string) => page.getByRole('radio', { name: text })
/**
 * The running total follows this prefix in the button's name, so one locator serves both to open
 * the cart and to read its amount, whatever the sum is.
 */
const cartTotal = (page: Page) => button(page, /^查看购物车/).first()

/**
 * Names go from the widest region to the narrowest, since a click has to bring up the list in
 * which the next name is looked for. Stopping short of the last level is possible, and the first
 * test does so to see the page refuse it.
 */
async function pickRegion(page: Page, ...names: string[]) {
  for (const name of names) await page.locator('.region-box .adm-list-item', { hasText: name }).click()
}

async function addAddress(page: Page, contacts: string) {
  await press(page, '新增地址')
  await field(page, '收货人').fill(contacts)
  await field(page, '电话').fill('13800000003')
  await page.getByText('选择省 / 市 / 区').click()
  await pickRegion(page, '江苏省', '镇江市', '句容市')
  await field(page, '详细地址').fill('河东路56号')
  await press(page, '保存')
  // The list joins region and street without spaces. Waiting for the row also makes sure that the
  // save is through before a caller adds another address.
  await expect(row(page, contacts)).toContainText('江苏省镇江市句容市河东路56号')
}

/**
 * Without choices, what the sheet has preselected is left as it is.
 */
async function addToCart(page: Page, goods: string, ...choices: string[]) {
  await press(page, `${goods}选规格`)
  for (const text of choices) {
    await choice(page, text).click()
    // A choice has to show as taken before the next tap, otherwise the goods could go into the
    // cart with the former one.
    await expect(choice(page, text)).toBeChecked()
  }
  await press(page, '加入购物车')
  await expect(page.getByText('选择规格')).toBeHidden()
}

async function enterShop(shop: Shop) {
  await shop.signIn()
  await shop.open('peripheralWholesale')
  await shop.page.getByRole('button', { name: SELLER }).click()
}

// The steps build on one another: 3 bottles at 13.30 become the order of 39.90 that is paid, and
// one box of 20 bottles becomes the order of 266.00 that is cancelled.
test('a branch finds a shop, orders two SKUs in two ways, pays one order and cancels the other', async ({
  shop,
  page,
}) => {
  await shop.signIn('branch')
  // Stored before the page opens, so that the first query already goes by this place.
  await shop.store({
    peripheralWholesale_locationInfo: { adminArea: '吉林省', locality: '长春市', subLocality: '朝阳区' },
  })
  await shop.open('peripheralWholesale')
  await told(page, '该地区还没有店铺')
  // Nothing has been picked yet, so the codes of province, city and district must come from the
  // stored names alone.
  expect(shop.sent('QueryLineStoreForPage')[0].regionId).toBe('86-22/86-2201/86-220104')
  await press(page, '朝阳区')
  await page.getByText('吉林省 长春市 朝阳区').click()
  // The first tab leads back to the provinces; without it the next names would be looked for among
  // the districts of the old city.
  await page.locator('.region-box .adm-tabs-tab').first().click()
  await pickRegion(page, '浙江省', '杭州市')
  await press(page, '确定')
  await told(page, '请选至最后一级')
  await pickRegion(page, '余杭区')
  await press(page, '保存')

  // A goods under its shop opens at once, and each step saves the new total.
  await row(page, SELLER).getByRole('button', { name: '草甘膦水剂' }).click()
  await press(page, '增加购买')
  await press(page, '增加购买')
  await told(page, '购物车中 3 件，小计 ￥39.90')
  expect(shop.sent('SaveUserCartGoodsSKU').map(line => [line.quantity, line.goodsPayType])).toEqual([
    [2, '1'],
    [3, '1'],
  ])
  await press(page, '加入购物车')
  await addToCart(page, '草甘膦水剂', '20瓶/箱', '货到付款', '外送')
  // The 2 behind the category counts SKUs; counting pieces would give 4, from 3 bottles and 1 box.
  await expect(page.getByRole('tab', { selected: true })).toHaveText('农药2')
  await press(page, '草甘膦水剂选规格')
  // The sheet opens again on the SKU that was bought first, with its 3 pieces. Going over to the
  // box must bring back the payment way stored for that SKU, not carry over the one of the
  // bottles.
  await expect(field(page, '购买数量')).toHaveValue('3')
  await choice(page, '20瓶/箱').click()
  await expect(choice(page, '货到付款')).toBeChecked()
  await page.keyboard.press('Escape')

  await press(page, '去结算')
  await told(page, '货到付款-外送（1件商品）')
  await field(page, '备注').fill('下午送')
  await press(page, '提交订单')
  await told(page, '请选择收货地址')
  await press(page, '选择收货地址')
  await addAddress(page, '赵国平')
  await addAddress(page, '赵小平')
  await page.getByText('赵小平').click()
  // Tapping an address makes it the default as well as the chosen one, which is why deleting it is
  // refused a few steps later.
  await told(page, '修改默认地址成功')
  await row(page, '赵小平').getByRole('button', { name: '编辑' }).click()
  await press(page, '删除')
  await answerDialog(page, '是否删除该地址？')
  await told(page, '默认地址无法删除')
  // Two steps back are needed: from the form to the address list, then from the list to the
  // confirmation.
  await goBack(page)
  await expect(button(page, '新增地址')).toBeVisible()
  await goBack(page)
  await told(page, '赵小平 13800000003')
  await press(page, '提交订单')

  await told(page, '￥39.90')
  await press(page, '微信支付')
  // The host can only be answered once the page has handed over to it, so this waits for the
  // question before leaving WeChat with success.
  await page.waitForFunction(() => window.demoHost.question?.kind === 'weChat')
  await page.evaluate(() => window.demoHost.leaveWeChat(true))
  await answerDialog(page, '是否已完成支付', '已支付')
  await expect(row(page, '266.00')).toContainText('进行中')
  // Equality with a list of one also proves that the payment status was asked for exactly once.
  expect(shop.sent('QueryTransactionCodePayStatus')).toEqual([{ transactionCode: expect.stringMatching(/^T\d+$/) }])
  await row(page, '266.00').getByRole('button', { name: '取消订单' }).click()
  await answerDialog(page, '确定取消订单?')
  await expect(row(page, '266.00').getByRole('button')).toHaveCount(0)

  const { shopOrders, shopGoods } = await shop.ledger()
  // Matching an array fixes its length too, so the two ways of paying gave two orders and no
  // third.
  expect(shopOrders).toMatchObject([
    { orderTotalAmount: 39.9, payStatus: 1, orderStatus: 10, contacts: '赵小平', remarks: '下午送' },
    { orderTotalAmount: 266, deliveryType: 2, orderStatus: 91 },
  ])
  // Stock is looked up through the goods of the paid order; if no goods had that id, the value
  // would be undefined and the check would fail.
  expect(shopGoods.find(({ id }) => id === shopOrders[0].orderDetials[0].goodsId)?.stockQuantity).toBe(197)

  await narrow(page, () => choice(page, '已取消').click())
  await expect(page.getByRole('listitem')).toHaveCount(1)
  await narrow(page, async () => {
    await button(page, /^开始日期/).click()
    await page.getByRole('dialog').last().getByRole('button', { name: '确定' }).click()
  })
  await told(page, '请选择结束日期')
  // The filter asks with '90' while the cancelled order itself holds 91, so the two numbers must
  // not be taken for one another. The half-filled date range was refused, and the last query is
  // still the one for cancelled orders.
  expect(shop.sent('QueryUserOnLineOrderForPage').pop()).toMatchObject({ orderStatus: '90', saleChannel: 2 })
  await page.keyboard.press('Escape')

  // Neither the confirmation nor the payment is left behind the list.
  await expect(button(page, '查 询')).toBeHidden()
  // This is the browser's own way back, not the helper for the arrow on the page. A single step
  // has to reach the shop, which proves that the pages in between are gone from the history.
  await page.goBack()
  await expect(page).toHaveURL(/peripheralWholesale_store\?/)
  await cartTotal(page).click()
  await told(page, '请先添加商品到购物车')
})

test('the cart shows what the server holds after a refused quantity and a changed price', async ({ shop, page }) => {
  await enterShop(shop)
  await press(page, '草甘膦水剂选规格')
  await field(page, '购买数量').tap()
  // The digits are typed key by key without clearing the field, so an exact 999 shows that they
  // replace the old number and are not added to its end.
  await page.keyboard.type('999', { delay: 60 })
  await expect(field(page, '购买数量')).toHaveValue('999')
  await field(page, '购买数量').press('Enter')
  await told(page, '草甘膦水剂库存不足')
  // What was refused is not in the cart, so a way is only chosen.
  await choice(page, '货到付款').click()
  await expect(choice(page, '货到付款')).toBeChecked()
  await page.keyboard.press('Escape')
  await addToCart(page, '草甘膦水剂')
  // Choosing a way of payment after the refusal sent nothing: the only saves are the refused 999
  // and the 1 of the later purchase.
  expect(shop.sent('SaveUserCartGoodsSKU').map(({ quantity }) => quantity)).toEqual([999, 1])
  await cartTotal(page).click()
  const quantity = field(page, '草甘膦水剂瓶数量')
  await quantity.fill('999')
  await quantity.press('Enter')
  await told(page, '草甘膦水剂库存不足')
  // The field falls back to the 1 that the server holds and does not keep the refused number.
  await expect(quantity).toHaveValue('1')
  // The wait is set up before the quantity is typed, as the answer could otherwise pass unseen. It
  // looks for a cart that was read back with 4 pieces, so the price changes only after the page
  // knows that quantity.
  const isRead = page.waitForResponse(
    async answer =>
      answer.url().includes('QueryUserCartGoodsSKUByStoreId') && (await answer.json()).data[0]?.quantity === 4,
  )
  await quantity.fill('4')
  await quantity.press('Enter')
  await isRead
  await shop.control('neighbourChanges', { goodsName: '草甘膦水剂', price: 15 })
  await pressTopmost(page, '去结算')
  await told(page, '草甘膦水剂的价格或信息已变更，请重新结算')
  // 4 bottles at the new price of 15 make 60.00, so the refusal also brought the fresh price into
  // the cart.
  await expect(cartTotal(page)).toContainText('￥60.00')

  await press(page, '清空')
  await answerDialog(page, '是否清空购物车')
  await expect(cartTotal(page)).toContainText('￥0.00')
})

test('nothing is settled or confirmed that is not the cart on screen', async ({ shop, page }) => {
  await enterShop(shop)
  await press(page, '草甘膦水剂选规格')
  await field(page, '购买数量').fill('0')
  await press(page, '加入购物车')
  await told(page, '请输入正确的数量')
  // A way that is chosen before the quantity is saved goes after it.
  let answer = () => {}
  const isChosen = new Promise<void>(resolve => {
    answer = resolve
  })
  // Holds only the first save until the payment way has been tapped; the save that follows passes
  // freely, because the route ends after one use.
  await page.route('**/SaveUserCartGoodsSKU', route => isChosen.then(() => route.continue()), { times: 1 })
  await press(page, '增加购买')
  await choice(page, '货到付款').click()
  answer()
  await told(page, '购物车中 1 件')
  // Polling is needed since the second save starts only after the held one is answered. It must
  // carry the quantity of the first together with the new way.
  await expect.poll(() => shop.sent('SaveUserCartGoodsSKU').pop()).toMatchObject({ quantity: 1, goodsPayType: '2' })

  await shop.control('fault', { path: 'QueryUserCartGoodsSKUByStoreId', kind: 'lose' })
  await page.reload()
  await page.getByText('购物车加载失败，点击重试').click()
  await expect(cartTotal(page)).toContainText('￥13.30')

  // A server may keep what was taken out as a line of 0.
  await page.route('**/QueryUserCartGoodsSKUByStoreId*', async route => {
    const answer = await (await route.fetch()).json()
    answer.data.push({ ...answer.data[0], id: 'out', skuId: 'out', quantity: 0 })
    await route.fulfill({ json: answer })
  })
  // The refusal of a quantity comes after the tap.
  await page.route('**/SaveUserCartGoodsSKU', route => told(page, '操作中...').then(() => route.continue()), {
    times: 1,
  })
  await cartTotal(page).click()
  await field(page, '草甘膦水剂瓶数量').fill('999')
  // No Enter was pressed, so this tap also ends the typing. It must not lead on to the
  // confirmation, because the quantity is then refused; the second tap settles what the cart
  // really holds.
  await pressTopmost(page, '去结算')
  await told(page, '草甘膦水剂库存不足')
  await pressTopmost(page, '去结算')
  await expect(button(page, '提交订单')).toBeVisible()
  // The single 1 says two things: one submission was sent, and it held one line, without the line
  // of 0.
  expect(shop.sent('UserSubmitGoods').map(({ goodsSKUList }) => goodsSKUList.length)).toEqual([1])

  // Once another shop was opened, the confirmation would name that one as the seller.
  await shop.open('peripheralWholesale_list')
  await page.getByRole('button', { name: '黄湖丰产农资店' }).click()
  await goBack(page)
  await expect(page).toHaveTitle('周边店铺')
  // Going back from the list of shops must pass over the confirmation and end at the first
  // seller's page.
  await page.goBack()
  await expect(page).toHaveTitle(SELLER)
})

test('orders whose answer was lost are not placed again unasked; two online ones are paid as one', async ({
  shop,
  page,
}) => {
  await enterShop(shop)
  await addToCart(page, '草甘膦水剂')
  await addToCart(page, '草铵膦可溶液剂', '外送')
  await press(page, '去结算')
  await press(page, '选择收货地址')
  await addAddress(page, '王春生')
  await goBack(page)
  // The request is lost, so the page cannot tell whether the orders exist. A further press
  // therefore has to name the goods and the sum and ask before it sends them again.
  await shop.control('fault', { path: 'UserConfirmSubmitGoods', kind: 'lose' })
  await press(page, '提交订单')
  await answerDialog(page, '可能已经成功')
  await press(page, '提交订单')
  await answerDialog(page, `${SELLER}，草甘膦水剂×1、草铵膦可溶液剂×1，￥47.50`, '仍要提交')
  // A fresh order has about 15 minutes to be paid; either minute is accepted because the clock is
  // already running.
  await expect(page.getByRole('timer')).toHaveText(/^1[45]:/)
  await press(page, '微信支付')
  // Online goods with different delivery become two orders, but WeChat is asked once for the whole
  // 47.50.
  await expect.poll(() => page.evaluate(() => window.demoHost.question)).toMatchObject({ amount: 47.5 })

  const oldOrder = 'peripheralWholesale_pay?id=old&amount=1&time=2020-01-01 08:00:00'
  // The server's clock is set 5 minutes after the order, which leaves 10 of the 15 minutes. The
  // device's own clock would put an order of 2020 long past its time.
  await page.route('**/GetServerTime', route => route.fulfill({ json: { code: 1, data: '2020-01-01 08:05:00' } }))
  await shop.open(oldOrder)
  await expect(page.getByRole('timer')).toHaveText(/^(10|09):/)
  await page.unroute('**/GetServerTime')
  await page.reload()
  await told(page, '已超过支付时间')
  // Two orders are waiting, not four, so the lost attempt placed nothing.
  await expect(row(page, '待支付')).toHaveCount(2)
})

test('a seller is called, and written to only by a store that has a shop itself', async ({ shop, page }) => {
  await enterShop(shop)
  await expect(page).toHaveTitle(SELLER)
  await expect(button(page, '草甘膦水剂选规格')).toBeVisible()
  await press(page, '店铺信息')
  await press(page, '拨打电话')
  expect(await shop.hostCalls()).toContainEqual({ operation: 'phoneCall', values: ['13700000006'] })
  await press(page, '联系商家')
  await told(page, '请先开通农资微店')

  await shop.signIn('memberStore')
  await shop.open('peripheralWholesale_list')
  await page.getByRole('button', { name: '黄湖丰产农资店' }).click()
  await expect(row(page, '选规格').first()).toBeVisible()
  await press(page, '店铺信息')
  // Until the page knows of the own shop, a tap is refused.
  await expect(async () => {
    // Once the chat is open the button is gone, and pressing it on another round would fail; hence
    // the look before the tap.
    if (await button(page, '联系商家').isVisible()) await press(page, '联系商家')
    await expect(page).toHaveURL(/messageCenter/, { timeout: 3000 })
  }).toPass()
  // However many taps the loop needed, only one greeting was sent.
  expect(shop.sent('/SendUserChatMessage')).toMatchObject([
    { customerStoreId: 'p-6', customerType: 2, supplierOnlineStoreId: 'shop-p-7', messageContent: 'hi' },
  ])
})
