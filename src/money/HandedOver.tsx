import { type ReactNode, useState } from 'react'
import type { Entry } from '../core/storage/keyForms'
import { EmptyPicture } from '../ui/EmptyPicture'
import { Page } from '../ui/Page'

interface Props<Value> {
  entry: Entry<Value>
  /** Of the empty page that stands there when nothing was handed over. */
  title: string
  children(value: Value): ReactNode
}

/** A page that lives on what the page before it left under a key. */
export function HandedOver<Value>({ entry, title, children }: Props<Value>) {
  const [value] = useState(entry.get)
  if (value) return <>{children(value)}</>
  return (
    <Page title={title}>
      <EmptyPicture />
    </Page>
  )
}
