/*
 * Drives the pages for manufacturers' activities in a phone-sized browser, from joining an
 * activity through matching its goods with the shop's own to confirming the binding. startSync is
 * the common way in: it signs in, joins and ends on the sync page. The tests then act through the
 * page and judge by what it shows, by the requests the shop recorded and by its ledger. State is
 * also planted in browser storage or in altered answers, to reach cases that tapping alone would
 * not.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, goBack, press, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

const tap = (page: Page, text: string, name: string) => row(page, text).getByRole('button', { name }).click()
const name = (page: Page) => page.getByPlaceholder('请输入商标名')

async function join(page: Page, activity: string) {
  await tap(page, activity, '参与活动')
  await answerDialog(page, '确定参与活动?')
}

async function startSync(shop: Shop, activity: string) {
  const { page } = shop
  await shop.signIn()
  await shop.open('manufacturerActivities')
  await press(page, '参加活动')
  await join(page, activity)
  // The joined activity leaves the list of those on offer. Waiting for that keeps the step back
  // from overtaking the join.
  await expect(row(page, activity)).toBeHidden()
  await goBack(page)
  await tap(page, activity, '同步商品')
}

async function saveLocal(page: Page) {
  await press(page, '保存本地')
  await answerDialog(page, '确认保存本地商品？')
}

test('a missing goods of an activity is created with two levels and bound, and the binding holds', async ({
  shop,
  page,
}) => {
  await startSync(shop, '除草剂订货会')
  // Syncing before the local goods are saved is turned down with a message, although the request
  // has gone out, as the next check shows.
  await press(page, '同步厂家商品')
  await told(page, '请先保存本地商品')
  expect(shop.sent('ConfirmBind')).toEqual([{ activityId: 'activity-1', organizationId: 'maker-绿源化工' }])
  await expect(row(page, '敌草快')).toContainText('未匹配到本地商品，请先添加本地商品')
  // Chosen before the side trip, and saved after it.
  const second = row(page, '复合肥15').getByText('选择此商品').last()
  await second.click()
  // The second click must not undo the choice; the last checkbox is expected to be checked once
  // the goods have been saved.
  await second.click()
  // A shop whose menu has no purchase defaults.
  await shop.store({ menuAllList: undefined })
  await press(page, '添加本地商品')

  await expect(name(page)).not.toBeEditable()
  await expect(button(page, '导入商品')).toBeHidden()
  // The forced click skips Playwright's check that the element can be acted on. The type must not
  // change by it: the goods is posted further down with goodsType 1.
  await page.getByText('种子', { exact: true }).click({ force: true })
  // A code that is not found brings up a message and must leave the name from the activity in
  // place.
  await shop.scans('6900000000017')
  await answerDialog(page, '未找到二维码为：[6900000000017]')
  await expect(name(page)).toHaveValue('敌草快水剂')
  // Over the limit of 2000 on purpose. The complaint comes just at the third attempt to save,
  // because the missing goods type and the unconfirmed second level are reported first.
  await field(page, '规格').fill('2500')
  await press(page, '保存并新增')
  await answerDialog(page, '请选择商品类型')
  await page.getByLabel('商品类型').selectOption('除草剂')
  await page.getByLabel('规格单位').selectOption('毫升')
  await page.getByLabel('1级包装单位').selectOption('瓶')
  await field(page, '进货价').fill('8')
  await field(page, '零售价').fill('12.5')
  await press(page, '新增')
  await page.getByLabel('2级包装单位').selectOption('箱')
  // Twenty bottles to a box: the ledger check near the end expects the box to cost 8 × 20 = 160.
  await field(page, '2级包装换算').fill('20')
  await press(page, '保存并新增')
  await answerDialog(page, '请点击2级包装按钮，确认规格信息！')
  await page.getByText('2级包装', { exact: true }).click()
  await press(page, '保存并新增')
  await answerDialog(page, '规格的最大值为2000')
  await field(page, '规格').fill('500')
  // The double click must create the goods once; the check of GoodsAdd below would fail on a
  // second request, since the array has to match in length.
  await button(page, '保存并新增').dblclick()

  await expect(row(page, '敌草快')).toContainText('包装：500毫升/瓶')
  expect(shop.sent('GoodsAdd')).toMatchObject([
    { goods: { goodsType: 1, registerNumber: 'PD20201066', diffFields: [{ number: 0 }, { number: 0 }] } },
  ])
  await saveLocal(page)
  await expect(page.getByText('是否本地绑定：是')).toHaveCount(3)
  // Now that the goods are saved the sync goes through, and the activity is opened afresh to see
  // whether the binding holds.
  await press(page, '同步厂家商品')
  await tap(page, '除草剂订货会', '同步商品')
  const fertilisers = row(page, '复合肥15').getByRole('checkbox', { includeHidden: true })
  await expect(fertilisers.last()).toBeChecked()
  // A colleague has gone back to the first since.
  await page.route(
    '**/CompareGoods*',
    async route => {
      // The genuine answer is fetched and the bound flag of both fertilisers turned round, so the
      // first now counts as bound. The handler serves one request, and later comparisons are
      // answered as usual.
      const answer = await (await route.fetch()).json()
      for (const own of answer.data[1].details) own.isBindItem = !own.isBindItem
      await route.fulfill({ json: answer })
    },
    { times: 1 },
  )
  await saveLocal(page)
  // What the server says is bound wins over the choice made earlier on this page.
  await expect(fertilisers.first()).toBeChecked()

  const { goods, participations } = await shop.ledger()
  const levels = goods.filter(({ goodsName }) => goodsName === '敌草快水剂')
  expect(levels.map(({ costPrice }) => costPrice)).toEqual([8, 160])
  // The activity's goods is bound to the first level, the bottle, and not to the box.
  expect(participations).toMatchObject([{ isSynced: true, bound: { 'activity-1-3': levels[0].id } }])
})

test('feed is created as a pesticide is; the goods base names a goods, and never leaves it without a number', async ({
  shop,
  page,
}) => {
  const number = page.getByPlaceholder('请输入登记证号')
  await startSync(shop, '水稻病虫统防统治')
  await shop.store({ menuAllList: undefined })
  await tap(page, '配合饲料', '添加本地商品')
  await page.getByLabel('商品类型').selectOption('配合饲料')
  await field(page, '规格').fill('40')
  await page.getByLabel('规格单位').selectOption('千克')
  await page.getByLabel('1级包装单位').selectOption('袋')
  await field(page, '进货价').fill('98')
  await field(page, '零售价').fill('120')
  await press(page, '保存并新增')
  await expect(row(page, '配合饲料')).toContainText('包装：40千克/袋')
  // Type and number both have to arrive: 5 for feed, and the registration number that the activity
  // brought along, which the test did not type.
  expect(shop.sent('GoodsAdd')).toMatchObject([{ goods: { goodsType: 5, registerNumber: '浙饲证202401012' } }])

  // Planting the record that the sync page would leave opens the form directly, here for a
  // pesticide with the number PD1.
  const pesticide = { goodsType: 1, activityGoodsName: '戊唑醇', registrationNo: 'PD1' }
  await shop.store({ activitiesSyncAddGoods: pesticide }, 'sessionStorage')
  await shop.open('activitiesAddGoods')
  await expect(number).toHaveValue('PD1')
  // A hit without a registration number may rename the goods but must not wipe the number already
  // there. The route serves one search, so the next scan is answered by the shop itself.
  const unregistered = { code: 1, data: [{ goodsCodeType: 1, goodName: '无证戊唑醇', registerID: null }] }
  await page.route('**/GoodsSearch', search => search.fulfill({ json: unregistered }), { times: 1 })
  await shop.scans('6900000000017')
  await expect(name(page)).toHaveValue('无证戊唑醇')
  await expect(number).toHaveValue('PD1')
  // This scan leads to a choice, and the goods picked has a number of its own, which does replace
  // PD1.
  await shop.scans('6950000000031')
  await page.getByText('穗康戊唑醇').click()
  await expect(name(page)).toHaveValue('穗康戊唑醇')
  await expect(number).toHaveValue('PD20182002')
})

test('the way back to the sync of one activity does not confirm another', async ({ shop, page }) => {
  await startSync(shop, '水稻病虫统防统治')
  await saveLocal(page)
  await told(page, '是否本地绑定：是')
  // The stored sync data now names another activity than the one being synced, as if left over
  // from an earlier visit.
  await shop.store({ activitiesSyncGoodsData: { activityId: 'activity-1' } }, 'sessionStorage')
  await page.reload()
  await told(page, '是否本地绑定：是')
  await press(page, '同步厂家商品')
  await told(page, '门店未参与该活动')
  // One request went out, and it named no activity, neither the planted one nor the one on the
  // page.
  expect(shop.sent('ConfirmBind')).toEqual([{}])
})

test('an activity is searched, read, refused, joined and left', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('activitiesList')
  // This activity is not yet approved, so the same confirmation that joins another one further
  // down ends in a refusal here.
  await join(page, '新品种示范推广')
  await told(page, '活动尚未审批，暂不能参与')
  await page.getByRole('searchbox').fill('除草')
  await press(page, '查询')
  await expect(page.getByRole('listitem')).toHaveCount(1)
  await press(page, '详情')
  await expect(row(page, '复合肥')).toContainText('商品分类：肥料')
  await told(page, '每箱返利10元')
  await goBack(page)
  await join(page, '除草剂订货会')
  await told(page, '操作成功')

  await shop.open('manufacturerActivities')
  await press(page, '移除活动')
  await answerDialog(page, '确定移除活动?')
  await expect(row(page, '除草剂订货会')).toBeHidden()
  // Polled, because the row can vanish from the page before the ledger shows the participation as
  // removed.
  await expect.poll(async () => (await shop.ledger()).participations).toEqual([])
})
