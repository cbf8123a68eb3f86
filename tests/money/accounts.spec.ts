/*
 * Books entries on the accounts of members and suppliers, and collects incomes by code. The checks
 * compare what was sent with balances, printed slips and the money flow. Most cases turn on an
 * answer that is refused, lost or held back: a payment must not be charged twice, an entry must
 * not be repeated unasked, and a refund must not rest on an outdated balance. `fillEntry` fills an
 * open form, while `customerPays` plays the customer and therefore needs the page's clock
 * installed.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { answerDialog, narrow, pressTopmost, search, told, topmost } from '../screen'
import { expect, type Shop, test } from '../shop'

const row = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const amount = (page: Page) => page.getByLabel('账款金额')

/**
 * Needs a form whose type is still unchosen. The type is pressed in the topmost layer, as the list
 * opens over the form. The amount is a string, so that malformed input can be typed too.
 */
async function fillEntry(page: Page, type: string, money: string) {
  await page.getByText('请选择账款类型', { exact: true }).first().click()
  await pressTopmost(page, type)
  await amount(page).fill(money)
}

/** Confirms the prompt, scans, and lets the three questions pass after which the customer has paid. */
async function customerPays(shop: Shop) {
  const { page } = shop
  await expect(page.getByText('请扫码收款')).toBeVisible()
  await topmost(page).getByRole('button', { name: '确定' }).click()
  await shop.scans(paymentCodes.paid)
  // Time may move only once the page says that it is waiting; if it passed sooner, the nine
  // seconds could run out before the questions begin.
  await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
  await shop.passes(9000)
}

test.describe('with a phone', () => {
  test.use({ device: 'phone' })
  test.beforeEach(async ({ shop, page }) => {
    await page.clock.install()
    await shop.signIn()
  })

  test('a prepayment is scanned, printed and booked once though its entry is refused; a refund follows', async ({
    shop,
    page,
  }) => {
    await shop.open('zijin_wodezhangkuan_vip_list')
    await expect(page.locator('.money-sums')).toContainText('13,409.50 元')
    expect(shop.sent('/CreditBill/List')).toEqual([{ storeMemberType: 1, pageIndex: 1, pageSize: 10 }])
    await page.getByText('吴老三').click()
    await pressTopmost(page, '新增账款')
    await fillEntry(page, '预收账单', '1,5')
    await pressTopmost(page, '保存')
    await told(page, '请填写正确的账款金额')
    await expect(page.locator('.wrong')).toHaveCount(1)
    await amount(page).fill('200')
    await page.getByRole('switch').click()
    await expect(page.getByRole('radio', { name: '在线收款' })).toBeChecked()
    // The booking is refused while the payment goes through, which leaves money taken and no
    // entry.
    await shop.control('fault', { path: 'CreditBill/Add', kind: 'refuse' })
    // The order still reaches the server and is recorded there; only `data` in its answer is
    // changed.
    await page.route('**/UnifiedOrderResult', async route => {
      const json = await (await route.fetch()).json()
      await route.fulfill({ json: { ...json, data: 'SUCCESS' } })
    })
    await pressTopmost(page, '保存')
    await customerPays(shop)
    await expect(page.getByText('款项已收，但账单没有提交成功')).toBeVisible()
    // No slip is printed before the entry is booked.
    expect(await shop.printed()).toEqual([])
    await pressTopmost(page, '确定')
    // The second save needs no scan: it uses the payment already made.
    await pressTopmost(page, '保存')

    await expect(page.locator('.money-sums')).toContainText('200.00')
    const charges = shop.sent('/UnifiedOrderResult')
    // The charge counts in hundredths, so 200 becomes 20,000. A single record means that the
    // customer paid once.
    expect(charges).toMatchObject([{ totalAmount: 20_000 }])
    const entry = { actualAmount: 200, billType: 5, remark: '', storeMemberId: 'm-4', storeMemberType: 1 }
    // The refused and the accepted attempt are equal, and both carry the number of the charge as
    // their id, which ties the entry to the payment.
    expect(shop.sent('/CreditBill/Add')).toEqual(
      Array(2).fill({ ...entry, id: charges[0].outTradeNo, payType: '微信' }),
    )
    await expect
      .poll(shop.printed)
      .toEqual([expect.stringMatching(/预付款单据.*付款客户：吴老三.*￥200.00.*在线支付/s)])

    await pressTopmost(page, '新增账款')
    await fillEntry(page, '退款单', '50')
    // The refund is booked, but its answer is lost: the balance then reads 200 − 50 = 150.
    await shop.control('fault', { path: 'CreditBill/Add', kind: 'loseAnswer' })
    await pressTopmost(page, '保存')
    await expect(page.getByText('重新提交不会重复开单')).toBeVisible()
    await pressTopmost(page, '确定')
    await expect(page.locator('.field', { hasText: '账户余额' })).toContainText('150.00')
    await amount(page).fill('60')
    await pressTopmost(page, '保存')
    // The amount was changed to 60 after the loss. Agreeing hands in the earlier 50 again, which
    // is not booked twice: the balance stays at 150 with two entries, and the 60 is dropped.
    await pressTopmost(page, '是，补交上次的')
    await answerDialog(page, '之后的修改没有保存')
    await expect(page.locator('.money-sums')).toContainText('150.00')
    await expect(page.getByRole('listitem')).toHaveCount(2)
    await page.getByLabel('类型筛选').selectOption('退款单')
    await expect(page.getByRole('listitem')).toHaveText([/退款单-50.00/])
    expect(shop.sent('/BillList').pop()).toMatchObject({
      billType: 7,
      sortName: 'createTime',
      storeId: '',
      isSort: true,
    })

    await shop.open('zijin_zijinliushui')
    // The newest entry stands first. 200 came in and 50 went out, so the final 200,150.00 goes
    // back to 200,000.00 before both.
    await expect(page.locator('.paged-list > li')).toHaveText([/^会员账款-50.00.*余额 200,150.00/, /^会员账款200.00/])
  })

  test('an income of a new type is collected by code, and booked after a reload when its record was lost', async ({
    shop,
    page,
  }) => {
    await shop.open('scanReceive_type')
    await page.getByText('技术服务费').click()
    await told(page, '公共类型无法删除或编辑')
    await pressTopmost(page, '新增类型')
    await page.getByLabel('名称').fill('测土配方')
    await pressTopmost(page, '确定')
    await expect(row(page, '5. 测土配方')).toBeVisible()

    await shop.control('fault', { path: 'GetPayWayQuery', kind: 'lose' })
    // The wait begins before the page opens, since the question goes out while it loads.
    const payWays = page.waitForEvent('requestfinished', request => request.url().includes('GetPayWayQuery'))
    await shop.open('scanReceive')
    await payWays
    await narrow(page, () => expect(page.getByLabel('收款类型')).toContainText('测土配方'))
    // The first confirmation closes the choice of type. The second hands in the form without an
    // amount and must be refused, before the money is filled in and paid.
    async function collect(money: string) {
      await pressTopmost(page, '新增收款')
      await page.getByRole('button', { name: /收款类型/ }).click()
      await page.getByRole('radiogroup').getByText('测土配方').click()
      await pressTopmost(page, '确定')
      await pressTopmost(page, '确定')
      await told(page, '请输入正确的收款金额')
      await page.getByPlaceholder('请输入收款金额').fill(money)
      await page.getByRole('switch').click()
      await pressTopmost(page, '确定')
      await customerPays(shop)
    }
    await collect('12.5')
    await told(page, '收款成功')
    const [{ outTradeNo: id, totalAmount }] = shop.sent('/UnifiedOrderResult')
    // 12.5 is charged as 1250 and booked as '12.50', with the number of the charge as its id.
    expect([totalAmount, shop.sent('/StoreInCome/Add')]).toMatchObject([1250, [{ amount: '12.50', id }]])
    await expect.poll(shop.printed).toHaveLength(1)
    const [receipt] = await shop.printed()
    // Takes the labels at the beginning of lines, two to four characters before a full-width
    // colon, and so checks their order without their values.
    expect(receipt.match(/^.{2,4}：/gm)?.join('')).toBe(
      '单据类型：收款店铺：联系方式：支付金额：支付方式：单据日期：备注：',
    )
    await expect(page.locator('.money-sums')).toHaveText(/收款笔数1收款总额12.50 元/)

    // This time the customer has paid, but the record does not arrive. The page still offers to
    // book it after a reload: 12.50 + 7 = 19.50, with two charges in all and none made again.
    await shop.control('fault', { path: 'StoreInCome/Add', kind: 'lose' })
    await collect('7')
    await expect(page.getByText('账单可能已经生成')).toBeVisible()
    await page.reload()
    await pressTopmost(page, '补记这笔收款')
    await expect(page.locator('.money-sums')).toHaveText(/收款笔数2收款总额19.50 元/)
    expect(shop.sent('/UnifiedOrderResult')).toHaveLength(2)
  })
})

test('a supplier is paid ahead and refunds, and a lost answer is not repeated unasked', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('zijin_wodezhangkuan_gys_add')
  await pressTopmost(page, '保存')
  await expect(page.locator('[aria-invalid=true]')).toHaveText('请选择供应商')
  await page.locator('[aria-invalid=true]').click()
  await pressTopmost(page, '禾丰种业')
  await fillEntry(page, '预付账单', '200')
  await pressTopmost(page, '保存')
  await row(page, '禾丰种业').getByText('新增账款').click()
  await fillEntry(page, '退款单', '50')
  await shop.control('fault', { path: 'CreditBill/Add', kind: 'loseAnswer' })
  await pressTopmost(page, '保存')
  await pressTopmost(page, '确定')
  await expect(page.locator('.field', { hasText: '账户余额' })).toContainText('150.00')
  // The lost refund of 50 was booked, as the balance of 150.00 shows. Saving 60 now raises a
  // question first, and cancelling it sends nothing.
  await amount(page).fill('60')
  await pressTopmost(page, '保存')
  await expect(page.getByText('再次提交可能重复记账')).toBeVisible()
  await pressTopmost(page, '取消')
  // After the prepayment only the 50 was sent. It is typed as a positive number and goes out
  // negative, as a refund.
  expect(shop.sent('/CreditBill/Add').slice(1)).toEqual([
    { actualAmount: -50, billType: 7, remark: '', storeMemberId: 's-2', storeMemberType: 2 },
  ])
  await page.goBack()
  await row(page, '150.00').click()
  await row(page, '退款单').click()
  await expect(page.locator('.details')).toContainText('实际金额-50.00 元')
  await expect(page.getByText('订单详情')).toHaveCount(0)
  expect(shop.sent('/BillList')).toEqual([
    { storeMemberType: 2, storeMemberId: 's-2', billType: null, storeId: 'store-1', pageIndex: 1, pageSize: 10 },
  ])
  await shop.open('zijin_zijinliushui')
  // Paying a supplier takes money from the store and his refund returns it, so the signs are the
  // reverse of those on his account: 200,000 − 200 + 50 = 199,850.
  await expect(page.locator('.paged-list > li')).toHaveText([/^供应商账款50.00.*余额 199,850.00/, /^供应商账款-200.00/])
})

// Each way of opening the form becomes a test of its own, with its key in the title.
for (const [way, openForm] of Object.entries({
  async 'from his row'(shop: Shop) {
    await shop.open('zijin_wodezhangkuan_gys_list')
    await row(shop.page, '禾丰种业').getByText('新增账款').click()
  },
  async 'as he is picked'(shop: Shop) {
    await shop.open('zijin_wodezhangkuan_gys_add')
    await shop.page.getByText('请选择供应商').click()
    await pressTopmost(shop.page, '禾丰种业')
  },
}))
  test(`a balance that a colleague has just paid out is not paid out again, ${way}`, async ({ shop, page }) => {
    await shop.signIn()
    await shop.control('prepaySupplier', { id: 's-2', amount: 80 })
    await openForm(shop)
    const balance = page.locator('.field', { hasText: '账户余额' })
    // The form must show 80.00 before the colleague acts, so that what it holds is out of date
    // when the refund is saved.
    await expect(balance).toContainText('80.00')
    await shop.control('prepaySupplier', { id: 's-2', amount: -80 })
    await fillEntry(page, '退款单', '80')
    await pressTopmost(page, '保存')
    await told(page, '账户余额有变动，请确认账款金额')
    // The bracket in the pattern matters: 80.00 also contains 0.00 and would match without it.
    await expect(balance).toHaveText(/）0\.00/)
    expect(shop.sent('/CreditBill/Add')).toEqual([])
  })

test('a balance that has not come yet stops an entry only where it has moved since the list', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.control('prepaySupplier', { id: 's-2', amount: 80 })
  await shop.open('zijin_wodezhangkuan_gys_list')
  /** The form's own question for the balance stays without an answer. */
  const holdBalance = () => page.route('**/CreditBill/List', () => {}, { times: 1 })
  const sums = () => shop.sent('/CreditBill/Add').map(({ actualAmount }) => actualAmount)
  const openForm = async () => {
    // The list asks on the same path as the form. It has to be there before the route is set, or
    // the hold, which works once, would catch the list's question.
    await expect(row(page, '禾丰种业')).toBeVisible()
    await holdBalance()
    await row(page, '禾丰种业').getByText('新增账款').click()
  }
  await openForm()
  await fillEntry(page, '还款', '30')
  await pressTopmost(page, '保存')
  // Nothing has moved since the list was read, so the entry goes through although the balance is
  // still awaited.
  await expect.poll(sums).toEqual([30])

  await openForm()
  // The list was read at 80 + 30 = 110, and 80 are then paid out. The refund of 80 is stopped, and
  // the form shows the 30 that are left.
  await shop.control('prepaySupplier', { id: 's-2', amount: -80 })
  await fillEntry(page, '退款单', '80')
  await pressTopmost(page, '保存')
  await told(page, '账户余额有变动，请确认账款金额')
  await expect(page.locator('.field', { hasText: '账户余额' })).toHaveText(/）30\.00/)
  expect(sums()).toEqual([30])

  // Of one who is picked nothing was known before.
  await shop.open('zijin_wodezhangkuan_gys_add')
  await holdBalance()
  await page.getByText('请选择供应商').click()
  await pressTopmost(page, '禾丰种业')
  await fillEntry(page, '退款单', '10')
  await pressTopmost(page, '保存')
  // With no earlier balance to compare, the refund is sent while the question hangs.
  await expect.poll(sums).toEqual([30, -10])
})

test('namesakes are told apart, and one whom the first page of his name lacks has his own balance', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // Twelve members share a name and differ in the last two digits of their phones, 10 to 21. That
  // is more than the ten of one page.
  const members = Array.from({ length: 12 }, (_, n) => ({ memberName: '王建', phoneNumber: `137123456${10 + n}` }))
  const headers = { Authorization: `Bearer ${await shop.stored('token')}` }
  const listed = page.waitForRequest('**/CreditBill/List')
  await shop.open('memberBalances')
  // The address for adding members is made from that of a request the page sent itself, so it has
  // the same base.
  await page.request.post((await listed).url().replace('CreditBill/List', 'Member/AddList'), { headers, data: members })
  await shop.open('zijin_wodezhangkuan_vip_list')
  let answer = () => {}
  // The lookup is held until `answer` is called, so the test can see that the list is not covered
  // meanwhile.
  const held = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/GetMemberList', route => held.then(() => route.continue()))
  const lookedUp = page.waitForRequest('**/GetMemberList')
  await search(page, '王建')
  await lookedUp
  await expect(page.locator('.busy.covered')).toHaveCount(0)
  answer()
  // The tenth row brings the second page, and the last member comes from there. The 50 must land
  // on his account, not on that of a namesake from the first page.
  await row(page, '王建').nth(9).scrollIntoViewIfNeeded()
  await expect(row(page, '王建（137')).toHaveCount(12)
  await row(page, '王建').last().getByText('王建').click()
  await expect(page.getByText('账款明细')).toBeVisible()
  await pressTopmost(page, '新增账款')
  await fillEntry(page, '还款', '50')
  await pressTopmost(page, '保存')
  await expect(page.locator('.money-sums')).toContainText('50.00')
})

test('an entry leads to its document, and roles and rights bound what is offered', async ({ shop, page }) => {
  await shop.signIn()
  await shop.control('sell', { memberId: 'm-3', lines: [{ goodsId: '1000', count: 1, price: 10 }], handed: 0 })
  // The role is changed in what is stored before the page opens, and the other user data are kept
  // as they were.
  await shop.store({
    cookieUserInfo: { ...(await shop.stored('cookieUserInfo')), roleId: 'R_ERP_1007' },
    hasChain: undefined,
  })
  await shop.control('fault', { path: 'Member/GetAll', kind: 'lose' })
  await shop.open('zijin_wodezhangkuan_gys_list')
  await row(page, '周永福').getByText('新增账款').click()
  await told(page, '暂无新增连锁店会员账款的权限')
  await expect(page.getByText('看供应商')).toHaveCount(0)
  await page.getByText('周永福').click()
  await row(page, '销售欠款').click()
  await pressTopmost(page, '订单详情')
  // The entry must lead to the very sale made above, so its id is taken from the ledger.
  await expect(page).toHaveURL(new RegExp(`xiaoshoudanju_xq\\?id=${(await shop.ledger()).documents[0].id}`))

  // The right is one to add to an account from the lists: whoever picks the member himself needs none.
  await page.route('**/Member/GetAll', route => route.fulfill({ json: { code: 1, data: { isSetAccount: false } } }))
  await shop.open('zijin_wodezhangkuan_vip_add')
  await page.getByText('请选择会员', { exact: true }).click()
  await page.getByRole('button', { name: '周永福' }).click()
  await fillEntry(page, '还款', '10')
  await pressTopmost(page, '保存')
  await told(page, '会员账款新增成功')
})

test('a prepayment is not booked as cash before the store knows how it collects', async ({ shop, page }) => {
  await shop.signIn()
  let answer = () => {}
  const held = new Promise<void>(resolve => {
    answer = resolve
  })
  // The ways of paying are held back, so the first save meets a store that does not know them yet.
  await page.route('**/GetPayWayQuery', route => held.then(() => route.continue()))
  await shop.open('zijin_wodezhangkuan_vip_list')
  await row(page, '周永福').getByText('新增账款').click()
  await fillEntry(page, '预收账单', '100')
  await pressTopmost(page, '保存')
  await told(page, '正在获取收款方式')
  answer()
  await page.getByRole('radio', { name: '现金' }).click()
  await pressTopmost(page, '保存')
  await told(page, '会员账款新增成功')
  // One entry in all: the early save told the user to wait and sent nothing.
  expect(shop.sent('/CreditBill/Add')).toHaveLength(1)
})

test('the head store looks at the sale behind a branch member’s debt, and cannot cancel it', async ({ shop, page }) => {
  await shop.control('past')
  const lines = [{ goodsId: '1000', count: 1, price: 10 }]
  // The sale belongs to the branch, while the sign-in below is that of the head store.
  await shop.control('sell', { storeId: 'store-2', memberId: 'm-101', lines, handed: 0 })
  await shop.signIn()
  await shop.open('zijin_wodezhangkuan_vip_list')
  await search(page, '何秀英')
  await page.getByText('何秀英').click()
  await row(page, '销售欠款').first().click()
  // Nor while nobody knows whose member he is.
  await page.route('**/GetMemberById*', route => route.abort(), { times: 1 })
  await pressTopmost(page, '订单详情')
  await told(page, '数据提交失败，请稍后重试')
  // The abort worked once, so the same press now opens the order. Cancelling is then refused on
  // the page, and no call goes out.
  await pressTopmost(page, '订单详情')
  await pressTopmost(page, '撤销订单')
  await told(page, '主店无法操作分店单据')
  expect(shop.sent('/Cancel')).toEqual([])
})
