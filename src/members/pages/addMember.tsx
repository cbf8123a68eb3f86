import { lostMsg } from '../../core/tell'
import { useServerList } from '../../ui/lists/useServerList'
import { memberDrafts, memberKeys } from '../keys'
import type { RegisteredStoreEntry } from '../records'
import { type SourceQuery, SourceSearch } from '../registered/SourceSearch'

const options = [
  { value: '1', label: '农资' },
  { value: '2', label: '批发' },
  { value: '3', label: '贸易' },
]

/** The registered store whose owner becomes a member. */
export default function MemberFromStore() {
  const { addMemberMes } = memberKeys
  const last = addMemberMes.get()
  const first = { name: last?.fname ?? '', kind: String(last?.ftypr ?? 1) }
  const list = useServerList<RegisteredStoreEntry, SourceQuery>('/api/Store/GetListEntity', first, {
    pageSize: 'all',
    showMsg: 'alert',
    lostMsg,
    keepsRows: true,
    accepts: ({ name }) => name !== '',
    body({ name, kind }) {
      const search = { ftypr: Number(kind), fname: name }
      addMemberMes.set(search)
      return search
    },
  })
  return (
    <SourceSearch
      title="新增会员-选择会员"
      noun="会员"
      list={list}
      kinds={{ label: '农资类型', options }}
      newForm="ziliao_huiyuanguanli_add"
      keys={{ chosen: memberDrafts.addMember, search: addMemberMes }}
    />
  )
}
