import { memo } from 'react'
import './TickRow.css'
import { Checkbox } from '../ui/choices/Tick'

interface Props {
  id: string
  name?: string | null
  note?: string | null
  isTicked: boolean
  onToggle(id: string): void
}

/** Somebody who can be chosen among many. A tick draws its own row again, and no other. */
export const TickRow = memo(({ id, name, note, isTicked, onToggle }: Props) => (
  <Checkbox className="card tick-row" checked={isTicked} onChange={() => onToggle(id)}>
    <span>{name}</span>
    <span className="soft number">{note}</span>
  </Checkbox>
))
