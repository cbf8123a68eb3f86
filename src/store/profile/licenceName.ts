/** The one-character names of the provinces, by the two digits of their code. */
const provinceShortMap = new Map(
  '11京 12津 13冀 14晋 15蒙 21辽 22吉 23黑 31沪 32苏 33浙 34皖 35闽 36赣 37鲁 41豫 42鄂 43湘 44粤 45桂 46琼 50渝 51川 52黔 53滇 54藏 61陕 62甘 63青 64宁 65新'
    .split(' ')
    .map(entry => [`86-${entry.slice(0, 2)}`, entry.slice(2)]),
)

/** What stands before the number of a pesticide business licence. */
export const businessLicenseNameOf = (provinceCode?: string | null) =>
  `农药经许（${provinceShortMap.get(provinceCode ?? '') ?? ''}）`

/** What stands before the licence number of a store that registers itself in the regional edition. */
export const REGIONAL_LICENCE_NAME = '农药经许（Vsk）'
