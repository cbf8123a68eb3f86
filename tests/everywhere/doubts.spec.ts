/*
 * Takes the forms that store something through a submission whose answer is lost, and checks that
 * a second one asks first instead of storing twice. A test fills a form, sets a fault for the path
 * just before sending, answers the notice, changes or reopens the form, and sends again. What was
 * sent and what the ledger holds are then compared, because a lost answer can belong to a booking
 * that was made. The table of deeds runs one such course for many forms; the tests after it cover
 * the ways out: sending again, having checked, cancelling, or starting anew.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { pick, send, write } from '../messages/sms'
import {
  answerDialog,
  button,
  field,
  fromMenu,
  payInCash,
  press,
  pressTopmost,
  row,
  scannerOpens,
  submitOrder,
  takeAndGoOn,
  told,
} from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * Stops at the order form without sending; the name of the default warehouse tells that the form
 * is ready.
 */
async function purchase({ page }: Shop, goods: string) {
  await takeAndGoOn(page, goods)
  await page.getByText('浙北农资批发部').click()
  await told(page, '门店仓【默认】')
}

/**
 * The kind is part of the route, so 'lingshou' opens xiaoshou_lingshou_xzhp and 'pifa' opens
 * xiaoshou_pifa_xzhp. The order is left unsent, so that a fault can be set first.
 */
async function sell(shop: Shop, goods: string, buyer: string, kind = 'lingshou') {
  const { page } = shop
  await shop.open(`xiaoshou_${kind}_xzhp`)
  await takeAndGoOn(page, goods)
  await page.getByText(buyer).click()
  await payInCash(page)
}

/**
 * The first tap opens the choice and the second picks from it. Names can stand on the page more
 * than once, hence the first match.
 */
async function changePartner(page: Page, from: string, to: string) {
  await page.getByText(from).first().click()
  await page.getByText(to).first().click()
}

/** The order reminds of it as soon as the clerk comes back from the choice. */
async function correctPartner(page: Page, from: string, to: string) {
  await changePartner(page, from, to)
  // The reminder has to be dismissed here, as it would otherwise lie over the button that sends
  // the order again.
  await answerDialog(page, '没有收到结果', '取消')
}

async function transfer(page: Page, to: string) {
  await row(page, '草甘膦水剂').getByRole('button', { name: '更多操作' }).click()
  await press(page, '转仓')
  await page.getByLabel('转入仓库：').selectOption(to)
  await page.getByLabel('转仓数量：').fill('2')
}

/**
 * One form that is sent, changed and sent again. fill must stop before sending, send has to work
 * both times, and correct must leave the form ready for the second.
 */
interface Deed {
  /**
   * Names the request twice over: for the fault that loses its answer, and for counting how often
   * it was sent.
   */
  path: string
  fill(shop: Shop): Promise<unknown>
  send(page: Page): Promise<unknown>
  /** What the clerk reads of the lost answer, and how he goes on from there. */
  told?: [text: string, answer: string]
  correct(page: Page, shop: Shop): Promise<unknown>
}

const answerLost: Deed['told'] = ['订单可能已经生成', '返回修改']

const deeds: Record<string, Deed> = {
  'a sale to another buyer': {
    path: 'RetailSalesOrder/Add',
    fill: shop => sell(shop, '草甘膦水剂', '陈大山'),
    send: submitOrder,
    told: answerLost,
    correct: page => changePartner(page, '陈大山', '孙桂芳'),
  },
  'a sale of the parts of a suit to another buyer': {
    path: 'WholeSalesOrder/Add',
    async fill(shop) {
      await shop.open('suitAdd?id=suit-1')
      await shop.page.getByText('批发销售').click()
      await changePartner(shop.page, '请选择会员', '陈大山')
    },
    send: page => pressTopmost(page, '提交订单'),
    told: answerLost,
    correct: page => changePartner(page, '陈大山', '孙桂芳'),
  },
  'a wholesale that is sold at retail': {
    path: 'SalesOrder/Add',
    // The path is the common ending of RetailSalesOrder/Add and WholeSalesOrder/Add, as this deed
    // starts as a wholesale and goes on as a retail sale.
    fill: shop => sell(shop, '草甘膦水剂', '陈大山', 'pifa'),
    send: submitOrder,
    told: answerLost,
    // Starts a whole new sale on the other form, so the doubt has to outlive the form on which it
    // arose.
    correct: (_, shop) => sell(shop, '草甘膦水剂', '陈大山'),
  },
  'a purchase from another supplier': {
    path: 'OrderPurchase/Add',
    async fill(shop) {
      await shop.open('jinhuo_wyjh_xzhp')
      await purchase(shop, '尿素')
    },
    send: page => press(page, '生成进货单'),
    correct: page => correctPartner(page, '浙北农资批发部', '禾丰种业'),
  },
  'a return to another supplier': {
    path: 'OrderPurchaseReturn/Add',
    async fill(shop) {
      const { page } = shop
      await shop.open('jinhuo_wyth_ddsp')
      await page.getByLabel('增加草甘膦水剂').click()
      await press(page, '下一步')
      await page.getByText('浙北农资批发部').click()
    },
    send: page => press(page, '生成退货单'),
    correct: page => correctPartner(page, '浙北农资批发部', '禾丰种业'),
  },
  'a repayment to another supplier': {
    path: 'CreditBill/Add',
    async fill(shop) {
      const { page } = shop
      await shop.open('zijin_wodezhangkuan_gys_add')
      await changePartner(page, '请选择供应商', '浙北农资批发部')
      await changePartner(page, '请选择账款类型', '预付账单')
      await page.getByLabel('账款金额').fill('50')
    },
    send: page => pressTopmost(page, '保存'),
    async correct(page) {
      // The choice of supplier is made without a reminder in between, so correctPartner, which
      // waits for one, does not fit here.
      await page.getByText('浙北农资批发部').click()
      await pressTopmost(page, '禾丰种业')
    },
  },
  'a transfer into another warehouse': {
    path: 'ConvertScale',
    async fill(shop) {
      const { page } = shop
      await shop.open('huopinkucun')
      await transfer(page, 'ck-2')
    },
    send: page => press(page, '确定'),
    // Opens the transfer anew with the same goods and amount, so only the warehouse differs: ck-3
    // instead of ck-2.
    correct: page => transfer(page, 'ck-3'),
  },
  'an exchange of other points': {
    path: '/ScoreExchange',
    async fill(shop) {
      const { page } = shop
      await shop.open('hygl')
      await pressTopmost(page, '操作孙桂芳')
      await pressTopmost(page, '积分兑换')
      for (const [name, text] of Object.entries({ 兑换商品: '草帽', 兑换数量: '1', 兑换积分: '50' }))
        await page.getByLabel(name).fill(text)
    },
    send: page => pressTopmost(page, '确定'),
    correct: page => page.getByLabel('兑换积分').fill('60'),
  },
  'a text to another member': {
    path: 'SendSMSWithoutParams',
    async fill(shop) {
      await write(shop, '明天到货')
      await pick(shop.page, '陈大山')
    },
    send: page => send(page, '发送人数：1 人'),
    async correct(page) {
      // Takes 陈大山 out and puts 孙桂芳 in, so the number of receivers stays at 1 and the same send
      // fits again.
      await pick(page, '陈大山', '孙桂芳')
      await answerDialog(page, '没有收到结果', '取消')
    },
  },
  'a warehouse of another name': {
    path: 'WareHouse/Add',
    async fill(shop) {
      const { page } = shop
      await shop.open('wodecangku')
      await press(page, '新增仓库')
      await page.getByLabel('仓库名称：').fill('河边仓')
    },
    send: page => press(page, '确定'),
    correct: page => page.getByLabel('仓库名称：').fill('河岸仓'),
  },
}

// A deed without its own notice expects 可能已经成功 and answers 确定.
for (const [name, { path, fill, send, told: [text, answer] = ['可能已经成功', '确定'], correct }] of Object.entries(
  deeds,
))
  test(`after a lost answer the clerk is asked about ${name}`, async ({ shop, page }) => {
    await shop.signIn()
    await fill(shop)
    // Set after the form is filled and right before sending, so that it meets the first
    // submission.
    await shop.control('fault', { path, kind: 'loseAnswer' })
    await send(page)
    await answerDialog(page, text, answer)
    await correct(page, shop)
    await send(page)
    // Either wording will do, since the forms ask differently. The count of one below shows that
    // the second submission stopped at the question.
    await expect(page.getByText(/再次提交可能重复|现在提交的是同一单吗/)).toBeVisible()
    expect(shop.sent(path)).toHaveLength(1)
  })

// Two ways in which the doubt ends: the order is given up and another buyer comes, or the sale is
// cancelled and the same buyer gets the same goods again.
for (const [when, goOn, buyer] of [
  [
    'the next customer buys',
    async (page: Page) => {
      await fromMenu(page, '放弃订单')
      await press(page, '确认')
    },
    '孙桂芳',
  ],
  [
    'it was cancelled',
    async (page: Page, shop: Shop) => {
      await shop.open('xiaoshou_xiaoshoudanju')
      await press(page, '撤销订单')
      await pressTopmost(page, '确定')
      await told(page, '撤销成功')
    },
    '陈大山',
  ],
] as const)
  test(`a sale without an answer is not asked about once ${when}`, async ({ shop, page }) => {
    await shop.signIn()
    await sell(shop, '草甘膦水剂', '陈大山')
    await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'loseAnswer' })
    await submitOrder(page)
    await answerDialog(page, ...answerLost)
    await goOn(page, shop)
    await sell(shop, '草甘膦水剂', buyer)
    await submitOrder(page)
    await told(page, '订单生成成功')
    // The first sale was booked although its answer was lost, so with the second there are two
    // documents.
    expect(await booked(shop)).toBe(2)
  })

test('a sale that the clerk calls the same is not left to be sold again to the buyer that he has corrected', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await sell(shop, '草甘膦水剂', '陈大山')
  await shop.control('fault', { path: 'RetailSalesOrder/Add', kind: 'loseAnswer' })
  await submitOrder(page)
  await answerDialog(page, ...answerLost)
  await changePartner(page, '陈大山', '孙桂芳')
  await submitOrder(page)
  // Calling it the same sale settles the first submission with its old buyer. The correction is
  // dropped, the clerk is told so, and the cart is emptied so that it cannot be sold again.
  await answerDialog(page, '现在提交的是同一单吗', '是，补交上次的')
  await answerDialog(page, '之后的修改没有保存')
  await expect(page).toHaveURL(/#\/xiaoshou_lingshou_xzhp/)
  expect(await shop.stored('xs_ls_gwc')).toEqual([])
  expect(await booked(shop)).toBe(1)
})

/**
 * Counts the documents in the ledger. Tests further up may use it too, because their bodies run
 * only after the whole module has been loaded.
 */
const booked = async (shop: Shop) => (await shop.ledger()).documents.length

test('a purchase without an answer is told on return, asked for with a line more, and settled by a check', async ({
  shop,
  page,
}) => {
  // The clock is replaced before the page loads, so that the page's own time limits obey it.
  await page.clock.install()
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await purchase(shop, '尿素')
  await shop.control('fault', { path: 'OrderPurchase/Add', kind: 'hang' })
  await press(page, '生成进货单')
  // The purchase must be in the ledger before time jumps; otherwise the page might give up on a
  // request that had not yet been booked.
  await expect.poll(() => booked(shop)).toBe(1)
  await page.clock.fastForward(30_000)
  await answerDialog(page, '进货单可能已经成功')

  // Loading anew drops what the page held in memory, so the reminder that follows has to come from
  // what the device stored.
  await page.reload()
  await answerDialog(page, '进货单（浙北农资批发部，尿素×1，￥', '取消')
  await press(page, '添加商品')
  await takeAndGoOn(page, '劳保手套')
  await answerDialog(page, '请先核对。', '取消')
  await press(page, '生成进货单')
  await answerDialog(page, '再次提交可能重复记账', '已核对，已成功')
  // The order has grown by the gloves since the lost answer, so it is not finished by the check:
  // the form stays open and asks for the booked part to be taken out.
  await answerDialog(page, '请去掉已经记账的部分')
  await expect(button(page, '生成进货单')).toBeVisible()
  expect(await booked(shop)).toBe(1)
  // The check has settled the doubt, so the record of it must be gone from the device.
  expect(await shop.stored('unsettled:doubtsstore-1')).toBeNull()

  await shop.control('fault', { path: 'OrderPurchase/Add', kind: 'gateway' })
  await press(page, '生成进货单')
  await answerDialog(page, '进货单可能已经成功')
  // Now only the amount paid differs and the goods are the same, so the check ends the order: the
  // form is left and its cart cleared, with a notice that the change was not saved.
  await field(page, '实付金额').fill('1')
  await press(page, '生成进货单')
  await answerDialog(page, '尿素×1、劳保手套×1', '已核对，已成功')
  await answerDialog(page, '之后的修改没有保存')
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp/)
  expect(await shop.stored('categoryGWC')).toBeNull()
  expect(await booked(shop)).toBe(2)
})

test('a device that could not remember a purchase says so, and sends nothing', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await page.evaluate(() => {
    // Fills the storage from 4194304 characters down to 1, halving each time. A piece that does
    // not fit throws and is skipped, and smaller ones then take up the rest. It runs after signing
    // in and opening the form, which may need to store something themselves.
    for (let size = 2 ** 22; size >= 1; size /= 2)
      try {
        localStorage.setItem(`filler${size}`, ' '.repeat(size))
      } catch {}
  })
  await purchase(shop, '尿素')
  await press(page, '生成进货单')
  await answerDialog(page, '存储空间已满')
  // Nothing may be sent that could not be noted first, or a lost answer would leave no trace to
  // ask about.
  expect(await booked(shop)).toBe(0)
})

test('an entry in doubt is asked for on the other form too', async ({ shop, page }) => {
  // Serves both forms, since they name their fields alike; the member is chosen outside it, as the
  // ways to him differ.
  async function enterRefund() {
    await page.getByText('请选择账款类型', { exact: true }).first().click()
    await pressTopmost(page, '退款单')
    await page.getByLabel('账款金额').fill('50')
    await pressTopmost(page, '保存')
  }
  await shop.signIn()
  await shop.open('zijin_wodezhangkuan_vip_add')
  await page.getByText('请选择会员', { exact: true }).click()
  await page.getByRole('button', { name: '吴老三' }).click()
  await shop.control('fault', { path: 'CreditBill/Add', kind: 'loseAnswer' })
  await enterRefund()
  await answerDialog(page, '可能已经成功')

  await shop.open('zijin_wodezhangkuan_vip_list')
  await page.getByText('吴老三').click()
  await pressTopmost(page, '新增账款')
  await enterRefund()
  // A refund of 50 is shown with a minus, and the question names member, kind and amount, so the
  // entry is recognised although it was made on the other form.
  await answerDialog(page, '吴老三的退款单（￥-50.00）', '已核对，已成功')
  expect(shop.sent('/CreditBill/Add')).toHaveLength(1)
})

test('a new goods that was changed after a lost answer is not reported as saved', async ({ shop, page }) => {
  await shop.signIn()
  const menu: { name: string }[] = await shop.stored('menuAllList')
  await shop.store({ menuAllList: menu.filter(top => top.name !== '设置') })
  await shop.open('jinhuo_wyjh_tjjhsp')
  await page.getByText('其他', { exact: true }).click()
  await page.getByPlaceholder('请输入商标名').fill('遮阳网')
  const typed = { 商品类型: '网具', 规格: '100', 规格单位: '米', 进货价: '8', 零售价: '12.5' }
  await page.getByPlaceholder('请输入条形码').fill('6900000000017')
  await page.getByLabel('1级包装单位').selectOption('件')
  for (const [name, text] of Object.entries(typed)) await field(page, name).fill(text)
  await shop.control('fault', { path: 'GoodsAdd', kind: 'loseAnswer' })
  await press(page, '保存')
  await answerDialog(page, '可能已经成功')
  await field(page, '进货价').fill('9')
  await press(page, '保存')
  await answerDialog(page, '现在提交的是同一单吗', '是，补交上次的')
  await answerDialog(page, '之后的修改没有保存')
  const [first, second] = shop.sent('/GoodsAdd')
  // Sending the last one again must repeat the first request unchanged, with the purchase price of
  // 8 and not the 9 typed since.
  expect(second).toEqual(first)
})

test('a new suit that was found stored ends its form, unless that was changed since', async ({ shop, page }) => {
  async function saveUnanswered() {
    await shop.control('fault', { path: 'Suit/Add', kind: 'loseAnswer' })
    await pressTopmost(page, '保存')
    await answerDialog(page, '可能已经成功')
  }
  // Sends nothing: the press brings up the question, and the answer says that the suit was found
  // stored.
  async function findStored() {
    await pressTopmost(page, '保存')
    await answerDialog(page, '再次提交可能重复保存', '已核对，已成功')
  }
  await shop.signIn()
  await shop.open('xinzengtaozhuang')
  await takeAndGoOn(page, '劳保手套')
  await page.getByLabel('套装名').fill('手套装')
  await saveUnanswered()
  // The label is changed after the lost answer, so what is stored differs from the form, and the
  // form must stay open. In the second round nothing is changed, and the form ends.
  await field(page, '标签名').fill('劳保')
  await findStored()
  await answerDialog(page, '不完全相同')
  await saveUnanswered()
  await findStored()
  await expect(page).toHaveURL(/compositeGoodsManage/)
  // Only the two unanswered saves went out; the two presses that ended in a check added none.
  expect(shop.sent('/Suit/Add')).toHaveLength(2)
})

test('a new warehouse, role or kind of income whose answer was lost is not stored a second time', async ({
  shop,
  page,
}) => {
  // Presses the same button twice around a lost answer. The second press must stop at the
  // question, and saying that it was stored has to close the matter without another request.
  async function saveTwice(path: string, ok: string, name: string) {
    await shop.control('fault', { path, kind: 'loseAnswer' })
    await press(page, ok)
    await answerDialog(page, `${name}可能已经成功`)
    await press(page, ok)
    await answerDialog(page, '再次提交可能重复保存', '已核对，已成功')
    expect(shop.sent(path)).toHaveLength(1)
  }
  await shop.signIn()
  await shop.open('wodecangku')
  await press(page, '新增仓库')
  await page.getByLabel('仓库名称：').fill('河边仓')
  await saveTwice('/WareHouse/Add', '确定', '仓库“河边仓”')
  // The list has to be read again after the check: the new warehouse is counted although its
  // answer never arrived.
  await expect(page.getByText('共 4 个仓库')).toBeVisible()
  await expect(page.getByLabel('仓库名称：')).toBeHidden()

  await shop.open('scanReceive_type')
  await press(page, '新增类型')
  await page.getByLabel('名称').fill('测土配方')
  await saveTwice('/StoreInCome/AddIncomeType', '确定', '收款类型“测土配方”')
  await expect(row(page, '测土配方')).toHaveCount(1)

  await shop.open('xitongshezhi_jiaoseguanli')
  await press(page, '新增角色')
  await page.getByLabel('角色名称').fill('盘点员')
  await page.getByText('库存表', { exact: true }).click()
  await saveTwice('/Role/AddRole', '保存', '角色“盘点员”')
  // Exactly one entry rules out both a missing role and one stored twice.
  await expect(page.getByRole('listitem').filter({ hasText: '盘点员' })).toHaveCount(1)
})

test.describe(() => {
  test.use({ device: 'phone' })

  test('a prepayment by code stays in sight, and is not entered again on the form that takes no code', async ({
    shop,
    page,
  }) => {
    async function fillPrepayment() {
      await page.getByText('请选择账款类型', { exact: true }).first().click()
      await pressTopmost(page, '预收账单')
      await page.getByLabel('账款金额').fill('50')
    }
    // Must come before signing in, so that the page starts with the replaced clock.
    await page.clock.install()
    await shop.signIn()
    await shop.open('zijin_wodezhangkuan_vip_list')
    await page.getByText('吴老三').click()
    await pressTopmost(page, '新增账款')
    await fillPrepayment()
    await told(page, '在线收款')
    // Set before the code is scanned: the customer's payment goes through, and it is the entry of
    // the bill that stays without an answer.
    await shop.control('fault', { path: 'CreditBill/Add', kind: 'loseAnswer' })
    await pressTopmost(page, '保存')
    await answerDialog(page, '请扫码收款')
    await scannerOpens(page)
    await shop.scans(paymentCodes.paid)
    await told(page, '用户正在支付')
    await shop.passes(12_000)
    await answerDialog(page, '账单可能已经生成')
    await shop.open('index')
    // The doubt is shown on the start page too, so leaving the form does not hide money that was
    // taken but not entered.
    await told(page, '已收款，待入账')

    await shop.open('zijin_wodezhangkuan_vip_add')
    await answerDialog(page, '账单可能已经生成', '取消')
    await page.getByText('请选择会员', { exact: true }).click()
    await page.getByRole('button', { name: '吴老三' }).click()
    await fillPrepayment()
    await pressTopmost(page, '保存')
    // This form offers no code, so the answer may only enter the bill and must not charge the
    // customer a second time.
    await answerDialog(page, '现在提交的是同一笔吗', '是，只记账不再扣款')
    await told(page, '会员账款新增成功')
    // Two forms and two submissions, but one prepayment in the accounts.
    expect((await shop.ledger()).accountEntries).toHaveLength(1)
  })
})
