import { type ComponentType, type ReactNode, useEffect, useState } from 'react'
import { childIds } from '../account/menu'
import { host, useD2, useHostCallback } from '../core/host/host'
import { open } from '../core/navigation/address'
import type { Entry } from '../core/storage/keyForms'
import { confirm } from '../core/tell'
import { toThousands } from '../core/values/money'
import { TitleButton } from '../ui/buttons'
import { HeldList } from '../ui/lists/HeldList'
import { SearchLine } from '../ui/lists/SearchLine'
import { Page } from '../ui/Page'
import { readDesktopCard } from './idCard'
import { BuyerRow, MemberSummary } from './MemberPick'
import type { MemberRecord } from './records'
import { useSaleMembers } from './useSaleMembers'

interface Props {
  /** Whether somebody unknown may buy. */
  anonymous: boolean
  /** Whether a buyer must have left a phone number. */
  needsPhone?: boolean
  /** Whether a search finds the numbers of the members' cards too. */
  byCardNumber?: boolean
  /** Whether an identity card finds its member, where the device can read one. */
  readsCards?: boolean
  /** Who is listed, where not everybody is; and what is said when that leaves nobody. */
  only?(member: MemberRecord): boolean
  emptyText?: string
  /** Beside the title, in place of the way to a new member. */
  actions?: ReactNode
  /** What a row says, in place of name, phone and balance. */
  Summary?: ComponentType<{ member: MemberRecord }>
  /** Who was chosen before. He stays so as he is by now: his details may have been changed from here. */
  chosen?: Entry<MemberRecord>
  /** Takes the buyer, with the balance as display text. */
  onPick(buyer: MemberRecord): void
}

const asBuyer = (member: MemberRecord) => ({ ...member, accountAmount: toThousands(member.accountAmount) })

/** The page on which a sale finds its buyer, and other work at the counter its member. */
export function SaleMemberPicker({ anonymous, needsPhone, readsCards = false, only, chosen, onPick, ...look }: Props) {
  const { byCardNumber, emptyText = '没有找到会员', actions = <AddMemberButton />, Summary = MemberSummary } = look
  const { members, text, search: searchVip, loading } = useSaleMembers(anonymous, byCardNumber)
  const [hasReader, setHasReader] = useState(readsCards && useD2)

  function pick(member: MemberRecord) {
    if (needsPhone && !member.phoneNumber) confirm('该会员暂未填写手机号，请填写！')
    else onPick(asBuyer(member))
  }

  useEffect(() => {
    const id = chosen?.get()?.id
    const found = id && members.find(member => member.id === id)
    if (found) chosen?.set(asBuyer(found))
  }, [loading.phase])

  useEffect(() => {
    if (hasReader) host()?.cvrRead?.()
  }, [])
  useHostCallback('onDeviceRecognizedByHS', answer => {
    const card = readDesktopCard(answer)
    if (card === 'no reader') setHasReader(false)
    else if (card?.memberName) searchVip(card.memberName)
  })

  return (
    <Page
      title="选择会员"
      actions={actions}
      head={
        <SearchLine
          placeholder={
            hasReader ? '姓名、手机号、卡号，或刷身份证' : `姓名、首字母、手机号${byCardNumber ? '、卡号' : ''}`
          }
          value={text}
          onChange={searchVip}
        />
      }
    >
      <HeldList
        rows={only ? members.filter(only) : members}
        idOf={member => member.id}
        question={text}
        loading={loading}
        emptyText={emptyText}
      >
        {member => (
          <BuyerRow member={member} onPick={() => pick(member)}>
            <Summary member={member} />
          </BuyerRow>
        )}
      </HeldList>
    </Page>
  )
}

export const AddMemberButton = () =>
  childIds('R_ERP_1008').includes('R_ERP_1008001') && (
    <TitleButton onClick={() => open('ziliao_huiyuanguanli_add')}>新增会员</TitleButton>
  )
