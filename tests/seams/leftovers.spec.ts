/** Flows that share keys and pages: what one of them leaves half-way never ends up in another. */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, goBack, payInCash, plus, press, row, submitOrder, told } from '../screen'
import { expect, type Shop, test } from '../shop'
import { chooseCrop, chooseGift, isAt, pressBackKey, take } from './flows'

/**
 * Holds the bodies of all sales that this test has sent so far, so an extra one would show up in
 * the comparisons below.
 */
const sales = (shop: Shop) => shop.sent('/RetailSalesOrder/Add')

/**
 * Presses the key once for each name, and the pages must come in just this order: one page too
 * many or too few on the way back fails the test.
 */
async function backKey(page: Page, ...passed: string[]) {
  for (const name of passed) {
    await pressBackKey(page)
    await isAt(page, name)
  }
}

test.beforeEach(async ({ shop, page }) => {
  await page.route('**/GoodsStockTempMessage', route => route.fulfill({ json: { code: 1, data: false } }))
  await shop.signIn()
})

test('the next customer gets neither the prescription nor the crop of a sale that was left', async ({ shop, page }) => {
  const aphicide = { goodsId: '1050', goodsName: '吡虫啉可湿性粉剂', purchaseUnit: '10.00克/袋', purchaseVol: 2 }
  const prescriptionSaleList = { id: 'r', cropName: '小麦', recipeItem: [{ registGoods: [aphicide] }] }
  // Written after the sign-in, because the per-session store needs an open shop, and before the
  // picker opens, which is to find the prescription there.
  await shop.store({ isPrescriptionSale: true, prescriptionSaleList }, 'sessionStorage')
  await shop.open('xiaoshou_lingshou_xzhp')
  await press(page, '下一步')
  await page.getByText('孙桂芳').click()
  await told(page, '小麦')
  await backKey(page, 'xiaoshou_lingshou_xzhy', 'xiaoshou_lingshou_xzhp')
  // The session's store outlives a reload, so the prescription's two bags must still be in the
  // cart. This shows that the cart is given up by leaving the picker, not by the steps back to it.
  await page.reload()
  await row(page, '吡虫啉').waitFor()
  await expect(row(page, '吡虫啉').getByRole('status')).toHaveText('2')
  await backKey(page, 'index')

  await shop.open('xiaoshou_lingshou_xzhp')
  await take(page, '草甘膦水剂', '陈大山')
  await payInCash(page)
  await submitOrder(page)
  await isAt(page, 'xiaoshou_lingshou_xzhp')
  // The lists must match in length too: one sale with one line, so the two bags of the
  // prescription are not in it.
  expect(sales(shop)).toMatchObject([{ saleGoods: [{ goodsName: '草甘膦水剂' }] }])
  expect(JSON.stringify(sales(shop))).not.toContain('小麦')
  expect(shop.sent('/StoreRecipe/Add')).toEqual([])
})

test('a cart is sold only as the kind of sale that filled it', async ({ shop, page }) => {
  await shop.control('openProgramme')
  await shop.open('xiaoshou_lingshou_xzhp')
  await take(page, '草甘膦水剂', '陈大山')
  await press(page, '添加商品')
  await page.getByText('零差价', { exact: true }).click()
  // Changing the kind of sale asks first, and the retail cart is given up here. The back key then
  // gives up the zero-markup cart in the same way.
  await press(page, '放弃')
  await chooseCrop(page)
  await plus(page, '稻瘟灵乳油').click()
  await backKey(page, 'xiaoshou_zeroPriceGoods_xzhy', 'xiaoshou_lingshou_xzhp')
  await shop.open('xiaoshou_lingshou')
  // Waiting for this text comes first, since the check that follows would also pass on a page that
  // has not been drawn yet.
  await told(page, '还没有商品')
  await expect(page.getByText('吴老三')).toBeHidden()

  await shop.open('compositeGoodsManage')
  await press(page, '添加套装')
  await take(page, '草甘膦水剂')
  await press(page, '下一步')
  await press(page, '添加商品')
  await page.getByText('批发', { exact: true }).click()
  await press(page, '放弃')
  await isAt(page, 'xiaoshou_pifa_xzhp')
  await take(page, '草甘膦水剂', '陈大山')
  await backKey(page, 'xiaoshou_pifa_xzhy', 'xiaoshou_pifa_xzhp', 'xinzengtaozhuang')
  await shop.open('suitAdd')
  await told(page, '还没有商品')
  // The lines are gone, and so is the customer who was chosen for the wholesale sale; null means
  // that neither store has the key.
  expect(await shop.stored('xs_pf_memeber')).toBeNull()
})

test('a purchase takes no gift of a sale, and its end leads back to where it began', async ({ shop, page }) => {
  await shop.open('xiaoshou_lingshou_xzhp')
  await take(page, '草甘膦水剂', '陈大山')
  // One gift is confirmed and the second is left half chosen. The first must survive until the end
  // of the test, and the second must not turn up in the purchase.
  await chooseGift(page, '劳保手套')
  await press(page, '确定')
  await chooseGift(page, '吡虫啉可湿性粉剂')
  await backKey(page, 'xiaoshou_lingshou')

  await shop.open('jinhuo_wyjh_xzhp')
  await take(page, '草甘膦水剂', '浙北农资批发部')
  await page.getByRole('button', { name: /添加赠品/ }).click()
  // The purchase's gift form still asks for a gift, so the one begun in the sale has not been
  // carried over.
  await told(page, '请选择赠品')
  await goBack(page)
  await told(page, '门店仓【默认】')
  await press(page, '生成进货单')
  await isAt(page, 'jinhuo_wyjh_xzhp')
  // A single line with the goods' own id: neither gift of the sale was sent along.
  expect(shop.sent('/OrderPurchase/Add')).toMatchObject([{ orderPurchaseGoods: [{ goodsId: '1000' }] }])

  await page.getByText('我要退货').click()
  await isAt(page, 'jinhuo_wyth_ddsp')
  await plus(page, '草甘膦水剂').click()
  await press(page, '下一步')
  await page.getByText('浙北农资批发部').click()
  await press(page, '生成退货单')
  await isAt(page, 'jinhuo_wyth_ddsp')
  // One press leads from the finished return straight to the sale, so neither the purchase nor the
  // return has left its pages in the history.
  await backKey(page, 'xiaoshou_lingshou')
  await told(page, '劳保手套')
})

test('who is deleted in the middle of a sale or a purchase has no part in it any more', async ({ shop, page }) => {
  await shop.open('xiaoshou_lingshou_xzhp')
  await take(page, '草甘膦水剂', '陈大山')
  await shop.open('ziliao_huiyuanguanli_edt?id=m-1')
  // Waits until the form holds the member, so that the deletion is not pressed on a form that is
  // still loading.
  await expect(field(page, '姓名')).toHaveValue('陈大山')
  await press(page, '删除')
  await press(page, '是')
  await answerDialog(page, '删除成功！')
  await shop.open('xiaoshou_lingshou')
  // The sale keeps its goods and loses only the member.
  await told(page, '草甘膦水剂')
  await expect(page.getByText('陈大山')).toBeHidden()

  await shop.open('jinhuo_wyjh_xzhp')
  await take(page, '草甘膦水剂', '禾丰种业')
  await shop.open('ziliao_gongyingshangguanli_xq?supplierId=s-2')
  await press(page, '删除')
  await press(page, '是')
  await told(page, '删除成功')
  await shop.open('jinhuo_wyjh')
  await press(page, '生成进货单')
  // With the supplier deleted, the purchase asks for one again instead of being booked in the old
  // name.
  await answerDialog(page, '请选择供应商')
})

test('a purchase that is being entered outlasts a farmer with empty packaging', async ({ shop, page }) => {
  await shop.control('recyclingPoint')
  await shop.open('jinhuo_wyjh_xzhp')
  await plus(page, '尿素').click()
  await page.goBack()
  await shop.open('jiehuo_jinhuo')
  await press(page, '新增')
  await field(page, '交回人姓名').fill('陈大山')
  await goBack(page)
  await press(page, '新增')
  await expect(field(page, '交回人姓名')).toHaveValue('')
  await shop.open('yajin_xzhp')
  await page.getByText('押金单据').click()
  await expect(page).toHaveURL(/yajin_danju/)
  await shop.open('jinhuo_wyjh_xzhp')
  // The urea was added before the detour through the packaging and deposit pages. The button can
  // be pressed because that line is still in the cart.
  await expect(button(page, '下一步')).toBeEnabled()
})
