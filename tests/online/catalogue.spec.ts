/*
 * Follows goods into a store's catalogue by three ways: from a supplier, on behalf of a partner,
 * and through a newly accepted direct link. Each test starts signed in on a phone, adds the goods
 * from a search on a trading page, and then checks that the page returns to the same trade. The
 * requests sent and the demo ledger show what was really stored.
 */
import { oversizedPicture, picture } from '../picture'
import { answerDialog, field, findGoods, narrow, press, row, search, told } from '../screen'
import { expect, test } from '../shop'
import { cartOf, choosePartner, isPlaced, partnerIs, take } from './trade'

test.use({ device: 'phone' })
test.beforeEach(({ shop }) => shop.signIn())

test('a supplier’s goods joins the catalogue with prices of its own and a picture', async ({ shop, page }) => {
  await shop.open('onlinePurchase')
  await findGoods(page, '螺虫乙酯')
  await press(page, '添加螺虫乙酯悬浮剂')
  await answerDialog(page, '是否添加该商品?', '是')
  await told(page, '1盒 = 10瓶')
  // The label of another goods changes nothing of this one.
  await shop.scans(`http://trace.demo/q?c=11210021001${'0'.repeat(20)}1`)
  await told(page, '该码属于其他商品：草铵膦')
  await told(page, '请扫码录入商品')
  await field(page, '零售价').fill('30')
  await field(page, '会员价折扣').fill('12')
  // A discount of 12 does not lift the member price above the retail price of 30.
  await expect(field(page, '会员价')).toHaveValue('30.00')
  await page.getByText('2级包装', { exact: true }).click()
  await field(page, '批发价').fill('250')
  // The refused file comes first, so the upload after it also shows that the picture field still
  // works after a refusal.
  await page.locator('input[type=file]').setInputFiles(oversizedPicture())
  await told(page, '图片大小必须小于10M')
  await page.locator('input[type=file]').setInputFiles(await picture(page, 60, 40))
  await expect(page.locator('.picture-list img[src*="erp/Goods/"]')).toBeVisible()

  // This barcode already belongs to another goods. The form has to survive the refusal with all
  // its entries, because only the barcode is changed before saving again.
  await page.getByPlaceholder('请输入条形码').fill('6900100050000')
  await press(page, '保存')
  await told(page, '该条形码的商品已存在')
  await page.getByPlaceholder('请输入条形码').fill('123456')
  await press(page, '保存')
  await partnerIs(page, '浙北农资批发部')
  await take(page, '螺虫乙酯悬浮剂')
  // The last three ledger entries are the package levels of the new goods. Typed prices stay with
  // their own level: the bottle sells at 30, while the box keeps 280 instead of ten times 30, and
  // the 250 typed for the box leaves the bottle's trade price at 28.
  expect((await shop.ledger()).goods.slice(-3)).toMatchObject([
    { costPrice: 16, retailPrice: 30, memberPrice: 30, tradePrice: 28, goodsCode: '123456', specMetering: 50 },
    { retailPrice: 280, tradePrice: 250, maxImgUrl: expect.stringMatching(/^Goods\//) },
    { packageLevel: 3 },
  ])
})

test('an own goods is added for a partner, and the distribution goes on with its cart', async ({ shop, page }) => {
  // Partner and warehouse both come from the address here, and both must still be chosen after the
  // detour through the goods form.
  await shop.open('onlineSale?member=p-7&CK=ck-2')
  await take(page, '草甘膦水剂')
  await findGoods(page, '氯虫苯甲酰胺')
  await press(page, '添加氯虫苯甲酰胺悬浮剂')
  await answerDialog(page, '对方没有该商品', '是')
  await press(page, '保存')
  await partnerIs(page, '黄湖丰产农资店')
  await partnerIs(page, '东街仓库')
  await findGoods(page, '氯虫苯甲酰胺')
  await expect(page.getByLabel('增加氯虫苯甲酰胺悬浮剂')).toBeVisible()
  // The goods just added can be put in the cart but is not put there by itself; the line taken
  // before the detour is still the only one.
  expect(await cartOf(shop)).toEqual(['草甘膦水剂 1'])
  expect(shop.sent('/GoodsAdd')).toMatchObject([{ targetStoreId: 'p-7' }])
})

test('a direct link is applied for and accepted, and goods come through it', async ({ shop, page }) => {
  await shop.open('newIntelligentAccountingListSupplier')
  await press(page, '直联申请')
  await narrow(page, () => page.getByText('总店', { exact: true }).click())
  await search(page, '钱江')
  await expect(page.getByRole('listitem')).toHaveCount(1)
  // The same store is applied for twice. The second round gets a different answer, and the list of
  // applications below still shows three entries.
  for (const answer of ['申请成功', '已申请过该店铺']) {
    await row(page, '钱江农资批发公司').click()
    await answerDialog(page, '确定申请直联该店铺')
    await told(page, answer)
  }
  expect(shop.sent('/GetStoreList').pop()).toMatchObject({ keyword: '钱江', orgType: 1, enterpriseCreditCode: '' })
  await press(page, '我的申请')
  await expect(page.getByRole('listitem')).toHaveText([/钱江.*申请中/, /未通过/, /审核通过/])
  // The other side accepts behind the page's back, so the list is searched again to fetch the new
  // state.
  await shop.control('acceptLinks')
  await page.getByRole('searchbox').fill('钱江')
  await press(page, '查询')
  await expect(page.getByRole('listitem')).toHaveText([/审核通过/])

  await shop.open('onlinePurchase?supplier=p-3')
  await findGoods(page, '氨基酸')
  await press(page, '添加氨基酸叶面肥')
  await answerDialog(page, '是否添加该商品?', '是')
  await press(page, '保存')
  await partnerIs(page, '苏南农资配送中心')
  // The goods' details must be asked for once, with the id of the supplier that offers it.
  expect(shop.sent('/Wholesale/GetOnelineGoodsInfoById')).toEqual([{ id: 'p-3-8010', storeid: 'p-3' }])
  expect(shop.sent('/GoodsAdd')[0].goods.maxImgUrl).toMatch(/^Goods\/copied-/)

  await choosePartner(page, '供应商', '钱江农资批发公司')
  await partnerIs(page, '钱江农资批发公司')
  await take(page, '氨基酸叶面肥')
  await press(page, '下一步')
  await press(page, '生成采购单')
  await isPlaced(page)
  // The order goes to a different supplier than the one the goods was added from.
  expect((await shop.ledger()).onlineOrders).toMatchObject([{ targetStoreId: 'p-2', sourcePlatform: 51, total: 7 }])
})
