/*
 * Reads, adds, updates and deletes suits on the server, and reads the stock lines of a warehouse.
 * Adding goes through `create`, while an update first fetches the stored suit and leaves it to
 * `replaceStored` whether the new one is sent.
 */
import { forgetPagesOf } from '../core/navigation/address'
import { create } from '../core/servers/book'
import { ownIn, replaceStored } from '../core/servers/replaceStored'
import { $http, $list, $record, type Request } from '../core/servers/server'
import type { Entry } from '../core/storage/keyForms'
import { lostMsg } from '../core/tell'
import type { CartLine } from '../sale/records'
import type { StockLine } from '../stock/records'
import type { SuitForm, SuitRecord } from './records'
import { addedSuit, digest, updatedSuit } from './suit'

export const getSuit = (id: string, loading: Request['loading'] = true) =>
  $record<SuitRecord>({ url: `/Api/Suit/Get?id=${encodeURIComponent(id)}`, loading, lostMsg })

export async function deleteSuit(id: string) {
  await $http({ url: `/Api/Suit/Delete?goodsid=${encodeURIComponent(id)}`, loading: 'covered', lostMsg })
  // Runs after the awaited request, so a rejected deletion leaves the suit's pages remembered.
  forgetPagesOf(id)
}

export const getStockLines = (wareHouseId: string) =>
  $list<StockLine>({ url: '/Api/StoreBatch/GetBatchs', data: { wareHouseId, sortType: 1 }, lostMsg })

export const addSuit = (form: SuitForm, lines: CartLine[], finish: () => void) =>
  create({
    name: `套装“${form.suitName}”`,
    url: '/Api/Suit/Add',
    data: addedSuit(form, lines),
    about: form.suitName,
    finish,
  })

/** Undefined where the user rather keeps what a colleague has stored. `own` holds the digests of his own. */
export async function updateSuit(form: SuitForm, lines: CartLine[], edited: SuitRecord, own: Entry<number[]>) {
  // Fetched anew, because `edited` is only as recent as the moment the editor loaded it. Both this
  // suit and `data` pass through `digest`, which rebuilds them the same way, so the two results
  // can be compared.
  const newest = digest(await getSuit(edited.id, 'covered'))
  const data = updatedSuit(form, lines, edited)
  return replaceStored('套装', { ...ownIn(own), newest, sent: digest(data) }, () =>
    $http({ url: '/Api/Suit/Update', data, loading: 'covered', lostMsg }),
  )
}
