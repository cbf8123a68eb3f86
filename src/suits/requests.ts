import { forgetPagesOf } from '../core/navigation/address'
import { create } from '../core/servers/doubt'
import { $http, $list, $record } from '../core/servers/server'
import { lostMsg } from '../core/tell'
import type { CartLine } from '../sale/records'
import type { StockLine } from '../stock/records'
import type { SuitForm, SuitRecord } from './records'
import { addedSuit, updatedSuit } from './suit'

export const getSuit = (id: string) =>
  $record<SuitRecord>({ url: `/Api/Suit/Get?id=${encodeURIComponent(id)}`, loading: true })

export async function deleteSuit(id: string) {
  await $http({ url: `/Api/Suit/Delete?goodsid=${encodeURIComponent(id)}`, loading: 'covered', lostMsg })
  forgetPagesOf(id)
}

export const getStockLines = (wareHouseId: string) =>
  $list<StockLine>({ url: '/Api/StoreBatch/GetBatchs', data: { wareHouseId, sortType: 1 }, lostMsg })

/** Updates the suit that is edited, and adds one where none is. */
export const saveSuit = (form: SuitForm, lines: CartLine[], edited: SuitRecord | undefined, finish: () => void) =>
  edited
    ? $http({ url: '/Api/Suit/Update', data: updatedSuit(form, lines, edited), loading: 'covered', lostMsg })
    : create({
        name: `套装“${form.suitName}”`,
        url: '/Api/Suit/Add',
        data: addedSuit(form, lines),
        about: form.suitName,
        finish,
      })
