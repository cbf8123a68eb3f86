/** What the home page fetches for other pages at each visit. It is kept even when the user has gone on meanwhile. */
import { getStoreInfo } from '../account/ownStore'
import type { StoreRecord } from '../account/records'
import { kept } from '../core/keys'
import { $http, $list, type RequestFailure } from '../core/servers/server'
import { goodsKeys } from '../goods/keys'
import type { RegionDepositConfig } from '../goods/records'
import { receiptsKeys } from '../receipts/keys'
import { xiaopiaoData_Set, xiaopiaoData_SetTui } from '../receipts/settings'
import { keepAddress } from '../store/profile/addressKey'

const receiptSettings = [
  { type: 1, key: receiptsKeys.saleXiaopiao, shape: xiaopiaoData_Set },
  { type: 2, key: receiptsKeys.tuiXiaopiao, shape: xiaopiaoData_SetTui },
  { type: 5, key: receiptsKeys.jhXiaopiao, shape: xiaopiaoData_Set },
  { type: 6, key: receiptsKeys.jhthXiaopiao, shape: xiaopiaoData_SetTui },
]

/** Answers the store's profile. */
export function fillCaches(): Promise<StoreRecord> {
  for (const setting of receiptSettings) getXiaopiao_sale(setting)
  getRegionDepositConfig()
  return loadStore()
}

/** The basic settings of one kind of receipt ("xiaopiao"). */
async function getXiaopiao_sale({ type, key, shape }: (typeof receiptSettings)[number]) {
  const data = await $list<Parameters<typeof shape>[0][number]>({
    url: `/Api/SmallTicket/SystemSmallTicketList?type=${type}`,
    lostMsg: '小票信息获取失败，请稍后重试',
    outlivesPage: true,
  })
  key.set(shape(data))
}

/** The region's deposit programme. It switches deposits on; the user may switch them off again. */
async function getRegionDepositConfig() {
  const url = '/Api/SWCommon/GetConfigRegionDeposit'
  try {
    const { data } = await $http<RegionDepositConfig | null>({ url, showMsg: false, outlivesPage: true })
    if (data?.projectType) {
      goodsKeys.regionDeposit.set(data)
      goodsKeys.yajinKg.set(true)
    } else goodsKeys.regionDeposit.remove()
  } catch (failure) {
    // A refusal says that there is no programme, a lost request says nothing.
    if ((failure as RequestFailure).answer) goodsKeys.regionDeposit.remove()
  }
}

async function loadStore() {
  const store = await getStoreInfo({ showMsg: false, outlivesPage: true })
  const user = kept.cookieUserInfo.get()
  if (user) kept.cookieUserInfo.set({ ...user, telPhone: store.contactInformation })
  keepAddress(store)
  return store
}
