/** How the prices of a new goods reach from one package level to the next. */

import { isMistyped, whole } from '../../core/input/typedNumber'
import { type Amount, decimal, ToMoney } from '../../core/values/money'
import { type LevelRules, levelsIncomplete, noLevelToAdd, withLevel } from '../form/levelRules'
import { baseCounts } from '../levels'
import { computePrice, type LevelPrices, newGoodsRules, pairs } from '../prices/pricePair'
import { isRegistered, type NewGoods, type NewLevel, newLevel } from './newGoods'

const times = (amount: Amount, count: Amount) => ToMoney(decimal(amount).times(decimal(count)), false)

/** What a higher level takes over from level 1, of which it holds `count`. */
type Cascade = (first: LevelPrices, count: number, own: LevelPrices) => Partial<LevelPrices>

/** A level whose conversions are not all there stays as it is. */
function followFirstLevel(levels: NewLevel[], follow: Cascade): NewLevel[] {
  const counts = baseCounts(levels.map(({ specBigQuantity: count }) => (isMistyped(count, whole) ? 0 : Number(count))))
  return levels.map((level, index) =>
    index > 0 && counts[index] > 0
      ? { ...level, prices: { ...level.prices, ...follow(levels[0].prices, counts[index], level.prices) } }
      : level,
  )
}

const deposits: Cascade = (first, count) => ({ deposit: times(first.deposit, count) })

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

/** What a level costs by the one below it and its own conversion, beside the prices that it has of its `own`. */
function pricesFromBelow(levels: NewLevel[], index: number, own: Partial<LevelPrices> = {}): LevelPrices {
  const below = levels[index - 1].prices
  const count = levels[index].specBigQuantity
  const retailPrice = own.retailPrice || times(below.retailPrice, count)
  const memberDiscount = own.memberDiscount || below.memberDiscount
  const tradeDiscount = own.tradeDiscount || below.tradeDiscount
  return {
    costPrice: own.costPrice || times(below.costPrice, count),
    retailPrice,
    memberDiscount,
    memberPrice: own.memberPrice || ToMoney(computePrice(retailPrice, memberDiscount), false),
    tradeDiscount,
    tradePrice: own.tradePrice || ToMoney(computePrice(retailPrice, tradeDiscount), false),
  }
}

/** The empty prices of a level are filled from the level below, which must have all of its own. */
function openLevelPriceSettings(levels: NewLevel[], index: number): NewLevel[] | string {
  if (index === 0) return levels
  const below = levels[index - 1].prices
  const missing = priceNames.filter(([name]) => !below[name] || isMistyped(below[name])).map(([, label]) => label)
  if (missing.length > 0) return `${index}级单位的${missing.join('丶')}未填写，请完善后重试`
  const { prices } = levels[index]
  return withLevel(levels, index, { prices: { ...prices, ...pricesFromBelow(levels, index, prices) } })
}

/**
 * Prices that were filled so, in a level and those above it, are emptied when they no longer follow from below: a box
 * of 20 must not keep the price of a box of 2, nor that of bottles whose own was mistyped. With them goes what members and
 * traders pay by them, also at a discount of the level's own. They are filled anew when the level comes up, which the
 * save asks for.
 */
function withoutStale(before: NewLevel[], after: NewLevel[], from: number): NewLevel[] {
  const next = [...after]
  for (let index = from; index < next.length; index++) {
    const { prices } = next[index]
    const [former, filled] = [before, next].map(levels => pricesFromBelow(levels, index))
    const untouched = priceNames.map(([name]) => name).filter(name => prices[name] === former[name])
    if (untouched.every(name => filled[name] === former[name])) continue
    const stale = new Set<keyof LevelPrices>(untouched)
    for (const pair of pairs) if (stale.has('retailPrice') || stale.has(`${pair}Discount`)) stale.add(`${pair}Price`)
    next[index] = { ...next[index], prices: { ...prices, ...Object.fromEntries([...stale].map(name => [name, ''])) } }
  }
  return next
}

/** `followRetail` is how higher levels follow the retail price of level 1, where that does not hang on the class. */
export function newLevelRules(form: NewGoods, followRetail?: Cascade): LevelRules<NewLevel> {
  const isPacked = isRegistered(form)
  return {
    incomplete: isPacked ? noLevelToAdd : { ...noLevelToAdd, noUnit: '上一级单位未输入正确的包装' },
    tooMany: '最多能够添加五级单位',
    alertsIncomplete: true,
    // Without the store's defaults, which are those of the smallest package: a box would be sold at the price of a bottle.
    newLevel: () => newLevel(),
    showsAdded: false,
    typeConversion(levels, index, typed) {
      const next = withoutStale(levels, withLevel(levels, index, { specBigQuantity: typed }), index)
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
      const next = withLevel(levels, index, { prices })
      if (edited === 'deposit') return isMistyped(prices.deposit) ? next : followFirstLevel(next, deposits)
      const leads = edited === 'retailPrice' && index === 0 && !isMistyped(prices.retailPrice)
      const followed = leads ? followFirstLevel(next, followRetail ?? (isPacked ? packageCase : fertiliserCase)) : next
      return withoutStale(levels, followed, index + 1)
    },
    pricesWait: isPacked ? levelsIncomplete : { ...levelsIncomplete, badConversion: noLevelToAdd.badConversion },
    openPrices: openLevelPriceSettings,
    tabTitle: (_, index) => `${index + 1}级包装`,
    priceLabel: name => `${name}：*`,
  }
}
