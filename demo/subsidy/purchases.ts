/*
 * Serves a service point's purchases from wholesalers: the goods it may order, placing an order,
 * and listing, reading and ending its orders. The ledger books the orders in
 * world.subsidyPurchases; the actions here check that an order or id belongs to the calling point
 * and join in the names and units that the rows show.
 */
import { ok, only, page } from '../erp'
import { sumOf } from '../ledger/amounts'
import { approvedProject, programmeGoodsById, projectById } from '../ledger/subsidyProgramme'
import {
  CANCELLED,
  endPurchase,
  orderGoods,
  purchasedAmount,
  purchaseStatus,
  wholesalePoints,
} from '../ledger/subsidyPurchases'
import { pointStock } from '../ledger/subsidySales'
import { type Actions, goodsRow, holds, ownId, ownOrder } from './actions'

/**
 * A wanted code of 99 lets any code through; any other must be equal.
 */
const isOrAll = (code: number, wanted: number) => wanted === 99 || code === wanted

/**
 * Cancelled orders stay in the list but count as nothing: 100 and a cancelled 40 add up to 100.
 */
const orderedAmount = (rows: { status: number; totalAmount: number }[]) =>
  sumOf(rows, ({ status, totalAmount }) => (status === CANCELLED ? 0 : totalAmount))

export const purchaseActions: Actions = {
  'OrderPurchase/GetPageList'({ world, point, body }) {
    // The status is worked out by purchaseStatus at each request, so the filter and both sums
    // below go by the same current value.
    const own = world.subsidyPurchases
      .filter(({ orgId }) => orgId === point.id)
      .map(order => ({
        ...only(order, 'id', 'orderNo', 'orderTime', 'orderType', 'totalAmount'),
        status: purchaseStatus(world, order),
        projectName: projectById(order.projectId).name,
        targetOrgName: wholesalePoints.find(({ id }) => id === order.targetOrgId)?.name,
      }))
    // The order number and the wholesaler's name are joined, so one keyword can find either.
    const found = own.filter(
      ({ status, orderType, orderNo, targetOrgName }) =>
        isOrAll(status, body.status) &&
        isOrAll(orderType, body.orderType) &&
        holds(orderNo + targetOrgName, body.keyword),
    )
    // One sum covers all orders of the point, the other those that passed the filter, whatever
    // page is asked for.
    return page(found, body, { allTotalAmount: orderedAmount(own), totalAmount: orderedAmount(found) })
  },

  'OrderPurchase/GetDetails': ({ world, point, query }) =>
    ok(
      ownOrder(world.subsidyPurchases, point, query.get('OrderId')).orderRecords.map(line => {
        const goods = goodsRow(programmeGoodsById(line.goodsId))
        return { ...goods, saleUnit: goods.packageUnit, saleCount: line.saleCount, totalAmout: purchasedAmount(line) }
      }),
    ),

  'OrderPurchase/Update'({ world, point, body }) {
    // The order is looked up among the point's own before it is changed, so an id of another point
    // ends nothing.
    endPurchase(world, ownOrder(world.subsidyPurchases, point, body.id), body.type)
    return ok(true)
  },

  'OrderPurchase/GetGoodsList': ({ world, point, body }) =>
    ok(
      approvedProject(world, ownId(point, body.orgId), body.projectId)
        .goodsIds.map(programmeGoodsById)
        .filter(goods => holds(goods.goodsName, body.keyWord) && isOrAll(goods.goodsType, body.goodsType))
        .map(goods => ({ ...goodsRow(goods), stock: pointStock(world, point.id, goods).stock })),
    ),

  'OrderPurchase/GetOrgWholesaleList': ({ body }) => page(wholesalePoints, body),

  'OrderPurchase/Add': ({ world, point, body }) => ok(orderGoods(world, ownId(point, body.sourceOrgId), body).id),
}
