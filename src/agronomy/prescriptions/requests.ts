/** What several pages of the plant clinic ask the server. */
import { $http, $list, $record } from '../../core/servers/server'
import type { PestRecord } from '../../sale/note/records'
import type { PrescriptionRecord } from '../../sale/prescription/records'
import type { PrescriptionStatistics } from './records'

export const getPrescriptionDetail = (id: string) =>
  $record<PrescriptionRecord>({
    url: `/Api/StoreRecipe/GetDetail?id=${encodeURIComponent(id)}`,
    loading: 'covered',
    lostMsg: '系统错误',
  })

/** The crops that were prescribed for, each with what was found on it. A prescription needs no result to be sold. */
export async function getPrescriptionStatisticsData() {
  const url = '/Api/StoreRecipe/GetStoreRecipeStatisticsList'
  const { data } = await $http<PrescriptionStatistics>({ url, loading: true })
  return (data?.list1 ?? []).map(crop => ({
    ...crop,
    children: (data?.list2 ?? [])
      .filter(pest => pest.cropName === crop.cropName)
      .map(pest => ({ ...pest, content: pest.content || '未填写诊断结果' })),
  }))
}

export type PrescribedCrop = Awaited<ReturnType<typeof getPrescriptionStatisticsData>>[number]

export const getPestsList = (crop: string) =>
  $list<PestRecord>({
    url: '/Api/Formula/getPestByName',
    data: { crop, pestName: '', pestType: '' },
    loading: 'covered',
  })

/** The notes on use that the store wrote lately for a goods. */
export const getStoreRecipeListByGoodsId = (goodsId: string) =>
  $list<string>({
    url: `/Api/StoreRecipe/GetStoreRecipeListByGoodsId?goodsId=${encodeURIComponent(goodsId)}`,
  })
