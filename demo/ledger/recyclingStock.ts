/** The packaging that the programme's units hold. A stock is the sum of its changes. */
import { refuse } from '../refuse'
import { sumOf, thousandths } from './amounts'
import { nameOf, specUnitOf } from './recyclingRules'
import type { Seed, World } from './world'

/** Pieces or kilograms of one kind. */
export interface Lot {
  specUnitId: string
  quantity: number
}

interface StockChange {
  unitId: string
  specUnitId: string
  change: number
  /** After the change. */
  stock: number
  time: string
}

declare module './world' {
  interface World {
    recyclingStockChanges: StockChange[]
  }
}

export const seed: Seed = { recyclingStockChanges: () => [] }

export const changesOf = (world: World, unitId: string, specUnitId: string) =>
  world.recyclingStockChanges.filter(change => change.unitId === unitId && change.specUnitId === specUnitId)

const heldOf = (world: World, unitId: string, specUnitId: string) =>
  sumOf(changesOf(world, unitId, specUnitId), ({ change }) => change)

/** One lot for each kind that the unit has ever held. */
export const stockOf = (world: World, unitId: string): Lot[] =>
  world.specUnits
    .filter(({ id }) => changesOf(world, unitId, id).length > 0)
    .map(({ id }) => ({ specUnitId: id, quantity: heldOf(world, unitId, id) }))

export function putIn(world: World, unitId: string, lots: Lot[]) {
  for (const { specUnitId, quantity } of lots) {
    const stock = thousandths(heldOf(world, unitId, specUnitId) + quantity)
    world.recyclingStockChanges.push({ unitId, specUnitId, change: quantity, stock, time: world.now() })
  }
}

/** Takes all of the lots, or refuses and takes none. */
export function takeOut(world: World, unitId: string, lots: Lot[]) {
  for (const { specUnitId } of lots) {
    const wanted = sumOf(lots, lot => (lot.specUnitId === specUnitId ? lot.quantity : 0))
    if (wanted > heldOf(world, unitId, specUnitId)) refuse(`${nameOf(specUnitOf(world, specUnitId))}库存不足`)
  }
  const taken = lots.map(lot => ({ ...lot, quantity: -lot.quantity }))
  putIn(world, unitId, taken)
}
