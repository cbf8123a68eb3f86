/** What a refund sends: its own document, and the collection order of the packaging that has come back. */

import { amountOf, exceeds, linesText } from '../../cart/lines'
import type { Check } from '../../core/input/checks'
import { only } from '../../core/records'
import { sumOf, ToMoney, toMoney, toThousands } from '../../core/values/money'
import type { MemberRecord } from '../../members/records'
import type { Salesman } from '../../sale/checkout/checkoutState'
import { depositTotal, lineFacts } from './cart'
import type { DepositCartLine, DepositFeeRow, DepositRefundRequest, RefundDraft } from './records'

export interface Refund {
  cart: DepositCartLine[]
  member: MemberRecord
  salesman: Salesman
  /** What the clerk has typed in place of the total due. */
  typed?: string
}

/** A typed refund was meant for the lines that were there. */
export function forCart(cart: DepositCartLine[], draft: RefundDraft): RefundDraft {
  const lines = linesText(cart.map(line => ({ id: line.id, price: line.deposit, count: line.selectCount })))
  if (lines === draft.lines) return draft
  return { ...draft, lines, typed: undefined, isSetAnew: draft.isSetAnew || draft.typed !== undefined }
}

/** What the field of the actual refund holds. */
export const actualRefund = ({ cart, typed }: Pick<Refund, 'cart' | 'typed'>) =>
  typed ?? ToMoney(depositTotal(cart), false)

/** The anonymous member has no deposit of his own to measure by. */
export const covers = (member: MemberRecord, amount: string | number) =>
  !member.id || !exceeds(amount, member.depositAmount)

/** More than is due may be paid out: the member's deposit is the only bound. */
export const refundChecks: Check<Refund>[] = [
  [({ cart }) => cart.length === 0, '请选择商品'],
  // Emptied, it would count the packaging as returned and pay nothing out.
  [({ typed }) => typed === '', '请输入正确的实退押金'],
  [refund => !covers(refund.member, actualRefund(refund)), '实退押金不能大于所选择会员总押金'],
]

export function refundRequest(id: string, { cart, member, salesman, typed }: Refund): DepositRefundRequest {
  const totalAmount = toThousands(depositTotal(cart))
  return {
    id,
    userName: salesman.userName,
    userPhone: salesman.phone,
    userId: salesman.id,
    depositGoods: cart.map(line => ({
      goodsId: line.id,
      quantity: line.selectCount,
      deposit: toMoney(line.deposit),
      depositAmount: amountOf(lineFacts(line)).toNumber(),
    })),
    storeMemberId: member.id,
    totalAmount,
    actualAmount: typed ?? totalAmount,
  }
}

/** All that the collection order needs of its refund, whose id it shares. */
export interface Packaging {
  id: string
  from: { giver: string; phone: MemberRecord['phoneNumber']; departmentTag: MemberRecord['departmentTag'] }
  goods: { quantity: number; key: string; goodsTypeName: DepositCartLine['goodsTypeName'] }
}

/** Whatever has come back is one line, named after the first. */
export const packagingOf = (id: string, { cart, member }: Refund): Packaging => ({
  id,
  from: { giver: member.memberName, phone: member.phoneNumber, departmentTag: member.departmentTag },
  goods: {
    quantity: sumOf(cart.map(line => line.selectCount)).toNumber(),
    key: cart[0].id,
    goodsTypeName: cart[0].goodsTypeName,
  },
})

/** The giver has had his deposit, and gets no fee. */
export const collectionOrder = ({ id, from, goods }: Packaging, feeRow: DepositFeeRow) => ({
  id,
  ...from,
  orderType: 1,
  imgList: [],
  orderPurchaseGoods: [
    {
      ...goods,
      actualFee: 0,
      allPrice: 0,
      totalWeight: '',
      specUnitId: feeRow.id,
      ...only(feeRow, 'goodsType', 'chargingtype', 'chargingtypename', 'spec', 'specUnit', 'levelType'),
      ...only(feeRow, 'defaultFee', 'departmentFee', 'containerName', 'containerType', 'goodsWeight'),
    },
  ],
})
