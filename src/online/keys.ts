import { drafts, perSession, record, text } from '../core/storage/keyForms'
import type { ChainBranchRecord } from './outgoing/request'

/** An order uses the cart, the flow and the drafts of the retail sale; this is what it has beyond them. */
export const orderDrafts = drafts({
  /** Where the goods of a request shall arrive. */
  onlineWarehouse: text,
})

export const onlineKeys = perSession({
  /** The branch that a transfer goes to. Its picker writes it, and offers it again until a transfer has ended. */
  chooseBranch: record<ChainBranchRecord>('id', 'bindUserId'),
})
