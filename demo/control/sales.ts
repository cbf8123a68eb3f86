/*
 * Books retail sales and their returns from short drafts, in the name of the first user on the
 * store's staff. `sell` works for any store that is named, while `takeBack` always looks the sale
 * up for the head store.
 */
import { bookDocument, type DocumentDraft, findDocument, type LineDraft } from '../ledger/documents'
import { memberOf } from '../ledger/members'
import { bookSaleReturn } from '../ledger/returns'
import { HEAD } from '../ledger/stores'
import { staffOf } from '../ledger/users'
import { defaultWarehouse } from '../ledger/warehouses'
import type { World } from '../ledger/world'

export interface PlainSale extends Omit<DocumentDraft, 'kind' | 'lines'> {
  storeId?: string
  memberId?: string
  lines: Omit<LineDraft, 'wareHouseId'>[]
}

/** The owner sells from his store's default warehouse; answers the document. */
export function sell(world: World, { storeId = HEAD, memberId, lines, ...draft }: PlainSale) {
  const wareHouseId = defaultWarehouse(world, storeId).id
  // Without a member the sale has no partner. `draft` comes last, so a caller's own channel or
  // partner wins over these.
  return bookDocument(world, staffOf(world, storeId)[0], {
    kind: 'sale',
    channel: 'retail',
    partner: memberId ? memberOf(world, storeId, memberId) : undefined,
    lines: lines.map(line => ({ ...line, wareHouseId })),
    ...draft,
  })
}

/** Some of a sale's first line comes back, for cash. */
export function takeBack(world: World, { saleId, count }: { saleId: string; count: number }) {
  const sale = findDocument(world, HEAD, saleId)!
  // The return names the line it takes from by `sourceLineId`. An unknown sale fails here, at
  // `sale.lines`, before anything is booked.
  return bookSaleReturn(world, staffOf(world, HEAD)[0], sale, {
    refund: 'cash',
    lines: [{ sourceLineId: sale.lines[0].id, count }],
  })
}
