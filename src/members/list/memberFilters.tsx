import { type Filter, textFilter } from '../../ui/lists/filters'
import { MemberChoice, useMemberChoices } from './MemberChoice'

export const allMembers = { brachStoreId: '', memberNumber: '', phoneNumber: '', memberName: '', id: '' }
export type MemberQuery = typeof allMembers

/** Card number and name as rows of a filter panel. A name counts as it is typed, also when nobody was picked. */
export function useMemberFilters(draft: MemberQuery, placeholder?: string): Filter<MemberQuery>[] {
  const choices = useMemberChoices(draft.brachStoreId)
  return [
    textFilter({ label: '会员卡号：', field: 'memberNumber', noun: '会员卡号' }),
    {
      label: '会员姓名：',
      wide: true,
      control: (value, choose) => <MemberChoice {...{ choices, placeholder, value }} onChange={choose} />,
      inForce: query => query.memberName,
    },
  ]
}
