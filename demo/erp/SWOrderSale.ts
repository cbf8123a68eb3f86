/*
 * Creates, lists, shows and withdraws the delivery notes by which a point hands over what it has
 * collected. A note keeps the quantity sent and, per line, possibly an accepted one; totals and
 * fees are worked out from both on each read instead of being stored. `noteRow` serves the list as
 * well as the detail, which adds the lines and the facts of the take-over.
 */
import type { DeliveryNoteLine, DeliveryNoteRecord, DeliveryNoteRequest } from '../../src/recycling/delivery/records'
import { type Action, ok, only, page } from '../erp'
import { numberOf, sumOf, thousandths, yuan } from '../ledger/amounts'
import {
  type DeliveryNote,
  deliver,
  type NoteLine,
  noteOf,
  notesOf,
  openNoteOf,
  withdraw,
} from '../ledger/deliveryNotes'
import { isWithin } from '../ledger/documents'
import { measureOf, nameOf, specUnitOf } from '../ledger/recyclingRules'
import type { Lot } from '../ledger/recyclingStock'
import { findUnit, unitById, unitOf } from '../ledger/units'
import type { World } from '../ledger/world'
import { totalsOf } from './answers/recycling'

export const Add: Action<DeliveryNoteRequest> = ({ world, user, body }) => {
  const { id, remark, orderSaleGoods, codeNoList } = body
  // A note whose id is already known is answered as done, so sending the form twice delivers once.
  if (world.deliveryNotes.some(note => note.id === id)) return ok()
  // The ledger keeps a single quantity per line, taken from the weight for weighed kinds and from
  // the count for the others. The reads below split it again by the same `isWeighed`.
  const lines = orderSaleGoods.map(({ specUnitId, quantity, totalWeight }) => ({
    specUnitId,
    quantity: numberOf(specUnitOf(world, specUnitId).isWeighed ? totalWeight : quantity),
  }))
  const codes = codeNoList.map(({ codeNo }) => codeNo)
  deliver(world, unitOf(world, user), { id, remark, lines, createName: user.userName }, codes)
  return ok()
}

/**
 * Each lot passes through `yuan` before the sum, so `actualAmount` of a note adds up from the same
 * amounts that its lines show as `actualFee`.
 */
const feeOf = (world: World, lots: Lot[]) =>
  sumOf(lots, lot => yuan(lot.quantity * specUnitOf(world, lot.specUnitId).fee))

/**
 * `??` keeps an accepted quantity of 0: of 10 sent with 0 accepted, 0 counts. Without an accepted
 * quantity the 10 sent stand.
 */
const asAccepted = (line: NoteLine): Lot => ({ ...line, quantity: line.accepted ?? line.quantity })

/**
 * `totalFee` follows what was sent and `actualAmount` what was accepted, so the two are equal as
 * long as no line has an accepted quantity of its own.
 */
const noteRow = (world: World, note: DeliveryNote): DeliveryNoteRecord => ({
  ...only(note, 'id', 'orderNo'),
  ...totalsOf(world, note.lines),
  createTime: note.time,
  transportState: note.takenOver ? 1 : 0,
  totalFee: feeOf(world, note.lines),
  actualAmount: feeOf(world, note.lines.map(asAccepted)),
})

/** The newest first. */
export const GetListByDepartmentId: Action = ({ world, user, body }) => {
  const rows = notesOf(world, findUnit(world, user)?.id)
    .filter(({ time, orderNo }) => isWithin(time, body) && orderNo.includes(body.keyword.trim().toUpperCase()))
    .map(note => noteRow(world, note))
  return page(rows.reverse(), body)
}

/** Of an empty container that is counted, in kilograms. */
const PIECE_WEIGHT = 0.04

function noteLine(world: World, line: NoteLine): DeliveryNoteLine {
  const kind = specUnitOf(world, line.specUnitId)
  // A counted line of 30 has a `totalWeight` of 0, but a `bwStandardWeight` of 30 × 0.04 = 1.2 kg.
  // A weighed line of 12.5 has a quantity of 0 and shows 12.5 as both weights.
  return {
    specUnitName: nameOf(kind),
    chargingtypename: measureOf(kind).chargingtypename,
    minSpec: 0,
    maxSpec: kind.spec,
    quantity: kind.isWeighed ? 0 : line.quantity,
    totalWeight: kind.isWeighed ? line.quantity : 0,
    bwStandardWeight: kind.isWeighed ? line.quantity : thousandths(line.quantity * PIECE_WEIGHT),
    adjustQuantity: asAccepted(line).quantity,
    actualFee: feeOf(world, [asAccepted(line)]),
  }
}

/** What a note says once the central point has come for it. */
function takeOverFacts(world: World, { takenOver, lines }: DeliveryNote): Partial<DeliveryNoteRecord> | undefined {
  // Spreading undefined adds nothing, so `GetDetail` leaves these fields out of a note that has
  // not been taken over.
  if (!takenOver) return undefined
  const central = unitById(world, takenOver.unitId)
  // Counted from accepted quantities, whereas the totals in `noteRow` stay with the quantities
  // sent.
  const { totalQuantity, totalWeight } = totalsOf(world, lines.map(asAccepted))
  return {
    targetName: central.name,
    warehouseName: '包装物暂存库',
    transportName: central.legalPersonName,
    transportPhone: central.contactInformation,
    transportCarNumber: '浙A·3F52K',
    actualTotalQuantity: totalQuantity,
    actualWeight: totalWeight,
  }
}

export const GetDetail: Action = ({ world, user, query }) => {
  const note = noteOf(world, unitOf(world, user), query.get('id'))
  return ok({
    ...noteRow(world, note),
    ...only(note, 'createName', 'remark', 'imgList'),
    ...takeOverFacts(world, note),
    totalUnit: 'kg',
    orderSaleGoods: note.lines.map(line => noteLine(world, line)),
  })
}

export const Del: Action = ({ world, user, query }) => {
  // Fetches the note through `openNoteOf`, not through `noteOf` as `GetDetail` does, before
  // withdrawing it.
  withdraw(world, openNoteOf(world, unitOf(world, user), query.get('id')))
  return ok()
}
