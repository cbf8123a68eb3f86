/*
 * Builds a list page with a text search and filters for days, message type and state, for
 * whichever row type, URL and table its caller passes. The query holds the choices as strings.
 * `body` turns them into what the server is sent, putting the text under the caller's
 * `searchField` and the two codes through `codeOf`.
 */
import type { ReactNode } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { type Days, daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { sendStates, templateTypes } from './kinds'

interface Query extends Days {
  text: string
  messageType: string
  state: string
}

/**
 * `Object.entries` gives the numeric codes as strings, which is what the query holds. The added
 * empty value stands for no filter.
 */
const codeFilter = (label: string, field: 'messageType' | 'state', names: Record<number, string>) =>
  buttonsFilter<Query>({
    label,
    field,
    options: [{ value: '', label: '全部' }, ...Object.entries(names).map(([value, label]) => ({ value, label }))],
  })

/**
 * The later key wins, so code 2 reads 优惠券类 in this filter, while `templateTypes` itself stays as
 * it is.
 */
const typeFilter = codeFilter('短信类型：', 'messageType', { ...templateTypes, 2: '优惠券类' })
const stateFilter = codeFilter('发送状态：', 'state', sendStates)

/**
 * '3' is sent as 3, and the empty choice as null.
 */
const codeOf = (chosen: string) => (chosen ? Number(chosen) : null)

interface Props<Row> {
  title: string
  url: string
  /** What the server calls the text that is searched for. */
  searchField: string
  placeholder: string
  table: Table<Row>
  children(row: Row): ReactNode
}

/** What the store has sent, by days, type and state: message by message, or order by order. */
export function SentList<Row>({ title, url, searchField, placeholder, table, children }: Props<Row>) {
  // The filter bar resets to this, so a name that came with the address is dropped by a reset.
  const unfiltered = { ...thisMonth(), text: '', messageType: '', state: '' }
  const first = { ...unfiltered, text: getUrlParam('name') ?? '' }
  const list = useServerList<Row, Query>(url, first, {
    ...listMessages,
    // `days` is whatever remains of the query once the three named fields are taken out.
    body: ({ text, messageType, state, ...days }) => ({
      ...days,
      [searchField]: text,
      messageType: codeOf(messageType),
      state: codeOf(state),
    }),
  })
  return (
    <Page
      title={title}
      head={
        <div className="search-head">
          <SearchLine placeholder={placeholder} {...searchedBy(list, 'text')} />
          <FilterBar<Query> list={list} filters={[daysFilter, typeFilter, stateFilter]} reset={unfiltered}>
            {list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 条</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list} table={table}>
        {children}
      </PagedList>
    </Page>
  )
}
