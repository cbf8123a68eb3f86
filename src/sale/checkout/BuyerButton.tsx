import { PartnerButton } from '../../cart/OrderLine'
import { isAnonymous, isUnchosen, phoneOf } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import { Balance } from '../../ui/Balance'

interface Props {
  buyer: MemberRecord
  isNeeded: boolean
  /** Stands in place of phone and balance. */
  note?(buyer: MemberRecord): string
  onClick(): void
}

/**
 * The buyer with his phone, which tells him from his namesakes, and his balance; where one is needed, it asks for him
 * until he was chosen.
 */
export const BuyerButton = ({ buyer, isNeeded, note, onClick }: Props) => (
  <PartnerButton
    name={isNeeded && isUnchosen(buyer) ? '请选择会员' : buyer.memberName}
    note={
      !isAnonymous(buyer) &&
      (note?.(buyer) ?? (
        <>
          {phoneOf(buyer)} 余额 <Balance amount={buyer.accountAmount} /> 元
        </>
      ))
    }
    onClick={onClick}
  />
)
