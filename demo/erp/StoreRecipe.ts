import { type Action, ok } from '../erp'

/** Stores a prescription, the sold one of a sale too. */
export const Add: Action = ({ world, body }) => {
  world.sent.push({ to: 'StoreRecipe', body })
  return ok(true)
}
