/** What users have put into their carts at the shops around them, and where they have it sent. */
import type { CartSkuLine } from '../../src/nearby/cart/cartLines'
import { shelfStates } from '../../src/nearby/microShop/shelf'
import type { DeliveryAddressRecord } from '../../src/nearby/records'
import { refuse } from '../refuse'
import { yuan } from './amounts'
import { levelsOf } from './goods'
import { type ShopGoods, shopGoodsOf } from './microShops'
import type { User } from './users'
import type { Seed, World } from './world'

/**
 * A user has one line for each SKU, since `saveCartLine` changes a known line instead of adding
 * another.
 */
export interface ShopCartLine {
  id: string
  storeId: string
  userId: string
  goodsId: string
  skuId: string
  /**
   * Counted in packages of the SKU's level, not in base units.
   */
  quantity: number
  /**
   * 1 is paid online, 2 on signing; `checkOffered` refuses other values.
   */
  goodsPayType: number
  /**
   * 1 is picked up at the store, 2 is delivered by it.
   */
  goodsDeliveryType: number
}

declare module './world' {
  interface World {
    shopCartLines: ShopCartLine[]
    deliveryAddresses: DeliveryAddressRecord[]
  }
}

export const seed: Seed = { shopCartLines: () => [], deliveryAddresses: () => [] }

/** A SKU for each package level. */
export const skusOf = (world: World, goods: ShopGoods) =>
  levelsOf(world, goods.baseGoodsId).map(level => ({
    id: `${goods.storeId}/${level.id}`,
    goods,
    level,
    salePrice: yuan(goods.price * level.baseGoodsCount),
    version: String(goods.version),
  }))

/**
 * Both ids are needed: a SKU id is made of the shop and the package level and does not name the
 * shop's goods.
 */
type Wanted = Pick<ShopCartLine, 'goodsId' | 'skuId'>

/**
 * SKUs are not stored but worked out at each call, so price and level are the present ones. The
 * result is undefined if the goods are gone or the SKU is not one of theirs.
 */
export const findSku = (world: World, { goodsId, skuId }: Wanted) =>
  world.shopGoods
    .filter(({ id }) => id === goodsId)
    .flatMap(goods => skusOf(world, goods))
    .find(({ id }) => id === skuId)

export const skuOf = (world: World, line: Wanted) => findSku(world, line) ?? refuse('商品规格不存在')

/**
 * Lines whose SKU can no longer be found are hidden here but stay in `world.shopCartLines`.
 */
export const cartOf = (world: World, user: User, storeId: unknown) =>
  world.shopCartLines.filter(line => line.userId === user.id && line.storeId === storeId && findSku(world, line))

type Offer = Wanted & Pick<CartSkuLine, 'quantity' | 'goodsPayType' | 'goodsDeliveryType'>

/** Refuses lines that their shop does not offer so, or has too little for. */
export function checkOffered(world: World, lines: Offer[]) {
  for (const line of lines) {
    const { goods, level } = skuOf(world, line)
    const pays = { 1: goods.isOnLinePay, 2: goods.isSigningPay }[String(line.goodsPayType)]
    const delivers = { 1: goods.isStorePickup, 2: goods.isStoreDelivery }[String(line.goodsDeliveryType)]
    // All package levels draw on one stock, so the lines of the same goods are added up in base
    // units: 2 boxes of 12 and 3 single bottles want 27. A negative quantity would lower this sum,
    // but its own line is refused when its turn comes.
    const wanted = lines
      .filter(other => other.goodsId === goods.id)
      .reduce((sum, other) => sum + other.quantity * skuOf(world, other).level.baseGoodsCount, 0)
    if (goods.isShelves !== shelfStates.on) refuse(`${level.goodsName}已下架`)
    if (!pays || !delivers) refuse(`${level.goodsName}不支持该支付或配送方式`)
    if (!Number.isInteger(line.quantity) || line.quantity < 1) refuse('数量不正确')
    if (wanted > goods.stockQuantity) refuse(`${level.goodsName}库存不足`)
  }
}

/** Sets the total quantity of a SKU and its ways; 0 drops the line. */
export function saveCartLine(world: World, user: User, sent: Offer) {
  // The shop is taken from the goods, as `sent` does not name one.
  const { storeId } = shopGoodsOf(world, sent.goodsId)
  if (storeId === user.storeId) refuse('不能购买本店的商品')
  const cart = cartOf(world, user, storeId)
  const known = cart.find(({ skuId }) => skuId === sent.skuId)
  // This comes before `checkOffered`, so a line can be dropped even after its goods were taken off
  // the shelf. If there is no such line, the filter removes nothing.
  if (sent.quantity === 0) {
    world.shopCartLines = world.shopCartLines.filter(line => line !== known)
    return
  }
  // The sent quantity stands in for the known line's, which is left out so that it is not counted
  // twice. Other levels of the same goods go along because they share its stock.
  checkOffered(world, [sent, ...cart.filter(line => line !== known && line.goodsId === sent.goodsId)])
  const { goodsId, skuId, quantity } = sent
  const chosen = {
    quantity,
    goodsPayType: Number(sent.goodsPayType),
    goodsDeliveryType: Number(sent.goodsDeliveryType),
  }
  // A known line is changed in place and keeps its id.
  if (known) Object.assign(known, chosen)
  else world.shopCartLines.push({ id: world.newId('cart-'), storeId, userId: user.id, goodsId, skuId, ...chosen })
}

export const addressesOf = (world: World, user: User) =>
  world.deliveryAddresses.filter(address => address.userId === user.id)

/**
 * Another user's address is refused just like an unknown one.
 */
export const addressOf = (world: World, user: User, id: unknown) =>
  addressesOf(world, user).find(address => address.id === id) ?? refuse('收货地址不存在')

/** A user's first address is his default. */
export function addAddress(world: World, user: User, address: Omit<DeliveryAddressRecord, 'id' | 'userId'>) {
  if (!address.contacts || !address.phone || !address.regionId) refuse('收货地址不完整')
  // Has to be counted before the push, or the first address would already find itself. It is
  // spread in last and so overrides a default flag in `address`.
  const isDefault = addressesOf(world, user).length === 0
  world.deliveryAddresses.push({ ...address, id: world.newId('address-'), userId: user.id, isDefault })
}
