import { useRef, useState } from 'react'
import { type Asking, useQuery } from '../../ui/lists/useQuery'
import { type Loading, useLoading } from '../../ui/useLoading'

export interface Report<Query, Data> extends Asking<Query> {
  /** The last that came, with what it answers: it stands while a newer query is out, or has failed. */
  answer?: { query: Query; data: Data }
  loading: Loading
}

/** Figures that come in one answer. */
export function useReport<Query extends object, Data>(
  first: Query,
  get: (query: Query) => Promise<Data>,
): Report<Query, Data> {
  const asked = useRef(first)
  const [answer, show] = useState<{ query: Query; data: Data }>()
  const loading = useLoading(async () => {
    const query = asked.current
    return { query, data: await get(query) }
  }, show)
  const asking = useQuery(first, query => {
    asked.current = query
    loading.load()
  })
  return { ...asking, answer, loading }
}
