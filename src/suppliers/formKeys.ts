/** The ways into and out of the supplier form. What a search left for an earlier form must not fill the next. */
import { back, open } from '../core/navigation/address'
import { supplierDrafts, supplierKeys } from './keys'

const { addSupplier, storeName } = supplierDrafts

export const keptPicks = (id = '') => ({ source: addSupplier(id).get(), named: storeName(id).get() })

export function forgetPicks() {
  for (const key of [addSupplier(''), storeName(''), supplierKeys.addSupplierMes]) key.remove()
}

export function openNewSupplier() {
  forgetPicks()
  open('ziliao_gongyingshangguanli_add')
}

/** `place` is where the list stands in the history. */
export function editSupplier(supplierId: string, place: number | string | null) {
  forgetPicks()
  open('ziliao_gongyingshangguanli_edt', { supplierId, place })
}

export function leaveForm() {
  forgetPicks()
  back()
}
