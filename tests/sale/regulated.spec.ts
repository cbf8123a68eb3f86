/*
 * Drives a shop's checkout in a browser through sales of regulated farm goods and checks what the
 * order, note, receipt and storage end up holding. Each test calls `ringUp`, which sets the policy
 * switches, signs in, fills the cart and picks a buyer, so a test starts at the checkout with
 * nothing submitted. From there it fills crop fields or the prescription note, submits, and either
 * answers the dialog that stops the sale or waits for the page to return to the goods list.
 * `orders` reads what was sent to the server so far, so it must come after a wait that proves the
 * submission ended.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { picture } from '../picture'
import { answerDialog, button, findGoods, goBack, payInCash, row, submitOrder, takeAndGoOn, told } from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * Returns at once without retrying, so an empty array proves a refusal only once its dialog or
 * message has been seen.
 */
const orders = (shop: Shop) => shop.sent('/RetailSalesOrder/Add')
const note = (page: Page) => page.getByRole('region', { name: '处方备注' })
/**
 * `hasText` matches any part of a field's text, so a short label such as 作物 can fit several
 * fields; `.first()` settles on the earliest.
 */
const choice = (page: Page, label: string) =>
  note(page).locator('.field', { hasText: label }).first().getByRole('button')
/**
 * Matches by substring, and the tests lean on that: `*` finds the fields marked with an asterisk,
 * `*草甘膦` the product sold by itself, and `]草甘膦` the same product inside a set, whose name stands
 * in brackets before it.
 */
const cropField = (page: Page, goods: string) => page.locator('.form-dialog .field', { hasText: goods })

/** Signs in where the region has these switches on, and brings the goods to the checkout. */
async function ringUp(shop: Shop, switches: string[], goods: string[]) {
  const { page } = shop
  // The short numbers are suffixes: '08' becomes R_ERP_1034008. An empty list turns none on.
  await shop.control('policies', { on: switches.map(number => `R_ERP_10340${number}`) })
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  for (const name of goods) {
    // Sets are found under a filter of their own, so a name with this ending needs the filter
    // applied before the search.
    if (name.endsWith('套装')) {
      await button(page, '筛选').click()
      await page.getByText('套装', { exact: true }).click()
      await button(page, '查 询').click()
    }
    await page.getByRole('searchbox').fill(name)
    await page.getByLabel(`增加${name}`, { exact: true }).click()
  }
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('陈大山', { exact: true }).click()
  // Waits until the checkout has rendered; tests that reload the page repeat this check for the
  // same reason.
  await expect(page.getByRole('textbox', { name: '实付金额' })).toBeDisabled()
}

test.use({ device: 'desktopTerminal' })

test('a pesticide is stopped until it has its crop, which note, order and receipt then carry', async ({
  shop,
  page,
}) => {
  // Lets the real answer through with one receipt setting switched on. It has to be registered
  // before `ringUp` loads the pages, and it throws if the list has no `useMedication` entry.
  await page.route('**/SmallTicketNew/SystemSmallTicketList*', async route => {
    const json = await (await route.fetch()).json()
    json.data.find(({ text }: { text: string }) => text === 'useMedication').isSelect = true
    await route.fulfill({ json })
  })
  await ringUp(shop, ['08'], ['吡虫啉可湿性粉剂', '草甘膦水剂', '劳保手套', '水稻除草套装'])
  await submitOrder(page)
  await answerDialog(page, '检测到所选商品有施用作物未填写，请填写！')
  // An array makes the match exact in number and order: the gloves get no field, while the set
  // gets one for each of its two pesticides.
  await expect(cropField(page, '*')).toHaveText([
    /吡虫啉/,
    /\*草甘膦/,
    /\[水稻除草套装\]草甘膦/,
    /\[水稻除草套装\]苄嘧磺隆/,
  ])
  await cropField(page, '吡虫啉').getByText('更多').click()
  await page.getByText('小麦_蚜虫').click()
  await answerDialog(page, '施用作物选择')
  // The order below expects `<b>桃</b>`, so the outer spaces are trimmed and the markup survives as
  // plain text.
  await cropField(page, '*草甘膦').getByRole('textbox').fill(' <b>桃</b> ')
  await cropField(page, ']草甘膦').getByRole('textbox').fill('田埂')
  await button(page, '确定').click()
  // One field is still empty, so confirming is refused and names that product. The other entries
  // stay, as only this one is filled in next.
  await answerDialog(page, '请选择 [苄嘧磺隆可湿性粉剂(30.00克/袋)] 的施用作物')
  await cropField(page, '苄嘧磺隆').getByRole('textbox').fill('水稻')
  await button(page, '确定').click()
  // The picked value 小麦_蚜虫 is split at the underscore: the part before it becomes the note's crop,
  // the part after it the pest.
  await expect(choice(page, '作物')).toHaveText('小麦')
  await expect(choice(page, '病/虫/草害')).toHaveText('蚜虫')

  await note(page).getByLabel('兑水量(千克)').fill('30')
  await note(page).getByRole('textbox', { name: '吡虫啉可湿性粉剂使用方法' }).fill('兑水 喷雾')
  // The second pesticide is deliberately left unticked, which is why its `isShow` is false in the
  // order and its line is missing from the receipt.
  for (const name of ['针对作物', '吡虫啉可湿性粉剂']) await note(page).getByLabel(`${name}小票显示`).click()
  // All of it outlasts a visit to another page.
  await choice(page, '生长阶段').click()
  await button(page, '拔节期').click()
  await expect(choice(page, '生长阶段')).toHaveText('拔节期')
  await expect(note(page).getByText('商标名：')).toHaveCount(2)
  expect(orders(shop)).toEqual([])

  await payInCash(page)
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  const [order] = orders(shop)
  // Lines keep the order of the cart, with the set broken up into its two parts. The `undefined`
  // in third place is the gloves, which carry no crop.
  expect(order.saleGoods.map((line: { useMedication?: string }) => line.useMedication)).toEqual([
    '小麦_蚜虫',
    '<b>桃</b>',
    undefined,
    '田埂',
    '水稻',
  ])
  expect(order).toMatchObject({
    pest: { plantName: '小麦', growthPhaseName: '拔节期', pestName: '蚜虫', dosage: '30', isShow: true },
    recipelList: [
      { goodsName: '吡虫啉可湿性粉剂', usageMethod: '兑水 喷雾', isShow: true },
      { goodsId: '1000', usageMethod: '无', isShow: false },
    ],
  })
  // Printing may finish after the page has changed, so the count is polled instead of read once.
  await expect.poll(shop.printed).toHaveLength(1)
  const [receipt] = await shop.printed()
  for (const text of ['小麦_蚜虫', '小麦 拔节期 蚜虫 兑水30(千克)', '兑水 喷雾 大风天']) expect(receipt).toContain(text)
  expect(receipt).not.toContain('草甘膦水剂 无')
  // What the sale kept in storage must be gone afterwards, or the next sale would start with this
  // one's crop and pest.
  for (const key of ['useMedicationData', 'cropName', 'growStage', 'pestName'])
    expect(await shop.stored(key)).toBeNull()
})

test('a crop that is corrected by typing ends stage and pest, and outlasts a reload', async ({ shop, page }) => {
  await ringUp(shop, ['08'], ['吡虫啉可湿性粉剂'])
  await button(page, /^施用作物/).click()
  await cropField(page, '吡虫啉').getByRole('textbox').fill('小麦_蚜虫')
  await button(page, '确定').click()
  await choice(page, '生长阶段').click()
  await button(page, '拔节期').click()
  await expect(choice(page, '病/虫/草害')).toHaveText('蚜虫')
  await button(page, /^施用作物/).click()
  // Without an underscore the text is a crop alone. The old stage and pest are dropped, and the
  // order falls back to 全周期 and 无.
  await cropField(page, '吡虫啉').getByRole('textbox').fill('桃')
  await button(page, '确定').click()
  await expect(choice(page, '生长阶段')).toHaveText('请选择正确的生长阶段')
  await page.reload()
  await expect(page.getByRole('textbox', { name: '实付金额' })).toBeDisabled()
  await payInCash(page)
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  expect(orders(shop)).toMatchObject([
    { saleGoods: [{ useMedication: '桃' }], pest: { plantName: '桃', growthPhaseName: '全周期', pestName: '无' } },
  ])
})

test('the note of a sale without pesticides keeps its water; another crop ends stage and pest, and an empty cart all', async ({
  shop,
  page,
}) => {
  await ringUp(shop, [], ['劳保手套'])
  await expect(page.getByText('施用作物')).toBeHidden()
  await button(page, '处方备注').click()
  await note(page).getByLabel('兑水量(千克)').fill('15')
  // A pest can't be chosen before a crop; the click brings up a prompt instead of a list.
  await choice(page, '病/虫/草害').click()
  await answerDialog(page, '请选择处方针对作物！')

  // Opens a list, narrows it when a search text is given, and waits until the note shows the
  // choice, so the next pick starts from a settled page.
  async function pick(label: string, name: string, search?: string) {
    await choice(page, label).click()
    if (search) {
      await page.getByRole('searchbox').fill(search)
      await button(page, '搜索').click()
      // Waiting for exactly one hit keeps the click from landing on the list as it was before the
      // search.
      await expect(page.getByRole('listitem')).toHaveText([name])
    }
    await button(page, name).click()
    await expect(choice(page, label)).toHaveText(name)
  }
  // It stands on the second page of the list.
  await pick('作物', '豇豆')
  await pick('生长阶段', '苗期')
  await pick('病/虫/草害', '蓟马', '蓟')
  // Picking the same crop again must not count as a change, so the pest stays. The switch to 水稻
  // further down does clear stage and pest.
  await pick('作物', '豇豆')
  await expect(choice(page, '病/虫/草害')).toHaveText('蓟马')
  await pick('作物', '水稻', '水')
  await expect(choice(page, '生长阶段')).toHaveText('请选择正确的生长阶段')
  await expect(choice(page, '病/虫/草害')).toHaveText('请选择病/虫/草害名称')
  await expect(note(page).getByLabel('兑水量(千克)')).toHaveValue('15')

  await button(page, '添加商品').click()
  await findGoods(page, '劳保手套')
  // Taking away the one pair of gloves empties the cart, and that is what resets the note; the new
  // product then starts with no crop chosen.
  await page.getByLabel('减少劳保手套').click()
  await takeAndGoOn(page, '草甘膦水剂')
  await button(page, '处方备注').click()
  await expect(choice(page, '作物')).toHaveText('请选择作物名称')
})

test('a disease that is looked up and a formula that is begun in the middle of a sale leave its note alone', async ({
  shop,
  page,
}) => {
  await ringUp(shop, [], ['草甘膦水剂'])
  await button(page, '处方备注').click()
  await choice(page, '作物').click()
  await button(page, '柑橘').click()
  await choice(page, '生长阶段').click()
  await button(page, '春梢期').click()
  await shop.open('intelligenceDiagnosis_crop')
  // Waits for the page's crops to load, so that whatever loading them does has happened before the
  // test moves on.
  await button(page, '水稻').waitFor()
  await shop.open('recipeAdd')
  await page.locator('.field', { hasText: '主要作物' }).getByRole('button').click()
  await button(page, '水稻').click()
  await expect(page.getByText('粮食作物')).toBeVisible()
  // Two steps back, first to the diagnosis page and then to the checkout. Each address is awaited
  // before the next step, so the steps can't run together.
  for (const passed of [/Diagnosis_crop/, /lingshou\?/]) {
    await page.goBack()
    await expect(page).toHaveURL(passed)
  }
  await expect(choice(page, '生长阶段')).toHaveText('春梢期')
  await payInCash(page)
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  expect(orders(shop)).toMatchObject([{ pest: { plantName: '柑橘', growthPhaseName: '春梢期' } }])
})

test('the register says which pesticides need a crop; while it refuses, nothing is sold', async ({ shop, page }) => {
  await ringUp(shop, ['11'], ['吡虫啉可湿性粉剂', '甲维盐微乳剂'])
  await payInCash(page)
  // Answers a single request with a refusal, then steps aside, so the next submission gets the
  // real reply.
  const refuse = (path: string, msg: string) =>
    page.route(`**/${path}*`, route => route.fulfill({ json: { code: 0, msg } }), { times: 1 })
  await refuse('GetPesticideVegetableEntity', '登记库维护中')
  await submitOrder(page)
  await told(page, '登记库维护中')
  await refuse('GetGoodsInfoByRegisterNumber', '作物库维护中')
  await submitOrder(page)
  // The first refusal ended the submission with its message alone. This one still leads to the
  // question for the crop, with the message shown beside it.
  await answerDialog(page, '检测到所选豇豆商品有施用作物未填写，请填写！')
  await told(page, '作物库维护中')
  expect(orders(shop)).toEqual([])

  await page.getByRole('button', { name: '施用作物' }).click()
  await expect(cropField(page, '*')).toHaveText([/甲维盐/])
  await cropField(page, '甲维盐').getByRole('textbox').fill('自家豆角')
  await button(page, '确定').click()
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  // The empty object accepts any first line; it fixes the number of lines and puts the crop on the
  // second.
  expect(orders(shop)).toMatchObject([
    { pest: { plantName: '自家豆角' }, saleGoods: [{}, { useMedication: '自家豆角' }] },
  ])
})

test('gifts need their crop too; one of sold goods shares crop and note, and keeps them when the line goes', async ({
  shop,
  page,
}) => {
  const [sold, given] = ['吡虫啉可湿性粉剂', '甲维盐微乳剂']
  await ringUp(shop, ['10', '11'], [sold, '劳保手套'])
  // The first gift is the same product as a sold line, the second is in the cart as a gift only.
  for (const goods of [sold, given]) {
    await page.getByRole('button', { name: '添加赠品' }).last().click()
    await page.getByText('请选择赠品').click()
    await page.getByPlaceholder('输入货品名称/条形码查找').fill(goods)
    await page.getByText(goods, { exact: true }).click()
    await page.getByRole('textbox', { name: '数量', exact: true }).fill('1')
    await button(page, '确定').click()
    await expect(page.getByLabel(`删除赠品${goods}`)).toBeVisible()
  }
  await payInCash(page)
  await submitOrder(page)
  await answerDialog(page, '检测到所选蔬菜商品有施用作物未填写，请填写！')
  // Three pesticide lines yield two fields, because the sold product and its gift share one.
  await expect(cropField(page, '*')).toHaveText([/\*吡虫啉/, /赠品甲维盐/])
  await cropField(page, sold).getByRole('textbox').fill('黄瓜')
  await cropField(page, given).getByRole('textbox').fill('豇豆')
  await button(page, '确定').click()
  await note(page)
    .getByRole('textbox', { name: `${sold}使用方法` })
    .fill('灌根')
  await page.getByLabel(`删除${sold}`, { exact: true }).click()
  await button(page, '确认').click()
  await expect(page.getByLabel(`删除${sold}`, { exact: true })).toBeHidden()
  // The sold line is gone but its gift remains, so the note still has two entries and the typed
  // usage 灌根 reaches the order.
  await expect(note(page).getByText('商标名：')).toHaveCount(2)

  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  expect(orders(shop)).toMatchObject([
    {
      saleGoods: [{ isGift: false }, { isGift: true, useMedication: '黄瓜' }, { isGift: true, useMedication: '豇豆' }],
      recipelList: [{ usageMethod: '灌根' }, { usageMethod: '喷雾' }],
    },
  ])
})

test('a banned pesticide is not sold, with a crop or without', async ({ shop, page }) => {
  await ringUp(shop, ['09', '13'], ['氟虫腈悬浮剂'])
  await submitOrder(page)
  await answerDialog(page, '检测到所选禁限用商品有施用作物未填写，请填写！')
  await cropField(page, '*氟虫腈').getByRole('textbox').fill('水稻')
  await button(page, '确定').click()
  // The crop is now filled in, so this submission gets past the first question and meets the ban
  // itself.
  await submitOrder(page)
  await answerDialog(page, '商品[ 氟虫腈悬浮剂(100.00毫升/瓶) ]为禁售用药，禁止销售！')
  expect(orders(shop)).toEqual([])
})

test('a buyer whose identity was completed on the way may buy restricted goods, without being chosen anew', async ({
  shop,
  page,
}) => {
  await ringUp(shop, [], ['三唑磷乳油'])
  await shop.store({ canNotSale: true })
  await page.getByRole('button', { name: '陈大山' }).click()
  await page.getByText('冯金宝', { exact: true }).click()
  await payInCash(page)
  await submitOrder(page)
  await answerDialog(page, '购买限制用药的用户需实名认证！')

  await page.getByRole('button', { name: '冯金宝' }).click()
  await row(page, '冯金宝').getByRole('button', { name: '详情' }).click()
  await button(page, '编辑').click()
  await page.getByPlaceholder('请输入身份证号').fill('330110197001010011')
  await button(page, '保存').click()
  // The edit button returns once saving is done; going back earlier could leave the identity
  // unsaved.
  await button(page, '编辑').waitFor()
  await goBack(page)
  await row(page, '冯金宝').waitFor()
  // Two steps back lead through the buyer list to the checkout. No row is clicked on the way, so
  // the sale must pick up the changed buyer by itself.
  await goBack(page)
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  expect(orders(shop)).toMatchObject([{ storeMemberId: 'm-6' }])
})

test('where nobody buys unnamed or without a phone, a sale that has lost its buyer asks for another', async ({
  shop,
  page,
}) => {
  await ringUp(shop, ['07'], ['劳保手套'])
  // Removes the buyer from the session; the reload makes the checkout start without one.
  await shop.store({ xs_ls_memeber: undefined }, 'sessionStorage')
  await page.reload()
  await payInCash(page)
  await submitOrder(page)
  await answerDialog(page, '请选择会员')
  // Replaces the stored switches with a different one. No reload follows, so the second submission
  // must consult the new value, and it ends in the same dialog.
  await shop.store({ findFuncControl: [{ id: 'R_ERP_1034012' }] })
  await submitOrder(page)
  await answerDialog(page, '请选择会员')
  expect(orders(shop)).toEqual([])
})

test('the goods of a prescription are sold for its crop, which the note holds fast', async ({ shop, page }) => {
  await ringUp(shop, ['08'], ['草甘膦水剂'])
  const prescriptionSaleRemark = { cropName: '柑橘', growthPhaseName: '春梢期,开花期' }
  // Puts the sale in the state of one begun from a prescription; the checkout picks this up on the
  // reload.
  await shop.store(
    { isPrescriptionSale: true, prescriptionSaleList: { id: 'r', cropName: '柑橘' }, prescriptionSaleRemark },
    'sessionStorage',
  )
  await page.reload()
  for (const label of ['作物', '生长阶段']) await expect(choice(page, label)).toBeDisabled()
  await note(page).getByLabel('草甘膦水剂小票显示').click()
  await choice(page, '病/虫/草害').click()
  // The clerk is quicker than the register.
  await shop.control('fault', { path: 'GetPesticideUsage', kind: 'delay', milliseconds: 2000 })
  await button(page, '小飞蓬').click()
  await payInCash(page)
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  const pest = { plantName: '柑橘', growthPhaseName: '春梢期,开花期', pestName: '小飞蓬' }
  // Switch '08' demands a crop, yet none was entered by hand: it comes from the prescription. The
  // usage entry must be present despite the two-second delay.
  expect(orders(shop)).toMatchObject([
    { pest, saleGoods: [{ useMedication: '柑橘' }], recipelList: [{ goodsName: '草甘膦水剂', isShow: true }] },
  ])
  expect(await shop.stored('prescriptionSaleRemark')).toBeNull()
})

test('a register that does not answer holds a sale up for seconds only, and is named as the reason', async ({
  shop,
  page,
}) => {
  await ringUp(shop, [], ['草甘膦水剂'])
  await button(page, '处方备注').click()
  await note(page).getByLabel('草甘膦水剂小票显示').click()
  // The handler neither answers nor aborts, so the request stays pending. It is set before the
  // reload, which makes the page ask again.
  await page.route('**/GetPesticideUsage', () => {})
  await page.reload()
  await payInCash(page)
  await told(page, '农药登记信息未返回，处方备注暂缺用药说明')
  await submitOrder(page)
  await expect(page).toHaveURL(/xzhp/)
  // An empty array matches only an empty list: the sale goes through without usage entries,
  // although one was ticked before the reload.
  expect(orders(shop)).toMatchObject([{ recipelList: [] }])
})

test('no money is taken before the buyer is photographed, and no mishap with the photo blocks the sale', async ({
  shop,
  page,
}) => {
  await ringUp(shop, ['13'], ['草甘膦水剂'])
  const photo = await picture(page, 300, 400)
  // Starts from a fresh submission each time, since a failed photo ends the previous one. The wait
  // for the file chooser is set up before the click, or the event could be missed.
  async function submitWith(file: typeof photo) {
    await submitOrder(page)
    const chooser = page.waitForEvent('filechooser')
    await button(page, '上传').click()
    await (await chooser).setFiles(file)
  }
  await submitOrder(page)
  await answerDialog(page, '根据相关政策规定，销售订单需要上传购买人照片，请上传！', '取消')
  await submitWith({ ...photo, name: 'a.txt', mimeType: 'text/plain' })
  await told(page, '请上传图片类型文件')
  await submitWith({ ...photo, buffer: Buffer.alloc(0) })
  await told(page, '图片大小为零，无法上传！')
  // Refuses the upload key once with an empty message, so the general failure text has to appear.
  // The same photo goes through on the next try.
  await page.route('**/GetUploadKey*', route => route.fulfill({ json: { code: 0, msg: '' } }), { times: 1 })
  await submitWith(photo)
  await told(page, '数据提交失败，请稍后重试')
  await expect(page.getByText('请选择收款方式')).toBeHidden()
  expect(orders(shop)).toEqual([])

  await submitWith(photo)
  await answerDialog(page, '请选择收款方式', '扫码支付')
  await shop.scans(paymentCodes.paid)
  await expect(page.getByText('用户正在支付，请等待！')).toBeVisible()
  // The order is already sent while the payment is still pending, so it can be read here.
  const [{ imgUrl }] = orders(shop)
  expect(imgUrl).toMatch(/erp\/SaleVoucher\/[\w-]+执照1\.png$/)
  // The stored picture must equal the chosen file byte for byte.
  expect(await (await page.request.get(imgUrl)).body()).toEqual(photo.buffer)
})
