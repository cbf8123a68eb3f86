/*
 * Plays the owner of a small shop on a phone: opening it, putting goods on and off the shelf,
 * sharing them, and showing their display information. The tests tap their way through the page
 * and judge it by recorded requests, calls to the host and the server's ledger. Several of them
 * lose, refuse or hold an answer at a chosen moment, so the fault or route has to be in place
 * before the tap that sends the request.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, goBack, press, row, search, told } from '../screen'
import { expect, test } from '../shop'

test.use({ device: 'phone' })

/**
 * The operations of a goods lie in a sheet behind its own button, so the sheet is opened first and
 * the operation is then pressed by name.
 */
async function operate(page: Page, goods: string, operation: string) {
  await press(page, `${goods}操作`)
  await press(page, operation)
}

test('a store opens its shop, shelves a goods, takes it off and on, shares it and saves its poster', async ({
  shop,
  page,
}) => {
  // The clock is replaced before the page loads, so that timers started there follow the time that
  // the test lets pass.
  await page.clock.install()
  await shop.signIn()
  await shop.open('peripheryStore')
  await answerDialog(page, '当前店铺暂未开通农资微店功能，是否前往开通？')
  // As long as the shop is not open, its goods must not even be asked for.
  expect(shop.sent('GooodsList')).toEqual([])
  for (let step = 1; step < 4; step++) await press(page, '下一步')
  // Three clicks within one script leave the page no time to redraw in between, which separate
  // taps would. The check for a single opening request below depends on that.
  await button(page, '确认开通').evaluate((control: HTMLElement) => {
    for (let tap = 0; tap < 3; tap++) control.click()
  })
  await shop.passes(1000)
  await expect(row(page, '草甘膦水剂')).toContainText('同步未上架')
  expect(shop.sent('ConfirmOpenPeripheryStore')).toEqual([{ onlinePayState: '1', storeStatus: '1' }])

  await operate(page, '草甘膦水剂', '添加')
  await field(page, '库存量').fill('1.5')
  await press(page, '确定')
  await told(page, '请输入正确的库存量')
  await field(page, '库存量').fill('30')
  await field(page, '微店售价').fill('1234.5')
  // The switch cannot be moved here, yet the ledger below shows the goods with online payment on.
  await expect(page.getByRole('switch', { name: '在线支付' })).toBeDisabled()
  await page.getByRole('switch', { name: '是否外送' }).click()
  await shop.control('fault', { path: 'PripheryStoreGoods/Add', kind: 'refuse', msg: '稍后再来' })
  await press(page, '确定')
  await told(page, '稍后再来')
  // Pressed again without filling anything in, which shows that the form survives a refusal with
  // its values.
  await press(page, '确定')
  await expect(row(page, '草甘膦水剂')).toContainText('￥1,234.50 微店库存 30')

  await operate(page, '草甘膦水剂', '下架')
  // One confirmation both saves the form and puts the goods back on the shelf, as isShelves 1 in
  // the ledger shows.
  await operate(page, '草甘膦水剂', '编辑并上架')
  await press(page, '确定')
  await expect(field(page, '库存量')).toBeHidden()
  expect((await shop.ledger()).shopGoods.find(({ baseGoodsId }) => baseGoodsId === '1000')).toMatchObject({
    ...{ isShelves: 1, price: 1234.5, stockQuantity: 30 },
    ...{ isOnLinePay: true, isSigningPay: true, isStorePickup: true, isStoreDelivery: false },
  })

  await operate(page, '草甘膦水剂', '分享微信')
  await expect.poll(shop.hostCalls).toContainEqual({
    operation: 'shareMiniProgram',
    values: [expect.stringContaining('/shop/shop?scene=share-'), '草甘膦水剂', '￥1,234.50(500.00毫升/瓶)', ''],
  })

  await operate(page, '草甘膦水剂', '生成海报')
  await page.getByText('指定时间').click()
  await press(page, '生成海报')
  await told(page, '请选择有效期开始时间')
  await page.getByText('长期有效').click()
  // The request is awaited from before the tap, since it may leave at once.
  const composing = page.waitForRequest('**/image/image_processing')
  await press(page, '生成海报')
  const request = await composing
  // The poster gets its price without a thousands separator, 1234.50, unlike the 1,234.50 of the
  // list and the shared card.
  expect(JSON.parse(request.postData()!)).toMatchObject({ text_1: '春生农资店', text_2: '￥1234.50', image_type: 1 })
  // The request for composing the picture must not carry the headers of the signed-in session.
  expect(Object.keys(request.headers()).filter(name => /authorization|client/.test(name))).toEqual([])
  await expect(page.getByAltText('海报')).toBeVisible()
  await shop.control('fault', { path: 'GetUploadKey', kind: 'refuse' })
  await press(page, '保存到相册')
  await told(page, '海报保存失败')
  // The second attempt uses the poster already on screen; a failed upload does not require
  // composing it again.
  await press(page, '保存到相册')
  await expect.poll(shop.hostCalls).toContainEqual({
    operation: 'saveImageToGallery',
    values: [expect.stringMatching(/erp\/waste\/file\/.*test\.png$/)],
  })
  // Its code holds for the former time.
  await page.getByText('指定时间').click()
  await expect(button(page, '保存到相册')).toBeDisabled()
})

test('adding fifty goods waits for nothing, and its refusal is told on whatever page', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('peripheryStoreDetail')
  for (const text of ['下一步', '下一步', '下一步', '确认开通']) await press(page, text)
  await operate(page, '草甘膦水剂', '添加')
  await press(page, '取消')

  // The answer to adding is held until the test calls this, after the page has been left.
  let refuse = () => {}
  const isLeft = new Promise<void>(resolve => {
    refuse = resolve
  })
  await page.route('**/PripheryStoreGoods/Add', async route => {
    await isLeft
    await route.fulfill({ json: { code: 0, msg: '商品过多' } })
  })
  await press(page, '添加全部商品')
  await expect(field(page, '微店售价')).toHaveValue('13.3')
  // A stock of 0 is accepted, while 1.5 was refused in the test above.
  await field(page, '库存量').fill('0')
  // It goes on the shelf for nothing only if the seller says so.
  await page.route(
    '**/GetPeripheryStoreGooodsList',
    async route => {
      const answer = await (await route.fetch()).json()
      answer.data.find((goods: { goodsName: string }) => goods.goodsName === '大棚膜').memberPrice = 0
      await route.fulfill({ json: answer })
    },
    { times: 1 },
  )
  await press(page, '确定')
  await answerDialog(page, '大棚膜等 1 种商品没有微店售价', '返回')
  await press(page, '确定')
  // This message comes while the request is still held, so the page did not wait for its result.
  await told(page, '操作成功,当前数据过多服务器正在加速处理，请稍后手动刷新查看！')
  await goBack(page)
  await expect(page).toHaveURL(/allMenu/)
  refuse()
  await answerDialog(page, '微店商品没有添加成功：商品过多')
})

test('a goods whose way off the shelf had no answer is shown as it stands', async ({ shop, page }) => {
  await shop.signIn('memberStore')
  await shop.open('peripheryStore')
  // Here the server does its work and only the answer is lost. The list must therefore show what
  // the server holds, not what the failed call suggests.
  await shop.control('fault', { path: 'DelistingGoods', kind: 'loseAnswer' })
  await operate(page, '草甘膦水剂', '下架')
  await expect(page.locator('li', { hasText: '草甘膦水剂' })).toContainText('下架')
})

test('no goods offers online payment before it is known that the store has opened it', async ({ shop, page }) => {
  await shop.signIn('memberStore')
  await shop.control('fault', { path: 'GetOnlinePayment', kind: 'lose' })
  await shop.open('peripheryStore')
  await operate(page, '草甘膦水剂', '编辑')
  // Put in place before the retry is tapped, so that the second question about online payment gets
  // an answer.
  await page.route('**/GetOnlinePayment', route => route.fulfill({ json: { code: 1, data: 0 } }))
  await answerDialog(page, '未能获取本店的在线支付状态', '重试')
  await page.getByRole('switch', { name: '在线支付' }).click()
  // What is sold meanwhile stays sold.
  await shop.control('orderFromNeighbour', { lines: [['草甘膦水剂', 1, 30]] })
  await press(page, '确定')
  await told(page, '操作成功')
  // The form was opened before the 30 pieces were ordered. The 170 sent are 200 less 30, so saving
  // does not write the older stock back over the sale.
  expect(shop.sent('PripheryStoreGoods/Add')).toMatchObject([
    { list: [{ isOnLinePay: false, isSigningPay: true, stockQuantity: 170 }] },
  ])
})

test('display information shows its text and runs nothing; one that has not come keeps the sheet', async ({
  shop,
  page,
}) => {
  await shop.signIn('memberStore')
  await page.route('**/GetPeripheryStoreGooodsList', async route => {
    const answer = await (await route.fetch()).json()
    // Only information that is already there gets replaced. Both the image's error handler and the
    // script would set the title to 1, so the title check further down reveals whether either ran.
    answer.data[0].goodsBaseInfo &&=
      '<p>用法</p><img src="data:," onerror="document.title=1"><script>document.title=1</script>'
    await route.fulfill({ json: answer })
  })
  await shop.open('peripheryStore')
  await operate(page, '草甘膦水剂', '展示信息')
  await press(page, '全屏查看')
  await expect(page.locator('.rich-text')).toHaveText('用法')
  await expect(page).toHaveTitle('展示信息')
  await goBack(page)

  await search(page, '修枝剪')
  await operate(page, '修枝剪', '展示信息')
  await told(page, '当前商品展示信息暂未同步，请稍后手动刷新再试！')
  await expect(button(page, '下架')).toBeVisible()
  // Nothing is left in storage, neither from the information shown before nor from the goods that
  // has none.
  expect(await shop.stored('goodsBaseInfo')).toBeNull()
})
