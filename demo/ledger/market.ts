/**
 * The stores of the platform that trade with the chain online. Each keeps books in this world, as the chain does: an
 * owner who signs in, a warehouse, a catalogue of its own, and a record for every store that it is bound to.
 */
import type { GoodsRecord } from '../../src/goods/records'
import { DIRECT_LINK, LINKED } from '../../src/suppliers/records'
import { refuse } from '../refuse'
import { yuan } from './amounts'
import { readCatalogue } from './catalogue'
import { shelfOf } from './distributors'
import { catalogueLevels, catalogueOf, copyLevels, levelsOf } from './goods'
import { farmer, type Member, membersOf } from './members'
import { platformStoreOf } from './platform'
import { newLot, putStock } from './stock'
import { BRANCH, HEAD, type Store } from './stores'
import { newSupplier, type Supplier, suppliersOf } from './suppliers'
import type { Founding, World } from './world'

export const WHOLESALER = 'p-1'
export const DIRECT_SUPPLIER = 'p-3'
export const MEMBER_STORE = 'p-6'
/** Its owner has given no real name. */
export const UNNAMED_MEMBER_STORE = 'p-7'

export const founding: Founding = world => {
  openWholesaler(world, WHOLESALER, '批发商：接春生农资店和分店的要货')
  openWholesaler(world, DIRECT_SUPPLIER, '直联供应商')
  openRetailer(world, MEMBER_STORE, '会员店：接春生农资店的配货；开着农资微店')
  openRetailer(world, UNNAMED_MEMBER_STORE)
  for (const buyerId of [MEMBER_STORE, BRANCH, UNNAMED_MEMBER_STORE]) bindTrade(world, HEAD, buyerId)
  for (const buyerId of [HEAD, BRANCH]) bindTrade(world, WHOLESALER, buyerId)
  bindTrade(world, DIRECT_SUPPLIER, HEAD)
  showForeignPicture(world)
  Object.assign(memberFor(world, HEAD, UNNAMED_MEMBER_STORE), { idCard: '', card: {}, isInfoCompleted: false })
}

export const tradingStore = (world: World, id: unknown): Store =>
  world.stores.find(store => store.id === id) ?? refuse('店铺不存在')

const keepsBooks = (world: World, id?: string) => world.stores.some(store => store.id === id)

/** A store's records of the stores that it trades with online. */
export const boundMembers = (world: World, storeId: string) =>
  membersOf(world, storeId).filter(member => keepsBooks(world, member.boundStore?.id))
export const boundSuppliers = (world: World, storeId: string) =>
  suppliersOf(world, storeId).filter(supplier => keepsBooks(world, supplier.boundStore?.id))

/** The record that stands for a buyer in the seller's books, and for the seller in the buyer's. */
export const memberFor = (world: World, sellerId: string, buyerId: unknown): Member =>
  boundMembers(world, sellerId).find(member => member.boundStore?.id === buyerId) ?? refuse('对方不是本店绑定的会员')
export const supplierFor = (world: World, buyerId: string, sellerId: unknown): Supplier =>
  boundSuppliers(world, buyerId).find(supplier => supplier.boundStore?.id === sellerId) ??
  refuse('对方不是本店绑定的供应商')

export function headOf(world: World, storeId: string) {
  const { headStoreId, franchisorId } = tradingStore(world, storeId)
  return headStoreId ?? franchisorId
}

export const isBranchOf = (world: World, headId: string, storeId: string) => headOf(world, storeId) === headId

/** A branch pays what the goods cost its head, any other store the member price. */
export const priceFor = (world: World, sellerId: string, buyerId: string, goods: GoodsRecord) =>
  (isBranchOf(world, sellerId, buyerId) ? goods.costPrice : goods.memberPrice) ?? 0

/** Gives each of two stores the record of the other that it lacks. */
export function bindTrade(world: World, sellerId: string, buyerId: string) {
  const [seller, buyer] = [tradingStore(world, sellerId), tradingStore(world, buyerId)]
  const named = ({ id, storeName }: Store) => ({ id, name: storeName })
  if (!boundMembers(world, sellerId).some(member => member.boundStore?.id === buyerId)) {
    world.members.push(
      farmer(`m-${buyerId}-of-${sellerId}`, buyer.storeName, '', {
        storeId: sellerId,
        number: String(90001 + boundMembers(world, sellerId).length),
        phone: buyer.contactInformation,
        boundStore: named(buyer),
      }),
    )
  }
  if (!boundSuppliers(world, buyerId).some(supplier => supplier.boundStore?.id === sellerId)) {
    world.suppliers.push(
      newSupplier(`s-${sellerId}-of-${buyerId}`, seller.storeName, seller.contactInformation, {
        storeId: buyerId,
        sourceType: 2,
        boundStore: named(seller),
      }),
    )
  }
}

export function linkDirectly(world: World, sellerId: string, buyerId: string) {
  if (!keepsBooks(world, sellerId)) openWholesaler(world, sellerId, '直联供应商')
  bindTrade(world, sellerId, buyerId)
  Object.assign(supplierFor(world, buyerId, sellerId), { sourceType: DIRECT_LINK, bindState: LINKED })
}

/** Answers what puts a goods, with a count for each of its levels, into the new store. */
function openBooks(world: World, id: string, plays?: string) {
  const { name, legalPersonName, storeManPhone: phone, region } = platformStoreOf(world, id)
  const wareHouseId = `ck-${id}`
  world.stores.push({
    id,
    storeName: name,
    contactInformation: phone,
    regionId: region.regionId,
    moneyScore: 1,
    score: 0,
    subscriptionRatio: 100,
    reminderDays: 30,
  })
  world.users.push({
    id: `user-${id}`,
    userName: legalPersonName,
    phone,
    password: 'demo1234',
    storeId: id,
    isAdmin: true,
    plays,
  })
  world.warehouses.push({ id: wareHouseId, storeId: id, warehouseName: '默认', isDefault: true })
  world.catalogues.set(id, [])
  return (levels: GoodsRecord[], countOf: (level: GoodsRecord) => number) =>
    copyLevels(world, levels, id).map((copy, index) => {
      const count = countOf(levels[index])
      if (count > 0) putStock(world, copy.id, wareHouseId, newLot(world, copy.id, count))
      return copy
    })
}

const goodsOfChain = (world: World) =>
  catalogueOf(world, HEAD)
    .filter(goods => goods.packageLevel === 1)
    .map(({ id }) => levelsOf(world, id))

/** What the wholesalers have, and the chain has not yet. */
const novelties = readCatalogue(`
螺虫乙酯悬浮剂|LCYZXFJ|1|杀虫剂|50 毫升|瓶/盒*10/箱*4|16|28|PD20151101|丰茂生物||蚜虫
氨基酸叶面肥|AJSYMF|4|叶面肥|500 毫升|瓶/箱*20|7|13|农肥2020准字0011|沃土肥料||喷施
`)

/** Of these he has little, or none. */
const scarce: Record<string, number> = { 有机肥: 2.5, 氯化钾: 0 }

/** He asks what the goods cost the chain. The newest in his catalogue has no price yet. */
function openWholesaler(world: World, id: string, plays: string) {
  const stock = openBooks(world, id, plays)
  const offered = [
    ...goodsOfChain(world).filter(([{ isEnable, isZeroPriceGoods }]) => !isEnable && !isZeroPriceGoods),
    ...novelties.map((row, index) => catalogueLevels(row, 8000 + index * 10)),
  ]
  for (const levels of offered) {
    for (const copy of stock(levels, level => scarce[level.goodsName] ?? [600, 80, 20][level.packageLevel - 1])) {
      const asked = copy.costPrice ?? 0
      const cost = yuan(asked * 0.85)
      const memberPrice = copy.goodsName === '滴灌带' ? 0 : asked
      Object.assign(copy, { memberPrice, tradePrice: asked, costPrice: cost, costPriceDynamic: cost })
    }
  }
}

/** A distributor of the chain, who pays its member prices. */
function openRetailer(world: World, id: string, plays?: string) {
  const stock = openBooks(world, id, plays)
  const shelf = shelfOf(world, id)
  for (const levels of goodsOfChain(world).filter(([smallest]) => shelf.has(smallest))) {
    for (const copy of stock(levels, level => shelf.get(level) ?? 0)) {
      Object.assign(copy, { costPrice: copy.memberPrice, costPriceDynamic: copy.memberPrice })
    }
  }
}

/** One goods of the direct supplier has its picture in his own system, from where a buyer has to copy it. */
function showForeignPicture(world: World) {
  const name = 'saveOss/add/bottle.svg'
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">
<path d="M16 4h8v7l5 5v20H11V16l5-5z" fill="#4c9a5b"/><path d="M11 21h18v9H11z" fill="#f4f0dc"/></svg>`
  world.objects.set(name, { type: 'image/svg+xml', body: Buffer.from(drawing) })
  const address = `/demo/bucket/${name}`
  for (const level of catalogueOf(world, DIRECT_SUPPLIER).filter(({ goodsName }) => goodsName === '氨基酸叶面肥'))
    Object.assign(level, { maxImgUrl: name, maxImgUrlStr: address, minImgUrl: address })
}
