import type {
  DepartmentBatchLine,
  DepartmentBatchRecord,
  OrderImage,
  RecyclingOrderListRow,
  RecyclingOrderRequest,
} from '../../src/recycling/records'
import { type Action, ok, page } from '../erp'
import { collectRefunded, findRefund } from '../ledger/deposits'
import { isWithin } from '../ledger/documents'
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
import { measureOf, nameOf, specUnitOf, unitTextOf } from '../ledger/recyclingRules'
import { type Lot, stockOf } from '../ledger/recyclingStock'
import { findUnit, unitById, unitOf } from '../ledger/units'
import type { World } from '../ledger/world'
import { feeRow, orderLine, orderRecord, totalsOf } from './answers/recycling'

export const GetSignState: Action = ({ world }) => ok(world.recyclingRules.steps)

const isFiled = (world: World, id: string) => world.recyclingOrders.some(order => order.id === id)

export const Add: Action<RecyclingOrderRequest> = ({ world, user, body }) => {
  if (body.orderType === 2) takeOver(world, unitOf(world, user), body.id)
  else if (isFiled(world, body.id)) return ok()
  // The order that follows the refund of a deposit has its id, and never any pictures.
  else if (findRefund(world, user.storeId, body.id)) collectRefunded(world, user, body)
  else {
    checkPictures(world, 1, body.imgList)
    collect(world, unitOf(world, user), body)
  }
  return ok()
}

function listRow(world: World, { id, giver, time, lines }: RecyclingOrder): RecyclingOrderListRow {
  const goods = lines.map(({ specUnitId, quantity }) => {
    const kind = specUnitOf(world, specUnitId)
    return `${kind.containerName}${quantity}${unitTextOf(kind)}`
  })
  return { id, giver, createTime: time, goods }
}

/** The newest first. */
export const GetList: Action = ({ world, user, body }) => {
  const unitId = findUnit(world, user)?.id
  const wanted = body.keyword.trim()
  const rows = world.recyclingOrders
    .filter(order => order.unitId === unitId && order.orderType === body.orderType && order.type === (body.type ?? 1))
    .filter(({ time, giver, phone }) => isWithin(time, body) && [giver, phone].some(text => text?.includes(wanted)))
    .map(order => listRow(world, order))
  return page(rows.reverse(), body)
}

export const GetDetail: Action = ({ world, user, query }) => {
  const order = orderOf(world, unitOf(world, user), query.get('id'))
  return ok({ ...orderRecord(world, order), orderPurchaseGoods: order.lines.map(line => orderLine(world, line)) })
}

export const GetByOrderNo: Action = ({ world, query }) => {
  const order = collections(world).find(({ orderNo }) => orderNo === query.get('orderNo')?.toUpperCase())
  if (!order) return ok(null, { msg: '未查询到该单号的回收单' })
  return ok({ ...orderRecord(world, order), items: order.lines.map(line => orderLine(world, line)) })
}

export const AddOrderImg: Action<{ orderId: string; imgList: OrderImage[] }> = ({ world, user, body }) => {
  orderOf(world, unitOf(world, user), body.orderId).imgList = body.imgList
  return ok()
}

export const Delete: Action<{ ids: string[] }> = ({ world, user, body }) => {
  for (const id of body.ids) deleteOrder(world, orderOf(world, unitOf(world, user), id))
  return ok()
}

function batchLine(world: World, { specUnitId, quantity }: Lot): DepartmentBatchLine {
  const kind = specUnitOf(world, specUnitId)
  const [count, totalWeight] = kind.isWeighed ? [0, quantity] : [quantity, 0]
  const amounts = { quantity: count, stcokQuantity: count, totalWeight, totalUnit: 'kg' }
  return { specUnitId, goodsName: nameOf(kind), ...measureOf(kind), ...amounts }
}

export const GetGoodsCollectByDepartmentId: Action = ({ world, query }) => {
  const point = unitById(world, query.get('departmentId'))
  const lots = stockOf(world, point.id).filter(({ quantity }) => quantity > 0)
  if (lots.length === 0) return ok()
  const batch: DepartmentBatchRecord = {
    departmentName: point.name,
    departmentPhone: point.contactInformation,
    ...totalsOf(world, lots),
    totalUnit: 'kg',
    goodsItem: lots.map(lot => batchLine(world, lot)),
  }
  return ok(batch, { dataExtend: lots.map(lot => feeRow(specUnitOf(world, lot.specUnitId))) })
}

export const AddGoodsCollect: Action = ({ world, user, body }) => {
  if (isFiled(world, body.id)) return ok()
  checkPictures(world, 2, body.imgList)
  takeBatch(world, unitOf(world, user), unitById(world, body.departmentId), body)
  return ok()
}
