/** What the four kinds of document have in common when they are listed, shown and cancelled. */
import type { CancelRequest } from '../../../src/documents/records'
import { type Action, type ErpCall, ok, only } from '../../erp'
import { cancelDocument, type DocumentLine, isWithin, type TradeDocument } from '../../ledger/documents'
import { followsFormula } from '../../ledger/formulas'
import { bookedGoods } from '../../ledger/goods'
import { storeOf } from '../../ledger/stores'
import { staffOf } from '../../ledger/users'
import type { World } from '../../ledger/world'
import { refuse } from '../../refuse'

type Kind = TradeDocument['kind']

/** A sale that was never paid is no document to anybody. */
const documentsOfChain = ({ world, user }: ErpCall, kind: Kind) => {
  // The user's own store and those that name it as their head. For a store that heads no other,
  // only its own documents remain.
  const stores = world.stores.filter(({ id, headStoreId }) => user.storeId === id || user.storeId === headStoreId)
  return world.documents.filter(
    document =>
      document.kind === kind &&
      (document.state === 'done' || document.cancellation) &&
      stores.some(({ id }) => id === document.storeId),
  )
}

/** Those that fit every filter of the body, the newest first; the cancelled ones only where state 2 is asked for. */
export function listedDocuments(call: ErpCall, kind: Kind, of: 'store' | 'chain' = 'store'): TradeDocument[] {
  const { world, user, body } = call
  const store = storeOf(world, user, body.brachStoreId)
  // An absent or blank filter becomes the empty text, which every text includes, so it lets
  // everything through. A missing value counts as empty and fails any real filter.
  const has = (text: string | null | undefined, wanted?: string | null) => (text ?? '').includes(wanted?.trim() ?? '')
  // Both sides are compared as text, so '3' from a form equals 3. A falsy filter, 0 included,
  // means that none is set.
  const is = (value: unknown, wanted: unknown) => !wanted || String(value) === String(wanted)
  // One and the same line has to meet all three goods filters. A document with the wanted goods on
  // one line and the wanted warehouse on another is left out.
  const fits = (line: DocumentLine) => {
    const { goodsName, goodsType } = bookedGoods(world, line.goodsId)
    return has(goodsName, body.goodsName) && is(goodsType, body.goodsType) && is(line.wareHouseId, body.warehouseId)
  }
  // The store asked for narrows the list only under 'store'. Nameless partners are searched by
  // '[匿名]', the text that buyerOf shows for them. A document without lines is never listed, as
  // some() finds nothing in it. Sorting upwards and then reversing also turns round documents of
  // equal time, so the one later in world.documents comes first.
  return documentsOfChain(call, kind)
    .filter(
      document =>
        (of === 'chain' || document.storeId === store.id) &&
        (document.state === 'cancelled') === (Number(body.orderState) === 2) &&
        isWithin(document.time, body) &&
        has(document.partnerName || '[匿名]', body.storeMemberName ?? body.storeSupplierName) &&
        is(document.partnerId, body.storeMemberId) &&
        is(saleTypeOf(document).orderType, body.orderType) &&
        has((document.request as { pest?: { plantName: string } } | undefined)?.pest?.plantName, body.plantName) &&
        (!body.formulaId || followsFormula(world, document, body.formulaId)) &&
        (!body.isGift || document.lines.some(line => line.isGift)) &&
        document.lines.some(fits),
    )
    .sort((a, b) => a.time.localeCompare(b.time))
    .reverse()
}

/** A store sees its own documents and those of its branches. */
export const shownDocument = (call: ErpCall, kind: Kind, id: unknown): TradeDocument =>
  documentsOfChain(call, kind).find(document => document.id === id) ?? refuse('单据不存在')

/** It acts on its own alone. */
export function ownDocument(call: ErpCall, kind: Kind, id: unknown): TradeDocument {
  // An id from outside the chain is refused as unknown here, before the store is compared. Only a
  // document of a branch gets the second refusal.
  const document = shownDocument(call, kind, id)
  return document.storeId === call.user.storeId ? document : refuse('主店无法操作分店单据')
}

/**
 * The method may come as number or text. Anything but 2, also a missing one, means cash.
 */
export const refundOf = (refundMethod: string | number) => (Number(refundMethod) === 2 ? 'account' : 'cash')

export const cancel =
  (kind: Kind): Action<CancelRequest> =>
  call => {
    const { world, user, body } = call
    // The document is looked up while the arguments are evaluated, so a refusal comes before
    // anything is cancelled. Nineteen characters hold a date and time to the second; whatever
    // follows is cut off.
    cancelDocument(
      world,
      user,
      ownDocument(call, kind, body.id),
      refundOf(body.refundMethod),
      body.orderTime.slice(0, 19),
    )
    return ok(true)
  }

export const documentHead = ({ id, orderNo, time }: TradeDocument) => ({ id, orderNo, createTimeStr: time })

export const qrUrlOf = ({ id }: TradeDocument) => `http://trace.demo/order?id=${id}`

/**
 * Lines of a suit give the suit's name instead of their goods' names, and the Set drops repeats:
 * two lines of suit A and one of goods B read 'A、B'.
 */
export const goodsNameList = (world: World, { lines }: TradeDocument) =>
  [...new Set(lines.map(line => line.suit?.name ?? bookedGoods(world, line.goodsId).goodsName))].join('、')

/** What a line tells of its goods. */
export function lineGoods(world: World, line: DocumentLine) {
  const goods = bookedGoods(world, line.goodsId)
  return {
    ...only(line, 'goodsId', 'wareHouseId', 'isGift'),
    ...only(goods, 'goodsName', 'specifications', 'specPackage', 'packageUnit', 'goodsType', 'goodsCode'),
    ...only(goods, 'goodsGuidCode', 'isLimit', 'isEnable', 'isZeroPriceGoods'),
  }
}

export function suitsOf(lines: DocumentLine[]) {
  // Keyed by id, a suit appears once, at the place of its first line. Lines that belong to no suit
  // are in none of the entries.
  const suits = new Map(lines.flatMap(({ suit }) => (suit ? [[suit.id, suit] as const] : [])))
  return [...suits.values()].map(suit => ({ suit, parts: lines.filter(line => line.suit?.id === suit.id) }))
}

export const saleTypeOf = ({ channel }: TradeDocument) =>
  channel === 'wholesale' ? { orderType: 3, orderTypeName: '批发' } : { orderType: 2, orderTypeName: '零售' }

/** Buyer and salesman of a sale or its return; the member as he stands today. */
export function buyerOf(world: World, document: TradeDocument) {
  // The member may be gone, and then phone, address, score and amount stay undefined while the
  // name still comes from the document. The salesman is sought among the staff of the document's
  // store, not of the user's.
  const member = world.members.find(({ id }) => id === document.partnerId)
  return {
    storeMemberName: document.partnerName || '[匿名]',
    storeMemberPhone: member?.phone,
    storeMemberAddress: member?.address,
    memberTotalScore: member?.accountScore,
    memberTotalAmount: member?.accountAmount,
    salemanName: document.salesmanName,
    salemanPhone: staffOf(world, document.storeId).find(({ id }) => id === document.salesmanId)?.phone,
  }
}
