/** How the prices of a new goods reach from one package level to the next. */

import { isCounting } from '../../core/input/patterns'
import { type Amount, decimal, ToMoney } from '../../core/values/money'
import { type LevelRules, levelsIncomplete, noLevelToAdd, withLevel } from '../form/levelRules'
import { baseCounts } from '../levels'
import { computePrice, newGoodsRules, pairs, typePrice } from '../prices/pricePair'
import { isRegistered, type NewGoods, type NewLevel, newLevel } from './newGoods'

const times = (amount: Amount, count: Amount) => ToMoney(decimal(amount).times(decimal(count)), false)

/** Deposits follow that of level 1, with as many decimals. A level whose conversions are not all there stays as it is. */
function deriveDeposits(levels: NewLevel[]): NewLevel[] {
  const counts = baseCounts(levels.map(({ specBigQuantity: count }) => (isCounting(count) ? Number(count) : 0)))
  const { deposit: first = '' } = levels[0].prices
  const decimals = first.split('.')[1]?.length ?? 0
  return levels.map((level, index) => {
    if (index === 0 || !(counts[index] > 0)) return level
    const deposit = decimal(first).times(counts[index]).toFixed(decimals)
    return { ...level, prices: { ...level.prices, deposit } }
  })
}

/** Locked deposits as the conversions in force make them: a change of class may have brought others. */
export const withLockedDeposits = (form: NewGoods): NewGoods =>
  form.deposit === 'locked' ? { ...form, levels: deriveDeposits(form.levels) } : form

const priceNames = [
  ['costPrice', '包装进货价'],
  ['retailPrice', '零售价'],
  ['memberDiscount', '会员折扣'],
  ['memberPrice', '会员金额'],
  ['tradeDiscount', '批发折扣'],
  ['tradePrice', '批发金额'],
] as const

const derivable = priceNames.map(([name]) => name)

/** A level with its prices that are `derived` as the level below makes them now. A typed price gets another discount. */
function derive(levels: NewLevel[], index: number, derived: NonNullable<NewLevel['derived']>): NewLevel {
  const below = levels[index - 1].prices
  const level = levels[index]
  const count = level.specBigQuantity
  let prices = { ...level.prices }
  for (const name of ['costPrice', 'retailPrice'] as const) {
    if (derived.includes(name)) prices[name] = below[name] && count && times(below[name], count)
  }
  const { retailPrice } = prices
  for (const pair of pairs) {
    if (derived.includes(`${pair}Price`)) {
      const discount = (derived.includes(`${pair}Discount`) ? below : prices)[`${pair}Discount`]
      prices[`${pair}Discount`] = discount
      prices[`${pair}Price`] = retailPrice && discount && ToMoney(computePrice(retailPrice, discount), false)
    } else prices = typePrice(prices, pair, prices[`${pair}Price`], newGoodsRules)
  }
  return { ...level, derived, prices }
}

/** From one level up, what was derived is so anew: a box of 20 must not keep the price of a box of 2. */
function deriveAnew(levels: NewLevel[], from: number): NewLevel[] {
  const next = [...levels]
  for (let index = from; index < next.length; index++) {
    const { derived = [] } = next[index]
    if (derived.length > 0) next[index] = derive(next, index, derived)
  }
  return next
}

/** The empty prices of a level are derived from the level below, which must have all of its own. */
function openLevelPriceSettings(levels: NewLevel[], index: number): NewLevel[] | string {
  if (index === 0) return levels
  const below = levels[index - 1].prices
  const missing = priceNames.filter(([name]) => !below[name]).map(([, label]) => label)
  if (missing.length > 0) return `${index}级单位的${missing.join('丶')}未填写，请完善后重试`
  const { prices, derived } = levels[index]
  const follows = derivable.filter(name => !prices[name] || derived?.includes(name))
  return withLevel(levels, index, derive(levels, index, follows))
}

export function newLevelRules(form: NewGoods): LevelRules<NewLevel> {
  const isPacked = isRegistered(form)
  return {
    incomplete: isPacked ? noLevelToAdd : { ...noLevelToAdd, noUnit: '上一级单位未输入正确的包装' },
    tooMany: '最多能够添加五级单位',
    // Without the store's defaults, which are those of the smallest package: a box would be sold at the price of a bottle.
    newLevel: () => newLevel(),
    showsAdded: false,
    typeConversion(levels, index, typed) {
      const next = deriveAnew(withLevel(levels, index, { specBigQuantity: typed }), index)
      // The save asks for the deposit of each level, and one typed for a higher level would be replaced by this anyway.
      return form.deposit === 'none' ? next : deriveDeposits(next)
    },
    prices: newGoodsRules,
    deposit: form.deposit,
    noRetail: {
      memberDiscount: '输入零售价',
      memberPrice: '请输入零售价',
      tradeDiscount: '输入批发折扣',
      tradePrice: '输入批发价',
    },
    typePrices(levels, index, prices, edited) {
      // A price follows its discount once that was typed.
      const following = [...(levels[index].derived ?? []), edited.replace('Discount', 'Price')]
      const derived = derivable.filter(name => name !== edited && following.includes(name))
      const next = deriveAnew(withLevel(levels, index, { prices, derived }), index + 1)
      const leads = edited === 'deposit' || (edited === 'retailPrice' && index === 0)
      return leads ? deriveDeposits(next) : next
    },
    pricesWait: isPacked ? levelsIncomplete : { ...levelsIncomplete, badConversion: noLevelToAdd.badConversion },
    openPrices: openLevelPriceSettings,
    tabTitle: (_, index) => `${index + 1}级包装`,
    priceLabel: name => `${name === '押金' ? '押 金' : name}：*`,
  }
}
