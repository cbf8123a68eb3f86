/** The past of the head store's delivery notes: one before each visit of the central point, and one that still waits. */
import { deliver } from './deliveryNotes'
import type { Dice } from './dice'
import { collect, someCollection } from './recyclingOrders'
import { type Lot, stockOf } from './recyclingStock'
import { HEAD } from './stores'
import { registerCodes } from './traceCodes'
import { unitOf } from './units'
import { staffOf } from './users'
import type { Past } from './world'

const someCodes = (dice: Dice) => [1, 2, 3].map(() => `33${dice.between(10_000_000, 99_999_999)}`)

export const past: Past = (world, { daysAgo, dice, at }) => {
  const [owner] = staffOf(world, HEAD)
  const point = () => unitOf(world, owner)
  const note = (lines: Lot[], remark: string) =>
    deliver(world, point(), { id: world.newId('note-'), createName: owner.userName, remark, lines }, someCodes(dice))
  if (daysAgo % 20 === 12)
    at(16, () => {
      const held = stockOf(world, point().id).filter(({ quantity }) => quantity > 0)
      note(held, '')
    })
  if (daysAgo === 1)
    at(9, () => {
      // Bottles of former years, which no other order holds: all those can still be taken over one by one.
      const { id, fee } = world.specUnits.find(({ type, isAccount }) => type === 1 && isAccount)!
      const lot = { specUnitId: id, quantity: 160 }
      collect(world, point(), { ...someCollection(world, dice), orderPurchaseGoods: [{ ...lot, actualFee: fee }] })
      note([lot], '往年积存，单独装袋')
    })
  if (daysAgo === 0) at(8, () => registerCodes(world, point(), someCodes(dice)))
}
