/*
 * Checks the pure logic from cart to order: the chosen ways, sums, the body that confirms a
 * settlement, addresses, state labels and the deadline for paying. Small builders make partial
 * cart lines and groups, and every time is passed in, so no result depends on the clock.
 */
import { expect, test } from 'vitest'
import { readTime, timeText } from '../../core/values/time'
import { addressBody, addressForm, defaultAddress } from '../addresses/addressForm'
import { choiceOf, firstWays, linesOf } from '../cart/cartLines'
import type { PeripheralCartLine, SettlementGroup } from '../records'
import { amountByPayType, amountTotal, confirmBody, groupTitle } from './confirmation'
import { listedLabel, orderLabel, payDeadline, waysLabel } from './states'

/**
 * The cast allows lines with only the fields a test needs; `more` is spread last and can add to or
 * replace the two basic ones.
 */
const line = (quantity: number, salePrice: number, more?: object) =>
  ({ quantity, salePrice, ...more }) as PeripheralCartLine
const group = (goodsPayType: number, goodsDeliveryType: number, ...goodsSKUList: PeripheralCartLine[]) => ({
  goodsPayType,
  goodsDeliveryType,
  goodsSKUList,
})

test('the ways begin as the first that the seller allows, and a line in the cart overrules them', () => {
  // Online payment is not allowed here, so cash on delivery ('2') comes first, while pickup ('1')
  // precedes delivery. The choice holds codes as text, and the numbers of a cart line are turned
  // into text as well.
  const ways = firstWays({ isSigningPay: true, isStorePickup: true, isStoreDelivery: true })
  expect(choiceOf(null, ways)).toEqual({ quantity: 1, goodsPayType: '2', goodsDeliveryType: '1' })
  const inCart = line(7, 1, { goodsPayType: 1, goodsDeliveryType: 2 })
  expect(choiceOf(inCart, ways)).toEqual({ quantity: 7, goodsPayType: '1', goodsDeliveryType: '2' })
})

test('types and groups count lines, not pieces', () => {
  // A type counts whether it came as 1 or '1', so two lines match, although their quantities add
  // up to 3.
  const lines = [line(2, 1, { goodsType: 1 }), line(1, 1, { goodsType: '1' }), line(5, 1, { goodsType: 4 })]
  expect(linesOf(lines, 'goodsType', 1)).toBe(2)
  expect(groupTitle(group(1, 1, ...lines))).toBe('在线支付-自提（3件商品）')
})

test('a sum is rounded half up after each line, and each pay way has its own', () => {
  // The first group goes 0.11, then 0.215, rounded to 0.22; the second adds 0.30, which makes
  // 0.52. Rounding only at the end would give 0.51. The cash group turns 1.005 into 1.01, and
  // together they make 1.53.
  const groups = [group(1, 1, line(1, 0.105), line(1, 0.105)), group(1, 2, line(3, 0.1)), group(2, 1, line(1, 1.005))]
  const sums = [amountByPayType(groups, 1), amountByPayType(groups, 2), amountTotal(groups)]
  expect(sums.map(String)).toEqual(['0.52', '1.01', '1.53'])
})

test('what the settlement holds travels back, with the versions added', () => {
  // The coupon, like the ticket and freight below, is a field that confirmBody does not know by
  // name; it must survive through the spreads at each level.
  const sku = line(2, 5, { goodsVersionString: '7', skuVersionString: '9', coupon: 'c' })
  const settlement = {
    ticket: 't',
    storeId: 'other',
    orderList: [{ ...group(1, 2, sku), freight: 3 } as SettlementGroup],
  }
  const address = { id: 'a', userId: 'u', contacts: '王', address: '某路1号' }
  const body = confirmBody(settlement, {
    storeId: 'seller',
    address,
    remarks: '',
    buyer: { userId: 'u', storeId: 'own' },
  })
  // The round trip through JSON drops undefined keys such as phone or userName, leaving what would
  // be sent as JSON. The settlement's own storeId has given way to the seller's.
  expect(JSON.parse(JSON.stringify(body))).toEqual({
    ticket: 't',
    storeId: 'seller',
    contacts: '王',
    address: '某路1号',
    remarks: '',
    userId: 'u',
    userStoreId: 'own',
    orderList: [{ ...group(1, 2, { ...sku, goodsVersion: '7', skuVersion: '9' } as PeripheralCartLine), freight: 3 }],
  })
})

test('an address that is saved untouched stays as it was, and of several defaults the last counts', () => {
  const record = {
    ...{ id: 'a', userId: 'u', contacts: '王', phone: '13800000001', postalCode: '311116', addressName: '某路1号' },
    ...{
      regionId: '86-33/86-3301/86-330110',
      regionName: '浙江省/杭州市/余杭区',
      address: '浙江省杭州市余杭区某路1号',
    },
  }
  // The full address is the region name without its slashes plus addressName, so the form must
  // take it apart and the body must join it again without loss.
  expect(addressBody(addressForm(record), 'u')).toEqual(record)
  const marked = [true, true, false].map((isDefault, index) => ({ id: String(index), userId: 'u', isDefault }))
  expect(defaultAddress(marked)?.id).toBe('1')
})

// An unpaid online order awaits payment only while it is running: the one with state 91 is unpaid
// too, but reads as cancelled, with a shorter word on the list. Delivery types other than 1 read
// as delivery, and unknown codes give empty labels instead of failing.
test.each([
  [{ orderStatus: 10, payType: 1, payStatus: 0, deliveryType: 1 }, '待支付', '待支付', '线上支付-自提'],
  [{ orderStatus: 10, payType: 1, payStatus: 1, deliveryType: 3 }, '进行中', '进行中', '线上支付-外送'],
  [{ orderStatus: 10, payType: 2, payStatus: 0, deliveryType: 2 }, '进行中', '进行中', '货到付款-外送'],
  [{ orderStatus: 91, payType: 1, payStatus: 0, deliveryType: 1 }, '取消', '已取消', '线上支付-自提'],
  [{ orderStatus: 55, payType: 3 }, '', '', ''],
])('%j reads %s on the list', (order, ...labels) => {
  expect([listedLabel(order), orderLabel(order), waysLabel(order)]).toEqual(labels)
})

test('the time to pay runs from the order, or from now where that is not known', () => {
  const present = readTime('2026-05-01 10:00:00')!
  // Fifteen minutes from 09:46 end at 10:01, whatever the present time is; without an order time
  // they run from 10:00 to 10:15.
  expect(timeText(payDeadline('2026-05-01 09:46:00', present))).toBe('2026-05-01 10:01:00')
  expect(timeText(payDeadline(null, present))).toBe('2026-05-01 10:15:00')
})
