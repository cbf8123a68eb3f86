import { useRef } from 'react'
import { textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { digitKeys } from '../../ui/forms/NumberInput'

export const anyMember = { memberName: '', phoneNumber: '', memberNumber: '', address: '' }
export type MemberSearch = typeof anyMember

/** Answers what opens the dialog in which members are searched; it begins with the last search. */
export function useMemberSearch(onSearch: (search: MemberSearch) => void) {
  const last = useRef(anyMember)
  return async function openMemberSearch() {
    const search = await openForm({
      title: '会员查询',
      fields: last.current,
      children(fields, change) {
        const text = textFields(fields, change)
        return (
          <>
            {text('memberName', '会员姓名：', { placeholder: '请输入会员姓名', maxLength: 18, autoFocus: true })}
            {text('memberNumber', '会员卡号：', { placeholder: '请输入会员卡号', maxLength: 10, ...digitKeys })}
            {text('phoneNumber', '联系电话：', { placeholder: '请输入联系电话', maxLength: 13, inputMode: 'tel' })}
            {text('address', '家庭住址：', { placeholder: '请输入家庭住址', maxLength: 50 })}
          </>
        )
      },
    })
    if (!search) return
    last.current = search
    onSearch(search)
  }
}
