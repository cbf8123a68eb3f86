import { useEffect } from 'react'
import { shieldScreen } from '../../core/input/taps'
import { type Answer, Dialog } from '../../core/Panel'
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
  const answer = (text: string, look?: Answer['look'], act?: () => void): Answer => ({
    text,
    look,
    onClick() {
      act?.()
      onTold()
    },
  })
  const answers = [
    ...reminder.ways.map(({ text, go }, place) => answer(text, place === 0 ? 'main' : undefined, go)),
    answer(reminder.close),
    ...(reminder.hidden ? [answer('不再提示', 'quiet', onHide)] : []),
  ]
  return <Dialog title={reminder.title} content={reminder.content} answers={answers} className="reminder" />
}
