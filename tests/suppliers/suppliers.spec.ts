/*
 * Exercises the supplier list and the ways a supplier gets onto it: typed in, picked from the
 * platform or a store search, imported from the address book, or added in the quick dialog. Later
 * tests edit, bind, unbind and delete. Most steps act on the screen, wait for a visible result,
 * and then compare the request bodies from `shop.sent` or the supplier held in `shop.ledger`.
 * Those two are read once without retrying, so the visible result has to come first. The last test
 * runs the same form in guide mode, where no supplier may be sent.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, press, row, search, told } from '../screen'
import { expect, type Shop, test } from '../shop'

const LIST = 'ziliao_gongyingshangguanli'

/**
 * The closing `$` matters: the form's address is the list's with `_add` behind it, and would
 * otherwise pass for the list.
 */
const isOnList = (page: Page) => expect(page).toHaveURL(new RegExp(`#/${LIST}$`))
/**
 * Exact, because 绑定 is also the beginning of the 绑定店铺 text in the rows.
 */
const menuEntry = (page: Page, text: string) => page.getByText(text, { exact: true }).filter({ visible: true })
/**
 * Reads the ledger afresh on each call and finds by the current name, so a renamed supplier has to
 * be asked for under its new one.
 */
const supplier = async (shop: Shop, name: string) => (await shop.ledger()).suppliers.find(held => held.name === name)

/** Takes an entry of a row's menu, or of the page's. */
async function act(page: Page, name: string | undefined, entry: string) {
  // Without a name the page's own 菜单 button is used instead of a row's.
  await (name ? row(page, name).getByRole('button', { name: '更多操作' }) : button(page, '菜单')).click()
  await menuEntry(page, entry).click()
}

test('a supplier is typed in, one is taken from the platform, and the form returns to its list', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open(LIST)
  await press(page, '新增')
  await expect(page.getByPlaceholder('请输入供应商名称', { exact: true })).toBeVisible()
  await page.getByLabel('供应商类型').selectOption('批发商')
  await page.getByLabel('供应商名称').fill('禾丰种业')
  await page.getByLabel('联系人').fill('竺青')
  await page.getByLabel('联系电话').fill('12345')
  await press(page, '保存')
  await expect(page.getByText('您输入的电话号码不正确')).toBeVisible()
  await press(page, '确定')
  // A landline with area code and extension passes the check that refused 12345.
  await page.getByLabel('联系电话').fill('0572-5001001-12')
  await page.getByText('请选择地区').click()
  // Each level is clicked in turn, from province to county. The ledger then joins the three codes
  // with slashes, and the town stays open.
  for (const region of ['浙江省', '湖州市', '安吉县']) await page.getByText(region).click()
  await press(page, '保存并新增')
  await told(page, '供应商名称已存在')
  // The refused form keeps its other values, so correcting the name is enough to save the phone
  // and region entered before.
  await page.getByLabel('供应商名称').fill('竹乡农资')
  await press(page, '保存并新增')
  // The emptied field shows that the save is through. Only then is the ledger worth reading.
  await expect(page.getByLabel('供应商名称')).toHaveValue('')
  expect(await supplier(shop, '竹乡农资')).toMatchObject({
    sourceType: 2,
    phone: '0572-5001001-12',
    region: { regionId: '86-33/86-3305/86-330523', countyName: '安吉县', townCode: '' },
  })

  await press(page, '从平台选择')
  await expect(page.getByText('请输入名称后搜索')).toBeVisible()
  await page.getByPlaceholder('可按电话查找').fill('13700000002')
  await page.getByPlaceholder('可按电话查找').press('Enter')
  await expect(row(page, '钱江农资批发公司')).toBeVisible()
  // Manufacturers are searched by name, so the phone field filled a moment ago is now disabled.
  await page.getByText('厂家').click()
  await expect(page.getByPlaceholder('可按电话查找')).toBeDisabled()
  await press(page, '查询')
  await search(page, '青禾')
  await page.getByText('青禾生物科技有限公司').click()
  // Exactly one request: neither the switch to 厂家 nor the 查询 pressed before a name was typed has
  // sent any.
  expect(shop.sent('/SearchManufacture')).toEqual([{ keyword: '青禾', StoreSaleType: '4' }])
  await expect(page.getByLabel('联系人')).toHaveValue('邵明远')
  await page.getByLabel('供应商类型').selectOption('厂家')
  await press(page, '保存')
  await isOnList(page)
  await expect(row(page, '青禾生物科技有限公司')).toBeVisible()
  // `pop` takes the latest body, that of the manufacturer. No region was chosen for it, so the key
  // is absent altogether.
  expect(shop.sent('/Supplier/Add').pop()).not.toHaveProperty('provinceCode')
  expect(await supplier(shop, '青禾生物科技有限公司')).toMatchObject({ sourceType: 4, sourceId: 'p-21' })
  expect(await shop.stored('addSupplierMes')).toBeNull()
})

test('a store found by name is linked only under that name, and fills no other form', async ({ shop, page }) => {
  await shop.signIn('branch')
  await shop.open(LIST)
  await press(page, '新增')
  async function take(store: string) {
    await press(page, '搜索店铺')
    // A lone space counts as no condition.
    await search(page, ' ')
    await told(page, '查询条件不能为空!')
    await search(page, store)
    await page.getByRole('listitem').getByText(store).click()
    await page.getByLabel('供应商类型').selectOption('批发商')
  }
  await take('瓶窑惠农农资店')
  await expect(page.getByText('浙江省杭州市余杭区瓶窑镇')).toBeVisible()
  // Renaming after the pick breaks the link to the store. The supplier is still saved, but without
  // the store's id.
  await page.getByLabel('供应商名称').fill('老徐的店')
  await press(page, '保存并新增')
  await expect(page.getByLabel('供应商名称')).toHaveValue('')
  await take('高邮农资批发站')
  await press(page, '保存并新增')
  await expect(page.getByLabel('供应商名称')).toHaveValue('')
  // The renamed supplier comes first, and the one that kept its store's name second, with p-12.
  expect(shop.sent('/Supplier/Add').map(body => body.storeId)).toEqual(['', 'p-12'])

  // Of two firms the later pick holds, with its region.
  await press(page, '从平台选择')
  await search(page, '钱江')
  await page.getByRole('listitem').getByText('钱江农资批发公司').click()
  await expect(page.getByLabel('供应商名称')).toHaveValue('钱江农资批发公司')
  await take('黄湖丰产农资店')
  await expect(page.getByLabel('供应商名称')).toHaveValue('黄湖丰产农资店')
  await expect(page.getByLabel('联系人')).toHaveValue('章丽华')
  // Leaves the form with 黄湖丰产农资店 picked but not saved. The edit form opened next must show its own
  // supplier and nothing of that pick.
  await page.goBack()
  await expect(row(page, '高邮农资批发站')).toContainText('绑定店铺：高邮农资批发站')
  await row(page, '河东供销社').getByRole('button', { name: '编辑' }).click()
  await expect(page.getByLabel('供应商名称')).toHaveValue('河东供销社')
})

test('a supplier is found, allowed to see the stock, edited and deleted', async ({ shop, page }) => {
  // The space, `&` and `#` would cut or split a query string if they were not encoded. In the
  // address checked below, the end of the name has to read `A%26B%20%231`.
  const name = '禾丰 A&B #1'
  await shop.signIn()
  await shop.open(LIST)
  await search(page, '禾丰')
  await expect(page.getByText('共1位供应商')).toBeVisible()
  await act(page, '禾丰种业', '允许其查看本店库存')
  await expect(row(page, '禾丰种业')).toContainText('可查看库存')
  await page.getByText('禾丰种业').click()
  await expect(page.getByText('绑定店铺')).toBeHidden()
  // The change is made and just its answer is lost, so the page has to arrive at 不允许 without
  // sending the request a second time.
  await shop.control('fault', { path: 'SetIsLookGoods', kind: 'loseAnswer' })
  await page.getByText('不允许其查看本店库存').click()
  await expect(page.getByText('不允许', { exact: true })).toBeVisible()
  expect(shop.sent('/SetIsLookGoods').map(sent => sent.islookgoods)).toEqual(['true', 'false'])

  // Here the form's data does not arrive, and the page offers a retry instead of an empty form.
  await shop.control('fault', { path: 'GetUpdateSupplierBySupplierId', kind: 'lose' })
  await press(page, '编辑')
  await press(page, '点击重试')
  await page.getByLabel('供应商名称').fill(name)
  await press(page, '保存')
  await isOnList(page)
  // Only the name was typed. Region, town and address must come back as they were loaded, or an
  // edit would wipe them.
  expect(shop.sent('/Supplier/Update')).toMatchObject([
    { id: 's-2', sourceType: 4, cityText: '浙江省杭州市萧山区临浦镇', townCode: '86-330109101', address: '种业园3号' },
  ])
  await row(page, name).getByRole('button', { name: '供货记录' }).click()
  await expect(page).toHaveURL(new RegExp(`jinhuo_jinhuodanju\\?name=${encodeURIComponent(name)}$`))
  await page.goBack()

  // A supplier with unsettled accounts is refused after the confirmation, and so still counts
  // among the four left below.
  await act(page, '金穗农化', '删除')
  await press(page, '是')
  await told(page, '该供应商的账款尚未结清，不能删除')
  await page.getByText(name).click()
  await expect(page.getByRole('button', { name: '解绑' })).toBeHidden()
  await press(page, '删除')
  await press(page, '是')
  await expect(page.getByText('共4位供应商')).toBeVisible()

  await page.getByText('苏南农资配送中心').click()
  await press(page, '解绑')
  await press(page, '是')
  await isOnList(page)
  // Unbinding removes the property itself; a value of false would fail here.
  expect(await supplier(shop, '苏南农资配送中心')).not.toHaveProperty('bindState')
  // No page of a supplier that is gone lies behind the list.
  await page.goBack()
  await expect(page).toHaveURL(/#\/index/)
})

test.describe(() => {
  test.use({ device: 'phone' })

  test('suppliers come from the address book and the quick dialog, and the query dialog sets the search', async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    await shop.open(LIST)
    await press(page, '新增')
    await press(page, '通讯录导入')
    await press(page, '导入')
    await told(page, '导入完成')
    await press(page, '全选本页')
    await press(page, '新增会员')
    await told(page, '新增成功')
    // The first entry of the first request. `toEqual` allows no further keys, so an imported
    // contact brings just its name and phone.
    expect(shop.sent('/Supplier/AddList')[0][0]).toEqual({ supplierName: '林水生', phone: '13600000001' })

    await shop.open(LIST)
    await act(page, undefined, '新增供应商')
    await page.getByLabel('名称：').fill('黄记农资')
    await press(page, '确定')
    await told(page, '请输入联系人')
    await page.getByLabel('联系人：').fill('黄')
    await page.getByLabel('联系方式：').fill('0572-8600200-12')
    // The supplier is added but the page cannot know it. Pressing 确定 again must ask whether the
    // first attempt succeeded, and the single body expected below shows that it was not repeated.
    await shop.control('fault', { path: '/Supplier/Add', kind: 'loseAnswer' })
    await press(page, '确定')
    await answerDialog(page, '供应商“黄记农资”可能已经成功')
    await press(page, '确定')
    await press(page, '已核对，已成功')
    await expect(page.getByText('共26位供应商')).toBeVisible()
    // With no region chosen, the id consists of nothing but its separators.
    expect(shop.sent('/Supplier/Add')).toMatchObject([{ phone: '0572-8600200-12', regionId: '///', provinceCode: '' }])

    await act(page, undefined, '供应商查询')
    await page.getByLabel('供应商名称：').fill('农')
    await page.getByLabel('供应商地址：').fill('湖州')
    await press(page, '查询')
    // An array of patterns fixes both number and order: these two rows and no others.
    await expect(page.getByRole('listitem')).toHaveText([/浙北农资批发部/, /金穗农化/])
    // What was entered in the dialog moves to the list's own search box and to a visible address
    // condition.
    await expect(page.getByRole('searchbox')).toHaveValue('农')
    await expect(page.getByText('地址：湖州')).toBeVisible()
  })
})

test('in its county a supplier is bound to a store, with or without taking its details', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open(LIST)
  await row(page, '金穗农化').getByRole('button', { name: '更多操作' }).click()
  // Seeing 删除 first shows that the menu is open. Without it, the check for a hidden 绑定 would also
  // pass on a menu not yet drawn.
  await expect(menuEntry(page, '删除')).toBeVisible()
  await expect(menuEntry(page, '绑定')).toBeHidden()

  await shop.signIn('branch')
  await shop.open(LIST)
  async function bind(answer: string) {
    await act(page, '河东供销社', '绑定')
    // The store search starts out with the supplier's phone number.
    await expect(page.getByRole('searchbox')).toHaveValue('13700000013')
    await page.getByText('河东供销合作社').click()
    // Escape gives up the question without binding, and the same store can then be picked again.
    await page.keyboard.press('Escape')
    await expect(page.getByRole('dialog')).toBeHidden()
    await page.getByText('河东供销合作社').click()
    await press(page, answer)
    await isOnList(page)
    await expect(page.getByText('绑定店铺：河东供销合作社')).toBeVisible()
  }
  await bind('否')
  await act(page, '河东供销社', '解绑')
  await expect(row(page, '河东供销社')).toContainText('绑定店铺：--')
  // Unbinding is the same request with a null store. Neither the cancelled question nor the answer
  // 否 leaves any other trace here.
  expect(shop.sent('/BindStore')).toEqual([
    { id: 's-4', type: 2, override: false, storeId: 'p-13' },
    { id: 's-4', type: 2, override: false, storeId: null },
  ])
  // 是 has to come last: the supplier takes over the store's name and address, and `bind` finds its
  // row by the old name. The id stays s-4.
  await bind('是')
  expect(await supplier(shop, '河东供销合作社')).toMatchObject({ id: 's-4', address: '河东街7号' })
})

test('the tour checks a new supplier and sends nothing', async ({ shop, page }) => {
  await shop.signIn()
  // Set after signing in and before the form opens, so that the form starts in guide mode.
  await shop.store({ isGuide: true })
  await shop.open(`${LIST}_add`)
  await page.getByLabel('供应商名称').fill('练习')
  await press(page, '保存')
  await expect(page.getByText('请输入联系人名称')).toBeVisible()
  await press(page, '确定')
  await page.getByLabel('联系人').fill('练习')
  await page.getByLabel('联系电话').fill('13700000009')
  await press(page, '保存')
  await expect(page).toHaveURL(/#\/index/)
  // The finished step is noted in storage, and the missing request shows that the supplier itself
  // went nowhere.
  expect(await shop.stored('isAddGys')).toBe(true)
  expect(shop.sent('/Supplier/Add')).toEqual([])
})
