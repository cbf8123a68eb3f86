/** The package levels of a goods while they are edited, rising. */
import type { FormLevel } from '../form/goodsFields'
import { type LevelRules, levelsIncomplete, noLevelToAdd, withLevel } from '../form/levelRules'
import { deriveLevel, goodsEditorRules, type LevelPrices, priceFields } from '../prices/pricePair'
import type { GoodsRecord } from '../records'

/** A package level; one that was added here has no id yet. */
export interface EditedLevel extends FormLevel {
  id: string
  convertScale: number
  specPackage: string
  /** The prices that it had as the form was opened. */
  shownPrices?: LevelPrices
}

/** A conversion decides the prices of its level and of all above. A box below it keeps the price that it was given. */
export function typeConversion(levels: EditedLevel[], index: number, typed: string): EditedLevel[] {
  const next = withLevel(levels, index, { specBigQuantity: typed })
  for (let i = index; i < next.length; i++) {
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

export const editorLevelRules = (deposit: LevelRules<EditedLevel>['deposit']): LevelRules<EditedLevel> => ({
  incomplete: noLevelToAdd,
  tooMany: '商品最多只能添加五级包装单位!',
  alertsIncomplete: false,
  newLevel: () => newLevel(deposit !== 'none'),
  showsAdded: true,
  typeConversion,
  prices: goodsEditorRules,
  deposit,
  noRetail: {
    memberDiscount: '输入零售价',
    memberPrice: '请输入零售价',
    tradeDiscount: '输入零售价',
    tradePrice: '请输入零售价',
  },
  typePrices: (levels, index, prices) => withLevel(levels, index, { prices }),
  tabTitle: (level, index) => `${level.packageUnit || `${index + 1}级`}价格`,
  priceLabel: name => (['零售价', '会员价'].includes(name) ? `${name}(元) *` : `${name}(元)`),
})

/** The same where an incomplete level is an alert, and keeps the prices out of reach. */
export const watchfulLevelRules: typeof editorLevelRules = deposit => ({
  ...editorLevelRules(deposit),
  alertsIncomplete: true,
  pricesWait: levelsIncomplete,
  noRetail: {
    memberDiscount: '输入零售价',
    memberPrice: '请输入零售价',
    tradeDiscount: '输入批发折扣',
    tradePrice: '输入批发价',
  },
})
