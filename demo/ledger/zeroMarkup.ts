/** The zero-markup programme: its crops and their goods, what members grow, and what they may buy for it. */
import type { MemberCropRecord } from '../../src/members/records'
import type { CropRequest } from '../../src/zeroMarkup/records'
import { refuse } from '../refuse'
import { sumOf, yuan } from './amounts'
import { readCatalogue } from './catalogue'
import { amountOf, bookDocument, cancelDocument, type TradeDocument } from './documents'
import { catalogueLevels } from './goods'
import { memberOf } from './members'
import { BRANCH, HEAD } from './stores'
import { suppliersOf } from './suppliers'
import { staffOf } from './users'
import { defaultWarehouse } from './warehouses'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

export interface Crop extends CropRequest {
  createTime: string
  /** The package levels that may be bought for it. */
  goodsIds: string[]
}

/** An area that a member has registered. It gives an allowance once the programme has a crop of that name. */
interface Planting {
  memberId: string
  cropName: string
  cropId?: string
  mu: number
  /** What he bought before the ledger begins. */
  usedBefore: number
}

declare module './world' {
  interface World {
    zeroPriceCrops: Crop[]
    plantings: Planting[]
  }
}

/** name | yuan a mu | harvests | classes | season */
const crops = `
水稻|30|2|粮食作物|谷物|03-20|10-30
油菜|60|1|经济作物|油料|09-15|11-30
茶叶|50|1|经济作物|茶|02-20|11-15
紫云英|20|1|绿肥作物|豆科绿肥|09-10|10-20`

const planting = (memberId: string, cropName: string, mu: number, usedBefore = 0) => ({
  memberId,
  cropName,
  mu,
  usedBefore,
})

export const seed: Seed = {
  zeroPriceCrops: ({ now }) =>
    crops
      .trim()
      .split('\n')
      .map((row, index): Crop => {
        const [cropName, onePrice, yearSomeCooked, bigType, smallType, from, to] = row.split('|')
        const year = now().slice(0, 4)
        return {
          ...{ cropName, onePrice, yearSomeCooked, bigType, smallType },
          id: `crop-${index + 1}`,
          oneUnit: '亩',
          plantStartDate: `${year}-${from}`,
          plantEndDate: `${year}-${to}`,
          state: cropName !== '紫云英',
          createTime: `${year}-01-01 09:00:00`,
          goodsIds: [],
        }
      }),
  plantings: ({ zeroPriceCrops }) =>
    [
      planting('m-1', '水稻', 12, 180),
      planting('m-1', '油菜', 5),
      planting('m-2', '水稻', 120),
      planting('m-2', '玉米', 8),
      // One of each kind that a rule asks about: a little left, used up, no area, out of use.
      planting('m-4', '水稻', 5, 200),
      planting('m-4', '油菜', 2, 120),
      planting('m-4', '茶叶', 0),
      planting('m-4', '紫云英', 3),
      planting('m-7', '水稻', 260, 4200),
      // Those who join in the past.
      planting('m-101', '水稻', 45),
      planting('m-103', '油菜', 80),
      planting('m-104', '茶叶', 60),
      planting('m-109', '茶叶', 150),
    ].map(area => ({ ...area, cropId: zeroPriceCrops.find(crop => crop.cropName === area.cropName)?.id })),
}

export const cropOf = (world: World, id: unknown): Crop =>
  world.zeroPriceCrops.find(crop => crop.id === id) ?? refuse('作物不存在')

/** Adds a crop or changes it; sent again under its id, it stays one. */
export function saveCrop(world: World, fields: CropRequest) {
  if (!fields.cropName) refuse('请填写作物名称')
  if (world.zeroPriceCrops.some(({ id, cropName }) => cropName === fields.cropName && id !== fields.id))
    refuse('该作物已存在')
  const known = world.zeroPriceCrops.find(({ id }) => id === fields.id)
  if (known) Object.assign(known, fields)
  else world.zeroPriceCrops.push({ ...fields, createTime: world.now(), goodsIds: [] })
  for (const area of world.plantings) if (area.cropName === fields.cropName) area.cropId = fields.id
}

/** The crop that a sale was made for; none for an ordinary one. */
export const soldCropId = ({ kind, request }: TradeDocument) =>
  kind === 'sale' ? (request as { zeroPriceCropId?: string | null } | undefined)?.zeroPriceCropId : undefined

/** What the buyer has paid for these lines and not given back. */
export const keptAmount = (lines: TradeDocument['lines']) =>
  sumOf(lines, line => yuan((line.amount - line.discount) * (1 - line.returned / line.count)))

/** It is counted at list prices, whatever this buyer paid. */
const usedAllowance = (lines: TradeDocument['lines']) =>
  sumOf(lines, line => (line.isGift ? 0 : yuan(line.listPrice * (line.count - line.returned))))

/** His crops in use. What is used follows from his sales, so a cancellation or a return gives it back. */
export const memberCropsOf = (world: World, memberId: string): MemberCropRecord[] =>
  world.plantings
    .filter(area => area.memberId === memberId)
    .flatMap(({ cropId, mu, usedBefore }) => {
      const crop = world.zeroPriceCrops.find(({ id, state }) => id === cropId && state)
      if (!crop) return []
      const sales = world.documents.filter(
        sale => sale.partnerId === memberId && sale.state !== 'cancelled' && soldCropId(sale) === cropId,
      )
      return {
        id: crop.id,
        cropName: crop.cropName,
        plantingArea_Mu: mu,
        plantingArea_Money: yuan(mu * Number(crop.onePrice) * (Number(crop.yearSomeCooked) || 1)),
        plantingArea_UseMoney: yuan(usedBefore + sumOf(sales, sale => usedAllowance(sale.lines))),
      }
    })

export function checkAllowance(world: World, memberId: string, cropId: unknown, total: number) {
  const crop = memberCropsOf(world, memberId).find(({ id }) => id === cropId) ?? refuse('该会员没有作物信息')
  if (total > yuan(Number(crop.plantingArea_Money) - Number(crop.plantingArea_UseMoney))) refuse('超出作物限额')
}

/** The goods that the programme begins with, and behind each the crops that it is bound to. */
const programmeGoods = readCatalogue(`
稻瘟灵乳油|DWLRY|1|杀菌剂|200 毫升|瓶/箱*20/件*5|10|10|PD20081031|北田农化||水稻
吡蚜酮水分散粒剂|BYTSFSLJ|1|杀虫剂|20 克|袋/盒*25|4|4|PD20121032|丰茂生物||蚜虫
配方肥20-8-12|PFF20812|4|复合肥|25 千克|袋|60|60|浙农肥2021准字0008|沃土肥料||大量元素
`)
const boundTo = [['水稻'], ['水稻', '油菜', '茶叶'], ['油菜', '茶叶']]

/** The head store takes these goods in and binds them; both stores buy a first stock. */
export function openProgramme(world: World) {
  const levels = programmeGoods.flatMap((row, index) => {
    const own = catalogueLevels(row, 3000 + index * 10)
    for (const crop of world.zeroPriceCrops)
      if (boundTo[index].includes(crop.cropName)) crop.goodsIds.push(...own.map(({ id }) => id))
    return own.map(level => {
      const price = level.costPrice ?? 0
      return {
        ...level,
        memberPrice: price,
        tradePrice: price,
        memberDiscount: 10,
        tradeDiscount: 10,
        isZeroPriceGoods: true,
      }
    })
  })
  world.goods.push(...levels)
  for (const storeId of [HEAD, BRANCH]) {
    const wareHouseId = defaultWarehouse(world, storeId).id
    bookDocument(world, staffOf(world, storeId)[0], {
      kind: 'purchase',
      partner: suppliersOf(world, storeId)[0],
      lines: levels
        .filter(level => level.packageLevel < 3)
        .map(level => ({
          goodsId: level.id,
          wareHouseId,
          count: level.packageLevel === 1 ? 120 : 5,
          price: level.tradePrice,
        })),
    })
  }
}

/** One of the larger growers buys every third day, but not today. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  if (daysAgo === PAST_DAYS - 1) at(7, () => openProgramme(world))
  if (daysAgo % 3 !== 1) return
  at(dice.hour(), () => {
    const growers = world.members.filter(({ id }) => world.plantings.some(area => area.memberId === id && area.mu > 20))
    const { id, storeId } = dice.one(growers)
    const crop = cropOf(world, memberCropsOf(world, id)[0].id)
    const offered = world.goods.filter(goods => goods.packageLevel === 1 && crop.goodsIds.includes(goods.id))
    const wareHouseId = defaultWarehouse(world, storeId).id
    const lines = dice
      .some(offered, dice.between(1, 2))
      .map(goods => ({ goodsId: goods.id, wareHouseId, count: dice.between(2, 6), price: goods.retailPrice ?? 0 }))
    checkAllowance(world, id, crop.id, amountOf(lines))
    const [owner] = staffOf(world, storeId)
    const partner = memberOf(world, storeId, id)
    const sale = bookDocument(world, owner, {
      kind: 'sale',
      channel: 'retail',
      partner,
      lines,
      request: { zeroPriceCropId: crop.id, saleGoods: [] },
    })
    if (daysAgo === 13) cancelDocument(world, owner, sale)
  })
}
