/*
 * Picks the contacts for a new letter, grouped by unit. Each search loads the list again, groups
 * what matches and clears the marks. Marks are kept as a list of user ids on the page, and single
 * rows, whole units and the button for everybody all change it through mark. Confirming stores the
 * marked contacts, which the xiaoxi_xx page reads when it opens.
 */
import { Button } from 'antd-mobile'
import { useRef, useState } from 'react'
import { open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { RetryButton, Rows } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { useLoading } from '../../ui/useLoading'
import { messageKeys } from '../keys'
import { type Unit, unitsOf } from '../letters/contacts'
import type { MessageContact } from '../records'
import { TickRow } from '../TickRow'

/** Whom a new letter goes to. */
export default function ContactPicker() {
  // A ref, so that the load started right after a search reads the new text without waiting for a
  // render.
  const searched = useRef('')
  // The round goes up with each load and is part of the keys below. New keys remount the MarkAll
  // buttons, which forget that they had marked anything, in step with the cleared marks.
  const [shown, setShown] = useState({ units: [] as Unit[], round: 0 })
  const [markedIds, setMarkedIds] = useState<string[]>([])
  const loading = useLoading(async () => {
    // The search text is not sent. The server gives its whole list, and unitsOf applies the text
    // to it.
    const all = await $list<MessageContact>({ url: '/Api/Message/SendTargetList', loading: true, lostMsg })
    setShown(({ round }) => ({ units: unitsOf(all, searched.current), round: round + 1 }))
    // Or a letter would go to somebody who is no longer on screen.
    setMarkedIds([])
  })
  const contacts = shown.units.flatMap(unit => unit.contacts)
  // Full contacts for the marked ids, in the order shown on the page and not in the order of
  // ticking.
  const marked = contacts.filter(({ userId }) => markedIds.includes(userId))

  // The given ids are taken out first and then added if wanted, so none appears twice. From [1,
  // 2], marking [2, 3] gives [1, 2, 3], and unmarking them gives [1].
  function mark(ids: string[], isMarked: boolean) {
    const others = markedIds.filter(id => !ids.includes(id))
    setMarkedIds(isMarked ? [...others, ...ids] : others)
  }

  // The text must be in the ref before the load begins.
  function search(text: string) {
    searched.current = text
    loading.load()
  }

  // Stored before the page opens, since the receivers travel through the key and not through the
  // address.
  function confirm() {
    if (marked.length === 0) return toast('请选择联系人')
    messageKeys.lxrList.set({ receiver: marked })
    open('xiaoxi_xx')
  }

  return (
    <Page
      title="选择联系人"
      actions={<MarkAll key={shown.round} noun="" contacts={contacts} mark={mark} />}
      head={<SearchLine placeholder="请输入姓名或单位" onSearch={search} />}
      foot={
        <div className="page-buttons tick-foot">
          <span>已选 {marked.length} 人</span>
          <Button color="primary" onClick={confirm}>
            确定
          </Button>
        </div>
      }
    >
      {shown.units.map(unit => (
        <section key={`${shown.round} ${unit.id}`} aria-label={unit.name}>
          <div className="group-heading">
            <b>{unit.name}</b>
            <MarkAll noun="本组" contacts={unit.contacts} mark={mark} />
          </div>
          <Rows rows={unit.contacts}>
            {({ userId, userName }) => (
              <TickRow
                id={userId}
                name={userName}
                isTicked={markedIds.includes(userId)}
                onToggle={id => mark([id], !markedIds.includes(id))}
              />
            )}
          </Rows>
        </section>
      ))}
      {loading.phase === 'loaded' && contacts.length === 0 && <EmptyPicture />}
      {loading.phase === 'failed' && <RetryButton onClick={loading.load} />}
    </Page>
  )
}

/**
 * An empty noun belongs to the button for all contacts shown. The parent owns the marks, and
 * mark() reports the change wanted.
 */
interface MarkAllProps {
  noun: string
  contacts: MessageContact[]
  mark(ids: string[], isMarked: boolean): void
}

/** Marks some contacts, and offers to undo just that. */
function MarkAll({ noun, contacts, mark }: MarkAllProps) {
  // Remembers what this button did last and is not worked out from the ticks. Ticking each row by
  // hand therefore leaves its text at "全选".
  const [hasMarked, setHasMarked] = useState(false)
  const ids = contacts.map(({ userId }) => userId)
  function flip() {
    // Covers just the contacts passed in, so one unit's button leaves marks in other units alone.
    mark(ids, !hasMarked)
    setHasMarked(!hasMarked)
  }
  return <TitleButton onClick={flip}>{(hasMarked ? '取消全选' : '全选') + noun}</TitleButton>
}
