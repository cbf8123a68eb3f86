import { useEffect, useState, useSyncExternalStore } from 'react'
import { orElse } from '../../core/servers/server'
import { createListPages } from '../../ui/lists/listPages'
import { type Asking, useQuery } from '../../ui/lists/useQuery'
import type { Loading } from '../../ui/useLoading'

export interface Report<Query, Data> extends Asking<Query> {
  /** The last that came, with what it answers: it stands while a newer query is out, or has failed. */
  answer?: { query: Query; data: Data }
  loading: Loading
}

/** Figures that come in one answer. They are a list of one row, so only the newest query may fill them. */
export function useReport<Query extends object, Data>(
  first: Query,
  get: (query: Query) => Promise<Data>,
): Report<Query, Data> {
  const [answers] = useState(() =>
    createListPages<{ query: Query; data: Data }, Query>({
      fetchPage: query => get(query).then(data => ({ rows: [{ query, data }], totalCount: 1 }), orElse(undefined)),
      pageSize: 1,
      keepsRows: true,
    }),
  )
  useEffect(() => void answers.start(first), [])
  const { rows, phase } = useSyncExternalStore(answers.watch, answers.state)
  const [answer] = rows
  return {
    ...useQuery(first, answers.start),
    answer,
    loading: { phase: phase !== 'ready' ? phase : answer ? 'loaded' : 'loading', load: answers.retry },
  }
}
