/** The ways into and out of the supplier form. What a search left for an earlier form must not fill the next. */
import { back, open } from '../core/navigation/address'
import type { Draft } from '../core/storage/keyForms'
import { supplierDrafts, supplierKeys } from './keys'
import type { NamedStore, SupplierSource } from './records'

const { addSupplier, storeName } = supplierDrafts

/**
 * Where the two searches leave their picks. The later one replaces the other, or the form would mix two firms; only of
 * the same firm both stay.
 */
export const chosenSource: Draft<SupplierSource> = id => ({
  ...addSupplier(id),
  set(source) {
    if (storeName(id).get()?.storeName !== source.name) storeName(id).remove()
    addSupplier(id).set(source)
  },
})
export const chosenName: Draft<NamedStore> = id => ({
  ...storeName(id),
  set(store) {
    if (addSupplier(id).get()?.name !== store.storeName) addSupplier(id).remove()
    storeName(id).set(store)
  },
})

export const keptPicks = (id = '') => ({ source: addSupplier(id).get(), named: storeName(id).get() })

export function forgetPicks() {
  for (const key of [addSupplier(''), storeName(''), supplierKeys.addSupplierMes]) key.remove()
}

export function openNewSupplier() {
  forgetPicks()
  open('ziliao_gongyingshangguanli_add')
}

export function editSupplier(supplierId: string) {
  forgetPicks()
  open('ziliao_gongyingshangguanli_edt', { supplierId })
}

export function leaveForm() {
  forgetPicks()
  back()
}
