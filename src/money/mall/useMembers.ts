import { useEffect, useState } from 'react'
import { getMembersWho } from '../../members/allMembers'
import type { MemberRecord } from '../../members/records'
import { byScore } from './cart'

/** The store's members, or those that `counts`, with the highest platform score first; and what asks for them again. */
export function useMembers(counts: (member: MemberRecord) => boolean = () => true) {
  const [members, setMembers] = useState<MemberRecord[]>([])
  async function load(): Promise<MemberRecord[]> {
    const counted = byScore(await getMembersWho(counts, true))
    setMembers(counted)
    return counted
  }
  useEffect(() => void load(), [])
  return [members, load] as const
}
