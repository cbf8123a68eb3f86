/*
 * Checks how a checkout becomes the order body, for retail and wholesale, and the rules around
 * that body: suit splitting, scanned codes, sameness of two orders and stock. Each case names just
 * the checkout fields it changes; `checkout` lays them over one default cart and works out the
 * totals from the result, and `order` or `tradeOrder` builds the body from that pair. The expected
 * numbers therefore come from the default line's prices and count unless a case overrides them.
 * The tests share no mutable state and can run in any order.
 */
import { expect, test } from 'vitest'
import type { GiftLine } from '../../cart/records'
import { anonymousBuyer, defaultBuyer } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import { openCheckout } from '../checkout/checkoutEvents'
import type { CheckoutState } from '../checkout/checkoutState'
import { calculatemoney } from '../checkout/totals'
import { memberPrices, tradePrices } from '../prices'
import type { CartLine, SuitPart } from '../records'
import { isSameSale, oversold, retailOrder, splitSuit, wholesaleOrder } from './order'

/**
 * The three prices differ so that an expected amount shows which of them was used. `more` is
 * spread last and wins; the cast lets the other fields of a cart line stay absent.
 */
const line = (id: string, more: Partial<CartLine> = {}) =>
  ({
    id,
    goodsName: id,
    retailPrice: 10,
    memberPrice: 8,
    tradePrice: 6,
    selectCount: 1,
    wareHouseId: 'ck',
    deposit: 0.5,
    ...more,
  }) as CartLine
/**
 * The presence of `goodsSuitId` marks a line as part of a suit in the built order. A quantity and
 * the percents have no defaults here, so a test gives those its split needs.
 */
const part = (id: string, more: Partial<SuitPart>) => ({ ...line(id), goodsSuitId: 'suit', ...more }) as SuitPart
/**
 * Grade '1' gets the member price, where the cases with '0' pay retail. The comma in the balance
 * checks that grouped text is read as 1000.
 */
const member: MemberRecord = { id: 'm', memberName: '陈大山', memberGrade: '1', accountAmount: '1,000.00' }

function checkout(change: Partial<CheckoutState>, prices: Parameters<typeof openCheckout>[1]) {
  const opening = { lines: [line('a')], salesman: { id: 'u', userName: '王' }, yajinKg: false, myScore: 1, ...change }
  // The change is applied a second time so that it stands whatever `openCheckout` made of it. The
  // totals have to be calculated after that, or they would belong to another state than the one
  // beside them.
  const state = { ...openCheckout(opening, prices), ...change }
  return [state, calculatemoney(state)] as const
}
/**
 * One fixed time for all orders, so that two of them differ only by their change.
 */
const orderTime = '2026-03-05 08:00:00.5'
const order = (change: Partial<CheckoutState>, atPaymentTerminal = false) =>
  retailOrder(...checkout(change, memberPrices), { orderTime, atPaymentTerminal })
const tradeOrder = (change: Partial<CheckoutState>) =>
  wholesaleOrder(...checkout(change, tradePrices), { orderTime, atPaymentTerminal: false })

test.each([
  ['nobody known', { buyer: anonymousBuyer }, { storeMemberId: '', memberAmount: 10, payAmount: 10 }, 10],
  ['no buyer chosen', { buyer: defaultBuyer }, { storeMemberName: undefined, memberAmount: 10 }, 10],
  ['a temporary member', { buyer: { ...member, memberGrade: '0' } }, { memberAmount: 10, totalScore: 0 }, 10],
  ['a member', { buyer: member }, { memberAmount: 8, payAmount: 8, payStartAccountDeductibleAmount: 1000 }, 8],
])('prices for %s', (_, change, expected, linePrice) => {
  const made = order(change)
  expect(made).toMatchObject(expected)
  expect(made.saleGoods[0]).toMatchObject({ originalAmount: 10, memberAmount: linePrice })
})

test.each([
  ['cash', '现金', false, '现金'],
  ['a payment code', 'online', false, ''],
  ['the terminal', 'online', true, '现金'],
] as const)('an order paid by %s', (_, onlinePayType, terminal, payType) =>
  expect(order({ onlinePayType }, terminal).payType).toBe(payType),
)

test('an order tells its discount, debt and deposit', () => {
  const made = order({ buyer: member, discount: '2', paid: '1', yajinKg: true, collectedDeposit: '1,200.00' })
  // The member price 8 less 2 leaves 6 to pay, which is 6 / 8 = 0.75 of the price; with 1 paid, 1
  // - 6 = -5 is still owed.
  expect(made).toMatchObject({
    payAmount: 6,
    orderDiscount: 0.75,
    uppaidAmount: -5,
    depositAmount: 0.5,
    actualDepositAmount: 1200,
  })
  // With `yajinKg` off the deposit is the text '0', although the line has a deposit of 0.5.
  expect(order({}).depositAmount).toBe('0')
  // A total of 0 must not become a divisor, so the share paid is given as 0.
  expect(order({ lines: [line('free', { retailPrice: 0, memberPrice: 0 })] }).orderDiscount).toBe(0)
})

test('ordinary lines come first, then the parts of suits, then gifts; what counts 0 stays away', () => {
  const suit = line('s', { goodsSuitList: [part('p', { quantity: 2, retailPercent: 0.5, memberPercent: 0.5 })] })
  // The count is a text here: it is compared as a decimal, yet goes into the order unchanged.
  const gift = { ...line('g'), selectCount: '2.000', isGift: true, giftGoodsParentId: 'b' } as GiftLine
  const { saleGoods } = order({ lines: [suit, line('zero', { selectCount: 0 }), line('b')], gifts: [gift] })
  expect(saleGoods.map(({ goodsId }) => goodsId)).toEqual(['b', 'p', 'g'])
  expect(saleGoods[2]).toMatchObject({ isGift: true, giftGoodsParentId: 'b', quantity: '2.000', isGoodsSuit: false })
})

// The codes are cut to the whole units before repeats are dropped: 2.5 units keep 'x' and 'x',
// which leave one 'x'. The other way round, 'y' would be reported too.
test.each([
  ['one code for each whole unit, none twice', { selectCount: 2.5, qrCodeList: ['x', 'x', 'y', 'z', 'u'] }, ['x']],
  ['the bound code of a line that was not scanned', { goodsQrCode: 'bound' }, ['bound']],
  ['no code at all', {}, ['']],
])('%s', (_, change, codes) => expect(order({ lines: [line('a', change)] }).saleGoods[0].qrCodeList).toEqual(codes))

test('the parts of a suit add up to its price', () => {
  const goodsSuitList = [
    part('A', { quantity: 1, retailPercent: 0.3, memberPercent: 1 / 3 }),
    part('B', { quantity: 2, retailPercent: 0.35, memberPercent: 1 / 3 }),
  ]
  const parts = splitSuit(line('suit', { goodsName: '套装', selectCount: 3, goodsSuitList }), [
    'retailPrice',
    'memberPrice',
  ])
  // Part A takes 10 × 0.3 = 3 and 8 / 3 = 2.67. Part B, being last, ignores its percents and
  // divides the rest by its quantity: 7 / 2 = 3.5, and 5.33 / 2 = 2.665, rounded to 2.67. The
  // counts are those of the parts times 3 suits.
  expect(parts.map(({ retailPrice, memberPrice, selectCount }) => [retailPrice, memberPrice, selectCount])).toEqual([
    [3, 2.67, 3],
    [3.5, 2.67, 6],
  ])
  expect(parts[1]).toMatchObject({ goodsSuitId: 'suit', goodsSuitCount: 3, goodsSuitName: '套装' })
})

test('a sale stays the same while time goes by, and no longer when buyer, cart or money change', () => {
  const made = order({ buyer: member })
  const late = { goodsId: 'a', goodsName: 'a', usageMethod: '无', consideration: '无', isShow: false }
  // The late row is hidden, so it is filtered out before comparing. Both orders need a list, as an
  // absent one and an empty one give different JSON.
  expect(isSameSale({ ...made, recipelList: [] }, { ...made, orderTime: 'later', recipelList: [late] })).toBe(true)
  for (const change of [{ buyer: anonymousBuyer }, { lines: [line('a', { selectCount: 2 })] }, { discount: '1' }])
    expect(isSameSale(made, order({ buyer: member, ...change }))).toBe(false)
})

// Wholesale totals are texts with two decimals, except that the discount is the number 0 when the
// total is 0. The trade price 6 applies whoever buys, so two pieces make 12, and 12 - 5 = 7
// points.
test.each([
  ['nobody known', { buyer: anonymousBuyer }, { totalAmount: '10.00', payAmount: '6.00', orderDiscount: '1.00' }],
  ['a temporary member', { buyer: { ...member, memberGrade: '0' } }, { memberAmount: '6.00', totalScore: 0 }],
  [
    'points of 12 less 5',
    { buyer: member, lines: [line('a', { selectCount: 2, isScore: true })], discount: '5' },
    { totalScore: 7 },
  ],
  [
    'goods without a trade price',
    { lines: [line('a', { tradePrice: null })] },
    { orderDiscount: 0, saleGoods: [{ memberAmount: 0 }] },
  ],
  [
    'a salesman without id',
    { salesman: { id: '', userName: '匿名', phone: null } },
    { salemanName: null, salesmanId: null, salemanPhone: undefined },
  ],
  [
    'a bottle that was scanned and put back',
    { lines: [line('a', { qrCodeList: ['x', 'y'] })] },
    { saleGoods: [{ qrCodeList: ['x'] }] },
  ],
])('a wholesale order: %s', (_, change, expected) => expect(tradeOrder(change)).toMatchObject(expected))

test('a wholesale suit shares out its trade price, and its parts keep their retail prices', () => {
  const goodsSuitList = ['A', 'B', 'C'].map(id => part(id, { quantity: 1, tradePercent: 1 / 3 }))
  const { saleGoods } = tradeOrder({ lines: [line('suit', { retailPrice: 24, tradePrice: 10, goodsSuitList })] })
  // Two parts take 3.33 each and the last takes the remaining 3.34, so that 10 is met exactly.
  // `originalAmount` is each part's own retail price, not a share of the suit's 24, because only
  // the trade price is shared out.
  expect(saleGoods).toMatchObject(
    [3.33, 3.33, 3.34].map(memberAmount => ({ memberAmount, originalAmount: 10, goodsSuitId: 'suit' })),
  )
})

test('stock is short when lines, suits and gifts take too much of it together', () => {
  // The suit's part has the same id as the ordinary line and the gift, so all three draw on one
  // stock.
  const suit = line('suit', { goodsQuantity: 5, goodsSuitList: [part('a', { goodsQuantity: 6, quantity: 1 })] })
  const sale = (selectCount: number) => {
    const lines = [line('a', { goodsQuantity: 6, selectCount }), suit]
    const gifts = [{ ...line('a'), isGift: true, giftGoodsParentId: 'a', selectCount: '1.500' }] as GiftLine[]
    return checkout({ lines, gifts }, tradePrices)
  }
  const short = (selectCount: number, leftByNow: number) => {
    const [state, totals] = sale(selectCount)
    const order = wholesaleOrder(state, totals, { orderTime, atPaymentTerminal: true })
    // The empty map makes `oversold` fall back on the 6 noted in the cart; the second map
    // overrides that with what is left by now.
    return [new Map(), new Map([['a', leftByNow]])].map(now => oversold(state, order, now)?.goodsName)
  }
  // Beside the line, the suit takes 1 and the gift 1.5. So 3.5 makes 6 in all, which a stock of 6
  // just covers and 5 does not; 4 makes 6.5, too much for 6 but not for 7.
  expect([short(3.5, 6), short(3.5, 5), short(4, 7)]).toEqual([
    [undefined, undefined],
    [undefined, 'a'],
    ['a', undefined],
  ])
})
