/** The stores' own small web shops: which are open, what stands on their shelves, and what was shared of them. */
import type { GoodsRecord } from '../../src/goods/records'
import type { ShareCodeRequest } from '../../src/nearby/microShop/poster'
import { ONLINE_PAY_OPEN } from '../../src/nearby/microShop/settings'
import { shelfStates } from '../../src/nearby/microShop/shelf'
import type { OfferedWays } from '../../src/nearby/records'
import { refuse } from '../refuse'
import { readCatalogue } from './catalogue'
import { catalogueLevels, catalogueOf, copyLevels } from './goods'
import { MEMBER_STORE, UNNAMED_MEMBER_STORE } from './market'
import type { Founding, Seed, World } from './world'

export interface MicroShop {
  id: string
  storeId: string
  onlinePayState: number
}

export interface ShopTerms extends Record<keyof OfferedWays, boolean> {
  /** Price and stock count the smallest package; each larger one is a SKU of its own. */
  price: number
  stockQuantity: number
  goodsSort: number
  goodsExtendInfo: string
}

export interface ShopGoods extends ShopTerms {
  id: string
  storeId: string
  baseGoodsId: string
  isShelves: number
  syncTime: string
  /** Rises with each change of its terms. */
  version: number
  picture?: string
}

declare module './world' {
  interface World {
    microShops: MicroShop[]
    shopGoods: ShopGoods[]
    shareCodes: (ShareCodeRequest & { storeId: string; shareCode: string })[]
  }
}

export const seed: Seed = { microShops: () => [], shopGoods: () => [], shareCodes: () => [] }

export const findShop = (world: World, storeId: unknown) => world.microShops.find(shop => shop.storeId === storeId)

export const shopOf = (world: World, storeId: unknown) => findShop(world, storeId) ?? refuse('该店铺未开通农资微店')

export function openShop(world: World, storeId: string) {
  if (findShop(world, storeId)) return
  world.microShops.push({ id: `shop-${storeId}`, storeId, onlinePayState: ONLINE_PAY_OPEN })
  syncGoods(world, storeId)
}

/** Brings in what the catalogue has gained, and takes out what it has lost. */
export function syncGoods(world: World, storeId: string): ShopGoods[] {
  const smallest = catalogueOf(world, storeId).filter(goods => goods.packageLevel === 1)
  const isOwn = (goods: ShopGoods) => goods.storeId === storeId
  const own = smallest.map(
    ({ id, memberPrice }, index): ShopGoods =>
      world.shopGoods.find(goods => isOwn(goods) && goods.baseGoodsId === id) ?? {
        id: `shop-${storeId}/${id}`,
        storeId,
        baseGoodsId: id,
        isShelves: shelfStates.neverOn,
        syncTime: world.now(),
        version: 1,
        price: memberPrice ?? 0,
        stockQuantity: 0,
        goodsSort: index + 1,
        goodsExtendInfo: '',
        ...allWays,
      },
  )
  world.shopGoods = [...world.shopGoods.filter(goods => !isOwn(goods)), ...own]
  return own
}

const allWays = { isOnLinePay: true, isSigningPay: true, isStorePickup: true, isStoreDelivery: true }

/** What buyers see of a shop, in its seller's order. */
export const shelvedGoods = (world: World, storeId: string) =>
  syncGoods(world, storeId)
    .filter(goods => goods.isShelves === shelfStates.on)
    .sort((a, b) => a.goodsSort - b.goodsSort)

export const shopGoodsOf = (world: World, id: unknown) =>
  world.shopGoods.find(goods => goods.id === id) ?? refuse('商品不存在')

export function shelve(goods: ShopGoods, terms: Partial<ShopTerms>) {
  const next = { ...goods, ...terms }
  if (!Number.isInteger(next.stockQuantity) || next.stockQuantity < 0) refuse('库存量不正确')
  if (!(next.price >= 0)) refuse('微店售价不正确')
  if (!(next.isOnLinePay || next.isSigningPay) || !(next.isStorePickup || next.isStoreDelivery))
    refuse('请选择支付方式和配送方式')
  Object.assign(goods, terms, { isShelves: shelfStates.on, version: goods.version + 1 })
}

/** What the first of the shops has, and the chain has not. */
const [novelty] = readCatalogue('呋虫胺可溶粒剂|FCAKRLJ|1|杀虫剂|20 克|袋/盒*25|3.2|6|PD20161201|丰茂生物||飞虱')

/** Two stores of the head's county sell to their neighbours; the second takes cash only, and does not deliver. */
export const founding: Founding = world => {
  copyLevels(world, catalogueLevels(novelty, 8500), MEMBER_STORE)
  stockShop(world, MEMBER_STORE, {})
  stockShop(world, UNNAMED_MEMBER_STORE, { isOnLinePay: false, isStoreDelivery: false })
  shopOf(world, UNNAMED_MEMBER_STORE).onlinePayState = 0
}

function stockShop(world: World, storeId: string, ways: Partial<ShopTerms>) {
  openShop(world, storeId)
  for (const goods of syncGoods(world, storeId)) {
    const record = catalogueOf(world, storeId).find(({ id }) => id === goods.baseGoodsId)!
    if (record.isEnable || record.isLimit) continue
    shelve(goods, { stockQuantity: 200, ...ways })
    goods.picture = drawPicture(world, record)
  }
}

/** Stores a drawn stand-in for the photo of a goods; answers its address. */
function drawPicture(world: World, { id, goodsName, goodsType }: GoodsRecord) {
  const name = `shop/${id}.svg`
  const hue = (Number(goodsType) * 67 + goodsName.charCodeAt(0) * 7) % 360
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="300" viewBox="0 0 300 300">
<rect width="300" height="300" fill="hsl(${hue},40%,93%)"/><rect x="125" y="40" width="50" height="34" rx="5" fill="hsl(${hue},45%,30%)"/>
<rect x="80" y="70" width="140" height="190" rx="26" fill="hsl(${hue},45%,48%)"/><rect x="80" y="130" width="140" height="76" fill="#fff"/>
<text x="150" y="181" font-size="38" text-anchor="middle" fill="hsl(${hue},45%,25%)">${goodsName.slice(0, 3)}</text></svg>`
  world.objects.set(name, { type: 'image/svg+xml', body: Buffer.from(body) })
  return `/demo/bucket/${name}`
}
