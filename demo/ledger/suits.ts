/** Goods that a store sells together. */

import type { SuitRecord as ListedSuit } from '../../src/sale/records'
import type { SuitPart, SuitRecord } from '../../src/suits/records'
import { refuse } from '../refuse'
import { sumOf } from './amounts'
import { bookedGoods, goodsById } from './goods'
import { stockOf } from './stock'
import { HEAD } from './stores'
import type { Seed, World } from './world'

/**
 * The ledger's own form of a suit. It leaves out `requestAddGoodsSuitDetails`, which `shownSuit`
 * builds anew at each reading, and keeps `parts` with a numeric quantity for the arithmetic in
 * `suitsIn`.
 */
interface Suit extends Omit<SuitRecord, 'requestAddGoodsSuitDetails'> {
  firstLetter?: string
  parts: (SuitPart & { quantity: number })[]
}

declare module './world' {
  interface World {
    suits: Suit[]
  }
}

/** `parts` counts goods by their ids: a goods may get another name. */
const first = [
  { id: 'suit-1', name: '水稻除草套装', firstLetter: 'SDCCTZ', goodsClassLabel: '水稻', parts: { 1000: 1, 1030: 2 } },
  { id: 'suit-2', name: '春耕施肥套装', firstLetter: 'CGSFTZ', goodsClassLabel: '底肥', parts: { 1410: 2, 1400: 1 } },
  { id: 'suit-3', name: '果树微肥套装', firstLetter: 'GSWFTZ', goodsClassLabel: '喷施', parts: { 1480: 2, 1490: 2 } },
]

/**
 * Times 90, rounded, then divided by 100 gives nine tenths in whole cents: 9.99 becomes 899.1,
 * then 899, then 8.99. A missing price counts as 0.
 */
const tenthOff = (price?: number | null) => Math.round((price ?? 0) * 90) / 100

/** The head store begins with suits that are a tenth cheaper than their goods one by one. */
export const seed: Seed = {
  suits: world =>
    first.map(suit => {
      // Keys that are whole numbers come out in ascending order, whatever order they were written
      // in, so suit-2 lists 1400 before 1410. They come as strings, which is how goods ids are
      // kept.
      const parts = Object.entries(suit.parts).map(([goodsId, quantity]) => {
        const { goodsName, specMetering, specUnit, packageUnit, ...goods } = goodsById(world, goodsId)
        return {
          ...{ goodsId, goodsName, specMetering, specUnit, packageUnit, quantity },
          oldPrice: tenthOff(goods.retailPrice),
          price: tenthOff(goods.memberPrice),
          wholesalePrice: tenthOff(goods.tradePrice),
        }
      })
      // Adds up part prices that are already rounded, each times its quantity: parts at 9 and 4.5
      // with quantities 1 and 2 give 18.
      const total = (price: 'oldPrice' | 'price' | 'wholesalePrice') =>
        sumOf(parts, part => part[price] * part.quantity)
      // The names shift between part and suit: a part's `oldPrice` makes the suit's `price`, and a
      // part's `price` makes its `memberPrice`.
      const prices = { price: total('oldPrice'), memberPrice: total('price'), tradePrice: total('wholesalePrice') }
      // `parts` has to follow `...suit`, or the plain map of counts would take the place of the
      // built list.
      return { ...suit, ...prices, storeId: HEAD, parts }
    }),
}

export const suitsOf = (world: World, storeId: string) => world.suits.filter(suit => suit.storeId === storeId)

/**
 * The search stays within one store, so the id of another store's suit is refused like an unknown
 * one.
 */
export const suitOf = (world: World, storeId: string, id: string | null) =>
  suitsOf(world, storeId).find(suit => suit.id === id) ?? refuse('套装不存在')

type SuitFields = Record<'name' | 'price' | 'memberPrice' | 'tradePrice' | 'goodsClassLabel', string> &
  Pick<Suit, 'minImgUrl' | 'maxImgUrl'>

/** Adds a suit, or replaces the one of this id. Its prices come as they were shown. */
export function putSuit(
  world: World,
  { id, storeId }: Pick<Suit, 'id' | 'storeId'>,
  sent: SuitFields,
  parts?: SuitPart[],
) {
  // Whatever can be refused is refused before anything is written, so a rejected form leaves the
  // suits as they were.
  if (!sent.name.trim()) refuse('套装名不能为空')
  // The suit's own id is left out, so that it can be saved again under its present name.
  if (suitsOf(world, storeId).some(other => other.name === sent.name && other.id !== id)) refuse('套装名已存在')
  if (!parts?.length) refuse('套装至少需要一种商品')
  // Looks through the suits of all stores, not just this one's.
  if (parts.some(part => world.suits.some(other => other.id === part.goodsId))) refuse('套装中不能包含套装')
  // Number() gives NaN for text with commas, so they go first: "1,234.50" becomes 1234.5.
  const amount = (shown: string) => Number(shown.replace(/,/g, ''))
  const suit: Suit = {
    id,
    storeId,
    name: sent.name,
    goodsClassLabel: sent.goodsClassLabel,
    minImgUrl: sent.minImgUrl,
    maxImgUrl: sent.maxImgUrl,
    price: amount(sent.price),
    memberPrice: amount(sent.memberPrice),
    tradePrice: amount(sent.tradePrice),
    parts: parts.map(part => ({
      ...part,
      goodsId: bookedGoods(world, part.goodsId).id,
      quantity: Number(part.quantity),
    })),
  }
  const before = world.suits.find(other => other.id === id)
  // Changes the existing object in place, so the suit keeps its position in the list.
  if (before) Object.assign(before, suit)
  else world.suits.push(suit)
}

/** Each part under the name and in the state that its goods has today. */
const shownParts = (world: World, { id, parts }: Suit) =>
  parts.map(part => {
    // Both are looked up at each reading and spread after the stored part, so they win over the
    // name saved with it.
    const { goodsName, state } = bookedGoods(world, part.goodsId)
    return { ...part, suitId: id, goodsName, state }
  })

export function shownSuit(world: World, suit: Suit): SuitRecord {
  const { parts, firstLetter, ...fields } = suit
  return { ...fields, requestAddGoodsSuitDetails: shownParts(world, suit) }
}

/** The suits as the stock of a warehouse lists them; their stock is what the scarcest part allows. */
export const suitsIn = (world: World, storeId: string, wareHouseId: string): ListedSuit[] =>
  suitsOf(world, storeId).map(suit => ({
    id: suit.id,
    goodsName: suit.name,
    firstLetter: suit.firstLetter,
    goodsCodeType: 996,
    goodsClassLabel: suit.goodsClassLabel ?? undefined,
    retailPrice: suit.price,
    memberPrice: suit.memberPrice,
    tradePrice: suit.tradePrice,
    goodsQuantity: Math.floor(
      Math.min(...suit.parts.map(part => stockOf(world, part.goodsId, { wareHouseId }) / part.quantity)),
    ),
    goodsSuitList: shownParts(world, suit),
  }))
