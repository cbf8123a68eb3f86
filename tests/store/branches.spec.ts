/*
 * Drives the branch pages end to end, with the chain head and the branch taking turns at one
 * browser page. The head's switches change rights that the server holds, and signing in again as
 * the other store shows their effect from its side. Checks fall either on what the page displays
 * or on the request bodies that shop.sent returns. Steps build on one another within a test, since
 * a grant or an unbinding made early is what the later steps start from.
 */
import type { Page } from '@playwright/test'
import { bindDialog } from '../bindings'
import { button, pullDown, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

/**
 * The label is anchored to the start of the row, so '成本' finds a row that begins with it and not
 * one that mentions it later. It enters the pattern unescaped, so a label with brackets or dots
 * would need escaping.
 */
const fact = (page: Page, label: string) => page.locator('.details > div').filter({ hasText: new RegExp(`^${label}`) })

/** What the server tells the signed-in store of its rights. */
async function rightsOf(shop: Shop) {
  // The token is read afresh on each call, so the answer belongs to whoever signed in last. The
  // first test relies on this to ask as the head and later as the branch.
  const headers = { Authorization: `Bearer ${await shop.stored('token')}` }
  return (await (await shop.page.request.post('/demo/erp/Api/Member/GetAll', { headers, data: {} })).json()).data
}

test('a chain head grants a branch its rights, from the list and from the detail', async ({ shop, page }) => {
  await shop.signIn()
  expect(Object.values(await rightsOf(shop))).toEqual(Array(8).fill(true))
  await shop.open('branchManage')
  await button(page, '权限设置').click()
  for (const name of ['查看商品进货价', '编辑会员资料', '配送流程']) await page.getByRole('switch', { name }).click()
  // With times set to 1 only the first save is cut off. The second press sends the switches as
  // they were left, so a failed save must neither close the dialog nor reset them.
  await page.route('**/Member/SetAll', route => route.abort(), { times: 1 })
  await button(page, '确定').click()
  await told(page, '服务器异常，请稍候再试')
  await button(page, '确定').click()
  await expect(page.getByRole('switch')).toHaveCount(0)
  // The body is compared whole, so a right too many fails as well as one missing. Mind the
  // spelling: IsDistributionProcess is sent with a capital, while the rights read back at the end
  // have isDistributionProcess.
  expect(shop.sent('/SetAll').pop()).toEqual({
    id: 'binding-1',
    storeId: 'store-1',
    bindingStoreId: 'store-2',
    isGoodsState: true,
    isSetAccount: false,
    isSetAccountToExcel: false,
    isSetModify: true,
    isSetDelete: false,
    isSetDeleteAll: false,
    isSetCreditAmount: false,
    IsDistributionProcess: true,
  })

  await page.getByText('春生农资店河东分店', { exact: true }).click()
  await fact(page, '联系电话').getByText('13800000003').click()
  expect(JSON.stringify(await shop.hostCalls())).toMatch(/phoneCall.*13800000003/)
  await button(page, /操\s作/).click()
  await page.locator('.action-buttons').getByText('权限设置').click()
  await expect(page.getByRole('switch')).toHaveCount(7)
  // The list granted this right a moment ago, so the click takes it away again. The delivery right
  // is left alone and must stay on, which both the detail rows and the branch's own answer
  // confirm.
  await page.getByRole('switch', { name: '查看商品进货价' }).click()
  await button(page, '确定').click()
  await expect(fact(page, '查看商品进货价权限').getByLabel('未开启')).toBeVisible()
  await expect(fact(page, '设置配送模式').getByLabel('已开启')).toBeVisible()

  await shop.signIn('branch')
  expect(await rightsOf(shop)).toMatchObject({ isGoodsState: false, isSetModify: true, isDistributionProcess: true })
})

test('a branch sees costs only while its head grants that, and never on a guess', async ({ shop, page }) => {
  /** The list asks for the right too, before the goods does. */
  async function openStock({ isRefused = false } = {}) {
    // Both waits are set up before the action that triggers them, or a quick answer could be
    // missed. Awaiting the list's answer first also keeps the fault for the second request.
    const listAsked = page.waitForResponse(/Member\/GetAll$/)
    await shop.open('huopinkucun')
    await listAsked
    if (isRefused) await shop.control('fault', { path: 'Member/GetAll', kind: 'refuse' })
    const asked = page.waitForResponse(/Member\/GetAll$/)
    await page.locator('.goods-card-name').first().click()
    await asked
    await expect(page.getByText('库存详情')).toBeVisible()
    // A check that no cost is shown would pass at once on a page still loading, so the busy sign
    // has to be gone first.
    await expect(page.locator('.busy')).toHaveCount(0)
  }
  // Flips the right rather than setting it: the first call grants costs, the second withdraws
  // them. It leaves the branch signed in, as the steps after it expect.
  async function turnCosts() {
    await shop.signIn()
    await shop.open('branchManage')
    await button(page, '权限设置').click()
    await page.getByRole('switch', { name: '查看商品进货价' }).click()
    await button(page, '确定').click()
    await told(page, '设置成功')
    await shop.signIn('branch')
  }
  async function openReport() {
    const asked = page.waitForResponse(/Member\/GetAll$/)
    await shop.open('zijin_caiwubaobiao')
    await asked
    await expect(page.getByText('0 笔')).toHaveCount(2)
    await expect(page.locator('.busy')).toHaveCount(0)
  }
  const cost = fact(page, '成本')
  const reportedCosts = page.getByRole('term').filter({ hasText: /成本|利润|进货退货/ })
  await shop.store({ isFirstIn: true })

  await turnCosts()
  await openStock()
  await expect(cost).toBeVisible()
  expect(shop.sent('/Member/GetAll').pop()).toEqual({ branchStoreId: 'store-2' })
  await openReport()
  await expect(reportedCosts).toHaveCount(4)
  // The grant still stands on the server here and costs were visible just before. A refused answer
  // must hide them all the same, so an earlier yes may not be reused.
  await openStock({ isRefused: true })
  await expect(cost).toHaveCount(0)

  await turnCosts()
  await openStock()
  await expect(cost).toHaveCount(0)
  await openReport()
  await expect(reportedCosts).toHaveCount(0)
})

test('a store is bound with its owner’s code, whatever name is typed', async ({ shop, page }) => {
  // Installed before the pages open, so that their timers run on the clock the test can control.
  await page.clock.install()
  await shop.signIn()
  await shop.open('branchManage')
  // The same store-2 is bound again below, so it has to be released first.
  await button(page, '删除').click()
  await button(page, '是').click()
  await expect(page.getByText('已解绑')).toBeVisible()

  const { dialog, field, press, lookUp, askForCode } = bindDialog(shop)
  await button(page, '新增分店').click()
  await lookUp('店主手机', '13999999999')
  await expect(dialog.getByText('手机号码未找到')).toBeVisible()
  await dialog.getByText('获取验证码').click()
  await lookUp('店主手机', '13800000003')
  await expect(field('联系人')).toHaveValue('赵国平')
  await askForCode()
  await field('短信验证码').fill('0000')
  await lookUp('分店名称', '河西分店')
  await expect(dialog.getByText('店名未找到')).toBeVisible()
  await press('确定')
  await told(page, '验证码错误')
  await field('短信验证码').fill('1234')
  await press('确定')
  await told(page, '绑定成功')
  await pullDown(page)
  await expect(page.getByText('已启用')).toBeVisible()
  // Matching against a list also fixes its length. One message in total means that asking for a
  // code with the unknown number sent nothing.
  expect(shop.sent('/SendPhoneMsg')).toMatchObject([{ phone: '13800000003', sendType: 14 }])
  // One request carries the wrong code 0000 and one the right 1234. Both name store-2, the owner's
  // store, although the typed name was not found.
  expect(shop.sent('/AddBranchStore').map(sent => sent.branchStoreId)).toEqual(['store-2', 'store-2'])
  expect(shop.sent('/Store/GetStore')).toHaveLength(3)
})
