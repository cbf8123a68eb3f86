import { jsonText, perSession, record } from '../core/keyForms'
import type { Shortage } from './distributors/stock'
import type { NamedStore, SupplierSource } from './records'

export const supplierKeys = perSession({
  // What the two searches hand to the supplier form; `formKeys.ts` removes them.
  addSupplier: record<SupplierSource>('name'),
  addSupplierMes: record<{ keyword: string; StoreSaleType: number }>('keyword', 'StoreSaleType'),
  storeName: record<NamedStore>('storeName'),
  /** Name of the platform store bound to the supplier whose detail the list opens; "--" for none. */
  bindStoreObj: jsonText,
  /** Goods that a distributor runs short of, for the distribution sale to him, which removes it. */
  transGoods: record<{ warnGoods: Shortage[]; disId: string }>('warnGoods', 'disId'),
})
