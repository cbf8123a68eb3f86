import { drafts, text } from '../core/keyForms'

/** An order uses the cart, the flow and the drafts of the retail sale; this is what it has beyond them. */
export const orderDrafts = drafts({
  /** Where the goods of a request shall arrive. */
  onlineWarehouse: text,
})
