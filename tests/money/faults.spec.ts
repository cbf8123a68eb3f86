/** Money outside a sale, with each of its requests failed in turn: it is taken once and booked once. */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { answerDialog, narrow, plus, press, pressTopmost, scannerOpens, told } from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * Expands paths in the order given and, within a path, as lose, refuse, loseAnswer, so two paths
 * make six faults. The tests below use a fault's position as the number of rounds already done, so
 * what they expect of the ledger depends on this order.
 */
const everyFault = (...paths: string[]) =>
  paths.flatMap(path => (['lose', 'refuse', 'loseAnswer'] as const).map(kind => ({ path, kind })))

/**
 * Polls until the ledger lists no fault, which means a request has met the one that was set. Going
 * on earlier could let the retry run into the fault meant for the first request.
 */
const faultIsMet = (shop: Shop) => expect.poll(async () => (await shop.ledger()).faults).toEqual([])

test.use({ device: 'desktopTerminal' })
// The clock is installed before sign-in, so the pages run on it from their first load and minutes
// of waiting need not be sat through.
test.beforeEach(async ({ shop, page }) => {
  test.slow()
  await page.clock.install()
  await shop.signIn()
})

/**
 * Each entry pairs a page's request with the ledger list it must fill. `start` runs once for a
 * test, `fill` once for every round. The amount 0.29 is chosen with care: 0.29 * 100 is
 * 28.999999999999996 in floating point, so cutting instead of rounding would charge 28 fen.
 */
const collections = [
  {
    name: 'an income',
    url: 'StoreInCome/Add',
    books: 'incomes',
    confirm: '确定',
    async start(shop: Shop) {
      // Listening starts before the page opens, as the answer could otherwise arrive unheard.
      const payWays = shop.page.waitForResponse(/GetPayWayQuery/)
      await shop.open('scanReceive')
      await (await payWays).finished()
      await narrow(shop.page, () => expect(shop.page.getByLabel('收款类型')).toContainText('飞防作业'))
    },
    async fill(page: Page) {
      await press(page, '新增收款')
      await page.getByRole('button', { name: /收款类型/ }).click()
      await page.getByRole('radiogroup').getByText('飞防作业').click()
      await pressTopmost(page, '确定')
      await page.getByPlaceholder('请输入收款金额').fill('0.29')
    },
  },
  {
    name: 'a prepayment',
    url: 'CreditBill/Add',
    books: 'accountEntries',
    confirm: '保存',
    async start(shop: Shop) {
      await shop.open('zijin_wodezhangkuan_vip_list')
      await shop.page.getByText('吴老三').click()
    },
    async fill(page: Page) {
      await press(page, '新增账款')
      await page.getByText('请选择账款类型', { exact: true }).click()
      await pressTopmost(page, '预收账单')
      await page.getByPlaceholder('请输入金额').fill('0.29')
      await told(page, '在线收款')
    },
  },
] as const

for (const { name, url, books, confirm, start, fill } of collections)
  test(`${name} is charged and booked once`, async ({ shop, page }) => {
    const waiting = page.getByText('用户正在支付')
    async function scan() {
      await pressTopmost(page, confirm)
      await answerDialog(page, '请扫码收款')
      await scannerOpens(page)
      await shop.scans(paymentCodes.paid)
    }
    /** Four questions: one may fail, and the customer has paid by the third. */
    async function waitEnds(milliseconds = 12_000) {
      await expect(waiting).toBeVisible()
      await shop.passes(milliseconds)
      await expect(waiting).toBeHidden()
    }

    await start(shop)
    // All nine faults share one test and one ledger, so a double charge or a missing booking in
    // one round also upsets the counts of the later ones.
    for (const [round, fault] of everyFault('UnifiedOrderResult', 'PayOrderQuery', url).entries())
      await test.step(`${fault.path}: ${fault.kind}`, async () => {
        await fill(page)
        await shop.control('fault', fault)
        await scan()
        // An order that was lost or refused has charged nothing, so a second scan is needed. A
        // lost request looks unanswered to the page, which waits over two minutes before giving
        // up; a refusal is told at once. With loseAnswer the order exists, and the ordinary wait
        // finds it paid.
        if (fault.path === 'UnifiedOrderResult' && fault.kind !== 'loseAnswer') {
          if (fault.kind === 'lose') await waitEnds(126_000)
          else await told(page, '下单失败')
          await scan()
        }
        await waitEnds()
        // Here the money is in and only the booking failed. The page can't tell a lost request
        // from a lost answer, so both get the "may exist" wording. Confirming again must book
        // without another scan.
        if (fault.path === url) {
          await answerDialog(page, fault.kind === 'refuse' ? '账单没有提交成功' : '账单可能已经生成')
          await pressTopmost(page, confirm)
        }
        await expect(page.getByPlaceholder(/金额/)).toBeHidden()
        const ledger = await shop.ledger()
        expect(ledger.faults).toEqual([])
        // Matching an array also checks its length: round 2 expects exactly three paid collections
        // of 29 fen.
        expect(ledger.collections).toMatchObject(Array(round + 1).fill({ state: 'paid', fen: 29 }))
        // Bookings carry the ids of their collections in the same order, which ties each payment
        // to one entry.
        expect(ledger[books]).toMatchObject(ledger.collections.map(({ id }) => ({ id, amount: 0.29 })))
        expect(await shop.stored('unsettled:collectionsstore-1')).toBeNull()
      })
  })

test('score is bought once', async ({ shop, page }) => {
  for (const [round, fault] of everyFault('ERPTransactionPay', 'getPayGoodsOrder').entries())
    await test.step(`${fault.path}: ${fault.kind}`, async () => {
      const loads = [/PayGoodsList/, /QueryChargePayWay/].map(path => page.waitForResponse(path))
      await shop.open('recharge')
      for (const load of loads) await (await load).finished()
      await told(page, String(2000 + round * 1000))
      await shop.control('fault', fault)
      await press(page, '立即充值')
      // A failed order is pressed again, making two requests in each of three rounds; the three
      // rounds with a failed question send one each, hence nine at the end.
      if (fault.path === 'ERPTransactionPay') {
        await faultIsMet(shop)
        await press(page, '立即充值')
      }
      await told(page, '等待用户支付')
      await shop.control('payNow')
      await shop.passes(3000)
      if (fault.path === 'getPayGoodsOrder') {
        await faultIsMet(shop)
        await shop.passes(3000)
      }
      await expect(page.getByRole('listitem')).toHaveText(Array(round + 1).fill(/充值\+1000 积分/))
      await expect(page.getByText('等待用户支付')).toBeHidden()
    })
  // Of each order that failed a second one was placed; a question that failed placed none.
  expect(shop.sent('/ERPTransactionPay')).toHaveLength(9)
})

test('a member pays for an exchange in the mall once', async ({ shop, page }) => {
  async function confirmByCode() {
    await page.getByLabel('验证码').fill('1234')
    await pressTopmost(page, '确定')
  }
  async function sendCode() {
    await press(page, '立即兑换')
    const sending = page.waitForRequest(/SendPhoneMsg/)
    await press(page, '点击发送')
    // `response()` gives null for a request that failed, so this wait ends for a lost message as
    // well.
    await (await sending).response()
  }

  await shop.open('scoreGoodsManage')
  // The lost answer comes last: it leaves the member's next exchange in doubt.
  for (const [round, fault] of everyFault('SendPhoneMsg', 'ExchangeGoodsAdd').entries())
    await test.step(`${fault.path}: ${fault.kind}`, async () => {
      // Each round spends 50 points: round 3 starts at 2850 and must end at 2800.
      const score = 3000 - round * 50
      await told(page, `孙桂芳 剩余积分：${score}`)
      await plus(page, '防护口罩').click()
      await press(page, '下一步')
      await shop.control('fault', fault)
      await sendCode()
      if (fault.path === 'SendPhoneMsg') {
        await pressTopmost(page, '取消')
        await sendCode()
      }
      await confirmByCode()
      if (fault.path === 'ExchangeGoodsAdd') {
        await faultIsMet(shop)
        if (fault.kind !== 'refuse') await answerDialog(page, '积分兑换可能已经成功')
        // Only a lost answer means that the exchange was made, so only then is the score already
        // 50 lower before the retry.
        const isMade = fault.kind === 'loseAnswer'
        await expect(page.locator('.page-body')).toContainText(`会员平台积分${isMade ? score - 50 : score}`)
        // The doubt must outlast a reload, or the next confirmation would spend the points again
        // without asking.
        if (isMade) await page.reload()
        await press(page, '立即兑换')
        await confirmByCode()
        if (fault.kind !== 'refuse')
          await answerDialog(page, '再次提交可能重复记账', isMade ? '已核对，已成功' : '仍要提交')
        if (isMade) await told(page, '已核对，没有再次提交')
      }
      await told(page, `孙桂芳 剩余积分：${score - 50}`)
      await expect(page.getByRole('button', { name: '下一步' })).toBeDisabled()
      expect((await shop.ledger()).mallOrders).toHaveLength(round + 1)
    })
})
