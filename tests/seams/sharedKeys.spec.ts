/** No line and no picture of one flow comes into another that uses the same keys. */
import { picture } from '../picture'
import { sign } from '../recycling/recycling'
import { plus, press } from '../screen'
import { expect, type Shop, test } from '../shop'
import { backTo, chooseGift, cross, fromMenu, isAt, retailCart, returnCart, wholesaleCart } from './flows'

/** Each with the next one, and the last with the first. */
const inTurn = <Flow>(flows: Flow[]) => flows.map((flow, place) => [flow, flows[(place + 1) % flows.length]])

test.beforeEach(async ({ shop, page }) => {
  await page.route('**/GoodsStockTempMessage', route => route.fulfill({ json: { code: 1, data: false } }))
  await shop.control('openProgramme')
  await shop.control('franchise')
  // Gives the packaging flow something to choose, as its cart is filled from collected stock.
  await shop.control('recyclingStock', { specUnitId: 'spec-1', quantity: 10 })
})

// Only flows of the same list are crossed. The lists of five, two and three give ten tests, and in
// the list of two each flow is parked once. Returns need the branch, which alone has all three of
// them.
for (const [flows, user] of [
  [retailCart, 'owner'],
  [wholesaleCart, 'owner'],
  [returnCart, 'branch'],
] as const)
  for (const [parked, other] of inTurn(flows))
    test(`${parked.first} and ${other.first} keep their lines apart`, async ({ shop }) => {
      await shop.signIn(user)
      await cross(shop, parked, other)
    })

test('a return takes in what is added to it, and nothing of a transfer that was left', async ({ shop, page }) => {
  const [purchaseReturn, onlineReturn, transfer] = returnCart
  await shop.signIn('branch')
  // The transfer comes first and is left on its last page with an added line. The purchase return
  // is then filled in the same way, so that anything left of the transfer would show up in it.
  for (const flow of [transfer, purchaseReturn]) {
    await fromMenu(shop, flow.first)
    await flow.fill(page, flow.goods)
    await isAt(page, flow.last)
    await press(page, '添加商品')
    await plus(page, onlineReturn.goods).click()
  }
  await press(page, '下一步')
  await press(page, '生成退货单')
  // Polled, because the request goes out some time after the press. It must be one return with two
  // lines of one each: its own goods and the added ones, without those of the transfer.
  await expect
    .poll(() => shop.sent('/OrderPurchaseReturn/Add').map(({ returnGoods }) => returnGoods))
    .toMatchObject([[purchaseReturn, onlineReturn].map(({ goods }) => ({ goodsName: goods, quantity: 1 }))])
})

// Takes the first two flows of each list: retail sale and online sale, then wholesale sale and
// set.
for (const [parked, other] of [retailCart, wholesaleCart])
  test(`a gift that was begun for ${parked.last} is not given in ${other.last}`, async ({ shop, page }) => {
    await shop.signIn()
    await fromMenu(shop, parked.first)
    await parked.fill(page, parked.goods)
    await chooseGift(page, '劳保手套')
    await fromMenu(shop, other.first)
    // Filled with the parked flow's goods and not with its own, so both carts hold the same line.
    await other.fill(page, parked.goods)
    await isAt(page, other.last)
    // Stops at the menu that was opened between the two flows. One step further back must then be
    // the parked flow's first page.
    await backTo(page, 'allMenu')
    await page.goBack()
    await isAt(page, parked.first)
  })

/** Adds a picture to the form on screen, and answers the names of all that it holds. */
async function attach(shop: Shop, isSigned: boolean): Promise<string[]> {
  const { page } = shop
  // Both keys are read as one text, so a change in either can be noticed. A form without a
  // signature puts false in the second place.
  const held = async () => JSON.stringify([await shop.stored('uploadImg'), isSigned && (await shop.stored('imgPng'))])
  const before = await held()
  await page
    .locator('input[type=file]')
    .first()
    .setInputFiles(await picture(page, 60, 40))
  // The upload ends later than the choice of the file. Without this wait, the names could be read
  // before the new picture is among them.
  await expect.poll(held).not.toBe(before)
  if (isSigned) await sign(page)
  // Read again after the signature, so that its picture is counted among the form's own.
  return (await held()).match(/[\w-]+\.(png|jpe?g)/g)!
}

const pictureForms = [
  { name: 'jiehuo_jinhuo_add', isSigned: true },
  { name: 'plasticFilmSubsidyAdd', isSigned: true },
  { name: 'storeTrainProve_addOrEdit', isSigned: false },
]

for (const [parked, other] of inTurn(pictureForms))
  test(`${parked.name} and ${other.name} keep their pictures apart`, async ({ shop, page }) => {
    async function showsNone(names: string[]) {
      // A count of 0 would also hold on a page that is still empty, so the form's file input must
      // exist first. It need not be visible.
      await page.locator('input[type=file]').first().waitFor({ state: 'attached' })
      for (const name of names) await expect(page.locator(`img[src*="${name}"]`)).toHaveCount(0)
    }
    await shop.signIn()
    await fromMenu(shop, parked.name)
    await showsNone([])
    const own = await attach(shop, parked.isSigned)
    await fromMenu(shop, other.name)
    await showsNone(own)
    const others = await attach(shop, other.isSigned)
    expect(others.filter(name => own.includes(name))).toEqual([])
    await backTo(page, parked.name)
    // Checks that nothing of the other form has come in. Whether the parked form still has its own
    // pictures is not asked.
    await showsNone(others)
  })
