/*
 * Shows a paged server list as a table or as cards, both drawn from one description of the rows.
 * The buttons of either shape come from the same `actions` of a row: the table runs them through
 * `submit`, the cards hand them to the swipe area as they are.
 */
import { DocumentCard, type DocumentRows, documentTable, type ListedDocument } from '../../documents/list/DocumentRow'
import { destroys } from '../../ui/buttons'
import { type RowAction, Swiped } from '../../ui/lists/ActionRow'
import { PagedList } from '../../ui/lists/PagedList'
import type { ServerList } from '../../ui/lists/useServerList'
import { useSubmit } from '../../ui/submit'

interface Props<Row, Query> {
  list: ServerList<Row, Query>
  rows: DocumentRows<Row>
}

/** Rows that look like those of any document. On a phone their buttons lie behind the card. */
export function SwipedDocuments<Row extends ListedDocument, Query>({ list, rows }: Props<Row, Query>) {
  const { submit } = useSubmit()
  const actionsOf = (row: Row) => rows.actions?.(row) ?? []
  // The async wrapper turns a plain return or a thrown error of `run` into a promise, which is
  // what `submit` gets.
  const oneAtATime = (row: Row) =>
    actionsOf(row).map(({ text, run }) => ({ text, run: () => submit(async () => run()) }))
  const behind = (row: Row): RowAction[] =>
    actionsOf(row).map(({ text, run }) => ({ text, color: destroys(text) ? 'danger' : 'primary', onClick: run }))
  // Rows without `actions` pass undefined on to the table, not a function that answers an empty
  // list.
  return (
    <PagedList list={list} idOf={row => row.id} table={documentTable({ ...rows, actions: rows.actions && oneAtATime })}>
      {row => (
        <Swiped actions={behind(row)} onOpen={() => rows.onOpen(row)}>
          {(onOpen, more) => <DocumentCard row={row} rows={{ ...rows, onOpen }} more={more} />}
        </Swiped>
      )}
    </PagedList>
  )
}
