/** The package levels of a goods while they are edited, rising. */
import { checkLevels, maxLevels } from '../levels'
import { deriveLevel, type LevelPrices, priceFields } from '../prices/pricePair'
import type { GoodsRecord } from '../records'

/** A package level; one that was added here has no id yet. */
export interface EditedLevel {
  id: string
  packageUnit: string
  /** Units of the level below, as typed. */
  specBigQuantity: string
  convertScale: number
  specPackage: string
  prices: LevelPrices
}

/** A conversion decides the prices of its level and of all above. */
export function typeConversion(levels: EditedLevel[], index: number, typed: string): EditedLevel[] {
  const next = levels.map((level, i) => (i === index ? { ...level, specBigQuantity: typed } : level))
  for (let i = 1; i < next.length; i++) {
    next[i] = { ...next[i], prices: deriveLevel(next[i - 1].prices, next[i].specBigQuantity, next[i].prices) }
  }
  return next
}

export const newLevel = (hasDeposit: boolean): EditedLevel => ({
  id: '',
  packageUnit: '',
  specBigQuantity: '',
  convertScale: 1,
  specPackage: '',
  prices: { ...priceFields({}), deposit: hasDeposit ? '' : undefined },
})

/** New levels get the ids of stored ones that no other level has; the package unit tells which. */
export const withStoredIds = (levels: EditedLevel[], stored: Pick<GoodsRecord, 'id' | 'packageUnit'>[]) =>
  levels.map(level => {
    if (level.id) return level
    const added = stored.filter(({ id }) => levels.every(other => other.id !== id))
    return { ...level, id: added.find(({ packageUnit }) => packageUnit === level.packageUnit)?.id ?? '' }
  })

/** Why no level can be added on top of these. */
export function addRefusal(levels: EditedLevel[]): string | undefined {
  const fault = checkLevels(levels)
  if (fault === 'noUnit') return '上一级单位未选择包装'
  if (fault === 'noConversion') return '上一级单位未选包装数量'
  if (fault === 'badConversion') return '上一级单位的包装换算关系应是大于1的整数'
  return levels.length >= maxLevels ? '商品最多只能添加五级包装单位!' : undefined
}
