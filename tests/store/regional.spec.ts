/*
 * Takes a store through registering itself, before it has an account to sign in with. The form is
 * filled, sent and corrected in one test, found again by phone in another, and refused its licence
 * in the last. The start page is opened before each test, and shop.sent shows what did or did not
 * reach the server.
 */
import { test } from '../regional'
import { button } from '../screen'
import { expect } from '../shop'
import { addPictures, chooseRegion, pictureGroup, signInWithoutStore, typeLicence } from './storeForms'

// Runs these tests one after another in a single worker, even where the configuration asks for
// full parallelism. Unlike serial mode, a failure does not skip the rest.
test.describe.configure({ mode: 'default' })
test.beforeEach(({ shop }) => shop.page.goto('/'))

test('a store without a licence registers itself, and corrects what it sent', async ({ shop, page }) => {
  await button(page, '门店注册').click()
  await expect(page.locator('.leaflet-popup')).toContainText('Veskar省')
  await button(page, '注册').click()
  await expect(page.getByText('请输入农药经营许可证号', { exact: true })).toBeVisible()
  await page.getByRole('switch').click()
  await expect(page.getByLabel('农药经营许可证号')).toHaveValue(/^LS/)
  await page.getByLabel('联系方式').fill('0572-5021234')
  await page.getByLabel('统一社会信用代码').fill('92330523MA2DEMO001')
  await page.getByLabel('法人代表').fill('章竹青')
  await page.getByLabel('门店名称').fill('竹乡农资')
  await page.getByText('贸易商').click()
  await chooseRegion(page, '浙江省', '湖州市', '安吉县')
  await addPictures(page, '仓库图片上传')
  await addPictures(page, '营业执照图片上传')

  // Phones give every photo the same name.
  await addPictures(page, '门店图片上传', 2)
  const premises = pictureGroup(page, '门店图片上传')
  // Two photos with the same name are in the group, so only the address tells them apart. It is
  // noted before the last one is deleted, to prove later that the right one was sent.
  const kept = (await premises.locator('img').first().getAttribute('src'))!
  await premises
    .getByRole('button', { name: /^删除图片/ })
    .last()
    .click()
  await expect(premises.locator('img')).toHaveCount(1)
  // What was typed and uploaded must outlive a reload, as the registration is sent only
  // afterwards.
  await page.reload()
  await expect(page.getByLabel('门店名称')).toHaveValue('竹乡农资')

  await button(page, '注册').click()
  await expect(page.getByText('审核状态：待审核')).toBeVisible()
  const [added] = shop.sent('/Erp/AddVkTemp')
  // The three pictures must come in the order 3, 4, 5, although the premises photo was added last.
  // Its address is sent without the part up to '/erp/', so a source ending in '/erp/a.jpg' would
  // go out as 'a.jpg'.
  expect(added).toMatchObject({
    businessLicenseName: '农药经许（Vsk）',
    regionId: '86-33/86-3305/86-330523',
    storeSaleType: 4,
    longitude: 119.68,
    stockArea: 0,
    requestStoreImageList: [{ imageType: 3 }, { imageType: 4, imageUrl: kept.split('/erp/')[1] }, { imageType: 5 }],
  })
  await expect(page.getByRole('switch')).not.toBeChecked()

  await page.getByLabel('门店名称').fill('竹乡农资店')
  await button(page, '修改').click()
  // Nothing on the page is awaited after the press, hence the poll. The correction must reuse the
  // id of the first request, and this time it carries the full picture address.
  await expect
    .poll(() => shop.sent('/Erp/EditVkTempStoreInfo'))
    .toMatchObject([{ id: added.id, name: '竹乡农资店', requestStoreImageList: [{}, { imageUrl: kept }, {}] }])
})

test('a reviewed registration is found by its phone and stays as it is', async ({ shop, page }) => {
  await button(page, '门店注册').click()
  await page.getByLabel('联系方式').fill('13900000021')
  await button(page, '查询').click()
  await expect(page.getByLabel('门店名称')).toHaveValue('横村惠农服务部')
  await expect(page.getByLabel('门店名称')).toBeDisabled()
  await button(page, '修改').click()
  await expect(page.getByText('注册信息已审核，不能修改')).toBeVisible()
  await button(page, '审核详情').click()
  await expect(page.getByText('资料齐全，审核通过。')).toBeVisible()
  // The button can still be pressed on a reviewed registration, so the empty list is what proves
  // that no change was sent.
  expect(shop.sent('/Erp/EditVkTempStoreInfo')).toEqual([])
})

test("a store's licence is not registered again, and one of another province fills nothing", async ({ page }) => {
  await button(page, '门店注册').click()
  await typeLicence(page, '33011020018')
  await expect(page.getByText('当前经营许可证号已存在，请联系客服！')).toBeVisible()
  await button(page, '确认').click()

  await signInWithoutStore(page)
  await typeLicence(page, '32108420033')
  await expect(page.getByText('该许可证号不属于Veskar地区！')).toBeVisible()
  // The name stays empty, so the refused licence's details must not reach the form.
  await expect(page.getByLabel('门店名称')).toHaveValue('')
})
