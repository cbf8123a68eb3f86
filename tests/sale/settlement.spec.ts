/** What follows from a change of an order, on every screen that settles one. */
import { answerDialog, field, findGoods, payInCash, plus, press, row, told } from '../screen'
import { type CartFlow, retailCart, take, wholesaleCart } from '../seams/flows'
import { expect, test } from '../shop'

/**
 * The empty place skips the third entry of retailCart, so the order of that list matters here: an
 * entry put in ahead of the fourth would make zeroMarkup another flow.
 */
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
  // Leaves the goods it is handed unused, since the address in `first` already names the suit;
  // what remains is to turn the sale into a wholesale one and choose a buyer.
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
    // What the ledger already holds is counted first, so that booked returns only the documents
    // added since.
    const stood = (await shop.ledger()).documents.length
    const booked = async () => (await shop.ledger()).documents.slice(stood)
    await shop.open(first)
    await fill(page, goods)
    const isPurchase = last === purchase.last
    if (!isPurchase) await payInCash(page)
    const submit = () => press(page, isPurchase ? '生成进货单' : '提交订单')
    const mark = page.getByText('已重算')

    // An amount typed by hand carries no mark. The discount after it recalculates the amount and
    // sets the mark, and typing again takes it away, so the order of these fills is the point.
    await field(page, '实付金额').fill('5')
    await expect(mark).toBeHidden()
    await field(page, '优惠金额').fill('1')
    await told(page, '订单有变动，金额已重新计算，请核对')
    await expect(mark).toHaveCount(1)
    await field(page, '实付金额').fill('6')
    await expect(mark).toBeHidden()

    // A discount far above the total brings the amount due to 0.00 and not below. Cancelling must
    // book nothing; confirming books one document with a total of 0.
    await field(page, '优惠金额').fill('9999')
    await submit()
    await answerDialog(page, '本单应付 0.00 元，确定提交吗？', '取消')
    await expect(mark).toBeHidden()
    expect(await booked()).toEqual([])
    await submit()
    await answerDialog(page, '本单应付 0.00 元，确定提交吗？', '确定提交')
    await expect.poll(booked).toMatchObject([{ total: 0 }])
  })

for (const { first, last, fill } of [retail, distribution, wholesaleCart[0]])
  test(`${last}: a gift stays with the goods that it was given with`, async ({ shop, page }) => {
    const give = async (goods: string, count: string) => {
      await row(page, goods).getByRole('button', { name: '添加赠品' }).click()
      await page.getByText('请选择赠品').click()
      await findGoods(page, '劳保手套')
      await row(page, '劳保手套').getByText('劳保手套').click()
      await field(page, '数量').fill(count)
      await press(page, '确定')
    }
    const [returned, kept] = ['草甘膦水剂', '草铵膦可溶液剂']
    await shop.open(first)
    // Taken before fill, which leaves the picker.
    await plus(page, returned).click()
    await fill(page, kept)
    await give(returned, '1')
    await give(kept, '2')
    await row(page, kept).getByText('× 2双').click()
    await field(page, '数量').fill('60')
    // The 60 is refused, and leaving with 否 keeps the earlier 2, as the ledger shows at the end.
    await press(page, '是')
    await told(page, '库存不足')
    await press(page, '否')

    await press(page, `删除${returned}`)
    await answerDialog(page, '赠品一并删除：劳保手套 × 1双', '取消')
    await press(page, '添加商品')
    // One piece was taken, so a single minus removes the goods, and its gift goes without a
    // question.
    await page.getByLabel(`减少${returned}`, { exact: true }).click()
    await told(page, '赠品已随商品移除：劳保手套 × 1双')
    await press(page, '下一步')
    await payInCash(page)
    await press(page, '提交订单')
    const given = async () => (await shop.ledger()).documents.at(-1)?.lines.filter(line => line.isGift)
    await expect.poll(given).toMatchObject([{ goodsId: '1570', count: 2 }])
  })
