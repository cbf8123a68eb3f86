/*
 * Clicks through crop diagnosis, photo contribution and photo recognition in a real browser and
 * checks both what the screen shows and what was sent. In each test `page` is the user's hand,
 * while `shop` signs in, opens routes, plants faults and reads back requests and stored keys.
 * Signing in comes before the pages are used, and a fault is planted ahead of the click or reload
 * that has to meet it. Requests are read after a visible result, so that they have been recorded
 * by then.
 */
import type { Page } from '@playwright/test'
import { noReminders } from '../home/answers'
import { picture } from '../picture'
import { answerDialog, button, search, told } from '../screen'
import { expect, test } from '../shop'

/**
 * A name given as a string matches as a part of the region's name. Where the name carries a count,
 * as in 病害（1种）, finding the region also checks the number of hits.
 */
const chapter = (page: Page, name: string) => page.getByRole('region', { name })
/**
 * The file goes straight into the input, so no system file dialog opens. It takes a file as an
 * object in memory, which lets a test pass a picture with its name or bytes changed.
 */
const choose = (page: Page, file: { name: string; mimeType: string; buffer: Buffer }) =>
  page.getByLabel('拍照或选择图片').setInputFiles(file)

test('a crop leads to its pest, the solution and a shared formula', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('intelligenceDiagnosis_crop')
  // The class that is marked already closes the panel too.
  for (const name of ['全部(13)', '蔬菜(5)']) {
    // Choosing a class closes the panel, so it is opened anew in each round. Waiting until the
    // text is hidden keeps the next round from clicking into a panel that is still closing.
    await button(page, '分类').click()
    await page.getByText(name).click()
    await expect(page.getByText(name)).toBeHidden()
  }
  await expect(page.getByText('蔬菜：共5种作物')).toBeVisible()
  // 稻瘟 is no part of the name 水稻, so this crop is not found by its own name.
  await search(page, '稻瘟')
  await button(page, '水稻').click()

  await page.getByRole('tab', { name: '热门虫害(3)' }).click()
  await expect(button(page, '二化螟')).toBeVisible()
  await search(page, '稻')
  await expect(page.getByRole('tab', { name: '热门虫害(1)' })).toBeVisible()
  await page.getByRole('tab', { name: '热门病害(2)' }).click()
  // Just the detail is lost: the recommended medication below still shows, and the retry brings
  // the missing text alone.
  await shop.control('fault', { path: '/Diagnosis/GetSolutionDetail', kind: 'lose' })
  await button(page, '稻瘟病').click()
  // The joined strings show type and word in order of sending: 虫害 with an empty word, then with 稻
  // gives 虫害稻. The last entry, 病害稻, proves that the word stays when the tab changes. A repeated
  // request would lengthen the list and fail.
  expect(shop.sent('/GetPestByPlant').map(({ pestType, search }) => pestType + search)).toEqual([
    '病害',
    '虫害',
    '虫害稻',
    '病害稻',
  ])

  await expect(chapter(page, '推荐用药')).toContainText('三环唑可湿性粉剂；')
  await page.getByRole('button', { name: '点击重试' }).click()
  await expect(page.getByText('稻瘟病是水稻上常见的病害')).toBeVisible()
  await chapter(page, '共享配方').getByText('水稻/稻瘟病治疗方案').click()
  await expect(page.getByText('瓶窑惠农服务部')).toBeVisible()
  await page.goBack()
  await chapter(page, '企业配方').getByText('更多').click()
  await expect(page.getByText('白菜/小菜蛾治疗方案')).toBeVisible()
  expect(await shop.stored('searchWhereAnd')).toEqual(['水稻', '稻瘟病'])
  // A new formula clears crop and pest; the solution behind it still knows its own.
  await button(page, '新增配方').click()
  // One step back leaves the form, the second leaves the formula list for the solution.
  await page.goBack()
  await page.goBack()
  await expect(page.getByText('稻瘟病是水稻上常见的病害')).toBeVisible()

  // Without a source, a detail stands among the own formulas that the solution found.
  await shop.open('recipeDetail?id=formula-2')
  await chapter(page, '相关配方').getByText('水稻/稻瘟病治疗方案').click()
  await expect(page).toHaveURL(/id=formula-1&type=wdpf/)
})

test('a photo is contributed with its place and soil, and outlasts the pickers', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('intelligenceDiagnosis_crop')
  await page.getByLabel('图片上传').click()
  await choose(page, await picture(page, 80, 60))
  await page.getByAltText('已选图片').click()
  // Taking the photo out must empty the field for good, so the save that follows has to complain
  // of a missing photo. The form names one gap at a time: photo, crop, then pest.
  await page.getByText('删除', { exact: true }).click()
  await button(page, '保 存').click()
  await told(page, '请上传图片')
  await choose(page, await picture(page, 80, 60))
  await expect(page.getByAltText('已选图片')).toBeVisible()
  await button(page, '保 存').click()
  await told(page, '请选择或填写作物名')
  await page.getByPlaceholder('请选择作物名称').fill('玉米')
  await button(page, '保 存').click()
  await told(page, '请选择或填写病虫草害名')
  // Humidity and weather are filled before the place, pest and soil pickers open; the request at
  // the end shows that they survived them.
  await page.getByPlaceholder('请填写湿度').fill('80%')
  await page.getByText('雨天').click()
  await page.getByText('请选择地点').click()
  // Each tap brings the next level, and each level adds one segment with its slash to the address:
  // three names give 86-33/86-3305/86-330523/.
  for (const name of ['浙江省', '湖州市', '安吉县']) await page.locator('.region-box .adm-list').getByText(name).click()
  await page.getByRole('button', { name: '选择病虫草害' }).click()
  await button(page, '玉米螟').click()
  await page.getByText('请选择土壤').click()
  await page.getByText('红壤').click()
  // After a lost save the form cannot know whether the photo was stored, so the next save asks
  // before it sends again.
  await shop.control('fault', { path: '/Diagnosis/AddPestImageData', kind: 'lose' })
  await button(page, '保 存').click()
  await answerDialog(page, '可能已经成功，请先核对')
  await button(page, '保 存').click()
  await answerDialog(page, '再次提交可能重复保存', '仍要提交')
  await expect(page).toHaveURL(/intelligenceDiagnosis_crop/)
  // The first entry is the attempt that was lost. Exactly one may remain after it; the temperature
  // is empty because it was not filled in.
  expect(shop.sent('/AddPestImageData').slice(1)).toEqual([
    {
      ...{ plantName: '玉米', pestName: '玉米螟', takePicWaether: '雨天', temperature: '', humiDity: '80%' },
      ...{ takePicAddress: '86-33/86-3305/86-330523/', ground: 'soil-2' },
      takePicMonth: expect.stringMatching(/^\d{4}-\d\d$/),
      imageUrl: expect.stringContaining('pests/photo'),
    },
  ])
})

/**
 * The callbacks run inside the page, but are type-checked here, so `Window` has to know the list.
 */
declare global {
  interface Window {
    sentPhotos: string[]
  }
}

test('a photo is recognised: a small one as it is, a large one drawn small', async ({ shop, page }) => {
  // An init script runs before the page's own scripts, so the app finds `fetch` already wrapped.
  // The list starts empty with each new document; the uploads counted below therefore have to
  // happen without a full reload.
  await page.addInitScript(() => {
    const honestFetch = window.fetch
    window.sentPhotos = []
    window.fetch = async (address, request) => {
      // The width comes from decoding the file, so it tells the real pixels rather than a claim.
      // Requests without a form body pass through unrecorded.
      const file = request?.body instanceof FormData && (request.body.get('file') as File)
      if (file) window.sentPhotos.push(`${file.name} ${file.type} ${(await createImageBitmap(file)).width}`)
      return honestFetch(address, request)
    }
  })
  await shop.signIn()
  const photo = await picture(page, 800, 600)
  // `Buffer.concat` with a total length fills the rest with zeros, so the file gets an exact size
  // while the picture at its start still decodes as 800 wide.
  const ofSize = (bytes: number) => ({ ...photo, name: 'leaf.png', buffer: Buffer.concat([photo.buffer], bytes) })
  const recognize = () => button(page, '确定并进行病虫害分析').click()
  await shop.open('distinguish_plant_choice')
  await button(page, '水稻').click()
  await button(page, '下一步').click()
  await choose(page, { name: 'a.txt', mimeType: 'text/plain', buffer: Buffer.from('a') })
  await told(page, '暂不支持此格式附件上传，请选择其他附件')

  // This size still goes out as it is. The later photo is one byte longer and arrives redrawn, 400
  // wide instead of 800.
  await choose(page, ofSize(1_049_600))
  await recognize()
  await page.getByText('水稻/纹枯病').click()
  await expect(page.getByText('轮换用药')).toBeVisible()
  await page.goBack()
  await page.goBack()
  // Replaces one answer; later recognitions reach the demo server again.
  await page.route('**/Distinguish?*', route => route.fulfill({ json: { Code: 0, Msg: '识别服务维护中' } }), {
    times: 1,
  })
  // No photo is chosen after the way back, so the page must have kept it. It goes out under
  // another name, uploadImg.jpg, with its 800 pixels.
  await recognize()
  await expect(page.getByText('识别服务维护中')).toBeVisible()
  await button(page, '重新识别').click()

  // A store without room for the photo does not stop it.
  await page.evaluate(() => {
    // Storing the photo fails as in a full browser store, while other keys still reach the real
    // method. `call(this)` is needed because `setItem` works on the storage object it is called
    // on.
    const { setItem } = Storage.prototype
    Storage.prototype.setItem = function (name, value) {
      if (name === 'imgUrl') throw new DOMException('full', 'QuotaExceededError')
      setItem.call(this, name, value)
    }
  })
  await choose(page, ofSize(1_049_601))
  await recognize()
  await button(page, '退出').click()
  expect(await page.evaluate(() => window.sentPhotos)).toEqual([
    'leaf.png image/png 800',
    'uploadImg.jpg image/jpg 800',
    expect.stringMatching(/^file_\d+000\.jpg image\/jpeg 400$/),
  ])
  expect(await shop.stored('cropType')).toBeNull()
})

test.describe('on a phone', () => {
  test.use({ device: 'phone' })

  test('a pest is found by crop, by word and by voice, and leads to the mall', async ({ shop, page }) => {
    await noReminders(shop)
    await shop.signIn()
    await page.getByLabel('语音查询').click()
    await shop.control('fault', { path: '/CropsSpeech/Seach', kind: 'refuse' })
    // The words are spoken once. The retry after the refused search has to repeat them by itself,
    // and they stand in the search box afterwards.
    await page.evaluate(() => window.demoHost.speak('水稻得了稻瘟病'))
    await page.getByRole('button', { name: '点击重试' }).click()
    await expect(chapter(page, '病害（1种）')).toContainText('水稻稻瘟病')
    await expect(page.getByRole('searchbox')).toHaveValue('水稻得了稻瘟病')

    await shop.open('home_recognizeDiseases')
    await page.getByRole('tab', { name: '花卉' }).click()
    await expect(page.getByText('无更多数据')).toBeVisible()
    await page.getByRole('tab', { name: '蔬菜' }).click()
    await page.getByText('白菜', { exact: true }).click()
    await expect(button(page, '白菜小菜蛾')).toBeVisible()
    // With no word typed the search is refused, even though a crop has been chosen before.
    await button(page, '搜索').click()
    await told(page, '请输入搜索内容')
    await search(page, '蚜虫')
    await expect(chapter(page, '草害（0种）')).toContainText('无更多数据')
    await button(page, '小麦蚜虫').click()
    await expect(chapter(page, '推荐用途')).toContainText('暂无数据')
    await page.getByText('吡虫啉可湿性粉剂').click()
    // The last call to the host must carry the id of the goods that were tapped, here goodId=1050.
    expect((await shop.hostCalls()).pop()).toEqual({
      operation: 'openMiniProgram',
      values: ['pagesShop/pages/goodInfo/goodInfo?goodId=1050', 'demo-mall', 'demo-mall-original'],
    })

    await shop.open('cropPestsCollect')
    await expect(page.locator('iframe.partner-site')).toHaveAttribute('src', /\/login\?key=.+&platInfoKey=erpApp$/)
    await shop.control('fault', { path: '/User/GetApiPlatformAuthToken', kind: 'refuse' })
    // The reload makes the page ask for its token again. When that is refused, no frame may
    // appear, not even one without a key.
    await page.reload()
    await told(page, '获取平台标识失败,你没有访问权限，请联系管理员!')
    await expect(page.locator('iframe.partner-site')).toHaveCount(0)
  })
})
