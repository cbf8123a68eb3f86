/**
 * The ledger beneath the demo servers: what the shop owns, owes and has done. Every server reads and
 * books here, so a sale, its return, the stock list and the reports agree.
 */
import type { MenuEntry } from '../src/account/records'
import { now, timeText } from '../src/core/time'
import type { GoodsRecord } from '../src/goods/records'
import type { ReceiptTemplateItem } from '../src/receipts/records'
import { refuse } from './refuse'
import { seed } from './seed'
import type { StoredObject } from './storage'

export interface User {
  id: string
  userName: string
  /** Signs in with it. */
  phone: string
  password: string
  storeId: string
  /** The WeChat account that signs in as this user. */
  openId?: string
  isAdmin: boolean
  /** Ids of the functions that the role opens; all of them when absent. */
  rights?: string[]
}

export interface Store {
  id: string
  storeName: string
  contactInformation: string
  regionId: string
  /** The head store of a branch. */
  headStoreId?: string
  moneyScore: number
  /** Days before expiry at which the shop wants to be reminded. */
  reminderDays: number
}

export interface Warehouse {
  id: string
  storeId: string
  warehouseName: string
  isDefault: boolean
}

/** What lies in a warehouse of one goods level, by production date. */
export interface Batch {
  goodsId: string
  wareHouseId: string
  count: number
  /** "YYYY-MM-DD" */
  productionDate: string
  expiryDate: string
}

export interface Member {
  id: string
  storeId: string
  name: string
  firstLetter: string
  phone: string
  /** Money that the member has with the store; below 0 it is owed. */
  accountAmount: number
  accountScore: number
  depositAmount: number
  creditAmount: number
  /** "0" is a temporary member. */
  memberGrade: string
  idCard: string
  address: string
  regionId: string
  isInfoCompleted: boolean
}

export interface Supplier {
  id: string
  storeId: string
  name: string
  firstLetter: string
  phone: string
  isDefault?: boolean
}

export interface DocumentLine {
  goodsId: string
  wareHouseId: string
  count: number
  price: number
  isGift?: boolean
  /** Of the batch that it was taken from. */
  dates?: Pick<Batch, 'productionDate' | 'expiryDate'>
}

export interface TradeDocument {
  id: string
  orderNo: string
  kind: 'purchase' | 'purchaseReturn' | 'sale' | 'saleReturn'
  storeId: string
  /** "YYYY-MM-DD HH:mm:ss" */
  time: string
  partnerId: string
  partnerName: string
  clerkName: string
  lines: DocumentLine[]
  total: number
  paid: number
  state: 'done' | 'unpaid' | 'cancelled'
  /** The request that made it, for an answer to its repeat. */
  request?: unknown
}

export interface Inventory {
  id: string
  storeId: string
  goodsId: string
  wareHouseId: string
  time: string
  clerkName: string
  booked: number
  counted: number
  isAdjusted: boolean
}

/**
 * Something that goes wrong once: the `nth` call from now whose path contains `path` is lost before it
 * arrives, booked without its answer arriving, refused, or late.
 */
export interface Fault {
  path: string
  nth?: number
  kind: 'lose' | 'loseAnswer' | 'refuse' | 'delay'
  msg?: string
  milliseconds?: number
}

export type World = ReturnType<typeof createWorld>

export function createWorld() {
  const state = seed()
  let lastId = 100_000

  const world = {
    ...state,
    /** Signed-in users by token. */
    sessions: new Map<string, User>(),
    /** The former token of each renewed one. */
    formerTokens: new Map<string, string>(),
    /** Deleted goods; documents and counts still name them. */
    formerGoods: [] as GoodsRecord[],
    documents: [] as TradeDocument[],
    inventories: [] as Inventory[],
    /** Traceability codes and barcodes that were sold, and codes nobody may sell. */
    soldCodes: new Set<string>(),
    /** Payment codes that were charged, by the order they pay for, and how often somebody asked since. */
    charges: new Map<string, { code: string; asked: number }>(),
    /** Receipt templates that a store has changed, by store and type. */
    receiptTemplates: new Map<string, ReceiptTemplateItem[]>(),
    /** The store's comment on a goods, by the id of its smallest level. */
    goodsComments: new Map<string, string>(),
    /** Usage events, uploads and whatever else the shop sent out, for a look in tests. */
    sent: [] as { to: string; body: Record<string, unknown> }[],
    faults: [] as Fault[],
    /** Pictures and files in object storage by name, and the access keys that may add to them. */
    objects: new Map<string, StoredObject>(),
    uploadKeys: new Set<string>(),
    deviceRefused: false,
    /** What the version service offers; null for nothing newer. */
    newerVersion: null as string | null,

    newId: (prefix = '') => `${prefix}${++lastId}`,
    now: () => timeText(now()),

    /** The store's goods at every level; a branch sells what its head store keeps. */
    levels(baseGoodsId: string): GoodsRecord[] {
      return state.goods
        .filter(goods => goods.baseGoodsId === baseGoodsId)
        .sort((a, b) => a.packageLevel - b.packageLevel)
    },

    /** A chain head sees the goods of a branch by ids such as "1000@store-2": what it does to them is done there. */
    goodsById: (id: string): GoodsRecord =>
      state.goods.find(goods => goods.id === id.split('@')[0]) ?? refuse('商品不存在'),

    /** A goods of the past, whether it is still sold or not. */
    bookedGoods: (id: string): GoodsRecord => [...state.goods, ...world.formerGoods].find(goods => goods.id === id)!,

    /** The store that a user asks about: the own one, or a branch of it. */
    storeOf(user: User, branchId?: string | null): Store {
      const store = state.stores.find(known => known.id === (branchId || user.storeId))
      if (store && (store.id === user.storeId || store.headStoreId === user.storeId)) return store
      return refuse('没有该分店的权限')
    },

    /** A warehouse of the user's store, or of a branch of it. */
    warehouseOf(user: User, id: unknown): Warehouse {
      const warehouse = state.warehouses.find(known => known.id === id) ?? refuse('仓库不存在')
      world.storeOf(user, warehouse.storeId)
      return warehouse
    },

    warehousesOf: (storeId: string) => state.warehouses.filter(warehouse => warehouse.storeId === storeId),

    /** Stock of one goods level: in one warehouse, or in all of a store. */
    stock(goodsId: string, where: { wareHouseId?: string; storeId?: string }): number {
      const places = where.wareHouseId
        ? [where.wareHouseId]
        : world.warehousesOf(where.storeId ?? '').map(warehouse => warehouse.id)
      const counts = state.batches.filter(batch => batch.goodsId === goodsId && places.includes(batch.wareHouseId))
      return round(counts.reduce((sum, batch) => sum + batch.count, 0))
    },

    /** Books goods out of a warehouse, oldest batch first, and answers the dates of that batch. */
    take(goodsId: string, wareHouseId: string, count: number): Pick<Batch, 'productionDate' | 'expiryDate'> {
      if (!(count > 0)) refuse('数量必须大于0')
      if (world.stock(goodsId, { wareHouseId }) < count) refuse(`${world.goodsById(goodsId).goodsName}库存不足`)
      let rest = count
      const batches = state.batches
        .filter(batch => batch.goodsId === goodsId && batch.wareHouseId === wareHouseId)
        .sort((a, b) => a.expiryDate.localeCompare(b.expiryDate))
      for (const batch of batches) {
        const taken = Math.min(rest, batch.count)
        batch.count = round(batch.count - taken)
        rest = round(rest - taken)
      }
      state.batches = state.batches.filter(batch => batch.count > 0)
      world.batches = state.batches
      return batches[0]
    },

    /** Books goods into a warehouse. */
    put(goodsId: string, wareHouseId: string, count: number, dates?: Pick<Batch, 'productionDate' | 'expiryDate'>) {
      if (!(count > 0)) refuse('数量必须大于0')
      const today = world.now().slice(0, 10)
      const { productionDate, expiryDate } = dates ?? {
        productionDate: today,
        expiryDate: `${Number(today.slice(0, 4)) + 2}${today.slice(4)}`,
      }
      const same = state.batches.find(
        batch => batch.goodsId === goodsId && batch.wareHouseId === wareHouseId && batch.expiryDate === expiryDate,
      )
      if (same) same.count = round(same.count + count)
      else state.batches.push({ goodsId, wareHouseId, count, productionDate, expiryDate })
    },

    /** The menu entries that a user's role opens, flat as the server sends them. */
    menuOf(user: User): MenuEntry[] {
      const isBranch = state.stores.some(store => store.id === user.storeId && store.headStoreId)
      return state.menu.filter(
        ({ id }) =>
          !(isBranch && ['R_ERP_1008006', 'R_ERP_1008007'].includes(id)) &&
          (!user.rights || user.rights.some(right => right.startsWith(id))),
      )
    },

    /** What tests compare: stock, members and documents. */
    summary: () => ({
      batches: state.batches,
      members: state.members,
      documents: world.documents,
      inventories: world.inventories,
      sent: world.sent,
    }),
  }
  return world
}

/** Money keeps whole fen. */
export const yuan = (amount: number) => Math.round(amount * 100) / 100

/** Counts keep three decimals. */
const round = (count: number) => Math.round(count * 1000) / 1000
