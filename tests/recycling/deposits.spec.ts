/*
 * Pays deposits back for returned packaging and checks that each refund is booked once and
 * followed by one collection order. `openPicker` sells goods with deposits first, so that there is
 * something to pay back; the tests then fill the cart, choose a member and submit, and compare the
 * balance in `heldBy` with the orders in `orders`. A refund goes out first and its collection
 * order after it; when the latter gets lost, it waits under `OWED` in the browser's storage and is
 * sent again later. Both device kinds and the real-name mode have tests of their own.
 */
import type { Page } from '@playwright/test'
import {
  answerDialog,
  button,
  field,
  goBack,
  narrow,
  plus,
  press,
  pressTopmost,
  row,
  search,
  submitOrder,
  told,
  topmost,
} from '../screen'
import { expect, type Shop, test } from '../shop'
import { openPoint } from './recycling'

/**
 * Goods 1000 and 1010 in the prepared sales and in the request bodies.
 */
const [HERBICIDE, OTHER] = ['草甘膦水剂', '草铵膦可溶液剂']
/**
 * Holds the refunds whose collection order has not been confirmed. The key is absent, and reads as
 * null, when none is owed.
 */
const OWED = 'unsettled:depositPackagingstore-1'
const refunds = (shop: Shop) => shop.sent('/OrderDeposit/Add')
const heldBy = async (shop: Shop) => (await shop.ledger()).members.find(({ id }) => id === 'm-1')!.depositAmount
const orders = async (shop: Shop) => (await shop.ledger()).recyclingOrders

/** 陈大山 has bought five bottles at each of these deposits. */
async function openPicker(shop: Shop, paid = [2]) {
  // The deposits must be set and the sales made before the page opens, since it loads both. With
  // `paid` as [2] the member holds 5 × 2 = 10; with [2, 2.5] it is 22.5.
  await shop.control('deposits', { 1000: 2, 1010: 3 })
  for (const deposit of paid) {
    const lines = [{ goodsId: '1000', count: 5, price: 14, deposit }]
    await shop.control('sell', { memberId: 'm-1', lines, deposit: 5 * deposit })
  }
  await openPoint(shop)
  await shop.open('yajin_xzhp')
}

async function typeLine(page: Page, label: RegExp, text: string) {
  // Looks only in the topmost dialog, because fields of the same name can lie on the page beneath
  // it.
  const input = topmost(page).getByRole('textbox', { name: label })
  await input.click()
  await input.fill(text)
}

/**
 * Stops short of submitting, with one bottle at a deposit of 2 in the cart, which is the amount
 * that the sums in the longer tests go by.
 */
async function toCheckout(page: Page) {
  await plus(page, HERBICIDE).click()
  await press(page, '下一步')
  await page.getByRole('button', { name: '陈大山' }).click()
  await expect(field(page, '实退押金')).toBeVisible()
}

test.describe('at a terminal', () => {
  test.use({ device: 'desktopTerminal' })

  test('a deposit is paid back, printed, found in the flow and revoked', async ({ shop, page }) => {
    await test.step('the picker keeps its cart when the clerk stays', async () => {
      await openPicker(shop)
      await plus(page, HERBICIDE).click()
      await page.getByText('押金单据').click()
      await answerDialog(page, '确定要放弃订单吗？', '取消')
      expect(await shop.stored('yajin_gwc')).toMatchObject([{ id: '1000', selectCount: 1 }])
    })

    await test.step('no more than the member has paid goes back', async () => {
      await press(page, '下一步')
      await expect(page.getByRole('listitem')).toHaveText([/\[匿名\]/, /陈大山10\.00/])
      await page.getByRole('button', { name: '陈大山' }).click()
      // One cent above the 10.00 that the member holds, the smallest amount to be refused.
      await field(page, '实退押金').fill('10.01')
      await submitOrder(page)
      await told(page, '实退押金不能大于所选择会员总押金')
    })

    await test.step('a changed cart replaces the typed amount', async () => {
      // A scan leads through the picker's dialog and back; the changed cart replaces what was typed.
      await shop.store({ QRLimit: true })
      await page.route('**/UUIDByUrl', route => route.fulfill({ json: { code: 1, data: { uuiD11: 'guid-1010' } } }))
      await shop.scans(`http://trace.demo/q?c=${'666'.padStart(32, '0')}`)
      // The warning does not stop the return: the dialog still takes this bottle's deposit.
      await told(page, '已经被列入黑名单')
      await typeLine(page, /押金/, '0')
      await press(page, '确定')
      await told(page, '请输入正确的押金!')
      // Less than the usual deposit of 3 is allowed, only zero is not.
      await typeLine(page, /押金/, '1.5')
      await press(page, '确定')
      await press(page, '下一步')
      // One bottle at 2 and one at 1.5 make 3.50.
      await expect(field(page, '实退押金')).toHaveValue('3.50')
      await field(page, '实退押金').fill('1')
      await row(page, HERBICIDE).getByRole('button').first().click()
      await typeLine(page, /数量/, '2.5')
      await press(page, '是')
      // 2.5 × 2 + 1.5 = 6.50, and the typed 1 has given way to it.
      await expect(field(page, '实退押金')).toHaveValue('6.50')
      await field(page, '实退押金').fill('7')
      await page.getByRole('button', { name: '剩余押金' }).click()
      await told(page, '[匿名]')
      // Looking at the members and returning without a choice must keep the typed 7, which is 0.50
      // above the 6.50 due.
      await goBack(page)
      await told(page, '实退（多退 0.50 元）')
      await submitOrder(page)
      await told(page, '订单生成成功')
      await expect(button(page, '下一步')).toBeDisabled()
    })

    await test.step('the refund and its collection order are sent', async () => {
      // The `id` is made anew for each refund, so it is split off here and compared below, where
      // the collection order has to bear the same one.
      const [{ id, ...sent }] = refunds(shop)
      expect(sent).toMatchObject({
        ...{ storeMemberId: 'm-1', totalAmount: '6.50', actualAmount: '7' },
        depositGoods: [
          { goodsId: '1000', quantity: '2.500', deposit: 2, depositAmount: 5 },
          { goodsId: '1010', quantity: 1, deposit: 1.5 },
        ],
      })
      await expect.poll(() => orders(shop)).toMatchObject([{ id, giver: '陈大山', actualTotalFee: 0 }])
      // The 7 actually paid counts, not the 6.50 due: 10 − 7 = 3.
      expect(await heldBy(shop)).toBe(3)
    })

    await test.step('it is found in the flow, and printed', async () => {
      await page.getByText('押金流水').click()
      await expect(row(page, '收押金')).toContainText('10.00')
      const menuAllList: { id: string }[] = await shop.stored('menuAllList')
      // With this menu entry disabled, a click on the deposit taken in must not lead away from the
      // flow. The stored list is kept aside and put back before the refund is opened.
      await shop.store({ menuAllList: menuAllList.map(top => ({ ...top, disabled: top.id === 'R_ERP_1005' })) })
      await row(page, '收押金').getByText('陈大山').click()
      await expect(page).toHaveURL(/yajin_liushui/)
      await shop.store({ menuAllList })
      await row(page, '退押金').getByText('陈大山').click()
      await press(page, '打印')
      // The `s` flag lets the dot cross the line breaks of the receipt.
      await expect.poll(shop.printed).toEqual([expect.stringMatching(new RegExp(`退押金小票.*${OTHER}.*7\\.00`, 's'))])
      // Opened from the flow, the refund can be printed but not revoked; that takes the way
      // through the documents.
      await expect(button(page, '撤销订单')).toHaveCount(0)
    })

    await test.step('it is revoked', async () => {
      await goBack(page)
      await page.getByText('押金单据').click()
      await row(page, '应退 6.50').getByText('陈大山').click()
      await told(page, '退款时间')
      await press(page, '撤销订单')
      await answerDialog(page, '确定要撤销该订单吗？')
      await told(page, '撤销成功')
      await expect(page).toHaveURL(/yajin_danju/)
      // Revoking gives the 7 back to the balance and also removes the collection order.
      expect([await heldBy(shop), await orders(shop)]).toEqual([10, []])
    })
  })
})

test.describe('with a scanner', () => {
  test.use({ device: 'phone' })

  test('each empty bottle that is scanned gets its deposit back', async ({ shop, page }) => {
    // Set before the picker opens, so that its goods are still loading when the first bottle is
    // scanned.
    await shop.control('fault', { path: 'GetGoodsInfoAll', kind: 'delay', milliseconds: 2000 })
    await openPicker(shop)
    // Pads the number to 32 characters, so each bottle has its own code while the route below
    // resolves all of them to the same goods.
    const label = (bottle: string) => `http://trace.demo/q?c=${bottle.padStart(32, '0')}`
    await page.route('**/UUIDByUrl', route => route.fulfill({ json: { code: 1, data: { uuiD11: 'guid-1000' } } }))
    const count = topmost(page).getByRole('textbox', { name: /数量/ })
    // The first is read while the goods are on their way.
    await expect(page.locator('.busy.covered')).toBeVisible()
    // Scanned too early to be resolved, it must be kept and counted once the goods are there.
    await shop.scans(label('1'))
    await expect(count).toHaveValue('1')
    await shop.scans('6999999999999')
    await told(page, '未识别该二维码')
    // Two more come while the first is asked for, one of them read twice.
    for (const bottle of ['2', '3', '3']) await shop.scans(label(bottle))
    await press(page, '确定')
    // Bottles 1, 2 and 3 make three; the second reading of 3 adds nothing.
    await expect(count).toHaveValue('3')
    await shop.scans(label('3'))
    await press(page, '确定')
    // One confirmation closes the dialog, so a bottle read again must not have opened a second one
    // behind it.
    await expect(count).toBeHidden()
    // Bottles stay known after the dialog is confirmed, so this one opens it with the count
    // unchanged.
    await shop.scans(label('2'))
    await expect(count).toHaveValue('3')
    await press(page, '确定')
    await press(page, '下一步')
    await page.getByRole('button', { name: '陈大山' }).click()
    // Three bottles at 2 each.
    await expect(field(page, '实退押金')).toHaveValue('6.00')

    // At the checkout too, a scan is of one more, but for a bottle that has been counted.
    await shop.scans(label('4'))
    await expect(count).toHaveValue('4')
    await press(page, '确定')
    await press(page, '下一步')
    await expect(field(page, '实退押金')).toHaveValue('8.00')
    await shop.scans(label('4'))
    await expect(count).toHaveValue('4')
  })

  test('a bottle that was sold at two deposits is one more of the one that is tapped', async ({ shop, page }) => {
    await shop.control('policies', { on: ['R_ERP_1034005'] })
    await openPicker(shop, [2, 2.5])
    await page.route('**/UUIDByUrl', route => route.fulfill({ json: { code: 1, data: { uuiD11: 'guid-1000' } } }))
    await told(page, '名称：陈大山')
    for (const bottle of ['1', '2']) {
      // Emptied first, because otherwise the text left by the previous scan would satisfy the
      // check below before the new scan has worked.
      await page.getByRole('searchbox').fill('')
      await shop.scans(`http://trace.demo/q?c=${bottle.padStart(32, '0')}`)
      // The scan cannot tell which of the two deposits applies, so it narrows the list and leaves
      // the choice to a tap.
      await expect(page.getByRole('searchbox')).toHaveValue('guid-1000')
      await row(page, '2.50').getByText(HERBICIDE).click()
      // The bottles are numbered from 1, so the number is also the count expected after each.
      await expect(topmost(page).getByRole('textbox')).toHaveValue(bottle)
      await press(page, '确定')
    }
  })
})

test('in real-name mode a member gets back what he paid, line by line', async ({ shop, page }) => {
  await shop.control('policies', { on: ['R_ERP_1034005'] })
  // Two bottles at 3 would be 6, but she paid 4, so her balance covers one of them and not both.
  await shop.control('sell', {
    memberId: 'm-2',
    lines: [{ goodsId: '1010', count: 2, price: 36, deposit: 3 }],
    deposit: 4,
  })
  await openPicker(shop, [2, 2.5])
  const chooseMember = async (name: string) => {
    await page.locator('.choice-bar').click()
    await page.getByRole('listitem').getByText(`名称：${name}`).click()
  }
  // 5 × 2 + 5 × 2.5 = 22.5.
  await told(page, '名称：陈大山 剩余押金：22.5 元')
  // Put into his cart before the member is changed; it must not turn up in hers.
  await row(page, '2.00').getByLabel(`增加${HERBICIDE}`).click()

  // She was let off a part of her deposit.
  await chooseMember('孙桂芳')
  await plus(page, OTHER).click()
  await plus(page, OTHER).click()
  await press(page, '下一步')
  // Her two bottles come to 6 against the 4 she holds.
  await told(page, '会员押金不足，请重新选择商品')
  await page.reload()
  await told(page, '名称：孙桂芳')
  // Member and cart survive the reload, and the line chosen for the other member is gone.
  expect(await shop.stored('yajin_gwc')).toMatchObject([{ id: '1010', selectCount: 2 }])

  await chooseMember('陈大山')
  await row(page, '2.00').getByLabel(`增加${HERBICIDE}`).click()
  await row(page, '2.50').getByText(HERBICIDE).click()
  // The deposit is what was paid, so the dialog offers the quantity alone.
  await expect(topmost(page).getByRole('textbox')).toHaveCount(1)
  // More than the five he bought at this deposit; the request below shows it cut to 5.
  await typeLine(page, /数量/, '9')
  await press(page, '确定')
  await press(page, '下一步')
  await submitOrder(page)
  // 22.5 − 1 × 2 − 5 × 2.5 = 8, and the lot at 2.50, now used up, leaves the list.
  await told(page, '名称：陈大山 剩余押金：8 元')
  await expect(page.getByRole('listitem').filter({ hasText: '可退' })).toHaveText([/可退：4瓶.*2\.00/])
  expect(refunds(shop)[0].depositGoods).toMatchObject([
    { quantity: 1, deposit: 2 },
    { quantity: 5, deposit: 2.5 },
  ])
})

test('whichever request or answer is lost, a refund is paid once and has one collection order', async ({
  shop,
  page,
}) => {
  const lose = (path: string, kind: string) => shop.control('fault', { path, kind })
  const reopen = async () => {
    await page.getByText('押金单据').click()
    await expect(page).toHaveURL(/yajin_danju/)
    await shop.open('yajin_xzhp')
  }
  await openPicker(shop)
  await toCheckout(page)
  // First the request itself is lost, then its answer. The page cannot tell the two apart and must
  // say the same, yet one refund of one bottle is booked in the end.
  for (const kind of ['lose', 'loseAnswer']) {
    await lose('OrderDeposit/Add', kind)
    await submitOrder(page)
    await answerDialog(page, '可能已经成功')
  }
  // Corrected since, it is still the first one that stands, and whose packaging is recorded.
  await row(page, HERBICIDE).getByRole('button').first().click()
  await typeLine(page, /数量/, '2')
  await press(page, '是')
  // Without this list the collection order cannot be made up, so it has to be owed although the
  // refund is settled.
  await lose('SpecUnitListYJ', 'lose')
  await submitOrder(page)
  await press(page, '是，补交上次的')
  await answerDialog(page, '之后的修改没有保存')
  await answerDialog(page, '会自动补交')
  // These wait for the later openings, and each one spoils an attempt: the refund cannot be read,
  // then the order is lost, then its answer.
  await lose('OrderDeposit/Get', 'refuse')
  await lose('SWOrderPurchase/Add', 'lose')
  await lose('SWOrderPurchase/Add', 'loseAnswer')
  // Each opening sends it again, and passes over it while it is still on its way.
  await expect(async () => {
    await reopen()
    // Kept short, so that `toPass` soon opens the picker again while an order is still owed.
    await expect.poll(() => shop.stored(OWED), { timeout: 2000 }).toBe(null)
  }).toPass()
  // Lost, answer lost, accepted. The attempt at which the refund could not be read never came to
  // send an order.
  expect(shop.sent('/SWOrderPurchase/Add')).toHaveLength(3)
  // One bottle was paid, 10 − 2 = 8, and the later correction to two has reached neither the
  // balance nor the order.
  expect([await heldBy(shop), await orders(shop)]).toMatchObject([8, [{ lines: [{ quantity: 1 }] }]])

  // One that is found booked is never sent again, and gets its order all the same.
  await toCheckout(page)
  // A colleague has paid a part out meanwhile.
  const sent = refunds(shop).length
  const member = { code: 1, data: { depositAmount: 1 } }
  // The page asks for the balance again at submitting and gets 1, less than the 2 to be refunded,
  // so it must stop before sending. The route lasts once, and choosing the member again brings
  // back the real 8.00.
  await page.route('**/GetMemberById*', route => route.fulfill({ json: member }), { times: 1 })
  await submitOrder(page)
  await told(page, '实退押金不能大于所选择会员总押金')
  await told(page, '剩余押金：1.00 元')
  expect(refunds(shop)).toHaveLength(sent)
  await page.getByRole('button', { name: '剩余押金' }).click()
  await page.getByRole('button', { name: '陈大山' }).click()
  await told(page, '剩余押金：8.00 元')
  await lose('OrderDeposit/Add', 'loseAnswer')
  await submitOrder(page)
  await told(page, '可能已经成功')
  // The open question outlasts the reload. Confirming the success books nothing more, but it still
  // has to bring the collection order.
  await page.reload()
  await press(page, '已核对，已成功')
  await expect.poll(() => orders(shop)).toHaveLength(2)
  // 8 − 2 = 6: the unheard refund was paid once.
  expect(await heldBy(shop)).toBe(6)

  // Under another name it is still the same refund.
  await toCheckout(page)
  await lose('OrderDeposit/Add', 'gateway')
  await submitOrder(page)
  await answerDialog(page, '可能已经成功')
  await page.getByRole('button', { name: '剩余押金' }).click()
  // Choosing another member does not make a new refund while the last one is in doubt. Cancelling
  // sends nothing, and submitting asks again.
  await page.getByRole('button', { name: '[匿名]' }).click()
  await answerDialog(page, '请先核对', '取消')
  await submitOrder(page)
  await press(page, '是，补交上次的')
  await answerDialog(page, '之后的修改没有保存')
  await expect.poll(() => orders(shop)).toHaveLength(3)
  // Three refunds and three collection orders, although more requests than that were sent.
  expect((await shop.ledger()).depositRefunds).toHaveLength(3)

  // However many refunds there were, one step back leaves their picker.
  await page.goBack()
  await expect(page).toHaveURL(/yajin_danju/)
  await shop.open('yajin_xzhp')
  await plus(page, HERBICIDE).click()
  await page.goBack()
  await answerDialog(page, '确定要放弃订单吗？', '放弃')
  await expect(page).toHaveURL(/index/)
  await shop.open('yajin_xzhp')
  // Giving the order up must empty the stored cart, or this picker would open with the bottle in
  // it.
  await expect(button(page, '下一步')).toBeDisabled()
})

test('a store that is no recycling point is told so once, and no order is sent for ever', async ({ shop, page }) => {
  async function refund() {
    await plus(page, HERBICIDE).click()
    await press(page, '下一步')
    await page.getByRole('button', { name: '[匿名]' }).click()
    await submitOrder(page)
    await expect(button(page, '下一步')).toBeDisabled()
  }
  await shop.control('deposits', { 1000: 2 })
  await shop.signIn()
  await shop.open('yajin_xzhp')
  await refund()
  await answerDialog(page, '以后不再提示')
  // The wait has to begin before the refund that causes the answer. The second refund runs to its
  // end with no dialog to answer.
  await Promise.all([page.waitForResponse(/GetByUserId/), refund()])

  // A point is told of every refusal.
  await shop.control('recyclingPoint')
  // A refusal is final: it is reported, and the order is not kept for another attempt as a lost
  // one would be.
  await shop.control('fault', { path: 'SWOrderPurchase/Add', kind: 'refuse', msg: '回收点已停用' })
  await refund()
  await answerDialog(page, '没有生成：回收点已停用')
  // Three refunds have brought one request each, without a repetition.
  expect([shop.sent('/SWOrderPurchase/Add').length, await shop.stored(OWED)]).toEqual([3, null])

  await page.route('**/SWOrderPurchase/Add', route => route.abort())
  await refund()
  await answerDialog(page, '会自动补交')
  // Ages the owed order through its stored day instead of waiting. On the next load it is given
  // up, the user is told, and the key is cleared.
  await shop.store({ [OWED]: [{ ...(await shop.stored(OWED))[0], lostOn: '2020-01-01' }] })
  await page.reload()
  await answerDialog(page, '不再自动补交')
  expect(await shop.stored(OWED)).toBe(null)
})

test('the refunds are narrowed by salesman and member, and stand where packaging earns points', async ({
  shop,
  page,
}) => {
  await shop.control('past')
  await shop.signIn()
  await page.route('**/GetConfigRegionAccountScore', route =>
    route.fulfill({ json: { code: 1, data: { accountScore: 2 } } }),
  )
  await shop.open('yajin_danju')
  await narrow(page, async () => {
    await page.getByLabel('业务员：').selectOption({ index: 1 })
    await page.getByLabel('业务员：').selectOption({ label: '全部' })
  })
  await narrow(page, () => pressTopmost(page, '重 置'))
  // The first search has no `userId` at all, choosing everyone sends a single space, and the reset
  // sends an empty string.
  await expect.poll(() => shop.sent('/OrderDeposit/Search').map(body => body.userId)).toEqual([undefined, ' ', ''])

  await shop.store({ xuanzehuiyuan: { id: 'm-1', memberName: '陈大山' } }, 'sessionStorage')
  // The order matters: the flow leaves the stored member in place, so the documents page after it
  // still finds him, and that page removes him.
  for (const [name, isKept] of [
    ['yajin_liushui', true],
    ['yajin_danju', false],
  ] as const) {
    await shop.open(name)
    await press(page, '查 询')
    await expect(page.getByRole('searchbox')).toHaveValue('陈大山')
    await search(page, '')
    expect((await shop.stored('xuanzehuiyuan')) !== null).toBe(isKept)
  }
  await page.locator('.document-card').first().click()
  await told(page, '退款时间')
  await expect(button(page, '撤销订单')).toHaveCount(0)
})
