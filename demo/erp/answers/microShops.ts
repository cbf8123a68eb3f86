/** The shapes in which the servers tell of the micro-shops and their goods. */

import type { GoodsRecord } from '../../../src/goods/records'
import type {
  LocalGoodsCandidate,
  MicroShopGoods,
  PeripheralCartLine,
  PeripheralGoods,
  PeripheralGoodsDetail,
  PeripheralOrderRecord,
  PeripheralStoreEntry,
} from '../../../src/nearby/records'
import { only } from '../../erp'
import { escaped } from '../../http'
import { bookedGoods, levelsOf } from '../../ledger/goods'
import { tradingStore } from '../../ledger/market'
import type { ShopGoods } from '../../ledger/microShops'
import { type ShopCartLine, skuOf, skusOf } from '../../ledger/shopCarts'
import type { ShopOrder } from '../../ledger/shopOrders'
import { stockOf } from '../../ledger/stock'
import { profileOf } from '../../ledger/storeProfiles'
import type { World } from '../../ledger/world'

const ways = (goods: ShopGoods) => only(goods, 'isOnLinePay', 'isSigningPay', 'isStorePickup', 'isStoreDelivery')

/** Only what is registered has any. */
const displayInformation = ({ goodsName, registerNumber, manufacturerName }: GoodsRecord) =>
  registerNumber
    ? `<h3>${escaped(goodsName)}</h3><p>${escaped(manufacturerName)}生产，登记证号 <b>${escaped(registerNumber)}</b>。</p><p>请按标签使用，存放于阴凉干燥处。</p>`
    : null

export function sellerOf(world: World, storeId: string): PeripheralStoreEntry {
  const store = tradingStore(world, storeId)
  const { provinceName, cityName, countyName, address } = profileOf(world, store)
  // A part of the region that is missing leaves its place empty between the slashes. The address
  // of the platform's entry is used only where the profile has none.
  return {
    storeId,
    storeName: store.storeName,
    regionName: [provinceName, cityName, countyName].join('/'),
    address: address ?? world.platformStores.find(({ id }) => id === storeId)?.address,
  }
}

export function offeredGoods(world: World, goods: ShopGoods): PeripheralGoods {
  const record = bookedGoods(world, goods.baseGoodsId)
  // Name and type come from the booked goods, price and ways of trading from the shop's own entry.
  // The shop's picture goes before that of the goods.
  return {
    id: goods.id,
    ...only(record, 'goodsName', 'goodsType', 'specPackage'),
    ...ways(goods),
    showSalePrice: goods.price,
    goodsImages: goods.picture ?? record.maxImgUrlStr,
  }
}

export function offeredDetail(world: World, goods: ShopGoods): PeripheralGoodsDetail {
  const record = bookedGoods(world, goods.baseGoodsId)
  // All levels draw on one stock counted in base units, and only whole packages are offered: 25
  // units make 2 boxes of 10. The quantities therefore overlap and must not be added up. The goods
  // version is turned into text here, while the version of a sku is passed on as skusOf gives it.
  return {
    ...offeredGoods(world, goods),
    goodsVersionString: String(goods.version),
    skuList: skusOf(world, goods).map(({ id, level, salePrice, version }) => ({
      id,
      skuVersionString: version,
      skuName: level.specPackage,
      salePrice,
      stockQuantity: Math.floor(goods.stockQuantity / level.baseGoodsCount),
    })),
    specifications: record.specMetering,
    unit: record.specUnit,
    packageUnit: record.packageUnit,
    validityDate: record.expirationDays,
    classificationTag: record.goodsClassLabel,
    registration: record.registerNumber,
    licensedEnterprise: record.manufacturerName,
    licensedCode: record.productionLicense,
    productCode: record.permitId,
    goodsExtendInfo: goods.goodsExtendInfo,
    goodsBaseInfo: displayInformation(record),
  }
}

/** Price and versions are those of now, whatever they were when it was saved. */
export function cartLine(world: World, line: ShopCartLine): PeripheralCartLine {
  const { level, salePrice, version } = skuOf(world, line)
  // The saved line is spread first so that the values just looked up replace those stored under
  // the same names. Moved to the end, it would bring back the old ones.
  return {
    ...line,
    ...only(level, 'goodsName', 'goodsType', 'packageUnit'),
    skuName: level.specPackage,
    salePrice,
    goodsVersionString: version,
    skuVersionString: version,
  }
}

/**
 * The user's id, and levelId and taken of each line, are taken off before the order goes out.
 * Everything else passes, so a field added to ShopOrder is sent too unless it is named here.
 */
export const orderRecord = ({ userId, orderDetials, ...order }: ShopOrder): PeripheralOrderRecord => ({
  ...order,
  orderDetials: orderDetials.map(({ levelId, taken, ...line }) => line),
})

/**
 * The levels are not filtered, so otherPackages holds the smallest one as well.
 */
export const candidate = (world: World, level: GoodsRecord): LocalGoodsCandidate => ({
  ...only(level, 'baseGoodsId', 'goodsName', 'specPackage', 'packageUnit'),
  otherPackages: levelsOf(world, level.baseGoodsId).map(other => only(other, 'id', 'packageUnit')),
  qrCode: level.goodsQrCode,
})

export function ownShopGoods(world: World, goods: ShopGoods): MicroShopGoods {
  const record = bookedGoods(world, goods.baseGoodsId)
  // Null without a register number, which is also what makes isUpGoodsInfo false below.
  const goodsBaseInfo = displayInformation(record)
  // Two stocks stand side by side: stockQuantity is the shop's own figure, erpStockQuantity what
  // the store has booked for the base goods. The price told here as memberPrice is the one that
  // offeredGoods calls showSalePrice. Without a picture of its own the entry falls back to the
  // small image, where offeredGoods takes the large one.
  return {
    ...only(goods, 'id', 'baseGoodsId', 'stockQuantity', 'goodsSort', 'isShelves', 'syncTime', 'goodsExtendInfo'),
    ...only(record, 'goodsName', 'specifications'),
    ...ways(goods),
    minImgUrl: goods.picture ?? record.minImgUrl,
    memberPrice: goods.price,
    erpStockQuantity: stockOf(world, record.id, { storeId: goods.storeId }),
    isUpGoodsInfo: goodsBaseInfo !== null,
    goodsBaseInfo,
  }
}
