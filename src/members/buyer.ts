/** Who buys: somebody unknown, a temporary member or a member of the store. */
import type { MemberRecord } from './records'

/** Lists write "--" for none. */
export const phoneOf = ({ phoneNumber }: Pick<MemberRecord, 'phoneNumber'>) =>
  phoneNumber && phoneNumber !== '--' ? phoneNumber : ''

/** Tells him from his namesakes. */
export const nameAndPhone = (member: Pick<MemberRecord, 'memberName' | 'phoneNumber'>) =>
  [member.memberName, phoneOf(member)].filter(Boolean).join(' ')

/** The buyer whom a clerk chooses when nobody gives a name. */
export const anonymousBuyer: MemberRecord = {
  id: '',
  memberName: '[匿名]',
  accountAmount: 0,
  memberNumber: '--',
  phoneNumber: '',
}

/** The buyer of a sale for whom nobody was chosen. */
export const defaultBuyer: MemberRecord = { id: '', memberName: '匿名', accountAmount: 0, accountScore: 0 }

export const isUnchosen = (buyer: MemberRecord) => !buyer.id && buyer.memberName === defaultBuyer.memberName

/** Has no account: pays retail prices, deducts nothing and may owe nothing. */
export const isAnonymous = (buyer: MemberRecord) => !buyer.id

const isTemporary = (buyer: MemberRecord) => buyer.memberGrade === '0'

/** The price that he pays, on each line and in the totals. */
export const priceFor = (buyer: MemberRecord) =>
  isAnonymous(buyer) || isTemporary(buyer) ? 'retailPrice' : 'memberPrice'

/**
 * Chosen as "[匿名]", or temporary: the sale earns no points. The default
 * buyer is anonymous by his account, but not by this name.
 */
export const isPassing = (buyer: MemberRecord) => buyer.memberName === anonymousBuyer.memberName || isTemporary(buyer)
