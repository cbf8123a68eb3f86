/*
 * Loads members by name, stores the picked one and goes back. A search writes the wanted name to a
 * ref and starts the loader, which reads it from there; rows and the name they answer are then set
 * together.
 */
import { useRef, useState } from 'react'
import { back, getUrlParam } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { anonymousBuyer } from '../../members/buyer'
import { memberKeys } from '../../members/keys'
import { ListedMember } from '../../members/MemberPick'
import type { MemberRecord } from '../../members/records'
import { PartnerPicker } from '../../suppliers/PartnerPicker'
import { uiKeys } from '../../ui/keys'
import { useLoading } from '../../ui/useLoading'

/** Picks the member, or the anonymous buyer, by whom the list behind this page is narrowed. */
export default function MemberFilterPicker() {
  const brachStoreId = getUrlParam('branchStoreId')
  // A ref and not state, so the loader sees a new name at once, without a render between.
  // Undefined means that nothing has been searched yet.
  const wanted = useRef<string>()
  const [found, setFound] = useState({ memberName: '', members: [] as MemberRecord[] })
  const loading = useLoading(async () => {
    // In guide mode nothing is loaded until the first search.
    if (wanted.current === undefined && uiKeys.isGuide.get()) return
    const memberName = wanted.current ?? ''
    const data = { memberName, getCount: 1000, brachStoreId }
    const members = await $list<MemberRecord>({ url: '/Api/Member/GetMemberList', data, loading: 'covered', lostMsg })
    // Drops an overtaken answer: if 王 was asked and 王小 typed meanwhile, the answer for 王 no longer
    // matches and is not shown.
    if (memberName !== (wanted.current ?? '')) return
    // The anonymous buyer heads the unsearched list alone; a search by name shows just the members
    // found.
    setFound({ memberName, members: memberName ? members : [anonymousBuyer, ...members] })
  })

  /** Searches the members. */
  function searchVip(text: string) {
    wanted.current = text.trim()
    loading.load()
  }

  function pick(member: MemberRecord) {
    // The balance is stored as formatted text, in a copy, so the listed record keeps its own
    // value.
    const asListed = { ...member, accountAmount: toThousands(member.accountAmount) }
    memberKeys.xuanzehuiyuan.set(asListed)
    // Without a branch in the address, the stored one is left as it is.
    if (brachStoreId) memberKeys.branchStoreId.set(brachStoreId)
    back()
  }

  return (
    <PartnerPicker
      title="选择会员"
      search={{ placeholder: '请输入会员姓名', onSearch: searchVip }}
      rows={found.members}
      question={found.memberName}
      loading={loading}
      emptyText="没有找到会员"
      onPick={pick}
    >
      {(member, onPick) => <ListedMember member={member} onPick={onPick} />}
    </PartnerPicker>
  )
}
