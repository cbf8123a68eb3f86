/*
 * Checks the order that the suit editor makes of its lines, and the rules that may stop its sale.
 * The first test runs a checkout state through the real totals into `partsOrder`; the second asks
 * `firstStop` which of `partsStops` answers a buyer.
 */
import { expect, test } from 'vitest'
import type { GiftLine } from '../../cart/records'
import { openCheckout } from '../../sale/checkout/checkoutEvents'
import { calculatemoney } from '../../sale/checkout/totals'
import type { SaleGoods } from '../../sale/payment/order'
import { firstStop } from '../../sale/payment/regulations'
import { tradePrices } from '../../sale/prices'
import type { CartLine } from '../../sale/records'
import { partsOrder, partsStops } from './order'

test('the parts of a suit go at their shares without a remainder, and deposits add up over a line that has none', () => {
  const third = (id: string) => ({ id, goodsSuitId: 's', quantity: 1, tradePercent: 1 / 3, isScore: id === 'a' })
  // Two suits at 10 and one plain line at 5 make 25.00, and two deposits of 750 make 1500. The
  // plain line has no deposit and must count as 0, or the sum would be lost.
  const lines = [
    {
      id: 's',
      goodsName: '套',
      tradePrice: 10,
      selectCount: 2,
      deposit: 750,
      goodsSuitList: ['a', 'b', 'c'].map(third),
    },
    { id: 'saved', tradePrice: 5, selectCount: 1 },
  ] as CartLine[]
  const gifts = [{ id: 'gift', giftGoodsParentId: 's', selectCount: 1 }] as GiftLine[]
  const buyer = { id: 'm', memberName: '陈', accountAmount: 50 }
  const salesman = { id: '', userName: '' }
  const opened = openCheckout({ lines, gifts, buyer, salesman, yajinKg: true, myScore: 1 }, tradePrices)
  const state = { ...opened, onlinePayType: 'ZFB01' as const }
  // The plain line comes first although it was entered last. Each third of 10 is cut to 3.33, and
  // the gift takes the id and the count of its suit.
  expect(partsOrder(state, calculatemoney(state), { orderTime: '', atPaymentTerminal: false })).toMatchObject({
    memberAmount: '25.00',
    actualDepositAmount: 1500,
    payEndAccountDeductibleAmount: 50,
    payType: '支付宝',
    saleGoods: [
      { goodsId: 'saved', memberAmount: 5, actualDepositAmount: 0 },
      ...[true, false, false].map(isScore => ({ memberAmount: 3.33, quantity: 2, goodsSuitCount: 2, isScore })),
      { isGift: true, goodsSuitId: 's', goodsSuitCount: 2 },
    ],
  })
})

// The first buyer meets both the demand and the closing question, and the demand wins by its place
// in the list. With the policy off only the question is left; a card number or completed details
// silence both.
test.each([
  [{}, true, '根据相关政策规定，购买禁限用药的用户需实名认证'],
  [{}, false, '购买禁限用药的用户未实名认证！是否继续售卖？'],
  [{ idCardNo: '1' }, true, undefined],
  [{ isInfoCompleted: true }, true, undefined],
])('restricted goods for %o, real names demanded: %s', (buyer, restrictedRealName, text) => {
  const policies = { restrictedRealName, isDesignatedStore: false, everyBuyerRealName: false, restrictedAddress: false }
  expect(firstStop(partsStops, { goods: [{ isLimit: true } as SaleGoods], buyer, policies })?.text).toBe(text)
})
