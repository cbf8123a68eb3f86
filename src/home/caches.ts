/** What the home page fetches for other pages at each visit. It is kept even when the user has gone on meanwhile. */
import type { StoreRecord } from '../account/records'
import { kept } from '../core/keys'
import { $http, type RequestFailure } from '../core/server'
import { xiaopiaoData_Set, xiaopiaoData_SetTui } from '../receipts/settings'
import type { RegionDepositConfig } from './records'

const receiptSettings = [
  { type: 1, key: kept.saleXiaopiao, shape: xiaopiaoData_Set },
  { type: 2, key: kept.tuiXiaopiao, shape: xiaopiaoData_SetTui },
  { type: 5, key: kept.jhXiaopiao, shape: xiaopiaoData_Set },
  { type: 6, key: kept.jhthXiaopiao, shape: xiaopiaoData_SetTui },
]

export function fillCaches() {
  for (const setting of receiptSettings) getXiaopiao_sale(setting)
  getRegionDepositConfig()
  loadStore()
}

/** The basic settings of one kind of receipt ("xiaopiao"). */
async function getXiaopiao_sale({ type, key, shape }: (typeof receiptSettings)[number]) {
  const { data } = await $http<Parameters<typeof shape>[0]>({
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
      kept.regionDeposit.set(data)
      kept.yajinKg.set(true)
    } else kept.regionDeposit.remove()
  } catch (failure) {
    // A refusal says that there is no programme, a lost request says nothing.
    if ((failure as RequestFailure).answer) kept.regionDeposit.remove()
  }
}

async function loadStore() {
  const { data: store } = await $http<StoreRecord>({
    url: '/Api/Store/GetStoreInfo',
    showMsg: false,
    outlivesPage: true,
  })
  const user = kept.cookieUserInfo.get()
  if (user) kept.cookieUserInfo.set({ ...user, telPhone: store.contactInformation })
  const region = `${store.provinceName ?? ''}${store.cityName ?? ''}`
  kept.address.set([store.address, store.longitude, store.latitude, region].map(part => part ?? '').join('&&'))
}
