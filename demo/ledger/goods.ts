/** The goods at every package level; a branch sells what its head store keeps. */
import type { GoodsAddBody } from '../../src/goods/creation/goodsAdd'
import type { GoodsRecord } from '../../src/goods/records'
import { refuse } from '../refuse'
import { catalogue, detailTypes } from './catalogue'
import type { Seed, World } from './world'

declare module './world' {
  interface World {
    /** The chain's catalogue. */
    goods: GoodsRecord[]
    /** Those of the market's other stores, by store. No id stands in two of them. */
    catalogues: Map<string, GoodsRecord[]>
    /** Deleted goods; documents and counts still name them. */
    formerGoods: GoodsRecord[]
    /** The store's comment on a goods, by the id of its smallest level. */
    goodsComments: Map<string, string>
  }
}

export const seed: Seed = {
  goods: () => catalogue.flatMap((row, index) => catalogueLevels(row, 1000 + index * 10)),
  catalogues: () => new Map(),
  formerGoods: () => [],
  goodsComments: () => new Map(),
}

export const catalogueOf = (world: World, storeId: string) => world.catalogues.get(storeId) ?? world.goods

const catalogueWith = (world: World, id: string) =>
  [world.goods, ...world.catalogues.values()].find(levels => levels.some(level => level.id === id)) ?? []

/** A level that the store's own catalogue holds. */
export const goodsOf = (world: World, storeId: string, id: unknown): GoodsRecord =>
  catalogueOf(world, storeId).find(goods => goods.id === id) ?? refuse('商品不存在')

/**
 * The same goods at the same level in a store's own catalogue. Either store may have renamed or repacked it, so it is
 * known by its bar code; one that carries another there is known by its name and package.
 */
export function twinIn(world: World, storeId: string, goods: GoodsRecord) {
  const theirs = catalogueOf(world, storeId)
  // Larger packages may have no code.
  const { goodsCode } = bookedGoods(world, goods.baseGoodsId)
  const coded = goodsCode && theirs.find(other => other.packageLevel === 1 && other.goodsCode === goodsCode)
  return theirs.find(other =>
    coded
      ? other.baseGoodsId === coded.id && other.packageLevel === goods.packageLevel
      : other.goodsName === goods.goodsName && other.specifications === goods.specifications,
  )
}

/** Puts the levels of another store's goods into a catalogue, without stock. */
export function copyLevels(world: World, levels: GoodsRecord[], storeId: string): GoodsRecord[] {
  const ownId = (id: string) => `${storeId}-${id}`
  const copies = levels.map(level => ({ ...level, id: ownId(level.id), baseGoodsId: ownId(level.baseGoodsId) }))
  catalogueOf(world, storeId).push(...copies)
  return copies
}

/** The levels of a goods, the smallest first. */
export const levelsOf = (world: World, baseGoodsId: string): GoodsRecord[] =>
  catalogueWith(world, baseGoodsId)
    .filter(goods => goods.baseGoodsId === baseGoodsId)
    .sort((a, b) => a.packageLevel - b.packageLevel)

/** A chain head sees the goods of a branch by ids such as "1000@store-2": what it does to them is done there. */
export function goodsById(world: World, id: string): GoodsRecord {
  const [levelId] = id.split('@')
  return catalogueWith(world, levelId).find(goods => goods.id === levelId) ?? refuse('商品不存在')
}

/** A goods of the past, whether it is still sold or not. */
export const bookedGoods = (world: World, id: string): GoodsRecord =>
  world.formerGoods.find(goods => goods.id === id) ?? goodsById(world, id)

/** The smallest levels that are on the shelf and may be sold to anybody. */
export const everydayGoods = (world: World) =>
  world.goods.filter(
    goods =>
      goods.packageLevel === 1 && goods.state === 1 && !goods.isEnable && !goods.isLimit && !goods.isZeroPriceGoods,
  )

/** A row of the catalogue as the records of its package levels. */
export function catalogueLevels(row: (typeof catalogue)[number], firstId: number): GoodsRecord[] {
  const units = row.levels.split('/').map(level => level.split('*'))
  const conversions = units.map(([, conversion]) => Number(conversion ?? 1))
  const counts = conversions.map((_, level) => conversions.slice(1, level + 1).reduce((all, one) => all * one, 1))
  const levels = units.map(([packageUnit], index): GoodsRecord => {
    const times = (price: number) => Math.round(price * counts[index] * 100) / 100
    const retailPrice = times(row.retail)
    return {
      id: String(firstId + index),
      baseGoodsId: String(firstId),
      packageLevel: index + 1,
      packageUnit,
      specBigQuantity: conversions[index],
      baseGoodsCount: counts[index],
      convertScale: 1,
      goodsName: row.name,
      firstLetter: row.initials,
      goodsCode: row.flags?.includes('noBarcode')
        ? ''
        : `69${String(firstId).padStart(6, '0')}${row.initials.length}${String(index).padStart(4, '0')}`,
      goodsQrCode: null,
      goodsGuidCode: `guid-${firstId + index}`,
      specMetering: row.content,
      specUnit: row.contentUnit,
      costPrice: times(row.cost),
      costPriceDynamic: times(row.cost),
      retailPrice,
      memberPrice: Math.round(retailPrice * 95) / 100,
      memberDiscount: 9.5,
      tradePrice: Math.round(retailPrice * 85) / 100,
      tradeDiscount: 8.5,
      deposit: 0,
      state: row.flags?.includes('offShelf') ? 2 : 1,
      isScore: true,
      isLimit: row.flags?.includes('restricted') ?? false,
      isEnable: row.flags?.includes('banned') ?? false,
      isDesignated: false,
      isZeroPriceGoods: false,
      registerNumber: row.registration ?? '',
      registerName: row.name,
      manufacturerId: `maker-${row.maker}`,
      manufacturerName: row.maker,
      goodsType: row.type,
      goodsCategoryCode: detailTypes.find(type => type.label === row.category)?.value,
      goodsCategoryName: row.category,
      goodsClassLabel: row.tag ?? '',
      maxImgUrl: null,
      maxImgUrlStr: null,
      minImgUrl: null,
      expirationDays: row.type === 3 ? 365 : 730,
    }
  })
  describeLevels(levels)
  return levels
}

/** Writes the content of each level as records show it: "20.00克/瓶" and "20.00克/瓶*20瓶/箱". */
export function describeLevels(levels: GoodsRecord[]) {
  const [{ specMetering, specUnit, packageUnit }] = levels
  const smallest = `${Number(specMetering).toFixed(2)}${specUnit}/${packageUnit}`
  levels.forEach((level, index) => {
    const conversion = index && `${level.specBigQuantity}${levels[index - 1].packageUnit}/${level.packageUnit}`
    level.specPackage = conversion ? `${smallest}*${conversion}` : smallest
    level.specifications = level.specPackage
  })
}

/** A goods with its levels and no stock; answers its id. The same id again is a repeat, and creates nothing. */
export function createGoods(world: World, storeId: string, { diffFields, guidCode, ...goods }: GoodsAddBody): string {
  const baseGoodsId = diffFields[0]?.goodsPrice.goodsId ?? refuse('商品至少需要一个包装单位')
  if (levelsOf(world, baseGoodsId).length > 0) return baseGoodsId
  if (new Set(diffFields.map(level => level.packageUnit)).size < diffFields.length) refuse('各级包装单位不能重复')
  const known = catalogueOf(world, storeId)
  if (goods.goodsCode && known.some(other => other.goodsCode === goods.goodsCode)) refuse('该条形码的商品已存在')
  const picture = goods.maxImgUrl && `/demo/bucket/erp/${goods.maxImgUrl}`
  const levels = diffFields.map(({ goodsPrice, number, ...level }, index): GoodsRecord => {
    const { id, goodsId, isEditGoodsPrice, ...prices } = goodsPrice
    return {
      ...goods,
      ...level,
      ...prices,
      // Larger packages carry labels of their own.
      ...(index === 0
        ? { id: baseGoodsId, goodsGuidCode: guidCode }
        : { id: world.newId(), goodsCode: '', goodsQrCode: null }),
      baseGoodsId,
      specMetering: Number(level.specMetering),
      costPriceDynamic: prices.costPrice,
      state: 1,
      maxImgUrlStr: picture,
      minImgUrl: picture,
    }
  })
  describeLevels(levels)
  known.push(...levels)
  return baseGoodsId
}

/** A goods as a store was shown it for copying, with the prices that were set for each level. */
export interface GoodsCopy extends Pick<GoodsRecord, 'maxImgUrl'> {
  goodsCode?: string | null
  diffFields: { id: string; goodsPrice: Record<string, number | string> }[]
}

/** Adds another store's goods to a catalogue; answers its id there. */
export function adoptGoods(world: World, storeId: string, { diffFields, maxImgUrl, goodsCode }: GoodsCopy): string {
  const levels = diffFields.map(({ id }) => goodsById(world, id)).sort((a, b) => a.packageLevel - b.packageLevel)
  if (levels.length === 0) refuse('商品至少需要一个包装单位')
  if (twinIn(world, storeId, levels[0])) refuse('该商品已存在')
  if (goodsCode && catalogueOf(world, storeId).some(other => other.goodsCode === goodsCode))
    refuse('该条形码的商品已存在')
  const picture = maxImgUrl ? `/demo/bucket/erp/${maxImgUrl}` : null
  const copies = copyLevels(world, levels, storeId)
  copies.forEach((copy, index) => {
    const { goodsPrice } = diffFields.find(({ id }) => id === levels[index].id)!
    for (const [name, amount] of Object.entries(goodsPrice)) Object.assign(copy, { [name]: Number(amount) })
    Object.assign(copy, { costPriceDynamic: copy.costPrice, maxImgUrl, maxImgUrlStr: picture, minImgUrl: picture })
  })
  copies[0].goodsCode = goodsCode
  return copies[0].id
}
