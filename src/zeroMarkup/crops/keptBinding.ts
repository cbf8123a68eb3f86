/** The binding of one crop, between the server and its save. */
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { zeroKeys } from '../keys'
import type { ZeroPriceCropGoodsRecord } from '../records'
import { type Binding, boundIds } from './binding'

export const bindingPath = (cropId: string) =>
  `/Api/ZeroPriceCropGoods/GetByZeroPriceCropId?zeroPriceCropId=${encodeURIComponent(cropId)}`

export function keepBinding(cropId: string, binding: Binding): Binding {
  zeroKeys.bindGoodsList.set(binding)
  zeroKeys.sureBindlist.set(boundIds(binding))
  zeroKeys.bindCropId.set(cropId)
  return binding
}

export const fetchBinding = async (cropId: string) =>
  keepBinding(cropId, await $list<ZeroPriceCropGoodsRecord>({ url: bindingPath(cropId), loading: true, lostMsg }))

/** A save replaces the whole binding, so it never begins with a missing one or with another crop's. */
export const openBinding = async (cropId: string): Promise<Binding> =>
  (zeroKeys.bindCropId.get() === cropId && zeroKeys.sureBindlist.get() && zeroKeys.bindGoodsList.get()) ||
  fetchBinding(cropId)

export function forgetBinding() {
  for (const key of [zeroKeys.bindGoodsList, zeroKeys.sureBindlist, zeroKeys.bindCropId]) key.remove()
}
