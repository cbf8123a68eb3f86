/*
 * Shows who an order is with, and offers quicker ways to fill that in than typing: picking a known
 * member, or taking the signed-in user. The card keeps no state of its own. Edits go up through
 * change, while member and member type are reported by callbacks of their own, and the new values
 * come back as props.
 */
import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { kept } from '../../core/keys'
import { words } from '../../core/values/words'
import { pickOption } from '../../ui/choices/pickOption'
import { ChoiceField, textFields } from '../../ui/forms/Field'
import type { DepartmentTagType, PointMember } from '../records'
import type { Giver, MemberTypeChoice, OrderProfile } from './orderForm'

interface Props {
  texts: OrderProfile['texts']
  fields: Giver
  change(edited: Partial<Giver>): void
  /**
   * Undefined until a type is known; the field then shows its placeholder.
   */
  memberType?: MemberTypeChoice
  knownMemberTypes(): Promise<DepartmentTagType[]>
  onMemberType(type: DepartmentTagType): void
  /**
   * If there are none, the button for picking one is not shown.
   */
  members: PointMember[]
  onMember(member: PointMember): void
  /** The user may be the giver himself. */
  offersSelf: boolean
  /** Further lines, above the remark. */
  children: ReactNode
}

/** Who the order is with. */
export function GiverCard({ texts, fields, change, memberType, members, offersSelf, ...props }: Props) {
  const text = textFields(fields, change)

  async function pickMember() {
    // The name typed so far narrows the choice, and an empty field offers everyone. A member
    // without a name is found only in that case.
    const matching = members.filter(({ memberName }) => (memberName ?? '').includes(fields.giver))
    const member = await pickOption('会员', matching, one => words`${one.memberName} ${one.phoneNumber}`)
    // Nothing was picked, so what has been typed stays.
    if (!member) return
    // Name and phone are filled in before the types are awaited, so the type may follow a moment
    // later. The record goes along with them, which takeSelf does not do.
    change({ giver: member.memberName ?? '', phone: member.phoneNumber ?? '', member })
    props.onMember(member)
    // He would be recorded under the first of the types while they are on their way.
    const type = (await props.knownMemberTypes()).find(({ code }) => code === member.departmentTag)
    // A member whose departmentTag matches no known type leaves the chosen type as it was.
    if (type) props.onMemberType(type)
  }

  /** The signed-in user is the giver. */
  function takeSelf() {
    const user = kept.cookieUserInfo.get()
    // Without a stored user both fields are emptied, not left as typed.
    change({ giver: user?.userName ?? '', phone: user?.telPhone ?? '' })
  }

  async function pickMemberType() {
    // The types are awaited first, so the list opens only once they have arrived.
    const type = await pickOption('会员类型', await props.knownMemberTypes(), ({ name }) => name ?? '')
    if (type) props.onMemberType(type)
  }

  return (
    <section className="card">
      <div className="field-with-button">
        {text('giver', `${texts.giver} *`, { placeholder: '请输入姓名', maxLength: 18 })}
        {members.length > 0 && <FillButton text="会员" onClick={pickMember} />}
      </div>
      <div className="field-with-button">
        {text('phone', `${texts.phone} *`, { placeholder: '请输入电话', maxLength: 11, inputMode: 'tel' })}
        {offersSelf && <FillButton text="本人" onClick={takeSelf} />}
      </div>
      <ChoiceField label="会员类型 *" placeholder="请选择会员" text={memberType?.text ?? ''} onClick={pickMemberType} />
      {props.children}
      {text('remark', '备注', { placeholder: '请输入备注', maxLength: 50 })}
    </section>
  )
}

const FillButton = ({ text, onClick }: { text: string; onClick(): void }) => (
  <Button fill="none" color="primary" size="small" onClick={onClick}>
    {text}
  </Button>
)
