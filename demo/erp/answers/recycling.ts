/*
 * Turns the kinds, lines and orders of the demo ledger's recycling into the records that the
 * client reads. An order is told without its lines, but their kinds are looked up in the world by
 * specUnitId for its totals and its default fee. Nothing here writes to the ledger.
 */
import type { RecyclingFeeRow, RecyclingOrderLine, RecyclingOrderRecord } from '../../../src/recycling/records'
import { only } from '../../erp'
import { sumOf, yuan } from '../../ledger/amounts'
import type { OrderLine, RecyclingOrder } from '../../ledger/recyclingOrders'
import { measureOf, type SpecUnit, specUnitOf, unitTextOf } from '../../ledger/recyclingRules'
import type { Lot } from '../../ledger/recyclingStock'
import type { World } from '../../ledger/world'

/**
 * A flag that the kind leaves out is answered as false, not as undefined.
 */
export const feeRow = (kind: SpecUnit): RecyclingFeeRow => ({
  ...only(kind, 'id', 'containerType', 'fee', 'departmentFee', 'goodsCollectFee'),
  specUnit: unitTextOf(kind),
  chargingtypename: measureOf(kind).chargingtypename,
  isAccount: kind.isAccount ?? false,
  isPrice: kind.isPrice ?? false,
  isAllSubsidy: kind.isAllSubsidy ?? false,
})

/** The pieces of what is counted, and the kilograms of what is weighed. */
export function totalsOf(world: World, lots: Lot[]) {
  // A lot of the other sort adds 0 instead of being left out: 3 pieces and 2.5 kilograms give
  // totalQuantity 3 and totalWeight 2.5.
  const total = (isWeighed: boolean) =>
    sumOf(lots, lot => (specUnitOf(world, lot.specUnitId).isWeighed === isWeighed ? lot.quantity : 0))
  return { totalQuantity: total(false), totalWeight: total(true) }
}

/**
 * Later spreads win, so what the kind says replaces a field of the same name on the line. The
 * defaultFee is the kind's fee, whatever the line itself carries.
 */
export function orderLine(world: World, line: OrderLine): RecyclingOrderLine {
  const kind = specUnitOf(world, line.specUnitId)
  return {
    ...line,
    ...only(kind, 'goodsTypeName', 'containerName', 'levelType', 'departmentFee', 'goodsCollectFee'),
    ...measureOf(kind),
    specUnit: unitTextOf(kind),
    defaultFee: kind.fee,
  }
}

/** An order without its lines, which each call names in its own way. */
export const orderRecord = (world: World, order: RecyclingOrder): RecyclingOrderRecord => ({
  ...only(order, 'id', 'orderNo', 'addOrderTime', 'giver', 'phone', 'remark', 'memberType', 'imgList'),
  ...only(order, 'actualTotalFee', 'isGoodsCollect'),
  ...order.claimant,
  ...totalsOf(
    world,
    order.lines.map(line => ({ ...line, quantity: line.quantity + (line.saleQuantity ?? 0) })),
  ),
  createTime: order.time,
  defaultTotalFee: yuan(sumOf(order.lines, line => line.quantity * specUnitOf(world, line.specUnitId).fee)),
})
