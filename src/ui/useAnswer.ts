import { useState } from 'react'
import { useLoading } from './useLoading'

/** What a page, or a part of it, asks for as it opens: undefined until it has come. */
export function useAnswer<Answer>(ask: () => Promise<Answer>) {
  const [answer, setAnswer] = useState<Answer>()
  const loading = useLoading(async () => setAnswer(await ask()))
  return { answer, failed: loading.phase === 'failed', ...loading }
}
