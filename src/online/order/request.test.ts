/*
 * Runs online orders from opened checkout to finished body, and checks the sums, the copied
 * request lines and the rules that may stop a distribution. `ordered` takes the same path for
 * every case: it opens the order, lets the case edit the state, works out the totals and builds
 * the body. The cases differ in terms, partner, edit and gifts, around one shared line of goods.
 * The stop rules are then asked with the goods of such a body, but with a buyer and policies of
 * their own.
 */
import { expect, test } from 'vitest'
import type { GiftLine } from '../../cart/records'
import type { MemberRecord } from '../../members/records'
import { limitDiscountAmount, typePaid } from '../../sale/checkout/checkoutEvents'
import type { CheckoutState } from '../../sale/checkout/checkoutState'
import { calculatemoney } from '../../sale/checkout/totals'
import { firstStop, type SalePolicies } from '../../sale/payment/regulations'
import type { CartLine } from '../../sale/records'
import type { Partner } from './cart'
import { type OrderTerms, openOrder } from './orderState'
import { constructDHD, distributionStops, toldOf } from './request'

/**
 * Each id and price differs from the others of its kind, so a mixed-up field shows in the result:
 * "his" against "own", "picked" against "receiving", and 10, 15 and 18 as prices.
 */
const line = {
  ...{ id: 'his', goodsId: 'own', targetStoreGoodsId: 'his', goodsName: '尿素', wareHouseId: 'picked' },
  ...{ costPrice: 10, memberPrice: 15, retailPrice: 18, selectCount: 2 },
} as unknown as CartLine
const member = { id: 'm', memberName: '瓶窑', memberGrade: '1', bindUserId: 'store', accountAmount: -5 }
const supplier = { id: 's', supplierName: '浙北', bindUserId: 'store', accountAmount: 0 }

const toMember: OrderTerms = { trade: 'distribution', isAtCost: false, hidesPrices: false, isDirectLink: false }
const toBranch = { ...toMember, isAtCost: true }
const request: OrderTerms = { ...toBranch, trade: 'request' }

/**
 * `edit` has to run before the totals are worked out, or a discount or a typed payment would not
 * reach them.
 */
function ordered(terms: OrderTerms, partner?: Partner, edit = (state: CheckoutState) => state, gifts?: GiftLine[]) {
  const salesman = { id: 'u', userName: '王' }
  const state = edit(openOrder(terms, { lines: [line], gifts, partner, salesman }))
  const order = constructDHD(terms, state, calculatemoney(state), { orderTime: '', wareHouseId: 'receiving' })
  // The round trip through JSON drops keys that are undefined, as sending would. The checks for
  // absent properties rely on it.
  return { order: JSON.parse(JSON.stringify(order)) as typeof order, told: toldOf(terms, state, order) }
}

// The four numbers are the price of one piece, the total amount, the member amount and the amount
// to pay. For a member store that is 15, then 2 × 10 = 20 at cost, 2 × 15 = 30, and 30 − 1 = 29.
// Grade "0" and no partner at all are charged the retail price of 18, but a branch stays at cost
// whatever its grade.
test.each<[string, OrderTerms, Partner | undefined, number[]]>([
  ['a member store', toMember, member, [15, 20, 30, 29]],
  ['a branch', toBranch, member, [10, 20, 20, 19]],
  ['a temporary member', toMember, { ...member, memberGrade: '0' }, [18, 20, 36, 35]],
  ['a branch that is one', toBranch, { ...member, memberGrade: '0' }, [10, 20, 20, 19]],
  ['nobody', toMember, undefined, [18, 20, 36, 35]],
])('two of a goods less one yuan, to %s', (_, terms, partner, amounts) => {
  const { order } = ordered(terms, partner, state => limitDiscountAmount(state, '1'))
  expect([order.saleGoods[0].memberAmount, order.totalAmount, order.memberAmount, order.payAmount]).toEqual(amounts)
  expect(order).not.toHaveProperty('orderPurchaseGoods')
})

// Two pieces at the member price of 15 make 30, so 25 leaves a debt of 5 and 31 gives 1 back.
test.each([
  ['25', -5],
  ['31', 1],
])('%s paid for 30 leaves %s', (paid, uppaidAmount) =>
  expect(ordered(toMember, member, state => typePaid(state, paid)).order).toMatchObject({ uppaidAmount }),
)

test('a request copies its lines for the receiving warehouse, and names no member', () => {
  const { order } = ordered(request, supplier)
  expect(order).toMatchObject({ totalAmount: 20, memberAmount: 20, payAmount: 20, storeSupplierId: 's', pest: {} })
  expect(order.orderPurchaseGoods).toMatchObject([
    { id: 'own', goodsId: 'own', targetStoreGoodsId: 'his', quantity: 2, costPrice: 10, wareHouseId: 'receiving' },
  ])
  expect(order).not.toHaveProperty('storeMemberName')
})

test('a question about an order tells no sum to a store that may not see prices', () =>
  expect(ordered({ ...request, hidesPrices: true }, supplier).told.sum).toBeUndefined())

/**
 * With every policy off, a case turns on only those it names.
 */
const none = {
  isDesignatedStore: false,
  everyBuyerRealName: false,
  restrictedRealName: false,
  restrictedAddress: false,
}

const realName = { isInfoCompleted: true }
const card = { idCardNo: '330110197001010011' }

// Each row has the marks of the gift, the policies, the buyer, and a part of the first stop's
// text. A card number is enough for limited goods but not for designated ones, while completed
// info satisfies both. Without its policy, a limited gift still brings the question.
test.each<[Partial<GiftLine>, Partial<SalePolicies>, Partial<MemberRecord>, string | undefined]>([
  [{ isDesignated: true, isLimit: true }, { isDesignatedStore: true, restrictedRealName: true }, {}, '定点经营药'],
  [{ isDesignated: true }, {}, {}, undefined],
  [{ isEnable: true }, { restrictedRealName: true }, {}, '禁限用药的用户需实名认证'],
  [{ isLimit: true }, {}, {}, '是否继续售卖'],
  [{ isLimit: true }, { restrictedRealName: true }, card, undefined],
  [{ isDesignated: true }, { isDesignatedStore: true }, card, '定点经营药'],
  [{ isLimit: true, isDesignated: true }, { isDesignatedStore: true, restrictedRealName: true }, realName, undefined],
])('a gift that is %o, under %o, for %o', (marks, policies, buyer, text) => {
  // Only the gift carries the marks, so a stop shows that gifts are examined along with the goods
  // sold.
  const gift = { ...line, ...marks, id: 'gift', isGift: true, giftGoodsParentId: 'his' } as GiftLine
  const goods = ordered(toMember, member, undefined, [gift]).order.saleGoods
  const stop = firstStop(distributionStops, { goods, buyer, policies: { ...none, ...policies } })
  expect(stop?.text).toEqual(text && expect.stringContaining(text))
})
