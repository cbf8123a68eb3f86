/*
 * Drives requests for goods from the choice of a supplier and the filling of the cart to the
 * placed order, and checks what is kept, refused, hidden or asked again on the way. The long
 * scenario runs in steps that build on each other: the cart left by one step is what the next one
 * orders, and the last step signs in as the supplier to see the result. The others look at a store
 * without the right to prices, at carts that outlive a page, and at partner lists that failed to
 * load.
 */
import { line } from '../documents/documents'
import { answerDialog, button, field, findGoods, goodsRow, plus, press, pressTopmost, told } from '../screen'
import { expect, test } from '../shop'
import { card } from './orders'
import { cartOf, choosePartner, isPlaced, partnerIs, take } from './trade'

test.use({ device: 'phone' })

/** The label of a bottle of 草铵膦可溶液剂, which is on the black list. */
const LABEL = `http://trace.demo/q?c=11210021001${'0'.repeat(18)}666`

test('goods are requested from the second supplier, into the second warehouse', async ({ shop, page }) => {
  await shop.signIn()
  await shop.store({ QRLimit: true })

  await test.step('another supplier empties the cart after a question', async () => {
    await shop.open('onlinePurchase')
    await take(page, '黑色地膜')
    await choosePartner(page, '供应商', '苏南农资配送中心')
    // 否 must leave the cart as it is, so the same choice is made a second time. After 是 the 黑色地膜
    // is gone, as the cart checked in the next step shows.
    await answerDialog(page, '已有选择商品，是否切换供应商？', '否')
    expect(await cartOf(shop)).toEqual(['黑色地膜 1'])
    await choosePartner(page, '供应商', '苏南农资配送中心')
    await answerDialog(page, '是否切换供应商？', '是')
    await partnerIs(page, '苏南农资配送中心')
  })

  await test.step('stock, price and label bound what is taken', async () => {
    await findGoods(page, 'yjf')
    // Taps are not a quantity: the partner's stock ends the fourth one, and the cart stands at
    // 2.5, not at 4.
    for (let tap = 0; tap < 4; tap++) await plus(page, '有机肥').click()
    await told(page, '对方库存不足')
    // Goods without a price must not get into the cart, so 滴灌带 is missing from the list checked
    // below.
    await take(page, '滴灌带')
    await told(page, '该商品价格未设置')

    // The black list warns but does not block: the quantity form still opens, and 3 is accepted
    // after 0 and 600.5 were refused.
    await shop.scans(LABEL)
    await told(page, '此商品二维码已经被列入黑名单')
    for (const [count, refusal] of [
      ['0', '请输入正确的商品数量!'],
      ['600.5', '数量不能大于商品库存'],
    ]) {
      await page.getByLabel('数量：').fill(count)
      await pressTopmost(page, '确定')
      await told(page, refusal)
    }
    await page.getByLabel('数量：').fill('3')
    await pressTopmost(page, '确定')
    // The cart is stored some time after the press, so its contents are polled.
    await expect.poll(() => cartOf(shop)).toEqual(['有机肥 2.5', '草铵膦可溶液剂 3'])
  })

  await test.step('the order is placed beside a purchase that is being entered', async () => {
    await press(page, '下一步')
    await page.getByText('门店仓').click()
    await page.getByText('东街仓库').click()
    await pressTopmost(page, '确定')
    await field(page, '备注').fill('周五前送到')
    // A side trip keeps supplier, warehouse and remark.
    await press(page, '添加商品')
    await partnerIs(page, '苏南农资配送中心')
    await press(page, '下一步')
    await expect(page.getByText('东街仓库')).toBeVisible()
    // This cart belongs to another screen and lies in sessionStorage. Placing the order must clear
    // its own cart and leave this one.
    const purchase = [{ id: '1000', number: 30 }]
    await shop.store({ categoryGWC: purchase }, 'sessionStorage')
    await press(page, '生成采购单')
    await isPlaced(page)
    expect(await shop.stored('categoryGWC'), 'a purchase that is being entered').toEqual(purchase)
  })

  await test.step('it is sent as it was set', async () => {
    const [sent] = shop.sent('/Wholesale/AddOnlineOrderPurchase')
    // Both goods cost 22: 2.5 × 22 + 3 × 22 = 55 + 66 = 121.
    expect(sent).toMatchObject({ totalAmount: 121, payAmount: 121, bindUserId: 'p-3', onlineOrderId: null })
    // One scanned label goes with the line, though its count was set to 3.
    expect(sent.saleGoods[1].qrCodeList).toEqual([LABEL])
    // Each line ties the store's goods id to the supplier's, as '1450' to 'p-3-1450', and names
    // the store's warehouse that is to receive it.
    expect((await shop.ledger()).onlineOrders).toMatchObject([
      {
        ...{ orderType: 1, targetStoreId: 'p-3', sourcePlatform: 51, total: 121, remark: '周五前送到' },
        lines: [
          { sourceGoodsId: '1450', targetGoodsId: 'p-3-1450', count: 2.5, wareHouseId: 'ck-2' },
          { sourceGoodsId: '1010', targetGoodsId: 'p-3-1010', count: 3, wareHouseId: 'ck-2' },
        ],
      },
    ])
    expect(await cartOf(shop)).toEqual([])
  })

  await test.step('the supplier sees it', async () => {
    await shop.signIn('directSupplier')
    await shop.open('orderErp')
    await expect(card(page, '春生农资店')).toContainText('121.00')
    await card(page, '春生农资店').getByText('春生农资店').click()
    // The pattern takes price and count in either order, so the layout of the row may change.
    await expect(line(page, '有机肥')).toContainText(/22\.00.*2\.5|2\.5.*22\.00/)
    await expect(line(page, '草铵膦可溶液剂')).toContainText('66.00')
    await told(page, '周五前送到')
  })
})

test('a store without the right sees quantities only, also when its order is in doubt', async ({ shop, page }) => {
  // 8.50 is the price of one bottle and 17.00 that of the two ordered below; both are looked for
  // as bare numbers, in case a price stands without its sign.
  const showsNoPrice = () => expect(page.locator('body')).not.toContainText(/￥|进货价|金额|8\.50|17\.00/)
  await shop.signIn('branch')
  await shop.open('onlinePurchase?supplier=p-1')
  await findGoods(page, '螺虫乙酯')
  await press(page, '添加螺虫乙酯悬浮剂')
  await answerDialog(page, '是否添加该商品?', '是')
  await told(page, '登记证号：')
  await showsNoPrice()
  await page.goBack()

  await take(page, '草甘膦水剂', 2)
  await goodsRow(page, '草甘膦水剂').getByText('对方库存').click()
  await told(page, '数量：')
  await showsNoPrice()
  await pressTopmost(page, '取消')
  await page.getByText('合计数量：2件').click()
  await told(page, '商品清单')
  await showsNoPrice()
  await pressTopmost(page, '下一步')
  // The order is booked but its answer is lost, so the page cannot know whether it stands.
  await shop.control('fault', { path: 'AddOnlineOrderPurchase', kind: 'loseAnswer' })
  await press(page, '生成采购单')
  await told(page, '可能已经生成')
  await press(page, '稍后处理')
  // The doubt must outlast leaving the page: the picker asks again before anything else is
  // ordered.
  await shop.open('onlinePurchase')
  await told(page, '可能已经生成')
  await showsNoPrice()
  await press(page, '已核对，已成功')
  await isPlaced(page)
  // 已核对，已成功 settles the doubt without another order; toMatchObject also compares the list's
  // length, so a second one would fail.
  expect((await shop.ledger()).onlineOrders).toMatchObject([{ sourceStoreId: 'store-2', total: 17 }])
})

test('a cart stays with its supplier, and is no other screen’s', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await take(page, '有机肥')
  await shop.open('onlinePurchase?supplier=p-3')
  await partnerIs(page, '苏南农资配送中心')
  // The 有机肥 taken for the retail sale must not count here, so the cart is empty and there is
  // nothing to go on with.
  await expect(button(page, '下一步')).toBeDisabled()
  await take(page, '尿素')

  // Without a supplier in the address the last one stays; with another one the page asks, and 否
  // keeps both supplier and cart.
  await shop.open('onlinePurchase')
  await partnerIs(page, '苏南农资配送中心')
  await shop.open('onlinePurchase?supplier=p-1')
  await answerDialog(page, '是否切换供应商？', '否')
  await partnerIs(page, '苏南农资配送中心')
  expect(await cartOf(shop)).toEqual(['尿素 1'])

  // Puts 'new-' in front of the supplier's goods ids in the answer, 'p-3-1' becoming 'new-p-3-1'.
  // The id kept in the cart then matches none of them, as if the goods had been withdrawn.
  await page.route('**/GetMinPackageGoodsWithAbleForPurchase', async route =>
    route.fulfill({ body: (await (await route.fetch()).text()).replace(/"targetStoreGoodsId":"/g, '$&new-') }),
  )
  await shop.open('onlinePurchase')
  await told(page, '尿素已下架或删除，请从购物车中删除')
})

test('partners that did not come are asked for again by the choice among them, and scans go on', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The const assertion keeps the labels literal, as choosePartner accepts just these two.
  for (const [picker, path, label, name] of [
    ['onlinePurchase', 'GetAllBindSupplier', '供应商', '苏南农资配送中心'],
    ['onlineSale', 'WareHouse/GetAll', '配货给', '春生农资店河东分店'],
  ] as const) {
    await shop.control('fault', { path, kind: 'lose' })
    await shop.open(picker)
    await told(page, '加载失败')
    // The fault has lost the first request for partners, so opening the choice has to send another
    // one.
    await choosePartner(page, label, name)
    await partnerIs(page, name)
    await expect(page.getByText('加载失败')).toBeHidden()
    // A scan must still reach the search after the failed loading.
    await shop.scans('6900100050000')
    await expect(page.getByRole('searchbox')).toHaveValue('6900100050000')
  }
})
