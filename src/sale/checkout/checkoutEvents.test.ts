/*
 * Runs the checkout's events on small carts and checks the state and totals that come out. The
 * helpers build lines, gifts and members with just the fields a case needs, `opened` turns them
 * into a fresh checkout, and the steps wrap single events so that a table row can chain them.
 * Since each event takes a state and returns one, cases share no changing state, and the order of
 * the steps in a row is part of what is tested. Side trips, deposits, points and the checks before
 * selling have tests of their own.
 */
import { expect, test } from 'vitest'
import type { GiftLine } from '../../cart/records'
import { complaint } from '../../core/input/checks'
import { anonymousBuyer } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import { memberPrices } from '../prices'
import type { CartLine } from '../records'
import { cartChecks } from './cartChecks'
import {
  canTypePaid,
  choosePayWay,
  deleteGift,
  deleteLine,
  editLine,
  leaveDiscount,
  leavePaid,
  leftCheckout,
  limitDiscountAmount,
  openCheckout,
  payInFull,
  resumeCheckout,
  setOnlinePayType,
  typeDeposit,
  typePaid,
} from './checkoutEvents'
import type { CheckoutState } from './checkoutState'
import { calculatemoney } from './totals'

/**
 * The cast hides the fields that are not given, so a test has to supply each price that its
 * buyer's price list reads.
 */
const line = (id: string, values: Partial<CartLine>) => ({ id, isScore: true, ...values }) as CartLine
/**
 * The parent id is text, because `deleteLine` compares it with the line's id turned into a string.
 */
const gift = (id: string, giftGoodsParentId: string, values: Partial<GiftLine> = {}) =>
  ({ id, giftGoodsParentId, isGift: true, selectCount: 1, ...values }) as GiftLine
/**
 * The balance may be a number or formatted text such as '1,000.00'. The id stays 'm-1' unless
 * overridden, which is how a test makes him another buyer.
 */
const farmer = (accountAmount: string | number, more: Partial<MemberRecord> = {}): MemberRecord => ({
  id: 'm-1',
  memberName: '陈大山',
  accountAmount,
  ...more,
})

/** 100 at retail prices, 80 at member prices. */
const cart = [line('1', { retailPrice: 50, memberPrice: 40, selectCount: 2 })]
/**
 * Without a buyer in the values the default one is used, who pays retail: 2 × 50 = 100. The
 * checkout starts out paid in full, so a case that wants a debt has to type one.
 */
const opened = (values: Partial<CheckoutState> = {}) =>
  openCheckout(
    { lines: cart, salesman: { id: 'u', userName: '王春生' }, yajinKg: false, myScore: 1, ...values },
    memberPrices,
  )

/**
 * An event with its arguments already filled in, which leaves only the state to pass on.
 */
type Step = (state: CheckoutState) => CheckoutState
const deduct: Step = state => choosePayWay(state, 1)
const pay =
  (amount: string): Step =>
  state =>
    typePaid(state, amount)
const discount =
  (amount: string): Step =>
  state =>
    limitDiscountAmount(state, amount)
/**
 * Halves the cart: 50 are due at retail instead of 100.
 */
const fewer: Step = state => editLine(state, { ...cart[0], selectCount: 1 })
const online: Step = state => setOnlinePayType(state, 'online')
/**
 * With `inPart` a typed amount below the due one survives the switch; `online` would replace it
 * with all that is due.
 */
const byCard: Step = state => setOnlinePayType(state, 'online', { inPart: true })

// Each row gives a title, the opening values, the steps and the expected fields. `uppaidAmount` is
// what was paid less what was left to pay: of 80 due a balance of 50 leaves 30, so 20 typed gives
// -10. With a balance of 50.006 the rest is 29.994, which is paid as 29.99 and must not show up as
// a debt.
test.each<[string, Partial<CheckoutState>, Step[], object]>([
  ['an anonymous buyer pays retail prices', {}, [], { payAmount: 100, paid: '100.00', uppaidAmount: 0 }],
  ['a card is not charged what was typed as cash', {}, [pay('200'), byCard], { paid: '100.00', uppaidAmount: 0 }],
  ['nor more than is due when that is typed later', {}, [byCard, pay('200')], { paid: '100.00' }],
  ['but it may pay a part', { buyer: farmer(0) }, [pay('30'), byCard], { paid: '30', uppaidAmount: -50 }],
  ['a member pays member prices', { buyer: farmer(0) }, [], { payAmount: 80, paid: '80.00' }],
  ['a temporary member pays retail prices', { buyer: farmer(0, { memberGrade: '0' }) }, [], { payAmount: 100 }],
  [
    'a temporary member may use his balance',
    { buyer: farmer(30, { memberGrade: '0' }) },
    [deduct],
    { accountDeductibleAmount: 30, paid: '70.00' },
  ],
  [
    'a balance above the amount due leaves nothing to pay or to type',
    { buyer: farmer('1,000.00') },
    [online, deduct],
    { accountDeductibleAmount: 80, balanceAfter: 920, paid: '0.00', onlinePayType: '现金', open: false },
  ],
  [
    'a balance below it pays its part, and the rest may be owed',
    { buyer: farmer('50.00') },
    [deduct, pay('20')],
    { accountDeductibleAmount: 50, balanceAfter: 0, uppaidAmount: -10, open: true },
  ],
  [
    'a balance with a fraction of a fen leaves no debt',
    { buyer: farmer(50.006) },
    [deduct],
    { paid: '29.99', uppaidAmount: 0 },
  ],
  [
    'what was typed where nothing was due is not left over once the balance pays',
    { buyer: farmer(500) },
    [deduct, discount('80'), pay('5'), discount('0')],
    { accountDeductibleAmount: 80, paid: '0.00', uppaidAmount: 0 },
  ],
  ['a debt is no balance', { buyer: farmer(-5) }, [deduct], { accountDeductibleAmount: 0, paid: '80.00' }],
  ['an anonymous buyer has no balance', {}, [deduct], { payType: 2, paid: '100.00' }],
  ['more than due gives change', { buyer: farmer(0) }, [pay('100')], { uppaidAmount: 20 }],
  ['a discount replaces what was typed as paid', {}, [pay('20'), discount('10')], { paid: '90.00', uppaidAmount: 0 }],
  [
    'a line and a discount that were only looked at leave the debt',
    {},
    [discount('10'), pay('20'), leaveDiscount, state => editLine(state, { ...cart[0] })],
    { paid: '20', uppaidAmount: -70 },
  ],
  ['a discount above the total is capped', {}, [discount('120')], { discount: '100', payAmount: 0, paid: '0.00' }],
  [
    'a payment that is typed anew keeps its way',
    {},
    [byCard, pay(''), pay('30'), leavePaid],
    { onlinePayType: 'online' },
  ],
  ['one that is left empty collects nothing', {}, [byCard, pay(''), leavePaid], { onlinePayType: '现金' }],
  ['an empty payment is 0 once left', {}, [pay(''), leavePaid], { paid: '0' }],
  ['online charges all that is due', {}, [pay('20'), online], { paid: '100.00', onlinePayType: 'online', open: false }],
  [
    'nothing paid is nothing to charge online',
    {},
    [pay('0'), payInFull, online, discount('100')],
    { onlinePayType: '现金' },
  ],
])('%s', (_, values, steps, expected) => {
  // Steps run from left to right. A discount after a payment replaces the payment, while a payment
  // after a discount stands.
  const state = steps.reduce((current, step) => step(current), opened(values))
  // State, totals and the openness of the payment field are merged, so a row can name fields of
  // all three; fields it doesn't name are not checked.
  expect({ ...state, ...calculatemoney(state), open: canTypePaid(state) }).toMatchObject(expected)
})

test('the balance left never lies by a fraction of a cent', () => {
  // In binary floating point 0.1 × 3 is slightly more than 0.3, and taking it from 0.7 misses 0.4.
  // The comparison is exact, so plain number arithmetic would fail here.
  const state = deduct(opened({ lines: [line('1', { memberPrice: 0.1, selectCount: 3 })], buyer: farmer(0.7) }))
  expect(calculatemoney(state)).toMatchObject({ payAmount: 0.3, balanceAfter: 0.4 })
})

test('deposits of goods and gifts are collected on top, and a typed deposit lasts until the sale changes', () => {
  const lines = [line('1', { retailPrice: 40, selectCount: 2, deposit: 5 })]
  const state = opened({ lines, gifts: [gift('2', '1', { deposit: 2.5 })], yajinKg: true })
  // Goods bring 2 × 5 and the gift 1 × 2.5, so 12.5 comes on top of 80.
  expect(calculatemoney(state)).toMatchObject({ depositDue: 12.5, toCollect: 92.5 })
  const lowered = typeDeposit(state, '10')
  expect(calculatemoney(lowered).toCollect).toBe(90)
  // A discount works the deposit out again: the typed 10 gives way to 12.50, and the field is
  // listed in `setAnew` because a typed value was lost.
  expect(limitDiscountAmount(lowered, '1')).toMatchObject({ collectedDeposit: '12.50', setAnew: ['collectedDeposit'] })
  // Without the gift only 2 × 5 is due, which replaces the typed 9.
  expect(deleteGift(typeDeposit(state, '9'), state.gifts[0]).collectedDeposit).toBe('10.00')
})

// Money beyond the goods goes to the deposit first and becomes change only above 38. So 37 is
// neither debt nor change, and 100 gives back 62, while `uppaidAmount` ignores the deposit and
// says 64.
test.each([
  ['30', { changeOrDebt: -6, toCollect: 32 }],
  ['36', { changeOrDebt: 0, toCollect: 38 }],
  ['37', { changeOrDebt: 0, toCollect: 38 }],
  ['38', { changeOrDebt: 0, toCollect: 38, uppaidAmount: 2 }],
  ['100', { changeOrDebt: 62, toCollect: 100, uppaidAmount: 64 }],
])('%s paid for goods of 36 with a deposit of 2', (paid, expected) => {
  const lines = [line('1', { retailPrice: 36, selectCount: 1, deposit: 2 })]
  expect(calculatemoney(pay(paid)(opened({ lines, yajinKg: true })))).toMatchObject(expected)
})

// At one point per yuan, 80 less a discount of 20 earns 60. In the second row 20 of 30 is a share
// with no exact decimal, and the points must still come to 20.
test.each([
  ['a discount takes its share', { buyer: farmer(0) }, '20', 60],
  ['a third is not lost', { buyer: farmer(0), lines: [line('1', { memberPrice: 30, selectCount: 1 })] }, '10', 20],
  ['a sale without points', { buyer: farmer(0), isScore: false }, '0', 0],
  ['a buyer who passes by', { buyer: anonymousBuyer }, '0', 0],
  ['the default buyer, at retail prices', {}, '0', 100],
])('points: %s', (_, { isScore = true, ...values }: Partial<CheckoutState>, typed, points) => {
  expect(calculatemoney(limitDiscountAmount({ ...opened(values), isScore }, typed)).totalScore).toBe(points)
})

test('a deleted line takes its gifts along, and the discount at retail alone', () => {
  const lines = [...cart, line('2', { retailPrice: 7, memberPrice: 7, selectCount: 1 })]
  // Two gifts share the id '9' under different lines, so deleting one must look at the parent too.
  // The third has no line and is dropped on opening, which leaves two.
  const state = limitDiscountAmount(opened({ lines, gifts: [gift('9', '1'), gift('9', '2'), gift('7', 'gone')] }), '3')
  expect(state.gifts).toHaveLength(2)
  expect(deleteGift(state, state.gifts[0]).gifts).toEqual([state.gifts[1]])
  const gifts = [{ id: '9', giftGoodsParentId: '2' }]
  expect(deleteLine(state, cart[0], true)).toMatchObject({ discount: '0', paid: '7.00', gifts })
  expect(deleteLine(state, cart[0])).toMatchObject({ discount: '3', paid: '4.00', gifts })
})

test('a cheaper cart lowers the discount with it', () => {
  // A discount of 60 fits a total of 100 but not the 50 that remain, so it shrinks to 50 and
  // nothing is left to pay.
  const state = limitDiscountAmount(opened(), '60')
  expect(editLine(state, { ...cart[0], selectCount: 1 })).toMatchObject({ discount: '50', paid: '0.00' })
})

/**
 * Comes to 85 at member prices, 5 more than `cart`.
 */
const more = [...cart, line('2', { retailPrice: 10, memberPrice: 5, selectCount: 1 })]

// He left with 80 - 10 - 30 = 40 to pay and 5 typed. With the added line the discount lapses, and
// 85 - 30 = 55 is paid.
test.each<[string, Partial<CheckoutState>, object]>([
  ['nothing changed, and the debt stays', {}, { discount: '10', payType: 1, paid: '5', setAnew: [] }],
  [
    'a line came: the discount was not for it, and all that is left is paid',
    { lines: more },
    { discount: '0', payType: 1, paid: '55.00', setAnew: ['discount', 'paid'] },
  ],
  ['his balance has grown, and covers it', { buyer: farmer(100) }, { discount: '10', payType: 1, paid: '0.00' }],
  ['a line went, and the discount with it', { lines: more.slice(1) }, { discount: '0', paid: '0.00' }],
  [
    'another buyer has no discount, and his balance stays',
    { buyer: farmer(30, { id: 'm-2' }) },
    { discount: '0', payType: 2, paid: '80.00' },
  ],
])('after a side trip: %s', (_, changed, expected) => {
  // The payment is typed last, since a discount or a change of pay way after it would replace the
  // 5.
  const left = pay('5')(deduct(discount('10')(opened({ buyer: farmer(30), remark: '送货' }))))
  const resumed = resumeCheckout(opened({ buyer: farmer(30), ...changed }), leftCheckout(left))
  expect(resumed).toMatchObject({ ...expected, remark: '送货' })
})

// `setAnew` names typed fields that were overwritten. Typing a field again takes it off the list,
// and amounts that were only worked out, or that come to the same, don't get on it.
test.each<[string, Step[], string[]]>([
  ['a typed payment gives way to a discount', [pay('50'), discount('2')], ['paid']],
  ['a typed discount gives way to a cheaper cart', [discount('60'), fewer], ['discount']],
  ['and to a deleted line', [discount('3'), state => deleteLine(state, cart[0], true)], ['discount']],
  ['typed again, it is his', [pay('50'), discount('2'), pay('40')], []],
  ['and is told of once', [pay('50'), discount('2'), state => ({ ...state, setAnew: [] }), fewer], []],
  ['what was only worked out is no loss', [fewer, leavePaid, leaveDiscount], []],
  ['nor is what comes to the same', [pay('100'), discount('0'), payInFull], []],
])('the clerk reads that %s', (_, steps, names) =>
  expect(steps.reduce((state, step) => step(state), opened()).setAnew ?? []).toEqual(names),
)

test('nothing is sold for nothing, nor collected online', () => {
  const lines = [...cart, line('2', { goodsName: '尿素', retailPrice: 9, memberPrice: 0, selectCount: 1 })]
  // The default buyer is charged 9 at retail, so the member price of 0 does not matter until a
  // member buys.
  expect(complaint(cartChecks, opened({ lines }))).toBeUndefined()
  expect(complaint(cartChecks, opened({ lines, buyer: farmer(0) }))).toBe('尿素：请输入正确的会员价!')
  // The field is emptied but not left, so `leavePaid` has not put the way back to cash and the
  // check has to stop it.
  expect(complaint(cartChecks, pay('')(byCard(opened())))).toBe('请输入正确的实付金额')
})
