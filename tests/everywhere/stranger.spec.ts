/**
 * The README's five things to try, as somebody does them who has read nothing else: on a wide screen, in the shop that
 * has traded, with nothing but Playwright, which presses each control once and as soon as it can be hit.
 */
import { expect, type Page, test } from '@playwright/test'

test.use({ viewport: { width: 1366, height: 768 }, hasTouch: false, contextOptions: {} })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/**
 * Row 0 is the header, so row 1 is the first entry of the list.
 */
const newest = (page: Page) => page.getByRole('row').nth(1)

/** In the panel that plays the world outside. */
async function outside(page: Page, name: string) {
  await press(page, '演示设备')
  await page.getByRole('button', { name }).click()
}

/**
 * Waits for each reminder by its title and closes it. Both have to appear, or the click runs into
 * its timeout.
 */
async function closeReminders(page: Page) {
  for (const name of ['商品临期预警', '分销商库存预警'])
    await page.getByRole('dialog', { name }).getByRole('button', { name: '关闭' }).click()
}

/**
 * Starts from the home page, so an entry can be pressed from wherever the test stands.
 */
async function openFromHome(page: Page, entry: string) {
  await page.goto('/')
  await press(page, entry)
}

async function sign(page: Page) {
  await press(page, '交回人签名')
  const area = page.getByLabel('签名区')
  // Dragging from one point of the area to another within it draws a single stroke, which is
  // enough for a signature.
  await area.dragTo(area, { sourcePosition: { x: 100, y: 100 }, targetPosition: { x: 300, y: 180 } })
  await press(page, '确定')
}

// The order follows what covers the screen: the agreement comes before the form, then the
// advertisement, then the reminders. With nothing but plain clicks, one left open would block the
// next step.
test.beforeEach(async ({ page }) => {
  await page.goto('/')
  await press(page, '同意')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  await press(page, '登录')
  await press(page, '关闭广告')
  await closeReminders(page)
})

test('a stranger sells a bottle and takes it back, and the books hold both', async ({ page }) => {
  await press(page, '零售开单')
  // Plays the scanner with the trace code of a bottle, so the goods get into the sale without
  // being searched for.
  await outside(page, '追溯码 草甘膦水剂')
  await press(page, '确定')
  await press(page, '下一步')
  await page.getByText('孙桂芳').click()
  await press(page, '提交订单')
  await press(page, '扫码支付')
  await page.getByRole('button', { name: '付款成功' }).click()
  await page.getByRole('tab', { name: '销售单据' }).click()
  await expect(newest(page)).toContainText('孙桂芳')
  // Starts the return from the row of the sale just made, which ties the goods taken back to that
  // sale.
  await newest(page).getByRole('button', { name: '零散退货' }).click()
  await press(page, '增加草甘膦水剂')
  await press(page, '下一步')
  await press(page, '生成退货单')
  await expect(newest(page)).toContainText('有退货')

  await openFromHome(page, '财务报表')
  await press(page, '我知道了')
  await expect(page.getByText('销售退货')).toBeVisible()
  await press(page, '毛利明细')
  // The sale must also reach the reports, which are opened from the home page and not through the
  // order.
  await expect(newest(page)).toContainText('孙桂芳')
  await openFromHome(page, '经营分析')
  await page.getByRole('searchbox').fill('草甘膦水剂')
  await press(page, '搜索')
  await expect(newest(page)).toContainText('草甘膦水剂')
})

test('a stranger orders online, plays the wholesaler, and receives the goods', async ({ page }) => {
  await press(page, '申请要货')
  await press(page, '增加草甘膦水剂')
  await press(page, '下一步')
  await press(page, '生成采购单')
  // Changes to the wholesaler's side. The order just placed must be the newest there, as the next
  // steps act on the first row.
  await outside(page, '浙北农资批发部')
  await press(page, '我的单据')
  await newest(page).getByRole('button', { name: '销售' }).click()
  await press(page, '确定')
  await newest(page).getByRole('button', { name: '发货' }).click()
  // Sending the goods asks two questions in a row, and each needs its own yes.
  await press(page, '是')
  await press(page, '是')
  // Back as the buyer, who gets the reminders again. They have to be closed before the list can be
  // reached.
  await outside(page, '王春生')
  await closeReminders(page)
  await press(page, '我的单据')
  await newest(page).getByRole('button', { name: '收货' }).click()
  await press(page, '是')
  await expect(newest(page)).toContainText('已完成')
})

test('a stranger takes packaging back, and hands it on as the central point', async ({ page }) => {
  await press(page, '我要收货')
  await press(page, '新增')
  await press(page, '会员')
  await page.getByText('孙桂芳').click()
  await page.getByText('请选择包装').click()
  await page.getByText('300ml以下').click()
  await page.getByLabel('数量').fill('12')
  // Twelve bottles are signed for by the person who brings them. The central point signs once more
  // below when it takes them over.
  await sign(page)
  await press(page, '保存')
  await expect(newest(page)).toContainText('塑料瓶12个')
  await outside(page, '包装物集中点')
  await press(page, '我要接货')
  await press(page, '扫码接货')
  // Plays the scan of the collection point's code, which tells the central point whose packaging
  // it receives.
  await page.getByRole('button', { name: '回收点码' }).click()
  await sign(page)
  await press(page, '收货')
  await expect(newest(page)).toContainText('春生农资回收点')
  await openFromHome(page, '回收资金')
  await expect(newest(page)).toContainText('支出')
})

test('a stranger asks for more than a subsidy allows', async ({ page }) => {
  await press(page, '补贴销售')
  await page.getByText('选择项目', { exact: true }).click()
  await page.getByText('绿色防控农资补贴').click()
  await page.getByText('选择农户', { exact: true }).click()
  await page.getByText('俞水娟').click()
  await page.getByText('选择作物', { exact: true }).click()
  await page.getByText('水稻').click()
  await press(page, '查 询')
  await press(page, '增加苏云金杆菌悬浮剂')
  await page.getByLabel('数量').fill('25')
  await press(page, '确定')
  // The test ends at the refusal and submits no order. The finished order looked up next must
  // therefore have been in the shop before.
  await expect(page.getByText('当前销售金额超过补贴金额限制')).toBeVisible()
  await openFromHome(page, '补贴订单')
  await expect(newest(page)).toContainText('已完成')
})
