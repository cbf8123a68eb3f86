import { DIRECT_LINK, LINKED } from '../../src/suppliers/records'
import { type Action, ok } from '../erp'
import { supplierOf } from '../ledger/suppliers'
import { refuse } from '../refuse'

/** Ends a direct link; the supplier stays, as a plain wholesaler. */
export const Unbind: Action = ({ world, user, body }) => {
  const supplier = supplierOf(world, user.storeId, body.id)
  if (supplier.sourceType !== DIRECT_LINK || supplier.bindState !== LINKED) refuse('该供应商没有直联关系')
  Object.assign(supplier, { sourceType: 2, bindState: undefined, boundStore: undefined, isLookGoods: false })
  return ok()
}
