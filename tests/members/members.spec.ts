/*
 * Takes members through their whole life in the shop: entry, search, sale, grades, points, credit
 * limits, branches, binding to a farmer, and deletion. Small helpers find rows and detail lines or
 * run repeated steps, and the tests then compare the screen with the requests in `shop.sent` and
 * the records in `shop.ledger`. Faults set with `shop.control` make a request fail, come late or
 * lose its answer, so a fault must be set after earlier requests to the same path and before the
 * one it is meant for. Expected totals build on the records a test starts with, such as ten
 * members and 100008 as the next card number.
 */
import type { Page } from '@playwright/test'
import { said } from '../ear'
import { answerDialog, button, fromMenu, press, pressTopmost } from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * The text may stand on the page or be found by `said`. `last` and `first` narrow the match to one
 * element, since Playwright's `expect` fails on a locator that matches several.
 */
const sees = (page: Page, text: string) =>
  expect(page.getByText(text).last().or(said(page, text)).first()).toBeVisible()
const rows = (page: Page) => page.getByRole('listitem')
/**
 * `hasText` matches any part of the row, so a phone number picks a row as well as a name does.
 */
const row = (page: Page, name: string) => rows(page).filter({ hasText: name })
const line = (page: Page, label: string) => page.locator('.details > div').filter({ hasText: label })

async function act(page: Page, name: string, action: string) {
  await pressTopmost(page, `操作${name}`)
  await pressTopmost(page, action)
}

/** The cities are lost at first, which must not end the choice. */
async function pickRegion(shop: Shop, ...levels: string[]) {
  // Looking only inside the list of choices keeps the click off the same name elsewhere on the
  // page.
  const level = (name: string) => shop.page.locator('.adm-check-list-item').getByText(name)
  await shop.page.getByText('请选择地区').click()
  await expect(level(levels[0])).toBeVisible()
  // Set only once the provinces are visible; earlier, the fault could hit their own request
  // instead of the one for the cities.
  await shop.control('fault', { path: 'GetByParent', kind: 'lose' })
  await level(levels[0]).click()
  await sees(shop.page, '区域获取失败')
  // The loop starts again with the first level, and this second click on the province is what asks
  // for the lost cities anew.
  for (const name of levels) await level(name).click()
}

/**
 * Sells one item for cash to the named member and returns the recorded document, whose total,
 * points and partner id the callers calculate with. `find` takes the first document under that
 * name, so the member must have no earlier one.
 */
async function sellTo(shop: Shop, name: string) {
  const { page } = shop
  await shop.open('xiaoshou_lingshou_xzhp')
  await page.getByLabel('增加草甘膦水剂', { exact: true }).click()
  await pressTopmost(page, '下一步')
  await page.getByRole('searchbox').fill(name)
  await page.getByText(name, { exact: true }).click()
  await expect(page.getByRole('textbox', { name: '实付金额', exact: true })).toBeDisabled()
  await page.getByText('现金', { exact: true }).click()
  await pressTopmost(page, '提交订单')
  // Waiting for the goods page keeps the ledger from being read before the order is through.
  await expect(page).toHaveURL(/xiaoshou_lingshou_xzhp/)
  return (await shop.ledger()).documents.find(({ partnerName }) => partnerName === name)!
}

const onePixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

test('a member is added, found, sold to, given another grade and deleted', async ({ shop, page }) => {
  // The `&` tests that the name survives being saved, searched for and shown in the order list.
  const name = '林&秋生'
  await shop.signIn()

  await test.step('phone, region and picture are entered', async () => {
    await shop.open('ziliao_huiyuanguanli')
    await pressTopmost(page, '新增会员')
    await expect(page.getByLabel('会员卡号')).toHaveValue('100008')
    await page.getByLabel('姓名').fill(name)
    // Twelve digits are one too many. The form refuses them itself, so no request is sent, and the
    // index used further down counts on that.
    await page.getByLabel('联系电话').fill('137123456789')
    await pressTopmost(page, '保存')
    await answerDialog(page, '您输入的电话号码不正确')
    await page.getByLabel('联系电话').fill('13712345678')
    await pickRegion(shop, '浙江省', '湖州市', '安吉县')
    // The picture is handed over from memory, so the test needs no file on disk.
    await page
      .locator('input[type=file]')
      .setInputFiles({ name: 'card.png', mimeType: 'image/png', buffer: Buffer.from(onePixel, 'base64') })
    await expect(page.locator('.picture-list img[src*=wasteRecyle]')).toBeVisible()
  })

  const added = await test.step('a card number that is taken is refused, and the next form is empty', async () => {
    await page.getByLabel('会员卡号').fill('100001')
    await pressTopmost(page, '保存')
    await sees(page, '会员卡号已存在')
    await page.getByLabel('会员卡号').fill('100008')
    await pressTopmost(page, '保存并新增')
    // 100008 has just been used up, so the form proposes the number after it.
    await expect(page.getByLabel('会员卡号')).toHaveValue('100009')
    await expect(page.getByLabel('姓名')).toHaveValue('')
    await expect(page.locator('.picture-list img')).toHaveCount(0)
    // Index 0 is the attempt with the taken card number; index 1 is the one that was accepted.
    const added = shop.sent('/Member/Add')[1]
    // The choice ended at the county, so `townCode` stays empty, while `regionId` holds the path
    // of all three levels.
    expect(added).toMatchObject({
      id: '',
      memberGrade: '1',
      departmentTag: 0,
      cityText: '浙江省湖州市安吉县',
      townCode: '',
      regionId: '86-33/86-3305/86-330523',
    })
    return added
  })

  const sale = await sellTo(shop, name)

  await test.step('he is found with what he has bought', async () => {
    await shop.open('ziliao_huiyuanguanli')
    // Part of a number is enough: 1371234 finds 13712345678.
    await page.getByPlaceholder('请输入会员联系电话').fill('1371234')
    await page.keyboard.press('Enter')
    await sees(page, '共 1 位会员')
    await row(page, name).click()
    await expect(line(page, '地区')).toContainText('浙江省/湖州市/安吉县')
    await expect(line(page, '消费金额')).toContainText(`￥${sale.total.toFixed(2)}`)
    await pressTopmost(page, '查看订单记录')
    // An array of one pattern also demands that the list has exactly one entry.
    await expect(page.locator('.page-body li')).toHaveText([
      new RegExp(`${name}.*${sale.total.toFixed(2)}.*草甘膦水剂`),
    ])
    await page.goBack()
    await pressTopmost(page, '查看退货记录')
    await sees(page, '暂无数据')
    // Returns are asked for by the member's id, not by his name.
    expect(shop.sent('/OrderSaleReturn/List')).toMatchObject([{ storeMemberId: sale.partnerId }])
    await page.goBack()
  })

  await test.step('he is given another grade', async () => {
    await pressTopmost(page, '编辑')
    await page.getByText('金卡会员').click()
    await pressTopmost(page, '保存')
    await expect(page.locator('.member-heading')).toContainText('金卡会员')
    // `toEqual` on the whole record shows that an edit sends back every field of the first entry,
    // region and picture included. Only the id, the grade and the points gained from the sale may
    // differ.
    expect(shop.sent('/Member/Edit')).toEqual([
      { ...added, id: sale.partnerId, memberGrade: '3', memberGradeStr: '金卡会员', accountScore: String(sale.points) },
    ])
  })

  await test.step('he is deleted', async () => {
    await pressTopmost(page, '编辑')
    await pressTopmost(page, '删除')
    await pressTopmost(page, '是')
    await answerDialog(page, '删除成功！')
    // Ten were there before he was added, so the count is back where it began.
    await sees(page, '共 10 位会员')
  })
})

test('a member who has not loaded cannot be saved, and keeps his type without the list of types', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('ziliao_huiyuanguanli_edt?id=m-1')
  await page.getByLabel('会员类型').selectOption({ label: '环保公司' })
  await pressTopmost(page, '保存')
  await expect(page).toHaveURL(/#\/index/)

  // The first save had to come before these faults, as opening the form asks for the same record
  // and would have used them up.
  await shop.control('fault', { path: 'GetMemberById', kind: 'lose' })
  await shop.control('fault', { path: 'GetDepartmentTagType', kind: 'lose' })
  await shop.store({ findFuncControl: [{ id: 'R_ERP_1034012' }] })
  await shop.open('ziliao_huiyuanguanli_edt?id=m-1')
  await sees(page, '加载失败')
  // Saving a form whose record never came would overwrite the member with empty fields.
  await expect(button(page, '保存')).toBeDisabled()
  await pressTopmost(page, '点击重试')
  await page.getByLabel('联系电话').fill('')
  await pressTopmost(page, '保存')
  await answerDialog(page, '请输入联系电话！')
  // A landline number with a hyphen is accepted too, not only eleven digits of a mobile phone.
  await page.getByLabel('联系电话').fill('0571-88001234')
  await pressTopmost(page, '保存')
  // Index 1 is the second save. The type chosen in the first one is still sent, although the list
  // that gives it a label was lost.
  await expect.poll(() => shop.sent('/Member/Edit')[1]).toMatchObject({ memberName: '陈大山', departmentTag: 3 })
})

test('a new member gets a grade though the list was lost, and no second record though the answer was', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.control('fault', { path: 'MemberGrade', kind: 'lose' })
  await shop.open('ziliao_huiyuanguanli')
  await pressTopmost(page, '新增会员')
  await page.getByLabel('姓名').fill('钱大满')
  // This clears the name field, as the next line checks.
  await page.locator('.input > span').filter({ visible: true }).click()
  await expect(page.getByLabel('姓名')).toHaveValue('')
  await page.getByLabel('姓名').fill('钱小满')
  await pressTopmost(page, '点击重试')
  // The default grade is set once the retried list arrives, without a choice by the user.
  await expect(page.getByRole('radio', { name: '普通会员', checked: true })).toBeVisible()
  // Unlike `lose`, this lets the member be recorded and drops only the reply, so the page cannot
  // know the outcome.
  await shop.control('fault', { path: '/Member/Add', kind: 'loseAnswer' })
  await pressTopmost(page, '保存')
  await answerDialog(page, '会员“钱小满”可能已经成功')
  await pressTopmost(page, '保存')
  // Confirming that the member was found in the list ends the entry as a success without a second
  // request.
  await pressTopmost(page, '已核对，已成功')
  await expect(row(page, '钱小满')).toHaveCount(1)
  expect(shop.sent('/Member/Add')).toHaveLength(1)
})

test('a new member counts to the unit of whoever enters him, though its record comes late', async ({ shop, page }) => {
  await shop.signIn('central')
  await shop.control('fault', { path: 'GetByUserId', kind: 'delay', milliseconds: 3000 })
  await shop.open('ziliao_huiyuanguanli_add')
  await sees(page, '银卡会员')
  // Card number and grade are awaited, but the unit's record is still on its way when the form is
  // saved. The save has to wait for it, or the member would go out without a department.
  await expect(page.getByLabel('会员卡号')).not.toHaveValue('')
  await page.getByLabel('姓名').fill('钱小满')
  await pressTopmost(page, '保存')
  await sees(page, '新增会员成功')
  expect(shop.sent('/Member/Add')).toMatchObject([{ departmentId: 'unit-central', departmentName: '瓶窑包装物集中点' }])
})

for (const device of ['desktopTerminal', 'paymentTerminal'] as const) {
  test.describe(device, () => {
    // `test.use` applies to the enclosing `describe`, which is why each device gets a block of its
    // own.
    test.use({ device })
    test('an identity card fills the form of a new member', async ({ shop, page }) => {
      await shop.signIn()
      await shop.open('ziliao_huiyuanguanli_add')
      // The defaults must be in place before the card is read, so that the two do not fill the
      // form at the same time.
      await expect(page.getByLabel('会员卡号')).toHaveValue('100008')
      await sees(page, '银卡会员')
      // The payment terminal reads a card only after being told to, the desktop terminal as soon
      // as one is laid down.
      if (device === 'paymentTerminal') await pressTopmost(page, '读取身份证')
      await shop.laysCard()
      await pressTopmost(page, '保存')
      await sees(page, '新增会员成功')
      // The birthday agrees with the 7th to 14th digits of the card number. An expiry date comes
      // from the desktop terminal only; the other one leaves it empty.
      expect(shop.sent('/Member/Add')[0]).toMatchObject({
        memberName: '沈阿根',
        idCardNo: '330110196504120035',
        birthday: '19650412',
        endDate: device === 'desktopTerminal' ? '20350412' : '',
      })
    })
  })
}

test('another branch drops the member who was picked, and loads nothing until it is asked', async ({ shop, page }) => {
  await shop.control('past')
  await shop.signIn()
  await shop.open('memberManager')
  await sees(page, '共 23 位会员')
  await pressTopmost(page, '筛选')
  // Typed text filters by itself, without a buyer being picked from the list.
  await page.getByPlaceholder('请选择购买人').fill('桂')
  await pressTopmost(page, '查询')
  await expect(rows(page)).toHaveText([/孙桂芳/])
  await pressTopmost(page, '筛选')
  await page.getByPlaceholder('请选择购买人').click()
  await page.getByText('孙桂芳(春生农资店)').click()
  await pressTopmost(page, '查询')
  await expect(rows(page)).toHaveText([/孙桂芳/])

  await pressTopmost(page, '筛选')
  await page.getByLabel('选择分店').selectOption('store-2')
  await expect(page.getByPlaceholder('请选择购买人')).toHaveValue('')
  // The new branch reloads the choice of buyers, and the request carries nothing but the branch.
  await expect.poll(() => shop.sent('/GetMemberList').pop()).toEqual({ brachStoreId: 'store-2' })
  // The old result stays until the query is pressed; choosing a branch alone must not load
  // members.
  await expect(rows(page)).toHaveText([/孙桂芳/])
  await pressTopmost(page, '查询')
  await expect(rows(page)).toHaveText(Array(4).fill(/分店/))

  await pressTopmost(page, '筛选')
  await pressTopmost(page, '重置')
  await sees(page, '共 23 位会员')

  // The filter is still open after the reset, so it need not be opened again.
  await page.getByPlaceholder('最小金额').fill('9999999')
  await pressTopmost(page, '查询')
  await sees(page, '暂无数据')
})

test("a detail whose record is lost still shows the list's row, and no amounts that it does not know", async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('memberManager')
  // Set after the list has been opened, so that only the detail is lost.
  await shop.control('fault', { path: 'GetMemberById', kind: 'lose' })
  await row(page, '周永福').click()
  await sees(page, '加载失败')
  await expect(line(page, '联系方式')).toContainText('13900000003')
  // An unknown balance reads `--`; a zero would claim that nothing is owed.
  await expect(line(page, '赊账余额')).toContainText('--')
  await pressTopmost(page, '点击重试')
  await expect(line(page, '赊账余额')).toContainText('￥320.50')
})

test.describe('on a phone', () => {
  test.use({ device: 'phone' })
  test('a member is called, handed to a branch and taken back; his card number stays his', async ({ shop, page }) => {
    // The ledger is read anew at each call, so the same function serves before and after the
    // member is moved.
    const storeOfMember = async () => (await shop.ledger()).members.find(({ id }) => id === 'm-7')?.storeId
    await shop.signIn()
    await shop.open('ziliao_huiyuanguanli_xq?id=m-7')
    await pressTopmost(page, '拨打')
    expect(await shop.hostCalls()).toContainEqual({ operation: 'phoneCall', values: ['13900000007'] })
    // What has come of it is shown, though the answer was lost.
    await shop.control('fault', { path: 'SetMemberToBrachStore', kind: 'loseAnswer' })
    await pressTopmost(page, '绑定分店')
    await pressTopmost(page, '是')
    // The button changes only when the page has learned the new state, so the ledger is not read
    // too soon.
    await expect(button(page, '解除分店绑定')).toBeVisible()
    expect(await storeOfMember()).toBe('store-2')

    await shop.open('ziliao_huiyuanguanli_add')
    // 100008 is also proposed when nobody has been handed over. A lower number would mean that
    // moving a member had freed his card number for someone else.
    await expect(page.getByLabel('会员卡号')).toHaveValue('100008')
    await page.goBack()
    await pressTopmost(page, '解除分店绑定')
    await pressTopmost(page, '是')
    await expect(button(page, '绑定分店')).toBeVisible()
    expect(await storeOfMember()).toBe('store-1')
  })
})

test('points are earned at the rate that was set, and spent on goods and on platform score', async ({ shop, page }) => {
  await shop.signIn()
  // The settings must be usable even when the current rate could not be loaded.
  await shop.control('fault', { path: 'GetSubscriptionRatio', kind: 'lose' })
  await shop.open('integral_setUp')
  await page.getByLabel('1 元 =').fill('2.5')
  await page.getByRole('button', { name: /保\s存/ }).click()
  await sees(page, '积分需设置为大于0的整数')
  await page.getByLabel('1 元 =').fill('2')
  await page.getByRole('button', { name: /保\s存/ }).click()
  await expect(page).toHaveURL(/#\/index/)
  const sale = await sellTo(shop, '孙桂芳')
  // She starts with 860 points and earns two for each yuan, with fractions dropped: a total of
  // 14.30 would add floor(28.6) = 28.
  const points = 860 + Math.floor(sale.total * 2)

  await shop.open('hygl')
  await act(page, '孙桂芳', '积分兑换')
  await sees(page, `[孙桂芳]还有${points}积分可兑换`)
  await page.getByLabel('兑换商品').fill('草帽')
  await page.getByLabel('兑换数量').fill('2.5')
  await page.getByLabel('兑换积分').fill('9999')
  await pressTopmost(page, '确定')
  await answerDialog(page, '会员积分不足，兑换失败')
  // The refusal leaves the form open with goods and quantity filled in, so only the points are
  // corrected.
  await page.getByLabel('兑换积分').fill('300')
  await pressTopmost(page, '确定')
  await expect(row(page, '孙桂芳')).toContainText(`积分：${points - 300}`)

  await act(page, '孙桂芳', '兑换Nubrel积分')
  await page.getByLabel('兑换数量').fill('150')
  await pressTopmost(page, '确定')
  await answerDialog(page, '请输入100的整数倍')
  await page.getByLabel('兑换数量').fill('')
  await sees(page, '会员积分 = 1.50')
  await page.getByLabel('兑换数量').fill('200')
  await pressTopmost(page, '确定')
  // 300 for the goods and 200 for the platform score make 500.
  await expect(row(page, '孙桂芳')).toContainText(`积分：${points - 500}`)

  await page.getByText('孙桂芳').click()
  await pressTopmost(page, '查看兑换记录')
  // The quantity was entered as 2.5 and recorded as 2.
  await expect(page.getByRole('listitem')).toHaveText([/草帽300 积分.*数量：2$/])
  await pressTopmost(page, '筛选')
  await pressTopmost(page, '结束时间')
  await sees(page, '请先选择开始时间')
  await page.getByText('去年').click()
  await sees(page, '暂无数据')
  await pressTopmost(page, '筛选')
  // Both pickers are confirmed as they open, which gives a range of a single day. The exchange
  // made today must still be found, so the end day counts as part of the range.
  for (const side of ['开始时间', '结束时间']) {
    await pressTopmost(page, side)
    await pressTopmost(page, '确定')
  }
  await sees(page, '草帽')
  const { start, end } = shop.sent('/SearchScoreExchange').pop()!
  expect([start, end]).toEqual([expect.stringMatching(/^[\d-]{10}$/), start])
  await shop.open('ziliao_huiyuanguanli_dhjl?id=m-2')
  await sees(page, '草帽')
  await shop.open('ziliao_huiyuanguanli_xq?id=m-2')
  // 100 points make one of the platform score, just as 150 read 1.50 above. The 200 spent
  // therefore add 2, to the 3000 that were there.
  await expect(line(page, 'Nubrel积分')).toHaveText('Nubrel积分：3002')
})

test('an exchange whose answer was lost is not sent again unasked, and unknown points are none', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('ziliao_huiyuanguanli_add')
  await fromMenu(page, '会员查询')
  await page.getByLabel('家庭住址').fill('余杭区')
  await pressTopmost(page, '确定')
  async function exchange(name: string) {
    await act(page, name, '积分兑换')
    await page.getByLabel('兑换商品').fill('草帽')
    await page.getByLabel('兑换数量').fill('1')
    await page.getByLabel('兑换积分').fill('50')
    await pressTopmost(page, '确定')
  }
  await shop.control('fault', { path: '/ScoreExchange', kind: 'loseAnswer' })
  await exchange('陈大山')
  await answerDialog(page, '可能已经成功')
  await pressTopmost(page, '确定')
  // Cancelling sends nothing. The list then shows 70 points left, which proves that the first
  // exchange of 50 had gone through.
  await answerDialog(page, '再次提交可能重复记账', '取消')
  await expect(row(page, '陈大山')).toContainText('积分：70')
  await pressTopmost(page, '确定')
  await answerDialog(page, '再次提交可能重复记账', '已核对，已成功')
  await expect(page.getByLabel('兑换商品')).toBeHidden()

  // With the score unknown, the form treats it as none, so even 50 points are refused although she
  // has more.
  await shop.control('fault', { path: 'GetMemberScore', kind: 'lose' })
  await exchange('孙桂芳')
  await answerDialog(page, '会员积分不足，兑换失败')
  // Only the exchange with the lost answer was ever sent; the repeated attempts and the refused
  // one add nothing.
  expect(shop.sent('/Member/ScoreExchange')).toHaveLength(1)
})

test('credit limits are set for all and for one, and a member is added in passing', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('hygl')
  await fromMenu(page, '统一设置赊销额度')
  await pressTopmost(page, '保存')
  await sees(page, '赊销额度不能为空')
  // An empty limit closes the box along with the message, so it has to be opened again.
  await expect(page.getByRole('textbox', { name: '赊销额度' })).toBeHidden()
  await fromMenu(page, '统一设置赊销额度')
  await page.getByRole('textbox', { name: '赊销额度' }).fill('7')
  await page.keyboard.press('Enter')
  // One limit for all reaches all ten rows, and 7 is shown with two decimals.
  await expect(rows(page)).toHaveText(Array(10).fill(/赊账额度：7.00/))
  await act(page, '周永福', '赊销额度')
  await page.getByRole('textbox', { name: '赊销额度' }).fill('812.345')
  await pressTopmost(page, '保存')
  await expect(row(page, '周永福')).toContainText(/赊账余额：320.50.*赊账额度：812.34/)
  // The third decimal is dropped, so 812.345 goes out as 812.34. The empty attempt has left no
  // request.
  expect(shop.sent('/SetCreditAmount')).toEqual([
    { isAll: true, amount: '7.00', storeId: 'store-1' },
    { id: 'm-3', isAll: false, amount: '812.34', storeId: 'store-1' },
  ])

  // Bought at another counter since the list was loaded.
  await shop.control('sell', { memberId: 'm-3', lines: [{ goodsId: '1000', count: 1, price: 14 }], deposit: 2.5 })
  await act(page, '周永福', '删除')
  // The deposit is not in the list loaded earlier, so the warning must come from figures fetched
  // when deletion is asked for.
  await sees(page, '尚欠 320.50 元，剩余押金 2.50 元')
  await pressTopmost(page, '否')

  await fromMenu(page, '快速新增')
  await page.getByPlaceholder('请输入姓名').fill('钱小满')
  await pressTopmost(page, '确定')
  await answerDialog(page, '新增会员成功')
  await expect(row(page, '钱小满')).toContainText('100008')
  // A quick entry has no field for region or points, yet the request still carries them as empty
  // text and as `'0'`.
  expect(shop.sent('/Member/Add')[0]).toMatchObject({ cityText: '', regionId: '', accountScore: '0' })
})

test('a branch without rights is refused', async ({ shop, page }) => {
  await shop.control('past')
  await shop.signIn('branch')
  await shop.open('hygl')
  await act(page, '何秀英', '删除')
  await sees(page, '暂无删除连锁店会员的权限，请联系总店开通！')
  await fromMenu(page, '统一设置赊销额度')
  await sees(page, '暂无统一设置连锁店会员赊销额度的权限，请联系总店开通！')
  await shop.open('ziliao_huiyuanguanli_xq?id=m-101')
  await pressTopmost(page, '赊销额度')
  await sees(page, '暂无设置连锁店会员赊销额度的权限，请联系总店开通！')
  await pressTopmost(page, '编辑')
  await sees(page, '暂无编辑连锁店会员资料权限，请联系总店开通！')

  // Opening the edit form by its address goes around the button refused above, so the form has to
  // refuse for itself.
  await shop.open('ziliao_huiyuanguanli_edt?id=m-101')
  await pressTopmost(page, '删除')
  await sees(page, '暂无删除连锁店会员的权限，请联系总店开通！')
  await pressTopmost(page, '保存')
  await sees(page, '暂无编辑连锁店会员资料权限，请联系总店开通！')
  // The refusal comes before anything is sent, not as an answer from the server.
  expect(shop.sent('/Member/Edit')).toEqual([])

  // Its own sales are no other store's, on whatever way they are reached.
  await shop.open('memberDetail?id=m-101')
  await pressTopmost(page, '查看订单记录')
  // The branch gets as far as the next step of a return, so its own sale is not refused as that of
  // another store.
  await page.getByText('零散退货').first().click()
  await sees(page, '下一步')
})

test('points that are exchanged over the edit form, or earned meanwhile, outlast its save', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('ziliao_huiyuanguanli_edt?id=m-2')
  await expect(page.getByLabel('会员积分')).toHaveValue('860')
  // The query opens over the edit form, which stays underneath with its loaded values until the
  // query is closed.
  await fromMenu(page, '会员查询')
  await pressTopmost(page, '确定')
  await act(page, '孙桂芳', '积分兑换')
  for (const [label, text] of Object.entries({ 兑换商品: '草帽', 兑换数量: '1', 兑换积分: '60' }))
    await page.getByLabel(label).fill(text)
  await pressTopmost(page, '确定')
  // 860 - 60 = 800: the form below has taken over the exchange.
  await expect(page.getByLabel('会员积分')).toHaveValue('800')
  await press(page, '关闭')
  await shop.control('sell', { memberId: 'm-2', lines: [{ goodsId: '1000', count: 1, price: 14 }], points: 14 })
  await pressTopmost(page, '保存')
  await sees(page, '编辑会员成功')
  // 860 - 60 + 14 = 814. Saving the 800 shown in the form would have wiped out the points earned
  // after it was refreshed.
  expect((await shop.booked('1000', 'm-2')).accountScore).toBe(814)
})

test('a member is bound to the farmer whose number stands in the field, and released', async ({ shop, page }) => {
  await page.clock.install()
  await shop.signIn()
  await shop.open('ziliao_huiyuanguanli_xq?id=m-1&isBind=false')
  await pressTopmost(page, '绑定农户')
  const phone = page.getByPlaceholder('输入完整手机号')
  await shop.control('fault', { path: 'SendPhoneMsg', kind: 'refuse', msg: '发送太频繁' })
  await page.getByText('获取验证码').click()
  await sees(page, '发送太频繁')
  await expect(page.locator('.field-with-button > button')).toBeDisabled()

  // The answer for another farmer's number comes last.
  await shop.control('fault', { path: 'SearchFarmerUser', kind: 'delay', milliseconds: 500 })
  // The wait is set up before the number is typed, or the answer could pass unnoticed.
  const late = page.waitForResponse(answer => answer.request().postData()?.includes('13900000003') === true)
  await phone.fill('13900000003')
  // One search was made for the number already in the field, this is the second. Waiting for it
  // makes sure that the delay falls on the number typed here and not on the next one.
  await expect.poll(() => shop.sent('/SearchFarmerUser')).toHaveLength(2)
  await phone.fill('13900000001')
  // The late answer has arrived by now. Had it replaced the farmer found for the number in the
  // field, the binding below would go to the wrong one.
  await late
  await page.getByText('获取验证码').click()
  await sees(page, '秒后点击')
  await shop.control('fault', { path: 'SendPhoneMsg', kind: 'refuse', msg: '今日次数已用完' })
  // The first code still binds when a second one is refused.
  await expect(async () => {
    // Time is moved on in steps of 20 seconds until the countdown gives the button back. The short
    // timeout lets a failed try move on quickly.
    await page.clock.runFor(20_000)
    await expect(page.getByText('获取验证码')).toBeVisible({ timeout: 500 })
  }).toPass()
  await page.getByText('获取验证码').click()
  await sees(page, '今日次数已用完')
  await page.getByPlaceholder('验证码').fill('9999')
  await pressTopmost(page, '绑定')
  await sees(page, '验证码错误')
  await page.getByPlaceholder('验证码').fill('1234')
  await pressTopmost(page, '绑定')
  await pressTopmost(page, '解绑农户')
  // Read while the question is still open, as the binding is gone once it is confirmed.
  expect((await shop.ledger()).members[0].bindUserId).toBe('farmer-1')
  await pressTopmost(page, '是')
  await expect(page).toHaveURL(/ziliao_huiyuanguanli$/)
  expect((await shop.ledger()).members[0].bindUserId).toBeUndefined()
})

test('namesakes are told apart, and keep their own documents', async ({ shop, page }) => {
  await shop.control('sell', { memberId: 'm-1', lines: [{ goodsId: '1000', count: 1, price: 14 }] })
  await shop.signIn()
  // The request made by the page itself supplies the server address, and changing its last part
  // gives the one for adding members. The wait must begin before the page is opened.
  const asked = page.waitForRequest('**/Member/SearchMember')
  await shop.open('ziliao_huiyuanguanli')
  const addList = (await asked).url().replace('SearchMember', 'AddList')
  const headers = { Authorization: `Bearer ${await shop.stored('token')}` }
  const data = [{ memberName: '陈大山', phoneNumber: '13712345678' }]
  // The namesake is entered directly with the page's own token, without going through the form.
  await page.request.post(addList, { headers, data })
  // The name now fits two members, so the phone number has to tell which id is the new one.
  const { id } = (await shop.ledger()).members.find(({ phone }) => phone === data[0].phoneNumber)!

  await shop.open('hygl')
  // `act` finds its button by name, which two rows now share; the phone number leads to the right
  // one.
  await row(page, '13712345678').getByRole('button', { name: '操作' }).click()
  await sees(page, '陈大山 13712345678')
  await pressTopmost(page, '消费记录')
  await sees(page, '暂无数据')
  await shop.open(`ziliao_huiyuanguanli_xq?id=${id}`)
  await pressTopmost(page, '销售情况')
  await sees(page, '暂无数据')
  await shop.open('ziliao_huiyuanguanli_xq?id=m-1')
  await pressTopmost(page, '销售情况')
  // The sale booked at the start belongs to the first of the two alone, and appears exactly once.
  await expect(page.locator('.document-card')).toHaveText([/陈大山/])
})

test('the list offers only what the role, the county and the chosen branch allow', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('hygl')
  await pressTopmost(page, '操作陈大山')
  await expect(page.locator('.action-buttons')).not.toContainText('店铺')

  // The stored user is copied and only the role exchanged, so that the sign-in stays valid after
  // the reload.
  const cookieUserInfo = { ...(await shop.stored('cookieUserInfo')), roleId: 'R_ERP_1007' }
  await shop.store({ cookieUserInfo, regionId: '86-32/86-3211/86-321183' })
  await page.reload()
  await pressTopmost(page, '筛选')
  await page.getByLabel('选择分店').selectOption('store-2')
  // Escape leaves the filter without a query, so the branch is chosen but not applied.
  await page.keyboard.press('Escape')
  await act(page, '陈大山', '绑定店铺')
  expect(await shop.stored('bindStore')).toEqual({ id: 'm-1', phone: '13900000001', type: 1 })
  // No search has named a branch up to here, although one was picked in the filter.
  expect(shop.sent('/SearchMember').filter(({ brachStoreId }) => brachStoreId)).toEqual([])
  await page.goBack()
  await pressTopmost(page, '筛选')
  await page.getByLabel('选择分店').selectOption('store-1')
  await pressTopmost(page, '查 询')
  await pressTopmost(page, '菜单')
  // The comparison covers the whole menu, so the common credit limit offered elsewhere must be
  // missing here.
  await expect(page.getByRole('dialog', { name: '菜单' }).getByRole('button')).toHaveText(['快速新增', '会员查询'])
})

test('a registered store becomes the origin of its own member, and of no other', async ({ shop, page }) => {
  async function takeFromStore() {
    await fromMenu(page, '从注册店铺导入')
    await page.getByRole('searchbox').fill('瓶窑')
    await page.keyboard.press('Enter')
    await page.getByText('瓶窑惠农农资店').click()
    await expect(page.getByLabel('姓名')).toHaveValue('徐阿毛')
  }
  await shop.signIn()
  await shop.open('ziliao_huiyuanguanli')
  await pressTopmost(page, '新增会员')
  await takeFromStore()
  // The store fills in name and phone only next to the form's own defaults; card number and grade
  // still have to arrive before saving.
  await expect(page.getByLabel('会员卡号')).toHaveValue('100008')
  await sees(page, '银卡会员')
  await pressTopmost(page, '保存')
  await expect(row(page, '徐阿毛')).toContainText('13700000006')
  expect(shop.sent('/Member/Add')[0]).toMatchObject({ classify: 1, classifyId: 'p-6', address: '华兴路31号' })
  await pressTopmost(page, '新增会员')
  // The store taken for the last member must not linger in the next form.
  await expect(page.getByLabel('姓名')).toHaveValue('')

  await takeFromStore()
  // Leaving the form abandons the store that was just taken. The edit that follows checks that it
  // does not attach itself to another member.
  await page.goBack()
  await row(page, '陈大山').click()
  await pressTopmost(page, '编辑')
  await pressTopmost(page, '保存')
  await sees(page, '编辑会员成功')
  expect(shop.sent('/Member/Edit')[0]).not.toHaveProperty('classifyId')
})
