import type { RecyclingStockRow, StockChangeRow } from '../../src/recycling/records'
import { type Action, only, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { nameOf, specUnitOf } from '../ledger/recyclingRules'
import { changesOf, stockOf } from '../ledger/recyclingStock'
import { unitOf } from '../ledger/units'

export const GetStockPageList: Action = ({ world, user, body }) => {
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
