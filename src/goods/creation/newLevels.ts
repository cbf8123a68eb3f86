/** How the prices of a new goods reach from one package level to the next. */

import { isCounting } from '../../core/input/patterns'
import { type Amount, decimal, ToMoney } from '../../core/values/money'
import { type LevelRules, levelsIncomplete, noLevelToAdd, withLevel } from '../form/levelRules'
import { baseCounts } from '../levels'
import { computePrice, type LevelPrices, newGoodsRules, pairs } from '../prices/pricePair'
import { derivable, isRegistered, type NewGoods, type NewLevel, newLevel } from './newGoods'

const times = (amount: Amount, count: Amount) => ToMoney(decimal(amount).times(decimal(count)), false)

/** What a higher level takes over from level 1, of which it holds `count`. */
type Cascade = (first: LevelPrices, count: number, own: LevelPrices) => Partial<LevelPrices>

/** A level whose conversions are not all there stays as it is. */
function followFirstLevel(levels: NewLevel[], follow: Cascade): NewLevel[] {
  const counts = baseCounts(levels.map(({ specBigQuantity: count }) => (isCounting(count) ? Number(count) : 0)))
  return levels.map((level, index) => {
    if (index === 0 || !(counts[index] > 0)) return level
    const taken = follow(levels[0].prices, counts[index], level.prices)
    const derived = derivable.filter(name => name in taken || level.derived?.includes(name))
    return { ...level, derived, prices: { ...level.prices, ...taken } }
  })
}

/** With as many decimals as that of level 1 was typed with. */
const deposits: Cascade = ({ deposit = '' }, count) => ({
  deposit: decimal(deposit)
    .times(count)
    .toFixed(deposit.split('.')[1]?.length ?? 0),
})

/** Locked deposits as the conversions in force make them: a change of class may have brought others. */
export const withLockedDeposits = (form: NewGoods): NewGoods =>
  form.deposit === 'locked' ? { ...form, levels: followFirstLevel(form.levels, deposits) } : form

/** A box of bottles has a retail price of its own, with the discounts of the bottle. */
export const packageCase: Cascade = (first, count, own) => {
  const next = deposits(first, count, own)
  for (const pair of pairs) {
    const discount = first[`${pair}Discount`]
    next[`${pair}Discount`] = discount
    if (own.retailPrice && discount) next[`${pair}Price`] = ToMoney(computePrice(own.retailPrice, discount), false)
  }
  return next
}

/** Sacks cost the same, however many are taken. */
const fertiliserCase: Cascade = (first, count, own) => ({
  ...deposits(first, count, own),
  retailPrice: times(first.retailPrice, count),
  memberDiscount: first.memberDiscount,
  memberPrice: times(first.memberPrice, count),
  tradeDiscount: first.tradeDiscount,
  tradePrice: times(first.tradePrice, count),
})

const priceNames = [
  ['costPrice', '包装进货价'],
  ['retailPrice', '零售价'],
  ['memberDiscount', '会员折扣'],
  ['memberPrice', '会员金额'],
  ['tradeDiscount', '批发折扣'],
  ['tradePrice', '批发金额'],
] as const

type Derived = NonNullable<NewLevel['derived']>

/** The prices of a level, those that are `derived` as the level below makes them now. */
function pricesFromBelow(levels: NewLevel[], index: number, derived: Derived): LevelPrices {
  const below = levels[index - 1].prices
  const { specBigQuantity: count, ...level } = levels[index]
  const prices = { ...level.prices }
  for (const name of derived) {
    const isPrice = name === 'costPrice' || name === 'retailPrice'
    prices[name] = isPrice ? below[name] && count && times(below[name], count) : below[name]
  }
  const { retailPrice } = prices
  for (const pair of pairs) {
    const discount = prices[`${pair}Discount`]
    const follows = derived.includes('retailPrice') || derived.includes(`${pair}Discount`) || !prices[`${pair}Price`]
    if (follows) prices[`${pair}Price`] = retailPrice && discount && ToMoney(computePrice(retailPrice, discount), false)
  }
  return prices
}

/** From one level up, what was derived is so anew: a box of 20 must not keep the price of a box of 2. */
function deriveAnew(levels: NewLevel[], from: number): NewLevel[] {
  const next = [...levels]
  for (let index = from; index < next.length; index++) {
    const { derived = [] } = next[index]
    if (derived.length > 0) next[index] = { ...next[index], prices: pricesFromBelow(next, index, derived) }
  }
  return next
}

/** The empty prices of a level are derived from the level below, which must have all of its own. */
function openLevelPriceSettings(levels: NewLevel[], index: number): NewLevel[] | string {
  if (index === 0) return levels
  const below = levels[index - 1].prices
  const missing = priceNames.filter(([name]) => !below[name]).map(([, label]) => label)
  if (missing.length > 0) return `${index}级单位的${missing.join('丶')}未填写，请完善后重试`
  const { prices, derived = [] } = levels[index]
  const empty = derivable.filter(name => !prices[name])
  return withLevel(levels, index, {
    prices: pricesFromBelow(levels, index, empty),
    derived: [...new Set([...derived, ...empty])],
  })
}

/** `followRetail` is how higher levels follow the retail price of level 1, where that does not hang on the class. */
export function newLevelRules(form: NewGoods, followRetail?: Cascade): LevelRules<NewLevel> {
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
      return form.deposit === 'none' ? next : followFirstLevel(next, deposits)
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
      const { prices: before, ...level } = levels[index]
      const derived = level.derived?.filter(name => Number(prices[name]) === Number(before[name]))
      const next = deriveAnew(withLevel(levels, index, { prices, derived }), index + 1)
      if (edited === 'deposit') return followFirstLevel(next, deposits)
      const leads = edited === 'retailPrice' && index === 0
      return leads ? followFirstLevel(next, followRetail ?? (isPacked ? packageCase : fertiliserCase)) : next
    },
    pricesWait: isPacked ? levelsIncomplete : { ...levelsIncomplete, badConversion: noLevelToAdd.badConversion },
    openPrices: openLevelPriceSettings,
    tabTitle: (_, index) => `${index + 1}级包装`,
    priceLabel: name => `${name === '押金' ? '押 金' : name}：*`,
  }
}
