/*
 * Follows a store's own data from the first form to later edits: opening shop from a licence
 * number, changing the profile, its pictures and its training certificates, and passing the
 * licence number to the filing page. Faults and cut-off routes are set up before the step that
 * meets them, to show what the page keeps when an answer or the map fails. Storage is checked
 * beside the requests, because drafts and the signed-in store's details are kept there and have to
 * be cleared or renewed at the right moment.
 */
import { button, goBack, told } from '../screen'
import { expect, test } from '../shop'
import { addPictures, chooseRegion, pictureGroup, signInWithoutStore, typeLicence } from './storeForms'

test.describe('a new dealer', () => {
  test.use({ device: 'phone' })
  test.beforeEach(async ({ shop, page }) => {
    await shop.store({ agreePrivacy: true })
    await page.goto('/')
    await signInWithoutStore(page)
  })

  test('fills in the store from its licence, opens shop, and corrects the profile', async ({ shop, page }) => {
    await typeLicence(page, '330000000')
    await told(page, '暂无信息，请联系客服')
    await typeLicence(page, '33012220088')
    await expect(page.getByLabel('门店名称')).toHaveValue('桐庐丰收农资经营部')
    await expect(page.getByText('农药经许（浙）')).toBeVisible()
    await expect(page.locator('.leaflet-popup')).toContainText('七里泷大街88号')

    // Three levels leave the town open here, and the form refuses to send that. The choice further
    // down adds 花明楼镇 as a fourth level and is complete.
    await chooseRegion(page, '江苏省', '苏州市', '张家港市')
    // What is chosen already can be tapped on the way to another.
    await chooseRegion(page, '江苏省', '苏州市', '张家港市')
    await button(page, '提 交').click()
    await expect(page.getByText('请选择完整的门店地区')).toBeVisible()
    await button(page, '确定').click()
    await chooseRegion(page, '湖南省', '长沙市', '宁乡市', '花明楼镇')
    await expect(page.getByLabel('详细地址')).toHaveValue('湖南省长沙市宁乡市花明楼镇')
    await expect(page.locator('.leaflet-popup')).toContainText('花明楼镇')
    expect(await shop.stored('address')).toBe('&&&&&&湖南省长沙市宁乡市花明楼镇')
    await page.getByText('证件图片上传(非必填项)').click()
    await addPictures(page, '门店图片上传')

    // The page gets no usable answer, so it reports a failure and keeps the form. After the reload
    // the second attempt must equal the first in full, which shows that the draft came back
    // unchanged.
    await shop.control('fault', { path: '/Store/Add', kind: 'loseAnswer' })
    await button(page, '提 交').click()
    await told(page, '数据提交失败，请稍后重试')
    // As a phone does that needs its memory for the camera.
    await page.reload()
    await expect(page.getByLabel('详细地址')).toHaveValue('湖南省长沙市宁乡市花明楼镇')
    await button(page, '提 交').click()
    await expect(page).toHaveURL(/#\/index/)
    await expect(page.getByText('桐庐丰收农资经营部').first()).toBeVisible()
    const [first, second] = shop.sent('/Store/Add')
    expect(second).toEqual(first)
    // The licence prefix follows the chosen region: it read 浙 after the lookup and is 湘 once Hunan
    // is chosen. The regionId lists province, city, county and town, each code extending the one
    // before, from 86-43 down to 86-430124101.
    expect(first).toMatchObject({
      createId: 'user-9',
      businessLicenseName: '农药经许（湘）',
      regionId: '86-43/86-4301/86-430124/86-430124101',
      longitude: 112.55,
      latitude: 28.28,
      isLimited: true,
    })
    expect(await shop.stored('uploadImg')).toBeNull()

    await shop.open('mendianxinxi')
    await button(page, '编 辑').click()
    await page.getByLabel('门店名称').fill('宁乡丰收农资')
    // A fax number that is too short stops the save and empties the field, so the next save goes
    // out without one.
    await page.getByLabel('传真').fill('123')
    await button(page, '保 存').click()
    await expect(page.getByText('您输入的传真号码不正确')).toBeVisible()
    await button(page, '确定').click()
    await expect(page.getByLabel('传真')).toHaveValue('')
    // The leading zero shows that the postcode is handled as text; as a number it would come back
    // as 10000.
    await page.getByLabel('邮政编码').fill('010000')
    await button(page, '保 存').click()
    await expect(page.locator('.details').first()).toContainText('宁乡丰收农资')
    await expect(page.getByText('010000')).toBeVisible()
    await expect(page.getByLabel('门店图片上传').locator('img')).toHaveCount(1)
    // The stored details of the signed-in store must take on the new name at once, and keep the
    // phone from the first form.
    expect(await shop.stored('cookieUserInfo')).toMatchObject({
      storeName: '宁乡丰收农资',
      telPhone: first.contactInformation,
    })
    await goBack(page)
    await expect(page).toHaveURL('#/wodexinxi')
    expect(await shop.stored('address')).toBeNull()
  })

  test('who leaves the form is signed out', async ({ shop, page }) => {
    // A draft whose only entry is null must not break the form: after the reload the licence still
    // fills in the region.
    await shop.store({ uploadImg: [null] }, 'sessionStorage')
    await page.reload()
    await typeLicence(page, '33052120066')
    await expect(page.getByLabel('门店地区')).toContainText('德清县/武康街道')
    await goBack(page)
    await expect(page.getByPlaceholder('请输入手机号')).toHaveValue('')
    expect(await shop.stored('token')).toBeNull()
  })
})

test.describe('a new payment terminal', () => {
  test.use({ device: 'paymentTerminal' })

  test('signs in by itself once its store is filled in', async ({ shop, page }) => {
    await page.goto('/')
    // The void keeps evaluate from waiting for the result of the login. If the page did not offer
    // the function, the optional call would do nothing and the licence step would fail.
    await page.evaluate(() => void window.newLandAutoLogin?.('terminal-7', 'secret'))
    await typeLicence(page, '33012220088')
    await expect(page.getByLabel('门店地区')).toContainText('富春江镇')
    await button(page, '提 交').click()
    await expect(page).toHaveURL(/#\/index/)
    // The same login name goes out a second time without anyone typing it, which is how the
    // terminal gets past its store form.
    expect(shop.sent('/Erp/RegisterTo').map(body => body.loginName)).toEqual(['terminal-7', 'terminal-7'])
  })
})

test('a profile that did not load cannot be saved; one that did is, without a map and with its town', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The address is written some time after sign-in, so the test waits for it before it cuts off
  // the map.
  await expect.poll(() => shop.stored('address')).toContain('集镇路18号')
  await shop.store({ isModifyRegion: false })
  await page.route(/\/demo\/map\/|drawMap.*js/, route => route.abort())
  // The retry below has to succeed, so this fault is meant for a single request.
  await shop.control('fault', { path: '/api/Store/GetStoreInfo', kind: 'lose' })
  await shop.open('mendianziliaoxiugai?edit=1')
  await told(page, '门店信息获取失败，请稍后重试')
  await expect(button(page, '保 存')).toBeDisabled()

  await button(page, '点击重试').click()
  await expect(page.getByText('门店地区不能修改！')).toBeVisible()
  await expect(page.getByLabel('门店地区')).toBeDisabled()
  await expect(page.getByText('地图加载失败')).toBeVisible()
  await page.getByLabel('联系方式').clear()
  // The seven characters of 8612345 fall short of the required 11. With the area code and hyphen,
  // 0571-8612345 has 12 and is accepted.
  await page.getByLabel('联系方式').pressSequentially('8612345')
  await expect(page.getByText('联系方式至少11位')).toBeVisible()
  await expect(button(page, '保 存')).toBeDisabled()
  await page.getByLabel('联系方式').fill('0571-8612345')
  await page.getByLabel('详细地址').fill('瓶窑镇新街9号')
  await page.getByLabel('经营类目').fill('农药、农膜')
  await button(page, '保 存').click()
  await told(page, '门店信息更新成功')
  const [body] = shop.sent('/Store/EditStoreInfo')
  // Without a map the typed address cannot be located, so town and longitude stay as they were
  // loaded. The town remains 径山镇 although the new address names 瓶窑镇.
  expect(body).toMatchObject({ townName: '径山镇', longitude: 119.83, storeSaleType: 3, chainEnterpriseType: 0 })
  expect(body.businessScope).toBe('农药、农膜')
  expect(body.regionId).toMatch(/\/86-330110101$/)
  expect(body.requestStoreImageList).toHaveLength(4)
})

test('only a changed licence number is looked up; the save waits for it, and leaves a locked region', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await expect.poll(() => shop.stored('address')).toContain('集镇路18号')
  await shop.store({ isModifyRegion: false })
  // The real answer is passed on with only the expiry date blanked, in both its forms, so the page
  // must ask for a date instead of showing a broken one.
  await page.route('**/Store/GetStoreInfo', async route => {
    const json = await (await route.fetch()).json()
    Object.assign(json.data, { pbLicenseExpirationDate: null, pbLicenseExpirationDateDisplay: null })
    await route.fulfill({ json })
  })
  await shop.open('mendianziliaoxiugai?edit=1')
  await expect(page.getByLabel('经营许可证到期时间')).toHaveText('请选择日期')
  // Entering and leaving the field without a change must not cause a lookup. The single request
  // counted below belongs to the number filled in next.
  await page.getByLabel('农药经营许可证号').focus()
  await page.getByLabel('门店名称').focus()
  await page.getByLabel('农药经营许可证号').fill('33012220088')
  // Pressed straight after typing, while the lookup may still be under way. The body must hold the
  // name that the lookup brings, so saving has to wait for it.
  await button(page, '保 存').click()
  await told(page, '门店信息更新成功')
  expect(shop.sent('/GetBusinessLicenseEntity')).toHaveLength(1)
  const [body] = shop.sent('/Store/EditStoreInfo')
  // The locked county stays 余杭区, though the name comes from the new licence. The longitude does
  // move away from the loaded 119.83.
  expect(body).toMatchObject({ name: '桐庐丰收农资经营部', countyName: '余杭区' })
  expect(body.longitude).not.toBe(119.83)
})

test('a group takes five pictures, and a store may take all of them away', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('updateStoreImage')
  // The store already has one picture in this group, so four more make five and the button for
  // adding disappears.
  await addPictures(page, '门店图片上传', 4)
  await expect(pictureGroup(page, '门店图片上传').getByRole('button', { name: '添加图片' })).toBeHidden()
  await button(page, '保存').click()
  await expect(page).toHaveURL(/#\/index/)

  await shop.open('updateStoreImage')
  const removers = page.getByRole('button', { name: /^删除图片/ })
  // Eight is the four pictures the store had plus the four just added. Waiting for the count
  // before each click lets the previous removal settle, so that no click lands on a button about
  // to vanish.
  for (let left = 8; left > 0; left--) {
    await expect(removers).toHaveCount(left)
    await removers.first().click()
  }
  await button(page, '保存').click()
  await expect(page).toHaveURL(/#\/index/)
  // With every picture gone the stored list is null, not an empty array.
  expect((await shop.ledger()).storeProfiles.find(({ id }) => id === 'store-1')!.requestStoreImageList).toBeNull()
})

test('a training certificate is added and found; an edited one keeps its pictures', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('storeTrainProve')
  await button(page, '编辑').first().click()
  await expect(page.getByLabel('学员姓名')).toHaveValue('王春生')
  await addPictures(page, '证书图片')
  await button(page, '编辑').click()
  await page.getByText('农药经营人员培训').click()
  // One picture was there before the edit and one was added, so two means that saving did not
  // replace the old one.
  await expect(page.locator('.picture-slider img')).toHaveCount(2)
  await expect(page.locator('.details')).toContainText('身份证号无')
  await page.goBack()

  await button(page, '新增').click()
  // The spaces around the name are deliberate: the request must hold it trimmed.
  await page.getByLabel('学员姓名').fill(' 周小军 ')
  await page.getByLabel('发证机关').fill('区农业农村局')
  await page.getByLabel('联系方式').fill('13900000007')
  await button(page, '新增').click()
  await told(page, '请输入发证日期')
  await page.getByLabel('发证日期').click()
  const years = page.locator('.adm-picker-view-column').first().locator('.adm-picker-view-column-item')
  await expect(years).toHaveCount(11)
  // Confirming without scrolling takes the date the picker opens on, which is enough to satisfy
  // the required field.
  await button(page, '确定').click()
  await button(page, '新增').click()
  await expect(page.getByText('共 3 份')).toBeVisible()
  expect(shop.sent('/StoreTrainProve/Add')).toEqual([expect.objectContaining({ userName: '周小军' })])
  // Without pictures the key must be absent altogether. The check above cannot show that, since
  // objectContaining ignores additional keys.
  expect(shop.sent('/StoreTrainProve/Add')[0]).not.toHaveProperty('imgList')

  await page.getByPlaceholder('请输入学员姓名').fill('小军')
  await button(page, '搜索').click()
  await expect(page.getByText('共 1 份')).toBeVisible()
})

test('the filing service is told the licence number, whatever that holds', async ({ shop, page }) => {
  await shop.signIn()
  // The number contains & and = on purpose. Unencoded, the code would end at 33-01 and a second
  // source would slip into the address; encoded, they become %26 and %3D and stay part of the
  // code.
  await page.route('**/Store/GetStoreInfo', route =>
    route.fulfill({ json: { code: 1, data: { businessLicenseCode: '33-01&source=x' } } }),
  )
  await shop.open('filingInfo')
  await expect(page.locator('iframe')).toHaveAttribute('src', /\?code=33-01%26source%3Dx&source=app&bgColor=24b940$/)
})
