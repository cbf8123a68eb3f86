import { PagedList } from '../../ui/lists/PagedList'
import type { ServerList } from '../../ui/lists/useServerList'
import { useSubmit } from '../../ui/submit'
import { DocumentCard, type DocumentRows, documentTable, type ListedDocument } from './DocumentRow'

interface Props<Row, Query> {
  list: ServerList<Row, Query>
  /** Which of the server's rows are shown, where not all are. */
  only?(row: Row): boolean
  rows: DocumentRows<Row>
}

/** Documents of one kind, below each other; one thing at a time is done to them. */
export function Documents<Row extends ListedDocument, Query>({ list, only, rows }: Props<Row, Query>) {
  const { submit } = useSubmit()
  const { actions } = rows
  const oneAtATime: DocumentRows<Row> = {
    ...rows,
    actions: actions && (row => actions(row).map(({ text, run }) => ({ text, run: () => submit(async () => run()) }))),
  }
  return (
    <PagedList list={list} only={only} idOf={row => row.id} table={documentTable(oneAtATime)}>
      {row => <DocumentCard row={row} rows={oneAtATime} />}
    </PagedList>
  )
}
