/** What one page hands to the next belongs to its flow and its user. */
import type { Page } from '@playwright/test'
import { chosenRefund } from '../documents/documents'
import {
  answerDialog,
  button,
  field,
  fromMenu,
  goBack,
  goodsRow,
  payFromAccount,
  payInCash,
  plus,
  press,
  pressTopmost,
  row,
  search,
  submitOrder,
  takeAndGoOn,
  told,
  topmost,
} from '../screen'
import { expect, test } from '../shop'

const weedkiller = '草甘膦水剂'
const remark = (page: Page) => page.getByRole('textbox', { name: /^备注/ })

test('the next user finds nothing of what the owner looked at, but the switches of the device', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.store({ QRLimit: true })
  await shop.open('huopinkucun')
  await page.getByText(weedkiller).first().click()
  await expect(page).toHaveURL(/huopinkucun_content/)
  await shop.signIn()
  expect(await shop.stored('hpkcSelectData')).toMatchObject({ goodsName: weedkiller })

  // Each sign-in loads the shop anew, without the stock's pages.
  await shop.signIn('clerk')
  expect([await shop.stored('hpkcSelectData'), await shop.stored('QRLimit')]).toEqual([null, true])
})

test('a sale keeps what was typed over a side trip, and its first picker follows the cart to another warehouse', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await takeAndGoOn(page, weedkiller)
  await page.getByText('陈大山', { exact: true }).click()
  await field(page, '优惠金额').fill('2')
  await remark(page).fill('送到村口')
  await press(page, '添加商品')
  await press(page, '下一步')
  await expect(field(page, '优惠金额')).toHaveValue('2')
  await expect(remark(page)).toHaveValue('送到村口')

  await press(page, '添加商品')
  await page.getByRole('button', { name: '门店仓' }).click()
  await page.getByText('东街仓库').click()
  await press(page, '确定')
  await answerDialog(page, '是否切换仓库')
  await expect(goodsRow(page, weedkiller)).toContainText('库存 30瓶')
  await takeAndGoOn(page, weedkiller)
  await expect(remark(page)).toHaveValue('')
  // The address that the first picker has left in the history.
  await shop.open('xiaoshou_lingshou_xzhp?CK=ck-1')
  await expect(goodsRow(page, weedkiller)).toContainText('库存 30瓶')
  await expect(goodsRow(page, weedkiller).getByRole('status')).toHaveText('1')

  await press(page, '下一步')
  await page.getByText('陈大山', { exact: true }).click()
  await payInCash(page)
  await submitOrder(page)
  await told(page, '订单生成成功')
  expect(shop.sent('/RetailSalesOrder/Add')).toMatchObject([{ saleGoods: [{ wareHouseId: 'ck-2' }] }])
})

test('a purchase keeps warehouse, discount and deduction over a side trip, and leaves none to the next', async ({
  shop,
  page,
}) => {
  async function order() {
    await takeAndGoOn(page, '尿素')
    await page.getByText('禾丰种业').click()
    await expect(page.getByText('门店仓【默认】')).toBeVisible()
  }
  await shop.control('prepaySupplier', { id: 's-2', amount: 50 })
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await order()
  await page.getByText('门店仓【默认】').click()
  await page.getByText('东街仓库').click()
  await press(page, '确定')
  await field(page, '优惠金额').fill('5')
  await payFromAccount(page)
  await press(page, '添加商品')
  await press(page, '下一步')
  await told(page, '东街仓库')
  await press(page, '生成进货单')
  await told(page, '订单生成成功')
  expect(shop.sent('/OrderPurchase/Add')).toMatchObject([
    {
      totalDiscountAmount: 5,
      accountDeductibleAmount: 50,
      uppaidAmount: 0,
      orderPurchaseGoods: [{ wareHouseId: 'ck-2' }],
    },
  ])
  await order()
  await expect(field(page, '优惠金额')).toHaveValue('0')
})

test('both returns keep their way of refund and their remark over a side trip', async ({ shop, page }) => {
  async function survives() {
    await page.getByText('账户预留').click()
    await remark(page).fill('包装破损')
    await press(page, '添加商品')
    await expect(goodsRow(page, weedkiller).locator('output')).toHaveText('1')
    await press(page, '下一步')
    await expect(remark(page)).toHaveValue('包装破损')
    await expect(chosenRefund(page)).toHaveText('账户预留')
  }
  await shop.control('sell', { memberId: 'm-1', lines: [{ goodsId: '1000', count: 2, price: 14 }] })
  await shop.signIn()
  await shop.open('jinhuo_wyth_ddsp')
  await plus(page, weedkiller).click()
  await press(page, '下一步')
  await page.getByText('禾丰种业').click()
  await survives()

  await shop.open('xiaoshou_xiaoshoudanju')
  await press(page, '零散退货')
  await plus(page, weedkiller).click()
  await press(page, '下一步')
  await told(page, '销售单号')
  await survives()
})

test("a look at a firm's details chooses nothing for a supplier, and what was typed stays", async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('ziliao_gongyingshangguanli')
  await row(page, '禾丰种业').getByRole('button', { name: '编辑' }).click()
  await page.getByLabel('营业执照号').fill('A-17')
  await press(page, '从平台选择')
  await search(page, '钱江')
  await button(page, '详情').click()
  await answerDialog(page, '钱江农资批发公司')
  await goBack(page)
  await expect(page.getByLabel('供应商名称')).toHaveValue('禾丰种业')

  await press(page, '从平台选择')
  await search(page, '钱江')
  await page.getByText('钱江农资批发公司').last().click()
  await expect(page.getByLabel('供应商名称')).toHaveValue('钱江农资批发公司')
  await expect(page.getByLabel('营业执照号')).toHaveValue('A-17')
})

test("a member's edit comes back to him after another was made from a store, and one was looked at", async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The points are those of a new member whom the clerk has not finished.
  await shop.open('ziliao_huiyuanguanli_add')
  await page.getByLabel('初始积分').fill('500')
  await shop.open('ziliao_huiyuanguanli')
  await row(page, '陈大山').click()
  await pressTopmost(page, '编辑')
  await page.getByLabel('详细地址').fill('新村8号')
  await fromMenu(page, '从注册店铺新增')
  await search(page, '瓶窑')
  await button(page, '详情').click()
  await answerDialog(page, '瓶窑惠农农资店')
  await page.getByText('瓶窑惠农农资店').click()
  await expect(page.getByLabel('姓名')).toHaveValue('徐阿毛')
  // The server proposes it a moment later.
  await expect(page.getByLabel('会员卡号')).toHaveValue(/\d/)
  await pressTopmost(page, '保存')

  await fromMenu(page, '会员查询')
  await topmost(page).getByRole('textbox').first().fill('吴老三')
  await pressTopmost(page, '确定')
  await page.locator('.found-members').getByText('吴老三').click()
  await expect(page).toHaveURL(/memberDetail/)
  await page.goBack()
  await expect(page.getByLabel('详细地址')).toHaveValue('新村8号')
  await pressTopmost(page, '保存')
  await expect(page).toHaveURL(/memberDetail/)
  await told(page, '陈大山')
  expect(shop.sent('/Member/Add')).toMatchObject([{ memberName: '徐阿毛', classifyId: 'p-6', accountScore: '0' }])
  expect(shop.sent('/Member/Edit')[0]).not.toHaveProperty('classifyId')
})

test('what was typed into a form outlasts a reload, and is gone with its save', async ({ shop, page }) => {
  await shop.signIn()
  for (const [address, name] of [
    ['zijin_wodezhangkuan_gys_add', '备注'],
    ['peripheralWholesale_updateAddress?type=add', '收货人'],
    ['receipt_xs_bj', '标题'],
    ['zlfk', '反馈内容'],
  ])
    await test.step(address, async () => {
      await shop.open(address)
      await field(page, name).fill('田间')
      await page.reload()
      await expect(field(page, name)).toHaveValue('田间')
    })

  await field(page, '反馈内容').fill('字号太小')
  await press(page, '提交')
  await expect(page).toHaveURL(/index/)
  expect(await page.evaluate(() => JSON.stringify({ ...sessionStorage }))).not.toContain('字号太小')
})

test('no password, code or card number is kept on the device before it is sent', async ({ shop, page }) => {
  await shop.signIn()
  for (const [address, name] of [
    ['xiugaimima', '新密码'],
    ['xiugaishouji', '验证码'],
    ['bankCardAdd', '银行卡号'],
  ])
    await test.step(address, async () => {
      await shop.open(address)
      await page.getByLabel(name).first().fill('739146')
      expect(await page.evaluate(() => JSON.stringify([{ ...sessionStorage }, { ...localStorage }]))).not.toContain(
        '739146',
      )
    })
})
