/*
 * Drives the collection-order form and the stored orders in a real browser, and compares what the
 * page shows with the requests it sent and the records the shop then holds. A test prepares the
 * shop, fills the form card by card, and then reads `shop.sent` for request bodies and
 * `shop.ledger` for what was booked. Lost or refused answers are arranged just before the press
 * that is to meet them. Steps within a test lean on the state left by earlier ones, such as
 * drafts, routes and booked orders, so they cannot be reordered freely.
 */
import { setTimeout as pause } from 'node:timers/promises'
import type { Page } from '@playwright/test'
import { picture } from '../picture'
import { answerDialog, button, field, goBack, press, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'
import { choosePackage, lineCard, loseAnswer, openPoint, sign } from './recycling'

/**
 * The number is the card's present position, not a lasting identity: when a card is deleted, those
 * behind it move up by one.
 */
const title = (number: number) => `固废回收（${number}）`
/**
 * Taken by position within the card, so a textbox placed ahead of the quantity would silently be
 * filled instead.
 */
const quantity = (page: Page, line: number) => lineCard(page, title(line)).getByRole('textbox').first()
const added = (shop: Shop) => shop.sent('/SWOrderPurchase/Add')

test('a point records what a farmer hands back, binds his card, and completes the order afterwards', async ({
  shop,
  page,
}) => {
  await openPoint(shop)
  await shop.open('jiehuo_jinhuo')
  await press(page, '新增')
  await press(page, '会员')
  await page.getByRole('button', { name: '陈大山' }).click()
  await field(page, '备注').fill('田头')
  await press(page, '新增')
  // Card 1 is left empty here and deleted once the others are filled, which makes the remaining
  // two change their numbers.
  await choosePackage(page, title(2), '塑料瓶', '300ml以下')
  await quantity(page, 2).fill('12')
  await press(page, '新增')
  await lineCard(page, title(3)).getByText('肥料').click()
  await choosePackage(page, title(3), '编织袋', '散装')
  // These bags are charged by another `chargingtype` than the bottles, and the fraction has to
  // reach the request as 2.5, unrounded.
  await quantity(page, 3).fill('2.5')
  await lineCard(page, title(1)).getByRole('button', { name: '删除' }).click()
  await page.locator('input[type=file]').setInputFiles(await picture(page, 60, 40))
  await told(page, '附件列表')
  await press(page, '保存')
  await told(page, '需要交回人签名')
  // The member and the switch outlast the signature, also where the page gets neither list nor region again.
  await page.route(/GetDepList|IndependentProceeds/, route => route.abort())
  await sign(page)

  // With the empty card gone, the bags entered as card 3 are now card 2. Their default fee is 1.2,
  // so 1.21 is the smallest step above it and must be refused.
  const fee = lineCard(page, title(2)).getByLabel('回收单价(元)')
  await fee.fill('1.21')
  await press(page, '保存')
  await told(page, '回收单价不能大于默认单价')
  // An emptied fee is accepted and goes out as `actualFee: 0`, while `defaultFee` stays 1.2; it
  // does not fall back to the default.
  await fee.fill('')
  await press(page, '保存')
  await answerDialog(page, '当前交回人未绑定银行卡')
  // `toMatchObject` also compares the length of an array, so this proves that the two saves that
  // were stopped, for the signature and for the fee, sent nothing.
  expect(added(shop)).toMatchObject([
    {
      ...{ orderType: 1, type: 1, giver: '陈大山', phone: '13900000001', remark: '田头', memberId: 'm-1' },
      ...{ departmentTag: 0, isFarmerSettlementFunds: true, addOrderTime: '' },
      imgList: [
        { orderNum: 1, attachmentType: 1 },
        { orderNum: 2, attachmentType: 2 },
      ],
      orderPurchaseGoods: [
        { goodsType: '1', specUnitId: 'spec-1', quantity: 12, chargingtype: 1, actualFee: 0.2, goodsCollectFee: 0.02 },
        { goodsType: '4', specUnitId: 'spec-5', quantity: 2.5, chargingtype: 2, actualFee: 0, defaultFee: 1.2 },
      ],
    },
  ])
  // The order is booked by now, although the bank card dialog is still open, so the stored lines
  // must be gone already or the next form would start with them.
  expect([await shop.stored('timeOutVisible'), await shop.stored('orderPurchaseGoods')]).toEqual([true, null])

  await page.getByPlaceholder('请输入银行卡号').fill('622800001234567')
  // The bank name is filled in by the page from the number; waiting for it makes sure that it is
  // there before the dialog is confirmed.
  await expect(field(page, '银行名称')).toHaveValue('丰禾农业银行')
  await press(page, '确定')
  await expect(page).toHaveURL(/#\/index/)
  expect((await shop.ledger()).bankCards).toMatchObject([
    { farmerPhone: '13900000001', cardName: '陈大山', bankNameCode: 'FHNY' },
  ])

  // A function rather than a value, because each poll has to read the ledger again. Type 1 is the
  // attached picture, type 2 the signature.
  const images = async () => (await shop.ledger()).recyclingOrders[0].imgList.map(image => image.attachmentType)
  await shop.open('jiehuo_jinhuo')
  await row(page, '陈大山').getByText('塑料瓶12个').click()
  await press(page, '删除签名')
  await answerDialog(page, '需要重新签名', '是')
  await expect(page.getByAltText('签名')).toBeHidden()
  // Deleting the signature changes the stored order at once, without a save, and must leave the
  // picture alone.
  await expect.poll(images).toEqual([1])
  // Leaving is held up while the order has no signature; signing then stores the new one on the
  // same order.
  await goBack(page)
  await told(page, '需要交回人签名')
  await sign(page)
  await expect.poll(images).toEqual([1, 2])

  await press(page, '删除')
  await answerDialog(page, '确认删除？', '是')
  await told(page, '共 0 单')
})

test('a late entry asks for its day, and is booked once although its answer is lost', async ({ shop, page }) => {
  await test.step('nothing is sent without a day', async () => {
    await shop.control('recyclingRules', { steps: [] })
    await openPoint(shop)
    await shop.open('jiehuo_jinhuo')
    // Each request fails once. One failure shows on the form as a retry, while that of the member
    // types comes up at saving, where its own retry must lead on to the question about the late
    // entry.
    for (const path of ['GetConfigRegionIndependentProceeds*', 'GetDepartmentTagType'])
      await page.route(`**/${path}`, route => route.abort(), { times: 1 })
    await press(page, '新增')
    await page.getByText('点击重试').click()
    await page.getByRole('switch').click()
    await press(page, '本人')
    await choosePackage(page, title(1), '玻璃瓶', '往年积存')
    await quantity(page, 1).fill('10')
    await press(page, '保存')
    await answerDialog(page, '未能获取会员类型', '重试')
    await answerDialog(page, '选择的商品需要补账', '取消')
    // Both the failed lookup and the cancelled question came before any request, so the list has
    // to be empty.
    expect(added(shop)).toEqual([])
  })

  await test.step('after a refusal and a lost answer it is booked once', async () => {
    // Saves a late entry with the day that the picker proposes. The picker opens after the
    // question is confirmed, and `last()` takes the dialog that was opened last, should the
    // answered one still be on the page.
    async function save() {
      await press(page, '保存')
      await answerDialog(page, '选择的商品需要补账', '确认')
      await page.getByRole('dialog').last().getByRole('button', { name: '确定' }).click()
    }
    // A refusal is a definite answer, so the following save must go out without asking whether it
    // is the same order. The route lasts for one request and leaves the next to `loseAnswer`.
    await page.route('**/SWOrderPurchase/Add', route => route.fulfill({ json: { code: 0, msg: '本月已封账' } }), {
      times: 1,
    })
    await save()
    await told(page, '本月已封账')
    await loseAnswer(page, 'SWOrderPurchase/Add')
    await save()
    await answerDialog(page, '可能已经成功')
    // A corrected name does not make it another order.
    await field(page, '交回人姓名').fill('王春')
    await save()
    await answerDialog(page, '同一单吗', '取消')
    await field(page, '交回人姓名').fill('王春生')
    // The form's content and the knowledge of the unanswered request must both survive the reload:
    // the quantity is still 10, and the repeated save is taken as the same order.
    await page.reload()
    await expect(quantity(page, 1)).toHaveValue('10')
    // Unchanged, it is the same order without a question.
    await save()
    await told(page, '共 1 单')
    // A giver who is no member is sent without the property altogether, not with an empty one.
    expect(added(shop)[1]).not.toHaveProperty('memberId')
    const { recyclingOrders, purseMovements } = await shop.ledger()
    expect(recyclingOrders).toMatchObject([
      { giver: '王春生', addOrderTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) },
    ])
    // The length counts here as well: a second booking would show as a second movement of money.
    expect(purseMovements).toMatchObject([{ purseType: 1, money: 3 }])
  })

  await test.step('a giver who is picked before the member types have come gets his own', async () => {
    // Holds the member types back so that the giver is picked while they are still unknown; his
    // type has to be filled in when they arrive.
    await page.route('**/GetDepartmentTagType', async route => {
      await pause(2000)
      await route.continue()
    })
    // The first test books this member with `departmentTag` 0. Rewriting the real answer to 1
    // makes sure that the type shown comes from his record and is not simply the usual one.
    await page.route('**/GetDepList*', async route => {
      const answer = await (await route.fetch()).json()
      await route.fulfill({
        json: { ...answer, data: answer.data.map((one: object) => ({ ...one, departmentTag: 1 })) },
      })
    })
    await press(page, '新增')
    await press(page, '会员')
    await page.getByRole('button', { name: '陈大山' }).click()
    await expect(button(page, /^会员类型/)).toContainText('拾荒者')
    await goBack(page)
  })

  await test.step('a giver who is typed before the members have come is known as one of them', async () => {
    // Playwright asks the route registered last first, and `continue` goes straight to the
    // network, so the rewriting route above no longer takes part and the members arrive unchanged,
    // only late.
    await page.route('**/GetDepList*', async route => {
      await pause(2000)
      await route.continue()
    })
    await press(page, '新增')
    await field(page, '交回人姓名').fill('陈大山')
    // Pasted from a contact, it loses no digit, nor by one too many.
    const phone = field(page, '交回人电话')
    await phone.fill('+86 139 0000 0001')
    // With the caret at the start, cutting the text to eleven digits would give 51390000000. The
    // expected value shows that the surplus digit is turned away and the last one kept.
    await phone.press('Home')
    await phone.pressSequentially('5')
    await expect(phone).toHaveValue('13900000001')
    await choosePackage(page, title(1), '塑料瓶', '300ml以下')
    await quantity(page, 1).fill('1')
    await press(page, '保存')
    // Until the new request is out, the last one is still the earlier order, which has no
    // `memberId`, hence the poll.
    await expect.poll(() => added(shop).pop()).toMatchObject({ giver: '陈大山', memberId: 'm-1' })
  })
})

test("a form shows nothing of an order that was left by the device's key, and leaves while nothing is taken in", async ({
  shop,
  page,
}) => {
  await shop.control('past')
  await shop.signIn()
  await shop.open('jiehuo_jinhuo')
  await page.getByRole('listitem').first().locator('b').click()
  await expect(page.getByAltText('签名')).toBeVisible()
  // A successful answer with an empty list means that nothing is taken in at present, and the form
  // has to leave by itself.
  await page.route('**/GetGoodsTypeEnum*', route => route.fulfill({ json: { code: 1, data: [] } }))
  // Goes straight to the form while the order is open, so the page gets no chance to tidy up on
  // its own way back. The order's signature must not be found in `imgPng`, and the form returns to
  // where it was opened from.
  await shop.open('jiehuo_jinhuo_add')
  await told(page, '暂未开始收货/暂停收货')
  expect(await shop.stored('imgPng')).toBeNull()
  await expect(page).toHaveURL(/jiehuo_jinhuo_xq/)
})

test('a form that has stood open, or was refused, takes the fees of now', async ({ shop, page }) => {
  // The clock has to be installed before the pages load, or their timers and dates would run on
  // real time and `shop.passes` could not age the form.
  await page.clock.install()
  await shop.control('recyclingRules', { steps: [] })
  await openPoint(shop)
  await shop.open('jiehuo_jinhuo_add')
  await choosePackage(page, title(1), '塑料瓶', '300ml以下')
  const fee = lineCard(page, title(1)).getByLabel('回收单价(元)')
  await expect(fee).toHaveValue('0.20')
  // The route reads this variable at each request, so a later assignment changes the fee without
  // another route. The form has already loaded 0.20 and can learn of 0.1 only by asking again.
  let ofNow = 0.1
  await page.route('**/GetConfigSpecUnitList?*', async route => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: answer.data.map((row: object) => ({ ...row, fee: ofNow })) } })
  })
  await page.getByRole('switch').click()
  await press(page, '本人')
  await quantity(page, 1).fill('10')
  // After a refusal the loaded fees may be outdated, so choosing the package again must fetch them
  // although no time has passed.
  await shop.control('fault', { path: 'SWOrderPurchase/Add', kind: 'refuse', msg: '回收单价已调整' })
  await press(page, '保存')
  await told(page, '回收单价已调整')
  await choosePackage(page, title(1), '塑料瓶', '300ml以下')
  await expect(fee).toHaveValue('0.10')

  ofNow = 0.3
  // Here nothing was refused; the age of the loaded fees alone must make the form ask again.
  await shop.passes(600_000)
  await choosePackage(page, title(1), '塑料瓶', '300ml以下')
  await expect(fee).toHaveValue('0.30')

  // This route is newer and therefore wins over the one that rewrites the fee. When the renewal
  // fails, the form goes on with the 0.30 it has instead of losing the package.
  await page.route(/GetConfigSpecUnit/, route => route.abort())
  await shop.passes(600_000)
  await choosePackage(page, title(1), '塑料瓶', '300ml以下')
  await expect(fee).toHaveValue('0.30')
})

test.describe('on a phone', () => {
  test.use({ device: 'phone' })

  test('a stored order shows the files that the server has, and is left once it is found deleted', async ({
    shop,
    page,
  }) => {
    await shop.control('past')
    await shop.signIn()
    await shop.open('jiehuo_jinhuo')
    await page.getByRole('listitem').first().locator('b').click()
    const tiles = page.getByRole('img', { name: /^图片/ })
    // The bytes are the file's own name, so no two files are alike, and the MIME type is the same
    // for all of them: the page can tell their kind by the extension only.
    const attach = (...names: string[]) =>
      page
        .locator('input[type=file]')
        .setInputFiles(names.map(name => ({ name, mimeType: 'application/octet-stream', buffer: Buffer.from(name) })))
    await page.route('**/AddOrderImg', route => route.fulfill({ json: { code: 0, msg: '本月已封账' } }), { times: 1 })
    await attach('refused.pdf')
    await told(page, '本月已封账')
    await expect(tiles).toHaveCount(0)

    // The upper-case `.MP4` must still count as a video, while the `.EXE` is left out, so three
    // files give two tiles.
    await attach('a.MP4', 'b.pdf', 'c.EXE')
    await told(page, '附件列表')
    await expect(tiles).toHaveCount(2)
    await tiles.first().click()
    await answerDialog(page, '视频播放')
    await tiles.last().click()
    // A video plays within the page, but a PDF is handed to the host device, so its trace is found
    // among the host calls.
    await expect
      .poll(shop.hostCalls)
      .toContainEqual({ operation: 'openBrowser', values: [expect.stringMatching(/b\.pdf$/)] })

    // The change reaches the server although its answer does not come, and the page must end up
    // showing the order as unsigned.
    await loseAnswer(page, 'AddOrderImg')
    await press(page, '删除签名')
    await answerDialog(page, '需要重新签名', '是')
    await told(page, '未签名')

    async function remove() {
      await press(page, '删除')
      await answerDialog(page, '确认删除？', '是')
    }
    // The first deletion takes effect unheard. The second attempt asks the user to check first,
    // and his word that it succeeded leads to the list without needing an order to delete.
    await loseAnswer(page, 'SWOrderPurchase/Delete')
    await remove()
    await answerDialog(page, '可能已经成功')
    await remove()
    await answerDialog(page, '请先核对', '已核对，已成功')
    await expect(page).toHaveURL(/jiehuo_jinhuo$/)
  })
})

// `as const` keeps the device names as literal types for `test.use`. The turns are the arguments
// of the orientation calls in order: the phone gets 1 and then 2, the terminal none.
for (const { device, turns } of [
  { device: 'phone', turns: [[1], [2]] },
  { device: 'desktopTerminal', turns: [] },
] as const)
  test.describe(`signing on a ${device}`, () => {
    test.use({ device })

    test('the screen stands afterwards as it stood before', async ({ shop, page }) => {
      await shop.signIn()
      await shop.open('eleSign')
      await expect(page.getByLabel('签名区')).toBeVisible()
      await press(page, '返回')
      // Waiting for the next page first gives the second turn time to be made before the calls are
      // counted.
      await expect(page).toHaveURL(/#\/index/)
      const calls = await shop.hostCalls()
      expect(calls.filter(call => call.operation === 'chgOrientation').map(call => call.values)).toEqual(turns)
    })
  })
