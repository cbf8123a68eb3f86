/*
 * Checks how a copied goods behaves from the offer to the saved body: prices while they are typed,
 * the levels and picture in the body, and the merging of a hit from the goods base. The typing
 * tests first run a function of `pricePair` and give its result to `typedPrices`. The saving tests
 * send one shared offer through `copyForm` and `copyBody` and alter the form in between by
 * spreading, so that the offer itself stays unchanged for the next test.
 */
import { expect, test } from 'vitest'
import { type LevelPrices, typeDiscount, typePrice, typeRetail } from '../../goods/prices/pricePair'
import { copyBody, copyForm, type OfferedGoods, priceRules, typedPrices, withBaseRecord } from './copiedGoods'

const level = (packageLevel: number, retailPrice: number | null) => ({
  id: `level-${packageLevel}`,
  ...{ packageLevel, packageUnit: '瓶', specBigQuantity: 10, baseGoodsCount: 1 },
  ...{ costPrice: 5, retailPrice, memberPrice: 3.33, tradePrice: null },
})
/**
 * The levels stand out of order, so that the sorting shows, and their retail prices of 0, 10 and
 * null cover both ways of having no discount. The two picture fields differ to tell which one was
 * saved.
 */
const offered: OfferedGoods = {
  goodsName: '尿素',
  specUnit: 'KG',
  maxImgUrl: 'Goods/own.png',
  maxImgUrlStr: 'https://elsewhere/own.png',
  diffFields: [level(3, 0), level(1, 10), level(2, null)],
}

/**
 * Discounts count in tenths of the retail price: 8 of 12.5 gives 6.4, and 7 of 12.5 gives 5.6.
 */
const before = copyForm({ ...offered, diffFields: [{ ...level(1, 12.5), memberPrice: 8, tradePrice: 7 }] }).levels[0]
  .prices
/**
 * Holds just the fields that the table below types in; a row for another field needs its entry
 * here first, or the call fails.
 */
const typing: Partial<Record<keyof LevelPrices, (typed: string) => LevelPrices>> = {
  retailPrice: typed => typeRetail(before, typed, priceRules),
  memberDiscount: typed => typeDiscount(before, 'member', typed, priceRules),
  memberPrice: typed => typePrice(before, 'member', typed, priceRules),
  tradePrice: typed => typePrice(before, 'trade', typed, priceRules),
}

// A row lists what differs from `before`. At a new retail price of 20 the prices 8 and 7 stay, and
// their discounts become 4 and 3.5. A member price of 15 is cut to 12.5, but a trade price of 15
// changes nothing.
test.each<[keyof LevelPrices, string, Partial<LevelPrices>]>([
  ['memberDiscount', '8', { memberDiscount: '8', memberPrice: '10.00' }],
  ['memberDiscount', '12', { memberDiscount: '10', memberPrice: '12.50' }],
  ['memberPrice', '15', { memberDiscount: '10', memberPrice: '12.5' }],
  ['tradePrice', '15', {}],
  ['tradePrice', '12.5', { tradeDiscount: '10', tradePrice: '12.5' }],
  ['retailPrice', '20', { retailPrice: '20', memberDiscount: '4', tradeDiscount: '3.5' }],
  ['retailPrice', '', { retailPrice: '', memberDiscount: '', tradeDiscount: '' }],
])('at a retail price of 12.5, %s typed as "%s"', (field, typed, changed) =>
  expect(typedPrices(before, typing[field]!(typed), field, before)).toEqual({ ...before, ...changed }),
)

test('a trade price above retail leaves nothing of itself, key by key', () => {
  let prices = before
  // `before` serves as the entered prices in both rounds, as if the field kept its focus: "1" is
  // accepted, then "15" exceeds 12.5 and brings back 7.
  for (const typed of ['1', '15'])
    prices = typedPrices(prices, typePrice(prices, 'trade', typed, priceRules), 'tradePrice', before)
  expect(prices).toEqual(before)
})

test('an untouched goods is saved as it came, with its levels in order and its unit in words', () => {
  const { goods, ...rest } = copyBody(copyForm(offered), 'store', '/erp/')
  const goodsPrice = { costPrice: 5, memberPrice: 3.33, tradePrice: 0, deposit: 0, tradeDiscount: 0 }
  // Untouched nulls stay null on the level itself, while `goodsPrice` carries 0 for them. A
  // discount that exists is text, a missing one the number 0.
  expect(goods.diffFields).toEqual([
    { ...level(1, 10), goodsPrice: { ...goodsPrice, retailPrice: 10, memberDiscount: '3.3' } },
    { ...level(2, null), goodsPrice: { ...goodsPrice, retailPrice: 0, memberDiscount: 0 } },
    { ...level(3, 0), goodsPrice: { ...goodsPrice, retailPrice: 0, memberDiscount: 0 } },
  ])
  expect(goods).toMatchObject({ specUnit: '千克', maxImgUrl: 'https://elsewhere/own.png' })
  expect(rest).toEqual({ targetStoreId: 'store', maxImgUrl: 'https://elsewhere/own.png' })
})

test('a price that was set through its discount is saved as text', () => {
  const [first, ...others] = copyForm(offered).levels
  const prices = { ...first.prices, memberPrice: '8.00', tradePrice: '7.50' }
  const levels = [{ ...first, prices, setByDiscount: { memberPrice: true } }, ...others]
  const expected = { memberPrice: '8.00', tradePrice: 7.5 }
  expect(copyBody({ ...copyForm(offered), levels }, '', '/erp/').goods.diffFields[0]).toMatchObject({
    ...expected,
    goodsPrice: expected,
  })
})

test('a copied picture is saved by its name, and without any picture the record keeps its own', () => {
  const form = copyForm(offered, '/erp/Goods/copy.png')
  expect(copyBody(form, '', '/erp/')).toMatchObject({ goods: { maxImgUrl: 'Goods/copy.png' }, maxImgUrl: form.picture })
  const bare = copyBody({ ...form, picture: '' }, '', '/erp/')
  expect([bare.goods.maxImgUrl, bare.maxImgUrl]).toEqual(['Goods/own.png', undefined])
})

test('a hit of the goods base empties no field', () => {
  const goods = { goodsName: '尿素', specMetering: 40, manufacturerName: '沃土', specUnit: 'Kg' }
  // The 0 and the null count as unknown and leave 40 and "沃土" standing. `goodName` is not among
  // the merged fields, so `permitId` is all that gets in.
  const hit = { goodsCodeType: 4, goodName: '别的', specMetering: 0, manufacturerName: null, permitId: 'Q/1' }
  expect(withBaseRecord(goods, hit)).toEqual({ ...goods, permitId: 'Q/1' })
})
