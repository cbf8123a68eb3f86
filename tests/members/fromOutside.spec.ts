/*
 * Drives the imports that bring contacts and registered stores into the member list, and the
 * binding of a member to a store. The steps act on the screen, while `shop.sent` shows what was
 * requested and `shop.ledger` what was finally recorded. Two tests replace functions of
 * `window.VideZu`, through which the page reads the address book. Faults are set just before the
 * request they are meant to hit.
 */
import { answerDialog, press, search, told } from '../screen'
import { expect, test } from '../shop'

test.use({ device: 'phone' })

test('contacts chosen across pages, searches and readings become members', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('memberImportAddressBook')
  await press(page, '新增会员')
  await told(page, '请选择需要新增的会员')
  await press(page, '导入')
  await expect(page.getByText('共找到45个联系人')).toBeVisible()
  await press(page, '下一页')
  await press(page, '下一页')
  // 45 contacts at 20 a page leave 5 for the third.
  await expect(page.getByRole('listitem')).toHaveCount(5)
  await page.getByText('苏有田').click()
  await search(page, '林水')
  await page.getByText('林水生 13600000001').click()

  // The book has grown at its head meanwhile, and holds somebody twice.
  await page.evaluate(() => {
    // The originals are taken out before they are replaced; a wrapper that looked them up later
    // would call itself without end.
    const { getAddressBook, sliceAddressBook } = window.VideZu!
    const first = [
      JSON.stringify([
        { name: '安新', phoneNumber: null },
        { name: '林水生', phoneNumber: '136-0000-0001' },
        { name: null, phoneNumber: '13600120012' },
      ]),
    ]
    window.VideZu!.getAddressBook = () => String(Number(getAddressBook!()) + 3)
    // `first` holds one batch, so the second call finds it empty and falls through to the real
    // book.
    window.VideZu!.sliceAddressBook = () => first.pop() ?? sliceAddressBook!()
  })
  await search(page, '')
  await press(page, '导入')
  // 45 + 3 gives 48, and the number written with hyphens is the same as 13600000001, which leaves
  // 47.
  await expect(page.getByText('共找到47个联系人')).toBeVisible()
  await search(page, '0012')
  await press(page, '全选本页')
  await shop.control('fault', { path: 'AddList', kind: 'lose' })
  await press(page, '新增会员')
  await answerDialog(page, '系统错误。通讯录里的4个会员可能已经成功')
  // Two contacts picked before the second reading and two ending in 0012 make four; a failed
  // submission must not clear them.
  await expect(page.getByText('已选择4个联系人')).toBeVisible()
  await press(page, '新增会员')
  await press(page, '仍要提交')
  await expect(page.getByText('已选择0个联系人')).toBeVisible()
  const { members } = await shop.ledger()
  // The order is that of the book, not of the picking, and a contact without a name takes the
  // phone number as name.
  expect(members.filter(({ phone }) => phone.startsWith('136')).map(({ name, phone }) => `${name} ${phone}`)).toEqual([
    '林水生 13600000001',
    '13600120012 13600120012',
    '曹春花 13600000012',
    '苏有田 13600000045',
  ])
})

test('an address book that falls silent frees the page and leaves what came', async ({ shop, page }) => {
  // The clock is replaced before the page loads, so that the page's timers follow it.
  await page.clock.install()
  await shop.signIn()
  await shop.open('memberImportAddressBook')
  await page.evaluate(() => {
    const { getAddressBook } = window.VideZu!
    // One contact more is announced than will ever come, so the reading can end only by its
    // timeout.
    window.VideZu!.getAddressBook = () => String(Number(getAddressBook!()) + 1)
  })
  await press(page, '导入')
  await expect(page.getByText('导入中...')).toBeVisible()
  await shop.passes(15_500)
  await told(page, '通讯录读取超时，已读取45个联系人')
  await page.getByText('林水生').click()
  await expect(page.getByText('已选择1个联系人')).toBeVisible()
})

test('a registered store is found by text or by scan, and its owner becomes a member', async ({ shop, page }) => {
  await shop.signIn()
  await shop.store({ QRSale: true })
  await shop.open('ziliao_huiyuanguanli_add')
  await press(page, '菜单')
  await page.getByText('从注册店铺导入').click()
  await press(page, '查询')
  const address = 'http://trace.demo/q?c=1&d=2'
  await shop.scans(`产品追溯 ${address}`)
  // Only the address inside the scanned text is sent on, without the words before it.
  await expect.poll(() => shop.sent('/CheckHasSaled')).toEqual([{ qrCode: address }])
  await expect.poll(() => shop.sent('/AddSearchLog')).toEqual([{ qrCode: address, searchSourceType: 1 }])
  expect(shop.sent('/GetListEntity')).toEqual([{ fname: address, ftypr: 1 }])

  await page.getByText('贸易', { exact: true }).click()
  await search(page, '农资')
  await expect(page.getByText('搜索结果：1位会员')).toBeVisible()
  await shop.control('fault', { path: 'GetListEntity', kind: 'refuse', msg: '查询太频繁' })
  await search(page, '湘江')
  await expect(page.getByText('查询太频繁')).toBeVisible()
  await expect(page.getByText('湘江农资贸易公司')).toBeVisible()
  // The result has to outlive a reload, because the next click takes a store from it without a new
  // search.
  await page.reload()
  await page.getByText('湘江农资贸易公司').click()
  await expect(page.getByPlaceholder('请输入姓名')).toHaveValue('谭立新')
  await expect(page.getByLabel('会员卡号')).not.toHaveValue('')
  await expect(page.getByRole('radio', { name: '普通会员', checked: true })).toBeVisible()
  await press(page, '保存')
  await expect(page).toHaveURL(/#\/index/)
  expect(shop.sent('/Member/Add')).toMatchObject([{ phoneNumber: '13700000004', classify: 3, classifyId: 'p-4' }])
})

test('a member without a phone is bound to a store that is searched by hand', async ({ shop, page }) => {
  await shop.signIn()
  await shop.store({ bindStore: { id: 'm-4', phone: null, type: 1 } }, 'sessionStorage')
  await shop.open('ziliao_bindStore?type=hy')
  await told(page, '查询条件不能为空!')
  // Cut off at the `&`, this would search for 农资, which store names do contain, and the empty
  // result would fail.
  await search(page, '农资&#')
  await expect(page.getByText('暂无数据')).toBeVisible()
  await search(page, '惠农')
  await page.getByText('瓶窑惠农农资店').click()
  await expect(page).toHaveURL(/ziliao_huiyuanguanli$/)
  expect(shop.sent('/BindStore')).toEqual([{ id: 'm-4', storeId: 'p-6', type: 1 }])
  expect((await shop.ledger()).members.find(({ id }) => id === 'm-4')?.boundStore?.name).toBe('瓶窑惠农农资店')
})
