/*
 * Drives the staff and settings pages in a browser: roles, clerks, parameters, the reset, the
 * supervision status, and what a sign-out or a cleared cache leaves behind. A test signs in
 * through the shop fixture, acts on the page, and then compares browser storage (shop.stored),
 * recorded requests (shop.sent) or server data (shop.ledger) with what the page showed. Failures
 * are staged with shop.control just before the step that is to meet them. The last two groups
 * repeat parts of this on a payment terminal and inside the phone host, where storage and sign-in
 * behave differently.
 */
import type { Page } from '@playwright/test'
import { said } from '../ear'
import { button, goBack } from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * The name must match exactly, because Playwright otherwise accepts a part of it, and a short
 * label such as 销售 could then hit a longer one.
 */
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true })
const rowButton = (page: Page, row: string, name: string) =>
  page.getByRole('listitem').filter({ hasText: row }).getByRole('button', { name, exact: true })
/**
 * Takes the text from either place, the page itself or what said finds. Without first(), the check
 * would fail in strict mode whenever several elements match.
 */
const told = (page: Page, text: string) =>
  expect(page.getByText(text, { exact: true }).or(said(page, text)).first()).toBeVisible()

/**
 * Switches the running session to another account: it signs out from the my page and fills in the
 * sign-in form. Somebody must be signed in already, since it starts from the sign-out button. It
 * returns once the index page is reached, so the caller can go on as the new account.
 */
async function signInAs(shop: Shop, phone: string, password: string) {
  await shop.open('wode')
  await button(shop.page, '退出登录').click()
  await button(shop.page, '确定').click()
  await shop.page.getByPlaceholder('请输入手机号').fill(phone)
  await shop.page.getByPlaceholder('请输入密码').fill(password)
  await button(shop.page, '登录').click()
  await expect(shop.page).toHaveURL(/#\/index/)
}

test('a new clerk signs in and finds only what the new role opens', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  await button(page, '新增角色').click()
  await button(page, '保存').click()
  await told(page, '请至少选择一个权限菜单')
  await tick(page, '库存表').click()
  await tick(page, '仓库管理').click()
  await button(page, '保存').click()
  await told(page, '角色名不能为空')
  await page.getByLabel('角色名称').fill('盘点员')
  await button(page, '保存').click()
  await expect(rowButton(page, '盘点员', '编辑')).toBeVisible()
  expect(shop.sent('/AddRole')[0].module[0]).toEqual({
    powerItem: ['R_ERP_1007001-use'],
    resourceCode: 'R_ERP_1007001',
    versionItem: ['3'],
  })

  await page.getByText('店员管理').click()
  await button(page, '新增店员').click()
  await page.getByLabel('真实姓名').fill('钱小满')
  // This number belongs to a clerk who is already in the shop, so it is refused while typing and
  // no code can be requested until a free number replaces it.
  await page.getByLabel('联系电话').fill('13800000002')
  await told(page, '该手机号已被注册！')
  const codeButton = page.locator('button', { hasText: '获取验证码' })
  await expect(codeButton).toBeDisabled()
  await page.getByLabel('联系电话').fill('13700000009')
  await codeButton.click()
  await told(page, '验证码已发送，请注意查收')
  await page.getByPlaceholder('6-16位').fill('man2026')
  // One digit differs on purpose. The code field is still empty as well, so the next save also
  // shows that the mismatch is reported before the code.
  await page.getByPlaceholder('请再次输入密码').fill('man2025')
  await page.getByLabel('选择角色').selectOption({ label: '盘点员' })
  await button(page, '保存').click()
  await told(page, '两次密码输入不一致')
  await page.getByPlaceholder('请再次输入密码').fill('man2026')
  await button(page, '保存').click()
  await told(page, '验证码错误')
  await page.getByRole('textbox', { name: '验证码' }).fill('1234')
  await button(page, '保存').click()
  await expect(page.getByRole('listitem').filter({ hasText: '钱小满' })).toContainText('盘点员')
  expect(shop.sent('/SendPhoneMsg')).toMatchObject([{ phone: '13700000009', sendType: 4 }])
  // pop() takes the last request, since the save without a code may have reached the server too.
  expect(shop.sent('/AddClerk').pop()).toMatchObject({ id: null, loginName: '13700000009', qrmm: 'man2026' })

  await signInAs(shop, '13700000009', 'man2026')
  const menu: { id: string; children?: { id: string }[] }[] = await shop.stored('menuAllList')
  // toMatchObject compares the length of arrays, so a third entry under this parent, one that the
  // role was not given, would fail here.
  expect(menu.find(({ id }) => id === 'R_ERP_1007')?.children).toMatchObject([{ name: '库存表' }, { name: '仓库管理' }])
  await expect(button(page, '仓库管理')).toBeVisible()
  await expect(page.getByRole('button', { name: /零售开单|店员管理/ })).toHaveCount(0)
  await shop.open('wode')
  // This text shows that the page has been drawn. The count of zero below would otherwise pass on
  // a page that is still empty.
  await told(page, '更换主题')
  await expect(page.getByText(/^(设置|充值)$/)).toHaveCount(0)
})

test('a clerk is edited, given another role, reset and deleted', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_dianyuanguanli')
  await rowButton(page, '李小燕', '编辑').click()
  // A refused edit closes the form but must not claim success. Its request is recorded all the
  // same: it is the first of the three expected from /EditClerk below, still with the old name.
  await shop.control('fault', { path: 'EditClerk', kind: 'refuse' })
  await button(page, '确定').click()
  await expect(page.getByText('店员编辑')).toBeHidden()
  expect(await page.getByText('操作成功').count()).toBe(0)

  await rowButton(page, '李小燕', '编辑').click()
  await page.getByLabel('真实姓名').fill('李燕')
  // Five characters are one short of the minimum of six, so this save sends nothing: the three
  // requests expected below are the refused edit, the renaming and the change of role. Once
  // emptied, the password goes out as an empty string.
  await page.getByPlaceholder('请输入密码').fill('12345')
  await button(page, '确定').click()
  await told(page, '密码不能少于6位')
  await expect(page.locator('.wrong').getByPlaceholder('请输入密码')).toBeVisible()
  await page.getByPlaceholder('请输入密码').fill('')
  await button(page, '确定').click()

  await rowButton(page, '李燕', '权限分配').click()
  await page.getByLabel('选择角色').selectOption({ label: '仓管员' })
  await button(page, '保存').click()
  await expect(page.getByRole('listitem').filter({ hasText: '李燕' })).toContainText('仓管员')
  expect(shop.sent('/EditClerk')).toMatchObject([
    { id: 'user-2', userName: '李小燕' },
    { id: 'user-2', userName: '李燕', loginPwdCode: '' },
    { id: 'user-2', userId: 'user-2', createName: '王春生', loginPwdCode: '', roleId: 'role-keeper' },
  ])

  await page.getByRole('button', { name: /^李燕/ }).click()
  await button(page, '初始化').click()
  // The new password stands in the dialog between curly quotation marks and has to be read before
  // the dialog is answered, because the sign-in below needs it. The gap before the name skips the
  // full match and takes the group.
  const [, password] = /“(.*)”/.exec(await page.getByText('初始化后密码为').innerText())!
  await button(page, '是').click()
  await expect(page.locator('.details')).toContainText('角色店员')
  await button(page, '编辑').click()
  await page.getByLabel('真实姓名').fill('李大燕')
  await button(page, '保存').click()
  await expect(rowButton(page, '李大燕', '删除')).toBeVisible()

  // Signing in as the clerk proves that the password from the dialog works. The usual account must
  // then come back, as the deletion is done from there.
  await signInAs(shop, '13800000002', password)
  await shop.signIn()
  await shop.open('xitongshezhi_dianyuanguanli')
  await page.getByRole('button', { name: /^李大燕/ }).click()
  await expect(page.locator('.details')).toBeVisible()
  await button(page, '删除').click()
  await button(page, '是').click()
  await told(page, '删除成功')
  await expect(button(page, '新增店员')).toBeVisible()
  await expect(page.getByText('李大燕')).toHaveCount(0)
})

test('one role never gets the ticks or the place of another', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  await rowButton(page, '仓管员', '编辑').click()
  // The ticks of the first role must have arrived before going on, or there would be nothing that
  // could leak into the next role.
  await expect(tick(page, '仓库管理')).toBeChecked()
  await goBack(page)
  // With its rights refused, the page of the second role must not open with the ticks of the
  // first. The test expects a message and the way back to the list, where the next click finds its
  // row.
  await shop.control('fault', { path: 'GetRoleAuthorize', kind: 'refuse' })
  await rowButton(page, '店员', '编辑').click()
  await told(page, '服务器繁忙，请稍后再试')
  await told(page, '新增角色')

  await rowButton(page, '仓管员', '编辑').click()
  await button(page, '保存并新增').click()
  await told(page, '新增角色')
  await page.getByLabel('角色名称').fill('店长')
  await tick(page, '全选').click()
  await button(page, '保存').click()
  // An array compares the elements one by one and in order. If the empty form after 保存并新增 had kept
  // the id of 仓管员, that role would have been renamed to 店长 and the list would hold two names
  // instead of three.
  await expect(page.locator('li strong')).toHaveText(['店员', '仓管员', '店长'])
})

test('a role is changed and deleted from its own pages', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  await page.getByRole('button', { name: /^仓管员/ }).click()
  await expect(tick(page, '库存表')).toBeChecked()
  await button(page, '编辑').click()
  await expect(tick(page, '全选')).toBeChecked({ indeterminate: true })
  // From the half-ticked state two clicks end with nothing ticked, and a role without rights
  // cannot be saved, hence the disabled button.
  await tick(page, '全选').click()
  await tick(page, '全选').click()
  await expect(button(page, '保存')).toBeDisabled()
  // Ticking the group must bring its entry 零售开单 along, while 库存表, cleared just before, has to stay
  // off after the save.
  await tick(page, '销售').click()
  await button(page, '保存').click()
  await told(page, '角色详情')
  await expect(tick(page, '零售开单')).toBeChecked()
  await expect(tick(page, '库存表')).not.toBeChecked()

  await button(page, '编辑').click()
  await expect(tick(page, '全选')).toBeVisible()
  await button(page, '删除').click()
  await button(page, '确认').click()
  await told(page, '角色删除成功！')
  await button(page, '确定').click()
  await expect(page.locator('li strong')).toHaveText(['店员'])
})

test('the way back saves the parameters, unless the ratio is wrong', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('shezhi')
  await page.getByText('参数配置').click()
  const ratio = page.getByLabel('积分兑换比例')
  await expect(ratio).toHaveValue('100')
  await page.getByRole('switch', { name: '二维码黑名单提醒' }).click()
  // Zero, a negative number, a fraction and an empty field are refused in turn, and the page stays
  // open for the next try. The switch clicked above is not saved either, which is why QRLimit is
  // still null after the loop.
  for (const wrong of ['0', '-5', '2.5', '']) {
    await ratio.fill(wrong)
    await goBack(page)
    await told(page, '积分比例需设置为大于0的整数')
  }
  expect(await shop.stored('QRLimit')).toBeNull()

  const algorithm = page.getByLabel('利润算法')
  // The refusal must put the list back to its old value of 1. The fault is used up by that one
  // request, so the same choice then goes through and stores 0.
  await shop.control('fault', { path: 'SetProfitAlgorithm', kind: 'refuse', msg: '月结中' })
  await algorithm.selectOption({ label: '完全平均法' })
  await told(page, '月结中')
  await expect(algorithm).toHaveValue('1')
  await algorithm.selectOption({ label: '完全平均法' })
  await expect.poll(() => shop.stored('profitAlgorithm')).toBe(0)

  await ratio.fill('12')
  // The first way back loses its request, reports that and stays on the page; the second one sends
  // the ratio again and leaves. Both send 12.
  await shop.control('fault', { path: 'SetSubscriptionRatio', kind: 'lose' })
  await goBack(page)
  await told(page, '积分兑换比例设置失败')
  await goBack(page)
  await expect(page).toHaveURL(/shezhi$/)
  const switches = () => Promise.all(['QRLimit', 'QRSale', 'sylr', 'yajinKg'].map(name => shop.stored(name)))
  expect(await switches()).toEqual([true, false, true, false])

  // With this deposit setting three switches remain, and yajinKg goes from false to true on the
  // way back although nobody clicked it.
  await shop.store({ regionDeposit: { projectType: 1 } })
  await page.getByText('参数配置').click()
  await expect(ratio).toHaveValue('12')
  await expect(page.getByRole('switch')).toHaveCount(3)
  await goBack(page)
  await expect(page).toHaveURL(/shezhi$/)
  expect(await switches()).toEqual([true, false, true, true])

  await shop.control('fault', { path: 'GetSubscriptionRatio', kind: 'lose' })
  await page.getByText('参数配置').click()
  await told(page, '积分兑换比例获取失败，请稍后重试')
  await goBack(page)
  await expect(page).toHaveURL(/shezhi$/)
  // These are the lost request and its repetition. Leaving with the ratio unchanged, or after it
  // could not be loaded, sends nothing.
  expect(shop.sent('/SetSubscriptionRatio')).toEqual([{ ratio: '12' }, { ratio: '12' }])
})

test('the device’s back key saves the parameters too, as far as they are right', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('shezhi')
  const ratio = page.getByLabel('积分兑换比例')
  // Opens the parameters, flips one switch, types a ratio and leaves through the browser's
  // history, as the back key does. Waiting for the shown value matters: a ratio that loads late
  // could overwrite the typed one.
  async function leaveWith(name: string, shown: string, typed: string) {
    await page.getByText('参数配置').click()
    await expect(ratio).toHaveValue(shown)
    await page.getByRole('switch', { name }).click()
    await ratio.fill(typed)
    await page.goBack()
  }
  // By history the page is gone before anything can hold it back. So the switch is saved, the
  // wrong ratio is reported but not sent, and the next visit still shows 100.
  await leaveWith('二维码已售提醒', '100', '0')
  await told(page, '积分比例需设置为大于0的整数')
  await shop.control('fault', { path: 'SetSubscriptionRatio', kind: 'refuse', msg: '月结中' })
  await leaveWith('包装押金', '100', '20')
  await told(page, '月结中')
  expect([await shop.stored('QRSale'), await shop.stored('yajinKg')]).toEqual([true, true])
  expect(shop.sent('/SetSubscriptionRatio')).toEqual([{ ratio: '20' }])
})

test('a reset needs the agreement and a code, and leaves an empty shop', async ({ shop, page }) => {
  await shop.signIn()
  // Waits until the stored user has a phone number, the same one that /SendSMSWithParams is
  // expected to carry further down.
  await expect.poll(() => shop.stored('cookieUserInfo')).toMatchObject({ telPhone: '13800000001' })
  await shop.open('shezhi')
  await page.getByText('系统重置').click()
  await button(page, '清空数据').click()
  await told(page, '请同意免责声明')
  await page.getByText('我同意清空数据').click()
  await button(page, '清空数据').click()
  await button(page, '确定').click()
  await told(page, '请获取短信验证码')
  await button(page, '获取验证码').click()
  await told(page, '验证码已发送，请注意查收')
  await page.getByPlaceholder('短信验证码').fill('9999')
  await button(page, '确定').click()
  await told(page, '验证码错误')

  await button(page, '清空数据').click()
  // The countdown runs on while the dialog is closed and opened again, so no second code can be
  // requested; the single entry expected from /SendSMSWithParams confirms that.
  await expect(page.getByRole('button', { name: '秒后点击' })).toBeDisabled()
  await page.getByPlaceholder('短信验证码').fill('1234')
  await shop.store({ categoryGWC: [{ goodsId: 'goods-1' }] }, 'sessionStorage')
  await button(page, '确定').click()
  await expect(page).toHaveURL(/#\/login/)
  expect(await shop.stored('categoryGWC')).toBeNull()
  expect(shop.sent('/SendSMSWithParams')).toMatchObject([{ phone: '13800000001', sendType: 3 }])
  expect(await shop.stored('token')).toBeNull()
  const { goods, batches } = await shop.ledger()
  // The other stores of the market keep theirs.
  expect([goods, batches.filter(batch => !batch.wareHouseId.startsWith('ck-p-'))]).toEqual([[], []])
  // The account outlives the reset, since the usual sign-in still works.
  await shop.signIn()
})

test('the supervised province sees its status in place of the self-assessment', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wode')
  await told(page, '监管风险评估')
  await told(page, '互联网经营信息备案')
  expect(shop.sent('/RiskAssessment/Add')).toEqual([])

  const user = await shop.stored('cookieUserInfo')
  await shop.store({ regionId: '86-44/86-4401', cookieUserInfo: { ...user, regionIdStr: '86-4401' } })
  const cases = {
    已纳入监管: [],
    未纳入监管: [{ label: 'isRegulatory', value: '未纳入监管' }],
    未获取到监管信息: undefined,
  }
  for (const [status, data] of Object.entries(cases)) {
    // The route added last wins, so each pass replaces the answer of the one before. An empty
    // array is truthy and is sent as proper data, which means supervised; undefined leads to an
    // empty body, which is not JSON and gives the third status.
    await page.route('**/RiskAssessment/Add', route => route.fulfill(data ? { json: { code: 1, data } } : { body: '' }))
    await page.reload()
    await told(page, status)
  }
  await expect(page.getByText(/监管风险评估|互联网经营信息备案/)).toHaveCount(0)
})

test.describe('on the payment terminal', () => {
  test.use({ device: 'paymentTerminal' })

  test('nobody is left at a sign-in page without a password once the cache is cleared', async ({ shop, page }) => {
    await shop.signIn()
    // A theme other than the default is stored first, so that finding mr at the end proves the
    // clearing.
    await shop.store({ defaultTheme: 'kjl' })
    await shop.open('shezhi')
    await page.getByText('清除缓存').click()
    await button(page, '确定').click()
    await expect.poll(() => shop.stored('newLandLoginName')).not.toBeNull()
    await expect(page).toHaveURL(/#\/index/)
    expect(await shop.stored('defaultTheme')).toBe('mr')
  })
})

test.describe('in the host', () => {
  test.use({ device: 'phone' })

  test('theme and menus outlive a sign-out, and nothing outlives clearing the cache', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('wode')
    await page.getByText('更换主题').click()
    await button(page, '科技蓝').click()
    await button(page, '确定').click()
    await expect(page.locator('html')).toHaveAttribute('data-theme', 'kjl')
    await shop.open('wode')
    await button(page, '退出登录').click()
    await page.locator('.answer', { hasText: '确定' }).click()
    await expect(page).toHaveURL(/#\/login/)
    expect(await shop.stored('token')).toBeNull()
    expect(await shop.stored('menuAllList')).not.toBeNull()
    expect(await shop.stored('defaultTheme')).toBe('kjl')

    await shop.signIn()
    await shop.open('shezhi')
    await page.getByText('清除缓存').click()
    await button(page, '确定').click()
    await expect(page).toHaveURL(/#\/login/)
    for (const name of ['menuAllList', 'defaultTheme', 'agreePrivacy', 'timeOutVisible'])
      expect(await shop.stored(name)).toBeNull()
  })

  test('after a reset the host forgets its sign-in, and the sign-in page waits for a new one', async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    await expect.poll(() => shop.stored('cookieUserInfo')).toHaveProperty('telPhone')
    await shop.open('xitongchongzhi')
    await page.getByText('我同意清空数据').click()
    await button(page, '清空数据').click()
    await button(page, '获取验证码').click()
    await told(page, '验证码已发送，请注意查收')
    await page.getByPlaceholder('短信验证码').fill('1234')
    await button(page, '确定').click()
    await expect(page.getByPlaceholder('请输入手机号')).toHaveValue('')
    await page.getByPlaceholder('请输入手机号').fill('13800000001')
    // The token is still stored here, unlike after the reset in the browser, and yet the page has
    // to stay and wait for a typed account.
    expect(await shop.stored('token')).not.toBeNull()
    await page.getByPlaceholder('请输入密码').fill('demo1234')
    await button(page, '登录').click()
    await expect(page).toHaveURL(/#\/index/)
  })

  test('with the black-list check turned on, the scan of a listed code warns at the sale', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('systemConfig')
    // The way back can refuse an empty ratio and then saves no switch, so the ratio must have
    // loaded before leaving.
    await expect(page.getByLabel('积分兑换比例')).toHaveValue('100')
    await page.getByRole('switch', { name: '二维码黑名单提醒' }).click()
    await goBack(page)
    await expect(page).toHaveURL(/#\/index/)
    await shop.open('xiaoshou_lingshou_xzhp')
    await expect(page.locator('.goods-row').first()).toBeVisible()
    await shop.scans('http://trace.demo/q?c=11500011001000000000000000000666')
    await told(page, '此商品二维码已经被列入黑名单，请注意风险')
  })

  test('sharing, the hotline and the printer are handed to the host', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('wode')
    await page.getByText('分享').click()
    await button(page, '朋友圈').click()
    await page.getByText('设置', { exact: true }).click()
    await page.getByText('注销账号').click()
    await button(page, '联系客服').click()
    await page.getByText('蓝牙打印机').click()
    await told(page, '柜台打印机')
    await button(page, '选择设备').click()
    await told(page, '演示打印机')
    await button(page, '测试打印').click()
    // The host may receive other calls too, so the list has to contain these three, in whatever
    // order.
    expect(await shop.hostCalls()).toEqual(
      expect.arrayContaining([
        { operation: 'WxShare', values: [2] },
        { operation: 'phoneCall', values: ['4000000000'] },
        { operation: 'PrintTest', values: [] },
      ]),
    )
  })
})
