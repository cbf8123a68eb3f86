/** The notes on which points hand packaging over. A note takes its lines out of the stock, and the take-over completes it. */
import type { NoteImage } from '../../src/recycling/delivery/records'
import { refuse } from '../refuse'
import { sumOf, thousandths } from './amounts'
import { type Lot, putIn, stockOf, takeOut } from './recyclingStock'
import { bindCodes, checkFree, freeCodesOf } from './traceCodes'
import type { Unit } from './units'
import type { Seed, World } from './world'

export interface NoteLine extends Lot {
  /** What the take-over has accepted of it. */
  accepted?: number
}

export interface DeliveryNote {
  id: string
  orderNo: string
  unitId: string
  time: string
  createName: string
  remark: string
  lines: NoteLine[]
  imgList: NoteImage[]
  takenOver?: { time: string; unitId: string }
}

declare module './world' {
  interface World {
    deliveryNotes: DeliveryNote[]
  }
}

export const seed: Seed = { deliveryNotes: () => [] }

export const notesOf = (world: World, unitId?: string) => world.deliveryNotes.filter(note => note.unitId === unitId)

export const noteOf = (world: World, unit: Unit, id: unknown) =>
  notesOf(world, unit.id).find(note => note.id === id) ?? refuse('交货单不存在')

/** A note that may still be changed. */
export function openNoteOf(world: World, unit: Unit, id: unknown) {
  const note = noteOf(world, unit, id)
  return note.takenOver ? refuse('交货已完成，不能修改') : note
}

const waitingNotes = (world: World, unitId: string) => notesOf(world, unitId).filter(note => !note.takenOver)

export function deliver(
  world: World,
  point: Unit,
  note: Pick<DeliveryNote, 'id' | 'createName' | 'remark' | 'lines'>,
  codes: string[],
) {
  if (note.lines.length === 0) refuse('交货明细不能为空')
  if (note.lines.some(({ quantity }) => quantity <= 0)) refuse('交货数量不正确')
  checkFree(world, point, note.id, codes)
  takeOut(world, point.id, note.lines)
  bindCodes(world, point, note.id, codes)
  const time = world.now()
  const orderNo = `JH${time.slice(0, 10).replace(/-/g, '')}${world.newId()}`
  world.deliveryNotes.push({ ...note, orderNo, unitId: point.id, time, imgList: [] })
}

export function withdraw(world: World, note: DeliveryNote) {
  putIn(world, note.unitId, note.lines)
  freeCodesOf(world, note.id)
  world.deliveryNotes = world.deliveryNotes.filter(other => other !== note)
}

const amountIn = (lots: Lot[], specUnitId: string) =>
  sumOf(lots, lot => (lot.specUnitId === specUnitId ? lot.quantity : 0))

/** What lies at a point on notes that await their take-over. */
export const waitingLots = (world: World, unitId: string) => waitingNotes(world, unitId).flatMap(({ lines }) => lines)

/** All that the central point finds at a point: its stock, and what waits on notes. */
export const offeredLots = (world: World, unitId: string): Lot[] =>
  stockOf(world, unitId)
    .map(lot => ({
      ...lot,
      quantity: thousandths(lot.quantity + amountIn(waitingLots(world, unitId), lot.specUnitId)),
    }))
    .filter(({ quantity }) => quantity > 0)

/** What a take-over takes of the stock beyond the notes. Where it accepts less than they hold, the rest comes back. */
export const beyondNotes = (world: World, unitId: string, accepted: Lot[]): Lot[] =>
  world.specUnits
    .map(({ id }) => ({
      specUnitId: id,
      quantity: thousandths(amountIn(accepted, id) - amountIn(waitingLots(world, unitId), id)),
    }))
    .filter(({ quantity }) => quantity !== 0)

/** What was accepted counts for the oldest note first. */
export function completeNotes(world: World, point: Unit, central: Unit, accepted: Lot[]) {
  const earlier: Lot[] = []
  for (const line of waitingLots(world, point.id)) {
    const left = amountIn(accepted, line.specUnitId) - amountIn(earlier, line.specUnitId)
    line.accepted = thousandths(Math.max(0, Math.min(line.quantity, left)))
    earlier.push(line)
  }
  for (const note of waitingNotes(world, point.id)) note.takenOver = { time: world.now(), unitId: central.id }
}
