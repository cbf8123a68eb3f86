/** Who may buy what: the regulator's rules, applied to a whole order, gifts included. */
import { words } from '../../core/values/words'
import type { MemberRecord } from '../../members/records'
import type { SaleGoods } from './order'

/** Rules that hold in this store's region. */
export interface SalePolicies {
  /** Goods of designated operation go to real-name members only. */
  isDesignatedStore: boolean
  /** Every buyer is a real-name member. */
  everyBuyerRealName: boolean
  /** Buyers of restricted goods are real-name members. */
  restrictedRealName: boolean
  /** Buyers of restricted goods have left their address. */
  restrictedAddress: boolean
}

interface Purchase {
  goods: SaleGoods[]
  buyer: Pick<MemberRecord, 'isInfoCompleted' | 'idCardNo' | 'storeMemberAddress' | 'regionId'>
  policies: SalePolicies
}

export interface Stop {
  text: string
  /** The clerk may go on all the same. */
  isQuestion?: boolean
}

export type StopRule = (purchase: Purchase) => Stop | false | undefined

const isRestrictedSale = ({ goods }: Purchase) => goods.some(line => line.isLimit || line.isEnable)

/** Where an identity card on record is enough for restricted goods. */
export const lacksCard: typeof isRestrictedSale = purchase => !purchase.buyer.idCardNo && isRestrictedSale(purchase)

/** A rule for buyers who have not given their real name. */
export const unnamed =
  (applies: (purchase: Purchase) => boolean, stop: Stop): StopRule =>
  purchase =>
    !purchase.buyer.isInfoCompleted && applies(purchase) && stop

const realNameNote = '【备注：实名制-会员信息里手机号码和身份证号是必填项】'

export const designated = (text: string) =>
  unnamed(({ goods, policies }) => policies.isDesignatedStore && goods.some(line => line.isDesignated), { text })

const everyBuyer = unnamed(({ policies }) => policies.everyBuyerRealName, {
  text: `根据相关政策规定，需用户实名认证后才可进行售卖！${realNameNote}`,
})

const restricted = (text: string) =>
  unnamed(purchase => purchase.policies.restrictedRealName && isRestrictedSale(purchase), { text: text + realNameNote })

const banned =
  (name: (lines: SaleGoods[]) => string): StopRule =>
  ({ goods }) => {
    const lines = goods.filter(line => line.isEnable)
    return lines.length > 0 && { text: `根据相关政策规定，商品${name(lines)}为禁售用药，禁止销售！` }
  }

const allBanned = banned(
  lines => `[ ${lines.map(line => words`${line.goodsName}(${line.specifications})`).join('，')} ]`,
)

export const lastBanned = banned(lines => lines[lines.length - 1].goodsName)

const withoutAddress: StopRule = purchase =>
  purchase.policies.restrictedAddress &&
  isRestrictedSale(purchase) &&
  !(purchase.buyer.storeMemberAddress && purchase.buyer.regionId) && {
    text: '根据相关政策规定，当前区域销售禁限用药需要填写会员详细地址，请先完善会员信息！【备注：会员信息详细地址和地区选择必填】',
  }

const restrictedQuestion = (text: string) => unnamed(isRestrictedSale, { text, isQuestion: true })

export const retailStops = [
  designated('根据相关政策规定，购买定点经营药的用户需实名认证！'),
  everyBuyer,
  restricted('根据相关政策规定，购买限制用药的用户需实名认证！'),
  allBanned,
  withoutAddress,
  restrictedQuestion('购买限制用药的用户未实名认证！是否继续售卖？'),
]

export const wholesaleStops = [
  designated('根据相关政策规定，购买定点经营药的用户需实名认证'),
  everyBuyer,
  restricted('根据相关政策规定，购买禁限用药的用户需实名认证！'),
  lastBanned,
  restrictedQuestion('购买禁限用药的用户未实名认证！是否继续售卖？'),
]

export const zeroMarkupStops = [
  designated('根据相关政策规定，购买定点经营药的用户需实名认证！'),
  everyBuyer,
  restricted('根据相关政策规定，购买禁限用药的用户需实名认证！'),
  allBanned,
  restrictedQuestion('购买禁限用药的用户未实名认证！是否继续售卖？'),
]

/** The first rule that stops the sale is told. */
export function firstStop(rules: StopRule[], purchase: Purchase): Stop | undefined {
  for (const rule of rules) {
    const stop = rule(purchase)
    if (stop) return stop
  }
}
