import { type RegionFields, regionFields } from '../../src/core/regions/regionFields'

/** A few provinces down to their towns; some counties have none. */
const tree: Record<string, Record<string, Record<string, string>>> = {
  '86-33 浙江省': {
    '86-3301 杭州市': {
      '86-330110 余杭区': '径山镇 瓶窑镇 黄湖镇 仁和街道',
      '86-330109 萧山区': '临浦镇 瓜沥镇',
      '86-330122 桐庐县': '富春江镇 横村镇',
    },
    '86-3305 湖州市': { '86-330521 德清县': '武康街道 新市镇', '86-330523 安吉县': '' },
  },
  '86-32 江苏省': {
    '86-3205 苏州市': { '86-320509 吴江区': '平望镇 震泽镇', '86-320582 张家港市': '' },
    '86-3210 扬州市': { '86-321084 高邮市': '三垛镇 界首镇' },
    '86-3211 镇江市': { '86-321183 句容市': '茅山镇 白兔镇' },
  },
  '86-43 湖南省': {
    '86-4301 长沙市': { '86-430121 长沙县': '黄兴镇 江背镇', '86-430124 宁乡市': '花明楼镇' },
  },
}

interface RegionRow {
  regionCode: string
  regionName: string
  parentCode: string
}

export const regions: RegionRow[] = Object.entries(tree).flatMap(([province, cities]) => [
  row(province, '86'),
  ...Object.entries(cities).flatMap(([city, counties]) => [
    row(city, codeOf(province)),
    ...Object.entries(counties).flatMap(([county, towns]) => [
      row(county, codeOf(city)),
      ...towns
        .split(' ')
        .filter(Boolean)
        .map((town, index) => row(`${codeOf(county)}${101 + index} ${town}`, codeOf(county))),
    ]),
  ]),
])

/** Those of the head store's county, named after their committees. */
export const villages = [
  ['86-330110101201', '小古城', '村民委员会'],
  ['86-330110101202', '桥头社区', '居民委员会'],
  ['86-330110102201', '塘埠村', '委会'],
  ['86-330110102202', '凤都', '居委会'],
  ['86-330110103201', '青山', '村民委员会'],
].map(([regionCode, shortName, committee]) => ({ regionCode, shortName, regionName: shortName + committee }))

const isWithout = (rows: { regionCode: string }[], { regionCode }: RegionRow) =>
  rows.every(row => row.regionCode === regionCode || !row.regionCode.startsWith(regionCode))

/** Wherever a store is moved to, some villages lie within its region. */
export const allVillages = [
  ...villages,
  ...regions
    .filter(region => isWithout(regions, region) && isWithout(villages, region))
    .flatMap(({ regionCode }) => [
      { regionCode: `${regionCode}201`, regionName: '东风村民委员会' },
      { regionCode: `${regionCode}202`, regionName: '新桥居民委员会' },
    ]),
]

function codeOf(entry: string) {
  return entry.split(' ')[0]
}

function row(entry: string, parentCode: string): RegionRow {
  const [regionCode, regionName] = entry.split(' ')
  return { regionCode, regionName, parentCode }
}

/** A region and all above it, in the fields that records have for them; empty ones for an unknown code. */
export function regionAt(code: string): RegionFields {
  const pathTo = (last?: RegionRow): RegionRow[] => (last ? [...pathTo(find(last.parentCode)), last] : [])
  const find = (wanted: string) => regions.find(({ regionCode }) => regionCode === wanted)
  return regionFields(pathTo(find(code)))
}
