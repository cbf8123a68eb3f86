/** The flows that share a cart, and the way through each of them. */
import type { Page } from '@playwright/test'
import { take as takeOnline } from '../online/trade'
import { chooseLot } from '../recycling/recycling'
import { button, findGoods, plus, press, pressTopmost, told, topmost } from '../screen'
import { expect, type Shop } from '../shop'

export const isAt = (page: Page, name: string) => expect(page).toHaveURL(new RegExp(`#/${name}(\\?|$)`))

export async function take(page: Page, goods: string, partner?: string) {
  await takeOnline(page, goods)
  if (!partner) return
  await press(page, '下一步')
  await page.getByText(partner).click()
}

export async function chooseGift(page: Page, goods: string) {
  await page.getByRole('button', { name: /添加赠品/ }).click()
  await page.getByText('请选择赠品').click()
  await findGoods(page, goods)
  await page.getByRole('listitem').getByText(goods).click()
  await page.getByRole('textbox', { name: '数量' }).fill('1')
}

/** From the buyers of a zero-markup sale to its goods. */
export async function chooseCrop(page: Page) {
  await page.getByText('吴老三').click()
  await button(page, /^选择作物/).click()
  await page.getByRole('radio', { name: '水稻' }).click()
  await pressTopmost(page, '确定')
  await expect(page.locator('.crop-bar .price')).toHaveText('100.00')
}

export interface CartFlow {
  /** The page that the menu opens, and the last one, which books what it shows. */
  first: string
  last: string
  /** No other flow takes these. */
  goods: string
  /** From the first page to the last. */
  fill(page: Page, goods: string): Promise<void>
}

const goOn = async (page: Page, goods: string) => {
  await take(page, goods)
  await press(page, '下一步')
}

const withPartner = (partner: string) => (page: Page, goods: string) => take(page, goods, partner)

export const retailCart: CartFlow[] = [
  { first: 'xiaoshou_lingshou_xzhp', last: 'xiaoshou_lingshou', goods: '草甘膦水剂', fill: withPartner('陈大山') },
  { first: 'onlineSale', last: 'online_buildOrder', goods: '草铵膦可溶液剂', fill: goOn },
  { first: 'onlinePurchase', last: 'online_buildOrder', goods: '黑色地膜', fill: goOn },
  {
    first: 'xiaoshou_zeroPriceGoods_xzhy',
    last: 'xiaoshou_lingshou_zeroPriceGoods',
    goods: '稻瘟灵乳油',
    async fill(page, goods) {
      await chooseCrop(page)
      await plus(page, goods).click()
      await press(page, '下一步')
    },
  },
  {
    first: 'xiaohui_xzhp',
    last: 'xiaohui',
    goods: '农药塑料瓶（300ml以下）',
    async fill(page, goods) {
      await chooseLot(page, goods)
      await press(page, '下一步')
      await press(page, '继续')
    },
  },
]

export const wholesaleCart: CartFlow[] = [
  { first: 'xiaoshou_pifa_xzhp', last: 'xiaoshou_pifa', goods: '乙草胺乳油', fill: withPartner('陈大山') },
  { first: 'xinzengtaozhuang', last: 'suitAdd', goods: '氰氟草酯乳油', fill: goOn },
]

const sendBack = (partner: string) => async (page: Page, goods: string) => {
  await plus(page, goods).click()
  await press(page, '下一步')
  await page.getByText(partner).click()
}

/** Of a branch, which alone has all three. */
export const returnCart: CartFlow[] = [
  { first: 'jinhuo_wyth_ddsp', last: 'jinhuo_wyth', goods: '草甘膦水剂', fill: sendBack('浙北农资批发部') },
  { first: 'onlineReturn', last: 'onlineReturnOrder', goods: '吡虫啉可湿性粉剂', fill: sendBack('浙北农资批发部') },
  {
    first: 'applyDepoly',
    last: 'onlineDepolyOrder',
    goods: '阿维菌素乳油',
    async fill(page, goods) {
      await button(page, /^调货至/).click()
      await pressTopmost(page, '春生农资店黄湖加盟店')
      await plus(page, goods).click()
      await press(page, '下一步')
    },
  },
]

const MENU = 'allMenu'
/** Asked in the page itself: a busy browser tells the test of a new address only after the page stands. */
const pageOf = async (page: Page) => /#\/(\w+)/.exec(await page.evaluate(() => location.hash))![1]

/** Waits for the page on which the step comes to rest: those of an ended run are passed over. */
async function arrive(page: Page, step: () => Promise<unknown>) {
  await page.locator('.page').evaluate(left => left.setAttribute('data-left', ''))
  await step()
  await page.locator('.page:not([data-left])').waitFor()
}

export async function fromMenu(shop: Shop, address: string) {
  for (const next of [MENU, address]) await arrive(shop.page, () => shop.open(next))
}

/** The device's back key. A sale's picker asks before it gives its cart up. */
export async function pressBackKey(page: Page) {
  await page.locator('.page').evaluate(left => left.setAttribute('data-left', ''))
  await page.goBack()
  const giveUp = topmost(page).getByRole('button', { name: '放弃', exact: true })
  await page.locator('.page:not([data-left])').or(giveUp).first().waitFor()
  if (await giveUp.isVisible()) await giveUp.click()
}

/** The same, until one of these pages stands. */
export async function backTo(page: Page, ...names: string[]) {
  do await arrive(page, () => pressBackKey(page))
  while (!names.includes(await pageOf(page)))
}

async function fillAlone(page: Page, flow: CartFlow, other: CartFlow) {
  await flow.fill(page, flow.goods)
  await isAt(page, flow.last)
  await told(page, flow.goods)
  await expect(page.getByText(other.goods), `${flow.last} has goods of ${other.first}`).toHaveCount(0)
}

/** One flow is left on its last page and another is walked; then the back key leads to the first. */
export async function cross(shop: Shop, parked: CartFlow, other: CartFlow) {
  const { page } = shop
  await fromMenu(shop, parked.first)
  await fillAlone(page, parked, other)
  await fromMenu(shop, other.first)
  await fillAlone(page, other, parked)

  await backTo(page, MENU)
  await backTo(page, parked.last, parked.first)
  if ((await pageOf(page)) === parked.last) {
    await expect(page.getByText(other.goods)).toHaveCount(0)
    await backTo(page, parked.first)
  }
  await fillAlone(page, parked, other)
}
