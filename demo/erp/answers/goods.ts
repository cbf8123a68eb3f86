/** The shapes in which the servers tell of a goods. */
import { classLabel } from '../../../src/goods/list/filters'
import type { GoodsRecord } from '../../../src/goods/records'
import { only } from '../../erp'
import { isOnLabel } from '../../ledger/codes'
import { levelsOf } from '../../ledger/goods'
import type { World } from '../../ledger/world'

/** What all levels of a goods have in common. */
const description = (goods: GoodsRecord) => ({
  ...only(goods, 'goodsName', 'goodsCode', 'goodsQrCode', 'specMetering', 'specUnit', 'expirationDays', 'isScore'),
  ...only(goods, 'goodsType', 'goodsCategoryCode', 'goodsCategoryName', 'goodsClassLabel', 'plantID', 'plantName'),
  ...only(goods, 'registerNumber', 'registerName', 'manufacturerId', 'manufacturerName', 'permitId'),
  ...only(goods, 'productionLicense', 'isBiologyPesticideType', 'biologyPesticideType', 'maxImgUrl', 'maxImgUrlStr'),
})

const level = (goods: GoodsRecord) => ({
  ...only(goods, 'id', 'packageLevel', 'packageUnit', 'specBigQuantity', 'baseGoodsCount', 'convertScale'),
  ...only(goods, 'specPackage', 'costPrice', 'retailPrice', 'memberPrice', 'tradePrice', 'state', 'isGoodsProfit'),
})

/** The whole record of one level. */
export const goodsRecord = (goods: GoodsRecord) => ({
  ...description(goods),
  ...level(goods),
  ...only(goods, 'baseGoodsId', 'firstLetter', 'goodsGuidCode', 'specifications', 'minImgUrl'),
  ...only(goods, 'costPriceDynamic', 'memberDiscount', 'tradeDiscount', 'deposit'),
  ...only(goods, 'isLimit', 'isEnable', 'isDesignated', 'isZeroPriceGoods', 'totalContent', 'toxicity', 'dosage'),
})

/** A goods as lists carry it: the smallest level with the higher ones in `children`. */
export const goodsRow = (world: World, smallest: GoodsRecord) => ({
  ...goodsRecord(smallest),
  goodsTypeName: classLabel(smallest.goodsType),
  children: levelsOf(world, smallest.id).slice(1).map(goodsRecord),
})

/** The goods as a whole, which has no id of its own, with an entry for every level in `diffFields`. */
export const goodsInfo = (world: World, smallest: GoodsRecord) => ({
  ...description(smallest),
  manufacturerNameStr: smallest.manufacturerName && `生产商：${smallest.manufacturerName}`,
  diffFields: levelsOf(world, smallest.id).map(level),
})

/** What the stock lists tell of a level beside its stock. */
export const stockedGoods = (goods: GoodsRecord) => ({
  ...only(goods, 'baseGoodsId', 'packageLevel', 'packageUnit', 'specifications', 'baseGoodsCount', 'goodsName'),
  ...only(goods, 'goodsType', 'goodsCategoryCode', 'goodsCategoryName', 'goodsClassLabel', 'registerNumber'),
  ...only(goods, 'costPrice', 'minImgUrl', 'isLimit', 'isEnable', 'isZeroPriceGoods'),
  maxImgUrl: goods.maxImgUrlStr,
  goodsTypeName: classLabel(goods.goodsType),
})

interface Search {
  goodsName?: string
  goodsType?: string | number
  goodsCategoryCode?: string | null
  goodsClassLabel?: string | null
}

/** Whether a list that is asked so has the goods. The scanned text of its label finds it too. */
export function isFound(goods: GoodsRecord, { goodsName = '', goodsType, goodsCategoryCode, goodsClassLabel }: Search) {
  const text = goodsName.toLowerCase()
  return (
    ([goods.goodsName, goods.firstLetter, goods.goodsCode, goods.goodsQrCode].some(known =>
      known?.toLowerCase().includes(text),
    ) ||
      isOnLabel(goods, goodsName)) &&
    (!goodsType || String(goods.goodsType) === String(goodsType)) &&
    (!goodsCategoryCode || goods.goodsCategoryCode === goodsCategoryCode) &&
    (!goodsClassLabel || goods.goodsClassLabel === goodsClassLabel)
  )
}
