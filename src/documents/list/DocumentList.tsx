import { type ComponentProps, type ReactNode, useEffect, useLayoutEffect, useState } from 'react'
import { replace } from '../../core/navigation/address'
import type { TextField } from '../../ui/forms/Field'
import { FilterBar, type FilterBarProps } from '../../ui/lists/FilterBar'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import type { ServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { DocumentRows, ListedDocument } from './DocumentRow'
import { Documents } from './Documents'
import type { PickedPartner } from './usePickedPartner'

/** What every list of documents gives `useServerList`, and what it sends beside its filters. */
export const byOrderTime = { createTime: '', sortName: 'orderTime' }

interface Props<Row, Query> extends Pick<ComponentProps<typeof Page>, 'title' | 'actions' | 'onBack'> {
  list: ServerList<Row, Query>
  search: { field: TextField<Query>; placeholder: string; onSearch?(): void }
  filters: FilterBarProps<Query>['filters']
  /** What "重 置" chooses; it also forgets the picked partner. */
  reset: Partial<Query>
  partner?: PickedPartner<Query>
  /** Stands first in the line of the filter. */
  bar?: ReactNode
  /** After a pick "查 询" is grey until the list has had any outcome; with this, until it was really loaded. */
  waitsForRows?: boolean
  /** Which of the server's rows are shown, where not all are. */
  only?(row: Row): boolean
  rows: DocumentRows<Row>
  tabs?: ReactNode
}

/** Sales, purchases and their returns: searched, narrowed, opened and acted on. Each kind brings its query and its rows. */
export function DocumentList<Row extends ListedDocument, Query>(props: Props<Row, Query>) {
  const { list, search, filters, reset, partner, bar, waitsForRows, only, rows, tabs, ...page } = props
  const [isWaiting, setWaiting] = useState(partner?.picked !== undefined)
  useLayoutEffect(() => {
    if (partner?.choices) list.choose(partner.choices)
  }, [])
  useEffect(
    () =>
      list.watch(() => {
        const { phase } = list.state()
        if (phase === 'ready' || (phase === 'failed' && !waitsForRows)) setWaiting(false)
      }),
    [],
  )

  const panel: FilterBarProps<Query>['list'] = {
    ...list,
    ask: () => list.ask(partner?.confirmed),
    choose(change) {
      if (change === reset) partner?.forget()
      list.choose(change)
    },
  }
  const searched = searchedBy(list, search.field)
  function searchFor(text: string) {
    search.onSearch?.()
    searched.onSearch(text)
  }

  return (
    <Page
      onBack={() => replace('index')}
      {...page}
      head={
        <div className="search-head">
          <SearchLine placeholder={search.placeholder} {...searched} onSearch={searchFor} />
          <FilterBar
            list={panel}
            filters={filters}
            reset={reset}
            startsOpen={(partner?.picked ?? partner?.choices) !== undefined}
            isWaiting={isWaiting}
          >
            {bar}
          </FilterBar>
        </div>
      }
      foot={tabs}
    >
      <Documents {...{ list, only, rows }} />
    </Page>
  )
}
