import { type Action, ok } from '../erp'

export const GetStoreInfo: Action = ({ world, user }) => {
  const store = world.stores.find(known => known.id === user.storeId)!
  const owner = world.users.find(known => known.storeId === store.id && known.isAdmin)
  return ok({
    id: store.id,
    name: store.storeName,
    contactInformation: store.contactInformation,
    legalPersonName: owner?.userName,
    regionId: store.regionId,
    provinceName: '浙江省',
    cityName: '杭州市',
    countyName: '余杭区',
    address: '径山镇集镇路18号',
    longitude: 119.83,
    latitude: 30.37,
  })
}

/** 1 is the moving average, 0 the full average. */
export const GetProfitAlgorithm: Action = () => ok(1)
