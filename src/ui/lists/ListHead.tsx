import type { TextField } from '../forms/Field'
import { type Days, daysFilter } from './DateQuery'
import { FilterBar } from './FilterBar'
import { SearchLine, searchedBy } from './SearchLine'
import type { Asking } from './useQuery'

interface Props<Query> {
  list: Asking<Query> & { totalCount?: number }
  /** What the typed text is looked for in. */
  field: TextField<Query>
  placeholder: string
  /** The query with which the list opens. */
  first: Query
  /** What is counted: "单". */
  unit: string
}

/** The head of a list that is searched by a text and by days. */
export const ListHead = <Query extends Days>({ list, field, placeholder, first, unit }: Props<Query>) => (
  <div className="search-head">
    <SearchLine placeholder={placeholder} {...searchedBy(list, field)} />
    <FilterBar list={list} filters={[daysFilter]} reset={first}>
      {list.totalCount !== undefined && (
        <span>
          共 {list.totalCount} {unit}
        </span>
      )}
    </FilterBar>
  </div>
)
