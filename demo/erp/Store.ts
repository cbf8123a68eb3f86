import { type Action, ok, only, page } from '../erp'
import { type Firm, firmsWith } from '../ledger/platform'
import { clearStore } from '../ledger/reset'
import { checkRight } from '../ledger/roles'
import { checkCode } from '../ledger/sms'
import { storeOf } from '../ledger/stores'
import { refuse } from '../refuse'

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

const algorithms = [
  { enumValue: 0, enumName: '完全平均法' },
  { enumValue: 1, enumName: '移动加权平均法' },
]

export const GetProfitAlgorithms: Action = () => ok(algorithms)
export const GetProfitAlgorithm: Action = ({ world, user }) => ok(storeOf(world, user).profitAlgorithm ?? 1)
export const SetProfitAlgorithm: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1015004')
  if (!algorithms.some(({ enumValue }) => enumValue === body.algorithm)) refuse('没有这种算法')
  storeOf(world, user).profitAlgorithm = body.algorithm
  return ok()
}

export const SetSubscriptionRatio: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1015004')
  if (!/^[1-9]\d{0,5}$/.test(body.ratio)) refuse('积分比例不正确')
  storeOf(world, user).subscriptionRatio = Number(body.ratio)
  return ok()
}

/** The code is the one sent to the store's phone. */
export const ClearStoreData: Action = ({ world, user, query }) => {
  checkRight(world, user, 'R_ERP_1015002')
  const store = storeOf(world, user)
  checkCode(world, store.contactInformation, query.get('verificationCode') ?? '')
  clearStore(world, store)
  return ok()
}

export const GetStoreAccountRecordIsQualified: Action = () => ok(true)

/** The day's credential for object storage, enciphered, with the key that opens it. */
export const GetUploadKey: Action = ({ world, query }) => {
  const date = query.get('dt') ?? ''
  if (!/^\d{4}-\d\d-\d\d$/.test(date)) refuse('日期不正确')
  const keyId = world.newId('upload-key-')
  world.uploadKeys.add(keyId)
  const credential = { KKPoint: 'demo', KKId: keyId, KKKey: 'demo-secret', KKName: 'demo-bucket' }
  const withDate = JSON.stringify(credential)
    .split(',')
    .join(`${date.replace(/-/g, '')},`)
  return ok(keyId, { dataExtend: Buffer.from(withDate).toString('base64').replace(/.{76}/g, '$&\r\n') })
}

export const GetUploadDecrypt: Action = ({ world, body }) => {
  if (/\s/.test(body.token) || !world.uploadKeys.has(body.key)) refuse('凭证无效')
  return ok(Buffer.from(body.token, 'base64').toString())
}

export const GetScore: Action = ({ world, user }) => ok(storeOf(world, user).score)
export const GetSubscriptionRatio: Action = ({ world, user }) => ok(storeOf(world, user).subscriptionRatio)

/** Points per yuan. */
export const PutScore: Action = ({ world, user, body }) => {
  if (!/^[1-9]\d{0,5}$/.test(body.scoreScale)) refuse('积分比例不正确')
  storeOf(world, user).moneyScore = Number(body.scoreScale)
  return ok()
}

/** Days before the end of a shelf life at which the store wants to be reminded. */
export const GetGoosTempDay: Action = ({ world, user }) => ok(storeOf(world, user).reminderDays)
export const SetGoosTempDay: Action = ({ world, user, body }) => {
  if (!Number.isInteger(body.tempDay) || body.tempDay < 0) refuse('请输入整数数量')
  storeOf(world, user).reminderDays = body.tempDay
  return ok()
}

// The searches of the platform's stores and makers.

const entry = (firm: Firm) => only(firm, 'name', 'legalPersonName', 'storeManPhone', 'address', 'storeSaleType')
const supplierEntry = (firm: Firm) => ({ ...entry(firm), storeId: firm.id })

const platformStore = (firm: Firm) => ({
  ...only(firm, 'id', 'name', 'legalPersonName', 'address', 'enterpriseCreditCode', 'businessLicense'),
  ...firm.region,
  contactInformation: firm.storeManPhone,
})

export const GetListEntity: Action = ({ world, body }) =>
  ok(
    firmsWith(world.platformStores, body.fname)
      .filter(firm => firm.storeSaleType === body.ftypr)
      .map(firm => ({ ...entry(firm), id: firm.id })),
  )

export const SearchStore: Action = ({ world, body }) =>
  ok(
    firmsWith(firmsWith(world.platformStores, body.keyword), body.phone)
      .filter(firm => firm.storeSaleType === body.StoreSaleType)
      .map(supplierEntry),
  )

export const SearchManufacture: Action = ({ world, query }) =>
  ok(firmsWith(world.makers, query.get('keyword')).map(supplierEntry))

export const Search: Action = ({ world, query }) =>
  ok(firmsWith(world.platformStores, query.get('keyword')).map(platformStore))

export const SearchForPageList: Action = ({ world, body }) =>
  page(firmsWith(world.platformStores, body.keyword).map(platformStore), body)
