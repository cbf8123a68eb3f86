import { List } from 'antd-mobile'
import type { ReactNode } from 'react'

export type Entry = [label: string, onClick: () => unknown, extra?: ReactNode]

/** Ways on, as one card. `false` is no entry, and without any there is no card. */
export function Entries({ entries }: { entries: (Entry | false)[] }) {
  const shown = entries.filter((entry): entry is Entry => entry !== false)
  if (shown.length === 0) return null
  return (
    <List>
      {shown.map(([label, onClick, extra]) => (
        <List.Item key={label} extra={extra} onClick={() => void onClick()}>
          {label}
        </List.Item>
      ))}
    </List>
  )
}
