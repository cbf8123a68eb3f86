/** What follows from a change of an order, on every screen that settles one. */
import { answerDialog, field, payInCash, plus, press, told } from '../screen'
import { type CartFlow, retailCart, take, wholesaleCart } from '../seams/flows'
import { expect, test } from '../shop'

const [retail, distribution, , zeroMarkup] = retailCart
const purchase: CartFlow = {
  first: 'jinhuo_wyjh_xzhp',
  last: 'jinhuo_wyjh',
  goods: '尿素',
  fill: (page, goods) => take(page, goods, '浙北农资批发部'),
}
const parts: CartFlow = {
  first: 'suitAdd?id=suit-1',
  last: 'suitAdd',
  goods: '草甘膦水剂',
  async fill(page) {
    await page.getByText('批发销售').click()
    await press(page, '请选择会员')
    await page.getByText('陈大山', { exact: true }).click()
  },
}

test.use({ device: 'phone' })
test.beforeEach(async ({ shop }) => {
  await shop.signIn()
  await shop.control('openProgramme')
})

for (const { first, last, goods, fill } of [retail, distribution, zeroMarkup, wholesaleCart[0], parts, purchase])
  test(`${last}: an amount set anew is marked, and nothing goes for nothing unasked`, async ({ shop, page }) => {
    const stood = (await shop.ledger()).documents.length
    const booked = async () => (await shop.ledger()).documents.slice(stood)
    await shop.open(first)
    await fill(page, goods)
    const isPurchase = last === purchase.last
    if (!isPurchase) await payInCash(page)
    const submit = () => press(page, isPurchase ? '生成进货单' : '提交订单')
    const mark = page.getByText('已重算')

    await field(page, '实付金额').fill('5')
    await expect(mark).toBeHidden()
    await field(page, '优惠金额').fill('1')
    await told(page, '订单有变动，金额已重新计算，请核对')
    await expect(mark).toHaveCount(1)
    await field(page, '实付金额').fill('6')
    await expect(mark).toBeHidden()

    await field(page, '优惠金额').fill('9999')
    await submit()
    await answerDialog(page, '本单应付 0.00 元，确定提交吗？', '取消')
    await expect(mark).toBeHidden()
    expect(await booked()).toEqual([])
    await submit()
    await answerDialog(page, '本单应付 0.00 元，确定提交吗？', '确定提交')
    await expect.poll(booked).toMatchObject([{ total: 0 }])
  })

test('the gifts that go with a deleted line are named: some may have been given with another', async ({
  shop,
  page,
}) => {
  const give = async (goods: string, count: string) => {
    await page.getByRole('listitem').filter({ hasText: goods }).getByRole('button', { name: '加赠品' }).click()
    await page.getByText('请选择赠品').click()
    await page.getByPlaceholder('输入货品名称/条形码查找').fill('劳保手套')
    await page.getByText('劳保手套', { exact: true }).click()
    await field(page, '数量').fill(count)
    await press(page, '确定')
  }
  await shop.open(retail.first)
  await plus(page, '草甘膦水剂').click()
  await take(page, '草铵膦可溶液剂', '陈大山')
  await give('草甘膦水剂', '1')
  await give('草铵膦可溶液剂', '2')
  await press(page, '删除草甘膦水剂')
  await answerDialog(page, '赠品一并删除：劳保手套 × 3双', '取消')
  await told(page, '× 3双')
})
