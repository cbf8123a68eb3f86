import { open } from '../../core/navigation/address'
import { usePickedPartner } from '../../documents/list/usePickedPartner'

/** How deposit lists are searched, and narrowed to one member. */
export const memberSearch = { field: 'storeMemberName', placeholder: '请输入会员姓名' } as const

export const usePickedMember = () =>
  usePickedPartner<{ storeMemberName: string }>({
    label: '会员：',
    name: 'memberName',
    field: 'storeMemberName',
    openPicker: () => open('xuanzehuiyuan'),
  })
