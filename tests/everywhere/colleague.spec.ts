/** Two people edit one record: who saves last changes only what he has changed. */
import type { Page } from '@playwright/test'
import { take } from '../online/trade'
import { field, press, pressTopmost, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

// biome-ignore lint/suspicious/noExplicitAny: a body of any form
type Body = any
/**
 * An object is laid over the top level of a body. A function builds the new body itself, which is
 * needed where the body is a list or the change lies deeper.
 */
type Change = object | ((body: Body) => object)

/**
 * The spread is shallow: a nested list given in an object would replace the whole list, and a body
 * that is itself a list would become a plain object. Such forms pass a function.
 */
const changed = (body: Body, change: Change) => (typeof change === 'function' ? change(body) : { ...body, ...change })

/** The entries of a list in which some are changed. */
const inList = (isMeant: (entry: Body) => boolean, change: object) => (entries: Body[]) =>
  entries.map(entry => (isMeant(entry) ? { ...entry, ...change } : entry))
const titled = (title: string, change: object) => inList(entry => entry.title === title, change)

/**
 * One form that two people edit. `theirs` and `mine` are both applied to the body that the page
 * sent in an untouched save, so they use the names and types of that body, not those of the loaded
 * answer.
 */
interface Form {
  page: string | ((shop: Shop) => Promise<string>)
  /** Stored before, where the demo world begins without. */
  begins?: object
  /** From the page to the open form. */
  opens?(page: Page): Promise<unknown>
  /** What the form loads, and where it saves. */
  loads: string
  saves: string
  saveButton?: string
  /** In the body of the save: what a colleague has changed meanwhile, and what is changed here. */
  theirs: Change
  mine: Change
  /**
   * Has to do on screen just what `mine` does to the body; the two are compared after the save.
   */
  edits(page: Page): Promise<unknown>
}

/** The first of a list, for which one is added where the demo world begins without. */
async function firstOf(shop: Shop, list: string, add: string, record: object) {
  // Asks the server at each call, so the second call finds the record just added, with the `id`
  // that its page address needs.
  const first = async () => (await shop.colleagueSends(list, { keyword: '', pageIndex: 1, pageSize: 10 }))[0]
  if (!(await first())) await shop.colleagueSends(add, record)
  return first()
}

const turn = (page: Page, name: string) => page.getByRole('switch', { name }).click()

/** Edited on a page of its own, and in the list's panel. */
const roleRights: Omit<Form, 'page'> = {
  loads: '/Role/GetRoleAuthorize',
  saves: '/Role/EditRole',
  // Takes one right away. A matched list must have the same length, so a right that the page
  // brings back fails the comparison.
  theirs: body => ({ ...body, module: body.module.filter((one: Body) => one.resourceCode !== 'R_ERP_1007002') }),
  mine: { name: '仓管' },
  edits: page => page.getByLabel('角色名称').fill('仓管'),
}

/**
 * Each entry becomes a test of its own, with its key in the title.
 */
const forms: Record<string, Form> = {
  "a branch's rights": {
    page: 'branchManage',
    opens: page => press(page, '权限设置'),
    loads: '/BranchStore/GetBranchStoreEntity',
    saves: '/Member/SetAll',
    saveButton: '确定',
    theirs: { isSetDelete: true, isSetCreditAmount: true },
    mine: { isGoodsState: true },
    // A click flips the switch, so `mine` holds only if it is off when the form opens.
    edits: page => turn(page, '查看商品进货价'),
  },
  'a crop without markup': {
    page: 'zeroPriceCrop',
    opens: page => row(page, '水稻').getByText('编辑').click(),
    loads: '/ZeroPriceCrop/GetList',
    saves: '/ZeroPriceCrop/Edit',
    saveButton: '确定',
    theirs: { state: false, onePrice: '45' },
    mine: { smallType: '谷物' },
    edits: page => field(page, '作物小分类').fill('谷物'),
  },
  'a clerk, whose role is changed': {
    page: 'xitongshezhi_dianyuanguanli',
    opens: page => row(page, '李').first().getByText('编辑').click(),
    loads: '/Clerk/GetClerk',
    saves: '/Clerk/EditClerk',
    saveButton: '确定',
    theirs: { roleId: 'role-keeper' },
    mine: { userName: '李四' },
    edits: page => page.getByLabel('真实姓名').fill('李四'),
  },
  "a role's rights": {
    page: 'xitongshezhi_jiaoseguanli_bj?id=role-keeper',
    ...roleRights,
  },
  "a role's rights, in the list's own panel": {
    page: 'xitongshezhi_jiaoseguanli',
    opens: page => row(page, '仓').first().getByText('编辑').click(),
    ...roleRights,
  },
  'the basic settings of a receipt': {
    page: 'xiaopiao_xiaoshou_bj',
    loads: '/SmallTicket/SystemSmallTicketList?type=1',
    saves: '/SmallTicket/Edit',
    saveButton: '确定',
    theirs: titled('结束语', { text: '祝您丰收' }),
    mine: titled('单据日期', { isSelect: false }),
    // The opposite case: the box must be ticked at the start, as the click is expected to clear
    // it.
    edits: page => page.getByRole('checkbox', { name: '单据日期' }).click(),
  },
  'the prices of a bottle': {
    page: 'wodeshangpin_content?id=1000',
    opens: page => press(page, '价格管理'),
    loads: '/GoodsPrice/Info',
    saves: '/GoodsPrice/Edit',
    saveButton: '确定',
    theirs: {
      retailPrice: '20',
      memberPrice: '20.00',
      memberDiscount: '10.00',
      tradePrice: '20.00',
      tradeDiscount: '10.00',
    },
    mine: {},
    // Nothing is edited here, yet the form is saved. It loaded the former prices, and the save is
    // still expected to carry the colleague's 20.
    edits: async () => {},
  },
  'a goods with its packages': {
    page: 'wodeshangping_bj?id=1000',
    loads: '/Goods/Info',
    saves: '/Goods/Edit',
    // The prices lie in `diffFields`, one entry for each package level. Only level 1 is changed,
    // and the other levels must come through as they were.
    theirs: body => ({
      ...body,
      diffFields: inList(level => level.packageLevel === 1, { retailPrice: '20', costPrice: '11' })(body.diffFields),
    }),
    mine: { goodsName: '草甘膦铵盐' },
    edits: page => field(page, '商标名').fill('草甘膦铵盐'),
  },
  "the store's own recycling record": {
    async page(shop) {
      const bottle = { goodsType: '农药', pack: '瓶/罐', spec: '500', specUnit: '毫升', material: '塑料' }
      const items = [{ ...bottle, quantity: '2', actualFee: '0.5', defaultFee: 0.5 }]
      const record = { giver: '陈大山', phone: '--', remark: '', memberId: null, items }
      return `recovery_bj?recoveryId=${(await firstOf(shop, '/Recycle/GetPageList', '/Recycle/Add', record)).id}`
    },
    loads: '/Recycle/Get',
    saves: '/Recycle/Update',
    // The colleague adds a line: a copy of the first with quantity 9 and without its `id`, so that
    // it does not pass for the line that is there.
    theirs({ items: [{ id, ...line }, ...others], ...body }) {
      return { ...body, remark: '放在田头', items: [{ id, ...line }, ...others, { ...line, quantity: '9' }] }
    },
    // Changes the first line and keeps the rest. With the record added above, quantities go from 2
    // to 2 and 9 by the colleague, and must be saved as 7 and 9.
    mine: ({ items: [line, ...others], ...body }) => ({ ...body, items: [{ ...line, quantity: '7' }, ...others] }),
    edits: page => page.getByLabel('数量').first().fill('7'),
  },
  'a member': {
    page: 'ziliao_huiyuanguanli_edt?id=m-1',
    loads: '/Member/GetMemberById',
    saves: '/Member/Edit',
    theirs: { phoneNumber: '13900000009' },
    mine: { address: '径山镇' },
    edits: page => page.getByLabel('详细地址').fill('径山镇'),
  },
  'a supplier': {
    page: 'ziliao_gongyingshangguanli_edt?supplierId=s-1',
    loads: '/Supplier/GetUpdateSupplierBySupplierId',
    saves: '/Supplier/Update',
    theirs: { phone: '13700000088' },
    mine: { contactName: '周' },
    edits: page => page.getByLabel('联系人').fill('周'),
  },
  "the store's profile": {
    page: 'mendianziliaoxiugai',
    loads: '/Store/GetStoreInfo',
    saves: '/Store/EditStoreInfo',
    saveButton: '保 存',
    theirs: { email: 'theirs@example.com' },
    mine: { qualityController: '李小燕' },
    edits: page => page.getByLabel('质量管理人').fill('李小燕'),
  },
  'a training certificate': {
    page: 'storeTrainProve_addOrEdit?id=training-1',
    loads: '/StoreTrainProve/GetStoreTrainProveById',
    saves: '/StoreTrainProve/Modify',
    saveButton: '编辑',
    theirs: { certificateNumber: 'ZJ-2026-9' },
    mine: { issuingAuthority: '湖州市农业农村局' },
    edits: page => field(page, '发证机关').fill('湖州市农业农村局'),
  },
  'a bank card': {
    async page(shop) {
      const card = { bankCardNumber: '6228000012345678901', cardName: '王春生', bankName: '丰禾农业银行' }
      return `bankCardAdd?id=${(await firstOf(shop, '/SWBankCard/GetList', '/SWBankCard/Add', card)).id}`
    },
    loads: '/SWBankCard/GetDetail',
    saves: '/SWBankCard/Update',
    theirs: { remark: '对公' },
    mine: { cardName: '王小燕' },
    edits: page => field(page, '持卡人姓名').fill('王小燕'),
  },
  'a delivery address': {
    // Only makes sure that there is an address. The page is a list without an id in its own
    // address, so `opens` has to press the edit button.
    async page(shop) {
      const place = { regionId: '330000/330100/330110', regionName: '浙江省/杭州市/余杭区', addressName: '1号' }
      const address = { contacts: '王春生', phone: '13800000001', ...place, address: '浙江省杭州市余杭区1号' }
      const [list, add] = ['QueryUserAddressDelivery', 'AddUserAddressDelivery']
      await firstOf(shop, `/PeripheryStore/${list}`, `/PeripheryStore/${add}`, address)
      return 'peripheralWholesale_address'
    },
    opens: page => press(page, '编辑'),
    loads: '/QueryUserAddressDelivery',
    saves: '/PeripheryStore/UpdateUserAddressDelivery',
    theirs: { phone: '13900000009' },
    mine: { contacts: '李小燕' },
    edits: page => field(page, '收货人').fill('李小燕'),
  },
  'the defaults of new goods': {
    page: 'purchaseConfig',
    begins: {
      ...{ specMetering: 10, specUnit: '克', packageUnit: '个', state: true, isLazybones: true },
      ...{ costPrice: 1, retailPrice: 2, memberPrice: 2, tradePrice: 2 },
    },
    loads: '/Store/GetPurchaseConfig',
    saves: '/Store/AddPurchaseConfig',
    theirs: { costPrice: 3 },
    mine: { retailPrice: 5 },
    edits: page => page.getByLabel('零售价').fill('5'),
  },
}

/** Just this path, or this with its arguments: the list behind the form, or the home page, may still be loading. */
const answers = (page: Page, path: string) =>
  page.waitForResponse(response => {
    // `/Goods/Info` matches by the bare path whatever arguments follow, while
    // `/SmallTicket/SystemSmallTicketList?type=1` matches only together with its argument.
    // Comparing ends leaves aside the folder that the server's address puts in front.
    const { pathname, search } = new URL(response.url())
    return [pathname, pathname + search].some(asked => asked.endsWith(path))
  })

async function save(page: Page, { saves, saveButton = '保存' }: Form) {
  // The wait starts before the press; started after it, a quick answer could be missed and the
  // test would hang until its timeout.
  const answered = answers(page, saves)
  await pressTopmost(page, saveButton)
  expect(await (await answered).json()).toMatchObject({ code: 1 })
  // Returns what the page sent, not what it was answered: this body is the base on which the
  // expected one is built.
  return (await answered).request().postDataJSON()
}

async function open(shop: Shop, form: Form) {
  // Waits from before the page opens, as some forms load with the page and others only once
  // `opens` has been carried out.
  const loaded = answers(shop.page, form.loads)
  await shop.open(typeof form.page === 'string' ? form.page : await form.page(shop))
  await form.opens?.(shop.page)
  // Who has saved last, and when, is the save's own, as is how it writes that there is nothing. A store gets its town.
  return JSON.parse(await (await loaded).text(), (name, value) =>
    /^(create|update|imgList|town|regionId|pbLicenseExpirationDate)/.test(name) ? undefined : value || undefined,
  ).data
}

for (const [name, form] of Object.entries(forms)) {
  test(`${name}: a save leaves what a colleague has changed, and an untouched one everything`, async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    if (form.begins) await shop.colleagueSends(form.saves, form.begins)
    const stored = await open(shop, form)
    // Saved without an edit, for two uses: what is stored must be the same afterwards, and the
    // body serves below as a complete one for the colleague to send.
    const untouched = await save(page, form)
    // Leaves the form, so that the next `open` comes from another page and has a fresh answer to
    // wait for.
    await shop.open('index')

    // Besides comparing, this opens the form for the edit below. It has to come before the
    // colleague's save, so that the form holds the older record.
    expect(await open(shop, form)).toEqual(stored)
    // Falls between loading and saving. A form that simply sent back what it had loaded would undo
    // this change, and the last comparison would fail.
    await shop.colleagueSends(form.saves, changed(untouched, form.theirs))
    await form.edits(page)
    // The colleague's change is laid on first, then the one made here. For the member, the body
    // must hold both the colleague's phone number and the new address 径山镇. Further fields in an
    // object are allowed.
    expect(await save(page, form)).toMatchObject(changed(changed(untouched, form.theirs), form.mine))
  })
}

test("a wholesale price that is set leaves a colleague's retail price", async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodeshangpin_content?id=1000')
  await press(page, '价格管理')
  await field(page, '批发价').fill('13')
  // Sent after 13 has been typed but before it is confirmed, so the open panel still shows the
  // former retail price.
  const prices = { retailPrice: 20, memberPrice: 20, memberDiscount: 10, tradePrice: 20, tradeDiscount: 10 }
  await shop.colleagueSends('/GoodsPrice/Edit', { id: 'price-1000', ...prices })
  await pressTopmost(page, '确定')
  await expect(page.getByText('￥20.00').first()).toBeVisible()
  const [{ retailPrice, memberPrice, tradePrice, tradeDiscount }] = shop.sent('/GoodsPrice/Edit')
  // `Number` makes texts and numbers comparable. The discount follows the colleague's price: 13 of
  // 20 is 6.5 in tenths, whereas the former 14 would give about 9.3.
  expect([retailPrice, memberPrice, tradePrice, tradeDiscount].map(Number)).toEqual([20, 20, 13, 6.5])
})

test('a box that is packed anew costs as the newest bottle does, and a package that is gone hinders no save', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('wodeshangping_bj?id=1000')
  // Makes sure that the form has loaded the old price before the colleague changes it; otherwise
  // it might start with 20 and prove nothing.
  await expect(field(page, '零售价')).toHaveValue('14')
  const prices = { retailPrice: 20, memberPrice: 20, memberDiscount: 10, tradePrice: 20, tradeDiscount: 10 }
  await shop.colleagueSends('/GoodsPrice/Edit', { id: 'price-1000', ...prices })
  // Deletes a package while the open form still holds it, so the save has to do without it and
  // tell so.
  await shop.colleagueSends('/Goods/Del?id=1002')
  await field(page, '2级包装换算').fill('12')
  await press(page, '保存')
  await told(page, '包装“件”已被删除，其余内容已保存')
  const [bottle, box, ...others] = shop.sent('/Goods/Edit')[0].diffFields
  // The box is priced from the colleague's bottle: 12 × 20 = 240, not 12 × 14 = 168. The empty
  // rest shows that the deleted package was not sent.
  expect([bottle.retailPrice, box.specBigQuantity, box.retailPrice, others]).toEqual(['20', '12', '240', []])
})

test('a receipt template that was refused is saved at the second try with what a colleague has changed', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('receipt_xs_bj')
  // Read after the page has opened and sent back with one title changed, so the page's own copy is
  // out of date by the time it saves.
  const items = await shop.colleagueSends('/SmallTicketNew/SystemSmallTicketList?type=1')
  await page.getByRole('checkbox', { name: '业务员' }).click()
  await shop.colleagueSends('/SmallTicketNew/Edit', titled('客户姓名', { titleAlias: '买主' })(items))
  await shop.control('fault', { path: 'SmallTicketNew/Edit', kind: 'refuse', msg: '暂不能保存' })
  // Two rounds of the same presses: the first must be refused, the second accepted, without
  // ticking the box again. The refusal must therefore not lose the edit.
  for (const answer of ['暂不能保存', '操作成功']) {
    await press(page, '保存')
    await press(page, '是')
    await told(page, answer)
  }
  // Asked from the server, since what counts is what both people's saves have left there.
  const stored: Body[] = await shop.colleagueSends('/SmallTicketNew/SystemSmallTicketList?type=1')
  expect(stored.find(({ title }) => title === '客户姓名')).toMatchObject({ titleAlias: '买主' })
  expect(stored.find(({ title }) => title === '业务员')).toMatchObject({ isSelect: false })
})

/** The server answers this list with other figures from now on. */
const changesFigures = (page: Page, path: string, change: (text: string) => string) =>
  page.route(`**/${path}`, async route => route.fulfill({ body: change(await (await route.fetch()).text()) }))

test("a mall goods' new score is told before it is charged", async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('scoreGoodsManage')
  await press(page, '增加防护口罩')
  await press(page, '下一步')
  // Laid only now, when the page already shows the old score: the page learns of 70 when it asks
  // again on the way to the exchange.
  await changesFigures(page, 'ClientGoods/GetAll', text => text.replace(/"score":\d+/g, '"score":70'))
  await press(page, '立即兑换')
  await told(page, '单个积分由')
  await press(page, '确定')
  await expect(page.locator('.sum-bar')).toContainText('70')
})

test('a kept request asks for no more than the supplier has left', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('onlinePurchase?supplier=p-3')
  await take(page, '尿素', 3)
  // The three were taken while the supplier still had enough; from here on each quantity in this
  // answer reads 1.
  await changesFigures(page, 'GetMinPackageGoodsWithAbleForPurchase', text =>
    text.replace(/"goodsQuantity":\d+/g, '"goodsQuantity":1'),
  )
  // Leaves the page and comes back without naming a supplier, so the request has to come from what
  // was kept.
  await shop.open('index')
  await shop.open('onlinePurchase')
  await told(page, '尿素库存只有 1')
  // Cut down from 3 to the 1 that is left, and not dropped: the stored list must have exactly this
  // one line.
  expect(await shop.stored('xs_ls_gwc')).toMatchObject([{ selectCount: 1 }])
})
