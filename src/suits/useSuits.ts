import { useRef, useState } from 'react'
import { $http } from '../core/servers/server'
import { lostMsg } from '../core/tell'
import { useQuery } from '../ui/lists/useQuery'
import { useLoading } from '../ui/useLoading'
import type { SuitRecord } from './records'

const noQuery = { name: '', goodsClassLabel: '' }
export type SuitQuery = typeof noQuery

/** The store's suits. The server is only ever asked for its first page, which grows; each answer is the whole list. */
export function useSuits() {
  const asked = useRef({ ...noQuery, pageIndex: 1, pageSize: 20 })
  const [list, setList] = useState({ rows: [] as SuitRecord[], hasMore: false })
  const loading = useLoading(async () => {
    const data = asked.current
    const answer = await $http<SuitRecord[]>({ url: '/Api/Suit/GetPage', data, loading: true, lostMsg })
    if (data !== asked.current) return
    const rows = answer.data ?? []
    setList({ rows, hasMore: rows.length >= data.pageSize && rows.length < Number(answer.totalCount) })
  })

  function load(change: Partial<typeof asked.current>) {
    asked.current = { ...asked.current, ...change }
    // Should the answer fail, what answered another question must not stand for it.
    if (!change.pageSize) setList({ rows: [], hasMore: false })
    loading.load()
  }

  return {
    ...useQuery(noQuery, load),
    ...list,
    loading,
    reset: noQuery,
    loadMore: async () => load({ pageSize: asked.current.pageSize + 10 }),
  }
}
