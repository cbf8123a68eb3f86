/** Members and suppliers can be bound to a store that is registered on the platform. */
import { kept } from '../core/keys'
import { $http } from '../core/server'
import { storeBindingRegion } from '../core/settings'
import { lostMsg } from '../core/tell'
import type { StoreBinding } from './records'

export const offersStoreBinding = () => (kept.regionId.get() ?? '').includes(storeBindingRegion)

export const unbindStore = ({ id, type }: StoreBinding) =>
  $http({ url: '/Api/Member/BindStore', data: { id, storeId: null, type }, loading: 'covered', lostMsg })
