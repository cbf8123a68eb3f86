/*
 * Plays a shop on a phone that receives an order from a neighbour and books its lines into its own
 * stock. The receive helper places the order and opens the receiving page; the tests then match
 * lines with local goods, by proposal, by choice or by making a new one. Choices travel through
 * side pages and browser storage, so the tests check that they survive the way there and back and
 * that nothing stale remains. Requests and the ledger have the last word.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, goBack, press, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

/**
 * The name is matched within one line's row, because the same buttons are repeated for the other
 * lines.
 */
const act = (page: Page, line: string, name: string) => row(page, line).getByRole('button', { name }).click()

/** In a shop whose menu has no purchase defaults. */
async function receive(shop: Shop, ...lines: [name: string, level: number, count: number][]) {
  // Signing in comes first, as the menu is read from storage and written back without its settings
  // entry.
  await shop.signIn()
  const menu: { name: string }[] = await shop.stored('menuAllList')
  await shop.store({ menuAllList: menu.filter(top => top.name !== '设置') })
  await shop.control('orderFromNeighbour', { lines })
  await shop.open('peripheralWholesale_orderList')
  await press(shop.page, '收货')
}

test('three lines go into stock: as proposed, as a chosen goods, and as one made from the seller’s', async ({
  shop,
  page,
}) => {
  await receive(shop, ['草甘膦水剂', 2, 3], ['尿素', 1, 4], ['呋虫胺可溶粒剂', 2, 2])
  // The line was ordered at package level 2, so the box is proposed and not the bottle.
  await expect(page.getByLabel('草甘膦水剂收货规格')).toHaveValue('箱')
  await page.getByLabel('收货仓库').selectOption('冷藏间')
  await act(page, '尿素', '选择本地商品')
  await page.getByText('黑色地膜').click()
  await press(page, '确认收货')
  await told(page, '请选择商品 [尿素]的收货规格')
  await page.getByLabel('黑色地膜收货规格').selectOption('卷')
  // Another goods has another unit, and the count is taken over one to one: 4 bags become 4 rolls,
  // with no conversion.
  await told(page, '订购 4袋，将按 4卷入库')
  await press(page, '确认收货')
  await told(page, '请选择或新增本地商品 [呋虫胺可溶粒剂]')

  await act(page, '呋虫胺', '新增商品')
  await expect(field(page, '零售价')).toHaveValue('5.7')
  await page.getByLabel('商品类型').selectOption('杀虫剂')
  await press(page, '保存')
  await answerDialog(page, '会员折扣设置未填写完整，请检查！')
  await field(page, '零售价').fill('8')
  await page.getByPlaceholder('请输入进货数量').fill('50')
  await press(page, '新增')
  await page.getByLabel('2级包装单位').selectOption('盒')
  await field(page, '2级包装换算').fill('25')
  // Clicking the heading leaves the field. The exact match is needed because other labels begin
  // with the same words. The purchase price of the new level is then 25 times 5.70, which is
  // 142.50.
  await page.getByText('2级包装', { exact: true }).click()
  await expect(field(page, '进货价')).toHaveValue('142.50')
  await shop.control('fault', { path: 'GoodsAdd', kind: 'refuse', msg: '稍后再来' })
  await press(page, '保存')
  await told(page, '稍后再来')
  await press(page, '保存')

  // What was picked before the two side trips still stands.
  await expect(page.getByLabel('呋虫胺可溶粒剂收货规格')).toHaveValue('盒')
  // The first request was the refused one, so the second is read.
  const { goods } = shop.sent('/GoodsAdd')[1]
  expect(goods).toMatchObject({ registerNumber: 'PD20161201', manufacturerName: '丰茂生物', plantID: '' })
  // The seller's picture must exist in the receiving shop's own storage, not merely be named in
  // the goods.
  expect((await page.request.get(`/demo/bucket/erp/${goods.maxImgUrl}`)).ok()).toBe(true)
  // The delivery is booked but its answer lost. The next press asks about the outcome, and
  // confirming the success ends the matter without booking again; the ledger below holds each line
  // once.
  await shop.control('fault', { path: 'UserOnLineOrderDelivery', kind: 'loseAnswer' })
  await press(page, '确认收货')
  await answerDialog(page, '收货可能已经成功')
  await press(page, '确认收货')
  await answerDialog(page, '没有收到结果', '已核对，已成功')
  await expect(row(page, '草甘膦水剂')).toContainText('已完成')
  expect(await shop.stored('chooseLocalGoods')).toBeNull()
  expect(await shop.stored('addGoodsArr')).toMatchObject([{ number: 0 }, { number: 0 }])

  const ledger = await shop.ledger()
  // Only lines in the chosen cold room count, which also shows that the choice of warehouse
  // reached the server.
  const stocked = ledger.documents.flatMap(({ lines }) => lines).filter(line => line.wareHouseId === 'ck-3')
  const named = (id: string) => ledger.goods.find(level => level.id === id)!
  expect(
    stocked.map(line => [named(line.goodsId).goodsName, line.count, named(line.goodsId).packageUnit, line.price]),
  ).toEqual([
    ['草甘膦水剂', 3, '箱', 266],
    ['黑色地膜', 4, '卷', 104.5],
    ['呋虫胺可溶粒剂', 2, '盒', 142.5],
  ])
})

test('a chosen goods gets the package that it lacked, and keeps a level whose deletion was refused', async ({
  shop,
  page,
}) => {
  await receive(shop, ['草甘膦水剂', 2, 1])
  // Leftover details of another goods, with isScore false. The edit must load the chosen goods
  // instead, and isScore true in its request proves that.
  await shop.store({ wdspDetails: { id: 'another', goodsName: '别的', isScore: false } })
  await act(page, '草甘膦', '选择本地商品')
  await page.getByText('尿素').click()
  await act(page, '草甘膦', '编辑商品')

  await shop.control('fault', { path: 'Goods/Del', kind: 'refuse', msg: '还有库存' })
  await press(page, '删除')
  await answerDialog(page, '对应的库存也会丢失', '是')
  await answerDialog(page, '还有库存')
  await press(page, '新增')
  await page.getByLabel('3级包装单位').selectOption('箱')
  await field(page, '3级包装换算').fill('2')
  await page.getByLabel('常用保质期').selectOption('两年半（1095天）')
  await field(page, '登记名称').fill('大颗粒尿素')
  // A double click must still send a single edit, as the list of one below shows.
  await button(page, '保存').dblclick()

  await page.getByLabel('尿素收货规格').selectOption('箱')
  // Two levels were there already, so the refused deletion removed none. The third has an empty id
  // because it is new, and its price of 5500 was filled in by the form, not typed.
  expect(shop.sent('/Goods/Edit')).toMatchObject([
    {
      isScore: true,
      registerName: '大颗粒尿素',
      expirationDays: 1095,
      diffFields: [{}, {}, { id: '', retailPrice: '5500' }],
    },
  ])

  // A deletion of which only the answer was lost takes the level off the form too.
  await act(page, '草甘膦', '编辑商品')
  await shop.control('fault', { path: 'Goods/Del', kind: 'loseAnswer' })
  await press(page, '删除')
  await answerDialog(page, '对应的库存也会丢失', '是')
  await expect(page.getByLabel('3级包装单位')).toBeHidden()
  await press(page, '保存')
  await expect(page.getByLabel('尿素收货规格')).not.toContainText('箱')

  // The arrow gives the choices up.
  await goBack(page)
  // Coming back in, the line has its proposed goods again and no longer the urea chosen before.
  await press(page, '收货')
  await expect(page.getByLabel('草甘膦水剂收货规格')).toHaveValue('箱')
})

test('a goods of the goods base replaces the seller’s but for the price, and a new one takes the place of an earlier choice', async ({
  shop,
  page,
}) => {
  await receive(shop, ['呋虫胺可溶粒剂', 1, 1])
  await act(page, '呋虫胺', '选择本地商品')
  await page.getByText('尿素').click()
  await act(page, '呋虫胺', '新增商品')
  await field(page, '零售价').fill('8')
  await shop.scans('6950000000031')
  await page.getByText('穗康戊唑醇').click()
  await expect(page.getByPlaceholder('请输入条形码')).toHaveValue('6950000000031')
  // The price is compared with 8 on every call, since it was typed by hand and no goods from the
  // base may change it.
  const isShown = async (name: string, number: string, maker: string, content: string) => {
    await expect(field(page, '商标名：')).toHaveValue(name)
    await expect(field(page, '登记证号：')).toHaveValue(number)
    await expect(field(page, '登记证持有企业：')).toHaveValue(maker)
    await expect(field(page, '规格')).toHaveValue(content)
    await expect(field(page, '零售价')).toHaveValue('8')
  }
  await isShown('穗康戊唑醇', 'PD20182002', '丰茂生物', '100')
  await expect(page.getByLabel('商品类型')).toHaveValue('杀菌剂')
  // Another choice there leaves the price alone as well.
  await shop.scans('6950000000031')
  await page.getByText('叶净戊唑醇').click()
  // This goods has no maker, so the field must be emptied and not keep the one of the goods picked
  // before.
  await isShown('叶净戊唑醇', 'PD20182003', '', '250')
  await goBack(page)
  await expect(page.getByLabel('尿素收货规格')).toBeVisible()
  // Giving up the form leaves the earlier choice standing and clears the unfinished goods from
  // storage.
  expect(await shop.stored('addGoods')).toBeNull()

  await act(page, '呋虫胺', '新增商品')
  // The server proposes by name, and cannot know this one.
  await field(page, '商标名：').fill('护稻宝')
  await field(page, '零售价').fill('8')
  await page.getByLabel('商品类型').selectOption('杀虫剂')
  await press(page, '保存')
  await expect(page.getByLabel('护稻宝收货规格')).toHaveValue('袋')
  // A line has one local goods at a time, so the new one pushes out the urea chosen earlier.
  await expect(page.getByLabel('尿素收货规格')).toBeHidden()
})
