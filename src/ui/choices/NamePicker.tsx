import { CheckOutline } from 'antd-mobile-icons'
import { back } from '../../core/navigation/address'
import './NamePicker.css'
import { PagedList } from '../lists/PagedList'
import { SearchLine } from '../lists/SearchLine'
import type { ServerList } from '../lists/useServerList'
import { Page } from '../Page'

interface Props<Row> {
  title: string
  list: ServerList<Row>
  /** Whose entries they are, and what they are called where they are counted. */
  subject?: string
  noun: string
  search?: { placeholder: string; onSearch(text: string): void }
  nameOf(row: Row): string
  /** The name that is ticked. */
  chosen?: string
  onChoose(row: Row): void
}

/** A page on which one name of a server's list is tapped; then it goes back. */
export function NamePicker<Row>({ title, list, subject, noun, search, nameOf, chosen, onChoose }: Props<Row>) {
  function choose(row: Row) {
    onChoose(row)
    back()
  }
  return (
    <Page title={title} head={search && <SearchLine {...search} />}>
      {list.totalCount !== undefined && (
        <p className="soft list-count">
          {subject && `${subject}：`}共 {list.totalCount} 种{noun}
        </p>
      )}
      <PagedList list={list} className="paged-list name-picker" only={row => Boolean(nameOf(row))}>
        {row => (
          <button type="button" className="card" aria-pressed={nameOf(row) === chosen} onClick={() => choose(row)}>
            <span className="ends">
              {nameOf(row)}
              {nameOf(row) === chosen && <CheckOutline />}
            </span>
          </button>
        )}
      </PagedList>
    </Page>
  )
}
