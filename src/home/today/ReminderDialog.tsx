import { Dialog } from 'antd-mobile'
import { useEffect } from 'react'
import { shieldScreen } from '../../core/input/taps'
import { arranged } from '../../core/tell'
import { useEscape } from '../../ui/useKeys'
import type { Reminder } from './reminders'

interface Props {
  reminder: Reminder
  /** It was answered, one way or another. */
  onTold(): void
  onHide(): void
}

/** Puts a reminder to the user; he can see to it, leave it, or want no more of its kind. */
export function ReminderDialog({ reminder, onTold, onHide }: Props) {
  useEscape(onTold)
  useEffect(shieldScreen, [])
  const actions = [
    ...reminder.ways.map(({ text, go }) => ({ key: text, text, bold: true, onClick: go })),
    { key: 'close', text: reminder.close },
    ...(reminder.hidden ? [{ key: 'hide', text: '不再提示', className: 'soft', onClick: onHide }] : []),
  ]
  return (
    <Dialog
      visible
      title={reminder.title}
      content={reminder.content}
      actions={arranged(actions)}
      onAction={onTold}
      disableBodyScroll={false}
    />
  )
}
