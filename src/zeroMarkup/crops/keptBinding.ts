/** The binding of one crop, between the server and its save. */
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { listOf } from '../../core/values/merge'
import { zeroKeys } from '../keys'
import type { ZeroPriceCropGoodsRecord } from '../records'
import { type Binding, boundIds, isSameBinding } from './binding'

export const bindingPath = (cropId: string) =>
  `/Api/ZeroPriceCropGoods/GetByZeroPriceCropId?zeroPriceCropId=${encodeURIComponent(cropId)}`

export function keepBinding(cropId: string, binding: Binding): Binding {
  zeroKeys.bindGoodsList.set(binding)
  zeroKeys.sureBindlist.set(boundIds(binding))
  zeroKeys.bindCropId.set(cropId)
  return binding
}

const askBinding = (cropId: string) =>
  $list<ZeroPriceCropGoodsRecord>({ url: bindingPath(cropId), loading: 'covered', lostMsg })

export async function fetchBinding(cropId: string) {
  const binding = await askBinding(cropId)
  zeroKeys.boundBefore.set(boundIds(binding))
  return keepBinding(cropId, binding)
}

/** A save replaces the whole binding, so it never begins with a missing one or with another crop's. */
export const openBinding = async (cropId: string): Promise<Binding> =>
  (zeroKeys.bindCropId.get() === cropId && zeroKeys.boundBefore.get() && zeroKeys.bindGoodsList.get()) ||
  fetchBinding(cropId)

const boundBefore = () => zeroKeys.boundBefore.get() ?? []

export const isUnsaved = (binding: Binding) => !isSameBinding(boundIds(binding), boundBefore())

/** Somebody else may have bound goods to the crop meanwhile. */
export const idsToSave = async (cropId: string, binding: Binding) =>
  listOf<string>()({ base: boundBefore(), mine: boundIds(binding), theirs: boundIds(await askBinding(cropId)) })

export function forgetBinding() {
  const { bindGoodsList, sureBindlist, bindCropId, boundBefore } = zeroKeys
  for (const key of [bindGoodsList, sureBindlist, bindCropId, boundBefore]) key.remove()
}
