/*
 * Looks up registered pesticides, their makers and nearby stores on a phone, by searching, by
 * filtering and by scanning a label. The first test is one long walk whose steps build on each
 * other: the search gives the list, the list the pesticide, and that the maker to whom a
 * salesperson is added. The other tests start on a page of their own. Phone calls, maps and web
 * pages are left to the host, so they are checked in `shop.hostCalls`, and searches in the last
 * request sent.
 */
import { picture } from '../picture'
import { answerDialog, button, field, goBack, narrow, press, row, search, told } from '../screen'
import { expect, test } from '../shop'

test.use({ device: 'phone' })

/**
 * Builds a code of 32 digits: 1, the six given, 1001, twenty zeros and 7. For 081011 it begins
 * with 10810111001.
 */
const label = (digits: string) => `1${digits}1001${'0'.repeat(20)}7`

test('a pesticide is searched, narrowed down and read, and its holder gains a salesperson', async ({ shop, page }) => {
  // A function, so that polling looks at the newest search each time.
  const asked = () => shop.sent('/search_pesticide').pop()
  const category = page.getByRole('checkbox', { name: '杀虫剂', exact: true })
  await shop.signIn()
  // The log requests fail throughout this test, and the search has to work regardless.
  await page.route('**/OnlineBurialpointLog/**', route => route.abort())

  await test.step('a search by crop finds it', async () => {
    await shop.open('home_query')
    await page.getByPlaceholder('请输入作物/场所（如水稻）').fill('水稻')
    await press(page, '查询')
    await told(page, '搜索内容：水稻')
    await expect(row(page, '井冈霉素水剂')).toBeVisible()
  })

  await test.step('the list is narrowed, and widened again', async () => {
    await narrow(page, async () => {
      await button(page, /^结束日期/).click()
      await page.getByRole('dialog').last().getByRole('button', { name: '确定' }).click()
      await category.click()
    })
    await expect(row(page, '井冈霉素水剂')).toHaveCount(0)
    // Only the end date was chosen, so the start stays empty. The crop from the form goes along
    // with the filter.
    await expect.poll(asked).toMatchObject({
      page: 1,
      page_size: 20,
      crop_or_site: '水稻',
      pesticide_category: ['杀虫剂'],
      starttime: '',
      endtime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
    })
    await narrow(page, () => category.click())
    // Unticking leaves an empty list, while 重置 below goes back to an empty string. The crop
    // survives both, as it belongs to the form and not to the filter.
    await expect.poll(asked).toMatchObject({ pesticide_category: [] })
    await page.getByRole('button', { name: '筛选' }).click()
    await press(page, '重置')
    await expect.poll(asked).toMatchObject({ pesticide_category: '', endtime: '', crop_or_site: '水稻' })
  })

  await test.step('its label and its holder are read', async () => {
    await row(page, '三唑磷乳油').click()
    await expect(page.getByRole('tab')).toHaveText(['登记证', '联系企业', '推荐用药'])
    await press(page, '查看标签')
    await told(page, '配成0.1％的药液')
    await goBack(page)
    await page.getByRole('tab', { name: '联系企业' }).click()
    await expect(page.getByRole('heading', { name: '联系企业' })).toBeInViewport()
    await press(page, '13600000100')
    expect(await shop.hostCalls()).toContainEqual({ operation: 'phoneCall', values: ['13600000100'] })
  })

  await test.step('a salesperson is added once, and called', async () => {
    await press(page, '绿源化工有限公司')
    await told(page, '0571-88001001,400-000-0101')
    await told(page, '业务电话（2）')
    await expect(button(page, '查看更多>')).toHaveCount(0)
    await press(page, '上传名片')
    // The order matters: with the fields above filled, 提交 names the first one still empty, which
    // is filled next.
    for (const [name, text] of Object.entries({
      姓名: '高远',
      职位: '经理',
      联系方式: '13611112222',
      负责区域: '浙西',
    })) {
      await press(page, '提交')
      await told(page, `请输入${name}`)
      await field(page, name).fill(text)
    }
    await page.locator('input[type=file]').setInputFiles(await picture(page, 60, 40))
    // The key for the upload is lost, so the photo fails and the salesperson must not be sent
    // without it.
    await shop.control('fault', { path: 'GetUploadKey', kind: 'lose' })
    await press(page, '提交')
    await told(page, '名片照片上传失败')
    expect(shop.sent('/insert_enterprise_salesperson')).toEqual([])
    // This time the salesperson is stored and just the answer is lost. Confirming this sends
    // nothing more: one request in all, and the count goes from 2 to 3.
    await shop.control('fault', { path: 'insert_enterprise_salesperson', kind: 'loseAnswer' })
    await press(page, '提交')
    await answerDialog(page, '可能已经成功')
    await press(page, '提交')
    await press(page, '已核对，已成功')
    await told(page, '业务电话（3）')
    expect(shop.sent('/insert_enterprise_salesperson')).toEqual([
      {
        enterpriseid: 'maker-1',
        phonenum: '13611112222',
        salespersonname: '高远',
        salespersonimage: expect.stringMatching(/^http.*\/erp\/waste\/file\/[^?]+\.png$/),
        salesperjobtitle: '经理',
        responsibleregion: '浙西',
      },
    ])
    // The button was missing with two salespeople and is there with three.
    await press(page, '查看更多>')
    await expect(row(page, '高远')).toContainText('经理|浙西')
    await row(page, '高远').getByText('13611112222').click()
    expect(await shop.hostCalls()).toContainEqual({ operation: 'phoneCall', values: ['13611112222'] })
  })
})

test('an enterprise’s tabs follow the scrolling and lead to their sections, and a card needs no photo', async ({
  shop,
  page,
}) => {
  const chosen = page.getByRole('tab', { selected: true })
  // void drops what scrollTo returns, as nothing of it is needed in the test.
  const scrollTo = (top: number) => page.locator('.page-body').evaluate((body, top) => void body.scrollTo(0, top), top)
  await shop.signIn()
  // Started before the page is opened, or the request could be gone before anyone listens.
  const asked = page.waitForRequest('**/search_details')
  await shop.open('home_query_enterprise?enterpriseId=maker-2')
  expect((await asked).headers()).toMatchObject({
    clientplatformcode: 'P_ERP_UI',
    authorization: expect.stringMatching(/^Bearer ./),
  })
  await told(page, '共有8个登记产品')
  await told(page, '业务电话（4）')
  // 9000 is meant to lie beyond the end; the browser stops at the bottom, where the last section
  // counts as the chosen one.
  await scrollTo(9000)
  await expect(chosen).toHaveText('联系企业')
  await scrollTo(400)
  await expect(chosen).toHaveText('登记产品')
  // The tab is already chosen, and a click must still bring its heading into view.
  await chosen.click()
  await expect(page.getByRole('heading', { name: '登记产品' })).toBeInViewport()

  await press(page, '上传名片')
  for (const name of ['姓名', '职位', '联系方式', '负责区域']) await field(page, name).fill(name)
  // The reload shows that a half-filled card is kept: it can be sent at once, and without a photo
  // the image is an empty string.
  await page.reload()
  await press(page, '提交')
  await told(page, '业务电话（5）')
  expect(shop.sent('/insert_enterprise_salesperson')).toMatchObject([{ salespersonimage: '' }])
})

test('the form opens though a list is empty, carries a per-cent sign, and is kept until its arrow', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await page.route('**/get_DosageForm*', route => route.fulfill({ json: { code: 1, data: [] } }))
  await shop.open('home_query')
  await field(page, '有效成分').fill('15%草铵膦')
  await press(page, '查询')
  await told(page, '共查到1个产品')
  await goBack(page)
  await expect(field(page, '有效成分')).toHaveValue('15%草铵膦')
  // Going back from the list kept the form, while going back from the form itself clears what was
  // stored.
  await goBack(page)
  await expect.poll(() => shop.stored('home_query_form')).toBeNull()

  await shop.open('home_query_list')
  // The 20th item is the last of a page of 20, so scrolling to it makes the list fetch the next.
  await page.getByRole('listitem').nth(19).scrollIntoViewIfNeeded()
  await row(page, '叶净戊唑醇').click()
  // With no section for a maker, its tab is missing too.
  await expect(page.getByRole('tab')).toHaveText(['登记证', '推荐用药'])
})

test('a scanned label is judged, and leads to its pesticide', async ({ shop, page }) => {
  async function scanAgain(text: string) {
    await press(page, '重新扫码')
    await shop.scans(text)
  }
  await shop.signIn()
  await shop.open('home_query_scan')
  await scanAgain('20%草铵膦')
  await told(page, '请确保扫描农药的二维码')
  // The code has the right shape, so it is judged by its number and not turned away like the text
  // before.
  await scanAgain(label('999999'))
  await told(page, '该产品单元识别码不符合规定')

  // A lost request says nothing against the label.
  await shop.control('fault', { path: 'search_by_RegistrationNo', kind: 'lose' })
  await scanAgain(label('081011'))
  await told(page, '系统错误')
  await expect(page.getByText('识别失败')).toHaveCount(0)

  // A valid label inside something that is not a web address: the label may be looked up, but the
  // text must not be opened.
  await scanAgain(`javascript:alert(${label('081011')})`)
  await press(page, '产品二维码信息')
  await told(page, '不是网址')
  // The bare % before & is no valid escape, and decoding the address once too often would fail on
  // it. The host must get it unchanged.
  const address = `http://trace.demo/q?n=20%&c=${label('081011')}`
  await shop.open(`home_query_scan?code=${encodeURIComponent(address)}`)
  // Waits until this label too has been asked for, before the buttons are pressed.
  await expect.poll(() => shop.sent('/search_by_RegistrationNo')).toHaveLength(4)
  await press(page, '产品二维码信息')
  expect((await shop.hostCalls()).filter(call => call.operation === 'openWebView')).toEqual([
    { operation: 'openWebView', values: [address, '加载中...'] },
  ])
  await press(page, '产品信息')
  await expect(page).toHaveTitle('三唑磷乳油')
})

test('a store nearby is found, shown on the map app, and the search is there on the way back', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('home_query_periphery')
  await page.getByRole('radio', { name: '农资店' }).click()
  await search(page, '惠农')
  await expect(page.getByRole('listitem')).toHaveCount(1)
  await press(page, '导航 小于1km')
  // The two empty values stand where no position is known, so the map app gets just the name.
  expect(await shop.hostCalls()).toContainEqual({ operation: 'openMapApp', values: ['', '', '瓶窑惠农农资店'] })
  await page.getByText('瓶窑惠农农资店', { exact: true }).click()
  await told(page, '共有0个登记产品')
  await goBack(page)
  await expect(page.getByRole('searchbox')).toHaveValue('惠农')
  await expect(page.getByRole('listitem')).toHaveCount(1)
  expect(shop.sent('/search_by_geo').pop()).toEqual({
    geo: '',
    IsManufacturer: false,
    EnterpriseName: '惠农',
    page: 1,
    page_size: 10,
  })
})
