import type { TextField } from '../ui/forms/Field'
import { searchedBy } from '../ui/lists/SearchLine'
import type { Asking } from '../ui/lists/useQuery'

/** As `searchedBy`, for a list that is asked again as soon as its keyword is cleared. */
export function keywordSearch<Query>(list: Asking<Query>, field: TextField<Query>) {
  const line = searchedBy(list, field)
  return {
    ...line,
    onChange: (typed: string) => (typed === '' && list.query[field] ? line.onSearch : line.onChange)(typed),
  }
}
