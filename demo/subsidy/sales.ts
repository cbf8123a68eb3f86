/*
 * Serves a service point's subsidised sales to farmers: the goods on offer, the sale itself, its
 * later photos, its returns and its cancelling. Goods/GetList gathers what a sale needs, namely
 * stock, dosages and the farmer's remaining quota, and OrderSale/Add then leaves the booking to
 * the ledger's sell. Calls that name an existing sale find it through ownOrder, so they reach the
 * point's own sales alone.
 */
import { ok, only, page } from '../erp'
import { sumOf } from '../ledger/amounts'
import { demandApproval, farmerById } from '../ledger/subsidyFarmers'
import { approvedProject, programmeGoodsById, projectById } from '../ledger/subsidyProgramme'
import { cancelSale, pointStock, quotaLeft, type SubsidySale, sell, stands, takeBack } from '../ledger/subsidySales'
import type { World } from '../ledger/world'
import { type Actions, goodsRow, holds, ownId, ownOrder } from './actions'

const returnedOf = (sale: SubsidySale) => sumOf(sale.lines, line => line.returnAmount)

/**
 * Sums the sales that still stand by their full totals; what was returned is told separately, as
 * totalReturnAmount in each row.
 */
const soldAmount = (sales: SubsidySale[]) => sumOf(sales.filter(stands), sale => sale.totalAmount)

/**
 * The row joins three records: the sale, the farmer's name and contact, and the project's name.
 * These are looked up anew at each request and not kept in the sale.
 */
const saleRow = (world: World, sale: SubsidySale) => ({
  ...only(
    sale,
    'id',
    'orderNo',
    'orderTime',
    'projectId',
    'status',
    'totalAmount',
    'comm',
    'signTickets',
    'cerCardPhoto',
  ),
  ...only(farmerById(world, sale.farmerId), 'name', 'contactInformation'),
  projectName: projectById(sale.projectId).name,
  totalReturnAmount: returnedOf(sale),
})

export const saleActions: Actions = {
  'Goods/GetList'({ world, point, body }) {
    const project = approvedProject(world, ownId(point, body.orgId), body.projectId)
    // The farmer's approval is demanded before any goods are listed, as the point's own is in the
    // line above.
    demandApproval(world, body.farmerId, project.id)
    // A plant that the project does not cover gets an empty list, not a refusal.
    const offered = project.plantIds.includes(body.plantId) ? project.goodsIds.map(programmeGoodsById) : []
    // Goods without a dosage are still offered, but have no entry here.
    const farmerGoods = offered.flatMap(({ id, dosage }) => (dosage ? [{ goodsId: id, ...dosage }] : []))
    return ok(
      offered.map(goods => ({ ...goodsRow(goods), ...pointStock(world, point.id, goods) })),
      {
        totalCount: offered.length,
        dataExtend: { subsidyQuoat: quotaLeft(world, project, body.farmerId), farmerGoods },
      },
    )
  },

  'OrderSale/Add': ({ world, point, body }) => ok(true, { msg: sell(world, ownId(point, body.orgId), body).id }),

  'OrderSale/Update'({ world, point, body }) {
    // Only these two fields are taken from the request, so it cannot alter amounts, lines or the
    // status.
    Object.assign(ownOrder(world.subsidySales, point, body.id), only(body, 'signTickets', 'cerCardPhoto'))
    return ok(true)
  },

  'OrderSale/GetPageList'({ world, point, body }) {
    const own = world.subsidySales.filter(({ orgId }) => orgId === point.id)
    // Both terms are sought as parts of the text, and one that was not sent lets all sales
    // through.
    const found = own.filter(sale => holds(sale.orderNo, body.orderNo) && holds(sale.projectId, body.projectId))
    return page(
      found.map(sale => saleRow(world, sale)),
      { pageIndex: body.pageIndex, pageSize: Number(body.pageSize) },
      { allTotalAmoun: soldAmount(own), totalAmount: soldAmount(found) },
    )
  },

  'OrderSale/GetOrderDeails': ({ world, point, query }) =>
    ok(
      ownOrder(world.subsidySales, point, query.get('id')).lines.map(line => ({
        ...line,
        saleCount: String(line.saleCount),
        convertScale: 1,
        goodsCostAmount: line.totalAmout,
        returnPlantArea: 0,
      })),
    ),

  'OrderSale/Delete'({ world, point, query }) {
    cancelSale(ownOrder(world.subsidySales, point, query.get('id')))
    return ok(true)
  },

  'OrderSale/ScatteredReturn'({ world, point, body }) {
    takeBack(ownOrder(world.subsidySales, point, body.id), body.detailEidtRequst)
    return ok(true)
  },
}
