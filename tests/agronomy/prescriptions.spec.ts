/*
 * Takes store prescriptions from writing, changing and counting to a sale in the retail picker.
 * Most sale tests begin with `prescribe`, which plants a prescription in the demo server and signs
 * in; `findPrescription` then finds it by crop and pest, and 选用此处方 moves its medication into the
 * cart `xs_ls_gwc`. While such a sale runs, `isPrescriptionSale` marks it and the picker refuses
 * goods from outside the prescription. Once the sale is through, the prescription is stored again
 * under its buyer.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import { AddDays, dateText, now } from '../../src/core/values/time'
import { said } from '../ear'
import { picture } from '../picture'
import {
  answerDialog,
  button,
  goBack,
  pickYearBefore,
  plus,
  scannerOpens,
  search,
  takeAndGoOn,
  topmost,
} from '../screen'
import { fromMenu } from '../seams/flows'
import { expect, type Shop, test } from '../shop'

/**
 * The label has to match exactly, since short ones such as 用药 or 作物 also occur inside longer
 * texts.
 */
const field = (page: Page, label: string) => page.locator('.field', { has: page.getByText(label, { exact: true }) })
const choice = (page: Page, label: string) => field(page, label).getByRole('button').first()
const sheet = (page: Page) => topmost(page)
/**
 * The words may stand on the page or be found by `said`. Both can match at once, and `first()`
 * keeps that from being an error.
 */
const says = (page: Page, text: string) =>
  expect(page.getByText(text, { exact: true }).or(said(page, text)).first()).toBeVisible()
const answer = (page: Page, name: string) => topmost(page).getByRole('button', { name }).click()

/** Opens the sheet of a line, taps these texts, and confirms. */
async function tick(page: Page, label: string, ...texts: string[]) {
  await choice(page, label).click()
  // The sheet is recognised by its heading, which repeats the field's label, so another dialog
  // that is open is not taken for it.
  const opened = page.getByRole('dialog').filter({ has: page.getByRole('heading', { name: label }) })
  for (const text of texts) await opened.getByText(text, { exact: true }).click()
  await opened.getByRole('button', { name: '确定' }).click()
}

/**
 * Fills the sheet but does not confirm it, so the caller can go on with 继续添加 or 确定. An empty
 * `bought` leaves the purchase amount open, which one test uses to be refused.
 */
async function fillDose(page: Page, goods: string, bought: string) {
  await page.getByRole('listitem').getByText(goods).click()
  await sheet(page).getByText('否', { exact: true }).click()
  await page.getByRole('textbox', { name: '使用量' }).fill('12.50')
  await page.getByRole('combobox', { name: '使用单位' }).selectOption('克')
  await page.getByRole('textbox', { name: '购买量' }).fill(bought)
}

/**
 * `purchaseUnit` has to be a package that the warehouse knows, as 10.00克/袋 is; with an unknown one
 * the goods count as missing and do not reach the cart.
 */
const medication = (goodsId: string, goodsName: string, purchaseUnit: string, purchaseVol: number) => ({
  ...{ goodsId, goodsName, purchaseUnit, purchaseVol },
  ...{ vol: 10, unit: '克', usages: ['喷雾法'], useCount: 1, isYFYY: true, useContent: '避开花期' },
})
/**
 * `count` is the number of packages to buy, not the dose, which stays at 10克.
 */
const aphicide = (count: number) => medication('1050', '吡虫啉可湿性粉剂', '10.00克/袋', count)

/** A stored prescription for wheat, whose two diagnoses have this medication. */
async function prescribe(shop: Shop, ...lines: object[][]) {
  await shop.control('prescribe', {
    ...{ cropName: '小麦', memberId: 'm-2', memberName: '孙桂芳', auxeItem: [{ type: 1, content: '拔节期' }] },
    recipeItem: ['蚜虫', '白粉病'].map((content, recipeNum) => ({
      recipeNum,
      basisItem: [{ type: 8, parentType: 4, content }],
      registGoods: lines[recipeNum],
    })),
  })
  await shop.signIn()
}

async function findPrescription(page: Page) {
  await choice(page, '作物').click()
  await sheet(page).getByText('小麦').click()
  await sheet(page).getByText('蚜虫').click()
  // The member's name appears with the prescription itself; waiting for it keeps the next click
  // from coming too early.
  await says(page, '孙桂芳')
}

test('a prescription is written across all its pickers, read, changed, counted and deleted', async ({ shop, page }) => {
  test.slow()
  await shop.signIn()
  await shop.open('prescriptionList')
  await button(page, '新增处方').click()
  // An empty form is refused before it is filled in.
  await button(page, '保存').click()
  await says(page, '请检查表单是否填写完整！')
  await page.getByLabel('防治面积').fill('3亩')
  await page.locator('input[type=file]').setInputFiles(await picture(page, 40, 40))
  await says(page, '上传成功')
  // Tapped in this order, but sent as 分蘖期, 孕穗期: what is stored does not follow the order of the
  // taps. The two methods of use further down are turned round in the same way.
  await tick(page, '生育阶段', '孕穗期', '分蘖期')
  await choice(page, '会员').click()
  await page.getByText('陈大山').click()
  await expect(page.getByLabel('联系电话')).toHaveValue('13900000001')
  // Choosing the member fills in the phone, yet a number typed afterwards has to win; it is the
  // one expected in the request.
  await page.getByLabel('联系电话').fill('13900000099')
  await choice(page, '作物').click()
  await button(page, '水稻').click()
  await tick(page, '受害部位', '叶鞘')
  await tick(page, '诊断结果', '二化螟', '纹枯病')
  // 物理防治 just opens another class of measures and is not stored. The request holds the two
  // measures, each with the number of its class in front.
  await tick(page, '防治措施', '排水晒田', '物理防治', '杀虫灯')

  await button(page, '添加诊断').click()
  await tick(page, '诊断结果', '稗草')
  await choice(page, '用药').click()
  // Without a purchase amount the sheet neither closes nor goes on to another medication.
  await fillDose(page, '草甘膦水剂', '')
  await button(page, '继续添加').click()
  await says(page, '请输入购买量')
  await page.getByRole('textbox', { name: '购买量' }).fill('1')
  await tick(page, '使用方法', '喷雾法', '涂抹法')
  await button(page, '继续添加').click()
  await fillDose(page, '乙草胺乳油', '2')
  await button(page, '确定').click()
  await expect(choice(page, '用药')).toHaveText('已选2种药品')
  // Coming back from the medication has to show the field that was left, not the top of a long
  // form.
  await expect(choice(page, '用药')).toBeInViewport()
  // A new crop drops the findings that do not go with it: 二化螟 and 稗草 are gone from the request,
  // 纹枯病 stays. The medication stays too.
  await choice(page, '作物').click()
  await button(page, '小麦').click()
  await expect(choice(page, '诊断结果')).toHaveText('请选择')
  // A double click must store one prescription; the list of requests below has one entry.
  await button(page, '保存').dblclick()

  await says(page, '小麦 · 陈大山')
  const kept = { memberId: 'm-1', memberPhone: '13900000099', clinicNumber: 'ZS330110018', cropDoctor: '王春生' }
  const findings = { a0: ['叶鞘'], d0: '纹枯病', e0: ['4+排水晒田', '5+杀虫灯'], d1: '' }
  const written = {
    ...{ ...kept, ...findings, cropArea: '3亩', imageUrls: [expect.stringMatching(/^Formula\//)] },
    auxeItem: [{ content: '分蘖期' }, { content: '孕穗期' }],
    recipeItem: [
      { registGoods: [] },
      { registGoods: [{ vol: 12.5, usages: ['涂抹法', '喷雾法'] }, { purchaseVol: 2 }] },
    ],
  }
  expect(shop.sent('/StoreRecipe/Add')).toMatchObject([written])
  // One request for the choices serves the whole form, however often its pickers open and close.
  expect(shop.sent('/StoreRecipe/GetConfig')).toHaveLength(1)
  // The draft goes with the save, or the next new form would open with it.
  expect(await shop.stored('someFormData')).toBeNull()

  await button(page, '编辑').click()
  await page.getByLabel('备注').fill('七天后复查')
  await button(page, '保存').click()
  await button(page, '详情').click()
  // The update must carry the whole prescription, not just the remark, so that nothing written
  // before is lost.
  expect(shop.sent('/StoreRecipe/Update')).toMatchObject([{ ...written, remark: '七天后复查' }])
  await says(page, '排水晒田,杀虫灯')
  await page.getByText('诊断2').click()
  await says(page, '每次 12.5克，1次，涂抹法,喷雾法')
  await page.goBack()
  await button(page, '处方统计').click()
  // The one prescription counts once for its crop and once for its diagnosis; 诊断2 has no result
  // and adds no entry.
  await expect(page.getByRole('listitem')).toHaveText('小麦1 张纹枯病1 张')
  await page.goBack()
  await button(page, '删除').click()
  await answer(page, '确定')
  await says(page, '共 0 张')
})

test('an abandoned draft is resumed, but fills no other form, and what failed to load is asked again', async ({
  shop,
  page,
}) => {
  await prescribe(shop, [aphicide(1)])
  const [{ id }] = (await shop.ledger()).prescriptions
  // The choices fail to load once. Ticking a symptom afterwards works without a reload, so opening
  // the sheet has to ask for them again.
  await page.route('**/StoreRecipe/GetConfig', route => route.abort(), { times: 1 })
  await shop.open('prescriptionAdd')
  await says(page, '系统错误')
  await tick(page, '症状', '斑点')
  // The form starts with one diagnosis. Four clicks make five, and the fifth click is refused.
  for (let more = 0; more < 5; more++) await button(page, '添加诊断').click()
  await says(page, '最多添加5个诊断信息')
  await page.reload()
  await says(page, '删除诊断5')

  await page.route('**/StoreRecipe/GetDetail*', route => route.abort(), { times: 1 })
  await shop.open(`prescriptionEdit?id=${id}`)
  // Until the record has arrived there is nothing that may be saved over it.
  await expect(button(page, '保存')).toBeDisabled()
  await button(page, '点击重试').click()
  // 斑点 from the abandoned new prescription must not turn up in the form of a stored one.
  await expect(choice(page, '症状')).toHaveText('请选择')
  await choice(page, '用药').click()
  await button(page, '删除').click()
  await answer(page, '确定')
  await says(page, '删除成功')
  await page.goBack()
  await expect(choice(page, '用药')).toHaveText('已选0种药品')

  await shop.open('prescriptionAdd')
  // Nor may the crop of the prescription just edited appear in a new form.
  await expect(choice(page, '作物')).toHaveText('请选择')
})

test('a prescription that was changed elsewhere since it was opened is not overwritten unasked', async ({
  shop,
  page,
}) => {
  await prescribe(shop, [aphicide(1)])
  const [{ id }] = (await shop.ledger()).prescriptions
  await shop.open(`prescriptionEdit?id=${id}`)
  await page.getByLabel('备注').fill('七天后复查')
  // The remark must outlast the reload, and so must the knowledge of what the record looked like
  // when it was opened.
  await page.reload()
  // Changes the next answer on its way, as if a colleague had stored another method of use. It
  // holds for one request, so it is planted right before the save that reads the record again.
  const changeElsewhere = () =>
    page.route(
      '**/StoreRecipe/GetDetail*',
      async route => route.fulfill({ body: (await (await route.fetch()).text()).replace('喷雾法', '涂抹法') }),
      { times: 1 },
    )
  await changeElsewhere()
  await button(page, '保存').click()
  await answerDialog(page, '又被修改过', '返回')
  expect(shop.sent('/StoreRecipe/Update')).toEqual([])

  // Nor after a save that was refused.
  await shop.control('fault', { path: 'StoreRecipe/Update', kind: 'refuse', msg: '服务器忙' })
  await button(page, '保存').click()
  await says(page, '服务器忙')
  await changeElsewhere()
  await button(page, '保存').click()
  await answerDialog(page, '又被修改过', '返回')

  await button(page, '保存').click()
  // Two updates went out, the refused one and this last one. The two saves answered with 返回 sent
  // none.
  await expect.poll(() => shop.sent('/StoreRecipe/Update')).toMatchObject([{}, { remark: '七天后复查' }])
})

test('a prescription is adapted and sold, and stored once more for its buyer', async ({ shop, page }) => {
  await prescribe(shop, [aphicide(1)], [aphicide(2)])
  await shop.open('xiaoshou_lingshou_xzhp')
  await button(page, '处方').click()
  await findPrescription(page)
  // Choosing the crop again drops the pest, even when the sheet is closed without a new one. The
  // prescription can then no longer be taken.
  await choice(page, '作物').click()
  await sheet(page).getByText('小麦').click()
  await expect(sheet(page)).toContainText('蚜虫')
  await page.keyboard.press('Escape')
  await button(page, '选用此处方').click()
  await says(page, '请选择病/虫/草害')
  await findPrescription(page)
  await button(page, '修改').click()
  await page.getByRole('textbox', { name: '购买量' }).fill('3')
  await button(page, '确定').click()
  await button(page, '选用此处方').click()

  const count = page.getByRole('listitem').filter({ hasText: '吡虫啉' }).getByRole('status')
  // Both diagnoses use the same goods, which share one row: 3 after the change plus 2 make 5.
  await expect(count).toHaveText('5')
  expect(shop.sent('/StoreRecipe/Add')).toEqual([])
  // Goods outside the prescription are refused, while its own may be raised, here from 5 to 6.
  await page.getByLabel('增加草甘膦水剂', { exact: true }).click()
  await says(page, '当前销售商品为处方中商品，若要新增商品，请到处方菜单中新增!')
  await page.getByLabel('增加吡虫啉可湿性粉剂', { exact: true }).click()
  await page.getByRole('button', { name: '下一步' }).click()
  await says(page, '陈大山')
  // Coming back must keep the 6 and not fill the cart from the prescription again.
  await page.goBack()
  await expect(count).toHaveText('6')
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('陈大山').click()
  // The stage comes from the prescription and is locked, so the sale cannot contradict it.
  await expect(choice(page, '生长阶段')).toHaveText('拔节期')
  await expect(choice(page, '生长阶段')).toBeDisabled()
  await page.getByText('现金', { exact: true }).click()
  await page.getByRole('button', { name: '提交订单' }).click()
  await expect(page).toHaveURL(/xzhp/)
  expect(shop.sent('/RetailSalesOrder/Add')).toMatchObject([
    { recipelList: [{ usageMethod: '喷雾法' }], pest: { plantName: '小麦' }, saleGoods: [{ useMedication: '小麦' }] },
  ])
  // The copy for the buyer is stored after the sale, hence the poll. The planted prescription
  // keeps its own member.
  await expect
    .poll(async () => (await shop.ledger()).prescriptions.map(one => one.memberName))
    .toEqual(['孙桂芳', '陈大山'])
  // The sale is over, and with it the limit to the prescription's goods: what was refused above
  // now goes in.
  await page.getByLabel('增加草甘膦水剂', { exact: true }).click()
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ goodsName: '草甘膦水剂' }])
})

test.describe('on a phone', () => {
  test.use({ device: 'phone' })

  test('a prescription is stored for its buyer only once he has paid', async ({ shop, page }) => {
    await prescribe(shop, [aphicide(1)])
    await shop.open('prescriptionSale')
    await findPrescription(page)
    await button(page, '选用此处方').click()
    await page.getByRole('button', { name: '下一步' }).click()
    await page.getByText('陈大山').click()
    await expect(page.getByRole('textbox', { name: '实付金额' })).toBeDisabled()
    await page.getByRole('button', { name: '提交订单' }).click()
    await page.getByText('扫码支付', { exact: true }).click()
    await scannerOpens(page)
    // The order is submitted but the payment is refused, so nothing may be stored for the buyer
    // yet. The mark stays, because the sale is still open and can be paid with another scan.
    await shop.scans(paymentCodes.refused)
    await expect(page.getByText('交易失败，请重新扫码收款！')).toBeVisible()
    expect(shop.sent('/StoreRecipe/Add')).toEqual([])
    expect(await shop.stored('isPrescriptionSale')).toBe(true)
  })
})

test('a medication is written anew for a sale, and cut to what the warehouse has', async ({ shop, page }) => {
  // The first amount is far beyond the stock, so the cart has to be cut.
  await prescribe(shop, [aphicide(99999)], [aphicide(1)])
  await shop.open('prescriptionSale')
  await findPrescription(page)
  await page.getByText('诊断2').click()
  await button(page, '清空用药，重新填写').click()
  await button(page, '最近').click()
  // The latest use can be looked up once it is known which goods are meant.
  await says(page, '请先选择用药')
  await choice(page, '药品').click()
  await fillDose(page, '草甘膦水剂', '2')
  // One medication is being replaced here, so the sheet offers no further one.
  await expect(button(page, '继续添加')).toBeHidden()
  await button(page, '确定').click()
  await expect(choice(page, '药品')).toHaveText('草甘膦水剂')
  expect(await shop.stored('isSale')).toBeNull()
  await button(page, '选用此处方').click()
  await says(page, '请检查用药列表是否填写完整')
  await tick(page, '使用方法', '喷雾法')
  await button(page, '选用此处方').click()

  await says(page, '当前仓库暂无：吡虫啉可湿性粉剂您可以进行转仓或者进货')
  const { stock } = await shop.booked('1050', 'm-1')
  // The first amount falls from 99999 to what is in stock, and the dialog names the goods as
  // short. The second is the 2 written just now.
  expect(await shop.stored('xs_ls_gwc')).toMatchObject([{ selectCount: stock }, { id: '1000', selectCount: 2 }])
  // Nothing has been paid, yet there are two prescriptions: with a medication written anew, a
  // second one is stored before the sale ends.
  expect((await shop.ledger()).prescriptions).toHaveLength(2)
  await answer(page, '进货')
  await expect(page).toHaveURL(/jinhuo_wyjh_xzhp/)
  // Leaving for a purchase ends the sale by prescription, so the mark must not colour the next
  // one.
  expect(await shop.stored('isPrescriptionSale')).toBeNull()
})

test('a sale stands when its prescription cannot be stored again, and the clerk is told', async ({ shop, page }) => {
  await prescribe(shop, [aphicide(1)])
  // Each attempt to store the prescription fails here, while the sale's own request goes through.
  await page.route('**/StoreRecipe/Add', route => route.abort())
  // Another buyer's sale waits on its picker, and takes no part in this one.
  await shop.open('xiaoshou_lingshou_xzhp')
  await takeAndGoOn(page, '乙草胺乳油')
  await page.getByText('孙桂芳').click()
  await button(page, '添加商品').click()
  await expect(plus(page, '草甘膦水剂')).toBeVisible()
  await fromMenu(shop, 'prescriptionSale')
  await findPrescription(page)
  await button(page, '选用此处方').click()
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('陈大山').click()
  await page.getByText('现金', { exact: true }).click()
  await page.getByRole('button', { name: '提交订单' }).click()
  await expect(page).toHaveURL(/xzhp/)
  // The message leaves open whether the prescription was stored, since a broken connection does
  // not tell.
  await says(page, '销售不受影响，但处方记录没有收到保存结果，可能已经保存，请先核对')
  // The list is cleared in spite of the failure, or the next sale would carry it along.
  expect(await shop.stored('prescriptionSaleList')).toBeNull()
})

test('a sale by prescription takes back its own goods, and ends when the last is counted down', async ({
  shop,
  page,
}) => {
  await prescribe(shop, [aphicide(1), medication('1000', '草甘膦水剂', '500.00毫升/瓶', 1)])
  await shop.open('prescriptionSale')
  await findPrescription(page)
  await button(page, '选用此处方').click()
  await expect(button(page, '减少草甘膦水剂')).toBeVisible()
  // Not when the clerk stays after all.
  await goBack(page)
  await answer(page, '取消')
  await plus(page, '草铵膦可溶液剂').click()
  // Still refused, so cancelling the way back has left the prescription in force.
  await says(page, '当前销售商品为处方中商品，若要新增商品，请到处方菜单中新增!')
  // Counting down from 1 takes the line out of the cart. As the other goods are still there, the
  // sale goes on, and the line comes back with the prescription's method of use.
  await button(page, '减少草甘膦水剂').click()
  await plus(page, '草甘膦水剂').click()
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{}, { id: '1000', useMethod: '喷雾法' }])
  await button(page, '减少草甘膦水剂').click()
  // With the second line gone the cart is empty and the prescription is dropped, so the goods
  // added next stand alone.
  await button(page, '减少吡虫啉可湿性粉剂').click()
  await plus(page, '草甘膦水剂').click()
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ goodsName: '草甘膦水剂' }])
})

test('a prescription without a diagnosis result is sold all the same, until its last line is deleted', async ({
  shop,
  page,
}) => {
  // Planted directly, because `prescribe` gives each diagnosis a result. `findPrescription` does
  // not fit either: it taps a pest and waits for a member, and this prescription has neither.
  await shop.control('prescribe', { cropName: '小麦', recipeItem: [{ registGoods: [aphicide(2)] }] })
  await shop.signIn()
  await shop.open('prescriptionSale')
  await choice(page, '作物').click()
  await sheet(page).getByText('小麦').click()
  await sheet(page).getByText('未填写诊断结果').click()
  await button(page, '选用此处方').click()
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ id: '1050', selectCount: 2 }])
  await button(page, '下一步').click()
  await page.getByText('陈大山').click()
  // Deleting the last line at the checkout must end the prescription just as counting down in the
  // picker does.
  await button(page, /^删除/).click()
  await answerDialog(page, '确认删除该条记录？', '确认')
  await button(page, '添加商品').click()
  await plus(page, '草甘膦水剂').click()
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ goodsName: '草甘膦水剂' }])
})

test('a prescription that fills nothing leaves an ordinary sale', async ({ shop, page }) => {
  // No goods come in this package, so the cart gets nothing. The sale must then be an ordinary
  // one, open to other goods.
  await prescribe(shop, [{ ...aphicide(1), purchaseUnit: '已停产的包装' }])
  await shop.open('prescriptionSale')
  await findPrescription(page)
  await button(page, '选用此处方').click()
  await says(page, '当前仓库暂无：吡虫啉可湿性粉剂您可以进行转仓或者进货')
  await answer(page, '取消')
  await plus(page, '草甘膦水剂').click()
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ goodsName: '草甘膦水剂' }])

  // An amount of 0 is a case of its own: the goods exist, but none are to be bought, so the
  // message speaks of that and not of missing stock.
  await prescribe(shop, [aphicide(0)])
  await shop.open('prescriptionSale')
  await findPrescription(page)
  await button(page, '选用此处方').click()
  await says(page, '处方中没有要购买的药品，没有加入任何商品')
})

test('older prescriptions are found by their days, and by name', async ({ shop, page }) => {
  // Made 200 days ago, which lies outside the days the list shows at first: it counts 1 although
  // two are stored.
  await shop.control('prescribe', {
    cropName: '水稻',
    memberName: '陈大山',
    createDate: dateText(AddDays(now(), -200)),
  })
  await prescribe(shop, [aphicide(1)])
  await shop.open('prescriptionList')
  await says(page, '共 1 张')
  await button(page, /筛选/).click()
  // Moving the end back a year puts it before the start, which is refused. Moving the start back
  // instead takes in the 200 days, and the count rises to 2.
  await pickYearBefore(page, '结束日期')
  await says(page, '开始时间不能大于结束时间！')
  await page.getByRole('dialog').last().getByRole('button', { name: '取消' }).click()
  await pickYearBefore(page, '开始日期')
  await button(page, '查 询').click()
  await says(page, '共 2 张')
  await search(page, '陈大山')
  await expect(page.getByRole('listitem')).toContainText(['水稻 · 陈大山'])
  await says(page, '共 1 张')
})

test('the region decides for whom a prescription may be written, and the tour offers nobody real', async ({
  shop,
  page,
}) => {
  const anonymous = page.getByText('[匿名]', { exact: true })
  async function openMembers(keys: Record<string, unknown>) {
    // The keys are stored before the tap, so that the picker finds them when it opens.
    await shop.store(keys)
    await choice(page, '会员').click()
  }
  await shop.signIn()
  await shop.open('prescriptionAdd')
  // Under this id an anonymous buyer is listed but turned down for want of a phone number; under
  // the next he is not listed, and with no id at all he can be chosen.
  await openMembers({ findFuncControl: [{ id: 'R_ERP_1034012' }] })
  await anonymous.click()
  await answerDialog(page, '该会员暂未填写手机号，请填写！')
  await page.goBack()
  await openMembers({ findFuncControl: [{ id: 'R_ERP_1034007' }] })
  await says(page, '吴老三')
  await expect(anonymous).toBeHidden()
  await page.goBack()
  await openMembers({ findFuncControl: [] })
  await anonymous.click()
  await expect(choice(page, '会员')).toHaveText('[匿名]')

  await openMembers({ isGuide: true })
  // In the tour a made-up member is offered, and tapping it leaves the picker open.
  await page.getByText('test_person').click()
  await expect(page).toHaveURL(/prescriptionAddMemberList/)
  // Three openings asked the server for members; the fourth, in the tour, must not, so no real
  // ones are loaded.
  expect(shop.sent('/Member/GetSaleMemberList')).toHaveLength(3)
})
