/*
 * Lists rows from a server URL as buttons that show one text each, and hands the tapped row to
 * `onChoose`.
 */
import { InFlow } from '../../ui/InFlow'
import { PagedList } from '../../ui/lists/PagedList'
import { type ListOptions, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { smsFlow } from '../keys'

interface Props<Row> {
  title: string
  url: string
  options: ListOptions<Row, object>
  textOf(row: Row): string | null | undefined
  onChoose(row: Row): void
}

/** A side trip of the composer on which one text of a list is tapped. */
export const ComposerPicker = <Row,>(props: Props<Row>) => (
  <InFlow flow={smsFlow}>
    <Choices {...props} />
  </InFlow>
)

/**
 * A component of its own, so that `useServerList` runs in a child of `InFlow` and not in the
 * component that renders it.
 */
function Choices<Row>({ title, url, options, textOf, onChoose }: Props<Row>) {
  const list = useServerList<Row, object>(url, {}, options)
  return (
    <Page title={title}>
      <PagedList list={list}>
        {row => (
          <button type="button" className="card lines" onClick={() => onChoose(row)}>
            {textOf(row)}
          </button>
        )}
      </PagedList>
    </Page>
  )
}
