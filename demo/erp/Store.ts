/*
 * Answers calls about the user's store: its profile, settings, score figures, micro shop and
 * purchase defaults, and searches of the platform's firms. The store is resolved from the user,
 * through `storeOf` or `user.storeId`, and not from an id in the request. Settings are plain
 * fields on that shared record, so what a setter writes the matching getter reads on the next
 * call. Setters check first and assign last, because `refuse` ends the call and must leave the old
 * value standing. The firm searches narrow a list with `firmsWith` and differ in the further
 * filter and in the columns they pick.
 */
import type { StoreImage } from '../../src/account/records'
import { dateText, readTime } from '../../src/core/values/time'
import type { PurchaseConfig } from '../../src/goods/records'
import type { editBody, fillInBody } from '../../src/store/profile/bodies'
import { type Action, ok, only, page } from '../erp'
import { bindableStores } from '../ledger/bindings'
import { isWithin } from '../ledger/documents'
import { lendCredential } from '../ledger/files'
import { findShop, openShop } from '../ledger/microShops'
import { type Firm, firmsWith } from '../ledger/platform'
import { defaultsOf, keepDefaults } from '../ledger/purchaseDefaults'
import { clearStore } from '../ledger/reset'
import { checkRight } from '../ledger/roles'
import { checkCode, smsPurposes } from '../ledger/sms'
import { changeProfile, licenceEntry, openStore, profileOf } from '../ledger/storeProfiles'
import { storeOf } from '../ledger/stores'
import { refuse } from '../refuse'
import { userInfo } from './answers/userInfo'

export const GetStoreInfo: Action = ({ world, user }) => {
  const profile = profileOf(world, storeOf(world, user))
  // A missing date is read as an empty text. If the reading gives nothing, `&&` passes that on, so
  // `dateText` is not called without a time.
  const expiry = readTime(profile.pbLicenseExpirationDate ?? '')
  return ok({ ...profile, pbLicenseExpirationDateDisplay: expiry && dateText(expiry) })
}

export const Add: Action<ReturnType<typeof fillInBody>> = ({ world, user, body }) => {
  openStore(world, user, body)
  return ok()
}

export const EditStoreInfo: Action<ReturnType<typeof editBody>> = ({ world, user, body }) => {
  // Takes `isDelete` out of the body so that the flag is not written into the profile with the
  // other fields.
  const { isDelete: _, ...profile } = body
  changeProfile(world, storeOf(world, user), profile)
  return ok(userInfo(world, user))
}

export const UpdateStoreImage: Action<StoreImage[] | null> = ({ world, user, body }) => {
  // `null` is let through and stored as the list; a single object or a missing body is refused.
  if (body !== null && !Array.isArray(body)) refuse('图片列表不正确')
  changeProfile(world, storeOf(world, user), { requestStoreImageList: body })
  return ok(userInfo(world, user))
}

export const AllowModifyStoreRegionList: Action = () => ok([])

export const GetBusinessLicenseEntity: Action = ({ world, query }) => ok(licenceEntry(world, query.get('code')))

/**
 * Both the answer for the client's choice and the list of values that `SetProfitAlgorithm`
 * accepts, so a row added here can be set at once.
 */
const algorithms = [
  { enumValue: 0, enumName: '完全平均法' },
  { enumValue: 1, enumName: '移动加权平均法' },
]

export const GetProfitAlgorithms: Action = () => ok(algorithms)
/**
 * A store that has chosen nothing counts as 1. It has to be `??`: 0 is a valid choice, and `||`
 * would turn it into 1.
 */
export const GetProfitAlgorithm: Action = ({ world, user }) => ok(storeOf(world, user).profitAlgorithm ?? 1)
export const SetProfitAlgorithm: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1015004')
  // Compared with `===`, so the number 1 passes and the text "1" is refused.
  if (!algorithms.some(({ enumValue }) => enumValue === body.algorithm)) refuse('没有这种算法')
  storeOf(world, user).profitAlgorithm = body.algorithm
  return ok()
}

export const SetSubscriptionRatio: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1015004')
  // One to six digits without a leading zero, thus 1 to 999999: "100" passes, while "0", "05",
  // "1.5" and "1000000" do not. `test` turns a number into text first, so 100 and "100" both end
  // up stored as the number 100.
  if (!/^[1-9]\d{0,5}$/.test(body.ratio)) refuse('积分比例不正确')
  storeOf(world, user).subscriptionRatio = Number(body.ratio)
  return ok()
}

/** The code is the one sent to the store's phone. */
export const ClearStoreData: Action = ({ world, user, query }) => {
  checkRight(world, user, 'R_ERP_1015002')
  const store = storeOf(world, user)
  // Checked against the store's own number, not the user's, and for the purpose of a data reset.
  // The result is not used, so a wrong code has to end the call here, before `clearStore`. A
  // missing code goes in as an empty text.
  checkCode(world, store.contactInformation, query.get('verificationCode') ?? '', smsPurposes.dataReset)
  clearStore(world, store)
  return ok()
}

export const GetStoreAccountRecordIsQualified: Action = () => ok(true)

/** The stores of exactly that name or owner's phone. */
export const GetStore: Action<{ key: string }> = ({ world, body }) =>
  ok(
    bindableStores(world)
      .filter(({ name, storeManPhone }) => [name, storeManPhone].includes(body.key.trim()))
      .map(store => only(store, 'id', 'name', 'storeManPhone', 'legalPersonName')),
  )

/**
 * The key is the data of the answer and the token goes beside it as `dataExtend`.
 * `GetUploadDecrypt` expects the two together again, as `key` and `token` of its body.
 */
export const GetUploadKey: Action = ({ world, query }) => {
  const { key, token } = lendCredential(world, query.get('dt'))
  return ok(key, { dataExtend: token })
}

export const GetUploadDecrypt: Action = ({ world, body }) => {
  // Node's base64 decoder skips whitespace, so "YW Jj" would decode to "abc" just as "YWJj" does;
  // the test refuses it beforehand. The key has to be one that `world.uploadKeys` holds, and takes
  // no part in the decoding.
  if (/\s/.test(body.token) || !world.uploadKeys.has(body.key)) refuse('凭证无效')
  return ok(Buffer.from(body.token, 'base64').toString())
}

export const GetScore: Action = ({ world, user }) => ok(storeOf(world, user).score)
export const GetSubscriptionRatio: Action = ({ world, user }) => ok(storeOf(world, user).subscriptionRatio)

/** Points per yuan. */
export const PutScore: Action = ({ world, user, body }) => {
  // The same range as in `SetSubscriptionRatio`, 1 to 999999. The value goes to `moneyScore`,
  // which is a different field from the `score` that `GetScore` answers.
  if (!/^[1-9]\d{0,5}$/.test(body.scoreScale)) refuse('积分比例不正确')
  storeOf(world, user).moneyScore = Number(body.scoreScale)
  return ok()
}

/** Days before the end of a shelf life at which the store wants to be reminded. */
export const GetGoosTempDay: Action = ({ world, user }) => ok(storeOf(world, user).reminderDays)
export const SetGoosTempDay: Action = ({ world, user, body }) => {
  // 0 is allowed. -1, 2.5 and the text "3" are refused, since `Number.isInteger` converts nothing.
  if (!Number.isInteger(body.tempDay) || body.tempDay < 0) refuse('请输入整数数量')
  storeOf(world, user).reminderDays = body.tempDay
  return ok()
}

export const GetPeripheryStore: Action = ({ world, user }) => ok(findShop(world, user.storeId) !== undefined)

/**
 * A store without a shop answers 0, the same as a shop whose state is not set.
 */
export const GetOnlinePayment: Action = ({ world, user }) => ok(findShop(world, user.storeId)?.onlinePayState ?? 0)

export const ConfirmOpenPeripheryStore: Action = ({ world, user }) => {
  checkRight(world, user, 'R_ERP_1005031')
  openShop(world, storeOf(world, user).id)
  return ok()
}

// The searches of the platform's stores and makers.

const entry = (firm: Firm) => only(firm, 'name', 'legalPersonName', 'storeManPhone', 'address', 'storeSaleType')
/**
 * Gives the firm's id as `storeId`, while `GetListEntity` adds it to the same columns as `id`.
 */
const supplierEntry = (firm: Firm) => ({ ...entry(firm), storeId: firm.id })

/**
 * The region's fields lie flat in the row, not nested. They are spread after the picked columns,
 * so a region field of the same name would win.
 */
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

/**
 * The firms that fit the keyword are searched again with the phone, so a firm has to fit both. The
 * sale type must then be equal, without conversion.
 */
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

/**
 * Gives the same rows as `Search`, but cut into pages by the body's paging fields.
 */
export const SearchForPageList: Action = ({ world, body }) =>
  page(firmsWith(world.platformStores, body.keyword).map(platformStore), body)

export const GetPurchaseConfig: Action = ({ world, user }) => ok(defaultsOf(world, user.storeId))

export const AddPurchaseConfig: Action<PurchaseConfig> = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1015006')
  keepDefaults(world, user.storeId, body)
  return ok(true)
}

export const GetStoreScoreHistoryPageList: Action = ({ world, user, body }) => {
  // Just `null` lifts the filter by type; another value has to equal the type of the change.
  const rows = world.scoreChanges
    .filter(({ storeId, time }) => storeId === user.storeId && isWithin(time, body))
    .filter(({ type }) => body.changeScoreType === null || type === body.changeScoreType)
    .map(({ type, score, remark, time }) => ({ changeScoreType: type, changeScore: score, remark, createTime: time }))
  // Puts the change that was added last first. `map` has built a new array, so reversing it in
  // place leaves `world.scoreChanges` in its order.
  return page(rows.reverse(), body)
}
