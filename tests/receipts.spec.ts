/*
 * Checks the receipt editor on the phone device: what is designed there must show in the preview,
 * in the request that saves it and on paper. A template is opened from the list, its sections may
 * be changed in a separate row editor, and saving sends the items to the server. Unsaved changes
 * live in the browser's storage between these screens, so the tests also leave halfway, reload or
 * let requests fail to see that no draft is lost or carried over wrongly.
 */
import type { Page } from '@playwright/test'
import { button, goBack, told } from './screen'
import { expect, type Shop, test } from './shop'

test.use({ device: 'phone' })

const block = (page: Page, name: string) => page.getByRole('region', { name })
const row = (page: Page, name: string) => page.getByRole('group', { name, exact: true })
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true })

async function openEditor(shop: Shop, name: string) {
  await shop.open('xiaopiao')
  // Waits until the list screen has stored the limit for labels. The first test relies on it when
  // its long text is cut to 20 characters.
  await expect.poll(() => shop.stored('aliasLength')).toBe(20)
  await shop.page.getByText(name, { exact: true }).click()
  await expect(block(shop.page, '表头信息')).toBeVisible()
}

/** Goes back to the template with what was changed in the row editor. */
async function keepRows(page: Page) {
  await button(page, '确定').click()
  await expect(block(page, '表头信息')).toBeVisible()
}

async function answerYes(page: Page, action: string) {
  await button(page, action).click()
  await button(page, '是').click()
  // Waits for the question to close, so that a following click does not meet the old dialog.
  await expect(button(page, '是')).toBeHidden()
}

async function save(shop: Shop) {
  // The wait for the answer starts before the click, otherwise a quick answer could be missed. The
  // function returned looks up an item of the sent body by its title and gives undefined if there
  // is none.
  const answered = shop.page.waitForResponse(/SmallTicketNew\/Edit/)
  await answerYes(shop.page, '保存')
  const items: { title: string }[] = (await answered).request().postDataJSON()
  await told(shop.page, '操作成功')
  return (title: string) => items.find(item => item.title === title)
}

/** Sells a bag for cash, and answers its receipt. */
async function sell(shop: Shop) {
  const { page } = shop
  const bag = { id: '1410', baseGoodsId: '1410', packageLevel: 1, goodsName: '复合肥', wareHouseId: 'ck-1' }
  const line = { ...bag, retailPrice: 150, memberPrice: 142.5, goodsQuantity: 60, selectCount: 1 }
  const buyer = { id: 'm-2', memberName: '孙桂芳', memberGrade: '1', isInfoCompleted: true }
  await shop.store({ saleOrderPrintShow: true })
  await shop.store({ xs_ls_gwc: [line], xs_ls_memeber: buyer }, 'sessionStorage')
  await shop.open('xiaoshou_lingshou')
  // The preset payment has to be in place first; set later, it could undo the choice of cash.
  await expect(page.getByRole('radio', { name: '在线收款' })).toBeChecked()
  await page.getByRole('radio', { name: '现金' }).click()
  await button(page, '提交订单').click()
  // Counts the receipts of the whole test, so nothing may have been printed before this sale.
  await expect.poll(shop.printed).toHaveLength(1)
  return (await shop.printed())[0]
}

test('the store designs its sale receipt, sees it, prints it and resets it', async ({ shop, page }) => {
  await shop.signIn()
  await openEditor(shop, '销售小票')
  await page.getByRole('textbox', { name: '标题' }).fill('春生服务站')
  await tick(page, '业务员').click()
  await block(page, '表尾信息').getByRole('combobox').selectOption('20')
  await button(page, '表头设置').click()

  await row(page, '单据日期').getByRole('textbox').fill('时间')
  await row(page, '单据日期').getByText('移至表尾>>').click()
  await button(page, '添加标签').click()
  await row(page, '自定义标签1').getByRole('textbox').focus()
  // The text has 22 characters, and the label keeps the first 20, which are those in `advice`.
  await page.keyboard.insertText('农药请放在儿童接触不到的地方并且妥善保管好吗')
  const advice = '农药请放在儿童接触不到的地方并且妥善保管'
  await button(page, '客户姓名').click()
  await button(page, '上移').click()
  await keepRows(page)

  // What was set on the template before the row editor was opened must still be there afterwards.
  await expect(block(page, '表尾信息').getByRole('combobox')).toHaveValue('20')
  await expect(tick(page, '单据日期')).not.toBeChecked()
  // A row moved to another section arrives unticked and would not be printed without this click.
  await tick(page, '单据日期').click()
  await save(shop)

  // One pattern serves preview and print. It holds the customer above the order number, the new
  // label right below it and the renamed date after the closing words.
  const designed = new RegExp(`^春生服务站.*客户姓名：.*销货单号：\\S*\\n${advice}\\n.*欢迎再次光临\\n时间：20`, 's')
  await button(page, '预览').click()
  // The pattern contains line breaks, which the inner text has as they are laid out.
  await expect(page.getByRole('article')).toHaveText(designed, { useInnerText: true })
  await expect(page.getByRole('article')).not.toContainText('业务员')
  await button(page, '编辑').click()
  await expect(tick(page, '单据日期')).toHaveCount(1)
  await goBack(page)
  await expect(page).toHaveURL(/xiaopiao$/)
  expect(await shop.stored('needArry')).toBeNull()

  const receipt = await sell(shop)
  expect(receipt).toMatch(designed)
  expect(receipt).not.toContain('业务员')

  // The app leaves the sale by itself. Opening the editor before that could be overtaken by its
  // navigation.
  await expect(page).toHaveURL(/xzhp/)
  await openEditor(shop, '销售小票')
  await answerYes(page, '初始化')
  await expect(page.getByRole('textbox', { name: '标题' })).toHaveValue('春生农资店')
  await expect(block(page, '表头信息')).toContainText('单据日期')
  await expect(tick(page, '自定义标签1')).toHaveCount(0)
})

test('a purchase receipt is saved without a trace of the editor left before it', async ({ shop, page }) => {
  await shop.signIn()
  await openEditor(shop, '销售小票')
  await page.getByRole('textbox', { name: '标题' }).fill('销售的标题')
  await button(page, '表体设置').click()
  await expect(row(page, '商品名')).toBeVisible()

  await shop.open('receipt_jh_bj')
  // An emptied title is sent as the store's name, and not as the title typed into the abandoned
  // sale receipt.
  await page.getByRole('textbox', { name: '标题' }).fill('')
  await button(page, '表尾设置').click()
  await row(page, '总计（元）').getByRole('textbox').fill('合计')
  await row(page, '服务电话').getByText('移至表头>>').click()
  await keepRows(page)
  const sent = await save(shop)
  expect(sent('标题')).toMatchObject({ type: 5, text: '春生农资店' })
  // The moved row is sent with its new section and unticked, while the row that was merely renamed
  // stays ticked.
  expect(sent('服务电话')).toMatchObject({ ticketType: '表头信息', isSelect: false })
  expect(sent('总计（元）')).toMatchObject({ titleAlias: '合计', isSelect: true })
  // The editor goes on from what the server has now.
  await expect(block(page, '表头信息')).toContainText('服务电话')
  expect(await shop.stored('moveToFirst')).toBeNull()
})

test('failures wipe no section, and leave no editor stuck', async ({ shop, page }) => {
  await shop.signIn()
  await openEditor(shop, '进货退货小票')
  await page.route('**/SystemSmallTicketList*', route => route.abort(), { times: 1 })
  await button(page, '表头设置').click()
  await expect(button(page, '点击重试')).toBeVisible()
  // With no rows loaded, confirming would hand back an empty section, so the button stays disabled
  // until the retry succeeds.
  await expect(button(page, '确定')).toBeDisabled()
  await button(page, '点击重试').click()
  await row(page, '摘要').getByText('移至表尾>>').click()
  await row(page, '单据日期').getByRole('textbox').fill('时间')
  // The draft of the row editor outlives a reload, with both the new name and the move.
  await page.reload()
  await expect(row(page, '单据日期').getByRole('textbox')).toHaveValue('时间')
  await expect(row(page, '摘要')).toBeHidden()
  // Leaving by the browser's back, without confirming, drops the draft: 摘要 stays in the header
  // section.
  await page.goBack()
  await expect(block(page, '表尾信息')).not.toContainText('摘要')

  await page.route('**/SmallTicket/Del*', route => route.fulfill({ json: { code: 0, msg: '暂时不能初始化' } }))
  await answerYes(page, '初始化')
  await told(page, '暂时不能初始化')
  // After the refused reset the editor can still save, and 摘要 goes out in its old section and
  // ticked.
  expect((await save(shop))('摘要')).toMatchObject({ ticketType: '表头信息', isSelect: true })
})

test('the basic settings hold for the very next receipt, and outlast a designer left before', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The settings loaded at sign-in must have arrived before they are edited.
  await expect.poll(() => shop.stored('saleXiaopiao')).not.toBeNull()
  await openEditor(shop, '销售小票')
  await page.goBack()
  await expect(page).toHaveURL(/xiaopiao$/)
  await shop.open('xiaopiao_xiaoshou_xq')
  await button(page, '编辑').click()
  await button(page, '全选').click()
  await page.getByRole('textbox', { name: '结束语' }).fill('祝您丰收')
  await button(page, '确定').click()
  await told(page, '销售小票编辑成功')
  await expect(page.getByRole('article')).toContainText(/使用方法：兑水喷雾.*祝您丰收/)
  const off = (await shop.stored('saleXiaopiao')).filter(({ isSelect }: { isSelect: boolean }) => !isSelect)
  // These two are the entries still off after 全选 and the save; the match also fixes their number
  // and order.
  expect(off).toMatchObject([{ value: '商品分类' }, { value: '包装/规格' }])
  // No new sign-in lies between the change and the sale, so the receipt has to use the settings
  // just saved.
  expect(await sell(shop)).toMatch(/祝您丰收.*http/s)

  await expect(page).toHaveURL(/xzhp/)
  await openEditor(shop, '销售小票')
  // The closing words set in the basic settings are also what the designer loads and sends.
  expect((await save(shop))('结束语')).toMatchObject({ text: '祝您丰收' })
})
