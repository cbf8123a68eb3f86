/*
 * Drives the purchase flow in a browser, from picking goods through the order screen to the booked
 * document. A test prepares balances or faults on the server, signs in, fills a cart and submits;
 * it then compares the screen with the requests sent, the ledger, the browser's storage and, on
 * the phone device, the printed receipts. The cart passes between the screens through storage,
 * which is why several tests reload halfway or plant entries there. Faults and altered answers
 * must be in place before the step that makes the request they are meant for.
 */
import type { Page } from '@playwright/test'
import { button, findGoods, goBack, payFromAccount, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

const field = (page: Page, name: string) => page.getByRole('textbox', { name })
/**
 * Gives the orders sent so far in the test. Matching an array also compares its length, so one
 * expected entry proves that a single order went out, and an empty array that none did.
 */
const orders = (shop: Shop) => shop.sent('/OrderPurchase/Add')
const submit = (page: Page) => button(page, '生成进货单').click()

async function take(page: Page, goods: string) {
  await findGoods(page, goods)
  // The exact label keeps the click off another goods whose name merely contains this one.
  await page.getByLabel(`增加${goods}`, { exact: true }).click()
}

/** One of each goods, from the first supplier, up to the order screen. */
async function order(shop: Shop, ...goods: string[]) {
  await shop.open('jinhuo_wyjh_xzhp')
  for (const name of goods) await take(shop.page, name)
  await button(shop.page, '下一步').click()
  await shop.page.getByText('浙北农资批发部').click()
  // The order screen is ready once its default warehouse shows. Without this wait a caller could
  // submit or edit before the warehouses have arrived.
  await expect(shop.page.getByText('门店仓【默认】')).toBeVisible()
}

/**
 * Hangs a gift on the line of `parent`, which must already stand on the order screen. The gift
 * becomes a row of its own, told apart by the suffix （赠品）, and the final wait lets the caller go
 * on with the amounts.
 */
async function giveAway(page: Page, parent: string, goods: string, count: string) {
  await row(page, parent).getByRole('button', { name: '添加赠品' }).click()
  await page.getByText('请选择赠品').click()
  await findGoods(page, goods)
  await page.getByRole('listitem').getByText(goods).click()
  await field(page, '数量').fill(count)
  await button(page, '确定').click()
  await expect(row(page, `${goods}（赠品）`)).toBeVisible()
}

// The sums behind the figures: one case at 1700 and 2.5 of 尿素 at 90 make 1925. The discount of 25
// leaves 1900, the balance of 500 leaves 1400, and paying 1000 leaves a debt of 400.
test('goods of two package levels come in with a gift, a discount and a deduction', async ({ shop, page }) => {
  await shop.control('prepaySupplier', { id: 's-2', amount: 500 })
  await shop.signIn()
  await shop.store({ findFuncControl: [{ id: 'R_ERP_1034016' }] })

  await test.step('two goods are picked, one of them by the case', async () => {
    await shop.open('jinhuo_wyjh_xzhp')
    // The search also takes the pinyin initials of a name, here those of 草甘膦水剂.
    await findGoods(page, 'cglsj')
    await page.getByLabel('草甘膦水剂选择包装').click()
    // The package level is chosen before the plus is pressed, so the line becomes one case at 1700
    // and not one of a smaller package.
    await page.getByText('*10箱/件').click()
    await page.getByLabel('增加草甘膦水剂').click()
    await findGoods(page, '尿素')
    await page.getByRole('listitem').getByText('尿素').click()
    // A price of zero is refused and the form stays open, so the same fields are simply filled
    // again. The 90 then replaces the usual 92 for this purchase.
    await page.getByLabel('进货价：').fill('0')
    await button(page, '确定').click()
    await told(page, '请输入正确的商品价格!')
    await page.getByLabel('进货价：').fill('90')
    await page.getByLabel('数量：').fill('10')
    await button(page, '确定').click()
    await expect(row(page, '尿素')).toContainText('进货价格：90.00元')
    await button(page, '下一步').click()
  })

  await test.step('supplier, gift, warehouse and production date are set', async () => {
    await page.getByPlaceholder('可输入供应商名称').fill('86002002')
    // One remaining entry shows that the list has been narrowed before the supplier is clicked.
    await expect(page.getByRole('listitem')).toHaveCount(1)
    await page.getByText('禾丰种业').click()
    await giveAway(page, '草甘膦水剂', '劳保手套', '12')
    // Moves the whole order from the default warehouse to the one that the ledger knows as ck-2,
    // where the stock is counted later.
    await page.getByText('门店仓【默认】').click()
    await page.getByText('东街仓库').click()
    await button(page, '确定').click()
    // This submit is meant to be stopped: a pesticide cannot come in without a production date,
    // and no order may be sent yet.
    await submit(page)
    await expect(page.getByText('农药商品的生产日期必填')).toBeVisible()
    await button(page, '确定').click()
    await row(page, '草甘膦水剂').getByRole('button', { name: '生产日期' }).click()
    // Accepts the date that the picker offers. The last dialog is the one opened most recently.
    await page.getByRole('dialog').last().getByText('确定').click()
  })

  await test.step('the money follows discount, balance and what is paid', async () => {
    // The date outlives the change of another line.
    await row(page, '尿素').getByText('尿素').click()
    // The quantity falls from 10 to 2.5, so a fraction has to survive up to the request and the
    // stock.
    await page.getByLabel('数量：').fill('2.5')
    await button(page, '是').click()
    await field(page, '优惠金额').fill('25')
    await payFromAccount(page)
    await expect(field(page, '实付金额')).toHaveValue('1400.00')
    await field(page, '实付金额').fill('1000')
    await expect(page.getByText('欠款：400.00')).toBeVisible()
    await expect(page.getByText('合计：￥1,900.00')).toBeVisible()
  })

  // Taken right before the submit, so that the difference to the later ledger is this purchase
  // alone.
  const before = await shop.ledger()
  await submit(page)
  await told(page, '订单生成成功')
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp$/)
  // An empty cart disables the button, which shows that the booked goods cannot be ordered again
  // by mistake.
  await expect(button(page, '下一步')).toBeDisabled()

  await test.step('the order is sent as it was set', async () => {
    // The unpaid amount carries a sign: 500 deducted plus 1000 paid minus 1900 due gives -400. The
    // gift travels as an ordinary line with both prices at 0, so it adds stock but no money.
    expect(orders(shop)).toMatchObject([
      {
        storeSupplierId: 's-2',
        totalAmount: 1925,
        totalDiscountAmount: 25,
        payAmount: 1900,
        accountDeductibleAmount: 500,
        supplierAccountAmount: 500,
        actualPayAmount: 1000,
        uppaidAmount: -400,
        isFullDeduction: false,
        orderTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{1,3}$/),
        orderPurchaseGoods: [
          {
            goodsId: '1002',
            quantity: 1,
            costPrice: 1700,
            retailPrice: 2800,
            expirationStartDate: expect.stringMatching(/ \d\d:\d\d$/),
          },
          { goodsName: '劳保手套', quantity: 12, isGift: true, costPrice: 0, retailPrice: 0 },
          { goodsName: '尿素', quantity: 2.5, costPrice: 90, retailPrice: 110, qrCodeList: [''] },
        ],
      },
    ])
  })

  await test.step('stock and debt are booked', async () => {
    const after = await shop.ledger()
    const inStreet = ({ batches }: typeof after) =>
      batches.filter(batch => batch.wareHouseId === 'ck-2').reduce((sum, batch) => sum + batch.count, 0)
    // One case, 12 gloves and 2.5 of 尿素 make 15.5. The case counts as one, and the gift is stocked
    // like bought goods.
    expect(inStreet(after) - inStreet(before)).toBe(15.5)
    // The 500 paid in advance is used up and 400 is still owed, so the supplier's account turns
    // negative.
    expect(after.suppliers.find(({ id }) => id === 's-2')?.accountAmount).toBe(-400)
    expect(after.documents).toMatchObject([{ kind: 'purchase', total: 1900, debt: 400 }])
    expect(await shop.stored('gystext')).toBeNull()
  })

  await test.step('the stored purchase shows the gift and the debt', async () => {
    await page.getByText('进货单据').click()
    await row(page, '禾丰种业').getByText('1,000.00').click()
    await expect(row(page, '劳保手套')).toContainText('（赠品）')
    await expect(page.getByText('欠400元')).toBeVisible()
  })
})

test('the money follows the lines, and a balance that covers all locks what is paid', async ({ shop, page }) => {
  await shop.control('prepaySupplier', { id: 's-1', amount: 150 })
  await shop.signIn()
  await order(shop, '尿素', '有机肥')
  await field(page, '优惠金额').fill('14')
  await field(page, '实付金额').fill('60')
  await giveAway(page, '尿素', '劳保手套', '2')
  // Changes to the other supplier and back again, which ends on the one that holds the balance of
  // 150. Discount and payment typed by hand must outlive both changes.
  for (const [supplier, other] of [
    ['浙北农资批发部', '禾丰种业'],
    ['禾丰种业', '浙北农资批发部'],
  ]) {
    await page.getByRole('button', { name: supplier }).click()
    await page.getByText(other).click()
    await expect(page.getByRole('button', { name: other })).toBeVisible()
    await expect(field(page, '优惠金额')).toHaveValue('14')
    await expect(field(page, '实付金额')).toHaveValue('60')
  }

  // The two goods cost 92 and 22, so a discount of 150 is cut to their total of 114.
  await field(page, '优惠金额').fill('150')
  await expect(field(page, '优惠金额')).toHaveValue('114')
  // Removing 尿素 leaves 22, less than the discount of 114. The discount is lowered to 22 with a
  // message, and the 60 to be paid drops to 0.
  await page.getByLabel('删除尿素').click()
  await button(page, '确认').click()
  await told(page, '优惠金额必须小于总金额')
  await expect(field(page, '优惠金额')).toHaveValue('22')
  await expect(field(page, '实付金额')).toHaveValue('0.00')
  // An emptied discount counts as 0, so 22 is due again. The balance of 150 covers it in full: 22
  // is deducted, nothing is left to pay and the field is locked.
  await field(page, '优惠金额').fill('')
  await payFromAccount(page)
  await expect(field(page, '实付金额')).toBeDisabled()
  await submit(page)
  // Nothing on the screen was awaited after the submit, so the request is polled for.
  await expect
    .poll(() => orders(shop))
    .toMatchObject([{ totalDiscountAmount: 0, accountDeductibleAmount: 22, actualPayAmount: 0, isFullDeduction: true }])
})

test("an order knows the supplier's balance of now, and names a goods that is gone", async ({ shop, page }) => {
  await shop.control('prepaySupplier', { id: 's-1', amount: 150 })
  await shop.signIn()
  await order(shop, '尿素', '大棚膜')
  await payFromAccount(page)
  // Meanwhile, at another counter.
  await shop.control('buy', { supplierId: 's-1', deduction: 150, lines: [{ goodsId: '1000', count: 20, price: 8.5 }] })
  // The screen still reckons with 150, which the other purchase has spent. Submitting brings in
  // the balance of 0, and the amount to pay becomes the full 92 + 260 = 352.
  await submit(page)
  await expect(page.getByText('余额 0.00 元')).toBeVisible()
  await expect(field(page, '实付金额')).toHaveValue('352.00')
  await shop.control('prepaySupplier', { id: 's-1', amount: 100 })
  // The reload must keep the order and the choice to pay from the account, yet fetch the balance
  // anew: 352 - 100 = 252.
  await page.reload()
  await expect(page.getByText('余额 100.00 元')).toBeVisible()
  await expect(field(page, '实付金额')).toHaveValue('252.00')

  await page.route('**/GoodsPrice/Info*', async route => {
    const json = await (await route.fetch()).json()
    // Takes the price entry with a retail price of 340 out of the answer, so that one goods has no
    // price while the other still has. The message has to name the one concerned.
    json.data.price = json.data.price.filter(({ retailPrice }: { retailPrice: number }) => retailPrice !== 340)
    await route.fulfill({ json })
  })
  // The wait begins before the submit and is awaited after it, so a message that shows only
  // briefly is not missed.
  const isTold = told(page, '价格获取出现异常：大棚膜')
  await submit(page)
  await isTold
})

test('nothing is booked without supplier, warehouse, prices or consent, and nothing twice unasked', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // Opens the order screen directly, without passing the supplier choice, so the submit has no
  // supplier to send.
  await shop.open('jinhuo_wyjh')
  await expect(page.getByText('门店仓【默认】')).toBeVisible()
  await submit(page)
  await expect(page.getByText('请选择供应商')).toBeVisible()

  await order(shop, '三唑磷乳油')
  const loseWarehouses = () => shop.control('fault', { path: 'WareHouse/GetPage', kind: 'lose' })
  // The fault has to be set before the reload that asks for the warehouses. It serves one request,
  // which is why it is set again further down.
  await loseWarehouses()
  await page.reload()
  await expect(page.getByText('没有仓库，点击重新加载')).toBeVisible()
  // A gift is found all the same, on a device that has no warehouse kept either.
  await shop.store({ CKList: undefined })
  await button(page, '添加赠品').click()
  await page.getByText('请选择赠品').click()
  await told(page, '劳保手套')
  await loseWarehouses()
  // Steps back from the goods list and then from the gift form. The order screen asks for the
  // warehouses once more and meets the second fault.
  for (const _ of ['goods', 'gift']) await goBack(page)
  await expect(page.getByText('没有仓库，点击重新加载')).toBeVisible()
  await submit(page)
  await button(page, '重新加载').click()
  await expect(page.getByText('门店仓【默认】')).toBeVisible()

  // One lost price answer stops the submit. The next submit gets its prices and comes as far as
  // the question about restricted pesticides, where cancelling sends nothing.
  await shop.control('fault', { path: 'GoodsPrice/Info', kind: 'lose' })
  await submit(page)
  await told(page, '价格获取出现异常')
  await submit(page)
  await expect(page.getByText('进货商品清单里含有禁限用药')).toBeVisible()
  await button(page, '取消').click()
  expect(orders(shop)).toEqual([])

  // The server books this order, but its answer never arrives, so the page cannot know whether the
  // purchase exists.
  await shop.control('fault', { path: 'OrderPurchase/Add', kind: 'loseAnswer' })
  const dialog = (text: string) => page.getByRole('dialog').filter({ hasText: text })
  const answer = async (text: string, name: string) => {
    await dialog(text).getByRole('button', { name }).last().click()
    // Waits until the dialog is gone. The next submit asks with the same text, and the old dialog
    // must not be taken for the new one.
    await expect(dialog(text)).toHaveCount(0)
  }
  await submit(page)
  await answer('禁限用药', '确定')
  await answer('进货单可能已经成功', '确定')
  await submit(page)
  await answer('禁限用药', '确定')
  // The second try is declined at the warning about double booking, so the ledger keeps the single
  // document of the first try.
  await answer('再次提交可能重复记账', '取消')
  expect((await shop.ledger()).documents).toHaveLength(1)
})

test('a purchase keeps its gifts apart from a parked sale, and its cart until it is given up', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await order(shop, '尿素')
  // A gift left by a sale that is still open, in the storage of the session. It is the same goods
  // as the purchase gift below, so any mixing of the two would show.
  const parked = [{ id: '1570', goodsName: '劳保手套', selectCount: 1, isGift: true, giftGoodsParentId: '1000' }]
  await shop.store({ xs_ls_zp: parked }, 'sessionStorage')
  await giveAway(page, '尿素', '劳保手套', '2')
  expect(await shop.stored('categoryGWC')).toMatchObject([{ id: '1400' }, { id: '1570', number: 2 }])
  expect(await shop.stored('xs_ls_zp')).toEqual(parked)

  await page.getByRole('button', { name: '添加商品' }).click()
  await take(page, '劳保手套')
  await goBack(page)
  // Declines to give up the cart. Its two entries stay stored, and the reload that follows reads
  // them back.
  await button(page, '取消').click()
  expect(await shop.stored('categoryGWC')).toHaveLength(2)
  await page.reload()
  await page.getByRole('button', { name: '查看购物车' }).click()
  await expect(button(page, '编辑')).toHaveCount(2)
  await button(page, '删除').first().click()
  await button(page, '下一步').last().click()
  await expect(page.getByText('已选择商品(1种)')).toBeVisible()

  // Planted while the cart still exists, to show that giving up the purchase also clears the goods
  // waiting to join it.
  await shop.store({ addGoodsArr: [{ goodsName: '大棚膜', specMetering: '20', packageLevel: 1, number: 2 }] })
  await button(page, '关闭').click()
  await button(page, '放弃').click()
  await expect(page).toHaveURL(/#\/index$/)
  for (const key of ['categoryGWC', 'gystext', 'addGoodsArr']) expect(await shop.stored(key)).toBeNull()

  await shop.open('jinhuo_wyjh_xzhp')
  await take(page, '尿素')
  await page.reload()
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥92.00')
  await goBack(page)
  await button(page, '放弃').click()
  await expect(page).toHaveURL(/#\/index$/)
  // The purchase cart is gone, while the parked gift of the sale is as it was.
  expect([await shop.stored('categoryGWC'), await shop.stored('xs_ls_zp')]).toEqual([null, parked])
})

test('class and order apply at the next load, and created goods join the cart', async ({ shop, page }) => {
  await shop.signIn()
  const created = { goodsName: '大棚膜', registerNumber: '', specMetering: '20', packageLevel: 1, number: 2 }
  await shop.store({ addGoodsArr: [created] })
  await shop.open('jinhuo_wyjh_xzhp')
  // The created goods enter the cart with their number: 2 x 260 = 520.
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥520.00')
  await expect(page.getByRole('listitem').first()).toContainText('当前库存：0')
  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByText('兽药', { exact: true }).click()
  // Class and order are merely marked here; the list is loaded with them by the query button
  // below.
  await button(page, '库存从少到多').click()
  await button(page, '查 询').click()
  await expect(page.getByRole('listitem')).toHaveCount(5)
  await expect(page.getByRole('listitem').first()).toContainText('当前库存：120')

  await button(page, '新增商品').click()
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_tjjhsp$/)
  // On leaving for the form, the goods stand in the stored cart and the list they came from is
  // cleared. If that list stayed, they could be added a second time.
  expect(await shop.stored('categoryGWC')).toMatchObject([{ goodName: '大棚膜', number: 2 }])
  expect(await shop.stored('addGoodsArr')).toBeNull()
})

test('created goods are bought with the cart that goes on, though the catalogue was lost', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await take(page, '尿素')
  await shop.store({ addGoodsArr: [{ goodsName: '大棚膜', specMetering: '20', packageLevel: 1, number: 2 }] })
  // The catalogue fails on the very load that should merge the created goods, so they must reach
  // the order without being looked up in it.
  await shop.control('fault', { path: 'AllGoodsApp', kind: 'lose' })
  await page.reload()
  await told(page, '数据提交失败，请稍后重试')
  await button(page, '下一步').click()
  await page.getByText('浙北农资批发部').click()
  await expect(row(page, '大棚膜')).toContainText('x 2')
})

test('a goods without a purchase price is not bought for nothing', async ({ shop, page }) => {
  await page.route('**/AllGoodsApp', async route => {
    const json = await (await route.fetch()).json()
    // The route is set before the sign-in, so the catalogue has no cost for 尿素 from its first
    // load.
    for (const goods of json.data) if (goods.goodName === '尿素') goods.costPrice = null
    await route.fulfill({ json })
  })
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await take(page, '尿素')
  // Without a known cost the plus asks for a price first. Once 91 is entered, the next plus adds
  // at that price: 2 x 91 = 182.
  await page.getByLabel('进货价：').fill('91')
  await button(page, '确定').click()
  await page.getByLabel('增加尿素').click()
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥182.00')
})

test.describe('in the host', () => {
  test.use({ device: 'phone' })

  test('a scan on the order screen finds its level, shown or not; an unknown label is told', async ({ shop, page }) => {
    await shop.signIn()
    await order(shop, '尿素')
    // Pads the serial to 21 digits, so two boxes differ in their serial alone and belong to the
    // same goods and level.
    const box = (serial: string) => `http://trace.demo/q?c=10810011002${serial.padStart(21, '0')}`
    await shop.scans('http://trace.demo/q?c=unknown')
    await told(page, '未识别该二维码')
    await shop.scans(box('1'))
    await expect(page.getByText('500.00毫升/瓶*20瓶/箱', { exact: true })).toBeVisible()
    // Read once more, it is still asked for once.
    await shop.scans(box('1'))
    await page.getByLabel('进货价：').click()
    // The third decimal is cut and not rounded: 165.509 becomes 165.50, where rounding would give
    // 165.51.
    await page.keyboard.type('165.509')
    await page.getByLabel('数量：').click()
    await page.keyboard.type('2')
    await button(page, '确定').click()
    await button(page, '下一步').click()
    await expect(row(page, '草甘膦水剂')).toContainText('165.50 元/箱 x 2箱')

    // Another box.
    await shop.scans(box('2'))
    // A new serial adds one to the 2 boxes already on the line. The form is then cancelled.
    await expect(page.getByLabel('数量：')).toHaveValue('3')
    await button(page, '取消').click()
    // Text that is no label becomes a goods search. The characters & and + have a meaning in a
    // query string and must arrive unchanged.
    await shop.scans('A&B+C')
    await expect(page.getByPlaceholder('输入货品名称/条形码查找')).toHaveValue('A&B+C')
  })

  test('a purchase on credit prints the copies that the store has set, on its own template', async ({ shop, page }) => {
    await page.route('**/SmallTicketNew/SystemSmallTicketList?type=5', async route => {
      const json = await (await route.fetch()).json()
      for (const item of json.data) if (item.title === '供应商') item.titleAlias = '供货方'
      await route.fulfill({ json })
    })
    await shop.signIn()
    // The app writes its own print settings after the sign-in. Storing the test's settings earlier
    // could see them overwritten.
    await expect.poll(() => shop.stored('jhXiaopiao')).not.toBeNull()
    const jhXiaopiao = [
      { value: '小票数', text: '2', isSelect: false },
      { value: '二维码显示', text: '', isSelect: true },
    ]
    await shop.store({ jhXiaopiao })
    await order(shop, '大棚膜')
    await giveAway(page, '大棚膜', '修枝剪', '1')
    await page.getByRole('switch', { name: '打印小票' }).click()
    await page.getByPlaceholder('可选填').fill('月底结清')
    await field(page, '实付金额').fill('210')
    await submit(page)
    await expect.poll(() => shop.printed()).toHaveLength(2)
    const [receipt, copy] = await shop.printed()
    // Two copies were set, and both must be the same text. Of 260 due, 210 is paid, so the receipt
    // shows -50.00; the gift shows a word in place of its price and sum.
    expect(copy).toBe(receipt)
    for (const text of [
      '单据类型：进货小票',
      `进货单号：${(await shop.ledger()).documents[0].orderNo}`,
      '供货方：浙北农资批发部',
      '大棚膜[20.00千克/卷] 1 260.00 260.00',
      '修枝剪[1.00把/把] 1 赠品 赠品',
      '欠款/找零（元）：-50.00',
      '备注信息：月底结清',
      'http://trace.demo/order?id=',
    ]) {
      expect(receipt).toContain(text)
    }
  })

  test('without server time and settings, and with a template that comes at the second try, a purchase is printed once', async ({
    shop,
    page,
  }) => {
    await page.route('**/GetServerTime', route => route.fulfill({ json: { code: 0, msg: '' } }))
    // Fails the first request for the template and lets the second through, so the receipt depends
    // on a retry.
    await page.route('**/SystemSmallTicketList*', route => route.abort(), { times: 1 })
    await shop.signIn()
    await shop.store({ jhOrderPrintShow: true })
    await order(shop, '尿素')
    await shop.store({ jhXiaopiao: undefined })
    await field(page, '实付金额').fill('1')
    await submit(page)
    await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp$/)
    // With no print settings stored, one copy is printed, and an empty remark reads 无. The s flag
    // lets the dot run across line breaks.
    await expect.poll(() => shop.printed()).toEqual([expect.stringMatching(/尿素.*备注信息：无/s)])
    expect(orders(shop)).toMatchObject([{ orderTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:/) }])

    // From here on the template fails each time. Printing from the stored document must then give
    // a message, and the count of printed receipts stays at 1.
    await page.route('**/SystemSmallTicketList*', route => route.abort())
    await shop.open(`jinhuo_jinhuodanju_xiangqing?id=${(await shop.ledger()).documents[0].id}`)
    await button(page, '打印').click()
    await expect(page.getByText('小票没有打印。请稍后点单据详情中的“打印”')).toBeVisible()
    expect(await shop.printed()).toHaveLength(1)
  })
})

test('the tour leads through a purchase and leaves nothing behind', async ({ shop, page }) => {
  await page.route('**/GoodsStockTempMessage', route => route.fulfill({ json: { code: 1, data: false } }))
  await shop.signIn()
  await button(page, '开始').click()
  await page.getByText('进 货').click()
  await page.getByRole('button', { name: '我要进货' }).click()
  await page.getByLabel('增加test_product').click()
  await page.getByLabel('减少test_product').click()
  // Adding the sample and taking it off again leaves an empty cart, which must not carry the tour
  // on to the supplier step.
  await expect(page.getByText('【供应商】页面')).toHaveCount(0)
  await page.getByText('test_product').click()
  await page.getByLabel('数量：').fill('3')
  await button(page, '确定').click()
  await button(page, '下一步').click()
  await page.getByText('test_person').click()
  await field(page, '优惠金额').fill('10')
  await payFromAccount(page)
  await expect(field(page, '实付金额')).toHaveValue('60.00')
  await submit(page)
  await expect(page.getByText('恭喜你完成进货任务,是否继续?')).toBeVisible()
  await button(page, '确认').click()
  await expect(page).toHaveURL(/#\/guideContent$/)
  // The tour plays through a whole purchase, yet no cart entry stays in storage and no order
  // reaches the server.
  expect([await shop.stored('categoryGWC'), await shop.stored('gystext'), orders(shop)]).toEqual([null, null, []])
})
