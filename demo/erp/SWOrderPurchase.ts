/*
 * Files, lists, shows and deletes recycling orders, keeps the pictures of orders and delivery
 * notes, and lets one unit take over what another offers. Requests that write are routed to ledger
 * functions, with the signed-in user's unit passed in as the acting side. Ids of new orders come
 * with the request, so a repeated filing can be recognised. Reads turn ledger orders and lots into
 * the field names the client expects.
 */
import type { NoteImage } from '../../src/recycling/delivery/records'
import type {
  DepartmentBatchLine,
  DepartmentBatchRecord,
  OrderImage,
  RecyclingOrderListRow,
  RecyclingOrderRequest,
} from '../../src/recycling/records'
import { type Action, ok, page } from '../erp'
import { notesOf, offeredLots, openNoteOf } from '../ledger/deliveryNotes'
import { collectRefunded, findRefund } from '../ledger/deposits'
import { isWithin } from '../ledger/documents'
import { type FilmRequest, handOutFilm } from '../ledger/filmOrders'
import {
  checkPictures,
  collect,
  collections,
  deleteOrder,
  orderOf,
  type RecyclingOrder,
  takeBatch,
  takeOver,
} from '../ledger/recyclingOrders'
import { FILM, measureOf, nameOf, specUnitOf, unitTextOf } from '../ledger/recyclingRules'
import type { Lot } from '../ledger/recyclingStock'
import { findUnit, unitById, unitOf } from '../ledger/units'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'
import { feeRow, orderLine, orderRecord, totalsOf } from './answers/recycling'

export const GetSignState: Action = ({ world }) => ok(world.recyclingRules.steps)

/**
 * Searches the orders of all units, so an id filed by one unit counts as filed for another too.
 */
const isFiled = (world: World, id: string) => world.recyclingOrders.some(order => order.id === id)

export const Add: Action<RecyclingOrderRequest> = ({ world, user, body }) => {
  // Order type 2 is tested before the duplicate check, because its id goes to `takeOver` instead
  // of standing for a new order. For the other types a repeated id is answered as done and nothing
  // is written again.
  if (body.orderType === 2) takeOver(world, unitOf(world, user), body.id)
  else if (isFiled(world, body.id)) return ok()
  // The order that follows the refund of a deposit has its id, and never any pictures.
  else if (findRefund(world, user.storeId, body.id)) collectRefunded(world, user, body)
  else {
    // Stands before the split by goods type, so film and ordinary goods pass the same check before
    // either ledger function runs.
    checkPictures(world, 1, body.imgList)
    if (body.type === FILM) handOutFilm(world, unitOf(world, user), body as FilmRequest)
    else collect(world, unitOf(world, user), body)
  }
  return ok()
}

function listRow(world: World, { id, giver, time, lines, actualTotalFee }: RecyclingOrder): RecyclingOrderListRow {
  // Film is described by `saleQuantity` in kilograms, other goods by `quantity` in their own unit:
  // a film line with a `saleQuantity` of 5 ends in `补贴5kg`, whatever its `quantity` says.
  const goods = lines.map(({ specUnitId, quantity, saleQuantity }) => {
    const kind = specUnitOf(world, specUnitId)
    if (kind.type === FILM) return `${kind.goodsTypeName}补贴${saleQuantity}kg`
    return `${kind.containerName}${quantity}${unitTextOf(kind)}`
  })
  return { id, giver, createTime: time, goods, totalFee: actualTotalFee }
}

/** The newest first. */
export const GetList: Action = ({ world, user, body }) => {
  // A user without a unit is not refused here: the id becomes undefined and simply takes part in
  // the comparison below.
  const unitId = findUnit(world, user)?.id
  const wanted = body.keyword.trim()
  // A missing `type` counts as 1. An empty keyword is contained in any text, so it lets an order
  // pass if the giver or the phone is set; an order with neither drops out.
  const rows = world.recyclingOrders
    .filter(order => order.unitId === unitId && order.orderType === body.orderType && order.type === (body.type ?? 1))
    .filter(({ time, giver, phone }) => isWithin(time, body) && [giver, phone].some(text => text?.includes(wanted)))
    .map(order => listRow(world, order))
  // The filters have made a new array, so reversing in place leaves the ledger's own order alone.
  return page(rows.reverse(), body)
}

export const GetDetail: Action = ({ world, user, query }) => {
  const order = orderOf(world, unitOf(world, user), query.get('id'))
  return ok({ ...orderRecord(world, order), orderPurchaseGoods: order.lines.map(line => orderLine(world, line)) })
}

export const GetByOrderNo: Action = ({ world, query }) => {
  // The asked number is upper-cased and the stored one is not, so `ab12` finds `AB12`. A miss is
  // answered through `ok` with null and a message, not through `refuse`.
  const order = collections(world).find(({ orderNo }) => orderNo === query.get('orderNo')?.toUpperCase())
  if (!order) return ok(null, { msg: '未查询到该单号的回收单' })
  return ok({ ...orderRecord(world, order), items: order.lines.map(line => orderLine(world, line)) })
}

/**
 * `orderType` decides the shape of the pictures: those for a delivery note may come without an id,
 * and testing for 0 lets the compiler tell the two lists apart.
 */
type Images = { orderId: string } & (
  | { orderType?: undefined; imgList: OrderImage[] }
  | { orderType: 0; imgList: (Pick<NoteImage, 'imageUrl'> & Partial<NoteImage>)[] }
)

/** Replaces the whole list. `orderType` 0 names a delivery note. */
export const AddOrderImg: Action<Images> = ({ world, user, body }) => {
  if (body.orderType === 0) {
    const note = openNoteOf(world, unitOf(world, user), body.orderId)
    // Pictures that already have an id keep it and the others get a new one, since `DelOrderImg`
    // later finds a picture by id alone.
    note.imgList = body.imgList.map(({ id = world.newId('image-'), imageUrl }) => ({ id, imageUrl }))
    // The stored list goes back to the client, which could not know the new ids otherwise.
    return ok(null, { dataExtend: note.imgList })
  }
  orderOf(world, unitOf(world, user), body.orderId).imgList = body.imgList
  return ok()
}

export const DelOrderImg: Action<{ id: string }> = ({ world, user, body }) => {
  const point = unitOf(world, user)
  // The request names just the picture, so its note is first searched among those of the user's
  // unit. The note is then fetched again through `openNoteOf`, the same way in as for adding
  // pictures.
  const holder = notesOf(world, point.id).find(({ imgList }) => imgList.some(({ id }) => id === body.id))
  const note = openNoteOf(world, point, (holder ?? refuse('图片不存在')).id)
  note.imgList = note.imgList.filter(({ id }) => id !== body.id)
  return ok()
}

export const Delete: Action<{ ids: string[] }> = ({ world, user, body }) => {
  // Orders are looked up and deleted one after the other, so when an id fails, those before it in
  // the list are already gone.
  for (const id of body.ids) deleteOrder(world, orderOf(world, unitOf(world, user), id))
  return ok()
}

function batchLine(world: World, { specUnitId, quantity }: Lot): DepartmentBatchLine {
  const kind = specUnitOf(world, specUnitId)
  // The one quantity of a lot goes into one of two fields: 12.5 of a weighed kind gives a count of
  // 0 and a weight of 12.5, while 30 of a counted kind gives 30 and 0.
  const [count, totalWeight] = kind.isWeighed ? [0, quantity] : [quantity, 0]
  const amounts = { quantity: count, stcokQuantity: count, totalWeight, totalUnit: 'kg' }
  return { specUnitId, goodsName: nameOf(kind), ...measureOf(kind), ...amounts }
}

export const GetGoodsCollectByDepartmentId: Action = ({ world, query }) => {
  const point = unitById(world, query.get('departmentId'))
  const lots = offeredLots(world, point.id)
  // With nothing on offer the answer carries no batch at all, rather than one with an empty goods
  // list.
  if (lots.length === 0) return ok()
  const batch: DepartmentBatchRecord = {
    departmentName: point.name,
    departmentPhone: point.contactInformation,
    ...totalsOf(world, lots),
    totalUnit: 'kg',
    goodsItem: lots.map(lot => batchLine(world, lot)),
  }
  // The fee rows are built from the same lots in the same order as `goodsItem`, so the two lists
  // match by position.
  return ok(batch, { dataExtend: lots.map(lot => feeRow(specUnitOf(world, lot.specUnitId))) })
}

export const AddGoodsCollect: Action = ({ world, user, body }) => {
  // The duplicate check comes first, so a repeated request takes no second batch and its pictures
  // are not checked again.
  if (isFiled(world, body.id)) return ok()
  checkPictures(world, 2, body.imgList)
  takeBatch(world, unitOf(world, user), unitById(world, body.departmentId), body)
  return ok()
}
