/** A scanner that works as a keyboard, wherever the cursor stands: the page hears the code, and no field keeps a trace. */
import { button, field, findGoods, goodsRow, press, sellInCash, typeAsScanner } from './screen'
import { expect, test } from './shop'

const NEXT_BOTTLE = '6900101070000'
const nextBottle = '草铵膦可溶液剂'

test('no price follows from a code that was scanned into another', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodeshangpin_content?id=1000')
  await press(page, '价格管理')
  await field(page, '会员价折扣').fill('9')
  await field(page, '零售价').click()
  // Both paces must be recognised as a scanner. If either passed for typing, its digits would end
  // up in the price, which has to stay 14.
  for (const pace of [2, 35]) await typeAsScanner(page, NEXT_BOTTLE, pace)
  await expect(field(page, '零售价')).toHaveValue('14')
  await press(page, '确定')
  await expect.poll(() => shop.sent('/GoodsPrice/Edit')).toMatchObject([{ retailPrice: '14', memberDiscount: '9.00' }])
})

test('the next bottle is no count of the one before, and is asked for after it', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await findGoods(page, '草甘膦水剂')
  await goodsRow(page, '草甘膦水剂').getByText('草甘膦水剂').click()
  // The cursor is put into the count, where thirteen digits taken for typing would become an
  // enormous quantity.
  await page.getByLabel('数量：').click()
  await typeAsScanner(page, NEXT_BOTTLE, 35)
  await expect(page.getByLabel('数量：')).toHaveValue('1')
  // A digit typed by hand after the scan must not be swallowed as part of a code, nor close the
  // form. The scanned bottle waits until this form is confirmed.
  await page.keyboard.type('3')
  await press(page, '确定')
  await expect(page.getByRole('heading', { name: nextBottle })).toBeVisible()
  await press(page, '确定')
  await expect(button(page, '查看购物车')).toContainText('2')
})

test('at the checkout a bottle is sold, whatever has the cursor', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await sellInCash(page, '草甘膦水剂')
  const remark = field(page, '备注')
  await remark.fill('明天来取')
  // A text field, an amount field and a plain title that takes no input: the scan has to be heard
  // from each of them.
  for (const cursor of [remark, field(page, '实付金额'), page.locator('.adm-nav-bar-title')]) {
    await cursor.click()
    await typeAsScanner(page, NEXT_BOTTLE, 35)
    await expect(page.getByRole('heading', { name: nextBottle })).toBeVisible()
    // Cancelling leaves the cart as it was, so on returning to the checkout the amount is still
    // 14.00 and the remark holds no digit of the code.
    await press(page, '取消')
    await press(page, '下一步')
    await expect(remark).toHaveValue('明天来取')
    await expect(field(page, '实付金额')).toHaveValue('14.00')
  }
})
