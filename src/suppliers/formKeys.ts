/** The ways into the supplier form. What a search left for an earlier form must not fill the next. */
import { open } from '../core/address'
import { supplierKeys } from './keys'

export function forgetPicks() {
  const { addSupplier, addSupplierMes, storeName } = supplierKeys
  for (const key of [addSupplier, addSupplierMes, storeName]) key.remove()
}

export function openNewSupplier() {
  forgetPicks()
  open('ziliao_gongyingshangguanli_add')
}

export function editSupplier(supplierId: string) {
  forgetPicks()
  open('ziliao_gongyingshangguanli_edt', { supplierId })
}
