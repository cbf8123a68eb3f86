import type { ReactNode } from 'react'
import { loading } from '../../core/tell'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { aspAuth } from './pointWork'

interface Props<Answer> {
  title: string
  /** What else the page cannot begin without. */
  ask?(): Promise<Answer>
  children(answer: Answer): ReactNode
}

/** Around each page that the menu opens: it begins once the subsidy server knows the store. */
export function AfterSignIn<Answer = undefined>({ title, ask, children }: Props<Answer>) {
  const start = useAnswer(async () => {
    await aspAuth()
    return [(ask && (await loading(ask()))) as Answer]
  })
  if (start.answer) return children(start.answer[0])
  // No skeleton: it may be the user who is waited for.
  return <Page title={title}>{start.phase === 'failed' && <MissingRecord loading={start} />}</Page>
}
