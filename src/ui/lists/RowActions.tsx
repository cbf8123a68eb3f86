import { MoreButton, RowButton } from '../buttons'
import type { Action } from '../choices/ActionButtons'
import { offerActions } from '../choices/pickAction'
import { useSubmit } from '../submit'

interface Props {
  /** Heads the sheet in which they are offered: what the row is about. */
  subject?: string | null
  actions: Action[]
}

/** What can be done to a row beside opening it: one thing by its own button, more in a sheet over the list. */
export function RowActions({ subject, actions }: Props) {
  const { submit } = useSubmit()
  const [only, ...others] = actions
  if (!only) return null
  if (others.length === 0) return <RowButton text={only.text} onClick={() => submit(async () => only.run())} />
  return <MoreButton label="更多操作" onClick={() => submit(() => offerActions(subject, actions))} />
}
