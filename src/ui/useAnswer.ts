import { useEffect, useState } from 'react'
import { useLoading } from './useLoading'

/** What a page, or a part of it, asks for as it opens: undefined until it has come. */
export function useAnswer<Answer>(ask: () => Promise<Answer>) {
  const [answer, setAnswer] = useState<Answer>()
  const loading = useLoading(ask, setAnswer)
  return { answer, ...loading }
}

/** Rows that a page can do without, such as the choices of a filter: none until they have come, and no second try. */
export function useSideList<Row>(ask: () => Promise<Row[]>): Row[] {
  const [rows, setRows] = useState<Row[]>([])
  useEffect(() => void ask().then(setRows), [])
  return rows
}
