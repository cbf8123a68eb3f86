/*
 * Drives number fields in a browser and checks what they show after typing, pasting, composing and
 * tapping. The first test stays in one cash checkout, and its later steps build on the number and
 * cursor left by the earlier ones. The second follows a whole number from the keys to the request
 * that is sent. The last runs one sequence of taps and keys against each entry of a table, whose
 * function first brings the page to the field.
 */
import { card, deal, HEAD, WHOLESALER } from '../online/orders'
import { field, payInCash, plus, press, pressTopmost, row, sellInCash } from '../screen'
import { expect, type Shop, test } from '../shop'

test('nothing but a number gets into a field for numbers, and none that was not meant', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await sellInCash(page, '草甘膦水剂')
  const discount = field(page, '优惠金额')
  const paid = field(page, '实付金额')

  await test.step('by keys', async () => {
    // The full stop 。 counts as a decimal point. In 1.2.3元 the second point and the sign are
    // dropped, which leaves 1.23. A minus is not just skipped, since -5 would then show 5 and not
    // 0.
    for (const [input, keys, shown] of [
      [discount, '1。5', '1.5'],
      [discount, '1.2.3元', '1.23'],
      [discount, '-5', '0'],
      [paid, '-5', '0'],
    ] as const) {
      // Typing adds to what the field holds, so each row needs an empty field to start from.
      await input.fill('')
      await input.pressSequentially(keys)
      await expect(input).toHaveValue(shown)
    }
  })

  await test.step('between others', async () => {
    await paid.fill('1500')
    // Three steps left from the end of 1500 put the cursor behind the 1. The point splits the
    // number there, x adds nothing, and 2 lands right behind the point. Only two decimals are
    // kept, hence 1.25.
    for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', '.', 'x', '2']) await paid.press(key)
    await expect(paid).toHaveValue('1.25')
  })

  await test.step('pasted', async () => {
    // Leaving the paid field and clicking it again starts a new entry, so the pasted text replaces
    // 1.25 and does not join it.
    await discount.click()
    await paid.click()
    await page.keyboard.insertText('￥1,234.50')
    await expect(paid).toHaveValue('1234.50')
    await discount.click()
    await paid.click()
    // A comma before three digits was accepted as grouping above, but 1,5 could mean 1.5 or 15. It
    // is refused whole and the old number stays. The 7 typed next still replaces that number, so
    // the refusal has not used up the fresh entry.
    await page.keyboard.insertText('1,5')
    await expect(paid).toHaveValue('1234.50')
    await page.keyboard.type('7')
    await expect(paid).toHaveValue('7')
  })

  await test.step('composed', async () => {
    const keyboard = await page.context().newCDPSession(page)
    // Continues behind the 7 of the step before. The letter and the Chinese character leave
    // nothing, while the full-width digits and the stop become 1, the point and 5, which makes
    // 71.5.
    for (const text of ['n', '你', '１', '。', '５']) {
      await keyboard.send('Input.imeSetComposition', { text, selectionStart: 1, selectionEnd: 1 })
      await keyboard.send('Input.insertText', { text })
    }
    await expect(paid).toHaveValue('71.5')
  })
})

test('a whole number takes a point, and loses its fraction as its field is left', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('hygl')
  await pressTopmost(page, '操作孙桂芳')
  await pressTopmost(page, '积分兑换')
  await page.getByLabel('兑换商品').fill('草帽')
  await page.getByLabel('兑换数量').fill('1')
  const points = page.getByLabel('兑换积分')
  // Key by key the point is let in, but the digits behind it are dropped, so 10. remains until the
  // field is left. Filled in one go, the same text is cut to 10 at once.
  await points.pressSequentially('10.57')
  await expect(points).toHaveValue('10.')
  await points.blur()
  await expect(points).toHaveValue('10')
  await points.fill('10.57')
  await expect(points).toHaveValue('10')
  await pressTopmost(page, '确定')
  await expect(row(page, '孙桂芳')).toContainText('积分：850')
  expect(shop.sent('/ScoreExchange')).toMatchObject([{ goodsQuantity: '1', exchangeScore: '10' }])
})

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
for (const [name, label, open] of filled)
  test(`what is typed after a tap replaces the number that stood there: ${name}`, async ({ shop, page }) => {
    await open(shop)
    const input = page.getByRole('textbox', { name: label })
    await input.tap()
    await page.keyboard.type('2')
    await expect(input).toHaveValue('2')
    await input.blur()

    // The next tap places the cursor, and is no double tap.
    await input.tap()
    await page.waitForTimeout(500)
    // A tap near the left edge sets the cursor before the 2, so typing 1 gives 12. Had the tap
    // selected the number, only 1 would remain, and a cursor at the end would give 21. The wait
    // before it keeps the two taps from counting as one double tap.
    await input.tap({ position: { x: 2, y: 10 } })
    await page.keyboard.type('1')
    await expect(input).toHaveValue(/^12/)
  })
