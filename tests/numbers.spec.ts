/*
 * Drives number fields in a browser to check that the text shown in a field is the number sent to
 * the server, or that the field is marked and nothing is sent. The first test walks one signed-in
 * shop through forms for points, credit, members, prescriptions and sales, and compares the
 * requests that shop.sent collected with what was typed. The second part runs one tap-and-type
 * scenario for two pages, each brought to its amount field by its own opener.
 */
import type { Locator } from '@playwright/test'
import { card, deal, HEAD, WHOLESALER } from './online/orders'
import { answerDialog, field, payInCash, plus, press, pressTopmost, row, submitOrder, told } from './screen'
import { expect, type Shop, test } from './shop'

/** Types key by key over what the field holds. */
async function type(input: Locator, keys: string, shown = keys) {
  // Emptying first and then sending single keys lets the field react to each character, as it
  // would for a person typing; filling in one go would skip that. The optional third argument is
  // for fields that rewrite their input, such as '１' becoming '1'.
  await input.fill('')
  await input.pressSequentially(keys)
  await expect(input).toHaveValue(shown)
}

test('what is typed is the number that is booked, or is marked and refused', async ({ shop, page }) => {
  test.slow()
  const marked = page.locator('.mistyped')
  await shop.signIn()

  await test.step('points', async () => {
    await shop.open('hygl')
    await pressTopmost(page, '操作孙桂芳')
    await pressTopmost(page, '积分兑换')
    await page.getByLabel('兑换商品').fill('草帽')
    await type(page.getByLabel('兑换数量'), '１', '1')
    // The 5 after the point is not taken, while the point itself stays on screen. The request
    // further down must still carry '10'.
    await type(page.getByLabel('兑换积分'), '10.5', '10.')
    await pressTopmost(page, '确定')
    await expect(row(page, '孙桂芳')).toContainText(/积分\s*850/)
    expect(shop.sent('/ScoreExchange')).toMatchObject([{ goodsQuantity: '1', exchangeScore: '10' }])
  })

  await test.step('a credit limit for all', async () => {
    await pressTopmost(page, '菜单')
    await page.getByText('统一设置赊销额度').click()
    await type(page.getByLabel('赊销额度'), '.')
    await pressTopmost(page, '保存')
    await told(page, '请输入正确的赊销额度')
    await expect(marked).toHaveCount(1)
    await pressTopmost(page, '取消')
    // The whole list is compared, so a refused save that had sent a request would fail here.
    expect(shop.sent('/SetCreditAmount')).toEqual([])
  })

  await test.step('the points of a member who is added in passing', async () => {
    await pressTopmost(page, '菜单')
    await page.getByText('快速新增').click()
    await page.getByPlaceholder('请输入姓名').fill('马六')
    await type(page.getByLabel('初始积分'), '-300')
    await pressTopmost(page, '确定')
    await answerDialog(page, '请输入正确的初始积分')
  })

  await test.step('the applications of a pesticide', async () => {
    await shop.open('prescriptionList')
    await press(page, '新增处方')
    await page.locator('.field', { hasText: /^用药/ }).getByRole('button').click()
    await page.getByRole('listitem').getByText('草甘膦水剂').click()
    await page.locator('.form-dialog').getByText('否', { exact: true }).click()
    await field(page, '使用量').fill('10')
    await page.getByRole('combobox', { name: '使用单位' }).selectOption('克')
    await field(page, '购买量').fill('1')
    await type(page.getByLabel('使用次数'), '2-3')
    await press(page, '继续添加')
    await told(page, '请输入正确的使用次数')
  })

  await test.step('the count and the discount of a sale', async () => {
    await shop.open('xiaoshou_lingshou_xzhp')
    await plus(page, '草甘膦水剂').click()
    await press(page, '下一步')
    await page.getByText('[匿名]', { exact: true }).click()
    await payInCash(page)
    await page.getByText('草甘膦水剂').first().click()
    // A comma, a minus sign and a second point each stay visible as typed and are refused. The
    // count of one makes sure that only the offending field is marked.
    for (const keys of ['1,5', '-2', '1.2.3']) {
      await type(page.getByLabel('数量：'), keys)
      await press(page, '是')
      await told(page, '请输入正确的商品数量')
      await expect(marked).toHaveCount(1)
    }
    await type(page.getByLabel('数量：'), '1。5', '1.5')
    await press(page, '是')

    await type(field(page, '优惠金额'), '1,5')
    await submitOrder(page)
    await told(page, '请输入正确的优惠金额')
    // Three corrections meet in one entry: the full-width point becomes a plain one, the leading
    // zero goes, and the third decimal is cut, so 01．509 reads 1.50.
    await type(field(page, '优惠金额'), '01．509', '1.50')
    await submitOrder(page)
    // Only one order may appear, since the submission with '1,5' was refused. Its amount is 1.5 ×
    // 14 = 21, less 1.50, which leaves 19.5. Polling allows for the request going out after the
    // button press.
    await expect
      .poll(() => shop.sent('/RetailSalesOrder/Add').map(order => Number(order.actualPayAmount)))
      .toEqual([19.5])
  })
})

/**
 * Each opener must end on a page where the labelled field already holds an amount, or there would
 * be nothing for the typed digit to replace.
 */
const filled: [name: string, label: string, open: (shop: Shop) => Promise<unknown>][] = [
  [
    'the settlement of an online order',
    '实付金额',
    async shop => {
      await deal(shop, { kind: 'request', by: HEAD, with: WHOLESALER, goods: { 1000: 9 } })
      await shop.signIn('wholesaler')
      await shop.open('orderErp')
      await card(shop.page, '春生农资店').getByText('春生农资店').click()
      await press(shop.page, '销售')
    },
  ],
  [
    'a checkout that fills the field anew as it is entered',
    '实付金额',
    async shop => {
      await shop.signIn()
      await shop.open('xiaoshou_lingshou_xzhp')
      await plus(shop.page, '草甘膦水剂').click()
      await press(shop.page, '下一步')
      await shop.page.getByText('[匿名]', { exact: true }).click()
      await payInCash(shop.page)
      await field(shop.page, '优惠金额').fill('1.5')
    },
  ],
]
// One test is registered per entry while the file loads, and the name in the title keeps the
// titles distinct.
for (const [name, label, open] of filled)
  test(`what is typed after a tap replaces the number that stood there: ${name}`, async ({ shop, page }) => {
    await open(shop)
    const input = page.getByRole('textbox', { name: label })
    await input.tap()
    await page.keyboard.type('2')
    await expect(input).toHaveValue('2')
    // Leaving the field ends this entry, so the tap that follows enters it afresh.
    await input.blur()

    // The next tap places the cursor, and is no double tap.
    await input.tap()
    await page.waitForTimeout(500)
    // Two pixels from the left edge lies before the 2, so typing 1 gives 12. Had this tap selected
    // the content again, only 1 would remain. The pattern allows decimals after the 12.
    await input.tap({ position: { x: 2, y: 10 } })
    await page.keyboard.type('1')
    await expect(input).toHaveValue(/^12/)
  })
