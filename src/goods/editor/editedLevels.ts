/** The package levels of a goods while they are edited, rising. */
import { isSame, merge, type Versions } from '../../core/values/merge'
import type { FormLevel } from '../form/goodsFields'
import { type LevelRules, levelsIncomplete, noLevelToAdd, withLevel } from '../form/levelRules'
import { deriveLevel, goodsEditorRules, mergePrices, priceFields } from '../prices/pricePair'
import type { GoodsRecord } from '../records'

/** A package level; one that was added here has no id yet. */
export interface EditedLevel extends FormLevel {
  id: string
  convertScale: number
  specPackage: string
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
const withStoredIds = (levels: EditedLevel[], stored: Pick<GoodsRecord, 'id' | 'packageUnit'>[]) =>
  levels.map(level => {
    if (level.id) return level
    const added = stored.filter(({ id }) => levels.every(other => other.id !== id))
    return { ...level, id: added.find(({ packageUnit }) => packageUnit === level.packageUnit)?.id ?? '' }
  })

/** The prices were changed, and are still those that the conversion gives. */
function isDerived(levels: EditedLevel[], place: number, before?: EditedLevel) {
  const [below, level] = [levels[place - 1], levels[place]]
  if (!below || isSame(level.prices, before?.prices)) return false
  return isSame(level.prices, deriveLevel(below.prices, level.specBigQuantity, level.prices))
}

/** What follows from the level below follows from its newest prices. */
export function mergeLevels({ base, mine, theirs }: Versions<EditedLevel[]>): EditedLevel[] {
  // A level that was added may be stored already, when only the answer to an earlier save was lost.
  const typed = withStoredIds(mine, theirs)
  const inLevels = (levels: EditedLevel[], { id }: EditedLevel) => levels.find(level => id && level.id === id)
  const kept = theirs.flatMap(level => {
    const [before, now] = [base, typed].map(levels => inLevels(levels, level))
    if (!before) return now ?? level
    if (!now) return []
    return {
      ...merge({ base: before, mine: now, theirs: level }),
      prices: mergePrices({ base: before.prices, mine: now.prices, theirs: level.prices }, goodsEditorRules),
    }
  })
  const merged: EditedLevel[] = []
  for (const level of [...kept, ...typed.filter(({ id }) => !id)]) {
    const place = typed.findIndex(other => other === level || (level.id && other.id === level.id))
    const below = merged[merged.length - 1]
    const follows = below && isDerived(typed, place, inLevels(base, level))
    merged.push(
      follows ? { ...level, prices: deriveLevel(below.prices, level.specBigQuantity, typed[place].prices) } : level,
    )
  }
  return merged
}

export const editorLevelRules = (deposit: LevelRules<EditedLevel>['deposit']): LevelRules<EditedLevel> => ({
  incomplete: noLevelToAdd,
  tooMany: '商品最多只能添加五级包装单位!',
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

/** Rules for an editor in which no price can be typed before every level is complete. */
export const watchfulLevelRules: typeof editorLevelRules = deposit => ({
  ...editorLevelRules(deposit),
  pricesWait: levelsIncomplete,
  noRetail: {
    memberDiscount: '输入零售价',
    memberPrice: '请输入零售价',
    tradeDiscount: '输入批发折扣',
    tradePrice: '输入批发价',
  },
})
