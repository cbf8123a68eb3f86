import { checkLevels, type LevelFault, maxLevels } from '../levels'
import type { LevelPrices, PairField, PriceRules } from '../prices/pricePair'
import type { FormLevel } from './goodsFields'

/** How the package levels of one goods form behave. */
export interface LevelRules<Level extends FormLevel> {
  /** Why no level is added: one of those there is not complete, or there are five. */
  incomplete: Record<LevelFault, string>
  tooMany: string
  newLevel(): Level
  /** The prices of a level come up as soon as it is added. */
  showsAdded: boolean
  typeConversion(levels: Level[], index: number, typed: string): Level[]

  prices: PriceRules
  deposit: 'none' | 'locked' | 'typed'
  /** What is said when a discount or its price is typed without a retail price. */
  noRetail: Record<PairField, string>
  /** The levels after a price of one was typed; `prices` are that level's own, with what follows among them. */
  typePrices(levels: Level[], index: number, prices: LevelPrices, edited: keyof LevelPrices): Level[]
  /** Where prices wait for complete levels: what a tap among them says till then. */
  pricesWait?: Record<LevelFault, string>
  /** The levels once the prices of one have come up, or why they can't. */
  openPrices?(levels: Level[], index: number): Level[] | string

  tabTitle(level: Level, index: number): string
  priceLabel(name: string): string
}

export const withLevel = <Level>(levels: Level[], index: number, edited: Partial<Level>): Level[] =>
  levels.map((level, i) => (i === index ? { ...level, ...edited } : level))

/** Why no level can be added on top of these. */
export function addRefusal<Level extends FormLevel>(levels: Level[], rules: LevelRules<Level>): string | undefined {
  const fault = checkLevels(levels)
  if (fault) return rules.incomplete[fault]
  return levels.length >= maxLevels ? rules.tooMany : undefined
}

export const noLevelToAdd: Record<LevelFault, string> = {
  noUnit: '上一级单位未选择包装',
  noConversion: '上一级单位未选包装数量',
  badConversion: '上一级单位的包装换算关系应是大于1的整数',
}

export const levelsIncomplete: Record<LevelFault, string> = {
  noUnit: '单位设置未填写完整，请检查！',
  noConversion: '单位设置未填写完整，请检查！',
  badConversion: '请检查您的包装换算关系是否是大于1的整数',
}
