/*
 * Lets the user pick the giver for a recovery record. The member is stored in a draft before the
 * page is left, because the form reads it from there.
 */
import { getUrlParam, openOrReturn } from '../../core/navigation/address'
import type { MemberRecord } from '../../members/records'
import { SaleMemberPicker } from '../../members/SaleMemberPicker'
import { recyclingDrafts } from '../keys'

/** The edited record's id comes as `goodsId`. */
function pick(member: MemberRecord) {
  // `from=add` outweighs any `goodsId`. The id also decides the way back: '7' leads to
  // `recovery_bj`, none to `recovery_add`.
  const recoveryId = getUrlParam('from') === 'add' ? '' : (getUrlParam('goodsId') ?? '')
  recyclingDrafts.recovery_memeber(recoveryId).set(member)
  openOrReturn(recoveryId ? 'recovery_bj' : 'recovery_add', { recoveryId })
}

const Giver = ({ member }: { member: MemberRecord }) => (
  <>
    <b className="clip">{member.memberName}</b>
    <span className="soft number">{member.phoneNumber}</span>
  </>
)

export default () => <SaleMemberPicker anonymous actions={null} Summary={Giver} onPick={pick} />
