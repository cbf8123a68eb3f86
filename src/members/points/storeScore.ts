import { $http } from '../../core/servers/server'

/** The store's own score on the platform. */
export async function getStoreScore(): Promise<number> {
  const { data } = await $http<number>({ url: '/Api/Store/GetScore', loading: true, lostMsg: '获取农资店积分失败' })
  return Number(data ?? 0)
}
