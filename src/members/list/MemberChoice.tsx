import { useEffect, useRef, useState } from 'react'
import { $list } from '../../core/servers/server'
import { words } from '../../core/values/words'
import { EntryLine } from '../../ui/Entries'
import { TextInput } from '../../ui/forms/TextInput'
import type { MemberRecord } from '../records'

type Choice = Pick<MemberRecord, 'id' | 'memberName' | 'phoneNumber' | 'branchStoreName'>

/** The members of a branch, or of all; none while they are on their way. */
export function useMemberChoices(brachStoreId: string): Choice[] {
  const [known, setKnown] = useState<Record<string, Choice[]>>({})
  useEffect(() => {
    $list<Choice>({ url: '/Api/Member/GetMemberList', data: { brachStoreId } }).then(choices =>
      setKnown(before => ({ ...before, [brachStoreId]: choices })),
    )
  }, [brachStoreId])
  return known[brachStoreId] ?? []
}

const SHOWN = 5

interface Props {
  choices: Choice[]
  placeholder?: string
  /** The id is empty while the name is only typed. */
  value: { id: string; memberName: string }
  onChange(value: Props['value']): void
}

/** A field for a member's name that offers those whom the text fits. */
export function MemberChoice({ choices, placeholder = '请选择购买人', value: { id, memberName }, onChange }: Props) {
  const [isOffering, setOffering] = useState(false)
  const box = useRef<HTMLDivElement>(null)
  // Not when the field loses its focus: what lies below the offers would move away under the finger.
  useEffect(() => {
    const follow = (event: Event) => setOffering(event.composedPath().includes(box.current!))
    // Ahead of a panel, which keeps its taps to itself.
    document.addEventListener('click', follow, true)
    return () => document.removeEventListener('click', follow, true)
  }, [])
  const offered = isOffering && !id ? choices.filter(choice => choice.memberName?.includes(memberName)) : []
  return (
    <div ref={box} style={{ maxWidth: 'var(--form-width)' }}>
      <TextInput
        autoComplete="off"
        placeholder={placeholder}
        value={memberName}
        onFocus={() => setOffering(true)}
        onChange={memberName => {
          setOffering(true)
          onChange({ id: '', memberName })
        }}
      />
      {offered.length > 0 && (
        <div className="card entries">
          {offered.slice(0, SHOWN).map(({ id, memberName, phoneNumber, branchStoreName }) => (
            <EntryLine key={id} extra={phoneNumber} onClick={() => onChange({ id, memberName })}>
              {branchStoreName ? words`${memberName}(${branchStoreName})` : memberName}
            </EntryLine>
          ))}
        </div>
      )}
    </div>
  )
}
