/** What the home page fetches for other pages at each visit. It is kept even when the user has gone on meanwhile. */
import { kept } from '../core/keys'
import { $http, type RequestFailure } from '../core/server'
import { xiaopiaoData_Set, xiaopiaoData_SetTui } from '../receipts/settings'

const receiptSettings = [
  { type: 1, key: kept.saleXiaopiao, shape: xiaopiaoData_Set },
  { type: 2, key: kept.tuiXiaopiao, shape: xiaopiaoData_SetTui },
  { type: 5, key: kept.jhXiaopiao, shape: xiaopiaoData_Set },
  { type: 6, key: kept.jhthXiaopiao, shape: xiaopiaoData_SetTui },
]

export function fillCaches() {
  for (const { type, key, shape } of receiptSettings) {
    $http<Parameters<typeof shape>[0]>({
      url: `/Api/SmallTicket/SystemSmallTicketList?type=${type}`,
      lostMsg: '小票信息获取失败，请稍后重试',
      outlivesPage: true,
    }).then(({ data }) => key.set(shape(data)))
  }
  loadRegionDeposit()
  loadStore()
}

/** The region's deposit programme. It switches deposits on; the user may switch them off again. */
async function loadRegionDeposit() {
  const url = '/Api/SWCommon/GetConfigRegionDeposit'
  try {
    const { data } = await $http<{ deposit: number; projectType?: unknown } | null>({
      url,
      showMsg: false,
      outlivesPage: true,
    })
    if (data?.projectType) {
      kept.regionDeposit.set({ ...data, projectType: data.projectType })
      kept.yajinKg.set(true)
    } else kept.regionDeposit.remove()
  } catch (failure) {
    // A refusal says that there is no programme, a lost request says nothing.
    if ((failure as RequestFailure).answer) kept.regionDeposit.remove()
  }
}

interface StoreProfile {
  contactInformation?: string
  address?: string
  longitude?: number | string
  latitude?: number | string
  provinceName?: string
  cityName?: string
}

async function loadStore() {
  const { data: store } = await $http<StoreProfile>({
    url: '/Api/Store/GetStoreInfo',
    showMsg: false,
    outlivesPage: true,
  })
  const user = kept.cookieUserInfo.get()
  if (user) kept.cookieUserInfo.set({ ...user, telPhone: store.contactInformation })
  const region = `${store.provinceName ?? ''}${store.cityName ?? ''}`
  kept.address.set([store.address, store.longitude, store.latitude, region].map(part => part ?? '').join('&&'))
}
