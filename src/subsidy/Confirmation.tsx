/** The last page of a sale and that of a return. */

import { type ReactNode, useEffect, useState } from 'react'
import { getStoreInfo } from '../account/ownStore'
import { orElse } from '../core/servers/server'
import { confirm } from '../core/tell'
import { now, timeText } from '../core/values/time'
import { OrderColumns } from '../money/MoneyBlock'
import type { PlainRecord } from '../receipts/records'
import { print } from '../receipts/useReceipt'
import { TitleButton } from '../ui/buttons'
import { Switch } from '../ui/choices/Tick'
import { type DetailLines, Details } from '../ui/Details'
import { Field } from '../ui/forms/Field'
import { TextInput } from '../ui/forms/TextInput'
import { Page } from '../ui/Page'
import { LineCards } from './cards'
import type { Slip, SlipFacts } from './receipts'
import type { Sold } from './records'

/**
 * The caller holds these; `Confirmation` answers an edit with a whole new object through
 * `onNotes`.
 */
interface Notes {
  comm: string
  prints: boolean
}

export const noNotes: Notes = { comm: '', prints: false }

interface Props {
  title: string
  /** With whom, and under what. */
  facts: DetailLines
  lines: Sold[]
  notes: Notes
  onNotes(notes: Notes): void
  /** Gives the order up. */
  onLeave(): void
  foot: ReactNode
  /** Stands below the lines. */
  children?: ReactNode
}

export function Confirmation({ title, facts, lines, notes, onNotes, onLeave, foot, children }: Props) {
  // All that was chosen goes with it.
  async function giveUp() {
    // Without lines there is nothing to lose, so it leaves unasked. Otherwise `onLeave` runs only
    // after a yes. The way back and the close button both come through here.
    if (lines.length === 0 || (await confirm('确定放弃订单?', { destroys: true }))) onLeave()
  }

  return (
    <Page title={title} onBack={giveUp} actions={<TitleButton onClick={giveUp}>关闭</TitleButton>} foot={foot}>
      <OrderColumns
        goods={
          <>
            <Details lines={facts} />
            <LineCards lines={lines} />
            {children}
          </>
        }
      >
        <section className="card" aria-label="单据信息">
          <Field label="打印小票">
            <Switch checked={notes.prints} onChange={prints => onNotes({ ...notes, prints })} />
          </Field>
          <Field label="单据日期">
            <Clock />
          </Field>
          <Field label="备注信息">
            <TextInput placeholder="可选填" value={notes.comm} onChange={comm => onNotes({ ...notes, comm })} />
          </Field>
        </section>
      </OrderColumns>
    </Page>
  )
}

/**
 * A component of its own, so that the tick each second draws this text again and not the whole
 * page with its inputs.
 */
function Clock() {
  const [time, setTime] = useState(now)
  useEffect(() => {
    const timer = setInterval(() => setTime(now()), 1000)
    // Without this the timer would go on after the page has gone.
    return () => clearInterval(timer)
  }, [])
  return <span className="number">{timeText(time)}</span>
}

/** Asks for the store's name and phone as the page opens. A receipt waits for them, also when its page has gone. */
export function useSlipPrinter<Line>(construct: (slip: Slip<Line>) => PlainRecord) {
  // The state holds the promise itself, begun once at the first drawing, so that several prints
  // share one request.
  const [store] = useState(() => getStoreInfo({ outlivesPage: true }).catch(orElse({})))
  // The time is read after the store has come, so a slip that had to wait bears the moment it was
  // made up, not that of the call. Both `store` and `time` override what `slip` may hold under
  // those names.
  return async (slip: SlipFacts<Line>) => printSlip(construct({ ...slip, store: await store, time: timeText(now()) }))
}

/**
 * Takes a slip that is already made up, so it can also be called without the hook.
 */
export const printSlip = (paper: PlainRecord) => print({ bluetoothCall: 'print' }, paper, 1)
