/*
 * Serves a store's goods: search, shelf state, least stock, editing and removal. One goods is a
 * group of records, one per package level, tied by baseGoodsId; levelsOf gathers the group,
 * smallest level first. Actions change these records in place, so later lists show the change
 * without a saving step. Edit works on the group as a whole, while GoodsShelves and Del touch a
 * single level.
 */
import type { editRequest } from '../../src/goods/editor/editor'
import type { GoodsListQuery, GoodsRecord } from '../../src/goods/records'
import type { CatalogueLevel } from '../../src/purchase/records'
import { type Action, ok, only, page } from '../erp'
import { registeredUses } from '../ledger/crops'
import { catalogueOf, describeLevels, goodsById, levelsOf } from '../ledger/goods'
import { boundSuppliers } from '../ledger/market'
import { stockOf } from '../ledger/stock'
import { refuse } from '../refuse'
import { goodsInfo, goodsRow, isFound } from './answers/goods'
import { copiedGoods } from './answers/market'

export const List: Action<GoodsListQuery> = ({ world, user, body }) => {
  const { isShelves, storeId } = body
  // The storeId of the body narrows only the stock; the catalogue searched is that of the user's
  // store. One level with stock there is enough.
  const lies = (goods: GoodsRecord) =>
    levelsOf(world, goods.id).some(level => stockOf(world, level.id, { storeId: storeId ?? '' }) > 0)
  // Each goods gives one row, carried by its smallest level, yet a search hit on any level brings
  // it in. isShelves is a text: 'true' asks for state 1, another text for the rest, and an empty
  // one turns the test off. The stock test stands last, so it runs only for goods that passed the
  // others.
  const rows = catalogueOf(world, user.storeId).filter(
    goods =>
      goods.packageLevel === 1 &&
      levelsOf(world, goods.id).some(level => isFound(level, body)) &&
      (!isShelves || (goods.state === 1) === (isShelves === 'true')) &&
      (!body.isZeroPriceGoods || goods.isZeroPriceGoods) &&
      (!storeId || lies(goods)),
  )
  return page(
    rows.map(goods => goodsRow(world, goods)),
    body,
  )
}

/** Every level of every goods, with its stock in all warehouses. */
export const AllGoodsApp: Action = ({ world, user: { storeId } }) =>
  ok(
    catalogueOf(world, storeId).map(
      (goods): CatalogueLevel => ({
        ...only(
          goods,
          'id',
          'baseGoodsId',
          'packageLevel',
          'packageUnit',
          'specifications',
          'specPackage',
          'specMetering',
        ),
        ...only(goods, 'firstLetter', 'goodsCode', 'goodsQrCode', 'goodsGuidCode', 'goodsClassLabel'),
        ...only(goods, 'costPrice', 'minImgUrl', 'isLimit', 'isEnable', 'isZeroPriceGoods'),
        goodName: goods.goodsName,
        goodsCodeType: goods.goodsType,
        productSType: goods.goodsCategoryName,
        registerID: goods.registerNumber,
        goodsQuantity: stockOf(world, goods.id, { storeId }),
        unit: goods.packageUnit,
        maxUnit: levelsOf(world, goods.baseGoodsId)[1]?.packageUnit,
      }),
    ),
  )

/** The smallest levels on the shelf, as the choices of a filter. */
export const AllGoodsNew: Action = ({ world, user, body }) =>
  ok(
    catalogueOf(world, user.storeId)
      .filter(
        goods => goods.packageLevel === 1 && goods.state === 1 && (!body.isZeroPriceGoods || goods.isZeroPriceGoods),
      )
      .map(goods => ({
        id: goods.id,
        goodName: goods.goodsName,
        specPackageStr: `${goods.specMetering}${goods.specUnit}`,
        maxUnit: goods.packageUnit,
      })),
  )

export const Info: Action = ({ world, query }) => ok(goodsInfo(world, goodsById(world, query.get('id') ?? '')))

export const GetGoodsStateInfoById = Info

export const GetGoodsClassLabel: Action = ({ world, user }) => {
  const tags = catalogueOf(world, user.storeId).filter(goods => goods.goodsClassLabel && goods.packageLevel === 1)
  // The Map keeps one goods per pair of category and label, so ten goods with the same pair give
  // one choice, while a label used in two categories appears twice.
  const pairs = new Map(tags.map(goods => [`${goods.goodsCategoryName} ${goods.goodsClassLabel}`, goods]))
  return ok([...pairs.values()].map(goods => ({ value: goods.goodsCategoryName, label: goods.goodsClassLabel })))
}

export const MinPackUnit: Action = ({ world, user }) =>
  ok(
    [...new Set(catalogueOf(world, user.storeId).map(goods => goods.packageUnit))].map(unit => ({
      label: unit,
      value: unit,
    })),
  )

export const GetGoodsBarCode: Action = ({ world }) => ok(world.newId('20260'))

export const GoodsShelves: Action = ({ world, body }) => {
  // State 1 is on the shelf and 2 is off it. The other levels of the goods keep their state.
  goodsById(world, body.id).state = body.shelves ? 1 : 2
  return ok()
}

/** Every level without stock goes off the shelf, or back onto it. */
const shelveEmpty =
  (state: number): Action =>
  ({ world, user }) => {
    // Each level is judged by itself: an empty box goes off the shelf while the bottle of the same
    // goods, still in stock, stays.
    for (const goods of catalogueOf(world, user.storeId)) if (stockOf(world, goods.id, user) === 0) goods.state = state
    return ok()
  }
export const GoodsShelvesAll = shelveEmpty(2)
export const GoodsShelvesSJALL = shelveEmpty(1)

export const SetupZeroPriceGoods: Action = ({ world, body }) => {
  // List and AllGoodsNew test the mark on the smallest level and AllGoodsApp sends out each
  // level's own, so the levels must agree.
  for (const level of levelsOf(world, body.id)) level.isZeroPriceGoods = body.isZeroPriceGoods
  return ok()
}

/** Takes away the largest level, and its stock with it; the last one is the goods. */
export const Del: Action = ({ world, user, query }) => {
  const goods = goodsById(world, query.get('id') ?? '')
  // Levels go from the top down. With bottle, box and carton, a call for the box is refused until
  // the carton is gone.
  if (levelsOf(world, goods.baseGoodsId).pop() !== goods) refuse('只能删除商品的最大级单位')
  catalogueOf(world, user.storeId).splice(catalogueOf(world, user.storeId).indexOf(goods), 1)
  // The record moves to formerGoods, while its least stock and its batches are dropped.
  world.formerGoods.push(goods)
  world.minNumbers.delete(goods.id)
  world.batches = world.batches.filter(batch => batch.goodsId !== goods.id)
  return ok()
}

/** What the levels of a goods hold each by itself; a form sends amounts as the texts of its fields. */
const packingNumbers = ['specBigQuantity', 'packageLevel', 'baseGoodsCount'] as const
const priceNumbers = [
  'costPrice',
  'deposit',
  'retailPrice',
  'memberPrice',
  'memberDiscount',
  'tradePrice',
  'tradeDiscount',
] as const

export const Edit: Action<ReturnType<typeof editRequest>> = ({ world, user, body }) => {
  const { diffFields, ...goods } = body
  // The first row must name a level that exists: it leads to the group, and new levels are copied
  // from its record.
  const first = goodsById(world, diffFields?.[0]?.id ?? refuse('商品至少需要一个包装单位'))
  if (!goods.goodsName) refuse('请填写商标名')
  // Amounts may be texts, and > compares them as numbers. A missing or unreadable count becomes
  // NaN, fails the comparison and so is refused; a specBigQuantity of '1.5' is refused as not
  // whole.
  if (
    diffFields.some(
      level => !level.packageUnit || !(level.baseGoodsCount > 0) || !Number.isInteger(Number(level.specBigQuantity)),
    )
  )
    refuse('包装单位或换算数量不正确')
  // Levels that the form does not mention are not removed, so their units count in the search for
  // doubles. With a kept bottle and a new row that is also a bottle, indexOf gives 0 at index 1,
  // and the form is refused before anything is changed.
  const kept = levelsOf(world, first.baseGoodsId).filter(({ id }) => diffFields.every(level => level.id !== id))
  const units = [...kept, ...diffFields].map(level => level.packageUnit)
  const twice = units.find((unit, index) => units.indexOf(unit) !== index)
  if (twice) refuse(`该商品已有包装单位“${twice}”`)
  for (const fields of diffFields) {
    const known = fields.id ? goodsById(world, fields.id) : undefined
    // A row without an id becomes a new level, copied from the first one. That row has already
    // been handled by then, so the copy starts from its new values; the codes are cleared because
    // they belong to one package.
    const level: GoodsRecord = known ?? { ...first, id: world.newId(), goodsCode: '', goodsQrCode: null, state: 1 }
    level.packageUnit = fields.packageUnit
    level.isGoodsProfit = fields.isGoodsProfit
    // Only the owner changes the prices of a level that stands.
    const names = known && !user.isAdmin ? packingNumbers : [...packingNumbers, ...priceNumbers]
    // An absent field keeps its value; without the test, Number(undefined) would store NaN.
    for (const name of names) if (fields[name] !== undefined) level[name] = Number(fields[name])
    // The catalogue receives a copy, so this has to wait until the numbers are filled in: later
    // changes to level would not reach it.
    if (!known) catalogueOf(world, user.storeId).push({ ...level, costPriceDynamic: level.costPrice })
  }
  // Gathered again so that the levels just added get the common fields too.
  const levels = levelsOf(world, first.baseGoodsId)
  for (const level of levels) {
    for (const [name, value] of Object.entries(goods)) {
      // The form leaves these blank; what the goods base knew of the goods stays.
      const isUnknown = value === '' && ['totalContent', 'toxicity', 'dosage', 'guidCode'].includes(name)
      // Larger packages carry labels of their own.
      const isForeign = level !== levels[0] && ['goodsCode', 'goodsQrCode'].includes(name)
      // maxImgUrlStr is left out because it is worked out from maxImgUrl below.
      if (!isUnknown && !isForeign && name !== 'maxImgUrlStr') Object.assign(level, { [name]: value })
    }
    // Has to follow the loop, which copied the form's values as they came; the lines from here on
    // replace some of them with a number, a boolean and image addresses.
    level.specMetering = Number(goods.specMetering)
    if (goods.isBiologyPesticideType) level.isBiologyPesticideType = goods.isBiologyPesticideType === 'true'
    level.maxImgUrlStr = goods.maxImgUrl ? `/demo/bucket/erp/${goods.maxImgUrl}` : null
    level.minImgUrl = level.maxImgUrlStr
  }
  // Comes last, when the units, amounts and common fields of all levels are in place.
  describeLevels(levels)
  return ok()
}

export { GoodsPurchase, GoodsReturn, GoodsSale, GoodsSaleReturn } from './answers/tradeRecords'

/** The smallest stock of every goods, and of one. */
export const SetupGoodsMinNumber: Action = ({ world, user, query }) => {
  // One number for every level in the catalogue; it replaces those set singly by
  // EditGoodsMinNumber.
  for (const goods of catalogueOf(world, user.storeId)) world.minNumbers.set(goods.id, Number(query.get('minNumber')))
  return ok()
}
export const EditGoodsMinNumber: Action = ({ world, query }) => {
  world.minNumbers.set(goodsById(world, query.get('id') ?? '').id, Number(query.get('minNumber')))
  return ok()
}

/** The crops that a pesticide is registered for. */
export const GetGoodsInfoByRegisterNumber: Action = ({ world, query }) =>
  ok(null, { dataExtend: registeredUses(world.goods, query.get('registerNumber')) })

/** Every package level that is on the shelf, for the goods of a dosing formula. */
export const GoodsList: Action = ({ world, user }) =>
  ok(
    catalogueOf(world, user.storeId)
      .filter(goods => goods.state === 1)
      .map(({ id, goodsName, specPackage }) => ({
        goodsId: id,
        commonGoodsId: `common-${id}`,
        goodsName,
        specPackage,
      })),
  )

/** An own goods, or one of a bound supplier. The id comes in the body or in the address. */
export const GetOnelineGoodsInfoById: Action = call => {
  const { world, user, body, query } = call
  const id = query.get('id') ?? body.id
  // The own store stands first, so it wins if an id occurs in several catalogues.
  const stores = [user.storeId, ...boundSuppliers(world, user.storeId).map(({ boundStore }) => boundStore!.id)]
  // The search also limits what can be shown: goods of a store that is neither the user's own nor
  // a bound supplier are refused like an unknown id.
  const ownerId = stores.find(storeId => catalogueOf(world, storeId).some(goods => goods.id === id))
  return ok(copiedGoods(call, ownerId ?? refuse('商品不存在'), id))
}
