/** The mall's cart, which is paid for with a member's platform score. */
import type { Currency } from '../../cart/Cart'
import { exceeds, type LineFacts, putLine, removeLine, totalOf } from '../../cart/lines'
import { roundCount } from '../../cart/quantity'
import { newestOf } from '../../core/records'
import { type Amount, toMoney } from '../../core/values/money'
import type { MemberRecord } from '../../members/records'
import type { ExchangeOrderRequest, ScoreCartLine, ScoreGoodsRecord } from './records'

/**
 * Price and stock both come from the first specification, which is also the one whose id
 * `exchangeOrder` sends. All three must keep pointing at the same entry.
 */
export const unitScore = (goods: ScoreGoodsRecord) => toMoney(goods.specificate?.[0]?.score)
export const stockOf = (goods: ScoreGoodsRecord) => toMoney(goods.specificate?.[0]?.quantity)

export const asScore = (amount: Amount) => `${toMoney(amount)}积分`
export const inScore: Currency = { price: asScore, sum: asScore }

/**
 * Hands a mall line to the shared cart code in the form that it reckons with; the price is taken
 * from the goods at each call and is not stored on the line.
 */
export const factsOf = (line: ScoreCartLine): LineFacts => ({
  name: line.goodsName,
  unit: '件',
  count: line.saleCount,
  price: unitScore(line),
})

/**
 * Summed by `totalOf` and turned into a number only at the end, so that 3 pieces at 0.1 make 0.3.
 */
export const totalScore = (cart: ScoreCartLine[]) => totalOf(cart.map(factsOf)).toNumber()
/**
 * Counts may have decimals, so the plain sum is rounded to drop what floating point adds.
 */
export const totalCount = (cart: ScoreCartLine[]) => roundCount(cart.reduce((sum, line) => sum + line.saleCount, 0))

/**
 * Text that is within the stock comes back exactly as typed, so an entry can be edited freely.
 * With a stock of 2, "3" becomes "2".
 */
export const withinStock = (goods: ScoreGoodsRecord, typed: string) =>
  exceeds(typed, stockOf(goods)) ? String(stockOf(goods)) : typed

/** The stock is the most that a line takes; less than a piece takes it out. */
export function withCount(cart: ScoreCartLine[], goods: ScoreGoodsRecord, count: Amount): ScoreCartLine[] {
  // Rounding comes before the cap, so the result cannot be rounded up past the stock.
  const saleCount = Math.min(roundCount(count), stockOf(goods))
  return saleCount >= 1 ? putLine(cart, { ...goods, saleCount }, { saleCount }) : removeLine(cart, goods.id)
}

/**
 * Compares the kept line with the loaded goods. A score that goes from 0.1 to 5 while 3 are held
 * and 2 are left gives both parts, joined by a comma; with neither the text is empty, and
 * `withLoaded` drops it.
 */
const changeOf = (line: ScoreCartLine, now: ScoreGoodsRecord) =>
  [
    unitScore(now) !== unitScore(line) && `单个积分由 ${unitScore(line)} 变为 ${unitScore(now)}`,
    stockOf(now) < line.saleCount && `库存只有 ${stockOf(now)} 件`,
  ]
    .filter(Boolean)
    .join('，')

/** The cart with its goods as they are `loaded` by now, and what the clerk has to know of that. */
export function withLoaded(cart: ScoreCartLine[], loaded: ScoreGoodsRecord[]) {
  // Both results are made from the old cart: the new one is built up from an empty cart, so that
  // each line passes the cap and the removal in `withCount` again, while the changes still see the
  // old score and count.
  const newest = (line: ScoreCartLine) => newestOf<ScoreGoodsRecord>(loaded, line)
  return {
    cart: cart.reduce((lines, line) => withCount(lines, newest(line), line.saleCount), [] as ScoreCartLine[]),
    changes: cart.flatMap(line => {
      const change = changeOf(line, newest(line))
      return change ? `${line.goodsName}：${change}` : []
    }),
  }
}

/**
 * Sorts a copy, because `sort` would reorder the caller's array in place.
 */
export const byScore = (members: MemberRecord[]) =>
  [...members].sort((a, b) => toMoney(b.tobrixScore) - toMoney(a.tobrixScore))

/**
 * A balance equal to the total is enough; a null balance does not pay for a total of 0.3.
 */
export const canAfford = (member: MemberRecord, cart: ScoreCartLine[]) => !exceeds(totalScore(cart), member.tobrixScore)

/**
 * What the clerk enters. `syncsPhone` is not sent under its own name but goes into
 * `isUpdateStoreMmeberPhone`.
 */
type Typed = Pick<ExchangeOrderRequest, 'verificationCode' | 'erpStoreId' | 'remark'> & { syncsPhone: boolean }

/**
 * Turns cart, member and entries into the request. `payScore` is reckoned from the same lines that
 * are sent, so the two agree. The phone flag needs both the member's own flag and the clerk's
 * consent, and `Boolean` makes a null flag a plain false.
 */
export const exchangeOrder = (cart: ScoreCartLine[], member: MemberRecord, typed: Typed): ExchangeOrderRequest => ({
  erpMemberId: member.id,
  phone: member.phoneNumber,
  payUserName: member.memberName,
  verificationCode: typed.verificationCode,
  saleGoods: cart.map(({ id, specificate, saleCount }) => ({
    goodsId: id,
    specificationId: specificate?.[0]?.id,
    quantity: saleCount,
  })),
  payScore: totalScore(cart),
  payUserId: member.bindUserId,
  erpStoreId: typed.erpStoreId,
  remark: typed.remark,
  courierType: '',
  courierNumber: '',
  orderReceivingAddressId: '无',
  isUpdateStoreMmeberPhone: Boolean(member.isUpdateStoreMmeberPhone) && typed.syncsPhone,
})
