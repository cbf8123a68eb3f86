/*
 * Books a prepayment in cash to one of the head store's suppliers, in the name of the first user
 * on that store's staff.
 */
import { bookEntry } from '../ledger/accounts'
import { HEAD } from '../ledger/stores'
import { supplierOf } from '../ledger/suppliers'
import { staffOf } from '../ledger/users'
import type { World } from '../ledger/world'

/** The head store pays a supplier ahead. */
export function prepaySupplier(world: World, { id, amount }: { id: string; amount: number }) {
  const [owner] = staffOf(world, HEAD)
  bookEntry(world, owner, supplierOf(world, HEAD, id), { kind: 'prepayment', amount, payType: '现金' })
}
