/** What the units have paid and been paid in the recycling programme. */
import { sumOf, yuan } from './amounts'
import type { Seed, World } from './world'

/**
 * Only EXPENSE takes money out of a purse: purseOf counts INCOME and OTHER_INCOME alike as money
 * coming in.
 */
export const [EXPENSE, INCOME, OTHER_INCOME] = [1, 2, 3]

interface PurseMovement {
  id: string
  unitId: string
  purseType: number
  /** What it was for. */
  name: string
  money: number
  time: string
}

declare module './world' {
  interface World {
    purseMovements: PurseMovement[]
  }
}

export const seed: Seed = { purseMovements: () => [] }

export function bookInPurse(world: World, unitId: string, purseType: number, name: string, money: number) {
  // An amount of zero or less is dropped without an error, so what is booked here has positive
  // money, and its direction lies in purseType alone.
  if (money > 0) world.purseMovements.push({ id: world.newId(), unitId, purseType, name, money, time: world.now() })
}

export const movementsOf = (world: World, unitId: string) => world.purseMovements.filter(one => one.unitId === unitId)

export function purseOf(world: World, unitId: string) {
  const movements = movementsOf(world, unitId)
  const totalInAmount = sumOf(movements, ({ purseType, money }) => (purseType === EXPENSE ? 0 : money))
  const totalOutAmount = sumOf(movements, ({ purseType, money }) => (purseType === EXPENSE ? money : 0))
  // The balance is worked out anew from the movements: 5 and 3 in with 2 of expense give 8, 2 and
  // 6.
  return { totalInAmount, totalOutAmount, balanceAmount: yuan(totalInAmount - totalOutAmount) }
}
