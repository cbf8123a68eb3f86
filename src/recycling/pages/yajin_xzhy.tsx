/*
 * Picks the member who gets a deposit back and goes on to the refund. The amount due is read from
 * `depositKeys`, and `covers` holds each member against it. The one picked is stored before the
 * refund page opens, because that page reads him from there on mounting. During the beginner's
 * tour a sample card takes the picker's place.
 */
import { hasSwitch } from '../../account/menu'
import { open, openOrReturn } from '../../core/navigation/address'
import { cents, toThousands } from '../../core/values/money'
import type { MemberRecord } from '../../members/records'
import { AddMemberButton, SaleMemberPicker } from '../../members/SaleMemberPicker'
import { Guided, TourPage } from '../../ui/Guide'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { covers } from '../deposits/refund'
import { REAL_NAME } from '../deposits/refundWork'
import { depositKeys, refundFlow } from '../keys'

/** Who gets the deposit back: only a member who holds enough of it is offered. */
export default function DepositMemberPicker() {
  if (uiKeys.isGuide.get()) return <MemberTour />
  const due = cents(depositKeys.depositAmount.get()).toNumber()

  // The spread comes second, so a member's own `depositAmount` wins: 50 stays 50, and only a
  // record without that field gets the 0.
  function pick(member: MemberRecord) {
    depositKeys.yajin_memeber.set({ depositAmount: 0, ...member })
    openOrReturn('yajin_yajin')
  }

  return (
    <InFlow flow={refundFlow}>
      <SaleMemberPicker
        anonymous={!hasSwitch(REAL_NAME)}
        only={member => covers(member, due)}
        emptyText={`没有找到押金满 ${toThousands(due)} 元的会员`}
        Summary={HeldDeposit}
        onPick={pick}
      />
    </InFlow>
  )
}

/**
 * A member without an id has no deposit or phone number to show, so the name stands alone.
 */
const HeldDeposit = ({ member }: { member: MemberRecord }) => (
  <>
    <b className="clip">{member.memberName}</b>
    {member.id && (
      <>
        <span className="number">{toThousands(member.depositAmount)}</span>
        <span className="soft number">{member.phoneNumber || '未填写手机号'}</span>
        <span className="soft">押金</span>
      </>
    )}
  </>
)

/** The beginner's tour knows no refunds, and goes on with its sale. */
const MemberTour = () => (
  <TourPage title="选择会员" actions={<AddMemberButton />}>
    <Guided hint="点击选择会员">
      <div className="card" onClick={() => open('xiaoshou_lingshou')}>
        <div>会员名称: test_person</div>
        <div>联系人: 12131312</div>
        <div>联系电话: 13800000000</div>
      </div>
    </Guided>
  </TourPage>
)
