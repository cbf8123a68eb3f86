import { useEffect, useRef, useState } from 'react'
import { matches } from '../core/input/matches'
import { $http, reportFault } from '../core/servers/server'
import { anonymousBuyer } from './buyer'
import type { MemberRecord } from './records'

/**
 * The members (HY, 会员) of the store. To the first question a large store answers with a part of them
 * and true in `dataExtend`: it is the server then that searches them.
 */
const loadHyList = (memberName: string, isFirst: boolean) =>
  $http<MemberRecord[] | null, boolean>({
    url: '/Api/Member/GetSaleMemberList',
    data: { memberName, isFirst },
    loading: true,
  })

/** The members among whom a sale finds its buyer, narrowed by a text: here, or by the server of a large store. */
export function useSaleMembers(anonymous: boolean, byCardNumber = false) {
  const head = anonymous ? [anonymousBuyer] : []
  const [members, setMembers] = useState(head)
  const [text, search] = useState('')
  const [phase, setPhase] = useState<'loading' | 'loaded' | 'failed'>('loading')
  /** Known from the first answer on; a store without members has nobody to ask for. */
  const [serverSearches, setServerSearches] = useState<boolean>()
  const asked = useRef('')

  /** Asks the server, and drops the answer when another question has followed. */
  async function load(wanted: string) {
    asked.current = wanted
    setPhase('loading')
    try {
      const { data, dataExtend } = await loadHyList(wanted, serverSearches === undefined)
      if (wanted !== asked.current) return
      if (serverSearches === undefined) setServerSearches(dataExtend === true && Boolean(data?.length))
      setMembers([...(wanted ? [] : head), ...(data ?? [])])
      setPhase('loaded')
    } catch (reason) {
      reportFault(reason)
      if (wanted !== asked.current) return
      setMembers(wanted ? [] : head)
      setPhase('failed')
    }
  }

  useEffect(() => void load(''), [])
  useEffect(() => {
    const wanted = text.trim() && text
    if (!serverSearches || wanted === asked.current) return
    // A name is typed in one go, and asked for once.
    const pause = setTimeout(() => load(wanted), 300)
    return () => clearTimeout(pause)
  }, [text, serverSearches])

  const isFound = ({ memberName, firstLetter, phoneNumber, idCardNo, memberNumber }: MemberRecord) =>
    matches(text, memberName, firstLetter, phoneNumber, idCardNo, byCardNumber ? memberNumber : '')

  return {
    members: serverSearches ? members : members.filter(isFound),
    text,
    search,
    loading: { phase, load: () => load(asked.current) },
  }
}
