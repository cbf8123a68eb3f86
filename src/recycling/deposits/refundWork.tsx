/** How a refund is kept between its pages, booked, and revoked. */
import { bookUnderId } from '../../core/servers/book'
import { GivenUp } from '../../core/servers/server'
import { confirm, passes, success } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { MemberRecord } from '../../members/records'
import { depositKeys, refundFlow } from '../keys'
import { type Shown, takeBack } from '../takeBack'
import { depositTotal } from './cart'
import { forgetPackaging, notePackaging, recordPackaging } from './packaging'
import type { DepositCartLine, DepositRefundDocument } from './records'
import { actualRefund, packagingOf, type Refund, refundChecks, refundRequest } from './refund'

/** The regional switch under which only a member known by his real name gets back, and only what he has paid. */
export const REAL_NAME = 'R_ERP_1034005'

export function keepCart(cart: DepositCartLine[]) {
  depositKeys.yajin_gwc.set(cart)
  depositKeys.depositAmount.set(depositTotal(cart).toNumber())
}

/** It is booked or given up. */
export function endRefund() {
  for (const key of [depositKeys.yajin_gwc, depositKeys.yajin_memeber, depositKeys.depositAmount]) key.remove()
  refundFlow.end()
}

export const toldOf = (refund: Refund) => ({
  url: '/Api/OrderDeposit/Add',
  name: '退押金单',
  about: refund.member.id,
  partner: refund.member.memberName,
  goods: refund.cart.map(line => ({ id: line.id, name: line.goodsName, count: line.selectCount })),
  sum: actualRefund(refund),
})

/** `memberNow` tells what he holds by now. A repeat does not ask: its first try may have paid that out. */
export async function bookRefund(refund: Refund, memberNow: () => Promise<MemberRecord>) {
  const { sent, isAsShown } = await bookUnderId({
    ...toldOf(refund),
    body: id => refundRequest(id, refund),
    async newId() {
      if (!passes(refundChecks, { ...refund, member: await memberNow() })) throw new GivenUp()
      const id = guid()
      notePackaging(packagingOf(id, refund))
      return id
    },
  })
  void recordPackaging(sent.id)
  if (isAsShown) success('订单生成成功')
}

/** Asks first. */
export async function revokeRefund(refund: DepositRefundDocument, shown: Shown) {
  const { id, storeMemberName: partner, actualAmount: sum } = refund
  const question = (
    <>
      <b>{words`${partner} ￥${toThousands(sum)}`}</b>
      <div>确定要撤销该订单吗？</div>
    </>
  )
  if (!(await confirm(question, { title: '撤销订单', destroys: true }))) return
  function onGone() {
    forgetPackaging(id)
    shown.onGone()
  }
  const url = `/Api/OrderDeposit/Delete?orderid=${encodeURIComponent(id)}`
  await takeBack({ id, url, name: '撤单', partner, sum, done: '撤销成功', ...shown, onGone })
}
