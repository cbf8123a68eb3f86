/*
 * Drives the bookkeeping form, in which a typed or spoken text becomes lines that are corrected
 * and written as a sale or purchase, and the page that turns speech into a document directly. The
 * helpers open the form, analyse a text and speak into the demo host; the tests then compare the
 * screen with the requests sent and with the shop's ledger. Where an answer gets lost, they check
 * that the pending request is asked about before anything is written again.
 */
import type { Page } from '@playwright/test'
import { spokenOrders } from '../../demo/ledger/spokenOrders'
import { picture } from '../picture'
import { answerDialog, button, goBack, press, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

const textBox = (page: Page) => page.getByPlaceholder('请输入留言')
const line = (page: Page, goods: string) => page.locator('.preview-lines > li', { hasText: goods })
/**
 * Tests compare this with a value read before the booking, so they don't depend on the stock that
 * the demo starts with.
 */
const stockOf = async (shop: Shop, goodsId: string) => (await shop.booked(goodsId, 'm-2')).stock

async function openForm(shop: Shop) {
  await shop.signIn()
  await shop.open('newIntelligentAccountingList')
  await press(shop.page, '新增')
}

/**
 * Returns only once the analysis has been reported as complete, so the lines can be edited at
 * once. A text with another outcome would wait here in vain; such tests press the button
 * themselves.
 */
async function analyse(page: Page, text: string) {
  await textBox(page).fill(text)
  await press(page, '分析')
  await told(page, '分析已完成，请确认')
}

/**
 * The recording has to be started before the host speaks. The text is handed over as an argument
 * because the function runs inside the page, where the test's variables don't exist.
 */
async function speak(page: Page, record: string, text: string) {
  await page.getByRole('button', { name: record }).click()
  await page.evaluate(text => window.demoHost.speak(text), text)
}

test('a typed sale is corrected with the picker and written, and the same text as a purchase', async ({
  shop,
  page,
}) => {
  await openForm(shop)
  const before = await stockOf(shop, '1000')
  await analyse(page, spokenOrders.retail)
  await told(page, '已匹配2个商品：草甘膦水剂,复合肥15-15-15')
  await press(page, '取消')
  await answerDialog(page, '确定要放弃订单吗？', '取消')
  await page.getByPlaceholder('请输入备注').fill('送到田头')
  await line(page, '复合肥').getByLabel('数量').fill('5')
  await line(page, '复合肥').getByRole('button', { name: '选择商品' }).click()
  await page.getByText('乙草胺乳油').click()
  // The line held 5 of the former goods; choosing others starts again at 1 instead of carrying the
  // count over.
  await expect(line(page, '乙草胺乳油').getByLabel('数量')).toHaveValue('1')
  // A trip without a choice brings nothing, least of all the goods of the trip before.
  await line(page, '草甘膦水剂').getByRole('button', { name: '选择商品' }).click()
  await expect(row(page, '草铵膦可溶液剂')).toBeVisible()
  await page.goBack()
  // An emptied price must be refused when writing, not be taken for zero.
  await line(page, '草甘膦水剂').getByLabel('单价').fill('')
  await press(page, '写入台账')
  await told(page, '请输入正确的单价')
  await line(page, '草甘膦水剂').getByLabel('单价').fill('13.5')
  // Two of the herbicide at 13.50 make 27.00, and the one 乙草胺乳油 adds the remaining 9.00.
  await told(page, '销售合计：￥36.00')
  await press(page, '写入台账')

  await row(page, spokenOrders.retail).getByRole('button', { name: '详情' }).click()
  await told(page, '送到田头')
  await expect(button(page, '撤销订单')).toBeHidden()
  expect(await stockOf(shop, '1000')).toBe(before - 2)
  expect((await shop.ledger()).documents).toMatchObject([{ kind: 'sale', partnerId: 'm-2', total: 36 }])

  await goBack(page)
  await press(page, '新增')
  await expect(textBox(page)).toHaveValue('')
  await analyse(page, spokenOrders.retail)
  await page.getByRole('tab', { name: '进货' }).click()
  await expect(line(page, '复合肥').getByLabel('单价')).toHaveValue('128')
  await press(page, '选择供应商')
  await page.getByText('沃土肥料公司').click()
  await told(page, '台账预览已生成，请在下方确认')
  await press(page, '写入台账')
  await page.getByRole('button', { name: '详情' }).first().click()
  await told(page, '沃土肥料公司')
  // The sale took 2 out and the purchase made from the same text brought 2 in, so the stock is
  // back where it began.
  expect(await stockOf(shop, '1000')).toBe(before)
})

test('a recording is only recognised; wholesale whose answer was lost is not written twice', async ({ shop, page }) => {
  await openForm(shop)
  // An empty speech is a recording in which nothing can be recognised.
  await speak(page, '录音', '')
  await told(page, '文件解析失败，请确认文件内容是否正确')
  await speak(page, '录音', spokenOrders.wholesale)
  await expect(textBox(page)).toHaveValue(spokenOrders.wholesale)
  // Recognising a recording just fills the text box. The text is analysed when the button is
  // pressed, so that it can be corrected first.
  expect(shop.sent('SpeechText')).toEqual([])
  await press(page, '分析')
  // This adds a line without goods, which blocks the writing until it is deleted.
  await press(page, '新增')
  await press(page, '写入台账')
  await told(page, '商品不存在')
  await line(page, '请选择商品').getByRole('button', { name: '删除' }).click()
  // A sale cannot be booked on a member of a branch, such as 周永福 now is.
  await shop.colleagueSends('/Member/SetMemberToBrachStore?memberId=m-3')
  await press(page, '选择客户')
  // Both names are searched for and one must be found. Looking just for the absence of 周永福 would
  // also pass while the list is still empty.
  await expect(page.getByRole('listitem').filter({ hasText: /陈大山|周永福/ })).toHaveText([/陈大山/])
  await page.getByText('陈大山').click()
  // Two cases at 230 make the 460.00 that the questions below quote. The text names no customer,
  // and 陈大山, who was picked before, stays.
  await textBox(page).fill('批发两箱草甘膦，单价230元')
  await press(page, '分析')
  await told(page, '未匹配到客户')

  // The answer is lost on the way, so the page can't know whether the sale was booked. Until that
  // is settled, another customer, another kind of document, the same sale again and a reload each
  // lead back to the question about it.
  await shop.control('fault', { path: 'AddSale', kind: 'loseAnswer' })
  await press(page, '写入台账')
  await answerDialog(page, '可能已经成功')
  await press(page, '选择客户')
  await page.getByText('孙桂芳').click()
  await answerDialog(page, '陈大山，草甘膦水剂×2，￥460.00', '取消')
  await page.getByRole('tab', { name: '进货' }).click()
  await press(page, '写入台账')
  await answerDialog(page, '提交的销售台账', '取消')
  await page.getByRole('tab', { name: '批发' }).click()
  await press(page, '选择客户')
  await page.getByText('陈大山').click()
  await told(page, '请先核对')
  await page.reload()
  await answerDialog(page, '陈大山，草甘膦水剂×2，￥460.00', '已核对，已成功')
  await press(page, '附件预览')
  await expect(page.locator('audio')).toBeVisible()
  expect((await shop.ledger()).documents).toMatchObject([{ channel: 'wholesale', partnerId: 'm-1', total: 460 }])
})

test('what cannot be analysed is told, and nothing of it is sent', async ({ shop, page }) => {
  await openForm(shop)
  const camera = page.locator('input[type=file]')
  await press(page, '分析')
  await told(page, '请输入分析文本或上传图片，录音')
  await press(page, '写入台账')
  await told(page, '请录音，上传文件或输入内容识别商品')
  // One byte more than 500 × 1024 = 512000, with a valid picture type, so that the size alone is
  // the reason for the refusal.
  await camera.setInputFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.alloc(500 * 1024 + 1) })
  await told(page, '文件大小不能超过 500kb')
  await camera.setInputFiles({ name: 'a.txt', mimeType: 'text/plain', buffer: Buffer.from('a') })
  await told(page, '请上传图片格式文件')
  await shop.control('fault', { path: 'GetUploadKey', kind: 'refuse' })
  await camera.setInputFiles(await picture(page, 40, 30))
  await told(page, '上传文件失败')
  expect(['/Speech', 'SpeechText', 'AddSale'].flatMap(shop.sent)).toEqual([])

  // The fault was used up by the attempt before, so the same kind of picture now gets through.
  await camera.setInputFiles(await picture(page, 40, 30))
  await told(page, '文件已解析完成，请确认')
  expect(shop.sent('/Speech')).toMatchObject([{ fileType: 2, url: expect.stringContaining('erp/waste/file/') }])
  await textBox(page).fill('今天天气不错')
  await press(page, '分析')
  await told(page, '没有听懂')
  await told(page, '● 解析失败，请重试')
})

test('confirming no days drops the limit, and a reset brings back the month', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('newIntelligentAccountingList')
  // Each entry names a group of the filter and then the texts to tap in it. Confirming the time
  // without picking days is what drops the limit.
  for (const [title, ...taps] of [
    ['登记时间', '确定'],
    ['单据类型', '进货', '确定'],
    ['登记时间', '重置'],
  ]) {
    await press(page, '筛选')
    for (const text of taps) await page.getByRole('group', { name: title }).getByText(text).click()
    await expect(page.getByRole('group')).toHaveCount(0)
  }
  const [first] = shop.sent('GetPageList')
  const open = { ...first, bTime: '', eTime: '' }
  expect(first).toMatchObject({ orderType: 99, pageSize: 100, bTime: expect.stringMatching(/^\d{4}-/) })
  // Four queries: the month at first, no limit, no limit with purchases, and the month again with
  // purchases, since resetting the time leaves the type alone. It polls because the last query may
  // still be on its way.
  await expect
    .poll(() => shop.sent('GetPageList'))
    .toEqual([first, open, { ...open, orderType: 13 }, { ...first, orderType: 13 }])
})

test('a spoken order is a document at once, and one without an answer is asked about', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('recordingByOrder')
  await speak(page, '开始录音', '今天天气不错')
  await told(page, '开单失败')
  // Without an answer the page can't tell whether a document exists. It asks after the reload and
  // again before the next order, and that order goes out only when the user insists.
  await shop.control('fault', { path: 'RecognizeSpeechtest', kind: 'lose' })
  await speak(page, '开始录音', spokenOrders.purchaseReturn)
  await answerDialog(page, '可能已经成功')
  await told(page, '单据可能已经生成')
  await page.reload()
  await answerDialog(page, '提交的语音单据没有收到结果', '取消')
  await speak(page, '开始录音', spokenOrders.purchaseReturn)
  await answerDialog(page, '请先核对', '仍要提交')
  await press(page, '查看单据')
  await expect(page).toHaveURL(/jinhuo_tuihuodanju_xiangqing/)
  await told(page, '浙北农资批发部')

  // The sale is the store's own, and may be taken back.
  await goBack(page)
  await speak(page, '开始录音', spokenOrders.retail)
  await press(page, '查看单据')
  await press(page, '零散退货')
  await expect(page).not.toHaveURL(/xiaoshoudanju_xq/)
})
