/*
 * Books a purchase from a short draft, in the name of the first user on the store's staff. One
 * warehouse serves the whole document, so callers don't name it line by line.
 */
import { bookDocument, type DocumentDraft, type LineDraft } from '../ledger/documents'
import { HEAD } from '../ledger/stores'
import { supplierOf } from '../ledger/suppliers'
import { staffOf } from '../ledger/users'
import { defaultWarehouse } from '../ledger/warehouses'
import type { World } from '../ledger/world'

export interface PlainPurchase extends Omit<DocumentDraft, 'kind' | 'lines'> {
  storeId?: string
  supplierId: string
  wareHouseId?: string
  lines: Omit<LineDraft, 'wareHouseId'>[]
}

/** The owner buys, into his store's default warehouse unless one is named; answers the document. */
export function buy(world: World, { storeId = HEAD, supplierId, lines, ...draft }: PlainPurchase) {
  const { wareHouseId = defaultWarehouse(world, storeId).id } = draft
  // Spread last, `draft` may replace the partner, but by its type neither the kind nor the lines.
  return bookDocument(world, staffOf(world, storeId)[0], {
    kind: 'purchase',
    partner: supplierOf(world, storeId, supplierId),
    lines: lines.map(line => ({ ...line, wareHouseId })),
    ...draft,
  })
}
