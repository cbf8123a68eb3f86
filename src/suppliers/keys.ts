import { drafts, jsonText, perSession, record } from '../core/storage/keyForms'
import type { Shortage } from './distributors/stock'
import type { NamedStore, SupplierSource } from './records'

export const supplierKeys = perSession({
  /** The last search of the platform; `formKeys.ts` removes it. */
  addSupplierMes: record<{ keyword: string; StoreSaleType: number }>('keyword', 'StoreSaleType'),
  /** Name of the platform store bound to the supplier whose detail the list opens; "--" for none. */
  bindStoreObj: jsonText,
  /** Goods that a distributor runs short of, for the distribution sale to him, which removes it. */
  transGoods: record<{ warnGoods: Shortage[]; disId: string }>('warnGoods', 'disId'),
})

/** What the two searches hand to the form of the supplier of that id, or of a new one (''); `formKeys.ts` removes them. */
export const supplierDrafts = drafts({
  addSupplier: record<SupplierSource>('name'),
  storeName: record<NamedStore>('storeName'),
})
