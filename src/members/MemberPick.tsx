/** The rows from which a member is picked. */
import type { ReactNode } from 'react'
import { open } from '../core/navigation/address'
import { Balance } from '../ui/Balance'
import { RowButton } from '../ui/buttons'
import type { MemberRecord } from './records'
import './MemberPick.css'

/** A member to be picked, and the way to his details. `children` stand in two columns. */
export function BuyerRow({ member, onPick, children }: { member: MemberRecord; onPick(): void; children: ReactNode }) {
  const { id, isBind, branchStoreId } = member
  return (
    <div className="card member">
      <button type="button" className="lines member-pick" onClick={onPick}>
        <span className="ends">{children}</span>
      </button>
      {id && <RowButton text="详情" onClick={() => open('ziliao_huiyuanguanli_xq', { id, isBind, branchStoreId })} />}
    </div>
  )
}

export function MemberSummary({ member }: { member: MemberRecord }) {
  if (!member.id) {
    return (
      <>
        <b>{member.memberName}</b>
        <span className="soft">不记名，不能欠款</span>
      </>
    )
  }
  return <NameAndBalance member={member}>{member.phoneNumber || '未填写手机号'}</NameAndBalance>
}

const NameAndBalance = ({ member, children }: { member: MemberRecord; children: ReactNode }) => (
  <>
    <b className="clip">{member.memberName}</b>
    <Balance amount={member.accountAmount} />
    <span className="soft number">{children}</span>
    <span className="soft">{Number(member.accountAmount) < 0 ? '欠款' : '余额'}</span>
  </>
)

/**
 * A row that picks a member for something else than a sale: it shows the number of his card, and leads to no details.
 */
export const ListedMember = ({ member, onPick }: { member: MemberRecord; onPick(): void }) => (
  <button type="button" className="card member-pick" onClick={onPick}>
    <span className="ends">
      <NameAndBalance member={member}>
        {member.phoneNumber || '--'} · 卡号 {member.memberNumber}
      </NameAndBalance>
    </span>
  </button>
)
