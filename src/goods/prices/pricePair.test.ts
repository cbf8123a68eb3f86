/*
 * Pins down how the retail price, the discounts and their prices follow each other under the
 * dialog's and the editor's rules. The tested functions return new objects, so the cases can share
 * `prices` without disturbing each other. Results are compared as texts, which tests the written
 * decimals too.
 */
import { expect, test } from 'vitest'
import {
  deriveLevel,
  goodsEditorRules,
  type LevelPrices,
  priceDialogRules,
  settlePair,
  typeDiscount,
  typePrice,
  typeRetail,
} from './pricePair'

/**
 * The pairs agree at the start: 20 at 9 tenths is 18, and at 8 tenths 16.
 */
const prices: LevelPrices = {
  costPrice: '3',
  retailPrice: '20',
  memberDiscount: '9',
  memberPrice: '18',
  tradeDiscount: '8',
  tradePrice: '16',
}

// Expected texts give the retail price, then discount and price for members and for trade; a blank
// retail price therefore leaves a leading space. In the first case 30.99 × 9 / 10 = 27.891 is
// rounded to 27.89.
test.each([
  [
    'a new retail price keeps the discounts in the editor',
    typeRetail(prices, '30.99', goodsEditorRules),
    '30.99 9 27.89 8 24.79',
  ],
  ['and is the price for everybody in the dialog', typeRetail(prices, '30', priceDialogRules), '30 10 30 10 30'],
  ['a retail price of 0 keeps the discounts', typeRetail(prices, '0', priceDialogRules), '0 9 0 8 0'],
  ['so does none at all', typeRetail(prices, '', goodsEditorRules), ' 9 0 8 0'],
  ['a discount gives its price', typeDiscount(prices, 'member', '9.5', goodsEditorRules), '20 9.5 19 8 16'],
  ['a discount above 10 is the full price', typeDiscount(prices, 'trade', '12', priceDialogRules), '20 9 18 10 20'],
  [
    'a price gives a discount of one decimal in the editor',
    typePrice(prices, 'member', '17', goodsEditorRules),
    '20 8.5 17 8 16',
  ],
  ['and of two decimals in the dialog', typePrice(prices, 'member', '17.33', priceDialogRules), '20 8.67 17.33 8 16'],
  ['a price above retail is the retail price', typePrice(prices, 'trade', '25', goodsEditorRules), '20 9 18 10 20'],
  [
    'so is a price that was left blank',
    settlePair({ ...prices, retailPrice: '1200', tradePrice: '' }, 'trade', priceDialogRules),
    '1200 9 18 10.00 1200.00',
  ],
])('%s', (_, { retailPrice, memberDiscount, memberPrice, tradeDiscount, tradePrice }, shown) =>
  expect([retailPrice, memberDiscount, memberPrice, tradeDiscount, tradePrice].join(' ')).toBe(shown),
)

test('a higher level follows from the one below, exactly', () => {
  // Floating point would miss these amounts: 0.1 × 3 gives 0.30000000000000004 there.
  const below = { ...prices, costPrice: '0.1', retailPrice: '0.7', deposit: '0.2' }
  const own = { ...prices, memberDiscount: '', tradeDiscount: '9.5', deposit: '' }
  // The blank member discount is taken over as 9, so 2.1 × 9 / 10 = 1.89. The level's own 9.5
  // gives 1.995, which is not rounded to cents.
  expect(deriveLevel(below, '3', own)).toEqual({
    costPrice: '0.3',
    retailPrice: '2.1',
    memberDiscount: '9',
    memberPrice: '1.89',
    tradeDiscount: '9.5',
    tradePrice: '1.995',
    deposit: '0.6',
  })
  // `toBe` compares identity: without a conversion the very same object comes back.
  expect(deriveLevel(below, '', own)).toBe(own)
})
