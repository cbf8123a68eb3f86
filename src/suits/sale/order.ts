/** The wholesale order that the suit editor makes of its lines. */
import { cents, decimal } from '../../core/values/money'
import { type CodeKind, codeKinds } from '../../money/codePayment'
import {
  givenGoods,
  isCounted,
  type OrderBuilder,
  soldGoods,
  splitSuit,
  wholesaleOrder,
} from '../../sale/payment/order'
import { designated, lacksCard, lastBanned, type StopRule, unnamed } from '../../sale/payment/regulations'
import type { CartLine } from '../../sale/records'

/** Every part goes at its own share, and none takes the remainder: three thirds of 10.00 come to 9.99. */
const partsByShare = (suit: CartLine) =>
  splitSuit(suit, []).map((line, index) => {
    // Matched by position: `splitSuit` has to return the parts in the order of `goodsSuitList`, or
    // a part would get the share and the points flag of another.
    const { tradePercent, isScore } = suit.goodsSuitList![index]
    return { ...line, isScore, tradePrice: cents(decimal(suit.tradePrice).times(tradePercent)).toNumber() }
  })

export const partsOrder: OrderBuilder = (state, totals, circumstances) => {
  const suits = state.lines.filter(line => line.goodsSuitList)
  // Plain lines go before the parts of all suits, whatever their order in the editor.
  const sold = [...state.lines.filter(line => !line.goodsSuitList), ...suits.flatMap(partsByShare)]
  const given = state.gifts.filter(isCounted).map(gift => {
    // A gift whose parent is no suit finds nothing here, and goes out with both suit fields
    // undefined.
    const suit = suits.find(({ id }) => id === gift.giftGoodsParentId)
    return { ...givenGoods(gift), goodsSuitId: suit?.id, goodsSuitCount: suit?.selectCount }
  })
  // The goods and the pay type must follow the spread, since they replace what the wholesale order
  // says. A pay type that is no key of `codeKinds` is written as cash.
  return {
    ...wholesaleOrder(state, totals, circumstances),
    saleGoods: [
      ...sold.filter(isCounted).map(line => soldGoods({ ...line, deposit: line.deposit ?? 0 }, 'tradePrice')),
      ...given,
    ],
    payType: codeKinds[state.onlinePayType as CodeKind] ?? '现金',
  }
}

/**
 * The order matters: the question at the end shares its `lacksCard` condition with the demand
 * above it, so put first it would hide that demand.
 */
export const partsStops: StopRule[] = [
  designated('根据相关政策规定，购买定点经营药的用户需实名认证'),
  unnamed(({ policies }) => policies.everyBuyerRealName, { text: '根据相关政策规定，需用户实名认证后才可进行售卖' }),
  unnamed(purchase => purchase.policies.restrictedRealName && lacksCard(purchase), {
    text: '根据相关政策规定，购买禁限用药的用户需实名认证',
  }),
  lastBanned,
  unnamed(lacksCard, { text: '购买禁限用药的用户未实名认证！是否继续售卖？', isQuestion: true }),
]
