/** What growers have published of their land, one notice for each region of the lowest level. */
import { AddDays, dateText, now } from '../../src/core/values/time'
import type { PublishedNotice } from '../../src/messages/records'
import { regionAt, regions } from './regions'

/**
 * Builds the notices afresh on each call, by walking the lowest regions and dealing out crops from
 * this table by place. Nothing is kept between calls: ids, crops and areas follow from a region's
 * place in the filtered list, and the dates from the current time.
 */
const crops = [
  { plantName: '水稻', period: '140天', perMu: 600 },
  { plantName: '茶叶', period: '多年生', perMu: 80 },
  { plantName: '小麦', period: '210天', perMu: 400 },
  { plantName: '番茄', period: '120天', perMu: 4000 },
]

const inDays = (days: number) => dateText(AddDays(now(), days))

export const plantingNotices = (): (PublishedNotice & { regionId: string })[] =>
  regions
    .filter(({ regionCode }) => !regions.some(({ parentCode }) => parentCode === regionCode))
    .map(({ regionCode, regionName }, place) => {
      // Neighbours in the list share a crop, and the modulo wraps round at the end: place 3 gets
      // 番茄 and then 水稻.
      const plots = [crops[place % crops.length], crops[(place + 1) % crops.length]]
      // Both crops are given this same area. Place 2 has 7.5, so its 小麦 yields 7.5 * 400 = 3000千克.
      const area = 3.5 + place * 2
      return {
        id: `planting-${place + 1}`,
        regionId: regionAt(regionCode).regionId,
        title: `${regionName}${plots[0].plantName}种植信息`,
        description: `合作社今年种植${plots[0].plantName}和${plots[1].plantName}，欢迎农资店联系供货。`,
        startTimeStr: inDays(-5 - place),
        endTimeStr: inDays(60),
        plantList: plots.map(({ plantName, period, perMu }) => ({
          plantName,
          area,
          unit: '亩',
          yearStr: inDays(-30),
          period,
          outPut: `${area * perMu}千克`,
        })),
      }
    })
