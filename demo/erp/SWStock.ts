/*
 * Shows what a unit holds in recycled goods, how the stock of one kind has changed, and what can
 * go on a delivery note. Lots carry just a kind's id and a quantity, so names, measures and fees
 * are looked up in the recycling rules.
 */
import type { RecyclingStockLine } from '../../src/recycling/delivery/records'
import type { RecyclingStockRow, StockChangeRow } from '../../src/recycling/records'
import { type Action, ok, only, page } from '../erp'
import { yuan } from '../ledger/amounts'
import { offeredLots } from '../ledger/deliveryNotes'
import { isWithin } from '../ledger/documents'
import { measureOf, nameOf, specUnitOf } from '../ledger/recyclingRules'
import { changesOf, stockOf } from '../ledger/recyclingStock'
import { unitOf } from '../ledger/units'

export const GetStockPageList: Action = ({ world, user, body }) => {
  // Filters that are not set let everything pass: a missing `goodsType` is replaced by the kind's
  // own, and missing bounds become 0 and Infinity. Both bounds belong to the range, so a minimum
  // of 5 keeps a kind of spec 5.
  const rows = stockOf(world, unitOf(world, user).id)
    .map(({ specUnitId, quantity }) => ({ kind: specUnitOf(world, specUnitId), quantity }))
    .filter(({ kind }) => nameOf(kind).includes(body.containerTypeName.trim()))
    .filter(({ kind }) => kind.goodsType === (body.goodsType ?? kind.goodsType))
    .filter(({ kind }) => kind.spec >= (body.minSepc ?? 0) && kind.spec <= (body.maxSepc ?? Infinity))
    .map(
      ({ kind, quantity }): RecyclingStockRow => ({
        specUnitId: kind.id,
        goodsName: nameOf(kind),
        containerName: kind.containerName,
        quatity: quantity,
      }),
    )
  return page(rows, body)
}

/** The newest first. */
export const GetStockChangePageList: Action = ({ world, user, body }) => {
  // The kind is looked up once, as all rows are about it and repeat its container name and level.
  const kind = specUnitOf(world, body.specUnitId)
  const rows = changesOf(world, unitOf(world, user).id, kind.id)
    .filter(({ time }) => isWithin(time, body))
    .map(
      ({ time, stock, change }): StockChangeRow => ({
        ...only(kind, 'containerName', 'levelType'),
        createTime: time,
        currentStock: stock,
        changeStock: change,
      }),
    )
  return page(rows.reverse(), body)
}

/** What can be delivered. A kind of which all waits on notes stands as delivered. */
export const GetSaleStock: Action = ({ world, user }) => {
  const unitId = unitOf(world, user).id
  // `offeredLots` decides which kinds are listed, but the quantity comes from the stock.
  const held = stockOf(world, unitId)
  return ok(
    offeredLots(world, unitId).map(({ specUnitId }): RecyclingStockLine => {
      const kind = specUnitOf(world, specUnitId)
      // The `!` rests on each offered kind also having a lot in the stock, even at quantity 0;
      // without one, the destructuring throws.
      const { quantity } = held.find(lot => lot.specUnitId === specUnitId)!
      // Weighed and counted kinds fill different fields: 12.5 kg gives a `quatity` of 0 and a
      // `goodsWeight` of 12.5, while 30 pieces give 30 and null. A quantity of 0 sets `isSale`.
      return {
        id: `stock-${specUnitId}`,
        specUnitId,
        goodsName: nameOf(kind),
        ...measureOf(kind),
        quatity: kind.isWeighed ? 0 : quantity,
        goodsWeight: kind.isWeighed ? quantity : null,
        actualFee: yuan(quantity * kind.fee),
        isSale: quantity === 0,
      }
    }),
  )
}
